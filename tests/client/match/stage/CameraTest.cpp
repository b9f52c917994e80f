// Where the camera of a match stands, and what it looks at.
#include "client/match/playback/common/CameraController.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "engine/asset/Resources.h"
#include "engine/render/Camera.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::camera;

namespace {

// Places a ball, lets a MatchCameraMan follow it and checks where it stands and looks. The fixture
// fills the shared MatchCommon with two cameras that differ in distance, makes home attack towards
// +x and starts with the near one. Tests move the ball, then call UpdateDelta, with ResetPosition
// before it when they want the final place at once instead of a smooth approach. One test loads
// the game's own cameras, and the last goes through a CameraController.
struct CameraTest : InWorld {
    Ref<Object> ball;
    std::optional<MatchCameraMan> man;

    CameraTest() {
        MatchEventMan::Init();
        MatchCommon::Init();
        const auto cameras = std::make_shared<Store>();
        MatchCommon::Common().CameraDB = cameras;
        MatchCommon::Common().RootTransform = NewObject("root");
        const auto add = [&](const char* id, float distance) {
            auto camera = std::make_shared<MatchCameraVerticalConfig>();
            camera->Distance = distance;
            cameras->Add(id, camera);
        };
        add("Near", 10);
        add("Far", 30);
        auto config = std::make_shared<MatchCameraManConfig>();
        config->Cameras = {"Near"};
        SideEx::SetOffenseDir(defines::MatchHalf::Second);
        TeamTargetEx::SetOurTeamSide(defines::Side::Home);
        // Built here and not as a plain member, because the cameras and the root have to be in
        // MatchCommon first.
        man.emplace(config, Ref<Camera>());
        man->SetLookAtTarget(ball = NewObject("ball"));
    }
    ~CameraTest() override {
        // The camera man goes before the shared state that it was set up with.
        man.reset();
        MatchCommon::Quit();
        MatchEventMan::Quit();
    }
    float DistanceNow() {
        man->ResetPosition();
        man->UpdateDelta(0.1);
        // Valid while the team attacks towards +x: the camera then has the smaller x, and the
        // difference is its distance.
        return man->LookAt().x - man->Position().x;
    }
};

TEST_F(CameraTest, StandsBehindTheBallAndKeepsPlayInThePicture) {
    ball->Place().SetPosition({20, 10, 3});
    man->UpdateDelta(0.1);
    // 20 less the near camera's distance of 10.
    EXPECT_EQ(man->Position().x, 10) << "our team attacks towards +x";
    EXPECT_LT(man->LookAt().y, 3) << "a high ball doesn't lift it to the stands";

    ball->Place().SetPosition({40, 0, 3});
    // Without a reset the camera is still on its way from 10 to 30, where it would stand for a
    // ball at 40.
    man->UpdateDelta(0.1);
    EXPECT_GT(man->Position().x, 10) << "it follows";
    EXPECT_LT(man->Position().x, 30) << "smoothly";
    SideEx::SetOffenseDir(defines::MatchHalf::First);
    man->ResetPosition();
    man->UpdateDelta(0);
    // In the first half home attacks the other way, so behind the ball is now 40 + 10.
    EXPECT_EQ(man->Position().x, 50);
}

TEST_F(CameraTest, FollowsAHighBallUpAndComesDownAgain) {
    const auto eye = NewObject("eye")->Add<Camera>();
    eye->IsOrthographic = false;
    MatchCameraMan seeing(nullptr, eye);
    seeing.SetLookAtTarget(ball);
    const auto heightAfter = [&](float ballHeight) {
        ball->Place().SetPosition({0, ballHeight, 0});
        // Two seconds at 60 frames each, time for the smooth movement to settle. The same camera
        // man is used for all three heights, so the last call starts from the raised view and
        // proves that it comes down.
        for (int frame = 0; frame < 120; ++frame) seeing.UpdateDelta(1 / 60.);
        return seeing.LookAt().y;
    };
    EXPECT_EQ(heightAfter(1), 0);
    EXPECT_GT(heightAfter(14), 1);
    // The ball has to be inside the picture's height, not merely followed part of the way.
    EXPECT_LT(eye->WorldToScreen(ball->Place().WorldPosition()).y, eye->Pixels().y);
    EXPECT_EQ(heightAfter(0), 0);
}

// The goal stays behind the ball, wherever that is.
TEST_F(CameraTest, MaySwingAroundTheGoal) {
    auto config = std::make_shared<MatchCameraVerticalConfig>();
    config->RoundMoving = true, config->RoundCenterOffset = 60, config->Side = 30;
    // MatchCommon gives out the store as const, so adding a camera needs the cast.
    std::const_pointer_cast<Store>(MatchCommon::Common().CameraDB)->Add("Swing", config);
    man->SetOverrideCamera("Swing");
    ball->Place().SetPosition({40, 0, 20});
    man->ResetPosition();
    man->UpdateDelta(0.1);
    // Both directions are compared along the ground, with the camera's height left out. A dot
    // product above 0.999 means that camera, ball and the point at x 60 are in line to within
    // about 2.6 degrees.
    const Vec3 toGoal = Unit(Vec3(60, 0, 0) - ball->Place().WorldPosition()), toBall = Unit(ball->Place().WorldPosition() - Vec3(man->Position().x, 0, man->Position().z));
    EXPECT_GT(Dot(toGoal, toBall), 0.999f);
    // The ball is now on the centre itself, where no direction to it can be worked out. The camera
    // has to fall back to straight behind, 60 - 10.
    ball->Place().SetPosition({60, 0, 0});
    man->ResetPosition();
    man->UpdateDelta(0.1);
    EXPECT_EQ(man->Position().x, 50) << "straight behind a ball at the centre";
}

// Also those of the other team, at the other goal.
TEST_F(CameraTest, StandsBehindWhoeverTakesAPenalty) {
    Resources::Open();
    const auto pack = Pack::Open(Resources::Folder() / "bundles/Android/qm/ma/mama");
    MatchCommon::Common().CameraDB = pack->Load<Store>("CameraDB");
    MatchCommon::Common().Stats = std::make_shared<stats::MatchStats>();
    man->SetOverrideCamera("PenaltyShootout");
    for (const auto side : {defines::Side::Home, defines::Side::Away, defines::Side::Home}) {
        // 1 or -1 along x; multiplying by it lets the same limits serve both goals.
        const float way = SideEx::OffenseDir(side).x;
        MatchCommon::Common().Stats->BallPlayer = {side, 9};
        // The penalty spot is 11 metres from the goal line. The camera has to be more than 4
        // metres behind it and look at the line, not at the ball.
        ball->Place().SetPosition({way * (GOAL_LINE - 11), 0, 0});
        man->ResetPosition();
        man->UpdateDelta(0.1);
        EXPECT_LT(man->Position().x * way, GOAL_LINE - 15);
        EXPECT_EQ(man->LookAt().x, GOAL_LINE * way);
        ball->Place().SetPosition({way * GOAL_LINE, 0, 2});
        const Vec3 before = man->Position();
        // No reset this time: the ball is already in the goal, and a camera that followed it would
        // have moved.
        man->UpdateDelta(0.1);
        EXPECT_EQ(man->Position(), before) << "and stays there";
    }
}

TEST_F(CameraTest, AnotherOneTakesItsPlaceForAWhile) {
    EXPECT_EQ(DistanceNow(), 10);
    man->SetOverrideCamera("Far");
    EXPECT_EQ(DistanceNow(), 30);
    man->SetOverrideCamera("Nowhere");
    // An unknown id leads to the configured camera at 10, not to the one at 30 that was in use
    // just before.
    EXPECT_EQ(DistanceNow(), 10) << "what doesn't exist leads back";
    man->SetOverrideCamera("Far");
    man->SetOverrideCamera("");
    EXPECT_EQ(DistanceNow(), 10);
}

TEST_F(CameraTest, WhoControlsItMayForbidOtherTargets) {
    playback::TaskScheduler scheduler;
    playback::CameraController controller(*man, scheduler);
    // With this off, the target set on the next line must not count: the ball is at 20, yet the
    // camera looks at 0.
    controller.EnableAutoTargeting = false;
    controller.SetLookAtTarget(ball);
    ball->Place().SetPosition({20, 0, 0});
    controller.Reset();
    controller.Update(1, nullptr);
    EXPECT_EQ(man->LookAt().x, 0) << "the ball as the match AI has it";
    // The override target is accepted although automatic targeting is still off.
    controller.SetOverrideCameraLookAtTarget(ball);
    controller.Reset();
    controller.Update(0.5, nullptr);
    EXPECT_EQ(man->LookAt().x, 20);
}

}    // namespace
