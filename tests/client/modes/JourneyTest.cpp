// The journey around the world: where its map opens and what is shown there first, and the ring of its pages.
#include "client/modes/journey/JourneyTheWorldDataManager.h"

#include "client/framework/StartingOver.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/journey/JourneyTheWorldPageScrollRect.h"
#include "client/modes/journey/JourneyTheWorldResultBaseObj.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"

namespace {

using namespace JourneyTheWorldDataManager;
using Qm::WorkData::Work;

// Small master tables give the stages and challenges and imported JSON gives the player's
// progress, and the journey's functions are asked what they make of the two. tell fills Work with
// the server's side, StandAt and IsPlayAnimNext add what the client remembers, and expect compares
// a single call of Enter with the staging and spot it should give. This state is global, so it is
// dropped before and after a test. The last two tests, on the result page and the ring of pages,
// go without tell.
struct Journey : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        // Event 5 owns worlds 2 and 3, while world 1 belongs to event 9. The unlock columns name
        // the stage that opens a row: 2-2 is opened by 2-1, and 3-1 by 2-2.
        use("MasterJwStage", "id\tjw_event_id\tworld_id\tstage_id\tunlock_jw_world_id\tunlock_jw_stage_id\tchallenge_group_id\n"
                             "101\t9\t1\t1\t0\t0\t1\n201\t5\t2\t1\t0\t0\t1\n202\t5\t2\t2\t2\t1\t2\n301\t5\t3\t1\t2\t2\t1\n");
        use("MasterJwChallenge", "id\tchallenge_group_id\tchallenge_no\n101\t1\t1\n102\t1\t2\n201\t2\t1\n");
        forget();
    }
    void TearDown() override {
        forget();
        Work::Init();
        MasterTables::TearDown();
    }
    static void forget() { Qm::StartingOver::AccountChanged(); }
    // Work is emptied first, so nothing of an earlier call stays behind. Stage 2-2 is left out
    // only if the newest spot is 2-1, and world 3 is added only if the newest spot lies in it.
    static void tell(Spot newest, const std::string& more = R"("Entered":true,"IsDispInfo":true)", const std::string& start = "2001-01-01 00:00:00", const std::string& end = "2100-01-01 00:00:00") {
        const std::string world = std::to_string(newest.world), stage = std::to_string(newest.stage);
        Work::Init();
        Work::Import(ParseJson(R"({"Mode":{"Jw":{"JwId":5,"EventStartDt":")" + start + R"(","EventMatchEndDt":")" + end + R"(","WorldId":)" + world + R"(,"StageId":)" + stage + R"(,"CurrentWorldId":)" + world +
            R"(,"CurrentStageId":)" + stage + "," + more + R"(,"Worlds":{"2":{"WorldId":2,"Stages":{"1":{"StageId":1,"IsClear":true,"Challenges":{"1":{"Index":1,"Value":true},"2":{"Index":2}}})" +
            (newest == Spot{2, 1} ? "" : R"(,"2":{"StageId":2,"Challenges":{"1":{"Index":1,"Value":true}}})") + "}}" + (newest.world == 3 ? R"(,"3":{"WorldId":3,"Stages":{"1":{"StageId":1}}})" : "") + "}}}}"));
    }
    static void expect(Staging staging, Spot spot, const char* why) {
        // Enter uses up IsPlayAnimNext, so both checks must read the same entry; a second call
        // would answer differently.
        const Entry entry = Enter();
        EXPECT_EQ(entry.staging, staging) << why;
        EXPECT_EQ(entry.spot, spot) << why;
    }
};

