// How penalties and replays are filmed, with the cameras that the packer makes from content/.
#include "client/match/playback/stage/ReplayCameras.h"

#include "client/match/engine/AIMessageQueue.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/common/CameraController.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/MatchCameraMan.h"
#include "engine/asset/Bundles.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "tests/engine/InWorld.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;

namespace {

// Fixture with the packed camera tables and a made-up match. Tests move the ball and the players
// by hand, let a camera take a step, and then ask where points of the world lie in its picture.
// Members are initialised in the order of their declaration: the ball is looked up in the shared
// statistics, so whatever sets those up has to stand above it.
struct Cameras : InWorld {
    MadeUpMatch match;
    playback::aiparser::AIMessageQueue queue;
    std::shared_ptr<Pack> tables = Bundles::Find("qm/ma/mama");
    MatchCommon& common = MatchCommon::Common();
    Ref<Object> ball = common.Stats->FindNamedObject("ball");

    Cameras() {
        // The playback holds on to the fixture's queue, and the shared camera table set here is
        // what a camera man finds unless a test replaces it before making one.
        common.PlaybackManager = std::make_shared<playback::MatchPlayback>(queue);
        common.CameraDB = tables->Load<Store>("CameraDB");
    }
    auto ManConfig() const { return tables->Load<Store>("CameraMan")->Find<camera::MatchCameraManConfig>("CameraMan"); }
    // Where it is in the picture, whose width and height are 1.
    Vec3 Seen(Vec3 point) const {
        // Pixels become shares of the picture: 960, 540 in one of 1920 by 1080 gives 0.5, 0.5. The
        // depth in z is kept as it is, for IsSeen needs it.
        const Vec3 seen = common.Camera->WorldToScreen(point);
        const Vec2 picture = common.Camera->Pixels();
        return {seen.x / picture.x, seen.y / picture.y, seen.z};
    }
    // Between two heights of it.
    bool IsSeen(Vec3 point, float low = 0, float high = 1) const {
        // A depth of zero or less is behind the camera, where a point could still get coordinates
        // within the picture. Heights grow upwards, so low keeps clear of what covers the bottom
        // and high of what covers the top.
        const Vec3 seen = Seen(point);
        return seen.z > 0 && seen.x > 0 && seen.x < 1 && seen.y > low && seen.y < high;
    }
    auto Make(const std::string& id) { return stage::CreateReplayCamera(tables->Load<Store>("StageDB")->Find<stage::MatchStageReplayCameraConfig>(id)); }
};

// Near the camera or far away, a step beyond the line or alone before the goal.
TEST_F(Cameras, OfReplaysShowWhoWasOffsideWithTheLine) {
    auto& stats = *common.Stats;
    stats.OffsidePlayer = {defines::Side::Home, 9};
    // The test moves this bone and not the player himself, so the camera has to go by where the
    // body is.
    const auto player = stats.FindPlayer(stats.OffsidePlayer), root = NewObject("root_main", player);
    const auto camera = Make("OffsideLine");
    ASSERT_TRUE(camera);
    for (const float z : {-30.F, 0.F, 31.F})
        for (const float beyond : {-0.5F, -4.F, -15.F}) {
            // The line stays at 0 and he is beyond it on the negative side, from half a step to 15
            // away, at both touchlines and in the middle.
            stats.OffsideLineX = 0, stats.OffsidePosZ = z;
            root->Place().SetWorldPosition({beyond, 0, z});
            // The event is told anew for each place, after line and body are set. Two seconds in
            // steps of 1/60 then give the camera time to settle before the picture is judged once.
            MatchEventMan::GetInstance()->InvokeReplayOffsideKick();
            for (double passed = 0; passed < 2; passed += 1 / 60.) camera->UpdateDelta(1 / 60., {});
            // The line at his height of the pitch, his feet and the top of his head.
            for (const Vec3 point : {Vec3(0, 0, z), Vec3(beyond, 0, z), Vec3(beyond, 1.8F, z)}) {
                EXPECT_TRUE(IsSeen(point)) << z << ", " << beyond << ": " << Seen(point).x << " " << Seen(point).y;
            }
        }
}

// From beside the goal an attack that begins at the halfway line, from beside the pitch a pass on its other half.
TEST_F(Cameras, OfReplaysSeePlayersAlsoFarAway) {
    // The number is the least share of the picture's height that somebody 1.8 tall has to fill:
    // 0.08 of 1080 pixels is about 86.
    for (const auto& [id, part] : {std::pair("GoalHigh", 0.08F), {"OffsideLine", 0.06F}}) {
        const auto camera = Make(id);
        for (const Vec3 at : {Vec3(-20, 0, 0), Vec3(20, 0, -25), Vec3(50, 0, 0)}) {
            ball->Place().SetWorldPosition(at);
            camera->UpdateDelta(0.1, {});
            // Head less feet, both at the ball's place, gives his size in the picture.
            EXPECT_GT(Seen(at + Vec3(0, 1.8F, 0)).y - Seen(at).y, part) << id << " " << at.x;
        }
    }
}

TEST_F(Cameras, OfReplaysFollowAHighBall) {
    for (const auto* id : {"GoalSide", "GoalBehind", "GoalHigh", "OffsideLine"}) {
        const auto camera = Make(id);
        // The ball rises while it comes in from the corner. The camera is kept between the places,
        // so it has to follow and not merely start well.
        for (const Vec3 at : {Vec3(52, 0, 33), Vec3(50, 5, 24), Vec3(46, 7, 14)}) {
            ball->Place().SetWorldPosition(at);
            camera->UpdateDelta(0.1, {});
            // Only the upper edge and the depth are asked for: a ball that leaves at a side or at
            // the bottom doesn't fail here.
            EXPECT_TRUE(Seen(at).z > 0 && Seen(at).y < 1) << id << " " << at.y;
        }
    }
}

// A long cross from the corner: the camera doesn't lose the pitch over it.
TEST_F(Cameras, OfGoalReplaysSeeWhoeverWaitsBelowTheBall) {
    const auto camera = Make("GoalSide");
    for (const float height : {0.F, 4.F, 8.F}) {
        // The ball rises straight up at one place while the point looked for stays near the
        // ground, 4 away from it. A camera that only tilted after the ball would lose that point
        // at a height of 8.
        ball->Place().SetWorldPosition({47, height, 14});
        camera->UpdateDelta(0.1, {});
        constexpr float WORDS = 0.22F;
        EXPECT_TRUE(IsSeen({47, 1, 10}, WORDS)) << height << ": " << Seen({47, 1, 10}).y;
    }
}

// Whoever takes it, and what it threatens: the box, or the wall and our keeper.
TEST_F(Cameras, ShowWhatCornersAndTheOtherTeamsFreeKicksThreaten) {
    camera::MatchCameraMan man(ManConfig(), common.Camera);
    man.SetLookAtTarget(ball);
    common.Stats->BallPlayer = {defines::Side::Away, 9};
    // The sign of our own goal's x, opposite to our attack: if we attack towards positive x it's
    // -1, and the goal below lies at -GOAL_LINE.
    const float ours = -SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our)).x;
    const Vec3 goal(ours * GOAL_LINE, 1, 0), spot(ours * (GOAL_LINE - 11), 1, 0);
    // The same spot before the other goal, for corners at that end.
    const Vec3 theirSpot(-spot.x, spot.y, 0);
    struct Kick { CSDEF::MATCH::SETPLAY cause; Vec3 ball, threatened; };
    // Corners from both sides at both ends, then free kicks towards our goal from the middle and
    // from one side.
    for (const auto& [cause, from, threatened] : {Kick{CSDEF::MATCH::SETPLAY::CK, {ours * 52, 0, 33}, spot}, {CSDEF::MATCH::SETPLAY::CK, {ours * 52, 0, -33}, spot},
                                                  {CSDEF::MATCH::SETPLAY::CK, {ours * -52, 0, 33}, theirSpot}, {CSDEF::MATCH::SETPLAY::CK, {ours * -52, 0, -33}, theirSpot},
                                                  {CSDEF::MATCH::SETPLAY::FK_DIRECT, {ours * 30, 0, 0}, goal}, {CSDEF::MATCH::SETPLAY::FK_DIRECT, {ours * 35, 0, -20}, goal}}) {
        ball->Place().SetWorldPosition(from);
        // The product is positive where the threatened place is at our end, and then Away takes
        // the kick. Otherwise Home does. It has to be set before the event, which passes the
        // player on.
        common.Stats->BallPlayer.Side = threatened.x * ours > 0 ? defines::Side::Away : defines::Side::Home;
        MatchEventMan::GetInstance()->InvokeSetplayStarted(common.Stats->BallPlayer, cause);
        // The player may choose any of these cameras, so the rule has to hold for all of them.
        for (int chosen = 0; chosen < man.Count(); chosen++) {
            man.SetController(chosen);
            // After the reset a single step of 0.1 follows, so the view has to be right at once
            // and not only after gliding there.
            man.ResetPosition();
            man.UpdateDelta(0.1);
            EXPECT_GT(man.Position().y, 11) << "above the crowd";
            // Both ends of the threat have to fit into one picture, between the buttons at the
            // bottom and the score at the top.
            for (const Vec3 point : {from, threatened}) {
                constexpr float BUTTONS = 0.2F, SCORE = 0.88F;
                EXPECT_TRUE(IsSeen(point, BUTTONS, SCORE)) << from.x << ", " << from.z << ": " << Seen(point).x << " " << Seen(point).y;
            }
        }
    }
}

