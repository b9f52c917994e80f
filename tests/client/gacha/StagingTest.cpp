// Balls that roll past, and numbers on drums.
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/show/GachaConfig.h"
#include "client/gacha/staging/BallEmitter.h"
#include "client/gacha/staging/DrumReels.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/text/Format.h"
#include "tests/engine/InWorld.h"

namespace {

// The play data is shared by the whole program, so it is emptied before the next test.
struct Staging : InWorld {
    void TearDown() override { GachaCommon::GetLocalPlayData().Clear(); }
};

// Balls come in at x = 16 and roll towards the foot at x = 0 with 5 m a second, 1.25 m apart, so
// one passes each 0.25 s.
struct RollingBalls : Staging {
    const GachaBallEmitterConfig conf{.Verocity = 5, .EmitDistance = 1.25f};
    Ref<Object> root = NewObject("Root");
    // Has to stay below root and conf, which are built first and handed to it.
    gacha::BallEmitter balls{root, conf};

    void SetUp() override {
        Staging::SetUp();
        GachaCommon::GetLocalPlayData().flowBallList = {{1, 0}, {2, 3}};
        balls.SetPos({16, 0, 0}, {0, 0, 0});
        balls.Start();
    }
    std::vector<float> places() const {
        std::vector<float> all;
        for (const auto& ball : root->Children()) all.push_back(ball->Place().WorldPosition().x);
        return all;
    }
};

TEST_F(RollingBalls, KeepTheirDistancesHoweverLongFramesTake) {
    ASSERT_EQ(places().size(), 19u) << "one at each 1.25 m of the way, but none at its end";
    // At 5 m a second, 0.9 s is 4.5 m, so more than three balls' distances pass in one update.
    // 0.01 s is too short for a new ball, 0 moves nothing, and 0.26 s is just over one distance.
    for (const double frame : {0.01, 0.9, 0.0, 0.26}) {
        balls.Update(frame);
        Frames(1);                                     // destroyed ones go
        const auto now = places();
        for (std::size_t i = 1; i < now.size(); ++i) EXPECT_NEAR(now[i] - now[i - 1], 1.25, 1e-3) << frame;
        // The newest ball is the last child. It must be less than one distance from the start, or
        // a ball would be missing there.
        EXPECT_GT(now.back(), 16 - 1.25f);
    }
}

TEST_F(RollingBalls, AreKickedWhenTheyComeToTheFoot) {
    constexpr int FRAMES = 30;                         // in which they roll 5 m
    // Gives the seconds to wait until a ball is so far from the foot that it gets there within the
    // given frames.
    const double wait = balls.CalcKickBall(FRAMES);
    EXPECT_GE(wait, 0);
    EXPECT_LT(wait, 0.25) << "the next one would have come before";
    // The wait, and then the one second in which a ball rolls 5 m, bring the chosen one to x = 0.
    balls.Update(wait + 1);
    // Takes the ball out of the emitter, so later updates do not move it.
    const auto kicked = balls.PullKickBallFromBalls();
    ASSERT_TRUE(kicked);
    EXPECT_NEAR(kicked->Place().WorldPosition().x, 0, 1e-3);
    balls.Update(1);
    EXPECT_NEAR(kicked->Place().WorldPosition().x, 0, 1e-3) << "it rolls no longer";

    EXPECT_EQ(balls.CalcKickBall(900), 0) << "all of them come too early: the last one is taken";
    EXPECT_TRUE(balls.PullKickBallFromBalls());
}

struct Drums : Staging {
    Ref<DrumReelsController> drums;

    void SetUp() override {
        Staging::SetUp();
        std::string reels;
        for (const char* reel : {"Units", "Tens", "Hundreds"}) {
            reels += Format("<Object name='{0}'><DrumReelComponent reelObj='Strip'/><Object name='Strip' rect='72x1100'>", reel);
            // Eleven digits of 100 each fill the strip of 1100. The 0 stands at both ends, so a
            // reel can roll on from 9 to 0 without a visible jump.
            for (int digit = 0; digit <= 10; ++digit) reels += Format("<Object name='{0}' rect='top 100 {1}'/>", digit % 10, digit * 100);
            reels += "</Object></Object>";
        }
        drums = NewObject("Top")->Attach(MakeTree(ReadLayout("<Object name='Drums'><DrumReelsController reels='Units; Tens; Hundreds'/>" + reels + "</Object>")))->Get<DrumReelsController>();
        Frames(1);
    }

    // What stands in the windows.
    int shown() const {
        int number = 0;
        for (const char* reel : {"Hundreds", "Tens", "Units"}) {
            // The strip is placed by its middle, so the digit at its top shows at y = -500. Adding
            // 500 gives the way rolled, 100 a digit; place 10 is the second 0, hence the remainder
            // below.
            const float way = drums->Owner()->Find(std::string(reel) + "/Strip")->Place().Position().y + 500;
            number = number * 10 + int(std::lround(way / 100)) % 10;
        }
        return number;
    }
};

TEST_F(Drums, ShowNumbersAtOnceOrOneAfterTheOther) {
    drums->Play(407, 0, DrumPlayType::None);
    EXPECT_EQ(shown(), 407);
    EXPECT_FALSE(drums->IsPlaying());

    drums->Play(85, 2, DrumPlayType::Spin);
    // 64 frames make a second, and two more leave room for the start. The two seconds are shared
    // by the reels, so after the first one just the units need to stand.
    Frames(64 + 2);
    EXPECT_EQ(shown() % 10, 5) << "the units stop first";
    EXPECT_TRUE(drums->IsPlaying());
    Frames(64 + 2);
    EXPECT_EQ(shown(), 85);
    EXPECT_FALSE(drums->IsPlaying());

    drums->Play(185, 1, DrumPlayType::Step);
    Frames(32);
    // Half of the second has gone, so the count is midway from 85 to 185.
    EXPECT_NEAR(shown(), 135, 3);
    Frames(32 + 2);
    EXPECT_EQ(shown(), 185);
    EXPECT_FALSE(drums->IsPlaying()) << "a hundred steps take no longer than asked for";
}

}    // namespace
