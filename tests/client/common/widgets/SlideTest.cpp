/*
 * Checks menu animations by starting them, letting part of their time pass and reading position,
 * scale and alpha. A slide or a growth of 0.5 seconds lasts 32 frames, so checks after 15 or 16
 * frames see the middle and those after 17 more see the end. A start that comes while an animation
 * runs is ignored, so callers have to wait for the end before they begin the way back.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/moving/JourneyTheWorldUpDownAnimation.h"
#include "client/common/widgets/moving/ScaleInOutMenuAnimation.h"
#include "client/common/widgets/moving/SlideInOutMenuAnimation.h"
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
    // 15 of 32 frames are about 47 of 100 pixels, hence the margin of 4. The panel's own group
    // fades in along with it.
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
    // Without fading on the way the alpha still drops to 0 once the panel has arrived.
    EXPECT_EQ(group->Alpha(), 0);
    slide->ResetSlide();
    EXPECT_EQ(panel->Place().Position(), Vec3());
}

TEST_F(Slide, OthersGrowOrBob) {
    const auto top = Make(R"(<Object name="Top"><Object name="Stamp" rect="20x20"><CanvasGroup/>
        <ScaleInOutMenuAnimation startScale="3 3 1" endScale="1 1 1" scaleSec="0.5" cgFade="." startAlpha="0.5"/></Object>
        <Object name="Sign" rect="20x20 0 10"><JourneyTheWorldUpDownAnimation PingPoneTime="0.03125" PingPoneHight="8"/></Object></Object>)");
    const auto stamp = top->Find("Stamp"), sign = top->Find("Sign");
    const auto scale = stamp->Get<ScaleInOutMenuAnimation>();
    scale->doScale();
    EXPECT_EQ(stamp->Place().Scale().x, 3);
    Frames(16);
    // Were it to begin again, the scale would still be near 2 after the next 17 frames, not 1.
    scale->doScale();                                      // it doesn't begin again
    EXPECT_NEAR(stamp->Place().Scale().x, 2, 0.1);
    EXPECT_NEAR(stamp->Get<CanvasGroup>()->Alpha(), 0.75, 0.03);
    Frames(17);
    EXPECT_FALSE(scale->IsDoScale());
    EXPECT_EQ(stamp->Place().Scale(), Vec3(1, 1, 1));

    // Both begin beyond what the sign can reach, so the first reading replaces them. One way takes
    // 0.03125 seconds, 2 frames, so 40 frames cover many turns.
    float lowest = 100, highest = -100;
    for (int i = 0; i < 40; ++i, Frames(1)) {
        lowest = std::min(lowest, sign->Place().Position().y);
        highest = std::max(highest, sign->Place().Position().y);
    }
    EXPECT_FLOAT_EQ(highest - lowest, 8);
}

}    // namespace
