/*
 * Shows a dialog on the game's screens with the audio going to memory, and checks that its sound
 * follows a stretch of silence.
 */
#include "client/sound/SoundManager.h"
#include "tests/engine/Tone.h"
#include "tests/support/Screens.h"

namespace {

struct HeardTest : Screens {
    Audio audio{Audio::Output::MEMORY};

    // Keeps the peak, as a short sound may be over by the last frame.
    float Loudest(int frames) {
        float loudest = 0;
        while (frames--) Frames(1), loudest = std::max(loudest, Hear(audio).left);
        return loudest;
    }
};

TEST_F(HeardTest, DialogsAreHeardFromTheStart) {
    Frames(30);
    ASSERT_TRUE(Qm::SoundManager::IsInitialized());
    EXPECT_EQ(Loudest(5), 0);
    dialogs->ShowDialog({.message = "text"});
    EXPECT_GT(Loudest(40), 0.1f);
}

}    // namespace