TEST_F(Cameras, SeeWhoeverTakesOurKicksBelowTheWordsThatTellOfThem) {
    common.PlaybackManager->CreateCamera(ManConfig(), common.Camera);
    match.Show("SetplayCamera");
    const PlayerID kicker = common.Stats->BallPlayer = {TeamTargetEx::GetSide(defines::TeamTarget::Our), 9};
    // The places below are written for an attack towards positive x, and this sign turns them
    // round if our side attacks the other way.
    const float way = SideEx::OffenseDir(kicker.Side).x;
    using enum CSDEF::MATCH::SETPLAY;
    struct Kick { CSDEF::MATCH::SETPLAY cause; const char* words; Vec3 ball; };
    for (const auto& [cause, words, from] : {Kick{CK, "CutInCornerKick", {52, 0, 33.5F}}, {CK, "CutInCornerKick", {52, 0, -33.5F}}, {FK_DIRECT, "CutInFreeKick", {28, 0, 4}},
                                             {FK_INDIRECT, "CutInFreeKick", {-20, 0, -25}}, {PK, "CutInPenaltyKick", {GOAL_LINE - 11, 0, 0}}}) {
        const Vec3 at(from.x * way, 0, from.z);
        // At a corner he stands at the ball, otherwise one step behind it against the attack. With
        // way -1 a ball at 28 lies at -28 and he stands at -27, farther from the goal.
        const float behind = cause == CK ? 0 : way;
        ball->Place().SetWorldPosition(at);
        common.Stats->FindPlayer(kicker)->Place().SetWorldPosition(at - Vec3(behind, 0, 0));
        MatchEventMan::GetInstance()->InvokeSetplayStarted(kicker, cause);
        // The target is set after the event and before the step, so that the step already looks at
        // the ball.
        common.PlaybackManager->GetCameraCtrl()->SetOverrideCameraLookAtTarget(ball);
        common.PlaybackManager->GetCameraCtrl()->UpdateDelta(0.1, nullptr);

        panel::MatchPanelMan::ShowCutIn(words);
        // The band needs some frames before its place on the screen can be measured.
        Frames(10);
        const auto band = FindObject("Band");
        ASSERT_TRUE(band);
        // The lower edge of the band as a share of the screen's height, the same measure that Seen
        // gives, so both can be compared.
        const float bottom = LocalToScreen(*band, {0, band->Place().Area().min.y}).y / Screen::Size().y;
        constexpr float BUTTONS = 0.2F;
        // Feet and head of the kicker both have to lie between the buttons and the band.
        for (const float height : {0.F, 1.8F}) EXPECT_TRUE(IsSeen(at + Vec3(-behind, height, 0), BUTTONS, bottom)) << words << " " << height << ": " << Seen(at + Vec3(-behind, height, 0)).y << " " << bottom;
    }
}

