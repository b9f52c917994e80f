// The tabs above the lotteries.
#include "client/gacha/menu/GachaTabBarComponent.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "tests/engine/InWorld.h"

namespace {

// An old link may name a tab that is no more, and the first one may have run out.
TEST_F(InWorld, AMenuOpensWhereThereIsSomethingToDraw) {
    constexpr char TAB[] = "<Toggle/><GachaTabComponent toggle='.'/></Object>";
    const auto top = NewObject("Top")->Attach(MakeTree(ReadLayout(
        std::string("<Object name='Menu'><Object name='Tab1'>") + TAB + "<Object name='Tab2'>" + TAB + "<Object name='Tab3'>" + TAB +
        "<Object name='Panel'><CanvasGroup/><ScrollView content='Content'/><GachaTabPanelComponent scrollRect='.' canvasGroup='.'/><Object name='Content'/></Object>"
        "<Object name='Bar'><GachaTabBarComponent><tabs><Item Tab='../Tab1' Panel='../Panel'/><Item Tab='../Tab2'/><Item Tab='../Tab3'/></tabs></GachaTabBarComponent></Object></Object>")));
    Frames(1);
    const auto bar = top->Find("Bar")->Get<menu::gacha::GachaTabBarComponent>();
    for (const int tab : {2, 3}) bar->AddItem(std::uint32_t(tab), NewObject("Plate"));
    for (const auto [asked, opened] : {std::pair(0, 2), {3, 3}, {1, 2}, {3, 3}, {9, 2}}) {
        bar->SetTabNo(asked);
        EXPECT_EQ(bar->TabNo(), opened) << asked;
    }
}

}    // namespace
