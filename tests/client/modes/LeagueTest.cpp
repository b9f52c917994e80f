// Which league is shown, which season, and what the player may know of it.
#include "client/modes/league/League.h"
#include "client/modes/league/LeagueFilms.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/modes/league/SectionLeague.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/SpLeague2.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/device/Clock.h"
#include "tests/support/DataFolder.h"
#include "tests/support/WithServer.h"

#include <gtest/gtest.h>

namespace {

using Qm::LocalSaveData;
using Table = Data::Table;
using namespace CSDEF::LEAGUE;
using namespace LeagueDataManager;
using menu::league::SectionLeague;
namespace Days = menu::league::SpLeague2WorkEx;

constexpr std::uint32_t NO = 7;

// Sections before first get a RivalUserId of 0, which stands for having had no opponent there; the
// others get 200.
Table sections(int count, int first = 1) {
    Table all;
    for (int section = 1; section <= count; ++section) all[std::to_string(section)] = Table{{"SecNo", section}, {"RivalUserId", section < first ? 0 : 200}};
    return all;
}

struct Leagues : testing::Test {
    // As the first member it is built before the constructor's body clears the save data, and it
    // outlives the destructor's body.
    DataFolder folder;

    Leagues() {
        LocalSaveData::ClearData();
        LeagueDataManager::LeagueType = LeagueType::League;
        // Tests switch this and LeagueType to other values, and both are global, so each test must
        // start from the same ones.
        IsShowPrevResult = false;
        // The special leagues' dates below, the 9th to the 12th, are chosen around this day.
        Clock::Drive(DateTime(2026, 4, 10));
    }
    ~Leagues() override {
        Clock::Release();
        Qm::WorkData::Work::Init();
    }
    // The table is taken by value because the mark is written into it. An empty league therefore
    // still arrives as a table with that one entry.
    void play(const char* mode, Table league) {
        league["_isOverWrite"] = true;
        Qm::WorkData::Work::Import(Table{{"Mode", Table{{mode, league}}}});
    }
    void playLeague(Table changes) {
        // The next section is 4 of 18, so sections 1 to 3 count as played unless a test changes
        // that. Changes replace whole entries: giving Secs swaps the entire list.
        Table league{{"LeagueNo", int(NO)}, {"LeagueCat", int(CAT::NORMAL)}, {"LeagueState", int(STATE::READY)}, {"Div", int(DIV::DIV8)}, {"MaxSecNo", 18},
                     {"NextSecNo", 4}, {"Rank", 3}, {"IsEntry", true}, {"Secs", sections(18)}};
        for (auto& [name, value] : changes) league[name] = value;
        play("League", league);
    }
    // Five days of six sections each, standing before section 4 of day 3. It also switches
    // LeagueType, which the plain league's tests must not inherit.
    void playDays(Table changes) {
        Table days;
        for (int day = 1; day <= 5; ++day) days[std::to_string(day)] = Table{{"Day", day}, {"Secs", sections(6)}};
        Table league{{"SpLeagueId", int(NO)}, {"MaxDay", 5}, {"MaxSecNo", 6}, {"NextDay", 3}, {"NextSecNo", 4}, {"IsEntry", true}, {"JoinStartDay", 1},
                     {"State", int(CSDEF::SP_LEAGUE2::STATE::IN_PLAY)}, {"Days", days}};
        for (auto& [name, value] : changes) league[name] = value;
        play("SpLeague2", league);
        LeagueDataManager::LeagueType = LeagueType::SpLeague2;
    }
};

}    // namespace

TEST_F(Leagues, ASeasonStaysUntilItsRewardIsReceived) {
    // There are twenty sections although MaxSecNo is 18; the two extra ones are what HasPlayOffs
    // finds.
    const Table last{{"LeagueNo", 6}, {"Rank", 2}, {"MaxSecNo", 18}, {"IsReceived", false}, {"Secs", sections(20)}};
    playLeague({{"LastResult", last}});
    LeagueDataWork shown;
    EXPECT_EQ(std::tuple(shown.IsLastResult, shown.LeagueNo, shown.LeagueState, shown.NextSecNo), std::tuple(true, 6u, STATE::FINISHED, 0u));
    EXPECT_TRUE(shown.HasPlayOffs());

    playLeague({{"LastResult", Table{{"LeagueNo", 6}, {"Rank", 2}, {"IsReceived", true}}}});
    EXPECT_FALSE(LeagueDataWork().IsLastResult);
    // A received season is no longer shown by itself, but this switch brings it back.
    IsShowPrevResult = true;
    EXPECT_TRUE(LeagueDataWork().IsLastResult);
    EXPECT_TRUE(checkAllShowMatch()) << "there are no sections, and it's received";
}

