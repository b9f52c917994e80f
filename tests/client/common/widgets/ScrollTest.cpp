/*
 * Checks the scrolling widgets by touching a 400 x 400 canvas. A view of 200 x 200 lies in its
 * middle, from 100 to 300 on both axes, so the touches at 200 and 280 hit it. Drag() leaves the
 * finger down, and each check decides when to lift it, because resting, flicking and holding lead
 * to different results. Results are read as normalized positions, drag states or the text that
 * callbacks add to and Told() hands over and empties. The last checks deal with content whose size
 * comes from a layout pass.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/lists/DelaySettingVerticalScrollContent.h"
#include "client/common/widgets/lists/ScrollRectEx.h"
#include "client/common/widgets/lists/ScrollRectExtension.h"
#include "client/common/widgets/lists/ScrollSwitch.h"
#include "client/common/widgets/lists/SnapScrollRect.h"

namespace {

struct ScrollTest : WithWidgets {
    // The last step has the share 1, so the finger ends exactly at the goal. It stays down: the
    // caller has to call Up(), or the drag goes on into the following steps.
    void Drag(Vec2 from, Vec2 to, int frames) {
        Down(from);
        for (int i = 1; i <= frames; ++i) Move(Mix(from, to, float(i) / float(frames)));
    }
};

TEST_F(ScrollTest, SnapsToPages) {
    // Three pages of 200 pixels in a view of 200 leave 400 pixels to scroll, so page 1 stands at
    // 0.5 and page 2 at 1.
    const auto view = Make(R"(<Object name="V" rect="200x200"><Image/><SnapScrollRect content="C" vertical="false" maxPageH="3"/>
        <Object name="C" rect="left 600"/></Object>)")->Get<SnapScrollRect>();
    view->OnPageIndexChanged.Add({canvas, [](int page) { told += std::to_string(page) + " "; }});
    const auto x = [&] { return view->NormalizedPosition().x; };

    // 130 of 200 pixels are 0.65 of a page, so page 1 is the nearest even without a flick.
    Drag({280, 200}, {150, 200}, 10);
    Frames(60);                                            // the finger rests: no flick
    Up({150, 200});
    // After a drag the new page is told as soon as the finger lifts, before the view has glided
    // there.
    EXPECT_EQ(Told(), "1 ");
    Frames(60);
    EXPECT_FLOAT_EQ(x(), 0.5f);

    // 80 pixels are only 0.4 of a page. Without the speed of the four quick steps it would fall
    // back to page 1.
    Drag({280, 200}, {200, 200}, 4);                       // a flick takes it on, though this page is nearer
    Up({200, 200});
    Frames(90);
    EXPECT_EQ(view->PageIndexH(), 2);
    EXPECT_FLOAT_EQ(x(), 1);
    Told();

    // Until the view arrives, PageIndexH() still gives the old page, so it can't be used to ask
    // where a running move is going.
    view->SetPageTargetH(0);
    EXPECT_EQ(view->PageIndexH(), 2);
    Frames(90);
    EXPECT_EQ(Told(), "0 ");                               // once it's there
    // The jump with true takes effect within the call and isn't told to listeners, unlike the
    // gliding move above.
    view->SetPageIndexH(1, true);
    EXPECT_FLOAT_EQ(x(), 0.5f);
    Frames(2);
    EXPECT_EQ(Told(), "");
    // The count of pages doesn't go below 1.
    view->SetMaxPageH(-1);
    EXPECT_EQ(view->MaxPageH(), 1);
}

TEST_F(ScrollTest, PageThatWasHiddenUnderTheFingerStillTurns) {
    const auto view = Make(R"(<Object name="V" rect="200x200"><Image/><SnapScrollRect content="C" vertical="false" maxPageH="3"/>
        <Object name="C" rect="left 600"/></Object>)")->Get<SnapScrollRect>();
    Drag({280, 200}, {200, 200}, 4);
    // The finger is lifted while the view is hidden. The gliding move to page 2 afterwards arrives
    // only if no drag is left over that holds the content.
    view->Owner()->SetActive(false);
    Up({200, 200});
    view->Owner()->SetActive(true);
    view->SetPageIndexH(2, false);
    Frames(90);
    EXPECT_FLOAT_EQ(view->NormalizedPosition().x, 1);
}

TEST_F(ScrollTest, BarsAreThereWhileItScrolls) {
    const auto view = Make(R"(<Object name="V" rect="200x200"><Image/><ScrollRectEx content="C" horizontal="false" verticalBar="Bar"/>
        <Object name="C" rect="top 900"/>
        <Object name="Bar" rect="right 10"><Image/><Scrollbar handle="Area/Handle" direction="up"/><Object name="Area" rect="fill"><Object name="Handle" rect="fill"><Image/></Object></Object></Object></Object>)");
    const auto alpha = [&](const char* path) { return view->Find(path)->Get<Image>()->Tint().a; };
    EXPECT_EQ(alpha("Bar"), 0);
    Drag({200, 150}, {200, 250}, 10);
    // The finger is still down here, so the bar has to be fully visible while the list is held,
    // with its handle at half alpha. Four seconds after the release it must have faded out again.
    Frames(20);
    EXPECT_EQ(alpha("Bar"), 1);
    EXPECT_EQ(alpha("Bar/Area/Handle"), 0.5f);
    Up({200, 250});
    Frames(64 * 4);
    EXPECT_EQ(alpha("Bar"), 0);
}

TEST_F(ScrollTest, DragGoesToTheListOfItsDirection) {
    const auto top = Make(R"(<Object name="Top" rect="fill">
        <Object name="V" rect="fill"><ScrollView content="C" horizontal="false"/><Object name="C" rect="top 900"/></Object>
        <Object name="H" rect="fill"><SnapScrollRect content="C" vertical="false"/><Object name="C" rect="left 900"/></Object>
        <Object name="Cover" rect="fill"><Image/><ScrollSwitch scrollRectVertical="V" scrollRectHorizontal="H"/></Object></Object>)");
    // The first way rises about 29.9 degrees from the horizontal, the second about 60.1, so each
    // lies clearly nearer to one axis without being straight.
    struct { Vec2 way; const char* moves; } const cases[] = {{{-87, 50}, "H"}, {{-50, 87}, "V"}};
    for (auto& [way, moves] : cases) {
        Drag({200, 200}, Vec2{200, 200} + way, 5);
        // Exactly one list may be held. The first letters are compared, since == on two char
        // pointers would compare addresses.
        for (const char* name : {"V", "H"}) EXPECT_EQ(top->Find(name)->Get<ScrollView>()->IsDragged(), name[0] == moves[0]);
        Up({200, 200});
    }

    const auto isHeld = [&](const char* name) { return top->Find(name)->Get<ScrollView>()->IsDragged(); };
    Drag({200, 200}, {150, 200}, 5);
    // Each finger keeps its own list: finger 1 goes upwards and takes V while the first still
    // holds H. Lifting the first must release H alone.
    Touch(Kind::POINTER_DOWN, {200, 200}, 1);              // another finger takes the other one
    Touch(Kind::POINTER_MOVE, {200, 250}, 1);
    Up({150, 200});
    EXPECT_FALSE(isHeld("H"));
    EXPECT_TRUE(isHeld("V"));
    Touch(Kind::POINTER_UP, {200, 250}, 1);
    EXPECT_FALSE(isHeld("V"));
}

TEST_F(ScrollTest, WhoStopsAListMayTurnItsPage) {
    // Seen from the inner content, ".." is the list V and "../../.." the page view H, past the
    // outer content.
    const auto pages = Make(R"(<Object name="H" rect="fill"><SnapScrollRect content="C" vertical="false" maxPageH="2"/><Object name="C" rect="left 900">
        <Object name="V" rect="fill"><ScrollView content="C" horizontal="false"/><Object name="C" rect="top 9000"><Image/>
            <ScrollSwitch scrollRectVertical=".." scrollRectHorizontal="../../.."/></Object></Object></Object></Object>)");
    const auto list = pages->Find("C/V")->Get<ScrollView>();
    Drag({200, 200}, {200, 260}, 3);
    Up({200, 260});
    // The rest means something only if the list is still gliding, hence ASSERT. The next touch
    // goes sideways: it has to stop the list at once and still be handed to the pages.
    ASSERT_TRUE(list->IsGliding());
    Drag({200, 200}, {140, 200}, 3);
    EXPECT_EQ(list->Velocity(), Vec2());
    EXPECT_TRUE(pages->Get<ScrollView>()->IsDragged());
    Up({140, 200});
}

TEST_F(ScrollTest, RowIsBroughtToTheMiddle) {
    const auto view = Make(R"(<Object name="V" rect="200x200"><ScrollView content="C" horizontal="false"/>
        <Object name="C" rect="top 1000"><Object name="Row" rect="top 100"><Object name="Cell"/></Object></Object></Object>)")->Get<ScrollView>();
    const auto row = view->Content()->Find("Row");
    row->Place().SetAnchoredPosition({0, -500});
    // Cell isn't a direct child of the content, so the call leaves the list at its top. The row
    // itself is brought to the middle.
    Qm::UI::ScrollRectExtension::EnsureVisible(view, row->Find("Cell"));
    EXPECT_FLOAT_EQ(view->NormalizedPosition().y, 1);
    Qm::UI::ScrollRectExtension::EnsureVisible(view, row);
    EXPECT_NEAR(row->Place().WorldPosition().y, view->Place().WorldPosition().y, 0.01);
}

TEST_F(ScrollTest, GoesAtOnceToWhatWasMadeInThisFrame) {
    const auto pages = Make(R"(<Object name="V" rect="200x200"><SnapScrollRect content="C" vertical="false" maxPageH="4"/>
        <Object name="C" rect="left 0" pivot="0 0.5"><HorizontalGroup/><SizeFitter width="preferred"/></Object></Object>)")->Get<SnapScrollRect>();
    const auto rows = Make(R"(<Object name="V" rect="200x200"><ScrollView content="C" horizontal="false"/>
        <Object name="C" rect="top 0" pivot="0.5 1"><VerticalGroup/><SizeFitter height="preferred"/></Object></Object>)")->Get<ScrollView>();
    Ref<Object> last;
    for (int i = 0; i < 4; ++i) {
        NewObject("Page", pages->Content())->Place().SetSize({200, 200});
        (last = NewObject("Row", rows->Content()))->Place().SetSize({200, 100});
    }
    // The pages and rows are new, and the content, which began with size 0, gets its real size
    // only from the layout. Both calls therefore have to reckon with the new size before a frame
    // has passed.
    pages->SetPageIndexH(3, true);
    // The middle of the last row lies 350 pixels down, which would ask for a scroll of 250. With
    // 400 pixels of rows only 200 are possible, so the list stops at its end, 0.
    Qm::UI::ScrollRectExtension::EnsureVisible(rows, last);
    Frames(1);
    EXPECT_FLOAT_EQ(pages->NormalizedPosition().x, 1);
    EXPECT_FLOAT_EQ(rows->NormalizedPosition().y, 0);
}

TEST_F(ScrollTest, ListOfOtherRowsBeginsWhereItWasLeft) {
    const auto content = Make(R"(<Object name="V" rect="200x200"><ScrollView content="C" horizontal="false"/>
        <Object name="C" rect="top 0" pivot="0.5 1"><VerticalGroup/><SizeFitter height="preferred"/><DelaySettingVerticalScrollContent/></Object></Object>)")->Find("C");
    // Rows add up over the cases: 3 make 300 pixels, then 8 make 800. A place of 450 fits only the
    // new height, where 600 can be scrolled; with the old 300 just 100 could be. The last case
    // sets a place without new rows.
    struct { int more; float place; } const cases[] = {{3, 0}, {5, 450}, {0, 120}};
    for (auto& [more, place] : cases) {
        for (int i = 0; i < more; ++i) NewObject("Row", content)->Place().SetSize({200, 100});
        content->Get<DelaySettingVerticalScrollContent>()->SetDelayLocalPositionY(place);
        Frames(30);
        EXPECT_FLOAT_EQ(content->Place().AnchoredPosition().y, place);
    }
}

}    // namespace
