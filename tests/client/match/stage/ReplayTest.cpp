// What is kept of the last seconds, and how it's shown again.
#include "client/match/playback/record/ReplayPlayer.h"

#include "client/match/engine/AIMessageQueue.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "engine/asset/Bundles.h"
#include "engine/data/Json.h"
#include "tests/client/match/Motions.h"
#include "tests/engine/InWorld.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;
using namespace match::replay;

namespace {

constexpr PlayerID WING{defines::Side::Away, 7};

// The ball's x is the time and the player's x twice the time, so a test can read from a position
// which moment is shown.
void record(ReplayData& data, std::initializer_list<double> times) {
    for (const double time : times) {
        auto& frame = data.BeginFrame(time);
        frame.BallPosition = {float(time), 0, 0};
        frame.Players[std::size_t(WING.Index())].Position = {float(time) * 2, 0, 0};
        data.EndFrame();
    }
}

TEST(ReplayData, TheOldestFramesMakeWay) {
    // Room for three frames and two events. Of the frames 1 to 5 only 3, 4 and 5 remain.
    ReplayData data(3, 2);
    record(data, {1, 2, 3, 4, 5});
    EXPECT_EQ(data.FrameCount(), 3u);
    EXPECT_EQ(data.GetFrameData(0).Time, 3);
    // A time before the oldest frame or after the newest finds nothing; it isn't moved to the
    // nearest end.
    EXPECT_FALSE(data.FindFrameData(2.9));
    EXPECT_FALSE(data.FindFrameData(5.1));
    // 4.25 lies between the frames 4 and 5, so the earlier one is given along with a part of 0.25
    // to blend towards the later.
    const auto found = data.FindFrameData(4.25);
    EXPECT_EQ(found.prev->Time, 4);
    EXPECT_NEAR(found.part, 0.25, 1e-6);
    EXPECT_EQ(data.FindFrameData(3.5).prev->Time, 3) << "backwards too";

    for (const double time : {1.0, 2.0, 3.0}) data.SetEvent(time, EventType::ShootFailed);
    EXPECT_EQ(data.GetEventData(0, 3).size(), 2u);
    EXPECT_EQ(data.GetEventData(2, 3).size(), 1u);
}

TEST(ReplayData, APlayerIsMovedBehindALineInAllFrames) {
    ReplayData data(10, 0);
    record(data, {1, 2, 3});
    // At time 2 he is at x 4 and should be at 3, so the whole run is shifted by -1: 2 becomes 1 in
    // the first frame and 6 becomes 5 in the last. Shifting only one frame would make him jump.
    data.CorrectPlayerPosX(2, WING, -52.63F, 3);
    EXPECT_EQ(data.GetFrameData(0).Players[std::size_t(WING.Index())].Position.x, 1);
    EXPECT_EQ(data.GetFrameData(2).Players[std::size_t(WING.Index())].Position.x, 5);
    // By the same shift he now stands at 3 at time 2, so there is nothing left to move and a
    // second call must not add up.
    data.CorrectPlayerPosX(2, WING, 10, 3);
    EXPECT_EQ(data.GetFrameData(2).Players[std::size_t(WING.Index())].Position.x, 5) << "he's there already";
}

struct ReplayTest : InWorld {
    ReplayData data{100, 10};
    ReplayTest() {
        MatchEventMan::Init();
        MatchCommon::Init();
        auto& common = MatchCommon::Common();
        common.Stats = std::make_shared<stats::MatchStats>();
        common.RootTransform = NewObject("root");
        // The replay moves the object of this name, so it has to exist under the root before a
        // player is made.
        NewObject("ball", common.RootTransform);
        record(data, {10, 11, 12});
    }
    ~ReplayTest() override {
        MatchCommon::Quit();
        MatchEventMan::Quit();
    }
};

TEST_F(ReplayTest, ItEndsWithTheLastFrameAndGivesBackTheRest) {
    // The last frame is 12, so the last 1.5 seconds begin at 10.5, between two recorded frames.
    ReplayPlayer player(data, ReplayPlayer::LastSeconds(data, 1.5), {}, nullptr);
    EXPECT_EQ(player.Time(), 10.5);
    EXPECT_EQ(player.UpdateDelta(1), 0);
    EXPECT_EQ(FindObject("ball")->Place().WorldPosition().x, 11.5F);
    // From 11.5 only half a second is left. The unused quarter is returned, so that the caller can
    // spend it on whatever follows.
    EXPECT_NEAR(player.UpdateDelta(0.75), 0.25, 1e-9);
    EXPECT_TRUE(player.IsFinished());
}

TEST_F(ReplayTest, ItBeginsWithTheRunUpToAFreeKick) {
    ReplayData kicked(100, 0);
    for (double time = 0; time <= 8; time += 0.25) {
        // The ball rests at x 6 until time 6 and then moves with the time, like one waiting for a
        // free kick.
        kicked.BeginFrame(time).BallPosition = {float(std::max(time, 6.)), 0, 0};
        kicked.EndFrame();
    }
    // Counting back 4.5 seconds gives 3.5, when the ball still lies there. The start moves up to
    // half a second before it first moves. With 1.5 seconds the start is 6.5, where it's already
    // rolling, so nothing is cut.
    EXPECT_EQ(ReplayPlayer::LastSeconds(kicked, 4.5).start, 5.5);
    EXPECT_EQ(ReplayPlayer::LastSeconds(kicked, 1.5).start, 6.5);
}

TEST_F(ReplayTest, ThePictureStandsStillAtTheOffsidePass) {
    data.SetEvent(11, EventType::OffsideKick);
    // This one is past the end of the span shown, 10 to 11, so it must not be heard.
    data.SetEvent(11.2, EventType::OffsideKick);
    int kicks = 0;
    const auto heard = MatchEventMan::GetInstance()->OnReplayOffsideKick.Listen([&] { kicks++; });
    ReplayPlayer player(data, {10, 11}, {}, nullptr);
    player.OffsideStopTime = 1;
    player.UpdateDelta(0.75);
    // The picture goes from 10.75 to 11 and the other quarter comes back unused. The stop of one
    // second then takes 0.75 and 0.25 from the next two calls, and the last quarter is returned.
    // Only then is the replay finished, although its time has stood at the end all along.
    EXPECT_NEAR(player.UpdateDelta(0.5), 0.25, 1e-9);
    EXPECT_FALSE(player.IsFinished());
    EXPECT_EQ(player.UpdateDelta(0.75), 0);
    EXPECT_NEAR(player.UpdateDelta(0.5), 0.25, 1e-9);
    EXPECT_TRUE(player.IsFinished());
    EXPECT_EQ(kicks, 1);
}

TEST_F(ReplayTest, WithoutFramesItIsOver) {
    data.Clear();
    ReplayPlayer player(data, ReplayPlayer::ALL, {}, nullptr);
    EXPECT_TRUE(player.IsFinished());
    // All of the time is given back, so an empty replay costs its caller nothing.
    EXPECT_EQ(player.UpdateDelta(0.5), 0.5);
}

// Written to a file, put beside the motions, and shown by a stage that names it.
TEST_F(InWorld, ARecordingOfAnotherMatchIsShown) {
    MadeUpMatch match;
    Motions motions;
    auto& common = MatchCommon::Common();
    playback::aiparser::AIMessageQueue queue;
    common.PlaybackManager = std::make_shared<playback::MatchPlayback>(queue);
    common.MatchConfig = std::make_shared<MatchConfig>();
    common.CameraDB = Bundles::Find("qm/ma/mama")->Load<Store>("CameraDB");
    const auto player = common.Stats->FindPlayer(WING);
    // The player needs the bones of the hierarchy, as the recorded clip is posed on them and the
    // feet are looked up by name below.
    anim3d::AddBones(motions.db->Hrc(), player);

    ReplayData recorded(10, 10);
    for (const double time : {10.0, 11.0}) {
        auto& frame = recorded.BeginFrame(time);
        frame.BallPosition = {float(time), 0.5F, -3};
        auto& wing = frame.Players[std::size_t(WING.Index())];
        wing = {.Valid = true, .Position = {float(time) * 2, 0, 7}, .Rotation = 90};
        // The clip is held at half a second and mirrored, which is why the left foot is expected
        // in front.
        wing.Main = {motions.pack->Load<anim3d::Anim3D>("shoot")->Core, 0.5F, true};
        recorded.EndFrame();
    }
    recorded.SetEvent(10.5, EventType::ShootKicked, WING);

    // Finds the full name of a stored type by its ending and wraps the fields in the form in which
    // a store keeps a record.
    const auto record = [](std::string_view type, Data::Table fields) {
        const auto known = std::ranges::find_if(StoreRecords(), [=](auto& each) { return each.type.ends_with(type); });
        return Data::Table{{"is", std::string(known->type)}, {"with", std::move(fields)}};
    };
    const Data stages = Data::Table{
        {"Film", record("::MatchStageReplayConfig", {{"ReplayTime", 5.0}, {"ReplayDataSource", std::int64_t(0)}, {"ReplayData", std::string("volley")}, {"Cameras", std::string("Near")}})},
        {"Near", record("::MatchStageStaticCameraConfig", {{"Camera", std::string("Replay")}, {"Position", std::string("0 5 0")}})}};
    // The recording and the stages share one pack, written and read back, so the stage finds
    // "volley" by name just as it would find a shipped file.
    const auto pack = Pack::Read(Pack::Write({{"volley.json", recorded.ToFile()}, {"Stages.store", ToJson(stages)}}, "films", {"qm/3d/3dan"}));
    common.StageDB = pack->Load<Store>("Stages");
    PlayerID shooter;
    const auto heard = MatchEventMan::GetInstance()->OnReplayShootKicked.Listen([&](PlayerID who) { shooter = who; });
    match.Man()->Initialized = true;
    match.Man()->SetNextStage({"Film"});
    // Longer than the single second recorded, so the replay has run out and shows its last frame:
    // ball at 11, player at twice that.
    Frames(int(2.5 / FRAME));
    EXPECT_EQ(common.Stats->FindNamedObject("ball")->Place().WorldPosition().x, 11);
    EXPECT_EQ(player->Place().WorldPosition().x, 22);
    // He is turned by 90 degrees and faces along x, so a larger x means farther forward.
    const auto ahead = [&](const char* foot) { return player->FindBelow(foot)->Place().WorldPosition().x; };
    EXPECT_GT(ahead("sk_foot_l"), ahead("sk_foot_r") + 0.3F) << "his left foot shoots";
    EXPECT_EQ(shooter, WING);
}

}    // namespace
