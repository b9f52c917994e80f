// What the game says about cards, by their rows and by what the player owns.
#include "client/common/cards/CardAlert.h"
#include "client/common/cards/CardFilter.h"
#include "client/common/cards/CardNames.h"
#include "client/common/cards/CardSkill.h"
#include "client/common/cards/FusionUtil.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/UserDeck.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/DataFolder.h"

using namespace Qm::CardUtil;
using Constants::Card::FILTER;
using Qm::MasterData;
using Qm::WorkData::Work;

namespace {

// Checks the rules that combine master rows with what the player owns: fusion, names, nationality,
// filters, warnings, selling and decks. A test first writes rows with cards and use, then imports
// the player's data with own, and finally asks the helpers, which read both from shared state.
// Keys under "Cards" are ids of owned cards, and their CardId points to the master row, so the
// same number can mean two different cards. TearDown empties the player's data along with the
// tables, so nothing leaks into the next test.
struct CardRules : MasterTables {
    // Cards by their id; what isn't told is 0.
    void cards(const std::string& columns, const std::string& rows) {
        use("MasterCard", "id\t" + columns + "\n" + rows);
    }
    // Wraps the text as the User node of a reply. An import adds to what is already there, so a
    // test that needs a fresh player calls Work::Init first.
    static void own(const char* user) { Work::Import(ParseJson(std::string(R"({"User":)") + user + "}")); }
    void TearDown() override { MasterTables::TearDown(); Work::Init(); }
};

TEST_F(CardRules, FusionDependsOnPlayerSeriesAndSeason) {
    // Series 4 and 5 belong together through this row, and series 6 stays outside.
    use("MasterCardSeriesGroup", "id\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n1\t4\t5\t0\t0\n");
    cards("card_player_id\tis_glory\tcard_series_id\tcard_season_id",
          "1\t7\t0\t4\t1\n2\t7\t0\t5\t1\n3\t7\t0\t5\t2\n4\t7\t0\t6\t1\n5\t7\t1\t4\t1\n6\t7\t1\t5\t2\n7\t8\t0\t4\t1\n");
    using enum Qm::FusionUtil::FusionType;
    struct Case { int base, trainer; Qm::FusionUtil::FusionType type; };
    // For plain cards of one player, series and season decide: card 2 is of the same group and
    // season as card 1, card 3 differs in season, card 4 in series. A glory trainer other than the
    // base itself gives KnackOnly, and a glory base refuses a plain trainer. Missing rows give
    // Disable, even when both ids are 0 and thus equal.
    for (auto [base, trainer, type] : {Case{1, 1, MaxLevelUp},
                                       {5, 5, MaxLevelUp},
                                       {1, 2, MaxLevelUp},
                                       {1, 3, GaugeUpSeries},
                                       {1, 4, GaugeUp},
                                       {5, 1, Disable},
                                       {1, 5, KnackOnly},
                                       {5, 6, KnackOnly},
                                       {1, 7, Disable},
                                       {0, 1, Disable},
                                       {0, 0, Disable}})
        EXPECT_EQ(Qm::FusionUtil::GetFusionType(MasterData::Card[base], MasterData::Card[trainer]), type)
            << base << " " << trainer;
}

TEST_F(CardRules, TrainersAreOtherCardsOrItems) {
    cards("card_player_id\tis_glory\tcard_series_id\tcard_season_id", "1\t7\t0\t4\t1\n2\t7\t0\t4\t2\n3\t8\t0\t4\t1\n");
    use("MasterCardSeriesGroup", "id\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n");
    use("MasterItemCardExp", "id\tcard_filter_group_id\n5\t1000\n6\t2000\n7\t3\n");
    struct Case { const char* more; bool bySpike, byCard; };
    // Item 6 helps a card whose limits are broken, where item 5 doesn't. In the last case item 6
    // is listed with a count of 0, which is the same as not owning it, and item 7 belongs to
    // another filter group.
    for (auto [more, bySpike, byCard] : {Case{"", false, false},
                                         {R"(,"Items":{"5":{"1":{"ItemNum":1}}})", true, false},
                                         {R"(,"Items":{"3":{"5":{"ItemId":5,"ItemNum":1}}})", false, false},    // all limits are broken
                                         {R"(,"Items":{"3":{"6":{"ItemId":6,"ItemNum":1}}})", true, false},
                                         {R"(,"Items":{"3":{"6":{"ItemId":6,"ItemNum":0},"7":{"ItemId":7,"ItemNum":1}}})", false, false}}) {
        // Without this, the items of the previous case would still be there and turn the next
        // result true.
        Work::Init();
        own((R"({"Cards":{"1":{"CardId":1,"LbCnt":10},"2":{"CardId":3}})" + std::string(more) + "}").c_str());
        EXPECT_EQ(ExUserWork::HasFusionTrainer(Work::User(), 1, true), bySpike) << more;
        EXPECT_EQ(ExUserWork::HasFusionTrainer(Work::User(), 1, false), byCard) << more;
    }
    // This adds a third owned card beside the two of the last case. It shares player 7 with the
    // base, unlike owned card 2, whose player is 8, so a card trainer now exists.
    own(R"({"Cards":{"3":{"CardId":2}}})");
    EXPECT_EQ(ExUserWork::GetFusionTrainerNum(Work::User(), 1), 2);
    EXPECT_TRUE(ExUserWork::HasFusionTrainer(Work::User(), 1, false));
    EXPECT_FALSE(ExUserWork::HasFusionTrainer(Work::User(), 0, true));
}

TEST_F(CardRules, NamesAndTheirDisguise) {
    // Ids are padded with zeros in the keys, to five digits for clubs and series and to six for
    // seasons: season 503 is looked up as 000503.
    use("MasterString",
        "key\tvalue\nCLUBNAME__00007\tReds\nSERIESTEXT__00003\tStars\nSEASONTEXT__000503\t2005\nNICK\tTaro\n");
    cards("club_id\tcard_series_id\tcard_season_id\tdisp_ng_state\tcard_nick_name",
          "1\t7\t3\t503\t0\tNICK\n2\t0\t3\t0\t1\tNICK\n3\t0\t0\t503\t0\tNICK\n");
    EXPECT_EQ(GetClubNameText(1) + GetClubNameText(2) + GetClubNameText(0), "Reds");
    // The space belongs to the pair, so a card with just a series or just a season shows no stray
    // blank.
    EXPECT_EQ(GetSeasonAndSeriesText(1) + "|" + GetSeasonAndSeriesText(2) + "|" + GetSeasonAndSeriesText(3),
              "Stars 2005|Stars|2005");
    EXPECT_EQ(DisguiseCardId(2, false), 2);
    // Card 2 has disp_ng_state 1 and is hidden when a disguise is asked for; card 9 has no row.
    // Both give 0.
    EXPECT_EQ(DisguiseCardId(2, true) + DisguiseCardId(9, true), 0);
    // A disguise needs both the flag and the card's state: card 1 lacks the state, and for card 2
    // the flag is off here.
    EXPECT_EQ(DisguiseCardNickName(1, true) + DisguiseCardNickName(2, false), "TaroTaro");
    EXPECT_EQ(DisguiseCardNickName(2, true), makeDisguiseCardName(2));
    EXPECT_NE(makeDisguiseCardName(2), makeDisguiseCardName(3));
    // The made-up name needs no row, because it is derived from the id.
    EXPECT_EQ(makeDisguiseCardName(0x01020304).substr(0, 5), "vmard");
}

TEST_F(CardRules, NationalityCountsTheNearest) {
    use("MasterCountry", "id\tforeigners_class\n1\t0\n2\t1\n3\t2\n");
    cards("as_japanese\tnationality_1_id\tnationality_2_id", "1\t0\t3\t1\n2\t0\t3\t2\n3\t0\t3\t0\n4\t1\t3\t0\n5\t0\t0\t0\n");
    // The lowest foreigners_class among the nationalities wins: card 1 has classes 2 and 0 and
    // counts as JAPAN. A nationality of 0 is skipped and not taken for class 0, so card 3 stays
    // OVERSEA, and so does card 5 with none at all. Card 4 is JAPAN through as_japanese, in spite
    // of its country.
    const GlobalKind kinds[] = {GlobalKind::JAPAN, GlobalKind::ASIA, GlobalKind::OVERSEA, GlobalKind::JAPAN,
                                GlobalKind::OVERSEA};
    for (int card = 1; card <= 5; ++card) EXPECT_EQ(getGlobalKind(MasterData::Card[card]), kinds[card - 1]) << card;
    EXPECT_FALSE(IsOverSea(0) || IsOverSea(1) || IsOverSea(9));
    // The limit weighs the numbers together: a third number of 2 is refused beside 3 and 2 but
    // passes beside 0 and 4.
    EXPECT_TRUE(checkGlobalLimit(3, 2, 1) && !checkGlobalLimit(3, 2, 2) && checkGlobalLimit(0, 4, 2));
}

TEST_F(CardRules, FiltersPassWhatWasChosen) {
    cards("card_rarity_id\tis_glory\tclub_id\tcard_season_id\tcard_player_id\tpos_cat_id\tcard_type",
          "1\t3\t1\t7\t503\t9\t1\t2\n2\t3\t0\t7\t504\t9\t1\t2\n");
    struct Case { CardFilters filters; bool first, second; };
    // An empty list of values lets everything pass, as CLUB shows. CARD works the other way round
    // from the rest and drops the cards it names. GRADE and LEAGUE don't matter to this check: the
    // rows have no grade, yet both cards pass.
    for (auto& [filters, first, second] : {Case{{}, true, true},
                                           {{{FILTER::RARITY, {1, 3}}, {FILTER::CLUB, {}}}, true, true},
                                           {{{FILTER::RARITY, {1}}}, false, false},
                                           {{{FILTER::CARD, {2}}}, true, false},
                                           {{{FILTER::CARD, {1}}}, false, true},
                                           {{{FILTER::SEASON, {503}}}, true, false},
                                           {{{FILTER::SEASON, {503, 505}}}, true, false},
                                           {{{FILTER::SEASON, {603}}}, false, false},
                                           {{{FILTER::GRADE, {1}}, {FILTER::LEAGUE, {5}}}, true, true}}) {
        EXPECT_EQ(IsCorrespondFilterMaster(1, filters), first) << filters.size();
        EXPECT_EQ(IsCorrespondFilterMaster(2, filters), second) << filters.size();
    }
    // An id without a row fails even when nothing is filtered.
    EXPECT_FALSE(IsCorrespondFilterMaster(9, {}));

    Work::Import(ParseJson(R"({"Mode":{"SpCardFilters":{
        "1":{"StartDt":"2018-09-01","EndDt":"2018-09-03","GroupIds":{"1":{"Value":5},"2":{"Value":6}}},
        "2":{"StartDt":"2018-09-02","EndDt":"2018-09-04","GroupIds":{"1":{"Value":6},"2":{"Value":4}}}}}})"));
    using Groups = std::vector<std::uint32_t>;
    // A period includes its start and excludes its end: on the 2nd both apply and the shared group
    // 6 appears once, at its first place; on the 3rd the first period is already over.
    EXPECT_EQ(GetSpecialCardFilterGroupId(DateTime(2018, 9, 1)), (Groups{5, 6}));
    EXPECT_EQ(GetSpecialCardFilterGroupId(DateTime(2018, 9, 2)), (Groups{5, 6, 4}));
    EXPECT_EQ(GetSpecialCardFilterGroupId(DateTime(2018, 9, 3)), (Groups{6, 4}));
}

