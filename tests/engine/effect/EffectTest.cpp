/*
 * Runs particles, a trail and a sprite in a test world, draws them into a small target and
 * measures what is lit. The shared helper puts the world's origin in the middle of 40 x 40 pixels,
 * one unit to a pixel, so a place in the world can be read off the picture. With 64 frames to a
 * second, the counts and lengths can be worked out beforehand.
 */
#include "engine/effect/MovieDisplay.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/effect/SpriteRenderer.h"
#include "engine/effect/TrailRenderer.h"
#include "engine/render/RenderTarget.h"
#include "tests/engine/InWorld.h"

namespace {

struct EffectTest : InWorld {
    Ref<Object> object = world.Top()->Attach(std::make_unique<Object>("Effect"));

    // How many pixels of 40 x 40 around the middle are lit, and the box that they fill.
    struct Lit { int count = 0; Box box{{40, 40}, {0, 0}}; };
    Lit lit(Ref<Graphic> graphic) {
        RenderTarget target(40, 40);
        target.Draw([&](Painter& painter) {
            graphic->Draw(painter, Matrix::Of({20, 20}, {}, {1, 1, 1}) * object->Place().World(), {});
        });
        const auto picture = target.Copy();
        const auto pixels = picture->Pixels();
        Lit lit;
        for (int i = 0; i < 40 * 40; ++i) {
            // A pixel has four bytes, of which the first is looked at; below 8 it counts as dark.
            if (pixels[std::size_t(i) * 4] < 8) continue;
            const Vec2 at{float(i % 40), float(i / 40)};
            lit.box = {{std::min(lit.box.min.x, at.x), std::min(lit.box.min.y, at.y)},
                       {std::max(lit.box.max.x, at.x + 1), std::max(lit.box.max.y, at.y + 1)}};
            ++lit.count;
        }
        return lit;
    }
};

TEST_F(EffectTest, ParticlesPlayUntilTheirRoundEnds) {
    // The settings are filled in while the object is off, so that its first round already plays by
    // them.
    object->SetActive(false);
    const auto particles = object->Add<ParticleSystem>();
    particles->Fill(Data::Table{{"duration", "0.5"},
                                {"loop", "false"},
                                {"rate", "16"},
                                {"burst", "3"},
                                {"most", "6"},
                                {"life", "0.25 0.25"},
                                {"speed", "16 16"},
                                {"direction", "0 0"},
                                {"size", "2 2"}},
                    *object);
    object->SetActive(true);
    Frames(1);
    EXPECT_TRUE(particles->IsPlaying());
    EXPECT_EQ(particles->Count(), 3);
    Frames(12);
    // 12 frames at 16 a second bring 3 more particles. The burst of 3 is 0.19 s old and lives 0.25
    // s, so all 6 are there.
    EXPECT_EQ(particles->Count(), 6);
    const auto seen = lit(particles);
    EXPECT_GT(seen.count, 4);
    EXPECT_GT(seen.box.min.x, 18);
    // They fly straight to the right, so the box is no higher than one particle.
    EXPECT_EQ(seen.box.Size().y, 2);
    // The last particle is gone 0.5 + 0.25 s after the start, which is 48 frames; 63 have run by
    // now.
    Frames(50);
    EXPECT_FALSE(particles->IsPlaying() || particles->IsAlive());

    // Switching the object off and on starts a new round, burst included.
    object->SetActive(false);
    object->SetActive(true);
    Frames(1);
    EXPECT_EQ(particles->Count(), 3);
    particles->Pause();
    // Far longer than a particle lives, so a pause also stops their ageing.
    Frames(100);
    EXPECT_EQ(particles->Count(), 3);
    particles->Play();
    particles->Stop();
    // 20 frames are 0.31 s, enough for what was alive at the stop to die.
    Frames(20);
    EXPECT_FALSE(particles->IsAlive());
}

TEST_F(EffectTest, TrailsFollowTheirObject) {
    const auto trail = object->Add<TrailRenderer>();
    // A quarter of a second is 16 frames, and at half a unit a frame the trail grows to 8.
    trail->SetTime(0.25);
    trail->SetWidth(4, 4);
    const auto move = [&](int frames) {
        while (frames--) {
            object->Place().SetPosition(object->Place().Position() + Vec3(0.5f, 0));
            Frames(1);
        }
    };
    move(16);
    EXPECT_EQ(lit(trail).box.Size(), Vec2(8, 4));
    move(16);
    // After twice the way it is no longer than before, since its oldest part has faded; its head
    // is at 20 + 32 / 2 = 36.
    EXPECT_NEAR(lit(trail).box.Size().x, 8, 1);
    EXPECT_NEAR(lit(trail).box.max.x, 36, 1);
    trail->Clear();
    EXPECT_EQ(lit(trail).count, 0);
}

TEST_F(EffectTest, SpritesKeepTheirOwnSize) {
    const auto texture = std::make_shared<Texture>(10, 6);
    std::ranges::fill(texture->Pixels(), 255);
    object->Add<SpriteRenderer>()->SetSprite(std::make_shared<Sprite>(texture, Vec2{0, 1}));
    // The origin at (20, 20) is the left end of the sprite's edge with the greatest y, so its 10 x
    // 6 pixels lie to the right of it and towards smaller y.
    EXPECT_EQ(lit(object->Get<Graphic>()).box, (Box{{20, 14}, {30, 20}}));
}

}    // namespace
