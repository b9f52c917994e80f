/*
 * Checks the rules that the game builds on its card tables: club colours, knacks, skills,
 * rarities, costs and filters. Each test writes small tables as tab separated text, reads rows
 * through the views of MasterData and hands them to the helpers under test. Told() returns the
 * complaints logged so far and clears them, so tests with odd cells call it to take theirs away.
 * The last test uses the game's real tables instead.
 */
#include "client/master/CardFilters.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/ExMasterCardTeamSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/CardSkill.h"
#include "tests/client/master/MasterTables.h"

using Constants::Menu::Card::LimitBreak::LIGHT_TYPE;
using Qm::MasterData;

namespace {

struct CardRules : MasterTables {};

TEST_F(CardRules, ClubsOfNowAndBefore) {
    // Card 1 has a proper history that also names its present club. The others have an empty cell,
    // JSON that breaks off and a list where an object belongs; all three must read as no history.
    use("MasterCard", "id\tclub_id\tclub_id_hist\tsp_skill_1_id\n1\t5\t{\"history\":[7,5,8]}\t3\n2\t5\t\t0\n3\t5\t{\"history\":[7,\t0\n4\t5\t[7]\t0\n");
    const Color current = Color::Bytes(0, 255, 246), past = Color::Bytes(0, 104, 105), none{0, 0, 0, 0};
    struct Case { int card, club; Color color; };
    // The present club goes before the history: 5 stands in both for card 1 and gets the current
    // colour. A club found in neither gets a fully transparent one.
    for (auto [card, club, color] : {Case{1, 5, current}, {1, 7, past}, {1, 9, none}, {2, 5, current}, {2, 7, none}, {3, 7, none}, {4, 7, none}})
        EXPECT_EQ(ExMasterCard::GetEffectClbColor(MasterData::Card[card], club), color) << card << " " << club;
    EXPECT_EQ(ExMasterCard::GetSpSkillId(MasterData::Card[1], 0), 3);
    // An index outside the skills, above or below, gives id 0 instead of reading past them.
    EXPECT_EQ(ExMasterCard::GetSpSkillId(MasterData::Card[1], 3) + ExMasterCard::GetSpSkillId(MasterData::Card[1], -1), 0);
    EXPECT_FALSE(ExMasterCard::GetSpSkill(MasterData::Card[2], 0));
    Told();
}

TEST_F(CardRules, ListsOfColumnsAreKeptBesideThoseOfReplays) {
    // Even without a table the list has its elements, all readable as 0, so callers may index it
    // unchecked.
    EXPECT_EQ(MasterData::CardSeriesGroup[1].GetSeriesIds()[0], 0);    // before the table is there
    Told();
    use("MasterCardSeriesGroup", "id\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n1\t4\t0\t6\t0\n");
    const auto group = MasterData::CardSeriesGroup[1];
    // The address is kept to show that a replay's table gets a list of its own and leaves this one
    // as it was.
    const auto* list = &group.GetSeriesIds();
    EXPECT_EQ(*list, (std::vector<std::uint32_t>{4, 0, 6, 0}));
    // The second replay replaces the first without EndReplay in between. The same view must give 9
    // and then 8, so a list kept for one replay may not serve the next.
    for (const char* old : {"9", "8"}) {
        Qm::MasterDataContainer::UseReplay({{"MasterCardSeriesGroup", table("id\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n1\t" + std::string(old) + "\t0\t0\t0\n")}});
        EXPECT_EQ(group.GetSeriesIds()[0], std::stoul(old));
    }
    EXPECT_EQ((*list)[0], 4);
    Qm::MasterDataContainer::EndReplay();
    // The same address again means that the list was kept through the replays and not built anew.
    EXPECT_EQ(&MasterData::CardSeriesGroup[1].GetSeriesIds(), list);

    // From here on the old pointer is no longer used; the view finds the row in the new table by
    // itself.
    Qm::MasterDataContainer::Clear();                  // the game starts anew
    use("MasterCardSeriesGroup", "id\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n1\t5\t0\t0\t0\n");
    EXPECT_EQ(group.GetSeriesIds()[0], 5);
}

TEST_F(CardRules, KnacksKnowTheClubsOfACard) {
    std::string columns = "id", base = "1", odd = "2";
    // Knack 1 has the values 10, 20, 30 for its first target and 1, 0, 3 for its second. Knack 2
    // has a single cell that isn't 0, the -1 at value 2 of target 5.
    for (std::string target : {"1", "2", "3", "4", "5"})
        for (std::string value : {"1", "2", "3"}) {
            columns += "\ttarget_param_" + target + "_value_" + value;
            base += target == "1" ? "\t" + value + "0" : target == "2" && value != "2" ? "\t" + value : "\t0";
            odd += target == "5" && value == "2" ? "\t-1" : "\t0";
        }
    use("MasterCardKnack", columns + "\n" + base + "\n" + odd + "\n");
    use("MasterCard", "id\tclub_id\tclub_id_hist\n1\t5\t{\"history\":[5,6]}\n");
    const auto card = MasterData::Card[1];
    const auto knack = MasterData::CardKnack[1];
    struct Case { int club, first, second; bool isUp; };
    // Value 1 is for strangers, 2 for the present club, 3 for a former one. Club 5 is both present
    // and in the history: the first target gives 20, while the second has 0 for the present club
    // and falls back to 3. Club 6 is only in the history and gets 30 and 3; clubs 7 and 0 get 10
    // and 1.
    for (auto [club, first, second, isUp] : {Case{5, 20, 3, true}, {6, 30, 3, true}, {7, 10, 1, false}, {0, 10, 1, false}}) {
        const auto values = ExMasterCardKnack::CalcTargetParamValues(knack, card, club);
        EXPECT_EQ(values, (std::vector{first, second, 0, 0, 0})) << club;
        EXPECT_EQ(ExMasterCardKnack::isKnackParamUp(knack, card, club), isUp) << club;
    }
    // One cell other than 0 makes it a club knack, even a negative one, but -1 doesn't count as a
    // rise.
    EXPECT_TRUE(ExMasterCardKnack::isClubNack(MasterData::CardKnack[2]));
    EXPECT_FALSE(ExMasterCardKnack::isKnackParamUp(MasterData::CardKnack[2], card, 5));
}

TEST_F(CardRules, SkillsHaveLevelsAndRates) {
    use("MasterString", "key\tvalue\nNAME\tPress\nDESC\tdefence {0}, speed {1}, more {2}.\n");
    const std::string rates = "param_off_add_rate\tparam_def_add_rate\tparam_tec_add_rate\tparam_pow_add_rate\tparam_sta_add_rate\tparam_spe_add_rate";
    use("MasterCardTeamSkill", "id\tteam_skill_group_id\tteam_skill_level\tteam_skill_name\tdesc\t" + rates +
                               "\n1\t7\t0\tNAME\tDESC\t0\t0\t0\t0\t0\t0\n2\t7\t2\tNAME\tDESC\t0\t50\t0\t0\t0\t25\n3\t7\t-1\tNAME\tDESC\t0\t0\t0\t0\t0\t0\n");
    const auto plain = ExMasterCardTeamSkill::GetTeamSkill(7, 0), second = ExMasterCardTeamSkill::GetTeamSkill(7, 2);
    ASSERT_TRUE(plain && second);
    EXPECT_EQ(ExMasterCardTeamSkill::GetTeamSkillName(*plain) + "|" + ExMasterCardTeamSkill::GetTeamSkillName(*second), "Press|Press ＋2");
    // With no rates at all the text is left unformatted, placeholders included.
    EXPECT_EQ(ExMasterCardTeamSkill::GetTeamSkillDesc(*plain), "defence {0}, speed {1}, more {2}.");
    // Rates that aren't 0 fill the placeholders in the order of their columns, in tenths: 50
    // becomes 5 and 25 becomes 2.5. The third placeholder has no rate left and becomes empty.
    EXPECT_EQ(ExMasterCardTeamSkill::GetTeamSkillDesc(*second), "defence 5, speed 2.5, more .");
    // Group 0 means no skill and is answered without a complaint, unlike a level that is missing
    // from a real group.
    EXPECT_FALSE(ExMasterCardTeamSkill::GetTeamSkill(0, 0));
    EXPECT_EQ(Told(), "");
    // Row 3 has level -1, which must not be taken for 4294967295, the same bits without a sign.
    EXPECT_FALSE(ExMasterCardTeamSkill::GetTeamSkill(7, 1) || ExMasterCardTeamSkill::GetTeamSkill(7, 0xffffffff));
    EXPECT_EQ(Told(), "Team skill not found. (7,1) Team skill not found. (7,4294967295) ");

    use("MasterCardSpSkill", "id\tsp_skill_name\n1\tNAME\n");
    const auto skill = MasterData::CardSpSkill[1];
    EXPECT_EQ(ExMasterCardSpSkill::GetSpSkillName(skill, CSDEF::SPSKILL::LV(1)), "Press");
    // These levels count from one, so level 3 shows ＋2, while a team skill shows its level as it
    // is.
    EXPECT_EQ(ExMasterCardSpSkill::GetSpSkillName(skill, CSDEF::SPSKILL::LV(3)), "Press ＋2");

    use("MasterCardKnackRank", "id\tlight_s_prob\tlight_m_prob\tlight_l_prob\n1\t200\t300\t500\n2\t0\t300\t700\n");
    struct Case { int rank; std::uint32_t drawn; LIGHT_TYPE light; };
    // The shares are added up: for rank 1 small lies below 200, middle below 500 and large below
    // 1000. 5000 is beyond them all and falls back to small. Rank 2 has no share for small, so 0
    // is already middle.
    for (auto [rank, drawn, light] : {Case{1, 199, LIGHT_TYPE::Small}, {1, 200, LIGHT_TYPE::Middle}, {1, 999, LIGHT_TYPE::Large},
                                      {1, 5000, LIGHT_TYPE::Small}, {2, 0, LIGHT_TYPE::Middle}})
        EXPECT_EQ(ExMasterCardKnackRank::GetLimitBreakLightType(MasterData::CardKnackRank[rank], drawn), light) << rank << " " << drawn;
}

TEST_F(CardRules, SeriesWithoutRowsTakeThoseOfTheirRarity) {
    use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\n1\t9\t0\n5\t3\t2\n6\t3\t0\n7\t3\t2\n");
    // Rows 5 and 7 both fit rarity 3 and series 2, and the first one wins. Series 8 has no row and
    // takes that of series 0, row 6. Rarity 1 has no rows at all and ends at row 1, although that
    // one is of rarity 9.
    EXPECT_EQ(ExMasterCardRarity::Get(3, 2).Id(), 5);
    EXPECT_EQ(ExMasterCardRarity::Get(3, 8).Id(), 6);
    EXPECT_EQ(ExMasterCardRarity::Get(1, 8).Id(), 1);
    use("MasterCardLevel", "id\tcard_rarity_id\tcard_series_id\n1\t3\t0\n2\t3\t0\n3\t3\t2\n");
    // A series with rows of its own gets only those, so the two rows of series 0 aren't mixed in.
    // Series 9 has none and gets these two; rarity 4 gets an empty list.
    EXPECT_EQ(ExMasterCardLevel::Gets(3, 2).size(), 1);
    EXPECT_EQ(ExMasterCardLevel::Gets(3, 9).size(), 2);
    EXPECT_EQ(ExMasterCardLevel::Gets(4, 0).size(), 0);

    std::string costs = "id\tbase_card_rarity_id\ttrainer_card_rarity_id\tknack_add_cost", row = "1\t3\t4\t50";
    for (int i = 1; i <= 10; ++i) costs += "\tlimit_break_cost_" + std::to_string(i), row += "\t" + std::to_string(i);
    use("MasterCardLimitBreakCost", costs + "\n" + row + "\n");
    using namespace ExMasterCardLimitBreakCost;
    // Cells are in hundreds. The count picks the column and is held between 1 and 10: 0 reads
    // column 1 for 100, 2 reads column 2 for 200, 99 reads column 10 for 1000. Rarities in the
    // wrong order find no row and cost 0. Glory takes the knack's cost, 50 times 100.
    EXPECT_EQ((std::vector{GetCost(3, 4, 0), GetCost(3, 4, 2), GetCost(3, 4, 99), GetCost(4, 3, 1), GetCostForGlory(3, 4)}),
              (std::vector{100u, 200u, 1000u, 0u, 5000u}));

    use("MasterCard", "id\tcard_grade\n24\t24\n54\t54\n55\t55\n70\t70\n85\t85\n");
    struct Case { int grade; std::uint32_t lbCnt, given, needed; };
    // Grades 54 and 55 lie on the two sides of a step: 54 gives 1 even with an lbCnt of 3, 55
    // gives 70 with none. The amounts 70, 210 and 630 are 70 times 1, 3 and 9, for an lbCnt of 0,
    // 1 and 2.
    for (auto [grade, lbCnt, given, needed] : {Case{24, 0, 1, 10}, {54, 3, 1, 50}, {55, 0, 70, 100}, {70, 1, 210, 150}, {85, 2, 630, 300}}) {
        EXPECT_EQ(GetLbGaugeForMatchName(MasterData::Card[grade], lbCnt), given) << grade;
        EXPECT_EQ(GetLbGaugeMax(MasterData::Card[grade]), needed) << grade;
    }
}

TEST_F(CardRules, FiltersAdmitByAnyOfTheirRows) {
    const std::vector<std::string> columns{"card_filter_group_id", "card_rarity_min", "card_rarity_max", "age_min", "age_max",
                                           "nationality_id", "birth_day_range", "card_grade_min", "card_grade_max", "card_series_id",
                                           "card_season_id", "league_id", "club_id", "card_group_id"};
    // The first number is the group, the rest follow the order of columns. Rows may be shorter
    // than that, as missing cells are written as 0. Group 9 has two rows.
    const std::vector<std::vector<int>> rows{{1, 3, 0}, {2, 0, 3}, {3, 0, 0, 20, 20}, {4, 0, 0, 21, 30}, {5, 0, 0, 0, 0, 8}, {6, 0, 0, 0, 0, 9},
                                             {7, 0, 0, 0, 0, 0, 1}, {8, 0, 0, 0, 0, 0, 2}, {9, 4, 4}, {9, 3, 3}, {10, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 5}};
    std::string source = "id\tpos_cat_id\tcard_type \tbirth_day";
    for (auto& column : columns) source += "\t" + column;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        source += "\n" + std::to_string(i + 1) + "\tNONE\tNONE\t1998-04-02";
        for (std::size_t c = 0; c < columns.size(); ++c) source += "\t" + std::to_string(c < rows[i].size() ? rows[i][c] : 0);
    }
    use("MasterCardFilter", source + "\n");
    use("MasterCardGroup", "id\tcard_group_id\tcard_id\n1\t5\t2\n");
    use("MasterCard", "id\tcard_rarity_id\tcard_grade\tbirth_d\tcard_series_id\tnationality_1_id\tnationality_2_id\tcard_season_id\tpos_cat_id\tleague_id\tclub_id\tcard_type\n"
                      "1\t3\t50\t1998-04-02\t1\t7\t8\t201801\tGK\t1\t1\tPOWER\n");
    const auto card = MasterData::Card[1];
    std::string admitted;
    for (std::uint32_t group = 0; group <= 11; ++group)
        if (Qm::IsInFilterGroup(card, group, DateTime(2019, 4, 1))) admitted += std::to_string(group) + " ";
    // Group 1 fails because a range from 3 to 0 is taken at its word; only a range with both ends
    // 0 is no limit. Group 5 fits by the second nationality, 7 and 8 because the birthday is one
    // day off, 9 by its second row. Group 10 holds card 2 only, and groups without rows admit
    // nobody.
    EXPECT_EQ(admitted, "2 3 5 7 8 9 ");
    // Born on 2 April 1998, the card is 20 on the first and 21 a day later, which brings it into
    // the range from 21 to 30.
    EXPECT_TRUE(Qm::IsInFilterGroup(card, 4, DateTime(2019, 4, 2)));
}

// A word that an enum doesn't know makes its reader throw, so the real rows are all tried, each
// with ten cards.
TEST_F(CardRules, PlayersMayFilterByEachGroupOfTheGame) {
    UseAllOfTheGame();
    for (const auto filter : MasterData::CardFilter)
        for (std::uint32_t card = 1001; card <= 1010; ++card)
            EXPECT_NO_THROW(Qm::IsInFilterGroup(MasterData::Card[card], filter.CardFilterGroupId(), DateTime(2026, 4, 1))) << filter.Id();
}

}    // namespace
