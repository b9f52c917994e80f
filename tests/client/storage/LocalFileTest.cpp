/*
 * Checks how records get into encrypted files and back, on two levels. Aes saves and loads one
 * record under a given password and reports failure to its caller, while LocalFile holds a record
 * in memory, uses LocalFilePassword and carries on when a file is damaged or can't be written.
 * LocalFile finds "club.bytes" in the test's folder, so path and that name mean the same file.
 */
#include "client/storage/LocalFile.h"
#include "tests/support/DataFolder.h"

#include <sys/resource.h>

#include <csignal>
#include <fstream>

namespace Qm {

namespace {

// The defaults tell where a value came from: 3 points mean a fresh record, not a loaded one.
struct Club {
    int points = 3;
    std::string name = "FC";
    std::vector<int> results;
    RECORD(points, name, results)
};

struct OlderClub {
    int points = 7;
    bool open = true;
    RECORD(points, open)
};

// Has the member names of Club, but points and name have changed types, so results alone fits a
// saved Club.
struct OtherClub {
    std::string points;
    int name = 1;
    std::vector<int> results;
    RECORD(points, name, results)
};

struct LocalFiles : testing::Test {
    DataFolder folder;
    std::filesystem::path path = folder.path / "club.bytes";

    // Counts whatever lies in the folder, so a leftover of a failed save would show.
    std::size_t Count() const {
        return std::size_t(std::distance(std::filesystem::directory_iterator(folder.path), std::filesystem::directory_iterator()));
    }
};

}    // namespace

TEST_F(LocalFiles, HoldRecordsThatNobodyElseReads) {
    EXPECT_EQ(Aes::Encrypt("", "plank").size(), 96u);
    // 32 bytes of text make the result 32 bytes longer than that of an empty one.
    EXPECT_EQ(Aes::Encrypt(std::string(32, 'x'), "plank").size(), 128u);
    // Equal texts give different bytes, so files can't be compared to see whether their records
    // are equal.
    EXPECT_NE(Aes::Encrypt("text", "plank"), Aes::Encrypt("text", "plank"));

    Aes::SaveFile(path, "plank", Club{5, "通", {1, 2}});
    const auto club = Aes::LoadFile<Club>(path, "plank");
    ASSERT_TRUE(club);
    EXPECT_EQ(club->name, "通");
    EXPECT_EQ(club->results, (std::vector{1, 2}));
    EXPECT_FALSE(Aes::LoadFile<Club>(path, "board"));
    EXPECT_FALSE(Aes::LoadFile<Club>(folder.path / "none.bytes", "plank"));
}

TEST_F(LocalFiles, MembersMayComeAndGoButKeepTheirType) {
    Aes::SaveFile(path, "plank", OlderClub());
    const auto club = Aes::LoadFile<Club>(path, "plank");
    ASSERT_TRUE(club);
    EXPECT_EQ(club->points, 7);
    EXPECT_EQ(club->name, "FC");
    Aes::SaveFile(path, "plank", Club());
    // Aes refuses the whole record if a member's type differs, whereas LocalFile below takes the
    // members that fit and leaves the others at their defaults.
    EXPECT_FALSE(Aes::LoadFile<OtherClub>(path, "plank"));

    Aes::SaveFile(path, LocalFilePassword(), Club{5, "通", {1, 2}});
    const OtherClub other = LocalFile<OtherClub>("club.bytes").Load();
    EXPECT_EQ(other.name, 1) << "only what fits";
    EXPECT_EQ(other.results, (std::vector{1, 2}));
}

TEST_F(LocalFiles, NoDamageGoesUnnoticed) {
    Aes::SaveFile(path, "plank", Club());
    const std::string whole = *Files::Read(path);
    const auto loads = [&](std::string_view bytes) {
        std::ofstream(path, std::ios::binary) << bytes;
        return Aes::LoadFile<Club>(path, "plank").has_value();
    };
    // Steps of 7 move the flipped bit down by one each time: byte 0 bit 0, byte 7 bit 7, byte 14
    // bit 6. So each bit position gets its turn.
    for (std::size_t at = 0; at < whole.size(); at += 7) {
        std::string flipped = whole;
        flipped[at] ^= char(1 << at % 8);
        EXPECT_FALSE(loads(flipped)) << at;
        EXPECT_FALSE(loads(whole.substr(0, at))) << at;
    }
    EXPECT_TRUE(loads(whole));
}

TEST_F(LocalFiles, WhatDoesNotLoadIsPutAside) {
    LocalFile<Club> file("club.bytes");
    file.Load().points = 5;
    file.Save();
    const std::string damaged = Files::Read(path)->substr(1);
    std::ofstream(path, std::ios::binary) << damaged;

    // A second object is needed, since the first one already has its record in memory.
    LocalFile<Club> next("club.bytes");
    EXPECT_EQ(next.Load().points, 3);
    EXPECT_EQ(Files::Read(path.string() + ".damaged1"), damaged);
    // Loading has already written a new file with the defaults, without a call to Save.
    EXPECT_EQ(Aes::LoadFile<Club>(path, LocalFilePassword())->points, 3);
}

TEST_F(LocalFiles, FullDiskKeepsTheOldFile) {
    LocalFile<Club> file("club.bytes");
    file.Load().points = 5;
    file.Save();

    rlimit before, full;
    getrlimit(RLIMIT_FSIZE, &before);
    // Just the soft limit is lowered, so it can be raised again afterwards. A saved club takes
    // more than 100 bytes, so writing it fails midway.
    full = {100, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    // Writing past the limit raises SIGXFSZ, which would end the process. Ignored, it turns into a
    // failed write.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    file.Load().points = 6;
    // Save must not throw here, unlike Aes::SaveFile below.
    file.Save();
    EXPECT_ANY_THROW(Aes::SaveFile(path, "plank", Club()));
    // The limit holds for the whole process, so it is lifted before the checks and later tests
    // write anything.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_EQ(file.Load().points, 6) << "the change lasts until the game ends";
    EXPECT_EQ(LocalFile<Club>("club.bytes").Load().points, 5);
    EXPECT_EQ(Count(), 1u);
    file.Save();
    EXPECT_EQ(LocalFile<Club>("club.bytes").Load().points, 6);
}

}    // namespace Qm
