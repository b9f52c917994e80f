/*
 * Plays cut scenes step by step on a made-up match and checks that people, camera, events and
 * attached things follow the time that has passed. UpdateDelta returns the time it had no use for:
 * 0 while a take runs, the surplus when one ends. Destroying the player has to put people and
 * camera back, so some tests keep it in a block of its own and look again after it. One scene
 * comes from the packed table, the others are put together from takes, tracks and clips.
 */
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/presentation/CutScenePlayer.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/render/Camera.h"
#include "tests/engine/InWorld.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;
using namespace match::cutscene;

namespace {

// With the scene that the packer makes from content/.
struct CutScenes : InWorld {
    std::shared_ptr<Pack> motions;
    MadeUpMatch match;
    Ref<Object> scorer;
    std::shared_ptr<const CutScene> goal;

    CutScenes() {
        // The resources have to be open before their folder is asked for, and the motions loaded
        // before the scorer can get his bones.
        Resources::Open();
        Bundles::Add(motions = Pack::Open(Resources::Folder() / "bundles/Android/qm/3d/3dan"));
        scorer = MatchCommon::Common().Stats->FindPlayer({defines::Side::Home, 9});
        // He starts here, and this is where he has to be again after a scene.
        scorer->Place().SetPosition({40, 0, 5});
        anim3d::AddBones(motions->Load<anim3d::Anim3DHrc>("person")->Hrc, scorer);
        goal = Bundles::Find("qm/ma/mama")->Load<Store>("CutSceneDB")->Find<CutScene>("Goal");
    }
};

TEST_F(CutScenes, PeopleAndCameraMoveAndAllIsPutBack) {
    ASSERT_TRUE(goal && goal->Takes.size() == 2);
    const auto camera = MatchCommon::Common().Camera;
    const Vec3 cameraAt = camera->Place().WorldPosition();
    const auto root = scorer->FindBelow("root_main");
    int takes = 0;
    {
        // Only the scorer is given. For other targets of the scene nobody is there, and it has to
        // play without them.
        CutScenePlayer player(goal, [&](CutSceneTrackTarget target) { return target == CutSceneTrackTarget::Target ? scorer : Ref<Object>(); }, true, false, false);
        player.OnTakeStarted = [&] { ++takes; };
        EXPECT_EQ(player.UpdateDelta(0.1), 0);
        const Vec3 before = root->Place().WorldPosition(), seenFrom = camera->Place().WorldPosition();
        // The scene begins where he stands, not at the middle of the world.
        EXPECT_LT((before - Vec3(40, 0, 5)).Length(), 2);
        EXPECT_LT((seenFrom - before).Length(), 8);
        player.UpdateDelta(1.9);
        EXPECT_GT((root->Place().WorldPosition() - before).Length(), 5) << "he runs on, lap after lap";
        EXPECT_LT((camera->Place().WorldPosition() - root->Place().WorldPosition()).Length(), 9) << "and is followed";
        // Two seconds of the take have passed already, so its whole length on top leaves 2 over.
        EXPECT_NEAR(player.UpdateDelta(goal->Takes[0].EndTime), 2, 1e-4);
        EXPECT_EQ(takes, 1);
        // The surplus isn't carried over by the player: the second take begins with this step and
        // stands at 0.5 after it.
        EXPECT_EQ(player.UpdateDelta(0.5), 0);
        EXPECT_EQ(takes, 2);
        EXPECT_EQ(player.CurrentTake(), &goal->Takes[1]);
        EXPECT_FLOAT_EQ(player.CurrentTakeTime(), 0.5F);
        player.UpdateDelta(99);
        EXPECT_TRUE(player.IsReady() && player.IsFinished());
        // Once finished, it uses up nothing and gives the whole step back.
        EXPECT_EQ(player.UpdateDelta(3), 3);
    }
    // A frame passes before the look round, so that objects on their way out are gone.
    Frames(1);
    EXPECT_EQ(root->Parent(), scorer);
    EXPECT_EQ(root->Place().WorldPosition(), Vec3(40, 0, 5));
    EXPECT_LT((camera->Place().WorldPosition() - cameraAt).Length(), 1e-3);
    EXPECT_FALSE(FindObject("camera anim"));
}

TEST_F(CutScenes, EventsAreToldOnceWhenTheirFramesPass) {
    auto scene = std::make_shared<CutScene>();
    // The second event begins only at the frame with which the take ends.
    scene->Takes = {{.EndTime = 1, .Hits = {{1, "kick", 0, 15}, {2, "late", 30, 30}}}};
    std::string told;
    CutScenePlayer player(scene, [](auto) { return Ref<Object>(); }, false, false, false);
    player.OnEventStart = [&](const CutSceneHit& hit) { told += "+" + hit.Name; };
    player.OnEventEnd = [&](const CutSceneHit& hit) { told += "-" + hit.Name; };
    // The steps add up to 0, 0.2, 0.5, 0.7 and 9.7 seconds. The kick lasts over several of them
    // and is still told once, and the long last step doesn't bring up the late one.
    for (const double seconds : {0.0, 0.2, 0.3, 0.2, 9.0}) player.UpdateDelta(seconds);
    EXPECT_EQ(told, "+kick-kick");
    player.Loop = true;
    // Without a scene there is nothing to play, so the whole step comes back.
    EXPECT_EQ(CutScenePlayer(nullptr, {}, false, false, false).UpdateDelta(2), 2);
}

// Nobody freezes in the middle of a step, neither before the next motion nor after its first lap.
TEST_F(CutScenes, MotionsGoOnUntilTheNextBeginsWhereTheyHaveLed) {
    const auto bones = motions->Load<anim3d::Anim3DHrc>("person");
    const auto run = motions->Load<anim3d::Anim3D>("run"), joy = motions->Load<anim3d::Anim3D>("joy"), walk = motions->Load<anim3d::Anim3D>("walk");
    const auto scene = std::make_shared<CutScene>();
    // The clips overlap nowhere and name no end: each has to last until the next one starts, at
    // 1.5 and at 5.
    scene->Takes = {{.EndTime = 9, .Tracks = {{.Target = CutSceneTrackTarget::Target, .TargetHrc = bones,
        .Clips = {{.Animation = run, .Loop = true, .RootMotion = true}, {.StartTime = 1.5F, .Animation = joy, .Loop = true, .RootMotion = true}, {.StartTime = 5, .Animation = walk, .Loop = true}}}}}};
    const auto root = scorer->FindBelow("root_main"), chest = scorer->FindBelow("sk_chest");
    CutScenePlayer player(scene, [&](CutSceneTrackTarget) { return scorer; }, false, false, true);
    // The comma lets the time pass first and reads the place afterwards.
    const auto after = [&](double seconds) { return player.UpdateDelta(seconds), root->Place().WorldPosition().z; };
    // Declarators are initialised from left to right, so the start is read before the 1.45 seconds
    // pass.
    const float begun = after(0), speed = (after(1.45) - begun) / 1.45F;
    EXPECT_GT(speed, 4);
    const float there = after(0.1);
    // At 1.55 seconds the joy has just begun, and it has to begin where 1.5 seconds of running
    // have led.
    EXPECT_NEAR(there, begun + speed * 1.5F, 0.2F);
    EXPECT_EQ(after(2.8), there);
    const Vec3 before = chest->Place().WorldPosition();
    // This is 4.65 seconds into the scene, shortly before the walk, when the joy has to go on
    // moving the chest.
    player.UpdateDelta(0.3);
    EXPECT_GT((chest->Place().WorldPosition() - before).Length(), 0.05F) << "he is still glad";
    // At 8 seconds he has walked for 3, at 1.377 a second: about 4.1 from where the joy left him.
    EXPECT_NEAR(after(3.35), there + 3 * 1.377F, 0.2F) << "and walks on from there";
}

// Also if the scene is skipped in its middle.
TEST_F(CutScenes, ThingsHangOnBonesAndCamerasFollowWithTheirEyes) {
    const auto bones = motions->Load<anim3d::Anim3DHrc>("person");
    const auto run = motions->Load<anim3d::Anim3D>("joy_run"), joy = motions->Load<anim3d::Anim3D>("joy");
    const auto scene = std::make_shared<CutScene>();
    scene->Takes = {{.SceneBase = CutSceneBase::TargetTargetSide, .EndTime = 3}};
    using enum CutSceneTrackTarget;
    // In turn a run that leads into joy, a card in the right hand from 0.5 to 1, a fixed camera
    // that looks at him, and a clip with nothing in it.
    scene->Takes[0].Tracks = {
        {.Target = Target, .TargetHrc = bones, .Clips = {{.Animation = run, .RootMotion = true}, {.Animation = joy, .Loop = true}}},
        {.Target = Target, .AttachBone = "sk_hand_r", .Clips = {{.StartTime = 0.5F, .EndTime = 1, .Blueprint = Bundles::Find("qm/ma/mama")->Load<Blueprint>("YellowCard")}}},
        {.Target = Target, .TargetHrc = bones, .Base = CutSceneTrackBase::Base_Base, .BasePos = {0, 2, 9}, .Clips = {{.Camera = {.Type = CutSceneCameraType::Static, .LookAtOffset = {0, 1, 0}, .FieldOfView = 40}}}},
        {.Target = Target, .Clips = {{}}}};
    // Set before the scene starts, so that the card has a layer other than the usual one to take
    // over.
    scorer->Layer = 5;
    const auto camera = MatchCommon::Common().Camera;
    const Vec3 cameraAt = camera->Place().WorldPosition();
    const float angle = camera->FieldOfView;
    const auto card = [&] { return scorer->FindBelow("YellowCard(Clone)"); };
    {
        CutScenePlayer player(scene, [&](CutSceneTrackTarget) { return scorer; }, false, false, true);
        // Still before the card's time. The empty clip has to be told of by now, and the note is
        // then cleared away.
        player.UpdateDelta(0.4);
        EXPECT_NE(told.find("shows nothing"), told.npos);
        told.clear();
        EXPECT_FALSE(card());
        // At 0.6 seconds the card is within its time.
        player.UpdateDelta(0.2);
        ASSERT_TRUE(card());
        EXPECT_EQ(card()->Topmost(), scorer->Topmost());
        EXPECT_EQ(card()->Layer, 5) << "or the match's camera doesn't see it";
        const auto root = scorer->FindBelow("root_main");
        const Vec3 seen = camera->WorldToScreen(root->Place().WorldPosition() + Vec3(0, 1, 0));
        // A point 1 above his root has to lie within 2 pixels of the middle: that is the offset
        // the camera's clip looks at.
        EXPECT_LT((Vec2(seen) - camera->Pixels() * 0.5F).Length(), 2);
        EXPECT_NE(camera->FieldOfView, angle);
        const Vec3 begun = root->Place().WorldPosition();
        // At 1.2 seconds the card's time is over, but the take of 3 isn't. The block ends here, so
        // the player is destroyed in the middle of the scene.
        player.UpdateDelta(0.6);
        Frames(1);
        EXPECT_FALSE(card());
        EXPECT_GT((root->Place().WorldPosition() - begun).Length(), 0.1F) << "he is glad where the run has led him";
    }
    Frames(1);
    EXPECT_EQ(scorer->FindBelow("root_main")->Parent(), scorer);
    EXPECT_LT((camera->Place().WorldPosition() - cameraAt).Length(), 1e-3);
    // The angle comes back exactly, as it's a stored value; the place may differ by rounding.
    EXPECT_EQ(camera->FieldOfView, angle);
}

}    // namespace
