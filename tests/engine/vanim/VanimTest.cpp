/*
 * Plays a small animation, written out below as JSON, frame by frame and checks its events, jumps,
 * handlers and picture. Handlers and the log write into one shared string, told, which Told()
 * hands out and empties, so each expectation covers only what has happened since the last one. The
 * order of the words in it is the order of the calls. Nothing moves by itself: a test has to
 * advance the animation through after().
 */
#include "engine/render/Material.h"
#include "engine/render/RenderTarget.h"
#include "engine/vanim/Vanim.h"
#include "tests/engine/InWorld.h"

namespace {

// The root stops at frame 6. A star of three frames turns from frame 3 on.
constexpr std::string_view MEDAL = R"({
    "rate": 64, "size": "20 10",
    "clips": [
        {"name": "medal", "frames": 6,
         "parts": [
            {"name": "plate", "picture": "plate", "size": "4 4", "keys": [{"frame": 1, "at": "-8 0"}, {"frame": 5, "at": "8 0"}]},
            {"name": "mc_star", "clip": "star", "from": 3, "keys": [{"frame": 3, "scale": "2 2"}]}],
         "labels": [{"frame": 1, "name": "in"}, {"frame": 4, "name": "out"}],
         "events": [{"frame": 1, "name": "seCall_IN"}, {"frame": 6, "name": "animeEnd"}],
         "jumps": [{"frame": 6, "name": ""}]},
        {"name": "star", "frames": 3,
         "parts": [{"size": "2 2", "from": 2, "keys": [{"frame": 1, "color": "#00ff00", "added": "#ff0000"}]}],
         "labels": [{"frame": 2, "name": "lit"}],
         "events": [{"frame": 1, "name": "dark"}, {"frame": 3, "name": "turned"}]}]
})";

struct VanimTest : InWorld {
    Ref<Vanim> vanim = world.Top()->Attach(std::make_unique<Object>("Medal"))->Add<Vanim>();
    std::shared_ptr<Texture> texture = std::make_shared<Texture>(1, 1);

    // The handlers can only be added after load(), because the names of the events come from the
    // loaded file. Blue marks the plate in the pictures.
    void SetUp() override {
        InWorld::SetUp();
        texture->SetPixel(0, 0, {0, 0, 1});
        load(MEDAL);
        for (const auto& event : vanim->Events())
            vanim->OnEvent(event).Add({vanim, [](Ref<Vanim>, const std::string& name) { told += name + " "; }});
    }
    // Only the plate's path gives a texture. The member is looked up when it is asked for, so it
    // needs its pixel before load() is called.
    bool load(std::string_view data) {
        return vanim->Load(
            {.path = "effect/medal",
             .data = [=](auto&) { return std::string(data); },
             .texture = [this](const std::string& path) { return path == "effect/medal/plate" ? texture : nullptr; },
             .additionalColor = true});
    }
    // The result is the root's frame and what was told on the way, as in 3: dark for the frame in
    // which the star appears.
    std::string after(int frames) {
        while (frames--) vanim->Advance(FRAME);
        return std::to_string(vanim->Find("_root")->CurrentFrame()) + ": " + Told();
    }
};

// The star's frame 1 falls on the root's frame 3, so it says turned on 5 and dark again on 6. The
// last four steps give animeEnd and dark on the first, turned on the third and dark on the fourth.
TEST_F(VanimTest, PlaysAndTellsWhatHappens) {
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(after(1), "1: seCall_IN ");
    EXPECT_EQ(after(1), "2: ");
    EXPECT_FALSE(vanim->Find("_root.mc_star"));
    EXPECT_EQ(after(1), "3: dark ");
    EXPECT_EQ(after(2), "5: turned ");
    EXPECT_EQ(vanim->Find("_root")->CurrentLabel(), "out");
    EXPECT_EQ(after(4), "6: animeEnd dark turned dark ");    // the star goes on
    EXPECT_FALSE(vanim->Find("_root")->IsPlaying());
}

TEST_F(VanimTest, ClipsGoWhereTheyAreSent) {
    after(1);
    vanim->GoToAndStop("_root", "out");
    vanim->GoToAndStop("_root.mc_star", "lit");         // isn't there yet
    EXPECT_EQ(after(9), "4: ");
    EXPECT_EQ(vanim->Find("_root.mc_star")->CurrentFrame(), 2);
    // Frame 0 is taken as the first one. Its event is told, and then the step goes on to 2.
    vanim->GoToAndPlay("_root", 0);
    EXPECT_EQ(after(1), "2: seCall_IN ");
    EXPECT_EQ(after(1), "3: dark ");                    // back to where it wasn't: a new star, and no order is left

    // With true the order outlasts the star it was given to. When the root passes frame 3 again
    // below, the new star goes straight to 3 and says turned, without dark before it.
    vanim->GoToAndStop("_root.mc_star", 3, true);
    EXPECT_EQ(after(1), "4: turned ");
    vanim->GoToAndPlay("_root", "in");
    EXPECT_EQ(after(4), "5: seCall_IN turned ");
    // An unknown label or clip changes nothing: the root just goes on from 5 to 6.
    vanim->GoToAndPlay("_root", "nowhere");
    vanim->GoToAndPlay("_root.nobody", 1);
    EXPECT_EQ(after(1), "6: animeEnd ");
}

