// What the client knows of the mirrored season, without a screen.
#include "client/modes/pravel/DisplaySecMatchBinder.h"
#include "client/modes/pravel/PravelPlayoffs.h"
#include "client/modes/pravel/PravelTables.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/device/Clock.h"
#include "tests/engine/InWorld.h"

using namespace PravelDataManager;
using Qm::WorkData::Work;
using Data = engine::Data;

namespace {

// The first division rests in the second section; the third one is that of the play-offs.
struct Season : InWorld {
    // Lives as long as one test and keeps what earlier calls of bind brought. The tests depend on
    // that: they bind one matchday after another and ask which of them it still knows, and whether
    // they need loading again.
    DisplaySecMatchBinder binder;

    void SetUp() override {
        InWorld::SetUp();
        Clock::Drive(DateTime(2026, 4, 1, 3));
        const auto day = [](int division, int displaySec, int sec) { return Data::Table{{"Division", division}, {"DisplaySec", displaySec}, {"Sec", sec}}; };
        // SecMap goes by division, then by matchday within it, and Sec is the section in which
        // that matchday is played. Division 1 has only section 1, division 2 has sections 1 and 2,
        // and division 3 has section 3.
        take({{"User", Data::Table{{"UserId", 7}}},
                {"Mode", Data::Table{{"Pravel", Data::Table{
                    {"State", Data::Table{{"No", 1}, {"State", int(CSDEF::PRAVEL::STATE::IN_PLAY)}}},
                    {"Schedule", Data::Table{{"BatStartDate", "2020-02-21 18:30:00"}}},
                    {"Base", Data::Table{{"MatchUsers", Data::Table{{"7", Data::Table{{"UserName", "me"}, {"ClubId", 1}}}, {"8", Data::Table{{"UserName", "you"}, {"ClubId", 2}}}}},
                                         {"SecMap", Data::Table{{"1", Data::Table{{"1", day(1, 1, 1)}}}, {"2", Data::Table{{"1", day(2, 1, 1)}, {"2", day(2, 2, 2)}}}, {"3", Data::Table{{"1", day(3, 1, 3)}}}}}}}}}}}});
    }
    void TearDown() override {
        Clock::Release();
        InWorld::TearDown();
    }
    static void take(Data::Table work) { Work::Import(std::move(work)); }

    // One match between both, and perhaps its result and the table.
    void bind(int division, int displaySec, int sec, std::optional<std::array<int, 2>> score = {}, bool hasTable = true) {
        const auto id = std::to_string(sec * 10 + division);
        Data::Table section{{"Sec", sec},
                            {"MatchSchedules", Data::Table{{id, Data::Table{{"MatchId", std::stoi(id)}, {"Sec", sec}, {"DisplaySec", displaySec}, {"Division", division}, {"HomeClubId", 1}, {"AwayClubId", 2},
                                                                            {"HomeUserId", 7}, {"AwayUserId", 8}, {"StartTime", "2019-01-03 19:00:00"}}}}}};
        if (score) {
            // HomeResult is 2 for a home win, 3 for a draw and 4 for an away win.
            const int result = (*score)[0] > (*score)[1] ? 2 : (*score)[0] < (*score)[1] ? 4 : 3;
            section["MatchResults"] = Data::Table{{id, Data::Table{{"MatchId", std::stoi(id)}, {"HomeScore", (*score)[0]}, {"AwayScore", (*score)[1]}, {"HomeResult", result}}}};
            const auto row = [&](int rank, int user) { return Data::Table{{"Division", division}, {"Sec", sec}, {"Rank", rank}, {"UserId", user}, {"WinPt", 3}}; };
            if (hasTable) section["RankingRecords"] = Data::Table{{"1", Data::Table{{"1", Data::Table{{"1", row(1, 7)}, {"2", row(2, 8)}}}}}};
        }
        take({{"Result", Data::Table{{"Mode", Data::Table{{"Pravel", Data::Table{{"GetBase", Data::Table{{"MatchesBySecs", Data::Table{{"1", section}}}}}}}}}}}});
        binder.Set(Work::Result().Mode().Pravel().GetBase().MatchesBySecs());
    }
    // The matchday must have been bound, since the pointer is followed without a check.
    const Match& match(DIV div, std::uint32_t displaySec = 1) const { return binder.GetMatchDataByDisplaySec(div, displaySec)->front(); }
};

}    // namespace