// What is far from our goal threatens nothing, also when a pass brings it nearer.
TEST_F(Cameras, FollowTheBallAfterAFreeKickFarAway) {
    camera::MatchCameraMan man(ManConfig(), common.Camera);
    man.SetLookAtTarget(ball);
    common.Stats->BallPlayer = {defines::Side::Away, 9};
    const float ours = -SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our)).x;
    // Puts the ball so far from the middle towards our goal, lets one frame pass and tells how
    // high it is in the picture. Each call moves the camera on, so the order of the calls matters.
    const auto height = [&](float x) {
        ball->Place().SetWorldPosition({ours * x, 0, 0});
        man.UpdateDelta(1 / 60.);
        return Seen(ball->Place().WorldPosition()).y;
    };
    const auto hub = MatchEventMan::GetInstance();
    hub->InvokeSetplayStarted(common.Stats->BallPlayer, CSDEF::MATCH::SETPLAY::FK_DIRECT);
    EXPECT_LT(height(5), 0.35F) << "below the words that tell of it";
    hub->InvokeInplayStarted(common.Stats->BallPlayer, CSDEF::MATCH::SETPLAY::FK_DIRECT);
    // A quarter of a unit a frame is 15 a second. All the way the ball has to stay between 0.2 and
    // 0.5 of the picture's height, so a sudden change to another view would show.
    for (float x = 5; x < 20; x += 0.25F) EXPECT_NEAR(height(x), 0.35F, 0.15F);

    // A skill that ends has had no camera of its own: the picture stays.
    const float before = height(20);
    // An empty camera ends an override that was never begun here, which must not start a change of
    // view.
    man.SetOverrideCamera({});
    EXPECT_NEAR(height(20), before, 0.03F);
}

