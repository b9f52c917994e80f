/*
 * Checks work that a routine hands to another thread and awaits. With a driven clock a frame waits
 * until such work is done, so results come in a fixed frame however long the thread takes. Errors
 * come back to the routine, and work still running is waited for when its surroundings are torn
 * down.
 */
#include "engine/device/Clock.h"
#include "engine/routine/Background.h"
#include "tests/engine/InWorld.h"

#include <thread>

namespace {

class Reader : public Component {
    COMPONENT(Reader, Component)

public:
    Routine Read(std::string text) {
        // The text is captured as a copy, so the other thread does not depend on the routine's
        // own.
        const int number = co_await InBackground([text] {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            return std::stoi(text);
        });
        told += std::to_string(number) + " ";
    }
};

STORED(Reader)

TEST_F(InWorld, FramesOffScreenWaitForBackgroundWork) {
    Clock::Drive(DateTime(2020, 1, 1));
    const auto reader = NewObject("reader")->Add<Reader>();
    reader->Start(reader->Read("7"));
    EXPECT_EQ(Told(), "");
    Frames(1);
    EXPECT_EQ(Told(), "7 ");

    // stoi throws on the other thread. The error is told like one of the routine itself, and the
    // second routine still delivers its 8.
    reader->Start(reader->Read("seven"));
    reader->Start(reader->Read("8"));
    Frames(1);
    EXPECT_TRUE(told.ends_with("stoi 0 8 ")) << Told();
    reader->Start(reader->Read("9"));
    Destroy(reader);    // nobody waits for it any more
    Frames(1);
    // The clock is shared, so it must be released for the tests that follow.
    Clock::Release();
}

TEST(Background, EndsBeforeTheWorldDoes) {
    std::atomic<bool> isDone = false;
    {
        const World world;
        const Background work([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            isDone = true;
        });
    }
    // The thread writes to a local variable, so leaving the block above must wait for it.
    EXPECT_TRUE(isDone);
}

}    // namespace
