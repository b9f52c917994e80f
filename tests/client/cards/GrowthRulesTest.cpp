// What the card list foresees, and what it remembers.
#include "client/cards/growth/DecoySenses.h"
#include "client/cards/growth/LimitBreakMeter.h"
#include "client/cards/list/CardListCommon.h"
#include "client/cards/list/CardListSettings.h"
#include "client/cards/views/SortFilterPopup.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/StartingOver.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/DataFolder.h"

#include <set>

using Constants::Card::FILTER;
using Constants::Card::SORT;
using Qm::LocalSaveData;
using Qm::WorkData::Work;

namespace {

struct GrowthRules : MasterTables {
    // The work data is global and would carry its cards and campaigns into the next test.
    void TearDown() override { MasterTables::TearDown(); Work::Init(); }
};

TEST_F(GrowthRules, MeterForeseesLimitBreaks) {
    // Four cards of one player: 1 is the card to be improved, 2 is of a higher series and grade, 3
    // is a glory card, and 4 is of a low grade.
    use("MasterCard", "id\tcard_player_id\tis_glory\tcard_series_id\tcard_season_id\tcard_grade\tcard_rarity_id\n"
                      "1\t7\t0\t4\t1\t60\t3\n2\t7\t0\t6\t1\t72\t3\n3\t7\t1\t6\t1\t90\t3\n4\t7\t0\t6\t1\t50\t3\n");
    use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\tmax_card_level\n1\t3\t0\t40\n");
    use("MasterCardSeriesGroup", "id\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n");
    struct Case { int inherits, lbCnt, lbExp, trainer; std::uint32_t after, gauge; std::uint64_t added; };
    // A hundred points make one limit break. In the first case 80 + 315 = 395 gives three more, 6
    // in all, with 95 left on the gauge. Without inheriting, the same trainer adds 105 and not
    // 315, since its own two limit breaks no longer count. At 10 the meter stops with a full
    // gauge, though the points added are still shown.
    for (auto& [inherits, lbCnt, lbExp, trainer, after, gauge, added] : {Case{1, 3, 80, 2, 6, 95, 315}, {0, 3, 80, 2, 4, 85, 105},
                                                                         {0, 0, 0, 4, 0, 1, 1}, {0, 3, 80, 3, 3, 80, 0},
                                                                         {0, 9, 0, 1, 10, 100, 100}, {0, 10, 0, 2, 10, 100, 105}}) {
        Work::Import(ParseJson(R"({"Systems":{"IsLimitBreakInheritable":)" + std::string(inherits ? "true" : "false") + R"(},"User":{"Cards":{"1":{"CardId":1,"LbCnt":)" +
                               std::to_string(lbCnt) + R"(,"LbExp":)" + std::to_string(lbExp) + R"(,"KnackAddCnt":5},"2":{"CardId":)" + std::to_string(trainer) + R"(,"LbCnt":2}}}})"));
        const auto cards = Work::User().Cards();
        // When the trainer is the same card, it is given no limit breaks of its own.
        if (trainer == 1) Work::Import(ParseJson(R"({"User":{"Cards":{"2":{"LbCnt":0}}}})"));
        const LimitBreakMeter meter(cards[1], LimitBreakMaterial::OfCard(cards[1], cards[2]));
        const std::string name = std::to_string(lbCnt) + " with " + std::to_string(trainer);
        EXPECT_EQ(meter.lbCnt, after) << name;
        EXPECT_EQ(meter.gauge, gauge) << name;
        EXPECT_EQ(meter.added, added) << name;
        // The rarity table allows level 40, and each limit break adds one level to that.
        EXPECT_EQ(meter.levelMax, 40 + after) << name;
        EXPECT_EQ(meter.knackAddCnt, 5u) << name;
    }
}

TEST_F(GrowthRules, RoulettesEndOnTheNewSense) {
    std::string senses = "id\tcard_knack_rank\n", weights = "id\tknack_prob_group_id\tknack_id\trarity_1_prob\trarity_5_prob\n";
    // The rank is 1 + id % 4, so sense 3 has rank 4 and sense 4 has rank 1. In the first weight
    // column all twenty can be drawn, in the second only the first five.
    for (int id = 1; id <= 20; ++id) {
        senses += std::to_string(id) + "\t" + std::to_string(1 + id % 4) + "\n";
        weights += std::to_string(id) + "\t1\t" + std::to_string(id) + "\t10\t" + (id > 5 ? "0" : "10") + "\n";
    }
    use("MasterCardKnack", senses);
    use("MasterCardKnackProb", weights);
    // These are ids of senses, picked for the rank that the formula above gives them.
    constexpr std::uint32_t RANK_A = 3, RANK_D = 4;
    // A sense of rank 4 gets three roulettes and one of rank 1 a single one.
    const auto roulettes = DecoySenses::Roulettes(1, 0, RANK_A);
    ASSERT_EQ(roulettes.size(), 3u);
    EXPECT_EQ(std::set(roulettes[0].begin(), roulettes[0].end()).size(), 12u) << "none twice";
    for (std::size_t i = 0; i < roulettes.size(); ++i) {
        EXPECT_EQ(roulettes[i].size(), DecoySenses::SELECT_KNACK_NUM);
        EXPECT_TRUE(std::ranges::count(roulettes[i], RANK_A));
        // Each roulette leaves out one more of the low ranks: the first takes any, the second
        // those from 2 up, the third those from 3 up. Only the sense that was really won is
        // exempt.
        for (const auto id : roulettes[i]) EXPECT_TRUE(id == RANK_A || 1 + id % 4 > i) << id;
    }
    EXPECT_EQ(DecoySenses::Roulettes(1, 0, RANK_D).size(), 1u);
    const auto few = DecoySenses::CreateProductKnackIds(1, 5, 2);
    EXPECT_EQ(few.size(), 12u) << "five, and some of them again";
    // Sense 19 has weight 0 in this column, but the result must be among the choices or the
    // roulette couldn't stop on it.
    EXPECT_TRUE(std::ranges::count(DecoySenses::CreateProductKnackIds(1, 5, 19), 19u)) << "whatever the table says";
}

TEST_F(GrowthRules, SettingsOfTheListAreRemembered) {
    const DataFolder folder;
    // Settings saved earlier would hide the defaults that the next lines expect.
    LocalSaveData::ClearData();
    using Page = CardListSettings::SortPage;
    {
        CardListSettings settings;
        EXPECT_EQ(settings.Now().sortType, SORT::GRADE);
        EXPECT_EQ(settings.Now().filter.size(), 4u);
        // Set on the first page; this is what has to come back after the restart below.
        settings.Set({.sortReverse = true, .sortType = SORT::LEVEL, .filter = {{FILTER::GRADE, {6}}}});
        settings.ChangePage(Page::Sub);
        EXPECT_EQ(settings.Now().sortType, SORT::LEVEL) << "begins as a copy";
        // Changes only the copy on this page, so the first page must still be sorted by level
        // afterwards.
        settings.Set({.sortType = SORT::TOTAL});
        settings.ChangePage(Page::Top);
        settings.ChangePage(Page::Fusion);
        // The fusion page doesn't begin as a copy but with an order of its own.
        EXPECT_EQ(settings.Now().sortType, SORT::GET);
    }
    // The first object is gone by now, so whatever this one knows comes from the saved data.
    CardListSettings again;
    EXPECT_EQ(again.Now().sortType, SORT::LEVEL);
    EXPECT_TRUE(again.Now().sortReverse);
    EXPECT_EQ(again.Now().filter.at(FILTER::GRADE), std::vector{6});
    // Saved without any filter, which makes the whole entry unusable: its sorting is dropped too
    // and the defaults return.
    LocalSaveData::SaveCardListSortFilterParam({.sortType = SORT::TOTAL});
    EXPECT_EQ(CardListSettings().Now().sortType, SORT::GRADE) << "an older form without grades";
    EXPECT_EQ(SortFilterPopup::CreateSortItemList({SORT::RARITY}).size(), 21u);
}

TEST_F(GrowthRules, WhoIsSentBackToTheTitleForgetsTheWayToACardOrDeck) {
    CardListCommon::SetSelectCardMode(7, CardListCommon::Mode::Training);
    FormationDataManager::ShowFirstDeckId = 8;
    // Both values are static and outlive the screens that set them, so without this reset the next
    // player would be led to a card or deck chosen before.
    Qm::StartingOver::Reset();
    EXPECT_FALSE(CardListCommon::IsSelectCardMode());
    EXPECT_EQ(FormationDataManager::ShowFirstDeckId, 0u);
}

TEST_F(GrowthRules, CampaignsRunToTheirLastMoment) {
    Work::Import(ParseJson(R"({"Mode":{"Card":{"TrainingCampaigns":{"1":{"CampaignId":1,"StartDt":"2026-04-01 10:00:00","EndDt":"2026-04-01 12:00:00"}}}}})"));
    const DateTime end{2026, 4, 1, 12};
    // Asked at exactly the end, which still belongs to the campaign; one second later it is over.
    // Only the training campaign was imported, so the other two must stay off.
    const auto now = CardListCommon::GetProgressCampaignState(end);
    EXPECT_TRUE(now.training && !now.skillUp && !now.fusion);
    EXPECT_FALSE(CardListCommon::IsProgressCampaign(end.AddSeconds(1)));
}

}    // namespace