// A clearance: who waits for it is below, not the sky above the stands.
TEST_F(Cameras, SeeTheGroundBelowAHighBall) {
    float least = 1;
    for (const float way : {-1.F, 1.F}) {
        // A new one for each direction, so that the second flight doesn't begin with the view in
        // which the first ended.
        camera::MatchCameraMan man(ManConfig(), common.Camera);
        man.SetLookAtTarget(ball);
        for (float time = 0; time < 3; time += 1 / 60.F) {
            // A flight of three seconds under a gravity of 9.8: at 1.5 seconds it's 4.9 * 1.5 *
            // 1.5, about 11 high, and it comes down 42 away.
            const Vec3 at(way * 14 * time, 4.9F * time * (3 - time), 0);
            ball->Place().SetWorldPosition(at);
            // Two players keep below the ball, so there is somebody on the ground whom the picture
            // has to include.
            for (const int no : {8, 9}) common.Stats->FindPlayer({defines::Side::Home, no})->Place().SetWorldPosition(CloneXZ(at, 0));
            man.UpdateDelta(1 / 60.);
            EXPECT_TRUE(IsSeen(at)) << way << ", " << time << ": " << Seen(at).y;
            // The lowest place of the ground point over both flights, held against the limit once
            // at the end.
            least = std::min(least, Seen(CloneXZ(at, 0)).y);
        }
    }
    EXPECT_GT(least, 0.15F);
}

TEST_F(Cameras, CanEnlargeTheirPictureAndKeepBelowAHeight) {
    const auto config = std::make_shared<camera::MatchCameraVerticalConfig>();
    // The wished height lies above the greatest one allowed, so the 9 expected below can only come
    // from the limit.
    config->Height = 12, config->MaxHeight = 9;
    const auto store = std::make_shared<Store>();
    store->Add("Low", config);
    // The table has to be replaced before the camera man is made, whose config names the camera
    // only by its id.
    common.CameraDB = store;
    const auto cameras = std::make_shared<camera::MatchCameraManConfig>();
    cameras->Cameras = {"Low"};
    camera::MatchCameraMan man(cameras, common.Camera);
    man.SetLookAtTarget(ball);
    man.UpdateDelta(0.1);
    EXPECT_EQ(man.Position().y, 9);
    const auto height = [&] { return Seen({0, 2, 0}).y - Seen({0, 0, 0}).y; };
    const float before = height();
    man.Zoom = 2;
    // No time passes, so the size may change through the zoom alone. Something that filled 0.1 of
    // the height then fills 0.2.
    man.UpdateDelta(0);
    EXPECT_NEAR(height(), 2 * before, 1e-4F);
}

// The ball has left the pitch, and with it the picture would be empty.
TEST_F(Cameras, TurnToWhoeverIsNearestOnceTheBallHasLeft) {
    const Vec3 place(0, 1, 0);
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; i++)
        if (const auto person = common.Stats->FindPlayer(PlayerID::OfIndex(i))) person->Place().SetWorldPosition({-50, 0, 0});
    // The others wait at x -50. From a ball at 30, 37 he is about 48 away and they about 88, so he
    // is the nearest although he isn't near.
    common.Stats->FindPlayer({defines::Side::Home, 9})->Place().SetWorldPosition(place);
    for (const auto cause : {playback::OutOfPlayCause::TouchlineOut, playback::OutOfPlayCause::Timeup2ndHalf, playback::OutOfPlayCause::MatchEnd}) {
        camera::MatchCameraMan man(ManConfig(), common.Camera);
        man.SetLookAtTarget(ball);
        // Gives the camera a second to turn and tells whether he is then in the part of the
        // picture that nothing covers.
        const auto after = [&](Vec3 at) {
            ball->Place().SetWorldPosition(at);
            for (int frame = 0; frame < 60; frame++) man.UpdateDelta(1 / 60.);
            return IsSeen(place, 0.2F, 0.88F);
        };
        // Shows that he isn't in view anyway, without which the last expectation would prove
        // nothing.
        EXPECT_FALSE(after({30, 0, 30}));
        MatchEventMan::GetInstance()->InvokeOutOfPlayStarted(cause);
        EXPECT_FALSE(after({30, 0, 30})) << "a whistle while it's on the pitch";
        // Only z has changed since the call before, from 30 to 37, and that takes the ball over
        // the touchline. It's the ball's place together with the whistle that turns the camera.
        EXPECT_TRUE(after({30, 0, 37}));
    }
}

