// Decks that fill themselves, from the cards of a player and one small formation.
#include "client/common/cards/OwnCard.h"
#include "client/deck/AutoFormation.h"
#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"

using namespace FormationDataManager;
using Qm::WorkData::Work;

namespace {

// The order gives both the pos_apt_ columns in fill() and the values in card(), so the two can't
// drift apart.
const char* const ROLES[] = {"gk", "cb", "rsb", "lsb", "dmf", "rmf", "lmf", "cmf", "omf", "rwg", "lwg", "st", "cf"};

// Builds master tables and a player's cards as text: call card() for each card first, then fill()
// once, which hands the collected rows over.
struct AutoFormation : MasterTables {
    std::string cardRows, owned;

    // Cards whose parameters all have that value; good at one role, and normal at another.
    void card(int id, int player, int strength, const std::string& good, const std::string& normal = "", int series = 0) {
        cardRows += Format("{0}\t{1}\t1\t{2}\t{3}", id, player, series, good == "gk" ? 1 : 2);
        // 18 values are six parameters with three columns each: min, max and lbmax. As they are
        // equal, level doesn't change a card's strength.
        for (int kind = 0; kind < 18; ++kind) cardRows += "\t" + std::to_string(strength);
        // 2 stands for the good role, 1 for the normal one and 0 for the rest.
        for (const std::string role : ROLES) cardRows += role == good ? "\t2" : role == normal ? "\t1" : "\t0";
        cardRows += "\n";
        // Each entry ends with a comma; fill() cuts off the last. The card's id serves as the user
        // card's id too, so results can be compared with the ids given here.
        owned += Format("\"{0}\":{{\"UserCardId\":{0},\"CardId\":{0}}},", id);
    }
    // The decks are put right behind the closing brace of the cards, so the text has to begin with
    // a comma.
    void fill(const std::string& decks = "") {
        std::string columns = "id\tcard_player_id\tcard_rarity_id\tcard_series_id\tpos_cat_id";
        for (std::string kind : {"ofe", "tec", "stm", "def", "pow", "spd"})
            columns += "\t" + kind + "_min\t" + kind + "_max\t" + kind + "_lbmax";
        for (std::string role : ROLES) columns += "\tpos_apt_" + role;
        use("MasterCard", columns + "\n" + cardRows);
        use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\tmax_card_level\n1\t1\t0\t50\n");
        use("MasterCardLevel", "id\tcard_rarity_id\tcard_series_id\tcard_level\treq_card_exp\n1\t1\t0\t1\t0\n");
        use("MasterCardSeriesGroup",
            "id\tdeck_limit_num\tseries_id1\tseries_id2\tseries_id3\tseries_id4\n1\t2\t9\t0\t0\t0\n");
        std::string formation = "id", row = "3";
        for (int place = 1; place <= 11; ++place) {
            formation += Format("\tpos{0}_role", place);
            // One keeper, four CB and six CF make the eleven places.
            row += place == 1 ? "\tGK" : place < 6 ? "\tCB" : "\tCF";
        }
        use("MasterFormation", formation + "\n" + row + "\n");
        Work::Import(ParseJson(R"({"User":{"Cards":{)" + owned.substr(0, owned.size() - 1) + "}" + decks + "}}"));
    }
    // The imported player data is shared state, so it's cleared for the next test.
    void TearDown() override { MasterTables::TearDown(); Work::Init(); }
};

TEST_F(AutoFormation, TakesTheBestForEachPlaceAndNobodyTwice) {
    card(1, 1, 10, "gk");
    card(2, 1, 90, "cf");                                  // the keeper again, as a forward
    for (int id = 3; id <= 6; ++id) card(id, id, 50 + id, "cb");
    for (int id = 7; id <= 11; ++id) card(id, id, 60 + id, "cf");
    card(12, 12, 99, "st", "cf");                          // strongest, but only passable here
    // Five forwards stand ready for six places, so one of these weak cards has to play: being good
    // at the role counts before the strength of card 12.
    for (int id = 13; id <= 16; ++id) card(id, id, 20, "cf", "", 9);
    fill();

    const auto deck = getAutoFormationCards(0, 1);
    EXPECT_EQ(deck.formationId, 3);
    ASSERT_GE(deck.userCardIds.size(), 11);
    EXPECT_EQ(deck.userCardIds[0], 1);                     // the scarcest place is filled first
    for (int place = 1; place < 5; ++place)
        EXPECT_TRUE(deck.userCardIds[std::size_t(place)] >= 3 && deck.userCardIds[std::size_t(place)] <= 6);
    // On the bench the strongest comes first. Of the group 9 a deck may hold two: one of them plays.
    EXPECT_EQ(std::vector(deck.userCardIds.begin() + 11, deck.userCardIds.end()), (std::vector<std::uint64_t>{12, 14, 0, 0, 0, 0, 0}));
    EXPECT_EQ(deck.rolePos, (std::array<std::uint32_t, 4>{6, 6, 6, 6}));

    // The listed cards are put last, not barred: 11 is still used once.
    const auto without = getAutoFormationCards(3, 1, {1, 2, 11});
    EXPECT_EQ(without.userCardIds[0], 1);                  // nobody else can keep the goal
    EXPECT_EQ(std::ranges::count(without.userCardIds, 11), 1);
    EXPECT_EQ(getAutoFormationCards(8, 1).userCardIds, std::vector<std::uint64_t>(18));
}

TEST_F(AutoFormation, DecksMayShareNoCards) {
    card(1, 1, 10, "gk");
    fill(R"(,"Decks":{"1":{"DeckId":1,"Pos1UserCardId":5,"Pos2UserCardId":6},"2":{"DeckId":2,"Pos1UserCardId":6},"3":{"DeckId":3,"CanDuplicate":true,"Pos1UserCardId":7}})");
    using Ids = std::vector<std::uint64_t>;
    // Deck 2 may not use what deck 1 holds, 5 and 6. Card 7 isn't listed, because deck 3 allows
    // duplicates; for the same reason deck 3 itself has nothing to avoid.
    EXPECT_EQ(getDuplicateExclusionCardList(2), (Ids{5, 6}));
    EXPECT_EQ(getDuplicateExclusionCardList(1), (Ids{6}));
    EXPECT_EQ(getDuplicateExclusionCardList(3), Ids());

    // Mode 3 changes a card only if the rule is satisfied and no other deck holds it. Mode 4 gives
    // the opposite for the same input: satisfied and free elsewhere is the one case here that
    // changes nothing.
    struct Case { int mode; bool isSatisfied, inOther, changed; };
    for (auto [mode, isSatisfied, inOther, changed] : {Case{0, false, false, false},
                                                       {1, true, false, true},
                                                       {2, false, false, false},
                                                       {3, true, true, false},
                                                       {3, true, false, true},
                                                       {4, true, true, true},
                                                       {4, true, false, false},
                                                       {4, false, false, true}}) {
        // Doubled braces stand for single ones in Format(). The card is stored under the key 9
        // either way, but with the id 5 it counts as one that deck 1 holds.
        Work::Import(ParseJson(Format(R"({{"User":{{"Cards":{{"9":{{"UserCardId":{0},"Corrects":{{"2":{{"Mode":{1},"IsSatisfied":{2}}}}}}}}}}}}})",
                                      inOther ? 5 : 9, mode, isSatisfied ? "true" : "false")));
        EXPECT_EQ(checkRegulation(Qm::CardUtil::GetUserCard(9), 2), changed) << mode << inOther;
        // The card has a rule for deck 2 alone, so in deck 4 nothing changes, whatever the mode.
        EXPECT_FALSE(checkRegulation(Qm::CardUtil::GetUserCard(9), 4)) << mode;
    }
}

TEST_F(AutoFormation, FormationsAreOwnedFromTheStartOrGiven) {
    use("MasterFormation", "id\thas_initially\n1\t1\n2\t0\n3\t0\n");
    Work::Import(ParseJson(R"({"User":{"Formations":{"1":{"FormationId":1},"2":{"FormationId":2},"9":{"FormationId":9}},"FormationIds":{"3":{"Id":3}}}})"));
    EXPECT_EQ(GetHaveFormationDates().size(), 3);          // the first counts once
    // 3 is listed only under FormationIds, and 9 has no row in the master table: neither counts as
    // owned. Formation 2 isn't there from the start but was given, and 0 appears nowhere.
    for (auto [id, owns] : {std::pair{0u, false}, {1u, true}, {2u, true}, {3u, false}, {9u, false}}) EXPECT_EQ(OwnFormation(id), owns) << id;
}

}    // namespace
