/*
 * Checks the helpers that the rest of playback leans on: pitch coordinates and angles, random
 * numbers, the event hub and the configuration. The hub tests work by listening, invoking and
 * comparing what was heard, since order and omissions are what count there. The hub is counted by
 * its users, so each Init needs its own Quit, and a handle returned by Listen has to be kept for
 * as long as one wants to hear. The offence direction and the random seed are shared state too.
 */
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchPlaybackConfig.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"

using namespace match;
using enum defines::Side;

TEST(Pitch, SidesChangeEndsAtHalfTime) {
    SideEx::SetOffenseDir(defines::MatchHalf::First);
    // In the first half Home's coordinates are turned by half a circle, so x and z change sign
    // together and the height stays. In the second half they pass unchanged.
    EXPECT_EQ(GetOffenseCoordinate({-20, 1, 12}, Home), Vec3(20, 1, -12));
    SideEx::SetOffenseDir(defines::MatchHalf::Second);
    EXPECT_EQ(GetOffenseCoordinate({-20, 1, 12}, Home), Vec3(-20, 1, 12));
    // Back to the first half, because the direction outlives the test.
    SideEx::SetOffenseDir(defines::MatchHalf::First);
}

TEST(Pitch, HeadingsAndAngles) {
    for (float degrees : {0.F, 60.F, 90.F, 135.F, 179.F, -45.F, -120.F})
        EXPECT_NEAR(EulerAngleYDeg(Quaternion::Euler({0, degrees, 0})), degrees, 0.05F);
    EXPECT_EQ(NarrowAngle(190), -170);
    // -540 + 360 = -180, which is left as it is. 180 is kept as well, so both ends of the range
    // can occur.
    EXPECT_EQ(NarrowAngle(-540), -180);
    EXPECT_EQ(NarrowAngle(180), 180);
}

TEST(MatchUtil, ChanceOfOnePurposeLeavesTheOthersAlone) {
    const auto motions = [](bool withSounds) {
        Util::SetRndSeed(7);
        std::vector<int> drawn;
        for (int i = 0; i < 5; ++i) {
            // A draw for sounds in between must not shift the series for motions, or playing with
            // sound would show other movements than playing without.
            if (withSounds) Util::Rnd(Util::RndType::Sound, 100);
            // An empty list must be accepted; the draw is made in both runs, so it can't cause a
            // difference between them.
            Util::Rnd(Util::RndType::Motion, std::vector<int>());
            drawn.push_back(Util::Rnd(Util::RndType::Motion, 1000));
        }
        return drawn;
    };
    EXPECT_EQ(motions(true), motions(false));
}

TEST(MatchEventMan, HalfIsToldBeforeTimeAndOnlyChangesAre) {
    MatchEventMan::Init();
    const auto hub = MatchEventMan::GetInstance();
    std::string heard;
    const auto time = hub->OnTimeChanged.Listen([&](defines::MatchHalf half, int seconds) {
        heard += std::string(NameOf(half)) + std::to_string(seconds) + " ";
    });
    const auto half = hub->OnHalfChanged.Listen([&](defines::MatchHalf) {
        heard += "half ";
        throw std::runtime_error("a handler that fails");
    });
    using enum defines::MatchHalf;
    for (auto [half, seconds] : {std::pair(First, 0), {First, 2700}, {First, 2700}, {Second, 0}, {Second, 0}}) hub->InvokeTimeChanged(half, seconds);
    // The first call repeats the starting state and is silent, as are the later repeats. The
    // change to the second half tells the half first, although the time listener came earlier, and
    // the half handler's exception doesn't keep the time from being told.
    EXPECT_EQ(heard, "First2700 half Second0 ");
    MatchEventMan::Quit();
}

TEST(MatchEventMan, OneThatFailsStopsTheLaterOnesThisTime) {
    HubEvent<int> event;
    int heard = 0;
    bool fails = true;
    auto first = event.Listen([&](int by) { heard += by; });
    const auto second = event.Listen([&](int) { if (fails) throw std::runtime_error("a handler that fails"); });
    const auto third = event.Listen([&](int by) { heard += 10 * by; first = nullptr; });
    event(1);
    // The exception stays inside the event: the first listener has added 1, and the third isn't
    // reached.
    EXPECT_EQ(heard, 1);
    fails = false;
    event(1);
    event(1);
    // 1, then 1 + 10 in the second round, where the third listener drops the first one's handle
    // while the event is running. The last round adds only 10, which gives 22.
    EXPECT_EQ(heard, 22);
}

TEST(MatchEventMan, LastUserTakesTheHubAway) {
    MatchEventMan::Quit();                         // one too many counts for nothing
    MatchEventMan::Init();
    MatchEventMan::Init();
    const auto hub = MatchEventMan::GetInstance();
    // Two Inits were counted, so this Quit leaves the hub in place and the next one removes it.
    MatchEventMan::Quit();
    EXPECT_EQ(MatchEventMan::GetInstance(), hub);
    MatchEventMan::Quit();
    EXPECT_FALSE(MatchEventMan::IsThere());
}

TEST(MatchPlaybackConfig, ValuesComeBackAsTheirKind) {
    MatchPlaybackConfig config;
    EXPECT_TRUE(config.GetBool(true, "match/panel/Radar/enable"));
    config.Set(false, "match/panel/Radar/enable");
    // A path written as one string and one given in parts lead to the same value.
    EXPECT_FALSE(config.GetBool(true, {"match", "panel", "Radar", "enable"}));
    config.Set(1.5F, "speed");
    EXPECT_EQ(config.GetFloat(1, "speed"), 1.5F);
    EXPECT_EQ(config.GetString("", "speed"), "1.5");
    // A number can be read as text, but a truth value isn't turned into a number.
    EXPECT_THROW(config.GetInt(0, "match/panel/Radar/enable"), std::invalid_argument);
}
