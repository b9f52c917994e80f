/*
 * Checks that a long list can be scrolled with few cells. LineWindow decides which lines are held
 * for a scroll position; CellGrid fills that many lines with cells, uses them again, and hands
 * each one with its index to the given function. The grid tests name or look up cells by index,
 * scroll, let frames pass so the grid can follow, and then read which cells stand where.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/lists/CellGrid.h"
#include "engine/ui/ScrollView.h"

namespace {

TEST(LineWindow, CoversTheViewAndRestsWhenTheListDoes) {
    constexpr int ALL = 60, HELD = 10;
    constexpr float SEEN = 7;                              // lines in the view
    LineWindow window(ALL, HELD);
    const auto covers = [&](float passed) { return float(window.First()) <= passed && float(window.End()) >= std::min(passed + SEEN, float(ALL)); };
    for (float passed = 0; passed < ALL - SEEN; passed += 0.7f) {
        window.Follow(passed);
        ASSERT_TRUE(covers(passed)) << passed;
        window.Follow(passed - 0.2f);
        window.Follow(passed + 0.2f);
        // Follow answers whether the window moved. Once both ends of the swing have been followed,
        // trembling by 0.2 must not move it, or cells would be filled anew again and again.
        for (const float trembling : {-0.2f, 0.f, 0.2f}) ASSERT_FALSE(window.Follow(passed + trembling)) << passed;
    }
    EXPECT_EQ(window.End(), ALL);
    for (float passed = ALL - SEEN; passed > 0; passed -= 2.9f) {
        window.Follow(passed);
        ASSERT_TRUE(covers(passed)) << passed;
    }
    window.Follow(-3);                                     // pulled over its end
    EXPECT_EQ(window.First(), 0);
    EXPECT_FALSE(LineWindow(4, HELD).Follow(9));           // all are there
}

struct CellGridTest : WithWidgets {
    std::vector<std::string> Cells(Ref<CellGrid> grid) {   // as they stand, from the first line on
        // y falls from the top down, so sorting by -y and then x gives line after line, each from
        // the left.
        std::map<std::pair<float, float>, std::string> places;
        for (const auto cell : grid->Owner()->Find("C")->Children()) {
            const Vec2 at = cell->Place().AnchoredPosition();
            // The cell that the others are copied from and the spare ones are inactive and must
            // not count as shown.
            if (cell->IsActive()) places[{-at.y, at.x}] = cell->Name();
        }
        std::vector<std::string> names;
        for (auto& [place, name] : places) names.push_back(name);
        return names;
    }
    static void Name(Ref<Object> cell, int index) { cell->SetName(std::to_string(index)); }
};

TEST_F(CellGridTest, ScrollsThroughThreeHundredWithFifty) {
    const auto grid = Make(R"(<Object name="V" rect="300x300"><Image/><ScrollView content="C" horizontal="false"/>
        <CellGrid cell="C/Cell" across="5" lines="10" spacing="10 10" padding="5 5 20 30"/>
        <Object name="C" rect="top 0" pivot="0.5 1"><Object name="Cell" rect="40x40"/></Object></Object>)")->Get<CellGrid>();
    const auto content = grid->Owner()->Find("C");
    grid->Show(298, {grid, Name});
    // 298 in fives make 60 lines of 40 + 10. The last has no gap after it, and the padding adds 20
    // above and 30 below: 3040.
    EXPECT_EQ(content->Place().Size().y, 20 + 60 * 50 - 10 + 30);
    const auto scroll = grid->Owner()->Get<ScrollView>();
    for (const float place : {1.f, 0.9f, 0.35f, 0.f, 0.6f}) {
        scroll->SetNormalizedPosition({0, place});
        Frames(2);
        const auto cells = Cells(grid);
        const int first = std::stoi(cells.front());
        for (std::size_t i = 0; i < cells.size(); ++i) ASSERT_EQ(std::stoi(cells[i]), first + int(i));
        EXPECT_LE(cells.size(), 50u);
        // The first line held must not begin below the upper edge of the view, or a gap would show
        // there.
        EXPECT_LE(first / 5 * 50.f, content->Place().AnchoredPosition().y);
        if (!place) EXPECT_EQ(cells.back(), "297");
    }
    EXPECT_EQ(content->Children().size(), 51u);            // with the one that all are copies of

    // A shorter list hides the cells left over and goes back to the top.
    grid->Show(7, {grid, Name});
    EXPECT_EQ(Cells(grid), (std::vector<std::string>{"0", "1", "2", "3", "4", "5", "6"}));
    EXPECT_EQ(content->Place().AnchoredPosition().y, 0);
    grid->Show(0, {grid, Name});
    EXPECT_TRUE(Cells(grid).empty());
}

TEST_F(CellGridTest, ScrollsSidewaysColumnByColumn) {
    const auto grid = Make(R"(<Object name="V" rect="200x200"><Image/><ScrollView content="C" vertical="false"/>
        <CellGrid cell="C/Cell" across="4" lines="6" spacing="0 0"/>
        <Object name="C" rect="left 0" pivot="0 0.5"><Object name="Cell" rect="50x50"/></Object></Object>)")->Get<CellGrid>();
    grid->Show(41, {grid, Name});
    const auto scroll = grid->Owner()->Get<ScrollView>();
    EXPECT_EQ(scroll->Content()->Place().Size().x, 11 * 50);
    scroll->SetNormalizedPosition({1, 0});
    Frames(2);
    std::map<int, Vec2> places;
    for (auto [index, cell] : grid->Shown()) places[index] = cell->Place().AnchoredPosition();
    EXPECT_EQ(places.rbegin()->first, 40);
    // Cells fill a column of 4 before the next begins: 40 is 10 * 4 + 0, the top of column 10, and
    // 39 is 9 * 4 + 3, the bottom of column 9. The extra 25 is half a cell, since the position is
    // that of its middle.
    EXPECT_EQ(places[40], (Vec2{10 * 50 + 25, -25}));
    EXPECT_EQ(places[39], (Vec2{9 * 50 + 25, -175}));
    // Six columns are held, here 5 to 10: five full ones and the single cell of the last make 21.
    EXPECT_EQ(places.size(), 5 * 4 + 1u);
}

}    // namespace
