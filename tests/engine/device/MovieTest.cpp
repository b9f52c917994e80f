/*
 * Writes a tiny movie to a temporary file, plays it in a test world and checks its reports and the
 * brightness of its picture. Reports are told as words in the order they come. The movie follows
 * the frames of the world, not real time, so each change of picture falls on a known frame.
 */
#include "engine/device/MoviePlayer.h"
#include "engine/render/Texture.h"
#include "tests/engine/InWorld.h"

#include <filesystem>
#include <fstream>

namespace {

struct MovieTest : InWorld {
    // The process number keeps test runs at the same time from sharing a file.
    const std::string path = std::filesystem::temp_directory_path() / ("movie" + std::to_string(::getpid()));
    Ref<MoviePlayer> player = world.Top()->Attach(std::make_unique<Object>("Movie"))->Add<MoviePlayer>();

    void SetUp() override {
        InWorld::SetUp();
        player->OnReport.Add({player, [](MoviePlayer::Report report) {
            // The names are looked up by the number of the report, so they must stand in the order
            // of that enum.
            static constexpr std::string_view NAMES[]{"metadata ", "first ", "finished ", "failed "};
            told += NAMES[int(report)];
        }});
    }
    void TearDown() override { std::filesystem::remove(path); }

    // Three grey pictures, each brighter than the one before, for as long as eight frames of the game.
    void write() {
        std::ofstream file(path, std::ios::binary);
        file << "YUV4MPEG2 W16 H16 F8:1 Ip A1:1 C420jpeg\n";
        for (const int brightness : {40, 120, 200})
            file << "FRAME\n" << std::string(16 * 16, char(brightness)) << std::string(16 * 16 / 2, char(128));
    }
    int brightness() const { return player->Picture() ? player->Picture()->Pixels()[0] : -1; }
};

TEST_F(MovieTest, PlaysOnTheGamesClockAndReports) {
    write();
    player->SetEnabled(false);
    player->Open(path);
    Frames(2);
    EXPECT_EQ(Told(), "");
    player->SetEnabled(true);
    Frames(1);
    EXPECT_EQ(Told(), "metadata ");
    EXPECT_EQ(brightness(), -1);
    Frames(8);
    EXPECT_EQ(Told(), "first ");
    // Brightness is stretched from video range: (40 - 16) * 255 / 219 is about 28, and 120 and 200
    // become 121 and 214.
    EXPECT_NEAR(brightness(), 28, 3);
    Frames(1);
    EXPECT_NEAR(brightness(), 121, 3);
    player->SetEnabled(false);
    // While switched off the movie stands still, so these 20 frames do not count towards its 24.
    Frames(20);
    player->SetEnabled(true);
    Frames(8);
    EXPECT_NEAR(brightness(), 214, 3);
    Frames(7);
    EXPECT_EQ(Told(), "");
    Frames(1);
    EXPECT_EQ(Told(), "finished ");
    EXPECT_FALSE(player->IsPlaying());
}

TEST_F(MovieTest, WhatIsNoMovieIsReported) {
    // A playlist only names another file, and must not be followed.
    std::ofstream(path) << "#EXTM3U\n#EXTINF:1,\n/etc/hostname\n";
    player->Open(path);
    Frames(3);
    // The error message is told as well, ahead of the report.
    EXPECT_EQ(Told(), "no movie: " + path + " failed ");
}

}    // namespace
