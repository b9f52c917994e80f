/*
 * Checks where lines, columns and grids put their children and how objects and texts fit their
 * sizes. A test hangs cells on `group`, adds layout components and reads the outcome, often
 * through Places(), which runs a frame first because layouts are applied in the frame after a
 * change; Layout::Rebuild() has them at once. Steps within a test build on each other: a rectangle
 * that a step leaves alone keeps what the step before gave it. Watcher writes changes of its
 * rectangle into `told`, so their number and their frame can be checked.
 */
#include "tests/engine/ui/OnScreen.h"

#include "engine/object/Stored.h"
#include "engine/ui/GridGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace {

class Watcher : public Component {
    COMPONENT(Watcher, Component)

    void OnRectChanged() override { told += Owner()->Name() + " "; }
};

STORED(Watcher)

struct LayoutTest : OnScreen {
    Ref<Object> group = Box("Group", canvas, {{0, 0}, {100, 100}});

    // The cells begin on top of each other in the lower left corner. Their sizes count where a
    // layout leaves children their own size, and are overwritten where it doesn't.
    void Add(std::initializer_list<Vec2> sizes) {
        for (const Vec2 size : sizes) Box("Cell", group, {{}, size});
    }

    // Where the children are, from the group's upper left corner: left, top, width and height.
    std::string Places() {
        Frames(1);
        std::string all;
        for (const auto& child : group->Children()) {
            const auto corners = child->Place().WorldCorners();
            const Vec2 size = child->Place().Size(), corner = corners[1] - group->Place().WorldCorners()[1];
            char text[64];
            // 0 - y turns the axis downwards and gives "0" where -y would print "-0". Four numbers
            // of %g stay well below 64 characters.
            std::snprintf(text, sizeof text, "%g,%g %gx%g  ", corner.x, 0 - corner.y, size.x, size.y);
            all += text;
        }
        return all;
    }
};

TEST_F(LayoutTest, LinesPlaceAndStretchTheirChildren) {
    Add({{10, 20}, {30, 10}});
    const auto line = group->Add<HorizontalGroup>();
    line->SetSpacing(5);
    EXPECT_EQ(Places(), "0,0 10x20  15,0 30x10  ");
    // The left 10 and the top 4 are padding. The children and their spacing need 10 + 5 + 30 = 45,
    // so on the right they begin at 55, and at the bottom they lie at 100 - 20 and 100 - 10.
    line->SetPadding({10, 0, 4, 0});
    line->SetAlign(Alignment::LOWER_RIGHT);
    EXPECT_EQ(Places(), "55,80 10x20  70,90 30x10  ");
    line->SetReversed(true);
    EXPECT_EQ(Places(), "90,80 10x20  55,90 30x10  ");
    line->SetReversed(false);
    // 100 less 10 of padding and 5 of spacing leaves 85, so 42.5 for each; the height is 100 - 4.
    line->SetChildSize(ChildSize::STRETCHED, ChildSize::STRETCHED);
    EXPECT_EQ(Places(), "10,4 42.5x96  57.5,4 42.5x96  ");

    const auto first = group->Children().front();
    auto element = first->Add<LayoutElement>();
    element->SetPreferredWidth(25);
    element->SetShare({0, -1});
    // The first child asks for 25 and the second for nothing, so with the spacing they take 30 and
    // begin at 70. The height of 96 is left over from the stretching before.
    line->SetChildSize(ChildSize::WANTED, ChildSize::OWN);
    EXPECT_EQ(Places(), "70,4 25x96  100,4 0x96  ") << "without a share nothing grows";
    // An ignored child keeps its rectangle and takes no room. The other has no width and ends at
    // the right edge either way, so the numbers stay the same.
    element->SetIgnored(true);
    EXPECT_EQ(Places(), "70,4 25x96  100,4 0x96  ");
    // Places() still lists the inactive child where it last was, while the other moves to the
    // corner inside the padding.
    first->SetActive(false);
    line->SetAlign(Alignment::UPPER_LEFT);
    EXPECT_EQ(Places(), "70,4 25x96  10,4 0x96  ");
}

