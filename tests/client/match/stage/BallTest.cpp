// The ball, as messages and footballers move it.
#include "client/match/playback/common/BallPlayback.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchPlaybackManager.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/model3d/stage/GoalNetComponent.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::playback;

namespace {

// Moves a BallPlayback through kicks, dribbles, owners and anchors, and checks the clamps for goal
// net and boards. Small doubles record what the playback asks of anchors and players. Orders are
// queued with a time and take effect when BallTest::At brings the ball and its timeline to that
// moment, after which the object's world position is read. Shot adds a real goal net and runs the
// same kick at several frame rates. The clamp tests call the functions directly and need no
// fixture.
struct Hand : IBallAnchor {
    Vec3 place;
    bool enable = true;
    int asked = 0, refusals = 0;
    bool Enable() const override { return enable; }
    // Counts each call and gives in once the refusals are used up: with 3 refusals the fourth call
    // is the first to succeed.
    bool Seek(double) override { return ++asked > refusals; }
    Vec3 Pos() const override { return place; }
    Quaternion Rot() const override { return {}; }
};

struct Owner : PlayerController {
    BallController* ball = nullptr;
    void SetBallCtrl(BallController* now) override { ball = now; }
};

// The side of the id is ignored and No indexes the array directly, so tests may use numbers 0 to
// 2.
struct Man : MatchPlaybackManager {
    std::array<Owner, 3> players;
    PlayerController* GetPlayerCtrl(PlayerID id) override { return &players[std::size_t(id.No)]; }
};

struct BallTest : InWorld {
    TaskScheduler timeline;
    Man man;
    Ref<Object> object = NewObject("ball");
    BallPlayback ball{timeline, man, object};
    // The members, ball among them, are built before this body runs. Stats has to exist because a
    // change of owner is recorded there.
    BallTest() {
        MatchEventMan::Init();
        MatchCommon::Init();
        MatchCommon::Common().Stats = std::make_shared<stats::MatchStats>();
    }
    ~BallTest() override {
        MatchCommon::Quit();
        MatchEventMan::Quit();
    }
    Vec3 At(double time) {
        // Both get the absolute time, not a step, and the ball goes first so that the position
        // read afterwards includes what the timeline did.
        ball.Update(time);
        timeline.Update(time);
        return object->Place().WorldPosition();
    }
    void FollowAI(std::vector<Vec3> places, double begin = 0) {
        // Places are a thirtieth of a second apart, so a moment 1/60 after the first lies halfway
        // between two of them.
        for (std::size_t i = 0; i < places.size(); i++) ball.SetAITarget(begin + double(i) / 30, places[i], {});
    }
};

void ExpectNear(Vec3 a, Vec3 b, float most = 0.01F) { EXPECT_LT((a - b).Length(), most) << a.x << " " << a.y << " " << a.z; }

TEST_F(BallTest, AKickedBallFollowsTheMatchAIUntilSomebodyTakesIt) {
    ball.SetPosition(0, {1, 0, 1}, {});
    ball.Kick(0.1, 1.1, {11, 0, 1}, BallOrbit::Grounder);
    ball.SetBallFree(0.1);
    FollowAI({{5, 1, 1}, {6, 1, 1}}, 0.5);
    // The kick hasn't begun yet. The ball was set down at height 0 but rests at 0.11.
    ExpectNear(At(0.05), {1, 0.11F, 1});
    // The kick would last until 1.1, but the AI's places take over from 0.5: halfway from x 5 to x
    // 6 is 5.5.
    ExpectNear(At(0.5 + 1 / 60.0), {5.5F, 1, 1}, 0.05F);
    ball.SetBallOwner(0.6, {defines::Side::Home, 1});
    At(0.65);
    EXPECT_EQ(man.players[1].ball, &ball);
    EXPECT_EQ(MatchCommon::Common().Stats->BallPlayer, (PlayerID{defines::Side::Home, 1}));
    const auto hand = std::make_shared<Hand>();
    hand->place = {3, 1, 4};
    hand->refusals = 3;
    ball.SetAnchor(hand);
    ExpectNear(At(0.7), {3, 1, 4});
    // Three refusals and one success within a single update: the playback keeps asking until the
    // anchor can be used.
    EXPECT_EQ(hand->asked, 4);
    // A disabled anchor stays attached; the ball just has to remain above the ground. Setting it
    // free is what drops both anchor and owner.
    hand->enable = false;
    EXPECT_GT(At(0.9).y, 0);
    EXPECT_TRUE(ball.GetBall().IsAnchored());
    ball.SetBallFree(1);
    At(1.1);
    EXPECT_FALSE(man.players[1].ball);
    EXPECT_FALSE(ball.GetBall().IsAnchored());
}

TEST_F(BallTest, DribblersDontTouchABallThatIsKicked) {
    int moves = 0;
    const auto heard = MatchEventMan::GetInstance()->OnBallMoveTypeChanged.Listen([&](BallMoveType type) { moves += type == BallMoveType::Dribble; });
    ball.Kick(0.1, 2, {20, 0, 0}, BallOrbit::Fly);
    // This falls inside the kick, which lasts from 0.1 to 2, and must not be announced as a
    // dribble. The second one counts because an owner has taken the ball at 1.3.
    ball.Dribble(1, 1.5, {1, 0, 0}, BallOrbit::Grounder);
    At(1.2);
    EXPECT_EQ(moves, 0);
    ball.SetBallOwner(1.3, {defines::Side::Home, 0});
    ball.Dribble(1.4, 1.9, {12, 0, 0}, BallOrbit::Grounder);
    At(1.9);
    EXPECT_EQ(moves, 1);
    ExpectNear(At(1.9001), {12, 0.11F, 0}, 0.3F);
}

TEST(GoalNet, TheBallStaysOnItsSide) {
    // isInside tells which side of the net the ball belongs to, and the position before tells
    // which face it came through. From behind it is held at x -54.13, from the side at z -3.47,
    // from above at y 2.23. The last two rows are beside and in front of the goal and pass
    // unchanged.
    const struct { Vec3 pos, before; bool isInside; Vec3 expected; } CASES[] = {
        {{56, 1, 0}, {54, 1, 0}, true, {55.13F, 1, 0}},      {{-53, 5, 6}, {-52, 1, 0}, true, {-53, 2.93F, 4.17F}},
        {{53, 1, 0}, {52, 1, 0}, false, {52.52F, 1, 0}},     {{-53, 1, 0}, {-55, 1, 0}, false, {-54.13F, 1, 0}},
        {{53, 1, -3}, {53, 1, -4}, false, {53, 1, -3.47F}},  {{53, 2, 0}, {53, 3, 0}, false, {53, 2.23F, 0}},
        {{53, 1, 5}, {52, 1, 5}, false, {53, 1, 5}},         {{50, 1, 0}, {49, 1, 0}, false, {50, 1, 0}}};
    for (auto& [pos, before, isInside, expected] : CASES) ExpectNear(ClampToGoalNet(pos, before, isInside), expected);
}

// A low one rolls back from them, however far the match AI has it; a high one flies over them into the crowd. Also if it's played fast.
TEST(Boards, StopABallThatRollsOut) {
    for (const float step : {0.25F, 1.25F}) {
        const auto end = [&](float before, float behind) {         // its heights
            Vec3 ball(0, before, 37);
            // The position fed in keeps rolling outwards whatever the clamp says, while each
            // result becomes the next call's position before. From z 41 on the height switches to
            // the other one.
            for (float z = 37; z < 46; z += step) ball = ClampToBoards({0, z < 41 ? before : behind, z}, ball);
            return ball.z;
        };
        for (const float behind : {0.11F, 2.F}) EXPECT_NEAR(end(0.11F, behind), 36, 1) << step;
        // Both strides end at z 45.75, so anything above 45 means that the ball was let through,
        // even though it is low behind the boards.
        EXPECT_GT(end(2, 0.11F), 45) << step;
    }
    ExpectNear(ClampToBoards({-57.8F, 0.5F, 10}, {-56, 0.5F, 10}), {-56.5F, 0.5F, 10}, 0.1F);
}

struct Shot : BallTest, testing::WithParamInterface<double> {};
INSTANTIATE_TEST_SUITE_P(PicturesASecond, Shot, testing::Values(25, 60, 144));

TEST_P(Shot, EndsInTheNet) {
    const double frame = 1 / GetParam();
    const auto root = MatchCommon::Common().RootTransform = NewObject("root");
    object->SetParent(root, Keep::WORLD);
    const auto net = NewObject("stadium", root)->Add<model3d::GoalNetComponent>();
    net->SetBall(object);
    ball.AttachGoalNet(net);
    ball.SetGoalNetHitDirection(0, true);
    ball.Kick(0.1, 0.6, {-60, 1, 1}, BallOrbit::Fly);
    // The AI has the ball at x -49 and then at -55. At 0.2 it is switched off, and from there on
    // the net has to stop the ball.
    for (const double time : {0.1, 0.3}) ball.SetAITarget(time, {-46 - float(time) * 30, 1, 0}, {-30, 0, 0});
    At(0.2);
    ball.SetAITargetEnable(false);
    ball.SetGoalNetHitEnable(true);
    float farthest = 0;
    for (double time = 0.2; time < 4; time += frame) {
        // The clock is moved by hand and before the frame, so that the world and the ball are
        // updated at a matching time.
        MatchTime::time += frame;
        world.Frame(frame);
        // This goal lies at negative x, so the farthest point is the smallest.
        farthest = std::min(farthest, At(time).x);
    }
    EXPECT_LT(farthest, -53.5F);
    // The kick aims at x -60, so passing this limit would mean that the ball went through the net.
    EXPECT_GT(farthest, -55.2F);
    const Vec3 end = At(4);
    EXPECT_NEAR(end.x, -54.7F, 0.2F) << "as deep in it, however many pictures there are";
    EXPECT_LT(end.y, 0.3F);
}

}    // namespace
