/*
 * Checks the editing of an 18-card deck, the rules for saving it, and how decks of the player and
 * of opponents are read. The fixture loads master tables, imports the player's cards into the
 * global work data and builds a full deck from them. Editing functions take that deck and return a
 * changed copy, so one deck serves several checks. Opponents' decks go another way: a test fills
 * the match data, names the match with SetInfo(), loads the cards from the source this gives, and
 * then looks at the result. Because much of this state is static, it has to be reset after use.
 */
#include "client/deck/OtherDecks.h"
#include "client/formation/DeckEditing.h"
#include "client/formation/FormationReserveList.h"
#include "client/formation/OpponentDeck.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"

#include <set>

using namespace DeckEditing;
using Qm::WorkData::Work;

namespace {

// The player has 18 cards of the game's own, and a full deck of them.
struct DeckEdits : MasterTables {
    DeckData deck{.DeckId = 2, .ClubId = 1, .FormationId = 1};

    void SetUp() override {
        MasterTables::SetUp();
        // What follows a dot belongs to the file name only: "String.formation" is read from
        // MasterString.formation.tsv but fills the table MasterString. Names without a dot are
        // kept whole, since find() gives npos for them.
        for (const std::string name : {"Card", "CardRarity", "CardLevel", "CardSeriesGroup", "String.formation", "Country"})
            use("Master" + name.substr(0, name.find('.')), Files::Read("content/master/Master" + name + ".tsv").value());
        std::string cards;
        for (std::size_t place = 0; place < deck.DeckUserCardIds.size(); ++place) {
            // User card ids equal their places counted from 1, so in these tests 3 means both the
            // third place and the card in it. The master ids run from 1001 to 1018.
            deck.DeckUserCardIds[place] = place + 1;
            cards += Format("{0}\"{1}\": {{\"UserCardId\": {1}, \"CardId\": {2}}}", place ? "," : "", place + 1, 1001 + place);
        }
        // Six more cards, 101 to 106 with master ids 2011 to 2016, are owned but not in the deck.
        // They are the reserves of the tests below.
        for (int glory = 1; glory <= 6; ++glory) cards += Format(", \"{0}\": {{\"UserCardId\": {0}, \"CardId\": {1}}}", 100 + glory, 2010 + glory);
        // Roles hold user card ids, not places, and one card may have several: 4 has two here.
        deck.MatchRole = {3, 4, 4, 11};
        Work::Import(ParseJson("{\"User\": {\"Cards\": {" + cards + "}}}"));
        LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    }
    // The statics and the work data outlive the fixture, so they are emptied for the next test.
    void TearDown() override {
        FormationDataManager::clearAllStaticData();
        Work::Init();
        MasterTables::TearDown();
    }
};

TEST_F(DeckEdits, WhoLeavesTheElevenTakesNothing) {
    using Takers = std::array<std::uint64_t, 4>;
    EXPECT_EQ(Exchange(deck, 3, 11).MatchRole, (Takers{3, 4, 4, 11}));     // roles stay with their cards
    // Place 15 is outside the eleven, so card 3 loses its role when it goes there. Card 15, which
    // comes in for it, doesn't inherit the role: the entry becomes 0.
    EXPECT_EQ(Exchange(deck, 15, 3).MatchRole, (Takers{0, 4, 4, 11}));
    // Card 4 leaves the deck altogether, and both of its roles are emptied.
    EXPECT_EQ(Place(deck, 99, 4).MatchRole, (Takers{3, 0, 0, 11}));
    EXPECT_EQ(Place(deck, 99, 4).DeckUserCardIds[3], 99);
}

TEST_F(DeckEdits, TheSaveButtonTellsWhatIsMissing) {
    EXPECT_EQ(WhatIsMissing(deck), "");
    EXPECT_NE(WhyNotToLeave(Place(deck, 0, 18)), "");
    // Card 0 means nobody, so this empties the last place. A gap outside the eleven counts as
    // missing too.
    EXPECT_EQ(WhatIsMissing(Place(deck, 0, 18)), "空きポジションあり");
    // Card 3 leaves the eleven and its role with it, so the deck is full but one role is open.
    EXPECT_EQ(WhatIsMissing(Exchange(deck, 15, 3)), "役割が未設定");
    DeckData glorious = deck;
    // 89 + place gives the cards 101 to 105 for places 12 to 16. Five glory cards are accepted,
    // and the sixth, 106 at place 17, is refused.
    for (int place = 12; place <= 16; ++place) glorious = Place(glorious, std::uint64_t(89 + place), place);
    EXPECT_EQ(WhatIsMissing(glorious), "");
    EXPECT_NE(WhatIsMissing(Place(glorious, 106, 17)).find("6人目"), std::string::npos);
    deck.ClubId = 0;
    EXPECT_EQ(WhatIsMissing(deck), "クラブが未設定");
}

TEST_F(DeckEdits, ACardThatIsGoneLeavesItsPlaceEmpty) {
    use("MasterFormation", Files::Read("content/master/MasterFormation.tsv").value());
    // The player doesn't own card 999. The indexes of the roles count places from 1, so the
    // captain at place 1 is lost with that card, while index 2 is turned into card 3.
    Work::Import(ParseJson(R"({"User": {"Decks": {"2": {"DeckId": 2, "FormationId": 1, "Pos1UserCardId": 999, "Pos2UserCardId": 3, "CpPosIndex": 1, "FkPosIndex": 2}}}})"));
    const auto mended = DeckData::Of(Work::User().Decks()[2]);
    EXPECT_EQ(mended.DeckUserCardIds[0], 0);
    EXPECT_EQ(mended.DeckUserCardIds[1], 3);
    EXPECT_EQ(mended.MatchRole, (std::array<std::uint64_t, 4>{0, 3, 0, 0}));
    // The one card that is left still counts, so the empty places don't spoil the total.
    EXPECT_GT(LocalCardData::TotalOf(FormationDataManager::getDeckParamByUserWork(2)), 0u);
}

TEST_F(DeckEdits, ThePlaceOfTheSamePlayerIsFound) {
    deck = Place(deck, 101, 5);                        // 2011 is the player of 1020
    EXPECT_EQ(PlaceOfSamePlayer(deck, 101), 5);
    // No card in the deck shares its player with 102, and 0 says so, as places start at 1.
    EXPECT_EQ(PlaceOfSamePlayer(deck, 102), 0);
}

TEST_F(DeckEdits, ReservesAreAllOthersThatPassTheFilters) {
    using enum Constants::Card::SORT;
    const auto all = FormationDataManager::getCardSortFilter(GRADE, {}, deck);
    EXPECT_EQ(std::set(all.begin(), all.end()), (std::set<std::uint64_t>{101, 102, 103, 104, 105, 106}));
    EXPECT_EQ(FormationDataManager::getCardSortFilter(GRADE, {{Constants::Card::FILTER::CARD, {1}}}, deck).size(), 0);    // all are glory cards
    // 101 goes into the deck and card 1 comes out of it, so the number of reserves stays at six.
    EXPECT_EQ(FormationDataManager::getCardSortFilter(GRADE, {}, Place(deck, 101, 1)).size(), 6);
}

// Teams of matches number their cards by place, and count captain and takers from 0.
TEST_F(DeckEdits, AnOpponentsDeckIsShownAsItsMatchHasIt) {
    use("MasterNpc", Files::Read("content/master/MasterNpc.tsv").value());
    use("MasterFormation", Files::Read("content/master/MasterFormation.tsv").value());
    auto& team = MatchDataManager::startInfo.teamInfo[1];
    team = {.deckId = 1, .clubId = 4, .emblemId = 7, .chPlanBtl = 2, .chPlanAgg = 8, .idxFK = 3, .deckInfo = {.Params = {1, 2, 3, 4, 5, 6}}};
    team.formationId = 2;
    // With 16 cards, place 16 is filled and place 17 is empty, which the checks below rely on.
    team.matchCardList.resize(16);
    MatchFormationManager::SetInfo(CSDEF::MATCH::TYPE::CHAMP_ROAD, CSDEF::TEAM::SIDE::AWAY, false);
    const auto source = MatchFormationManager::GetLocalCardDataInfo();
    // The deck id of the team, 1, is passed on as the id of the NPC's deck.
    EXPECT_EQ(std::pair(source.dataType, source.deckIdNpc), std::pair(LocalCardData::DATA_TYPE::DECK_NPC, 1u));
    LocalCardData::getLocalCardData(source.dataType, source.deckIdNpc);

    const auto shown = LookAtOpponent();
    EXPECT_EQ(shown.deck.DeckUserCardIds[15], 16);
    EXPECT_EQ(shown.deck.DeckUserCardIds[16], 0);
    // Index 3 becomes card 4. The roles that aren't set have index 0, which is the first card and
    // not an empty role.
    EXPECT_EQ(shown.deck.MatchRole, (std::array<std::uint64_t, 4>{1, 4, 1, 1}));
    // The club shown is the team's emblemId, 7, and not its clubId, 4.
    EXPECT_EQ(std::tuple(shown.deck.ClubId, shown.deck.FormationId, shown.deck.MatchPlan), std::tuple(7u, 2u, std::array{2, 8}));
    EXPECT_EQ(shown.param.Param.Now[5], 6);
    EXPECT_EQ(MatchFormationManager::GetSceneNameBack(), "MatchBefore");
    // Match info and team are static, so both are put back for later tests.
    MatchFormationManager::Init();
    team = {};
}

TEST_F(DeckEdits, AnOpponentsCardThatHasntComeLeavesItsPlaceEmpty) {
    use("MasterFormation", Files::Read("content/master/MasterFormation.tsv").value());
    // The deck names the cards 77 and 78, but only 78 is among those sent with it.
    Work::Import(ParseJson(R"({"Result": {"Mode": {"League": {"GetLeagueDeck": {"Deck": {"DeckId": 6, "FormationId": 1, "Pos1UserCardId": 77, "Pos2UserCardId": 78,
        "CpPosIndex": 1}, "Cards": {"78": {"UserCardId": 78, "CardId": 1002, "Level": 1}}}}}}})"));
    // The deck has to be in place before the card data is loaded and looked at.
    LeagueDataManager::OtherUserDeckWork = Work::Result().Mode().League().GetLeagueDeck();
    MatchFormationManager::SetInfo(CSDEF::MATCH::TYPE::LEAGUE, CSDEF::TEAM::SIDE::HOME, false);
    LocalCardData::getLocalCardData(MatchFormationManager::GetLocalCardDataInfo().dataType);
    const auto shown = LookAtOpponent();
    EXPECT_EQ(std::pair(shown.deck.DeckUserCardIds[0], shown.deck.DeckUserCardIds[1]), std::pair(std::uint64_t(0), std::uint64_t(78)));
    EXPECT_FALSE(shown.param.IsEmpty());
    MatchFormationManager::Init();
    LeagueDataManager::OtherUserDeckWork = {};
}

TEST_F(DeckEdits, OnlyWhatDiffersFromTheServerIsAChange) {
    Work::Import(ParseJson(R"({"User": {"Decks": {"2": {"DeckId": 2, "ClubId": 1, "FormationId": 1, "ChPlanBtl": 5, "ChPlanAgg": 5, "Pos1UserCardId": 7}}}})"));
    // A deck just read from the work data equals the server's, so it counts as unchanged until
    // something in it is edited.
    DeckData saved = DeckData::Of(Work::User().Decks()[2]);
    EXPECT_FALSE(checkChangeDeck(saved));
    saved.MatchRole[0] = 7;                            // nobody was captain
    EXPECT_TRUE(checkChangeDeck(saved));
}

}    // namespace
