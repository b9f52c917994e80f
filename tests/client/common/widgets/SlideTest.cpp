#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/SlideInOutMenuAnimation.h"
#include "engine/ui/CanvasGroup.h"

namespace {

using Slide = WithWidgets;

TEST_F(Slide, GoesFromWhereItStandsAndLetsNobodyInBetween) {
    const auto top = Make(R"(<Object name="Top"><Object name="Panel" rect="20x20"><CanvasGroup/>
        <SlideInOutMenuAnimation inPosition="100 0 0" outPosition="0 50 0" slideSec="0.5" cgFade="." outAlpha="false"/></Object></Object>)");
    const auto panel = top->Find("Panel");
    const auto slide = panel->Get<SlideInOutMenuAnimation>();
    const auto group = panel->Get<CanvasGroup>();
    EXPECT_EQ(slide->getSlideStatus(), SLIDE_STATUS::NONE);

    slide->doSlideIn();
    Frames(15);
    EXPECT_NEAR(panel->Place().Position().x, 50, 4);
    EXPECT_NEAR(group->Alpha(), 0.5, 0.04);
    slide->doSlideOut();
    Frames(17);
    EXPECT_FALSE(slide->IsDoSlide());
    EXPECT_EQ(slide->getSlideStatus(), SLIDE_STATUS::SLIDE_IN) << "the way out wasn't begun";
    EXPECT_EQ(panel->Place().Position(), Vec3(100, 0, 0));

    slide->doSlideOut();
    Frames(15);
    EXPECT_EQ(group->Alpha(), 1) << "this way it doesn't fade";
    Frames(17);
    EXPECT_EQ(panel->Place().Position(), Vec3(0, 50, 0));
    EXPECT_EQ(group->Alpha(), 0);
    slide->ResetSlide();
    EXPECT_EQ(panel->Place().Position(), Vec3());
}

}    // namespace
