// Rewards are shown one after the other, each until the player has closed its dialog.
#include "client/common/events/EventCommon.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "engine/ui/Text.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/Screens.h"

namespace {

struct RewardPopups : Screens {
    void TearDown() override {
        // The master tables are held statically and outlive a test, so they are emptied here or
        // later tests would find these strings.
        Qm::MasterDataContainer::Clear();
        Screens::TearDown();
    }
    // Gives up after 600 frames, so a popup that does not come or go makes a later expectation
    // fail instead of hanging the run.
    void wait(auto condition) { for (int i = 0; i < 600 && !condition(); ++i) Frames(1); }
};

TEST_F(RewardPopups, ComeOneAfterTheOther) {
    Qm::MasterDataContainer::Add(
        {{"MasterString",
          MasterTables::table(
              "key\tvalue\nTXT_NAME__00002\t coins\nTXT_JD__00031\tYours\nTXT_JD__00032\tIn the box\n")}});
    // IsMail picks the last text: "Yours" for the first reward, which lacks the key, and "In the
    // box" for the second.
    const auto popups =
        Qm::WorkData::WorkUtil::LoadDebug<Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::RewardPopupWork>>(
            R"({"1":{"Title":{"Str":"Well done"},"Message":{"Str":"Week 1"},"Rewards":{
            "1":{"RewardCat1":2,"RewardValue":300},"2":{"RewardCat1":2,"RewardValue":500,"IsMail":true}}}})");
    const auto starter = NewObject("Event")->Add<Component>();
    const Running running = starter->Start(EventCommon::ShowRewardPopupsProc(popups));
    for (const std::string expected : {"Well done|Week 1|300 coins|Yours", "Well done|Week 1|500 coins|In the box"}) {
        wait([&] { return dialogs->IsActiveMsgDialog(); });
        Frames(60);
        std::string shown;
        // Only texts that occur in the expected line are joined, in the order FindAll gives them;
        // a missing one leaves the string short.
        for (auto text : FindAll<Text>())
            if (!text->GetText().empty() && expected.find(text->GetText()) != std::string::npos)
                shown += (shown.empty() ? "" : "|") + text->GetText();
        EXPECT_EQ(shown, expected);
        EXPECT_TRUE(running);
        dialogs->ForceCloseDialog();
        // Without this wait the next round could take the dialog that is still closing for the new
        // one.
        wait([&] { return !dialogs->IsActiveMsgDialog(); });
    }
    wait([&] { return !running; });
    EXPECT_FALSE(running);
}

}    // namespace
