/*
 * Puts a ball into and around the goals and looks at how the nets give way. Put moves the ball and
 * runs one frame, after which the net's state and the meshes drawn in that frame are examined.
 * Both goals are drawn from matching points, so the net that wasn't hit serves as the shape at
 * rest for the other.
 */
#include "client/model3d/stage/GoalNetComponent.h"
#include "engine/model/DrawMesh.h"

using namespace model3d;

namespace {

struct GoalNetTest : testing::Test {
    // Declared before the objects, so it's there when they are made and is destroyed after them.
    World world;
    Ref<Object> ball = NewObject("ball");
    Ref<GoalNetComponent> net = NewObject("stadium")->Add<GoalNetComponent>();

    GoalNetTest() { net->SetBall(ball); }

    void Put(Vec3 place) {
        ball->Place().SetPosition(place);
        world.Frame(1 / 60.0);
    }
    // How far the net of one goal is from that of the other, at most.
    static float Bulge() {
        const auto &first = MeshesOfFrame()[0].mesh->Data().points, &second = MeshesOfFrame()[1].mesh->Data().points;
        float most = 0;
        // Points are compared by index, which works only because both meshes list them in the same
        // order.
        for (std::size_t i = 0; i < first.size(); ++i) most = std::max(most, (first[i].at - second[i].at).Length());
        return most;
    }
};

TEST_F(GoalNetTest, ShotsIntoEachCornerBulgeTheNetOfThatGoalUntilItRests) {
    for (const float side : {1.f, -1.f})
        for (const Vec3 corner : {Vec3(54.9f, 0.3f, 3), Vec3(54.9f, 0.3f, -3), Vec3(54.2f, 2, 3), Vec3(54.2f, 2, -3)}) {
            net->InToOut = true;
            Put({corner.x * side, corner.y, corner.z});
            EXPECT_FALSE(net->IsStable());
            EXPECT_GT(Bulge(), 0.2f) << corner.x * side << " " << corner.y;
            // With the ball away from the goal the net can swing back. It gets 120 frames, two
            // seconds, to do so.
            ball->Place().SetPosition({});
            for (int frame = 0; frame < 120 && !net->IsStable(); ++frame) world.Frame(1 / 60.0);
            EXPECT_TRUE(net->IsStable());
            // Exactly 0: a net that calls itself stable has returned fully to its shape, so no
            // small dents add up from shot to shot.
            EXPECT_EQ(Bulge(), 0);
        }
}

// As far out as it gets, and it lies there while the goal is seen again.
TEST_F(GoalNetTest, ABallOnTheGroundLiesWithinTheNet) {
    net->InToOut = true;
    // The ball is put there anew in each frame for a second, so the net is pressed steadily and
    // not just struck once.
    for (int frame = 0; frame < 60; ++frame) Put({55.13f, 0.11f, 1});
    int behind = 0;
    for (const auto& point : MeshesOfFrame()[0].mesh->Data().points) {
        if (point.at.y > 0.2f || std::abs(point.at.z - 1) > 0.2f || point.at.x < 53) continue;
        // 55.13 plus 0.11, the height at which the ball's centre lies on the ground: the net must
        // be behind its far edge, not only behind its centre.
        EXPECT_GT(point.at.x, 55.24f);
        ++behind;
    }
    // Without this the test would pass if no point of the net came near the ball.
    EXPECT_GT(behind, 0);
}

// Where its back meets its side, too.
TEST_F(GoalNetTest, ABallDoesntRollOutThroughItsCorners) {
    net->InToOut = true;
    for (const float side : {1.f, -1.f}) {
        const Vec3 place{54.9f, 0.11f, 4 * side};
        for (int frame = 0; frame < 60; ++frame) Put(place);
        // Measures along the diagonal out of the corner, as the ball could escape through the
        // back, the side or the seam between them.
        const auto outwards = [&](Vec3 at) { return (at.x + at.z * side) / std::sqrt(2.f); };
        float farthest = 0;
        for (const auto& point : MeshesOfFrame()[0].mesh->Data().points) if (point.at.y < 0.2f) farthest = std::max(farthest, outwards(point.at));
        EXPECT_GT(farthest, outwards(place) + 0.11f);
    }
}

TEST_F(GoalNetTest, StaysStillWithoutABallInIt) {
    // In front of the goal, far away, above the net and behind it.
    for (const Vec3 place : {Vec3(51.9f, 0.5f, 0), Vec3(60, 0.5f, 6.1f), Vec3(53.5f, 3.4f, 0), Vec3(56, 0.2f, 0)}) {
        Put(place);
        EXPECT_TRUE(net->IsStable()) << place.x << " " << place.y;
    }
    net->InToOut = true;
    net->SetEnable(false);
    Put({54.9f, 0.3f, 0});
    // A net that is switched off ignores even a ball lying in it.
    EXPECT_TRUE(net->IsStable());
    net->SetEnable(true);
    Put({54.9f, 0.3f, 0});
    EXPECT_FALSE(net->IsStable());
    // Brings the net to rest without any frames passing.
    net->WaitStable();
    EXPECT_TRUE(net->IsStable());
    Put({54.9f, 0.3f, 0});
    ball->SetActive(false);
    Put({54.9f, 0.3f, 0});
    EXPECT_TRUE(net->IsStable()) << "while a goal is celebrated it hangs still";
}

}    // namespace
