/*
 * Rubs a small picture open with simulated fingers and counts the pixels that have become
 * transparent. The panel stands in the middle, so the layer spans 150 to 250 in both directions
 * and the target's 0 to 50 is the half from 150 to 200. The result is read back from the layer's
 * own picture after the touches.
 */
#include "client/rewards/draws/ScratchSurface.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "tests/client/common/widgets/WithWidgets.h"

namespace {

// A layer of 100 x 100 pixels in the middle; its left half must be open by 60 percent.
struct ScratchSurface : WithWidgets {
    Ref<UI::Scratch> surface;
    Ref<Image> layer;

    void SetUp() override {
        WithWidgets::SetUp();
        const auto panel = Make(R"(<Object name="P" rect="100x100"><TouchArea/><Scratch imageMask="L" radius="10" rateOpen="60"><rateOpenTargetX Min="0" Max="50"/></Scratch>
            <Object name="L" rect="fill"><Image touches="false"/></Object></Object>)");
        surface = panel->Get<UI::Scratch>();
        layer = panel->Find("L")->Get<Image>();
    }
    int gone() const {
        const auto pixels = layer->GetSprite()->Picture->Pixels();
        int count = 0;
        // Four bytes make a pixel and the last of them is alpha, so the count starts at 3.
        for (std::size_t at = 3; at < pixels.size(); at += 4) count += pixels[at] == 0;
        return count;
    }
    void rub(float x) {                                    // from the top to the bottom
        Down({x, 248});
        Move({x, 200});
        Move({x, 152});
        Up({x, 152});
    }
};

TEST_F(ScratchSurface, OpensWhereItIsRubbed) {
    Tap({200, 200});
    EXPECT_EQ(gone(), 317) << "a disc as wide as the brush";
    for (float x = 210; x < 250; x += 10) rub(x);
    EXPECT_FALSE(surface->IsOpen()) << "that was the half that doesn't count";
    // Strokes at 160, 170 and 180 clear 150 to 190, about 80 percent of the left half where 60 are
    // enough.
    for (float x = 160; x < 190; x += 10) rub(x);
    EXPECT_TRUE(surface->IsOpen());
    surface->OnMask();
    EXPECT_FALSE(surface->IsOpen());
    EXPECT_EQ(gone(), 0);
    surface->OffMask();
    EXPECT_TRUE(surface->IsOpen());
    EXPECT_EQ(gone(), 100 * 100);
}

TEST_F(ScratchSurface, IsNotRubbedBetweenTwoFingers) {
    Down({170, 180});
    Down({230, 180}, 1);
    const int discs = gone();
    for (float y = 190; y < 230; y += 10) {
        Move({170, y});
        Move({230, y}, 1);
    }
    // Each finger goes 40 pixels, from 180 to 220, with a brush 21 wide; a stroke from one finger
    // to the other would clear more.
    EXPECT_EQ(gone(), discs + 2 * 21 * 40);
    Up({170, 220});
    Up({230, 220}, 1);
}

TEST_F(ScratchSurface, IsNotRubbedFromOutside) {
    Down({200, 200});
    const int before = gone();
    // 320 lies 70 pixels beyond the edge, and even the way there, from 200 to 250, must stay
    // covered.
    Move({320, 200});
    Up({320, 200});
    EXPECT_EQ(gone(), before);
}

}    // namespace
