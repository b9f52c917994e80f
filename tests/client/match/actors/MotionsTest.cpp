/*
 * Checks how motions are chosen, stored, chained and classified, with clips made in code whose
 * results can be worked out by hand. A selector runs a record of 16-bit words to get a clip's id.
 * The table turns each row into a plain and a mirrored clip, and AnimInfo joins clips into one
 * motion with a common time. Clips run at 30 frames a second, so frame 15 is at 0.5 s.
 */
#include "client/match/playback/actors/Footballer.h"
#include "tests/client/match/actors/MadeUpMotions.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::playback;
using namespace match::playback::behavior;

namespace {

struct Program : InWorld {};

TEST_F(Program, ChoosesByTheNumbersOfARecord) {
    Util::SetRndSeed(1);
    KickParameters kick;                           // parameter 3 is the next speed, 9 the range
    // Each case is a record, the next speed, and the id that must come out. A word 0x5123 answers
    // with its lower twelve bits, 0x123, while 0x4000 answers with the whole word after it, which
    // allows ids up to 0xFFFF. The longer records lead to one of the 0x5 words at their end.
    struct { std::vector<std::uint16_t> words; int speed; int id; } cases[]{
        {{0x5123}, 0, 0x123}, {{0x4000, 0xFFFF}, 0, 0xFFFF}, {{0x2000}, 0, 0}, {{0x0000}, 0, 0}, {{0xB000}, 0, 0},
        {{0x6003, 4, 0x5001, 0x5002, 0x5003}, 1, 1}, {{0x6003, 4, 0x5001, 0x5002, 0x5003}, 0, 3},
        {{0x7003, 3, 0x5001, 0x5002}, 1, 2}, {{0x7003, 3, 0x5001, 0x5002}, 0, 1},
        {{0x8003, 2, 0xFFFF, 7, 0xFFFF, 8, 8, 0x5001, 0x5002}, -1, 1}, {{0x8003, 0, 3, 0x5005}, 4, 5},
        {{0x9003, 1, 2, 7, 8, 9, 0, 0x5001, 0x5002, 0x5003}, 2, 2}, {{0x9003, 1, 2, 7, 8, 9, 0, 0x5001, 0x5002, 0x5003}, 3, 3},
        {{0x9003, 0, 0xFFFF, 4, 0x5006}, 0, 6}, {{0xA001, 9}, 0, 9}, {{0x1000, 3, 0, 0x5004}, 0, 4}, {{0x3000, 0, 3, 0x5004}, 0, 4}};
    for (auto& [words, speed, id] : cases) {
        MatchPlaybackPlayerBehaviorSelector program;
        program.m_data = words;
        kick.SetNextSpeed(speed);
        EXPECT_EQ(program.SelectAnimation(kick, Util::RndType::Motion), id) << &words - &cases[0].words;
    }
    // None of these leads to an answer. The empty one has no first word, and {0x1000, 9} points
    // past its end, where {0x1000, 3, 0, 0x5004} above led to word 3. They must throw, not read
    // on.
    for (auto& words : std::vector<std::vector<std::uint16_t>>{{}, {0x1000, 9}, {0x3000, 1, 0}, {0x600C, 2, 0x5001}}) {
        MatchPlaybackPlayerBehaviorSelector broken;
        broken.m_data = words;
        EXPECT_THROW(broken.SelectAnimation(kick, Util::RndType::Motion), std::out_of_range);
    }
}

struct Table : InWorld {};

TEST_F(Table, EachClipIsThereTwiceAndKnowsItsWay) {
    // Three rows make six clips: row n is at 2n, its mirror image at 2n + 1. Row 0 is missing, so
    // its mirror image at 1 is the first idle clip, row 1 at 2. Number 6 is already past the end.
    const PlayerAnimationDBCore table(tableOf({{nullptr, 0}, {clip(20, 10, {5}, {}, 0.1F), 0x153}, {clip(30, 0, {}, {}), IDLE}}));
    EXPECT_EQ(&table.Get(1), &table.Get(2)) << "standing stands for what is missing";
    EXPECT_THROW(table.Get(6), std::out_of_range);
    EXPECT_TRUE(table.GetMotion(-1).Anims.empty());

    const auto &plain = table.Get(2), &mirrored = table.Get(3);
    EXPECT_TRUE(plain.IsLoop && plain.IsIdle && plain.IsMoving);
    EXPECT_EQ(plain.PostSpeed, 1);
    EXPECT_EQ(plain.PrevSpeed, 2);
    // Half a frame, 1/60 s, gives half of the 0.1 m, so places between frames are interpolated.
    // Times outside the clip are held at its ends: 9 s gives 20 frames of 0.1 m, though the clip
    // is a loop.
    struct { float seconds, x; } places[]{{-1, 0}, {0, 0}, {1 / 60.F, 0.05F}, {5 / 30.F, 0.5F}, {9, 2}};
    for (auto [seconds, x] : places) {
        EXPECT_NEAR(plain.RootMotion(seconds).x, x, 1e-4) << seconds;
        EXPECT_NEAR(mirrored.RootMotion(seconds).x, -x, 1e-4) << seconds;
    }
    // This is the hand's place from the root. The 0.5 m travelled by frame 5 are not in it.
    EXPECT_NEAR(plain.HitInfoCoordinates(0).x, -0.5F, 1e-4);
    EXPECT_NEAR(mirrored.HitInfoCoordinates(0).x, 0.5F, 1e-4) << "with the other hand";
}

TEST_F(Table, ChainsArePlannedWithAsOneMotion) {
    // In a chain a clip lasts until its blend starts: 15 frames are 0.5 s and 12 are 0.4 s,
    // together 0.9 s.
    const PlayerAnimationInfo first(clip(20, 15, {9}, {3, 12}), MOVING | LOOP, false, bones()), second(clip(20, 12, {3, 6}, {6}), MOVING, false, bones());
    AnimInfo chain(first);
    chain.Push(second);
    EXPECT_NEAR(chain.BlendTime, 0.9F, 1e-5);
    EXPECT_TRUE(chain.IsMoving && !chain.IsLoop);
    EXPECT_EQ(chain.HitInfoCount(), 3);
    // Times in the second clip are moved by 0.5 s, so its hit at frame 3 comes at 0.6. An index
    // past the last one gives the chain's end, 0.9.
    const float hits[]{0.3F, 0.6F, 0.7F, 0.9F}, cancels[]{0.1F, 0.4F, 0.7F, 0.9F};
    for (int i = 0; i < 4; i++) {
        EXPECT_NEAR(chain.HitInfoStartTime(i), hits[i], 1e-5) << i;
        EXPECT_NEAR(chain.CancelFrameTime(i), cancels[i], 1e-5) << i;
    }
    // The first clip gives its 1.5 m, and 0.2 s of the second another 0.6 m. Later the way stops
    // at 1.5 + 1.2 m, where the second one's blend starts, not at its last frame.
    EXPECT_NEAR(chain.RootMotion(0.7F).z, 2.1F, 1e-4);
    EXPECT_NEAR(chain.RootMotion(2).z, 2.7F, 1e-4);
    // Cut at hit 0, the motion ends at frame 9, and that hit is no longer counted.
    const AnimInfo cut(first, 0);
    EXPECT_NEAR(cut.BlendTime, 0.3F, 1e-5);
    EXPECT_EQ(cut.HitInfoCount(), 0);
    EXPECT_FALSE(chain.IsSameAnims(AnimInfo(first)));
}

TEST_F(Table, ClassesOfSpeedsHeightsAndDirections) {
    // A class includes its upper bound: 7.5 is still 4, 7.51 is 5. What is below or above all
    // bounds falls into the first or last class.
    struct { float speed; int speedClass; } speeds[]{{0.1F, 0}, {0.11F, 1}, {1.35F, 1}, {2.4F, 2}, {7.5F, 4}, {7.51F, 5}, {-3, 0}, {INFINITY, 5}};
    for (auto [speed, speedClass] : speeds) EXPECT_EQ(Velocity2Speed(speed), speedClass) << speed;
    // Eight directions, counted to the right from straight ahead. Angles wrap, so -90 is 6 and 359
    // is 0 again.
    struct { float degrees; int dir; } dirs[]{{0, 0}, {22.9F, 0}, {23, 1}, {90, 2}, {180, 4}, {-90, 6}, {-22.9F, 0}, {-23, 7}, {359, 0}, {-359, 0}};
    for (auto [degrees, dir] : dirs) EXPECT_EQ(AngleToDir(degrees), dir) << degrees;
    struct { float metres; int height; } heights[]{{-1, 0}, {0.32F, 0}, {0.34F, 1}, {2.1F, 9}, {5, 9}};
    for (auto [metres, height] : heights) EXPECT_EQ(Height2Y(metres), height) << metres;
}

}    // namespace