TEST_F(Leagues, PlayOffsFollowOnTheLastSection) {
    const struct { STATE state; DIV_CHANGE_STATE change; std::uint32_t next; } CASES[] = {
        {STATE::COLLECT, DIV_CHANGE_STATE::MATCH, 4}, {STATE::LAST_SEC_FINISHED, DIV_CHANGE_STATE::AUTO, 19}, {STATE::FINISHED, DIV_CHANGE_STATE::MATCH, 21}};
    for (auto [state, change, next] : CASES) {
        playLeague({{"LeagueState", int(state)}, {"DivChangeState", int(change)}});
        EXPECT_EQ(LeagueDataWork().NextSecNo, next);
    }
}

TEST_F(Leagues, RanksAreKnownOnceAllResultsHaveBeenSeen) {
    playLeague({});
    EXPECT_FALSE(checkAllShowMatch());
    setLeagueFlags(NO, {1, 2});
    EXPECT_FALSE(SectionLeague::Read().IsAllShown);
    // Marks add up over calls: 1 and 2 are kept from before, and 3 completes the played sections.
    // Section n sets bit n - 1, so the three make 1 + 2 + 4 = 7, and the 0 in the list changes
    // nothing.
    setLeagueFlags(NO, {3, 0});
    EXPECT_TRUE(SectionLeague::Read().IsAllShown);
    EXPECT_EQ(LocalSaveData::LoadLeagueAllFlags(NO), 7) << "section 0 has no mark";

    // With 20 as the next section, the play-off in section 19 has been played but gets no mark
    // here. Only the call with true asks for it.
    playLeague({{"NextSecNo", 20}, {"LeagueState", int(STATE::IN_PLAY)}, {"DivChangeState", int(DIV_CHANGE_STATE::MATCH)}});
    std::vector<std::uint32_t> all;
    for (std::uint32_t section = 1; section <= 18; ++section) all.push_back(section);
    setLeagueFlags(NO, all);
    EXPECT_TRUE(checkAllShowMatch(false));
    EXPECT_FALSE(checkAllShowMatch(true)) << "a play-off is covered";

    playLeague({{"LeagueNo", 9}, {"MaxSecNo", 70}, {"NextSecNo", 71}});
    // The start spares sections 1 to 63 from needing a mark. Section 64 is the last that can have
    // one, so 65 to 70 don't keep the ranks hidden.
    LocalSaveData::SaveLeagueStartSecNo(64);
    setLeagueFlags(9, {64});
    EXPECT_TRUE(checkAllShowMatch()) << "there are no marks for those behind it";
}

TEST_F(Leagues, WhoCameInLaterSeesNoEarlierSections) {
    playLeague({{"Secs", sections(18, 3)}});
    const auto league = SectionLeague::Read();
    EXPECT_EQ(league.StartSecNo(), 3u);
    EXPECT_EQ(league.ListedSecs().front().SecNo(), 3u);
    // The finished sections still count from 1; only the start and the list leave out those before
    // the player came.
    EXPECT_EQ(league.FinishedSecNos(), (std::vector<std::uint32_t>{1, 2, 3}));
}

TEST_F(Leagues, HomeShowsASpecialLeagueOnlyWhenTheOtherWaitsForNothing) {
    EXPECT_FALSE(isSpLeagueShow());
    const auto start = DateTime(2026, 4, 9), end = DateTime(2026, 4, 12);
    play("SpLeague", {{"SpLeagueState", int(STATE::IN_PLAY)}, {"LeagueStartDt", start.ToText()}});
    playLeague({});
    EXPECT_FALSE(isSpLeagueShow());
    // A finished league keeps its place on the home screen as long as its last reward is waiting.
    // Once that is received, the special league may show.
    playLeague({{"LeagueState", int(STATE::FINISHED)}, {"LastResult", Table{{"Rank", 3}, {"IsReceived", false}}}});
    EXPECT_FALSE(isSpLeagueShow());
    playLeague({{"LeagueState", int(STATE::FINISHED)}, {"LastResult", Table{{"Rank", 3}, {"IsReceived", true}}}});
    EXPECT_TRUE(isSpLeagueShow());

    play("SpLeague", {});
    playLeague({});
    playDays({{"LeagueStartDt", start.ToText()}, {"LeagueEndDt", end.ToText()}});
    EXPECT_TRUE(isSpLeagueShow()) << "the one of several days takes the place of a league that runs";
}

