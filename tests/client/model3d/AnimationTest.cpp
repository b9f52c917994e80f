/*
 * Checks how motion clips and sliding pictures are played, from single numbers up to finished
 * motions. Small clips made by hand show how curves are sampled, which broken data is refused, and
 * how a player moves through a row of clips. Then the packer's own motions are built from their
 * source tables, read back through a pack and compared with what the tables promise. The last
 * tests follow the texture and offset of a material as time goes on.
 */
#include "client/model3d/animation/Anim3DComponent.h"
#include "client/model3d/animation/TexAnim3D.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Motion.h"
#include "tests/engine/InWorld.h"

#include "engine/asset/Pack.h"
#include "engine/model/MeshRenderer.h"

using namespace anim3d;

namespace {

struct Animation : InWorld {
    // Files are written as a pack and read back, so the tests load them by the same road as real
    // ones.
    static std::shared_ptr<Pack> Files(Pack::Files files) { return Pack::Read(Pack::Write(files)); }
};

// One bone, whose turn has four numbers and whose x a value a frame from 10 to 12.
Anim3DCore clip() {
    Anim3DCore core;
    core.m_startFrame = 10, core.m_endFrame = 12;
    core.m_curveTableOffsets = {3, 1, 2, 0, 20, 9, 0, 0, 0};
    // The last three values are the x of the frames 10, 11 and 12. They are kept in hundredths and
    // come out as 1, 2 and 4.
    core.m_curveTable = {0, 0, 0, 0, 32767, 0, 0, 32767, 0, 100, 200, 400};
    core.m_infoData = {1, 11, 12, 0, 0, 0};
    core.m_cancelIndex = 4, core.m_blendStartIndex = 5;
    return core;
}

TEST_F(Animation, ClipsAreSampledBetweenTheirFramesAndAtTheirEnds) {
    Anim3DCore core = clip();
    core.Prepare();
    Skeleton pose(Hierarchy(2));
    // Values that the clip must leave alone: the first bone has no curve for y, and the second
    // isn't in the clip at all.
    pose.Pos[0] = {0, 5, 0}, pose.Rot[1] = {0, 0, 1, 0};
    // Between frames the value is blended, so 11.5 gives 3, halfway from 2 to 4. Before the first
    // frame and after the last the end values hold.
    struct { float frame, x; } cases[]{{-3, 1}, {10, 1}, {10.5f, 1.5f}, {11.5f, 3}, {12, 4}, {99, 4}};
    for (auto [frame, x] : cases) {
        // Play takes seconds, at 30 frames each.
        core.Play(frame / 30, pose);
        EXPECT_NEAR(pose.Pos[0].x, x, 1e-4) << frame;
    }
    EXPECT_EQ(pose.Pos[0].y, 5) << "has no curve";
    EXPECT_EQ(pose.Rot[1], (Quaternion{0, 0, 1, 0})) << "the clip has no such bone";
    core.Play(5 / 30.f, pose);
    EXPECT_EQ(pose.Rot[0], (Quaternion{0, 0, 0, 1}));
    EXPECT_EQ(core.HitInfoStopFrame(0), 12);
    // The length is 12 / 30, counted from frame 0, not from the start frame 10.
    EXPECT_NEAR(core.Length(), .4, 1e-6);

    // The same curves as half floats, which take the place of the whole numbers and aren't divided
    // by a hundred. The table is read only in Prepare, so that has to be called again.
    core.m_curveTableHalfFloat = {0, 0, 0, 0, 0x3c00, 0, 0, 0x3c00, 0, 0x8000, 0xc000, 0x7c00};
    core.m_curveTableHalfFloat[4] = 0;
    core.Prepare();
    // 0x7c00 would be infinity in the usual reading of half floats. Here it counts as the next
    // ordinary number, 65536, so a pose never becomes infinite.
    struct { float frame, x; } halves[]{{10, 0}, {11, -2}, {12, 65536}};
    for (auto [frame, x] : halves) {
        core.Play(frame / 30, pose);
        EXPECT_NEAR(pose.Pos[0].x, x, 1e-3) << frame;
    }
}

TEST_F(Animation, BrokenClipsAreRefused) {
    const std::function<void(Anim3DCore&)> faults[]{
        // Each fault is put alone into a fresh clip, so none can hide behind another, and the
        // failure message gives its index.
        [](auto& core) { core.m_endFrame = 13; },                              // lacks a value
        [](auto& core) { core.m_curveTableOffsets.pop_back(), core.m_curveTableOffsets.pop_back(); },
        [](auto& core) { core.m_curveTableOffsets[4] = 11; },                  // its last key comes too early
        [](auto& core) { core.m_curveTableOffsets[2] = 9000; },
        [](auto& core) { core.m_hitIndex = 6; },
        [](auto& core) { core.m_infoData[0] = 2; },
        [](auto& core) { core.m_curveTableFloat = {NAN}; },
        [](auto& core) { core.m_startFrame = 13; },
    };
    for (auto& spoil : faults) {
        Anim3DCore core = clip();
        spoil(core);
        EXPECT_THROW(core.Prepare(), std::invalid_argument) << &spoil - faults;
    }
    // Each of the two bones is the other's parent. Such a ring has no root, and walking up from a
    // bone would never end.
    const auto pack = Files({{"round.json", R"({"Hrc": [{"Name": "a", "ParentIndex": 1, "PairIndex": 0}, {"Name": "b", "ParentIndex": 0, "PairIndex": 1}]})"}});
    EXPECT_THROW(pack->Load<Anim3DHrc>("round"), std::invalid_argument);
}

TEST_F(Animation, PlayerGoesThroughItsClips) {
    const auto core = [](int frames) {
        Anim3DCore core;
        core.m_endFrame = frames, core.m_infoData = {0};
        core.Prepare();
        return std::make_shared<const Anim3DCore>(core);
    };
    const auto first = core(30), second = core(60);
    Anim3DPlayer player({}, {});
    player.AddAnim(first, true);
    player.AddAnim(second, false);
    // It adds nothing to the 1 and 2 seconds of the others, and it must never become the current
    // clip, not even at the very end.
    player.AddAnim(core(0), false);            // has no length
    EXPECT_NEAR(player.AnimLength(), 3, 1e-5);
    // The border at 1 still belongs to the first clip. Without a loop, time stops at 0 and 3; with
    // one, -0.5 becomes 2.5, and 3.5 becomes 0.5.
    struct { float time, step; bool loop; float then; const Anim3DCore* clip; float within; } cases[]{
        {0, 1, false, 1, first.get(), 1},      {0, 1.5f, false, 1.5f, second.get(), .5f}, {2, 5, false, 3, second.get(), 2},
        {1, -5, false, 0, first.get(), 0},     {0, -.5f, true, 2.5f, second.get(), 1.5f}, {2.5f, 1, true, .5f, first.get(), .5f}};
    for (auto& [time, step, loop, then, clip, within] : cases) {
        player.Time = time, player.Loop = loop;
        player.SeekDelta(step);
        EXPECT_NEAR(player.Time, then, 1e-5);
        EXPECT_EQ(player.CurrentAnim().get(), clip) << time << " " << step;
        EXPECT_NEAR(player.CurrentTime(), within, 1e-5);
    }
    EXPECT_TRUE(player.CurrentIsMirror());
    player.IsMirror = true;
    // The last case ended in the first clip, which is mirrored by itself. Mirroring the whole
    // player too turns it back.
    EXPECT_FALSE(player.CurrentIsMirror());
    player.ClearAnims();
    EXPECT_EQ(player.CurrentAnim(), nullptr);
}

// ---- What the packer makes, as the game plays it -------------------------------------------------------------------

struct Person : Animation {
    const std::string folder = "content/models/";
    content::Mover mover{content::Shape(content::ReadSource(folder + "person.shape.xml"), .4f), "shirt shorts legs socks boots arms hands face"};
    std::shared_ptr<Pack> pack;
    std::shared_ptr<Anim3DHrc> hrc;

