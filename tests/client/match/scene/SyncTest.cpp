// Two players who watch a match together: both begin when the server says so.
#include "client/match/playback/MatchEventMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "tests/support/WithServer.h"

namespace {

// Lets a MatchSyncManager wait for a partner whose coming the server decides, and measures in
// world time how long the match is held up. setUp has to finish before begin or StartSync is
// called. Time moves through pass, which sets the server's clock to the client's before each frame
// so that both agree on when the match begins. Requests are counted on the way.
struct Sync : WithServer {
    Ref<Qm::MatchSyncManager> sync = NewObject("sync")->Add<Qm::MatchSyncManager>();
    int polls = 0;

    explicit Sync(int partnerComes = 3) : WithServer({.PartnerComes = partnerComes}) {
        // Only counts: the empty optional leaves the answer to the server.
        server.Intercept([this](const standin::HttpRequest&) { return ++polls, std::optional<standin::HttpReply>(); });
        SignIn();
        // Signing in has sent requests, too, which are no polls.
        polls = 0;
    }
    void pass() {
        server.SetClock(Qm::HxTime::GetNowJST());
        Frames(1);
    }
    void setUp() {
        const Running settingUp = sync->Start(sync->SetUp(true));
        for (int i = 0; i < 1000 && settingUp; ++i) pass();
    }
    // Seconds until the match begins, or goes on.
    double begin() {
        const double start = World::Time();
        sync->StartSync();
        while (sync->IsSync() && World::Time() < start + 60) pass();
        return World::Time() - start;
    }
};

// Far beyond the 60 seconds at which begin gives up, so nobody comes.
struct Alone : Sync { Alone() : Sync(1000) {} };

}    // namespace

TEST_F(Sync, TheMatchBeginsSoonAfterTheOtherOneHasCome) {
    setUp();
    EXPECT_NEAR(begin(), 3, 2);
    EXPECT_FALSE(sync->IsSycFailed());
    EXPECT_LE(polls, 8) << "once a second at most";
    // The partner is already there the second time, so there is no new wait.
    EXPECT_LT(begin(), 0.5) << "the screen is dark meanwhile";
}

TEST_F(Alone, WhoIsLeftAloneBeginsAfterTheWait) {
    bool isTold = false;
    MatchScene::EventManager::GetInstance()->OnSyncFailed.Add({sync, [&] { isTold = true; }});
    setUp();
    EXPECT_NEAR(begin(), 30, 3);
    EXPECT_TRUE(sync->IsSycFailed());
    EXPECT_TRUE(isTold);
    EXPECT_EQ(sync->GetTimeRest(), 0);
}

TEST_F(Alone, WhoLeavesTheMatchAsksNoMore) {
    setUp();
    sync->StartSync();
    for (int i = 0; i < 120; ++i) pass();
    EXPECT_TRUE(sync->IsSync());
    sync->Release();
    const int asked = polls;
    // Long enough for several more polls if Release had left the routine running.
    for (int i = 0; i < 300; ++i) pass();
    EXPECT_FALSE(sync->IsSync());
    EXPECT_EQ(polls, asked);
}