TEST_F(LayoutTest, WhatLacksIsTakenFromThoseThatNeedLess) {
    Add({{}, {}});
    const auto line = group->Add<HorizontalGroup>();
    line->SetChildSize(ChildSize::WANTED, ChildSize::OWN);
    // 160 are wanted and 100 are there. The minimum widths, 40 and 0, come first. The 60 left meet
    // 40 and 80 still wanted, so each gets half of that: 40 + 20 and 0 + 40.
    for (const auto& child : group->Children()) child->Add<LayoutElement>()->SetPreferredWidth(80);
    group->Children().front()->Get<LayoutElement>()->SetMinWidth(40);
    EXPECT_EQ(Places(), "0,0 60x0  60,0 40x0  ");
}

TEST_F(LayoutTest, WhoAsksForRoomNeedsNoRectangle) {
    Add({{10, 10}});
    // It asks for no room and so stays without a rectangle. Gap asks through its element, and
    // Inner through the cell of 20 it holds; both get one from the layout.
    NewObject("Clock", group);
    NewObject("Gap", group)->Add<LayoutElement>()->SetPreferredWidth(30);
    const auto inner = NewObject("Inner", group)->Add<HorizontalGroup>();
    Box("Cell", inner->Owner(), {{}, {20, 10}});
    group->Add<HorizontalGroup>()->SetChildSize(ChildSize::WANTED, ChildSize::OWN);
    Frames(1);
    EXPECT_FALSE(group->Find("Clock")->Place().IsRect());
    EXPECT_EQ(group->Find("Gap")->Place().Size().x, 30);
    EXPECT_EQ(inner->Place().Size().x, 20);
}

TEST_F(LayoutTest, GridsFillRowsOrColumns) {
    Add({{}, {}, {}, {}, {}});
    const auto grid = group->Add<GridGroup>();
    // Two columns fit, as 40 + 10 + 40 = 90, and a third doesn't.
    grid->SetCellSize({40, 20});
    grid->SetSpacing({10, 5});
    EXPECT_EQ(Places(), "0,0 40x20  50,0 40x20  0,25 40x20  50,25 40x20  0,50 40x20  ");
    // Filled downwards, four cells need 4 x 20 + 3 x 5 = 95, so the fifth opens a new column.
    grid->SetStartAxis(Axis::Y);
    EXPECT_EQ(Places(), "0,0 40x20  0,25 40x20  0,50 40x20  0,75 40x20  50,0 40x20  ");
    // Three columns need 3 x 20 + 2 x 10 = 80; centred, they leave 10 on either side.
    grid->SetColumns(3);
    grid->SetCellSize({20, 20});
    grid->SetStartAxis(Axis::X);
    grid->SetAlign(Alignment::UPPER_CENTER);
    EXPECT_EQ(Places(), "10,0 20x20  40,0 20x20  70,0 20x20  10,25 20x20  40,25 20x20  ");
}

TEST_F(LayoutTest, AGridTakesThePlaceOfASharedColumn) {
    group->Add<VerticalGroup>();
    group->Add<SizeFitter>()->SetFit(FitSize::NONE, FitSize::PREFERRED);
    // It shares the object with a column that was there first, and still decides. Two cells of 50
    // fill a row, so three make two rows of 20, and the fitter takes its height from them.
    group->Add<GridGroup>()->SetCellSize({50, 20});
    Add({{}, {}, {}});
    EXPECT_EQ(Places(), "0,0 50x20  50,0 50x20  0,20 50x20  ");
    EXPECT_EQ(group->Place().Size().y, 40) << "as long as its two rows, not as a column of three";
}

TEST_F(LayoutTest, ContentGrowsWithWhatItHolds) {
    const auto column = group->Add<VerticalGroup>();
    column->SetSpacing(4);
    column->SetChildSize(ChildSize::STRETCHED, ChildSize::OWN);
    group->Add<SizeFitter>()->SetFit(FitSize::NONE, FitSize::PREFERRED);
    Add({{0, 30}, {0, 20}});
    const auto row = group->Children().back();
    const auto text = row->Add<Text>();
    text->SetFontSize(20);
    text->SetText("Goalkeeper and captain");
    // Measured before the column has given the row its width of 100. Within one frame the width
    // must come first, then the text's height, then the row's and at last the group's: 30 + 4 +
    // the row.
    const float height = text->PreferredHeight();
    row->Add<SizeFitter>()->SetFit(FitSize::NONE, FitSize::PREFERRED);
    Frames(1);
    EXPECT_EQ(row->Place().Size().x, 100);
    EXPECT_GT(text->LineCount(), 1);
    EXPECT_EQ(row->Place().Size().y, text->PreferredHeight());
    EXPECT_NE(row->Place().Size().y, height) << "set before its width was known";
    EXPECT_EQ(group->Place().Size().y, 34 + row->Place().Size().y);

    // Switched off, the fitter leaves the height to whoever sets it.
    group->Get<SizeFitter>()->SetEnabled(false);
    group->Place().SetHeight(7);
    Frames(1);
    EXPECT_EQ(group->Place().Size().y, 7);
}

