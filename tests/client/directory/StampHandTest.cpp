// Fingers on stamps: a list of them on the left, which scrolls sideways, and two places of the deck on the right.
#include "client/directory/StampHand.h"
#include "client/framework/scene/ResidentManager.h"
#include "engine/ui/ScrollView.h"
#include "tests/client/common/widgets/WithWidgets.h"

namespace {

struct StampHandTest : WithWidgets {
    // The centres of the stamp in the list and of the two places, with y growing upwards. The last
    // point lies over the list, where nothing can be dropped.
    static constexpr Vec2 STAMP{100, 200}, FIRST{300, 300}, SECOND{300, 100}, NOWHERE{50, 350};
    Ref<StampHand> hand;
    Ref<Object> all;

    void SetUp() override {
        WithWidgets::SetUp();
        NewObject("Resident")->Add<Qm::ResidentManager>();
        // Ends with one closing tag more than it opens: it closes the object into which it is put.
        // The second text holds the components, which must come before these children.
        const std::string parts = R"(<Object name="Stamp" rect="fill"><Image/></Object><Object name="Frame" rect="fill" active="false"/><Object name="Lifted" rect="fill" active="false"/><Object name="Target" rect="fill" active="false"/></Object>)";
        const std::string stamp = R"(<SCTopStampElementObj icon="Stamp" frame="Frame" lifted="Lifted" target="Target"/><TouchEx/><Image/>)";
        // The content is 600 wide in a window of 200, so the list has room to scroll sideways. The
        // carried picture takes no touches, as it would otherwise lie between the finger and the
        // place below it.
        all = Make(R"(<Object name="All" rect="fill">
            <Object name="List" rect="left 200"><Image/><ScrollView content="Content" vertical="false"/><Object name="Content" rect="left 600" pivot="0 0.5">
                <Object name="Cell" rect="left 200">)" + stamp + R"(<DragScroll scrollRect="../.."/><ButtonScroll/><Button transition="none"/>)" + parts + R"(</Object></Object>
            <Object name="First" rect="top-right 200x200">)" + stamp + parts + R"(<Object name="Second" rect="bottom-right 200x200">)" + stamp + parts + R"(
            <Object name="Hand" rect="fill"><StampHand carried="Carried" icon="Carried"/><Object name="Carried" active="false"><Image touches="false"/></Object></Object></Object>)");
        hand = all->Find("Hand")->Get<StampHand>();
        // A stamp in the list has no place of its own, those of the deck have 0 and 1.
        const auto init = [this](const char* path, std::uint32_t id, int place) { all->Find(path)->Get<SCTopStampElementObj>()->Init(hand, id, place); };
        init("List/Content/Cell", 7, SCTopStampElementObj::NONE);
        init("First", 1, 0);
        init("Second", 2, 1);
        hand->Dropped.Add({hand, [](std::uint32_t stamp, int place) { told += std::to_string(stamp) + ">" + std::to_string(place) + " "; }});
        Frames(2);
        // Throws away what was told during the set-up, so that the tests find their own drops.
        Told();
    }
    // Takes one character on each side of the first ">", as in "7>0", so the stamps and places
    // here must have a single digit. Other messages may stand around it.
    std::string dropped() {
        const std::string all = Told();
        const auto end = all.find('>');
        return end == all.npos ? "" : all.substr(end - 1, 3);
    }
    // Goes there in ten steps, as a finger does, and the last one ends exactly on the target.
    void carry(Vec2 from, Vec2 to) { for (int i = 1; i <= 10; ++i) Move(Mix(from, to, float(i) / 10)); }
    bool isTarget(const char* place) { return all->Find(place)->Find("Target")->IsOn(); }
    // Everything a carried stamp changes has to be undone: the hand is free, its picture and the
    // marks on the places are gone, and the list shows its stamp again.
    bool isAtRest() { return hand->IsFree() && !all->Find("Hand/Carried")->IsOn() && !isTarget("First") && !isTarget("Second") && all->Find("List/Content/Cell/Stamp")->IsOn(); }
    // The content moves to the left as the list scrolls, so its position is negative.
    float scrolled() { return -all->Find("List/Content")->Place().AnchoredPosition().x; }
};

TEST_F(StampHandTest, AStampOfTheListIsLiftedByRestingOrAcrossTheList) {
    Down(STAMP);
    Frames(25);                                            // 0.4 s
    // The stamp is lifted by the rest alone, before the finger has moved.
    EXPECT_FALSE(hand->IsFree());
    carry(STAMP, SECOND);
    EXPECT_TRUE(isTarget("Second"));
    carry(SECOND, FIRST);
    EXPECT_TRUE(isTarget("First") && !isTarget("Second"));
    Up(FIRST);
    EXPECT_EQ(dropped(), "7>0");
    EXPECT_TRUE(isAtRest());
    // The way to the places went sideways too, but a lifted stamp must not pull the list along.
    EXPECT_EQ(scrolled(), 0);

    Down(STAMP);
    // Straight up, across the direction of the list, 64 units in eight steps. This lifts without a
    // rest.
    for (int i = 1; i <= 8; ++i) Move(STAMP + Vec2{0, 8.f * float(i)});
    EXPECT_FALSE(hand->IsFree());
    Up(NOWHERE);                                           // no place of the deck
    EXPECT_EQ(dropped(), "");
    EXPECT_TRUE(isAtRest());
}

TEST_F(StampHandTest, AlongItTheListScrollsHoweverSlowly) {
    Down(STAMP);
    // One unit at a time, so the finger is slow to leave its starting point, and still this must
    // not count as resting.
    for (int i = 1; i <= 60; ++i) Move(STAMP - Vec2{1.f * float(i), 0});
    EXPECT_TRUE(hand->IsFree());
    EXPECT_GT(scrolled(), 20);
    Up(STAMP - Vec2{60, 0});
    EXPECT_EQ(dropped(), "");
}

TEST_F(StampHandTest, PlacesAreLiftedAtOnceAndDroppedOnOthers) {
    Down(FIRST);
    // Stamps of the deck have no list to scroll, so there is no need to rest on them first.
    carry(FIRST, SECOND);
    Up(SECOND);
    EXPECT_EQ(dropped(), "1>1");
    Down(FIRST);
    carry(FIRST, NOWHERE);
    carry(NOWHERE, FIRST);
    Up(FIRST);                                             // back on itself
    EXPECT_EQ(dropped(), "");
    EXPECT_TRUE(isAtRest());
}

TEST_F(StampHandTest, NothingIsLeftHanging) {
    Down(FIRST);
    carry(FIRST, SECOND);
    Down(STAMP, 1);                                        // a second finger lifts nothing
    // Longer than the rest that lifts a stamp of the list, so the second finger would have lifted
    // it if it could.
    Frames(30);
    Up(STAMP, 1);
    EXPECT_TRUE(isTarget("Second"));
    // The pause ends the carrying itself. The finger comes up afterwards and finds nothing to
    // drop.
    World::Pause(true);                                    // the game goes to the background
    EXPECT_TRUE(isAtRest());
    World::Pause(false);
    Up(SECOND);
    EXPECT_EQ(dropped(), "");

    Down(STAMP);
    Down(SECOND, 1);
    Frames(30);                                            // with two fingers nothing begins
    EXPECT_TRUE(hand->IsFree());
    Up(SECOND, 1);
    Up(STAMP);
    EXPECT_TRUE(isAtRest());
}

// Two fingers press the same stamp, and the first one goes on alone.
TEST_F(StampHandTest, TheFingerThatStaysCarries) {
    Down(FIRST);
    Down(FIRST, 1);
    // The second finger leaves the stamp on which both are. That must not be taken for the end of
    // the first one's press.
    Up(FIRST, 1);
    carry(FIRST, SECOND);
    Up(SECOND);
    EXPECT_EQ(dropped(), "1>1");
    EXPECT_TRUE(isAtRest());
}

// A second finger scrolls the list meanwhile.
TEST_F(StampHandTest, TheListMayShowAnotherStampWhereOneWasLifted) {
    const auto cell = all->Find("List/Content/Cell");
    Down(STAMP);
    Frames(25);
    carry(STAMP, SECOND);
    // The hand must remember the stamp it lifted: the cell has become 8 by now, but 7 is dropped.
    cell->Get<SCTopStampElementObj>()->Init(hand, 8);
    Told();                                                // that it has no picture here
    Up(SECOND);
    EXPECT_EQ(dropped(), "7>1");

    Down(STAMP);
    Frames(25);
    carry(STAMP, SECOND);
    // A cell that is switched off while its stamp is in the hand ends the carrying, so letting go
    // over a place drops nothing.
    cell->SetActive(false);
    Up(SECOND);
    Frames(1);
    EXPECT_EQ(dropped(), "");
    EXPECT_TRUE(isAtRest());
}

}    // namespace
