/*
 * Checks which kits a player may wear and how the clubs of a division are ordered. Both are worked
 * out from small master tables and a driven clock, which stands at June 2020.
 */
#include "client/profile/Clubs.h"
#include "engine/device/Clock.h"
#include "tests/client/master/MasterTables.h"

namespace {

// It is 2020. Each year has a season, and the clubs 1 and 2 change their kits.
struct Seasons : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        Clock::Drive(DateTime(2020, 6, 1));
        std::string years = "id\tseason_year\tstart_dt\tend_dt\n";
        for (int year = 2018; year <= 2021; ++year)
            years += std::to_string(year) + "\t" + std::to_string(year) + "\t" + std::to_string(year) + "-01-01 00:00:00\t" + std::to_string(year) + "-12-31 23:59:59\n";
        use("MasterLeagueSeasonYear", years);
        use("MasterTeamUniform", "id\tteam_id\tuniform_id\tseason_year\n1\t1\t18\t2018\n2\t1\t19\t2019\n3\t1\t20\t2020\n4\t1\t21\t2021\n5\t2\t29\t2019\n6\t2\t30\t2020\n");
        use("MasterClubSeasonHistory", "id\tseason_year\tteam_id\tdivision\n1\t2020\t1\t1\n2\t2020\t2\t1\n3\t2020\t3\t2\n4\t2019\t3\t1\n5\t2020\t9\t1\n6\t2019\t4\t1\n7\t2019\t1\t1\n");
        use("MasterLeagueTeam", "id\trank\n1\t8\n2\t4\n3\t1\n4\t1\n");
    }
    void TearDown() override {
        Clock::Release();
        MasterTables::TearDown();
    }
};

TEST_F(Seasons, PlayersWearWhatTheirClubHasWorn) {
    const auto kits = [](int year, std::uint32_t club = 1) { return Clubs::KitsFor(DateTime(year, 3, 1), club); };
    // Kit 21 belongs to 2021, which has not come yet, so it is missing here and for 2018.
    EXPECT_EQ(kits(2020), (std::set<std::uint32_t>{18, 19, 20}));
    EXPECT_EQ(kits(2018), (std::set<std::uint32_t>{18, 19, 20}));
    EXPECT_EQ(kits(2019, 2), (std::set<std::uint32_t>{29, 30}));
    // Club 2 has no kit for 2018; such a player gets this year's 30 but not 29.
    EXPECT_EQ(kits(2018, 2), (std::set<std::uint32_t>{30})) << "the club came later than he";
    EXPECT_TRUE(kits(2018, 3).empty());
}

TEST_F(Seasons, ClubsOfADivisionComeByTheirRank) {
    const auto ids = [](const std::vector<Qm::MasterLeagueTeam>& clubs) {
        std::vector<int> ids;
        for (const auto& club : clubs) ids.push_back(int(club.Id()));
        return ids;
    };
    // Without a year the current season counts. Club 9 is in the division but has no row in
    // MasterLeagueTeam and is left out; rank 4 comes before rank 8.
    EXPECT_EQ(ids(Clubs::InDivision(1)), (std::vector{2, 1}));
    // Clubs 3 and 4 both have rank 1, and 3 stays before 4.
    EXPECT_EQ(ids(Clubs::InDivision(1, 2019)), (std::vector{3, 4, 1})) << "two have the same rank";
}

}    // namespace