TEST_F(Journey, TheMapOpensWhereThePlayerStoodUnlessThereAreNews) {
    tell({2, 2}, R"("Entered":false,"IsDispInfo":true)");
    expect(Staging::FIRST_VISIT, {2, 2}, "the first visit");
    tell({2, 2}, R"("Entered":true,"IsDispInfo":false)");
    expect(Staging::INFORMATION, {2, 2}, "the server wants the help to be read again");

    tell({2, 2});
    StandAt({2, 1});
    expect(Staging::NONE, {2, 1}, "as it was left");
    // With the flag set, the spot is the one that the newest stage's unlock columns name, not the
    // newest stage itself: 2-2 leads back to 2-1, and below 3-1 leads back to 2-2.
    IsPlayAnimNext = true;
    expect(Staging::NEW_STAGE, {2, 1}, "the stage that opened the new one");
    EXPECT_FALSE(IsPlayAnimNext);
    tell({3, 1});
    IsPlayAnimNext = true;
    expect(Staging::NEW_WORLD, {2, 2}, "the world that opened the new one");

    StandAt({3, 1});
    tell({2, 2});
    expect(Staging::NONE, {2, 2}, "he isn't as far any more");
    StandAt({2, 1});
    // Only the start date differs from the call before, and that is enough for the remembered 2-1
    // to give way to the newest spot.
    tell({2, 2}, R"("Entered":true,"IsDispInfo":true)", "2002-01-01 00:00:00");
    expect(Staging::NONE, {2, 2}, "another event");
    StandAt({2, 1});
    forget();
    expect(Staging::NONE, {2, 2}, "another player");

    // Both a first visit and a new stage are pending here, yet an event that ended in 2001 stages
    // neither.
    IsPlayAnimNext = true;
    tell({3, 1}, R"("Entered":false)", "2001-01-01 00:00:00", "2001-01-02 00:00:00");
    expect(Staging::NONE, {3, 1}, "its days are over");
}

TEST_F(Journey, WorldsBeginWithTheFirstOfThisEventAndCountTheirChallenges) {
    tell({3, 1});
    EXPECT_EQ(ReachedWorlds().first, 2u);
    EXPECT_EQ(ReachedWorlds().last, 3u);
    // World 2 has three challenges, two from group 1 on its first stage and one from group 2 on
    // its second. The second challenge of 2-1 came without a Value, so two are achieved.
    EXPECT_EQ(StarsOf(2).achieved, 2);
    EXPECT_EQ(StarsOf(2).all, 3);
    EXPECT_EQ(StateOf({2, 1}), StageState::PASSED);
    EXPECT_EQ(StateOf({3, 1}), StageState::NEXT);
    EXPECT_EQ(StateOf({3, 2}), StageState::NOT_FOUND);
    // Worlds go in blocks of six, so 1 and 6 start at 1, 7 at 7 and 13 at 13. World 0 lies outside
    // them: it gets 1 and leaves a message.
    for (auto [world, first] : {std::pair{1u, 1u}, {6, 1}, {7, 7}, {13, 13}}) EXPECT_EQ(GetStartWorldId(world), first);
    EXPECT_EQ(GetStartWorldId(0), 1u);
    EXPECT_NE(Told().find("不正なworldId:0"), std::string::npos);
}

Routine setUp(Ref<JourneyTheWorldResultBaseObj> page, bool* isShown) { *isShown = co_await page->Setup(); }

// Its boxes are told of all the same.
TEST_F(Journey, AMatchOfAnEarlierOneHasNoPageOfItsOwn) {
    Work::Import(ParseJson(R"({"Result":{"Mode":{"Jw":{"EndMatch":{"EpReward":{"Ep":500}}}}}})"));
    MatchDataManager::KeepReported();
    World world;
    const auto page = NewObject("Page")->Add<JourneyTheWorldResultBaseObj>();
    // Starting as true, it can only turn false if Setup ran to its end inside Start, as no frame
    // passes before the check.
    bool isShown = true;
    EXPECT_FALSE(page->Start(setUp(page, &isShown)));
    EXPECT_FALSE(isShown);
    EXPECT_EQ(Told(), "") << "it shows nothing that isn't there";
}

TEST(JourneyPages, FollowInARingAndKeepTheWorldsThatStayInSight) {
    using Ring = JourneyTheWorldPageScrollRect;
    using Turned = std::vector<Ring::Turned>;
    const Worlds all{1, 7};
    EXPECT_EQ(Ring::TurnRing(3, 1, 0, all), (Turned{{0, 0}, {1, 1}, {2, 2}})) << "there is nothing before the first world";
    // A pair is a page and its world, with 0 for none. Around world 4 the pages 0, 1 and 2 hold 3,
    // 4 and 5. One turn on, pages 1 and 2 keep 4 and 5, and page 0 moves to the end for 6.
    EXPECT_EQ(Ring::TurnRing(3, 4, 1, all), (Turned{{1, 4}, {2, 5}, {0, 6}}));
    EXPECT_EQ(Ring::TurnRing(3, 4, -1, all), (Turned{{2, 2}, {0, 3}, {1, 4}}));
    // Two turns from world 5 leave only page 2 with its world 6. Page 1 would need world 8, which
    // is past the last, so it gets 0.
    EXPECT_EQ(Ring::TurnRing(3, 5, 2, all), (Turned{{2, 6}, {0, 7}, {1, 0}}));
}

}    // namespace