TEST_F(CardRules, WarnsOfWhatIsLost) {
    using enum ALERT;
    // Both cards are of player 7, with grades 60 and 90, and card 1 alone has a skill.
    cards("card_grade\tcard_player_id\tsp_skill_1_id\tsp_skill_2_id\tsp_skill_3_id\tknack_id",
          "1\t60\t7\t3\t0\t0\t0\n2\t90\t7\t0\t0\t0\t0\n");
    use("MasterCardKnack", "id\tcard_knack_rank\n5\t3\n6\t4\n");
    own(R"({"Cards":{"1":{"CardId":1,"Level":1},"2":{"CardId":1,"Level":2,"IsKira":true,"SpSkill1Lv":1,"LbCnt":1},
                     "3":{"CardId":2,"Knack2Id":5,"LbCnt":1},"4":{"CardId":2,"Knack1Id":6}}})");
    using List = std::vector<ALERT>;
    // Ids that aren't owned, here 0 and 99, are passed over without a warning.
    EXPECT_EQ(GetAlertStatusList({0, 1, 99}), (List{Grade_Upper_55}));
    EXPECT_EQ(GetAlertStatusList({1, 2}),
              (List{Grade_Upper_55, Kira_Card, Level_2Over, Sense_LimitBreaked, SpSkill_Unlocked}));
    // One warning of a kind is enough, and the stronger one stands: grade 90 replaces Upper_55,
    // and the sense of rank 3 replaces Sense_LimitBreaked. The order of the list is fixed and
    // doesn't follow the order of the ids.
    EXPECT_EQ(GetAlertStatusList({3, 2}), (List{Grade_Upper_85, Kira_Card, Level_2Over, Sense_RankB, SpSkill_Unlocked}));
    EXPECT_EQ(GetAlertStatusList({4}), (List{Grade_Upper_85, Sense_RankA}));
    EXPECT_EQ(GetAlertStatusListForTraining(3, {1}), (List{Grade_Upper_55, Training_SameName}));
    // Grade_Upper appears because trainer 4 has grade 90 and the base 60; with the roles swapped
    // in the next check it is absent.
    EXPECT_EQ(GetAlertStatusListForFusion(1, {1, 4}), (List{Grade_Upper_85, Sense_RankA, Grade_Upper}));
    EXPECT_EQ(GetAlertStatusListForFusion(4, {1}), (List{Grade_Upper_55}));
    // The argument is the id of an owned card: 2 is a copy of master card 1, which has a skill,
    // while 3 is a copy of master card 2, which has none.
    EXPECT_TRUE(IsSkillUpable(2) && !IsSkillUpable(3) && !IsSkillUpable(0) && !IsSkillUpable(2, RANK::NONE, 2));
}