TEST_F(VanimTest, LoadHandlersChooseTheFrameAndMayFail) {
    auto& loaded = vanim->OnClipLoaded("_root.mc_star");
    // There is no such clip, so this handler fails. The failure is logged and must not keep the
    // next handler from running.
    loaded.Add({vanim, [](Ref<VanimClip> star) { star->Find("nobody")->Stop(); }});
    // The star is sent on before its first frame counts, so dark is never told in this test.
    loaded.Add({vanim, [](Ref<VanimClip> star) { star->GoToAndStop("lit"), told += "loaded "; }});
    // This runs before the events of the same frame, which is why the 1 stands before seCall_IN.
    vanim->OnClipFrame("_root").Add({vanim, [](Ref<VanimClip> root) { told += std::to_string(root->CurrentFrame()); }});
    EXPECT_EQ(after(2), "2: 1seCall_IN 2");
    const std::string third = after(1);
    EXPECT_TRUE(third.starts_with("3: ") && third.find("missing") != third.npos && third.ends_with("loaded 3")) << third;
    EXPECT_EQ(after(3), "6: 456animeEnd ");
}

TEST_F(VanimTest, DrawsItsParts) {
    // The origin of the animation is put in the middle of a 20 by 10 picture. A channel counts if
    // it isn't 0, so a letter tells that a colour is there, not how strong it is.
    const auto seen = [&](int x, int y) {
        RenderTarget target(20, 10);
        target.Draw([&](Painter& painter) { vanim->Draw(painter, Matrix::Of({10, 5}, {}, {1, 1, 1}), {}); });
        const auto picture = target.Copy();
        const auto* pixel = &picture->Pixels()[std::size_t(y * 20 + x) * 4];
        return std::string{pixel[0] ? 'r' : '-', pixel[1] ? 'g' : '-', pixel[2] ? 'b' : '-'};
    };
    after(1);
    // The plate is 4 wide around -8, which covers columns 0 to 3 of the picture.
    EXPECT_EQ(seen(2, 5), "--b");
    EXPECT_EQ(seen(10, 5), "---");
    after(3);                                            // plate is at 4 0, the star at 0 0, twice its size
    EXPECT_EQ(seen(2, 5), "---");
    EXPECT_EQ(seen(14, 5), "--b");
    // The star's own colour is green and red is added to it, so both channels are there.
    EXPECT_EQ(seen(9, 5), "rg-");
    vanim->Find("_root.mc_star")->Visible = false;
    EXPECT_EQ(seen(9, 5), "---");

    const auto other = std::make_shared<Texture>(3, 3);
    for (int i = 0; i < 9; ++i) other->SetPixel(i % 3, i / 3, {1, 0, 0});
    // The picture is shared by its path and name, so a new texture shows in an animation that is
    // already loaded. The plate keeps the size from the file, whatever the size of the texture.
    Vanim::FindPicture("effect/medal", "plate")->Layers[std::string(Material::MAIN)].texture = other;
    EXPECT_EQ(seen(15, 6), "r--");
    vanim->FitForHeight(5);
    EXPECT_EQ(seen(12, 5), "r--");
}

TEST_F(VanimTest, BrokenFilesAreRefused) {
    // Among them are a clip without frames, a part that shows an unknown clip, a clip that shows
    // itself and would never end, and a jump to a label that isn't there.
    for (const std::string_view broken : {"", "{}", R"({"clips": [{"name": "a", "frames": 0}]})",
                                          R"({"clips": [{"name": "a", "parts": [{"clip": "b"}]}]})",
                                          R"({"clips": [{"name": "a", "parts": [{"clip": "a"}]}]})",
                                          R"({"clips": [{"name": "a", "jumps": [{"frame": 1, "name": "x"}]}]})"}) {
        EXPECT_FALSE(load(broken)) << broken;
        EXPECT_TRUE(Told().starts_with("animation effect/medal: ")) << broken;
        // After a refusal nothing may play. An event told here would stand before the message that
        // the next round expects first.
        vanim->Advance(1);
    }
}

}    // namespace
