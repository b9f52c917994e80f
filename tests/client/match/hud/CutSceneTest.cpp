#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/presentation/CutScenePlayer.h"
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
        Resources::Open();
        Bundles::Add(motions = Pack::Open(Resources::Folder() / "bundles/Android/qm/3d/3dan"));
        scorer = MatchCommon::Common().Stats->FindPlayer({defines::Side::Home, 9});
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
        CutScenePlayer player(goal, [&](CutSceneTrackTarget target) { return target == CutSceneTrackTarget::Target ? scorer : Ref<Object>(); }, true, false, false);
        player.OnTakeStarted = [&] { ++takes; };
        EXPECT_EQ(player.UpdateDelta(0.1), 0);
        const Vec3 before = root->Place().WorldPosition(), seenFrom = camera->Place().WorldPosition();
        EXPECT_LT((before - Vec3(40, 0, 5)).Length(), 2);
        EXPECT_LT((seenFrom - before).Length(), 8);
        player.UpdateDelta(1.9);
        EXPECT_GT((root->Place().WorldPosition() - before).Length(), 5) << "he runs on, lap after lap";
        EXPECT_LT((camera->Place().WorldPosition() - root->Place().WorldPosition()).Length(), 9) << "and is followed";
        EXPECT_NEAR(player.UpdateDelta(goal->Takes[0].EndTime), 2, 1e-4);
        EXPECT_EQ(takes, 1);
        EXPECT_EQ(player.UpdateDelta(0.5), 0);
        EXPECT_EQ(takes, 2);
        player.UpdateDelta(99);
        EXPECT_TRUE(player.IsReady() && player.IsFinished());
        EXPECT_EQ(player.UpdateDelta(3), 3);
    }
    Frames(1);
    EXPECT_EQ(root->Parent(), scorer);
    EXPECT_EQ(root->Place().WorldPosition(), Vec3(40, 0, 5));
    EXPECT_LT((camera->Place().WorldPosition() - cameraAt).Length(), 1e-3);
    EXPECT_FALSE(FindObject("camera anim"));
}

TEST_F(CutScenes, EventsAreToldOnceWhenTheirFramesPass) {
    auto scene = std::make_shared<CutScene>();
    scene->Takes = {{.EndTime = 1, .Hits = {{1, "kick", 0, 15}, {2, "late", 30, 30}}}};
    std::string told;
    CutScenePlayer player(scene, [](auto) { return Ref<Object>(); }, false, false, false);
    player.OnEventStart = [&](const CutSceneHit& hit) { told += "+" + hit.Name; };
    player.OnEventEnd = [&](const CutSceneHit& hit) { told += "-" + hit.Name; };
    for (const double seconds : {0.0, 0.2, 0.3, 0.2, 9.0}) player.UpdateDelta(seconds);
    EXPECT_EQ(told, "+kick-kick");
    player.Loop = true;
    EXPECT_EQ(CutScenePlayer(nullptr, {}, false, false, false).UpdateDelta(2), 2);
}

}    // namespace