TEST_F(CardRules, SellingLeavesADeckFull) {
    use("MasterCountry", "id\tforeigners_class\n1\t0\n2\t2\n");
    std::string rows, owned;
    // Cards 1 to 20 are of country 1 and card 21 is from overseas. Owned card 30, added below, is
    // a second copy of card 1.
    for (int card = 1; card <= 21; ++card) {
        rows += Format("{0}\t0\t{1}\t{1}\n", card, card == 21 ? 2 : 1);
        owned += Format("\"{0}\":{{\"CardId\":{0}}},", card);
    }
    cards("as_japanese\tnationality_1_id\tnationality_2_id", rows);
    own((R"({"Cards":{)" + owned + R"("30":{"CardId":1}}})").c_str());
    // Selling 1 and 2 leaves nineteen different cards of country 1, namely 3 to 20 and the copy
    // 30. Selling 1, 30 and 21 leaves nineteen as well, 2 to 20. Selling 1, 2 and 3 leaves
    // eighteen and the overseas card, which isn't enough.
    EXPECT_TRUE(checkSell({1, 2}) && checkSell({21}) && checkSell({1, 30, 21}) && checkSell({}));
    EXPECT_FALSE(checkSell({1, 2, 3}));
}

TEST_F(CardRules, SensesAndSkillsOfADeck) {
    cards("knack_id", "1\t9\n");
    // Knack 9 comes from the master row and shows up with a KnackAddCnt of 5 but not with 4.
    // Corrects holds other values for the same card, under the key 8.
    own(R"({"Cards":{"1":{"CardId":1,"KnackAddCnt":4,"Knack1Id":5,"SpSkill2Lv":1,"Corrects":{"8":{"KnackAddCnt":5,"Knack2Id":6,"SpSkill3Lv":2}}}}})");
    const auto card = Work::User().Cards<Qm::WorkData::Common::CardWork>()[1];
    using Ids = std::array<std::uint32_t, 4>;
    EXPECT_EQ(GetKnackIds(card), (Ids{0, 5, 0, 0}));
    // A key without an entry in Corrects falls back to the card's own values. An entry that exists
    // replaces them as a whole: for 8 the card's Knack1Id of 5 isn't mixed in.
    EXPECT_EQ(GetKnackIds(card, 7), (Ids{0, 5, 0, 0}));
    EXPECT_EQ(GetKnackIds(card, 8), (Ids{9, 0, 6, 0}));
    EXPECT_EQ(GetSPSkillLvs(card, 8)[2], LV::UNLOCKED_ENHANCED);
}

