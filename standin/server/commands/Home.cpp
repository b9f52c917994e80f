#include "client/workdata/enums/Home.h"
#include "standin/server/Command.h"

namespace standin {

namespace {

using CSDEF::HOME::BANNER_TOUCH_EVENT_CAT;

constexpr char START[] = "2018-01-01 03:00:00", END[] = "2038-01-01 03:00:00";

Data::Table banner(int number, bool isMain, BANNER_TOUCH_EVENT_CAT touch, std::string value) {
    return {{"Index", number}, {"BannerNo", number}, {"isMain", isMain}, {"TouchEventCat", int(touch)},
            {"TouchEventValue", std::move(value)}, {"StartDt", START}, {"EndDt", END}};
}

void getHomeData(Call& call) {
    const Value home = call.Mode["Home"];
    home["Banners"] = Data::Table{
        {"1", banner(1, true, BANNER_TOUCH_EVENT_CAT::OPEN_WEBVIEW, "news/index.php")},
        {"2", banner(2, true, BANNER_TOUCH_EVENT_CAT::OPEN_WEBVIEW, "help/index.php")},
        {"3", banner(3, false, BANNER_TOUCH_EVENT_CAT::OPEN_WEBVIEW, "help/index.php")}};
    home["Info"] = Data::Table{{"ListScheduleId", 1}};
    call.Result["Mode.Home.GetHomeData.IsReceiveMails"] = call.Notes["HasNewMails"].Flag();
}

}    // namespace

const Commands HOME{
    {"mode.home.GetHomeData", getHomeData},
};

}    // namespace standin
