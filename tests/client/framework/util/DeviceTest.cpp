/*
 * Starts a coroutine that waits for a touch in a 50x50 area and then sets a flag. The tap at (80,
 * 80) misses the area and must not end the wait, the one at (20, 20) does.
 */
#include "client/framework/util/Device.h"
#include "tests/engine/ui/OnScreen.h"

namespace Qm::Util {

namespace {

Routine tell(Ref<Object> area, bool* touched) {
    co_await WaitTouchScreen(area);
    *touched = true;
}

}    // namespace

TEST_F(OnScreen, WaitEndsWithATapInTheArea) {
    const auto area = Box("Area", canvas, {{0, 0}, {50, 50}});
    bool touched = false;
    canvas->Get<Canvas>()->Start(tell(area, &touched));
    Frames(1);
    Tap({80, 80});
    EXPECT_FALSE(touched);
    Tap({20, 20});
    Frames(1);
    EXPECT_TRUE(touched);
    EXPECT_TRUE(area->Children().empty()) << "nothing keeps catching touches";
}

}    // namespace Qm::Util