TEST_F(Leagues, DaysTellWhatHasBeenPlayedAndSeen) {
    playDays({});
    // Days before the current one are complete with 6 sections, the current one has the 3 before
    // NextSecNo, and later ones have 0.
    EXPECT_EQ((std::array{Days::LastSecNo(2), Days::LastSecNo(3), Days::LastSecNo(4)}), (std::array{6u, 3u, 0u}));
    EXPECT_TRUE(Days::IsFinished(3, 3));
    EXPECT_FALSE(Days::IsFinished(3, 4));
    // Indices run through all days from 0: two days of six sections make 12, and the second
    // section of day 3 adds 1.
    EXPECT_EQ(Days::ShowFlagIndex(3, 2), 13u);
    EXPECT_EQ(Days::FirstUpdateDay(), 1u);
    EXPECT_TRUE(Days::IsDivisionDetermined(1)) << "one's first division is no secret";
    EXPECT_FALSE(Days::IsDivisionDetermined(2));
    EXPECT_FALSE(Days::CanReceiveReward(1));

    // Seeing the results of day 1 settles several things at once: its ranking, its reward, the
    // division of day 2, and the first day with something new, which moves on to 2.
    setLeagueShownFlags(NO, Days::ShowFlagIndicesAllElapsed(1));
    EXPECT_TRUE(Days::IsRankingDetermined(1));
    EXPECT_TRUE(Days::IsDivisionDetermined(2));
    EXPECT_TRUE(Days::CanReceiveReward(1));
    EXPECT_EQ(Days::FirstUpdateDay(), 2u);
    EXPECT_EQ(Days::LastShownAnyDay(), 1u);

    playDays({{"State", int(CSDEF::SP_LEAGUE2::STATE::DAILY)}});
    // In this state the whole day counts as played, although NextSecNo is still 4.
    EXPECT_EQ(Days::LastSecNo(3), 6u);
    playDays({{"NextDay", 0}, {"State", int(CSDEF::SP_LEAGUE2::STATE::LAST_COLLECT)}});
    // These marks stay for the next import too, so the state alone decides between the two answers
    // on the reward.
    setLeagueShownFlags(NO, Days::ShowFlagIndicesAllElapsed(5));
    EXPECT_FALSE(Days::CanReceiveReward(5)) << "the last day isn't collected yet";
    playDays({{"NextDay", 0}, {"State", int(CSDEF::SP_LEAGUE2::STATE::FINISHED)}});
    EXPECT_TRUE(Days::CanReceiveReward(5));
}

struct LeagueWithServer : WithServer {
    // The fault makes a plain fetch fail. Tests that need an answer put their own reply in with
    // Intercept.
    LeagueWithServer() : WithServer({.Faults = {{"mode.league.GetLeagueData", 700}}}) {}

    // Gives what Fetch returned, or nothing if it hasn't ended after 10000 frames. The answer is
    // shared because the routine may still be running, and write to it, when this method has
    // returned.
    std::optional<bool> fetch() {
        const auto answer = std::make_shared<std::optional<bool>>();
        api->Start(fetchInto(answer));
        for (int frame = 0; frame < 10000 && !*answer; ++frame) Frames(1);
        return *answer;
    }

private:
    static Routine fetchInto(std::shared_ptr<std::optional<bool>> answer) { *answer = co_await Fetch(); }
};

TEST_F(LeagueWithServer, AFailedReloadLeavesTheScreenAndLaterResultsAlone) {
    SignIn();
    Presses = {1};
    LeagueDataManager::LeagueType = LeagueType::League;
    _targetLeagueCategory = CAT::GP;
    IsReLoad = true;
    EXPECT_EQ(fetch(), false);
    EXPECT_EQ(_targetLeagueCategory, CAT::GP);
    // The reload request is used up even though it failed, so the next fetch is an ordinary one
    // again.
    EXPECT_FALSE(IsReLoad);
}