// Of the boards at that side nothing is seen from behind: not above the buttons.
TEST_F(Cameras, StandWithinTheBoardsAtAThrowIn) {
    camera::MatchCameraMan man(ManConfig(), common.Camera);
    man.SetLookAtTarget(ball);
    const float way = SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our)).x;
    // Told once, before the ball is moved about: all places below belong to the same throw-in.
    MatchEventMan::GetInstance()->InvokeSetplayStarted(PlayerID{defines::Side::Home, 9}, CSDEF::MATCH::SETPLAY::THROWIN);
    for (const float z : {-SIDE_LINE, SIDE_LINE})
        for (float x = -45; x < 45; x += 8) {
            constexpr float BOARDS = 38.5F, BUTTONS = 0.2F;
            ball->Place().SetWorldPosition({x * way, 0, z});
            man.ResetPosition();
            man.UpdateDelta(0.1);
            // The camera itself stays on the pitch's side of the boards, whichever touchline the
            // ball is at.
            EXPECT_LT(std::abs(man.Position().z), BOARDS);
            // Goes along the boards in steps of 1 at a height of 1, on the ball's side, which
            // copysign takes from z. A single point in the free part of the picture fails.
            for (float at = -GOAL_LINE; at < GOAL_LINE; at++) EXPECT_FALSE(IsSeen({at, 1, std::copysign(BOARDS, z)}, BUTTONS, 0.8F)) << x << ", " << z << ": " << at;
        }
}

// Also of the other team, until the ball has come to the goal.
TEST_F(Cameras, StandBehindWhoeverTakesAPenalty) {
    common.PlaybackManager->CreateCamera(ManConfig(), common.Camera);
    match.Show("SetplayCamera");
    const auto hub = MatchEventMan::GetInstance();
    const PlayerID kicker = common.Stats->BallPlayer = {defines::Side::Away, 9};
    const float way = SideEx::OffenseDir(kicker.Side).x;
    // A step behind the penalty spot, which is 11 before the goal line, on the side that he
    // attacks.
    common.Stats->FindPlayer(kicker)->Place().SetWorldPosition({way * (GOAL_LINE - 12), 0, 0});
    // Lets the time pass and then tells whether the penalty's view is on: the camera looks along
    // his attack, less than 60 degrees off it, with that view's own angle of 46. As it moves the
    // time on, calls add up.
    const auto isBehindHim = [&](double seconds) {
        Frames(int(seconds / FRAME));
        common.PlaybackManager->GetCameraCtrl()->UpdateDelta(seconds, nullptr);
        const auto& place = common.Camera->Place();
        return (place.WorldRotation() * Vec3(0, 0, 1)).x * way > 0.5F && common.Camera->FieldOfView == 46;
    };
    EXPECT_FALSE(isBehindHim(0.1));
    hub->InvokeSetplayStarted(kicker, CSDEF::MATCH::SETPLAY::PK);
    EXPECT_TRUE(isBehindHim(0.1));
    hub->InvokeInplayStarted(kicker, CSDEF::MATCH::SETPLAY::PK);
    // The view stays for 0.8 seconds after the kick and is gone by 2.0, the sum of both calls.
    EXPECT_TRUE(isBehindHim(0.8));
    EXPECT_FALSE(isBehindHim(1.2));

    // A corner that follows at once keeps its own camera.
    hub->InvokeInplayStarted(kicker, CSDEF::MATCH::SETPLAY::PK);
    // The corner starts while the penalty's view is still waiting to end.
    hub->InvokeSetplayStarted(PlayerID{TeamTargetEx::GetSide(defines::TeamTarget::Our), 9}, CSDEF::MATCH::SETPLAY::CK);
    // Called only to let time pass; what it tells doesn't matter here.
    isBehindHim(0.1);
    const Vec3 there = common.Camera->Place().WorldPosition();
    isBehindHim(2);
    // Two seconds are longer than the penalty's view lasts after its kick. Its end must not move
    // the corner's camera, not even a little, so the places are compared exactly.
    EXPECT_EQ(common.Camera->Place().WorldPosition(), there);
}

}    // namespace
