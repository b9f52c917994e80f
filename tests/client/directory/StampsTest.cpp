// The ten stamps for matches, and the packs of all others.
#include "client/directory/StampDeck.h"
#include "client/directory/StampPacks.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"

using Stamps = StampDeck::Stamps;

namespace {

// The second argument of Put() counts from 0. Stamp 3 lies at index 2 and 7 at index 6, so Put(3,
// 6) makes the two swap and no stamp is lost.
TEST(StampDeck, StampsChangePlaces) {
    StampDeck deck({1, 2, 3, 4, 5, 6, 7, 8, 9, 0});
    deck.Put(3, 6);                                        // it's there already
    EXPECT_EQ(deck.All(), (Stamps{1, 2, 7, 4, 5, 6, 3, 8, 9, 0}));
    // The same swap once more restores the first order. IsChanged() compares the stamps with the
    // saved ones, so it tells of no change here, however many calls there were.
    deck.Put(7, 6);
    EXPECT_FALSE(deck.IsChanged());                        // and back
    deck.Put(3, 2);
    EXPECT_FALSE(deck.IsChanged());                        // on itself

    // 20 isn't in the deck, so there is nothing to swap with: it replaces 7 at index 6, and 7
    // drops out.
    deck.Put(20, 6);
    EXPECT_TRUE(deck.Has(20) && !deck.Has(7) && deck.IsChanged());
    deck.Save();
    EXPECT_FALSE(deck.IsChanged());
}

TEST(StampDeck, OfTwoEqualStampsTheFirstMoves) {
    StampDeck deck({1, 9, 3, 4, 9, 6, 7, 8, 5, 2});
    deck.Put(9, 7);
    EXPECT_EQ(deck.All(), (Stamps{1, 8, 3, 4, 9, 6, 7, 9, 5, 2}));
}

struct StampPacksTest : MasterTables {
    // Work data is global, so the imported stamps would reach the next test without this.
    void TearDown() override { MasterTables::TearDown(); Qm::WorkData::Work::Init(); }
};

TEST_F(StampPacksTest, EveryStampIsListedOnceAndHasAPack) {
    use("MasterStamp", "id\thas_initially\n1\t1\n2\t0\n3\t1\n200\t0\n");
    use("MasterStampPack", "id\tpack_id\n1\t1\n2\t1\n3\t1\n200\t2\n");
    // Nothing has been imported yet, so only the stamps with has_initially 1 are owned.
    EXPECT_EQ(StampPacks::OwnStamps(), (std::vector<std::uint32_t>{1, 3}));
    // 3 is owned from the start and sent by the server too, but must be listed once.
    Qm::WorkData::Work::Import(ParseJson(R"({"User":{"StampIds":{"200":{"Id":200},"3":{"Id":3}}}})"));
    EXPECT_EQ(StampPacks::OwnStamps(), (std::vector<std::uint32_t>{1, 3, 200}));
    EXPECT_EQ(StampPacks::AllShown(), (StampPacks::States{{1, true}, {2, true}}));
}

}    // namespace