TEST_F(CardRules, MatchesRememberTheirDecks) {
    using CSDEF::MATCH::TYPE;
    const DataFolder files;
    // Decks 1 and 2 fill all eighteen places, while deck 3 lacks the last one.
    std::string full, gap;
    for (int place = 1; place <= 18; ++place) {
        full += Format("\"Pos{0}UserCardId\":{0},", place);
        if (place != 18) gap += Format("\"Pos{0}UserCardId\":{0},", place);
    }
    own((R"({"CurrentDeckId":1,"Decks":{"1":{)" + full + R"("DeckId":1},"2":{)" + full + R"("DeckId":2},"3":{)" + gap + R"("DeckId":3}}})").c_str());
    // With nothing saved the current deck is the answer, and asking writes no file, as the next
    // line confirms.
    EXPECT_EQ(Qm::UserDeck::GetMatchDefaultDeckId(TYPE::LEAGUE), 1);
    EXPECT_FALSE(Qm::LocalSaveData::LoadMatchDeckIdList());
    Qm::UserDeck::SaveMatchDefaultDeckId(TYPE::LEAGUE, 2);
    EXPECT_EQ(Qm::UserDeck::GetMatchDefaultDeckId(TYPE::LEAGUE), 2);
    // The choice is kept by type of match, so FRIEND still gets the current deck.
    EXPECT_EQ(Qm::UserDeck::GetMatchDefaultDeckId(TYPE::FRIEND), 1);
    // Deck 3 has a gap and can't serve as a default: the answer is the current deck again, and the
    // saved list ends up with 1 too.
    Qm::UserDeck::SaveMatchDefaultDeckId(TYPE::LEAGUE, 3);
    EXPECT_EQ(Qm::UserDeck::GetMatchDefaultDeckId(TYPE::LEAGUE), 1);
    EXPECT_EQ(Qm::LocalSaveData::LoadMatchDeckIdList()->config.at(TYPE::LEAGUE), 1);
    // The club is fixed in decks 1, 6 and 11, the first of every five.
    for (std::uint32_t deck = 0; deck <= 12; ++deck)
        EXPECT_EQ(Qm::UserDeck::canChangeClub(deck), deck != 1 && deck != 6 && deck != 11) << deck;
}

}    // namespace
