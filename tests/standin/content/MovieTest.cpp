#include "engine/Core.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/device/MoviePlayer.h"
#include "engine/render/Texture.h"
#include "standin/content/Animation.h"
#include "standin/content/Movie.h"
#include "standin/content/Sound.h"

#include <gtest/gtest.h>

namespace {

// Red for half a second, then blue.
std::filesystem::path film() {
    const auto path = std::filesystem::temp_directory_path() / ("film" + std::to_string(::getpid()));
    const auto animation = content::MakeAnimation(R"(<animation size="64 64"><clip name="all" frames="30">
        <part size="64 64" color="#ff0000"/><part size="64 64" color="#0000ff" from="16"/></clip></animation>)");
    content::Sound sound(2, false);
    sound.Add({.wave = "sine", .at = 0, .length = 2, .from = 440, .to = 440, .fall = 0});
    sound.Finish(0.5);
    content::MakeMovie(path, {.animation = animation.data, .width = 64, .height = 64, .rate = 10, .seconds = 1}, sound);
    return path;
}

const char* colorOf(engine::Texture& picture) {
    const auto* pixel = &picture.Pixels()[32 * 64 * 4];
    return pixel[0] > 200 && pixel[2] < 50 ? "red" : pixel[2] > 200 && pixel[0] < 50 ? "blue" : "other";
}

TEST(MovieTest, TheGameCanPlayWhatIsFilmed) {
    const auto path = film();
    engine::Movie movie(path);
    const auto heard = movie.Sound();
    std::filesystem::remove(path);
    ASSERT_TRUE(heard);
    EXPECT_NEAR(heard->Length(), 1, 0.05);
    EXPECT_NEAR(movie.Length(), 1, 0.05);
    const auto loudness = [&](double at) { return std::ranges::max(heard->Read(int(at * heard->SampleRate()), 1000, 0)); };
    EXPECT_GT(loudness(0.4), 0.3);
    EXPECT_LT(loudness(heard->Length() - 0.04), 0.1);          // the song would go on
    const auto colorAt = [&](double seconds) {
        movie.ShowAt(seconds);
        return colorOf(*movie.Picture());
    };
    EXPECT_STREQ(colorAt(0.2), "red");
    EXPECT_STREQ(colorAt(0.8), "blue");
    EXPECT_FALSE(movie.ShowAt(1.2));
}

TEST(MovieTest, PicturesKeepUpWithTheSoundAfterALongFrame) {
    const auto path = film();
    engine::World world;
    const engine::Audio audio(engine::Audio::Output::MEMORY);
    const auto player = world.Top()->Attach(std::make_unique<engine::Object>("Movie"))->Add<engine::MoviePlayer>();
    player->Open(path);
    for (int i = 0; i < 5; ++i) world.Frame(0.02);
    EXPECT_STREQ(colorOf(*player->Picture()), "red");
    world.Frame(0.6);
    EXPECT_STREQ(colorOf(*player->Picture()), "blue");
    std::filesystem::remove(path);
}

}    // namespace
