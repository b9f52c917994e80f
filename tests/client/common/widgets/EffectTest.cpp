/*
 * Tests animations and effects with assets made on the spot: pictures exchanged before loading,
 * effects that hide during scrolling, ripples at taps, and textures and trails that go round. The
 * fixture puts its own function into FindAsset, so no asset files are needed. Time passes through
 * Frames, so many of the expected values depend on the exact number of frames run before them.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/assets/VanimPlayer.h"
#include "client/common/widgets/ExtVanimDebug.h"
#include "client/common/widgets/moving/VanimComponent.h"
#include "engine/effect/TrailRenderer.h"
#include "engine/render/Material.h"
#include "engine/ui/RawImage.h"

namespace {

struct EffectTest : WithWidgets {
    static std::shared_ptr<Texture> texture(const std::string& name) {
        auto made = std::make_shared<Texture>(1, 1);
        made->Name = name;
        return made;
    }
    static std::shared_ptr<Asset> find(const std::string& name, std::string_view type) {
        // A texture is known just by its name, which lets a test see which one was used. Other
        // types get the one animation below, whatever name is asked for.
        if (type == NameOf<Texture>()) return texture(name);
        auto file = std::make_shared<TextAsset>();
        file->Name = name;
        file->Bytes = R"({"rate": 64, "size": "20 10", "clips": [{"name": "medal", "frames": 4, "parts": [
            {"picture": "plate", "size": "4 4", "keys": [{"frame": 1}]}, {"picture": "star", "size": "4 4", "keys": [{"frame": 1}]}],
            "events": [{"frame": 2, "name": "shine"}, {"frame": 3, "name": "end"}]}]})";
        return file;
    }
    void SetUp() override {
        WithWidgets::SetUp();
        FindAsset = find;
    }
};

TEST_F(EffectTest, VanimComponentTakesOtherPictures) {
    const auto object = Make(R"(<Object name="V" rect="20x20"><Vanim/><VanimComponent vanim="medal" textures="a/plate; b/star" delayLoading="true"/></Object>)");
    const auto vanim = object->Get<engine::Vanim>();
    EXPECT_FALSE(vanim->IsLoaded());
    const auto component = object->Get<Qm::VanimComponent>();
    // With delayLoading nothing is loaded until Load, and pictures have to be exchanged before it.
    // The exchange of plate comes after the first Load, so plate keeps the texture from the
    // markup.
    component->AddTexture("star", texture("icon"));
    component->Load();
    component->AddTexture("plate", texture("too late"));
    component->Load();

    const auto shown = [](const char* picture) {
        const auto material = engine::Vanim::FindPicture("VanimComponent-medal", picture);
        return material ? material->Picture(Material::MAIN).texture->Name : "none";
    };
    EXPECT_EQ(shown("star"), "icon");
    EXPECT_EQ(shown("plate"), "a/plate");
    ExtVanimDebug::AppendEventCallback(vanim, {canvas, [](Ref<engine::Vanim>, const std::string& event) { told += event + " "; }});
    // Empties what was told so far, so that the check below sees only the events of the next three
    // frames.
    Told();
    Frames(3);
    EXPECT_EQ(Told(), "shine end ");
}

TEST_F(EffectTest, EffectsHideWhileTheirListMoves) {
    const auto view = Make(R"(<Object name="V" rect="200x200"><Image/><ScrollView content="C" horizontal="false"/><ScrollRendererController scrollRect="V"/>
        <Object name="C" rect="top 900"><Object name="Sparks"><ParticleSystem/></Object><Object name="Hidden" active="false"><TrailRenderer/></Object></Object></Object>)");
    const auto sparks = view->Find("C/Sparks");
    Down({200, 150});
    Move({200, 170});
    Move({200, 190});
    Frames(2);
    EXPECT_FALSE(sparks->IsOn());
    // The finger stays down all the while, so it is the resting of the list that brings the sparks
    // back, between 62 and 70 frames after the last move.
    Frames(60);
    EXPECT_FALSE(sparks->IsOn());
    Frames(8);
    EXPECT_TRUE(sparks->IsOn());
    // This one was off before the list moved and must not be turned on with the others.
    EXPECT_FALSE(view->Find("C/Hidden")->IsOn());
    Up({200, 190});
}

TEST_F(EffectTest, RipplesTakeTurns) {
    const auto top = Make(R"(<Object name="Top" rect="fill"><RippleGenerator tapVanim="A; Gone; B"/>
        <Object name="A"><VanimPlayer/></Object><Object name="B"><VanimPlayer/></Object></Object>)");
    // No object is called Gone, so the turn goes from A straight to B, and then back to A.
    for (const auto& [ripple, place] : std::vector<std::pair<std::string, Vec2>>{{"A", {100, 300}}, {"B", {200, 200}}, {"A", {300, 300}}}) {
        Tap(place);
        EXPECT_TRUE(top->Find(ripple)->IsActive());
        // Taps have the middle of the canvas at 200, 200, so that is taken off before the canvas's
        // own place in the world is added.
        EXPECT_EQ(top->Find(ripple)->Place().WorldPosition(), Vec3(place - Vec2{200, 200} + Vec2(canvas->Place().WorldPosition())));
    }
}

TEST_F(EffectTest, TexturesAndTrailsRunInCircles) {
    const auto image = Make(R"(<Object name="U" rect="200x100"><RawImage/><AutoUvScroll movePixelPerSec="100 0"/></Object>)")->Get<RawImage>();
    Frames(31);
    // The numbers fit frames of 1/64 second with one already run by Make: half a second is 50 of
    // the 200 pixels, and a quarter back from 0 wraps round to 0.75. Another 64 frames take off
    // 0.5 more.
    EXPECT_NEAR(image->Part().min.x, 0.75, 0.001);
    Frames(64);
    EXPECT_NEAR(image->Part().min.x, 0.25, 0.001);

    const auto trail = Make(R"(<Object name="T" rect="2x2"><TrailRenderer/><TrailCircle a="100" b="50" speed="0"/></Object>)");
    Frames(15);                                            // a quarter of a round
    EXPECT_NEAR(trail->Place().Position().x, 0, 0.01);
    // After a quarter of the round x is 0 and y is the half axis b.
    EXPECT_NEAR(trail->Place().Position().y, 50, 0.01);
    // The trail is still off this early in the first round, although its object already moves; 50
    // frames later it is on.
    EXPECT_FALSE(trail->Get<TrailRenderer>()->IsEnabled());
    Frames(50);
    EXPECT_TRUE(trail->Get<TrailRenderer>()->IsEnabled());
}

}    // namespace
