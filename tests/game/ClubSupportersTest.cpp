/*
 * Opens the club supporters screen as a signed-in player and checks two of its parts on the live
 * objects. The match row gets its data as JSON through the work data, the way a reply would bring
 * it, and is judged by which of its children are active. The tab bar is set up with numbers of
 * matches and judged by its labels and by what it tells its callback. Both tests use a lambda that
 * changes the state and returns what is seen as one string.
 */
#include "client/profile/clubsupporters/ClubSupportersTopMatchDataObj.h"
#include "client/profile/clubsupporters/PravelTabMgr.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Json.h"
#include "engine/ui/Text.h"
#include "tests/support/Game.h"

namespace {

struct ClubSupportersScreen : Game {
    void SetUp() override {
        Game::SetUp();
        SignIn();
        scenes->RequestScene(Action::Reset, "ClubSupportersTop");
        RunUntil([this] { return IsAt("ClubSupportersTop"); });
        Frames(10);
    }
    // Names come out in the order given, each with a space after it, so one comparison covers what
    // is shown and what is hidden.
    static std::string shown(Ref<Object> below, std::initializer_list<const char*> names) {
        std::string all;
        for (auto name : names) if (below->FindBelow(name)->IsActive()) (all += name) += ' ';
        return all;
    }
};

// A match is shown again and again while it goes on: what it hides before comes back at its end.
TEST_F(ClubSupportersScreen, MatchesShowWhatIsKnown) {
    const auto row = FindFirst<ClubSupportersTopMatchDataObj>();
    const auto id = std::to_string(row->GetMatchId());
    const auto at = [&](const char* status, const char* rank) {
        // Both teams get the same rank, and the row is handed the node that this import has just
        // changed.
        Qm::WorkData::Work::Import(ParseJson(R"({"Mode": {"ClubSupporters": {"MatchList": {")" + id + R"(": {"Status": )" + status +
                                             R"(, "TeamDatas": {"0": {"Rank": )" + rank + R"(}, "1": {"Rank": )" + rank + "}}}}}}}"));
        row->updateMatchInfo(Qm::WorkData::Work::Mode().ClubSupporters().MatchList()[row->GetMatchId()]);
        return shown(row->Owner(), {"Title", "Vs", "InGame", "EndGame", "Name", "Rank"});
    };
    EXPECT_EQ(at("0", "3"), "Title Vs ");
    EXPECT_EQ(at("2", "3"), "Title Vs Name ");
    EXPECT_EQ(at("3", "3"), "Title InGame Name ");
    EXPECT_EQ(at("5", "3"), "EndGame Name ");
    EXPECT_EQ(at("9", "3"), "Title EndGame Name Rank ");
    // Rank 0 keeps the rank hidden, even at the status that showed it a line before.
    EXPECT_EQ(at("9", "0"), "Title EndGame Name ");
}

TEST_F(ClubSupportersScreen, TabsHoldSevenMatchdays) {
    const auto tabs = FindFirst<PravelTabMgr>();
    std::pair<int, bool> chosen;
    const auto with = [&](int matches, int playoffs, bool isPlayoff) {
        // The first number includes the playoffs: 34 matches and 2 playoffs are passed as 36 and
        // 2.
        tabs->setup(matches + playoffs, playoffs, isPlayoff, {tabs, [&](int tab, bool isLast) { chosen = {tab, isLast}; }});
        std::string labels;
        for (auto tab : tabs->Owner()->Find("View/Content")->Children())
            if (tab->IsOn()) labels += tab->Find("Off")->Get<Text>()->GetText() + " ";
        return labels;
    };
    EXPECT_EQ(with(0, 0, false), "1節 ");
    EXPECT_EQ(with(34, 2, false), "1-7節 8-14節 15-21節 22-28節 29-34節 ");
    // 35 matches fill five tabs of seven, and the playoffs get a sixth. Above, without isPlayoff,
    // the two playoffs got no tab.
    EXPECT_EQ(with(35, 2, true), "1-7節 8-14節 15-21節 22-28節 29-35節 決定戦 ");
    tabs->changeTab(6);
    // changeTab counts from 1 and the callback from 0, so tab 6 is told as 5, the last one.
    EXPECT_EQ(chosen, std::pair(5, true));
    EXPECT_FALSE(tabs->checkTabMove(1));
    tabs->nextTabMove(-1);
    EXPECT_EQ(chosen, std::pair(4, false));
}

}    // namespace
