/*
 * Fills the home screen anew at each visit. getHomeData is the one command: it writes banners,
 * announcements, the stadium event and the monthly festival into the player's Mode, and then lets
 * the plans, leagues, tournament and exchanges bring their own parts up to date. The helpers only
 * build tables from fixed lists, the event calendar and the current time. What lasts between
 * visits is the player's first day, kept in his notes, from which the announcements are dated.
 */
#include "client/workdata/enums/Announcement.h"
#include "client/workdata/enums/Home.h"
#include "standin/server/Exchanges.h"
#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Plans.h"

namespace standin {

namespace {

using CSDEF::HOME::BANNER_TOUCH_EVENT_CAT;
using engine::DateTime;

constexpr char START[] = "2018-01-01 03:00:00", END[] = "2038-01-01 03:00:00";

// ---- Banners -------------------------------------------------------------------------------------------------------

Data::Table banners() {
    using enum BANNER_TOUCH_EVENT_CAT;
    // The kind of touch decides how the value is read: as a scene, with its options after the
    // question mark, or as a page. The number names the banner, while its place in this list gives
    // the Index.
    constexpr struct { int number; bool isMain; BANNER_TOUCH_EVENT_CAT touch; const char* value; } ALL[] = {
        {11, true, TRANSITION, "GachaMenu"},          {12, true, TRANSITION, "TcHome"},   {13, true, TRANSITION, "AcademyRegular?sceneType=sub&academyPage=event"},
        {14, true, TRANSITION, "MTHome"},             {1, true, OPEN_WEBVIEW, "news/index.php"},
        {21, false, OPEN_WEBVIEW, "help/index.php"},  {22, false, TRANSITION, "FormationMain"}, {23, false, TRANSITION, "CardListTop"},
        {24, false, OPEN_WEB_BROWSER, "official.html"}};
    Data::Table list;
    for (auto& [number, isMain, touch, value] : ALL) {
        const auto index = int(list.size()) + 1;
        list[std::to_string(index)] = Data::Table{{"Index", index}, {"BannerNo", number}, {"isMain", isMain}, {"TouchEventCat", int(touch)},
                                                  {"TouchEventValue", value}, {"StartDt", START}, {"EndDt", END}};
    }
    return list;
}

// ---- What is announced ---------------------------------------------------------------------------------------------

// Something else on each of a player's first days.
Data::Table announcements(std::int64_t firstDay) {
    using namespace CSDEF::ANNOUNCEMENT;
    // day counts from the player's first one, and days is how long the entry lasts. ScheduleId
    // follows the order of the rows, so a new row belongs at the end if the others are to keep
    // theirs.
    constexpr struct { DISP_CAT what; DISP_FREQ_CAT often; const char* name; int day, days; } ALL[] = {
        {DISP_CAT::VANIM, DISP_FREQ_CAT::ONLY_ONCE, "welcome", 0, 30},
        {DISP_CAT::MOVIE, DISP_FREQ_CAT::ONLY_ONCE, "season", 1, 30},
        {DISP_CAT::WEB, DISP_FREQ_CAT::EVERY_STARTUP, "news/detail.php?bk=1&idx=2", 2, 1}};
    Data::Table list;
    for (auto& [what, often, name, day, days] : ALL) {
        const auto id = int(list.size()) + 1;
        // With first day D, "welcome" runs from D to D + 30, "season" from D + 1 to D + 31, and
        // the page only from D + 2 to D + 3.
        list[std::to_string(id)] = Data::Table{{"ScheduleId", id}, {"DispFreqCat", int(often)}, {"DispCat", int(what)}, {"Prm", name},
                                               {"StartDt", BeginOfDay(firstDay + day).ToText()}, {"EndDt", BeginOfDay(firstDay + day + days).ToText()}};
    }
    return list;
}

// The stadium's two cups take turns: while one gives its rewards, the other is prepared and played.
Data::Table event(const Calendar& events, DateTime now) {
    enum { NONE, PREPARE, OPENED };
    for (auto [name, scene] : {std::pair{"rs", "RisingStadiumTop"}, {"rs2", "RisingStadium2Top"}}) {
        const EventTimes cup = events.Of(name, now);
        const Phase phase = cup.PhaseAt(now);
        // The first cup that is being prepared or played is shown. If neither is, only the status
        // NONE goes out.
        if (phase != Phase::PREPARATION && phase != Phase::MATCH) continue;
        return {{"iconNo", 1}, {"Status", int(phase == Phase::MATCH ? OPENED : PREPARE)}, {"StartDt", cup.Announced.ToText()},
                {"EventStartDt", cup.Start.ToText()}, {"EndDt", cup.MatchEnd.ToText()}, {"PreSceneName", "FormationMain"},
                {"PreSubSceneName", ""}, {"PreOptions", ""}, {"SceneName", scene}, {"SubSceneName", ""}, {"Options", ""}};
    }
    return {{"Status", int(NONE)}};
}

// A festival in the last third of each month.
Data::Table festival(DateTime now) {
    constexpr int FIRST = 20, LAST = 22;
    // The first eight characters are year and month with their dashes, such as "2018-01-". The end
    // is the 23rd at 03:00, so that the 22nd still counts in full.
    const std::string month = now.ToText().substr(0, 8);
    return {{"1", Data::Table{{"Index", 1}, {"HomeBgName", "MainHomeFestBgObj"}, {"ProcCat", int(CSDEF::HOME::PROC_CAT::FEST)},
                              {"StartDt", month + std::to_string(FIRST) + " 03:00:00"}, {"EndDt", month + std::to_string(LAST + 1) + " 03:00:00"}}}};
}

void getHomeData(Call& call) {
    RenewCampaign(call);
    const Value home = call.Mode["Home"], firstDay = call.Notes["FirstHomeDay"];
    // Written at the first visit only; otherwise the announcements would move along with each day.
    if (!firstDay.Exists()) firstDay = DayOf(call.Now);
    home["Banners"] = banners();
    home["Info"] = Data::Table{{"ListScheduleId", 1}, {"PopupDetailScheduleIds", Data::Table{{"1", Data::Table{{"Index", 1}, {"Value", 20'260'401'001}}}}}};
    home["Announcements"] = announcements(firstDay.Number());
    home["Event"] = event(call.Server.Events, call.Now);
    home["HomeSchedule"] = festival(call.Now);
    home["Mission"] = Data::Table{{"LinkTo", int(CSDEF::HOME::MISSION_LINK_TO::DEFAULT)}, {"LinkToEventId", 0}};
    TellPlans(call);
    TellLeague(call);
    TellSpecialLeagues(call);
    TellTournament(call);
    TellPravel(call);
    RenewExchanges(call);
    // Read last, so that whatever the calls above note in NewMails counts too.
    call.Result["User.GetMyInfo.IsReceiveMails"] = call.Notes["NewMails"].Exists();
}

// The rich have been here for long.
void begin(const Owner& player, bool isRich) {
    constexpr int LONG_AGO = 100;
    // The last announcement ends 31 days after the first day, so with 100 days behind him such a
    // player sees none of them. getHomeData keeps this day, as it already exists.
    if (isRich) player.Notes["FirstHomeDay"] = DayOf(player.Now) - LONG_AGO;
}

}    // namespace

const Beginning HOME_BEGINNING(begin);

const Commands HOME{
    {"mode.home.GetHomeData", getHomeData},
};

}    // namespace standin
