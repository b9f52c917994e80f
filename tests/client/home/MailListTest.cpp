/*
 * Scrolls a list of 130 rows that keeps just part of them switched on. Fill builds the rows and
 * shows them from a given one, Wheel turns the mouse wheel far enough to reach an end, and PlaceOf
 * tells where a row stands in the world.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/home/mailbox/MailScrollRect.h"

namespace {

// 130 presents, of which 99 are there at once.
struct MailListTest : WithWidgets {
    const Ref<MailScrollRect> list = Make(R"(<Object name="V" rect="300x300"><MailScrollRect content="C" horizontal="false"/>
        <Object name="C" rect="top 0" pivot="0.5 1"><VerticalGroup spacing="12"/><SizeFitter height="preferred"/></Object></Object>)")->Get<MailScrollRect>();

    // A taken of -1 leaves out no row; another number skips that one, as if it had been taken.
    void Fill(int first, int taken) {
        for (const auto old : list->Content()->Children()) Destroy(old);
        for (int i = 0; i < 130; ++i)
            if (i != taken) NewObject("Mail" + std::to_string(i), list->Content())->Place().SetSize({300, 143});
        list->ShowFrom(first);
        // The rows need a frame to be laid out before places can be read.
        Frames(1);
    }
    void Wheel(float way) {
        for (int i = 0; i < 1000; ++i) {
            list->OnScroll({.scroll = {0, way}});
            Frames(1);
        }
    }
    float PlaceOf(const char* mail) const { return list->Content()->Find(mail)->Place().WorldPosition().y; }
};

TEST_F(MailListTest, WheelReachesBothEnds) {
    Fill(0, -1);
    Wheel(-1);
    EXPECT_TRUE(list->Content()->Find("Mail129")->IsOn());
    // With 99 rows on, the last ones are 31 to 129, so 30 is the nearest that must be off.
    EXPECT_FALSE(list->Content()->Find("Mail30")->IsOn());
    Wheel(1);
    EXPECT_TRUE(list->Content()->Find("Mail0")->IsOn());
    EXPECT_FLOAT_EQ(list->NormalizedPosition().y, 1);
}

TEST_F(MailListTest, StaysWhereAPresentWasTaken) {
    Fill(0, -1);
    Wheel(-1);
    // Turns back a little, so that the list does not stand at its very end, where it could be held
    // in place by the edge.
    list->OnScroll({.scroll = {0, 5}});
    Frames(1);
    const float before = PlaceOf("Mail120");
    // Builds the list anew from the row it began with. The missing row is below 120, so 120 must
    // not move.
    Fill(list->FirstRow(), 122);
    EXPECT_NEAR(PlaceOf("Mail120"), before, 0.1);
}

}    // namespace
