/*
 * Drives a download bar through two batches by hand, to check that late reports of a cleared batch
 * are ignored and that a full bar blocks new requests for some frames.
 */
#include "client/assets/AssetDownloadingController.h"
#include "tests/engine/InWorld.h"

struct DownloadBar : InWorld {};

TEST_F(DownloadBar, ShowsOneBatchAndStaysFullForAMoment) {
    const auto bar = NewObject("Bar")->Add<AssetDownloadingController>();
    bar->BeginRequest(1);
    bar->OnClear(true);
    bar->OnProgress(0, 1), bar->OnRemove();            // of the batch that was cleared away
    EXPECT_TRUE(bar->CanRequest());

    bar->BeginRequest(3);
    bar->OnProgress(0, 0.5f), bar->OnProgress(1, 1), bar->OnProgress(2, 0.25f);
    // The mean of the three files: (0.5 + 1 + 0.25) / 3 = 0.583, cut to 58.
    EXPECT_EQ(int(bar->Progress() * 100), 58);
    for (int i = 0; i < 3; ++i) bar->OnRemove();
    constexpr int FULL_FRAMES = 11;
    Frames(FULL_FRAMES);
    EXPECT_FALSE(bar->CanRequest());
    Frames(1);
    EXPECT_TRUE(bar->CanRequest());
}