TEST_F(Season, KnowsWhatIsFinalAndWhatMayHaveChanged) {
    EXPECT_TRUE(binder.IsReload(DIV::P2, 1));
    bind(2, 1, 1);
    EXPECT_FALSE(binder.IsReload(DIV::P2, 1)) << "it has just come";
    // A match without a result is worth loading again after a while; eleven seconds are enough.
    Clock::Drive(DateTime(2026, 4, 1, 3, 0, 11));
    EXPECT_TRUE(binder.IsReload(DIV::P2, 1));
    bind(2, 1, 1, {{1, 1}}, false);
    EXPECT_FALSE(match(DIV::P2).IsFixed()) << "its table isn't there";
    // No time has passed since this bind, yet a reload is due, because a result without its table
    // isn't final. With the table, at the same moment, it no longer is.
    EXPECT_TRUE(binder.IsReload(DIV::P2, 1));
    bind(2, 1, 1, {{1, 1}});
    EXPECT_EQ(std::pair(match(DIV::P2).matchResult, match(DIV::P2).away.rank), std::pair(Match::MatchResult::DRAW, 2u));
    EXPECT_EQ(binder.GetRankingDataByDisplaySec(DIV::P2, 1)->at(1).userName, "me");
    EXPECT_FALSE(binder.IsReload(DIV::P2, 1));
    // Match dates count from January 1st, 2019. The 3rd is two days later, so the match falls two
    // days after BatStartDate, on February 23rd. The hour is the match's own 19:00, not the 18:30
    // of the start.
    EXPECT_EQ(match(DIV::P2).startTime, DateTime(2020, 2, 23, 19));

    bind(3, 1, 3, {{1, 1}}, false);
    // The score is 1:1, but a play-off needs a winner and the draw goes to the home side. It is
    // also final without a table.
    EXPECT_EQ(match(DIV::PLAYOFF).matchResult, Match::MatchResult::HOME_WIN);
    EXPECT_TRUE(match(DIV::PLAYOFF).IsFixed());

    take({{"Mode", Data::Table{{"Pravel", Data::Table{{"State", Data::Table{{"No", 2}}}}}}}});
    // Another matchday is bound on purpose: the one asked for next could only come from the
    // earlier season. The check for another player works the same way.
    bind(2, 2, 2);
    EXPECT_EQ(binder.GetMatchDataByDisplaySec(DIV::P2, 1), nullptr) << "that was another season";
    take({{"User", Data::Table{{"UserId", 9}}}});
    bind(2, 1, 1);
    EXPECT_EQ(binder.GetMatchDataByDisplaySec(DIV::P2, 2), nullptr) << "that was another player";
}

TEST_F(Season, FindsMatchdays) {
    EXPECT_EQ(Utils::GetDisplaySecBySec(DIV::P1, 2), 0u);
    EXPECT_EQ(Utils::LastDisplaySec(DIV::P1, 2), 1u) << "it rests then";
    // Too high a section is cut to the division's last matchday, so 40 becomes 2.
    EXPECT_EQ(std::pair(Utils::GetSelectableDisplaySec(DIV::P2, 40), Utils::GetSelectableDisplaySec(DIV::P1, 1)), std::pair(2u, 1u));
    EXPECT_TRUE(Utils::IsPlayOff(3) && !Utils::IsPlayOff(2));
}

TEST(PravelTables, ShowTheRanksAroundTheOwnOne) {
    // Five ranks are shown with the own one in the middle, as 8 to 12 around 10. Near an end the
    // window is shifted, not shortened: 17 of 18 gives 14 to 18. Only a table of fewer than five
    // ranks gives less.
    struct { std::uint32_t own, highest, first, last; } const CASES[] = {{1, 18, 1, 5}, {2, 18, 1, 5}, {10, 18, 8, 12}, {17, 18, 14, 18}, {18, 18, 14, 18}, {2, 3, 1, 3}};
    for (auto& [own, highest, first, last] : CASES) {
        const auto shown = PravelQuickRanking::Around(own, 1, highest, 5);
        EXPECT_EQ(std::pair(shown.first, shown.last), std::pair(first, last)) << own;
    }
}