    std::shared_ptr<Anim3D> Clip(const std::string& name) { return pack->Load<Anim3D>(name); }

    void SetUp() override {
        Animation::SetUp();
        Pack::Files files{{"person.json", content::MakeHierarchy(mover.bones)}};
        // A row names its key file in a column of its own, so several motions can be made from the
        // same keys.
        for (content::Rows row(content::ReadSource(folder + "motions.tsv")); row.Next();)
            files[row.Text("name") + ".json"] = content::MakeClip(row, content::ReadSource(folder + "motions/" + row.Text("keys") + ".motion.tsv"), mover);
        pack = Files(files);
        hrc = pack->Load<Anim3DHrc>("person");
        // The bind pose comes from the hierarchy, so every clip gets it here before a test plays
        // one. The hierarchy lies in the same pack and is left out, as it's no clip.
        for (auto& name : pack->AssetNames()) if (name != "person") Clip(name)->Core->BindPose = hrc->BindPose;
    }
};

TEST_F(Person, MirroredBonesAreWhereTheirPairsWouldBe) {
    for (auto& name : pack->AssetNames()) {
        if (name == "person") continue;
        const auto& core = *Clip(name)->Core;
        for (float time = 0; time < core.Length(); time += .1f) {
            Skeleton plain(hrc->Hrc);
            core.Play(time, plain);
            // Mirror changes the pose in place, so the plain one is kept to compare with.
            Skeleton other = plain;
            other.Mirror(hrc->Hrc);
            for (std::size_t i = 0; i < plain.Count(); ++i) {
                const Vec3 pair = plain.GetAccPos(std::size_t(hrc->Hrc[i].PairIndex), hrc->Hrc);
                // Compared are the places reached through all parents, not the local turns, so an
                // error high up in the hierarchy shows in each bone below it. The mirror plane is
                // x = 0.
                EXPECT_LT((other.GetAccPos(i, hrc->Hrc) - Vec3{-pair.x, pair.y, pair.z}).Length(), 2e-4f) << name << " " << time << " " << hrc->Hrc[i].Name;
            }
        }
    }
}

TEST_F(Person, MotionsLeadWhereTheirRowsSay) {
    for (content::Rows row(content::ReadSource(folder + "motions.tsv")); row.Next();) {
        const auto& core = *Clip(row.Text("name"))->Core;
        Skeleton pose(hrc->Hrc);
        // A row without a blend frame is judged at its last one.
        const double turn = row.Number("turn"), blend = row.Number("blend", core.FrameCount());
        core.Play(float(blend) / 30, pose);
        const Vec3 ahead = pose.Rot[0] * Vec3{0, 0, 1};
        // The cosine of the difference is compared, so 180 and -180 degrees count as the same. A
        // tolerance of 0.01 allows about 8 degrees.
        EXPECT_NEAR(std::cos(std::atan2(ahead.x, ahead.z) - turn * std::numbers::pi / 180), 1, .01) << row.Text("name");
        // Only straight motions are measured, since one that turns doesn't cover its way along z
        // alone.
        if (turn == 0 && row.Number("metres") > 1) EXPECT_NEAR(pose.Pos[0].z, row.Number("metres"), .12) << row.Text("name");
    }
}

TEST(TexAnim3D, PicturesStepAndSlide) {
    texanim3d::TexAnim3D anim;
    EXPECT_EQ(anim.At(1).TextureIndex, -1);
    anim.KeyFrames = {{0, 0, {0, 0}}, {30, 1, {1, 0}}};
    // Half a second is frame 15, midway between the keys: the picture stays that of the earlier
    // key until the next is reached, while the offset is already halfway. Past the last key both
    // stay as they are there.
    EXPECT_EQ(anim.At(0.5).TextureIndex, 0);
    EXPECT_FLOAT_EQ(anim.At(0.5).TextureOffset.x, 0.5f);
    EXPECT_EQ(anim.At(2).TextureIndex, 1);
    EXPECT_EQ(anim.At(2).TextureOffset, Vec2(1, 0));
}

TEST_F(Animation, PicturesSlideByThemselvesUntilSomebodySaysWhen) {
    const auto anim = std::make_shared<texanim3d::TexAnim3D>();
    anim->KeyFrames = {{0, 0, {0, 0}}, {30, 1, {1, 0}}};
    const auto material = std::make_shared<Material>();
    auto& layer = material->Layers[std::string(Material::MAIN)];
    const auto offset = [&] { return layer.offset.x; };
    layer.texture = Texture::White();
    const auto boards = NewObject("boards");
    boards->Add<MeshRenderer>()->SetMaterials({material});
    const auto component = boards->Add<texanim3d::TexAnim3DComponent>();
    const auto other = std::make_shared<Texture>(1, 1);
    component->Set(anim, {Texture::White(), other}, false);
    Frames(32);
    EXPECT_NEAR(offset(), 0.5F, 0.02F);
    // From now on the time is what was set, so another 32 frames don't move the offset.
    component->SetTime(0.25);
    Frames(32);
    EXPECT_FLOAT_EQ(offset(), 0.25F);
    component->SetTime(1);
    // Setting the time works at once, without a frame in between.
    EXPECT_EQ(layer.texture, other);
    DestroyNow(Ref<Component>(component));
    // The material outlives the component and others may use it, so the first texture has to be
    // put back.
    EXPECT_EQ(layer.texture, Texture::White()) << "the next one finds it again";
}

}    // namespace