TEST_F(LayoutTest, ChangesOfSizeAreToldInTheSameFrame) {
    Add({{10, 10}, {20, 20}});
    const auto inner = Box("Inner", group->Children().front(), {});
    // It fills the cell, so a layout of the group reaches it through its parent's size.
    inner->Place().Fill();
    inner->Add<Watcher>();
    Frames(1);
    EXPECT_EQ(Told(), "Inner ") << "once when it appears";
    Frames(1);
    // A sibling of its parent changes, which is no change for it.
    group->Children().back()->Place().SetWidth(30);
    Frames(1);
    EXPECT_EQ(Told(), "");
    group->Add<HorizontalGroup>()->SetChildSize(ChildSize::STRETCHED, ChildSize::STRETCHED);
    // The new group has moved nothing yet. The next frame halves the 100 between the two cells and
    // tells the change before it ends.
    EXPECT_EQ(inner->Place().Size(), Vec2(10, 10));
    Frames(1);
    EXPECT_EQ(inner->Place().Size(), Vec2(50, 100));
    EXPECT_EQ(Told(), "Inner ");
}

TEST_F(LayoutTest, RebuildsAtOnceWhenAsked) {
    Add({{10, 10}, {20, 20}});
    group->Add<HorizontalGroup>();
    // Called with a child, it arranges the group above. No frame runs here, yet the second cell
    // stands behind the first one's 10.
    Layout::Rebuild(group->Children().back());
    EXPECT_EQ(group->Children().back()->Place().WorldCorners()[0].x, 10);
}

TEST_F(LayoutTest, TextsMayShrinkToFit) {
    const auto text = Box("Text", canvas, {{0, 0}, {90, 24}})->Add<Text>();
    text->SetText("Goalkeeper");
    const float full = text->PreferredWidth();
    EXPECT_EQ(text->LineCount(), 2);
    // Smaller letters bring the word back onto one line.
    text->SetLeastSize(10);
    EXPECT_EQ(text->LineCount(), 1);
    EXPECT_FLOAT_EQ(text->PreferredWidth(), full);         // what it would like to have
    text->SetText("Goalkeeper, captain and the oldest of them all");
    text->SetWraps(false);
    EXPECT_LE(text->Lines().Width(), 90.5f);               // it ends in dots
    EXPECT_GT(text->Lines().Width(), 70);
    text->Place().SetSize({600, 24});
    EXPECT_FLOAT_EQ(text->Lines().Width(), text->PreferredWidth());
    text->SetLeastSize(24);
    // With 60 % of the width it needs and a least size of 24, the number still shows all its
    // characters, while the word loses some.
    for (auto [words, isWhole] : {std::pair("99,990,000", true), {"Goalkeeper", false}}) {    // half a number would be another one
        text->SetText(words);
        text->Place().SetSize({text->PreferredWidth() * 0.6f, 24});
        EXPECT_EQ(text->VisibleCharacters() == int(std::string_view(words).size()), isWhole) << words;
    }
    text->SetLeastSize(10);
    text->SetWraps(true);
    text->SetText("Harbour Town");
    // The height of 80 leaves room for two lines, so the width decides. At 80 % the letters shrink
    // and the line stays whole; at 60 % it breaks.
    text->Place().SetSize({text->PreferredWidth() * 0.8f, 80});
    EXPECT_EQ(text->LineCount(), 1) << "nearly fits";
    text->Place().SetSize({text->PreferredWidth() * 0.6f, 80});
    EXPECT_EQ(text->LineCount(), 2);
    // One line would take letters of about 22 x 0.8 = 17.6, and the text breaks instead; 21 x 0.92
    // = 19.3 further down is still accepted. The size is set first because PreferredWidth()
    // depends on it.
    text->SetFontSize(22);
    text->Place().SetSize({text->PreferredWidth() * 0.8f, 80});
    EXPECT_EQ(text->LineCount(), 2) << "smaller letters couldn't be read";
    text->SetFontSize(21);
    text->Place().SetSize({text->PreferredWidth() * 0.92f, 80});
    EXPECT_EQ(text->LineCount(), 1) << "the last letters stood alone";
}

}    // namespace
