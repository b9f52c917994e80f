// The ladder: who finds nobody to play is told; after a match the points are counted down to nothing or up to the top, and no further.
#include "client/master/MasterData.h"
#include "client/match/MatchDataManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/net/commands/Mode.h"
#include "client/options/FirstExplainManager.h"
#include "engine/ui/Text.h"
#include "tests/support/Game.h"

using namespace Qm;
using MatchDataManager::reported;

namespace {

Routine load() { co_await MasterData::Load(); }
// hasFound stays empty for as long as start is running, so that a search still going on differs
// from one that has failed.
Routine search(std::shared_ptr<std::optional<bool>> hasFound) {
    EXPECT_FALSE((co_await Net::Request(Net::Mode::Vs::GetVsInfo{})).HasError);
    *hasFound = !(co_await MatchDataManager::ModeOf(CSDEF::MATCH::TYPE::VS_MODE).start(1, CSDEF::UNIFORM::SIDE::HOME)).HasError;
}

struct Case {
    int rank, level, ap, points, after;            // on the ladder before it, of the match, and the server's word on it
    const char *total, *now, *levelText;           // in the end
    bool isMost;
};
// The second case would end at 20 - 60 = -40 and stops at 0. In the third, 150 + 60 = 210 passes
// the end of the level and leaves 10 at the next one. The fourth would be 1380 and stops at 900.
constexpr Case CASES[]{{2, 3, 120, 0, 120, "0", "120", "Lv3", false},
                       {2, 3, 20, -60, 0, "-60", "0", "Lv3", false},
                       {2, 3, 150, 60, 10, "+60", "10", "Lv4", false},
                       {7, 9, 880, 500, 900, "+500", "900", "Lv9", true}};

}    // namespace

struct Ladder : Game {
    void SetUp() override {
        Game::SetUp();
        SignIn();
        const Running loading = scenes->Start(load());
        // The tests go straight to their pages, so the tables have to be there first.
        RunUntil([&] { return !loading; });
    }

    // Goes to the page of a match that has ended so.
    void tell(const Case& match) {
        // Rank and level are the same before and after the match, and just the points differ. The
        // Lv4 of the third case is therefore not told to the page but comes from its own counting.
        const auto ladder = [&](int points) {
            return Data::Table{{"Mode", Data::Table{{"Vs", Data::Table{{"User", Data::Table{{"VsStadiumRank", match.rank}, {"VsStadiumLv", match.level}, {"Ap", points}}}}}}}};
        };
        const Data::Table lines{{"1", Data::Table{{"Value", match.points}}}}, result{{"ApResult", Data::Table{{"ConsumeBp", 1}, {"Aps", lines}}},
                                                                                     {"BonusChallenge", Data::Table{{"SelfChallengeId", 1}, {"RivalChallengeId", 2}}}};
        // reported outlives a case, so it is emptied first. After that, the ladder and the result
        // are put into after one by one.
        reported = {};
        reported.before.UpdateWork(ladder(match.ap));
        reported.after.UpdateWork(ladder(match.after));
        reported.after.UpdateWork(Data::Table{{"Result", Data::Table{{"Mode", Data::Table{{"Vs", Data::Table{{"EndMatch", result}}}}}}}});
        scenes->RequestScene(Action::Reset, "VsModeResult", {}, {}, true);
        RunUntil([&] { return IsAt("VsModeResult"); });
    }
};

// Entries close while he waits.
TEST_F(Ladder, NobodyMayCome) {
    MatchDataManager::Current.consumeBp = 1;
    const auto hasFound = std::make_shared<std::optional<bool>>();
    scenes->Start(search(hasFound));
    Frames(60);
    EXPECT_TRUE(dialogs->IsActiveDeplicate(DialogManager::TYPE_DEPLICATE::TMDialogMatching));
    // Moves the clock past the closing time while the search is still on.
    Clock::Drive(DateTime(2026, 4, 5, 13));
    RunUntil([&] { return dialogs->IsActiveMsgDialog(); });
    Frames(60);
    // Tests whether there is an answer at all, not what it says: start may return only once the
    // message is closed.
    EXPECT_FALSE(*hasFound) << "he has to read it";
    Press(Key::BACK);
    RunUntil([&] { return hasFound->has_value(); });
    EXPECT_FALSE(hasFound->value_or(true));
}

TEST_F(Ladder, PointsLeadToTheNextLevelToNothingOrToTheTop) {
    FirstExplainManager::SetAlreadyDisp(5);
    for (auto& [rank, level, ap, points, after, total, now, levelText, isMost] : CASES) {
        tell({rank, level, ap, points, after});
        const auto page = FindObject("Page");
        // OK appears at the end of the counting, and the texts are final only then.
        RunUntil([&] { return page->Find("OK")->IsActive(); });
        EXPECT_EQ(page->Find("Total/Points")->Get<Text>()->GetText(), total);
        EXPECT_EQ(page->Find("VsStadium/Points/Now")->Get<Text>()->GetText(), now) << total;
        EXPECT_EQ(page->Find("VsStadium/Level/Text")->Get<Text>()->GetText(), levelText) << total;
        EXPECT_EQ(page->Find("VsStadium/Level/Max")->IsActive(), isMost) << total;
        Press(Key::BACK);
        // The next case fills reported anew, so this page has to be gone before.
        RunUntil([&] { return IsAt("VsModeTop"); });
    }
}

TEST_F(Ladder, TheMeterMovesAsFastWithFewPictures) {
    FirstExplainManager::SetAlreadyDisp(5);
    // The meter goes from 100 to 40 at 30 and at 100 frames a second. If it moved by a fixed step
    // per frame, it would take more than three times as long at 30.
    for (const double pictures : {30., 100.}) {
        tell({2, 3, 100, -60, 40});
        const auto now = FindObject("Page")->Find("VsStadium/Points/Now")->Get<Text>();
        // The time is taken from the first change on, so what the page does before doesn't count.
        RunUntil([&] { return now->GetText() != "100"; });
        const double since = World::Time();
        while (now->GetText() != "40" && World::Time() < since + 2) world.Frame(1 / pictures);
        // The tolerance of 0.05 leaves room for one frame at the slower rate, which is 0.033.
        EXPECT_NEAR(World::Time() - since, 0.5, 0.05) << pictures;
        RunUntil([&] { return FindObject("Page")->Find("OK")->IsActive(); });
        Press(Key::BACK);
        RunUntil([&] { return IsAt("VsModeTop"); });
    }
}