TEST_F(LeagueWithServer, WhoAsksForAllResultsGetsTheRewardOfASeasonWithoutSections) {
    const DataFolder folder;
    SignIn();
    LeagueDataManager::LeagueType = LeagueType::League;
    std::string sent;
    server.Intercept([&sent](const standin::HttpRequest& request) {
        // Each request overwrites the name, so sent ends up with the last command of a fetch. That
        // is how the pairs below tell whether the reward was asked for after the data.
        sent = request.query.find("_cmd_chk")->second;
        return standin::HttpReply{.body = R"({"resultCode": 200, "errorCode": "", "result": {"work": {"Mode": {"League": {"LeagueState": 2,
            "LastResult": {"LeagueNo": 6, "LeagueCat": 3, "Rank": 2, "IsReceived": false}}}}}})"};
    });
    for (const auto& [isReLoad, last] : {std::pair(false, "mode.league.GetLeagueData"), {true, "mode.league.ReceiveReward"}}) {
        IsReLoad = isReLoad;
        EXPECT_TRUE(fetch().has_value());
        EXPECT_EQ(sent, last);
    }
    // The reply function refers to the local sent, so it has to go before the test returns.
    server.Intercept({});
    IsShowPrevResult = IsShowResultAnime = false;
}

TEST_F(LeagueWithServer, AGrandPrixHasScorersOnceThereWasAMatch) {
    SignIn();
    LeagueDataManager::LeagueType = LeagueType::League;
    // The empty ranking comes first, so scorers left over from the filled one can't spoil its
    // check.
    for (const std::string rows : {"", R"("1": {"Rank": 1, "TotalGoal": 2})"}) {
        server.Intercept([&rows](const standin::HttpRequest&) {
            return standin::HttpReply{.body = R"({"resultCode": 200, "errorCode": "", "result": {"work": {"Mode": {"League": {"LeagueState": 3, "LeagueCat": 2}},
                "Result": {"Mode": {"League": {"GetCardRanking": {"CardRanking": {)" + rows + "}}}}}}}}"};
        });
        EXPECT_EQ(fetch(), true);
        EXPECT_EQ(_userCardRankingWork.contains(CARD_RANKING_CAT::SCORER), !rows.empty());
    }
    server.Intercept({});
}

// The server may have one that came after this client.
TEST_F(LeagueWithServer, AnUnknownKindLooksLikeTheUsualOne) {
    SignIn();
    LeagueDataManager::LeagueType = LeagueType::League;
    server.Intercept([](const standin::HttpRequest&) {
        return standin::HttpReply{.body = R"({"resultCode": 200, "errorCode": "", "result": {"work": {"Mode": {"League": {"LeagueState": 3, "LeagueCat": 9}}}}})"};
    });
    EXPECT_EQ(fetch(), true);
    EXPECT_EQ(_targetLeagueCategory, CAT::NORMAL);
    server.Intercept({});
}

// Old planet, new one, the stars between them, the word, and who is passed.
TEST(LeagueFilms, LeadFromPlanetToPlanet) {
    using enum CSDEF::SP_LEAGUE::DIV;
    // Planets have fixed frames, from 6 for BEGINNER to 1 for GALAXY, and NONE looks like
    // BEGINNER. The stars are 3 less the steps climbed: two up give 1, two down give 5. The word
    // is 1 for a rise, 2 for staying and 3 for a fall. A fifth frame is listed only where a planet
    // is passed, as AMATEUR's 5 on the way to PROFESSIONAL.
    const struct { CSDEF::SP_LEAGUE::DIV before, after; std::vector<int> frames; } CASES[] = {
        {BEGINNER, AMATEUR, {6, 5, 2, 1}}, {BEGINNER, PROFESSIONAL, {6, 4, 1, 1, 5}}, {GALAXY, TOPPRO, {1, 3, 5, 3, 2}}, {STAR, STAR, {2, 2, 3, 2}}, {NONE, BEGINNER, {6, 6, 3, 2}}};
    for (auto& [before, after, frames] : CASES) {
        const auto shown = FramesOf(before, after);
        for (std::size_t clip = 0; clip < frames.size(); ++clip) EXPECT_EQ(shown[clip].second.number, frames[clip]) << shown[clip].first << " " << int(before) << " " << int(after);
    }
}
