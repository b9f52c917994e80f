/*
 * Checks that a match being played is recorded to disk and can be offered again after a restart,
 * and that the player's options survive loading and saving. Each test records through MatchResume,
 * saves, calls Restart() to drop what is in memory, and then asks SuspendState() what the files
 * still say. The order matters: a state read before the restart may differ from the one that a new
 * start finds. The fixture points the data folder at a temporary directory and turns recording on
 * in the configuration.
 */
#include "client/framework/StartingOver.h"
#include "client/match/MatchDataManager.h"
#include "client/match/MatchResume.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchOption.h"
#include "client/storage/LocalSaveData.h"
#include "engine/device/Files.h"
#include "engine/device/SharedLibrary.h"

using namespace match;
using enum defines::MatchHalf;

namespace {

// A player of his own, in a match that is recorded.
struct ResumeTest : testing::Test {
    // The process ID in the name keeps test runs that go on at the same time out of each other's
    // files.
    std::filesystem::path before = Files::DataFolder, folder = std::filesystem::temp_directory_path() / ("vmard-resume-" + std::to_string(getpid()));

    ResumeTest() {
        std::filesystem::create_directories(folder);
        Files::DataFolder = folder;
        MatchCommon::Init();
        MatchCommon::Common().Config = std::make_shared<MatchPlaybackConfig>();
        MatchCommon::Common().Config->Set(true, "match/resume/EnableRecord");
    }
    ~ResumeTest() override {
        MatchCommon::Quit();
        // The data folder is a static that outlives the fixture, so it is put back before the
        // temporary directory is deleted.
        Files::DataFolder = before;
        std::filesystem::remove_all(folder);
    }
    // What was held in memory is gone.
    static void Restart() {
        Qm::StartingOver::Reset();
        // Adds "." so that the path differs as text but still names the same directory; the saved
        // files stay within reach.
        Files::DataFolder /= ".";
    }
};

}    // namespace

TEST_F(ResumeTest, TheLastSixteenPointsOutlastTheGame) {
    MatchResume::BeginRecord(0);
    for (int scene = 1; scene <= 15; ++scene) MatchResume::Record(scene * 100, First);
    MatchResume::Record(1500, Second);
    MatchResume::Record(CSDEF::MATCH3D::PERIOD_OF_TIME::NIGHT);
    MatchResume::Save();
    // The match that is being recorded right now isn't offered for resuming; only after the
    // restart is it.
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::None);

    Restart();
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::SecondHalf);
    const auto& data = MatchResume::ResumeData();
    // BeginRecord gives one point, the loop 15 and the second half one more, which makes 17.
    // Setting the time of day adds none.
    EXPECT_EQ(data.TotalCount, 17);
    EXPECT_EQ(data.Frames_1.size(), 16U);
    // With room for 16 the point of frame 0 has dropped out. The oldest one left was recorded at
    // 100 and is kept as 101, one frame further on.
    EXPECT_EQ(data.Frames_1.front(), 101);
    EXPECT_TRUE(data.IsNight);

    EXPECT_TRUE(MatchResume::Clear());
    Restart();
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::None);
}

TEST_F(ResumeTest, AMatchBeginsAnewAfterAnUpdate) {
    // One hour newer than the library keeps the match, one hour older drops it, as a record from
    // before an update.
    for (const int hours : {1, -1}) {
        MatchResume::BeginRecord(0);
        MatchResume::Record(1500, Second);
        MatchResume::Save();
        Qm::StartingOver::Reset();                     // it's on the disk then
        // Set only after the write is done, since a later write would give the file a new time.
        last_write_time(folder / "match.bytes", SharedLibrary::Changed("dravo_11500") + std::chrono::hours(hours));
        Restart();
        EXPECT_EQ(MatchResume::SuspendState(), hours > 0 ? MatchSuspendState::SecondHalf : MatchSuspendState::None);
        // Clears the record in both rounds, also where it was too old to be offered, so the next
        // round starts from nothing.
        EXPECT_TRUE(MatchResume::Clear());
    }
}

