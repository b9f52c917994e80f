#include "client/formation/DeckEditing.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "tests/engine/InWorld.h"

using namespace DeckEditing;
using Qm::WorkData::Work;

namespace {

struct DeckEdits : InWorld {
    DeckData deck{.DeckId = 2, .ClubId = 1, .FormationId = 1};

    void SetUp() override {
        InWorld::SetUp();
        for (std::size_t place = 0; place < deck.DeckUserCardIds.size(); ++place) deck.DeckUserCardIds[place] = place + 1;
        deck.MatchRole = {3, 4, 4, 11};
    }
    void TearDown() override { Work::Init(); }
};

TEST_F(DeckEdits, WhoLeavesTheElevenTakesNothing) {
    using Takers = std::array<std::uint64_t, 4>;
    EXPECT_EQ(Exchange(deck, 3, 11).MatchRole, (Takers{3, 4, 4, 11}));     // roles stay with their cards
    EXPECT_EQ(Exchange(deck, 15, 3).MatchRole, (Takers{0, 4, 4, 11}));
    EXPECT_EQ(Place(deck, 99, 4).MatchRole, (Takers{3, 0, 0, 11}));
    EXPECT_EQ(Place(deck, 99, 4).DeckUserCardIds[3], 99);
}

TEST_F(DeckEdits, OnlyWhatDiffersFromTheServerIsAChange) {
    Work::Import(ParseJson(R"({"User": {"Decks": {"2": {"DeckId": 2, "ClubId": 1, "FormationId": 1, "ChPlanBtl": 5, "ChPlanAgg": 5, "Pos1UserCardId": 7}}}})"));
    DeckData saved = DeckData::Of(Work::User().Decks()[2]);
    EXPECT_FALSE(checkChangeDeck(saved));
    saved.MatchRole[0] = 7;                            // nobody was captain
    EXPECT_TRUE(checkChangeDeck(saved));
}

}    // namespace