TEST_F(ResumeTest, AnotherAccountDoesNotGoOnWithTheMatch) {
    MatchResume::BeginRecord(0);
    MatchResume::Save();
    Qm::StartingOver::AccountChanged();
    Restart();
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::None);
}

TEST_F(ResumeTest, AMatchThatIsOnlyShownLeavesThePlayersAsItWas) {
    MatchResume::BeginRecord(0);
    MatchResume::Record(1500, Second);
    MatchResume::Save();
    MatchResume::SetShown(true);
    // A match that is only shown has a record of its own, which is still empty here.
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::None);
    MatchResume::BeginRecord(0);
    MatchResume::Save();
    Restart();
    // After a restart the player's own match is the one asked about again, and the shown one
    // hasn't overwritten it.
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::SecondHalf);
    MatchResume::SetShown(true);
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::FirstHalf);
    // Clears the shown record alone; the player's own is still there two lines on.
    EXPECT_TRUE(MatchResume::Clear());
    MatchResume::SetShown(false);
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::SecondHalf);
}

TEST_F(ResumeTest, AReplayLeavesTheMatchThatIsStillToBeReported) {
    MatchResume::BeginRecord(0);
    MatchResume::EndRecord(3000);
    MatchResume::Save();
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::LEAGUE, .replayId = 1});
    MatchResume::BeginRecord(0);
    MatchResume::Save();
    Restart();
    // The replay called BeginRecord and Save as well, yet the finished match is still the one
    // found.
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::Finished);
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::CHAMP_ROAD, .matchId = 1});
    Restart();
    // Nothing was recorded or cleared since the last check. Only the current match is another one,
    // and for that the finished match isn't offered.
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::None);
}

// Between BeginResume and EndResume a Save is held back. If the game stops in between, nothing
// reaches the disk; EndResume makes up for the held save without another call to Save.
TEST_F(ResumeTest, NothingIsWrittenOnTheWayBack) {
    MatchResume::BeginResume();
    MatchResume::BeginRecord(0);
    MatchResume::Save();
    Restart();
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::None);

    MatchResume::BeginResume();
    MatchResume::BeginRecord(0);
    MatchResume::Save();
    MatchResume::EndResume();                      // now it is
    Restart();
    EXPECT_EQ(MatchResume::SuspendState(), MatchSuspendState::FirstHalf);
}

TEST_F(ResumeTest, OptionsAreThePlayersAndTheMatchs) {
    using namespace MatchOption;
    Qm::LocalSaveData::SaveBgmMute(true);
    MatchOption::Load();
    // What is stored is the mute flag, so its meaning is the reverse of the option: muted means
    // BGM() is false.
    EXPECT_FALSE(BGM());
    EXPECT_TRUE(SE());
    Choose(Choice::BGM, true);
    Choose(Choice::DoubleSpeedPlayback, true);
    EXPECT_TRUE(BGM() && DoubleSpeedPlayback());
    MatchCommon::Common().Config->Set(false, "match/sound/EnableBGM");
    // The configuration has the last word: the player's choice is still on, but the match doesn't
    // allow music.
    EXPECT_FALSE(BGM());
    MatchOption::Save();
    // Saves the choice and not the outcome, or a match without music would mute the player's later
    // ones.
    EXPECT_FALSE(Qm::LocalSaveData::LoadBgmMute());
    MatchCommon::Common().Config->Set(false, "match/panel/SpeedCtrl/enable");
    MatchOption::Load();
    // Without the speed panel the choice is remembered, but the option that playback reads is
    // turned off.
    EXPECT_TRUE(IsChosen(Choice::DoubleSpeedPlayback));
    EXPECT_FALSE(MatchCommon::Common().Config->GetBool(true, "match/option/EnableDoubleSpeedPlayback"));
}
