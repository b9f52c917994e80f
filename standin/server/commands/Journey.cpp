// The journey around the world: stages that open one after the other. Each has three challenges, and gives its rewards once.
#include "standin/server/GameServer.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/Matches.h"
#include "standin/server/Ranking.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

// Leads a player through the stages and keeps his progress under Mode["Jw"]. The first request for
// the event's data lays out that state, and a match can then be started only on a stage that has
// an entry there. When such a match ends, end() notes newly met challenges, counts a win, gives
// what is due and opens the stages that name the won one as their condition. The match carries the
// number of the event it was started in, which ties its end to the right journey.
constexpr std::int64_t FOR_CHALLENGES = 59001, FOR_WINS = 59002;       // groups of MasterReward

// The entry's existence is what marks a stage as open: open() writes it, and start() refuses a
// stage without it.
Value stageOf(const Call& call, const content::Rows& row) {
    return call.Mode["Jw.Worlds"][std::uint64_t(Whole(row, "world_id"))]["Stages"][std::uint64_t(Whole(row, "stage_id"))];
}

void forChallenges(const content::Rows& stage, auto tell) {
    for (auto row = Table("MasterJwChallenge"); row.Next();)
        if (Whole(row, "challenge_group_id") == Whole(stage, "challenge_group_id")) tell(row, Whole(row, "challenge_no"));
}

// It's the newest one from here on.
void open(const Call& call, const content::Rows& row) {
    const Value journey = call.Mode["Jw"], stage = stageOf(call, row);
    const std::int64_t worldId = Whole(row, "world_id"), stageId = Whole(row, "stage_id");
    // Each call moves the current position, so after several in a row the last stage opened is the
    // current one.
    for (auto name : {"WorldId", "CurrentWorldId"}) journey[name] = worldId;
    for (auto name : {"StageId", "CurrentStageId"}) journey[name] = stageId;
    journey["Worlds"][std::uint64_t(worldId)]["WorldId"] = worldId;
    stage["StageId"] = stageId;
    forChallenges(row, [&](auto&, std::int64_t no) {
        const Value challenge = stage["Challenges"][std::uint64_t(no)];
        // Flags that are already set survive, so opening a stage again loses no met challenge.
        challenge = Data::Table{{"Index", no}, {"Value", challenge["Value"].Flag()}};
    });
}

// What the player finds at his first visit. One who is said to stand somewhere else has won all that lies before it.
void begin(const Call& call) {
    const Value journey = call.Mode["Jw"];
    // Read before the loop, because open() overwrites both with every stage that it opens.
    const std::int64_t worldId = journey["WorldId"].Number(), stageId = journey["StageId"].Number();
    bool isReached = false;
    for (auto row = Table("MasterJwStage"); row.Next();) {
        // Written for each row, so the table's last stage remains in the end. That's why the loop
        // goes on after the player's own stage is reached.
        journey["LastWorldId"] = Whole(row, "world_id");
        journey["LastWorldStageId"] = Whole(row, "stage_id");
        if (isReached) continue;
        open(call, row);
        // Without a given world the first row is the player's stage. If he is said to stand on the
        // third row, the first two are opened and marked as won, WinCnt grows by 2, and the third
        // is opened but not won.
        isReached = !worldId || (Whole(row, "world_id") == worldId && Whole(row, "stage_id") == stageId);
        if (isReached) continue;
        stageOf(call, row)["IsClear"] = true;
        // Raised directly and not through count(), so these wins bring no rewards here.
        journey["WinCnt"] += 1;
    }
    journey["JwId"] = Whole(FindRow("MasterJwStage", "world_id", 1), "jw_event_id");
    journey["ChallengeRewardGroupId"] = FOR_CHALLENGES;
    journey["WinRewardGroupId"] = FOR_WINS;
    journey["IsDispInfo"] = true;
}

void getEventData(Call& call) {
    if (PhaseOf(call, "jw") == Phase::NONE) throw Refusal();
    const Value journey = call.Mode["Jw"];
    // JwId is set by begin(), which therefore runs once for this state.
    if (!journey["JwId"].Exists()) {
        begin(call);
        if (!journey["Entered"].Flag()) Keep(call, "JwHelp", {});
    }
    // Asked before TellUntold(), so that Entered tells whether the help was still waiting when the
    // call came.
    journey["Entered"] = !IsUntold(call, "JwHelp");
    std::ignore = TellUntold(call, "JwHelp");
}

void start(Call& call) {
    const auto row = FindRow("MasterJwStage", "id", call.Params["Id"].Number());
    if (PhaseOf(call, "jw") != Phase::MATCH || !stageOf(call, row).Exists()) throw Refusal();
    StartMatch(call, {.Type = TYPE::JOURNEY_THE_WOLRD, .Id = Whole(row, "id"), .Name = TextFor(call, row.Text("stage_name")),
                      .Rival = ComputerTeam(call, Whole(row, "npc_id")), .Setting = Whole(row, "match_setting_id"), .EpReward = Whole(row, "ep_reward_group_id"),
                      .Gp = Whole(row, "consume_gp"), .UserExp = Whole(row, "base_user_exp"), .CardExp = Whole(row, "base_card_exp"), .Result = "Jw"});
    // end() reads this back as match.Match["Journey"] and does nothing if the event's number has
    // changed by then.
    call.Notes["Match.Journey"] = call.Notes["Events.jw"].Number();
}

void tell(const Call& call, const Value& popup, const char* title, const std::string& message, const Data::Table& rewards) {
    if (!rewards.empty()) popup = RewardPopup(call, title, message, rewards);
}

// Another one of many that are counted: some numbers have their rewards.
void count(const Call& call, const Value& counted, std::int64_t more, std::int64_t group, const Value& popups, const char* title, const char* message) {
    // The number has to be taken before the increase, as GiveForPoints() gets both ends of the
    // step: with 4 wins and one more, 4 and 5.
    const std::int64_t before = counted.Number();
    counted += more;
    tell(call, popups["1"], title, message, GiveForPoints(call, group, before, counted.Number()));
}

void takeChallenges(const Call& call, const content::Rows& row, const Value& stage, const Value& answer) {
    const auto met = call.Params["ChallengeClearIds"].Numbers();
    std::int64_t more = 0;
    bool isComplete = true;
    forChallenges(row, [&](auto& each, std::int64_t no) {
        const Value challenge = stage["Challenges"][std::uint64_t(no)];
        // Only challenges of this stage's group are looked up among the reported ids, and those
        // met earlier aren't counted again. If 1 and 2 were met before and 2 and 3 are reported,
        // more is 1 and the stage is complete.
        if (!challenge["Value"].Flag() && std::ranges::find(met, std::uint64_t(Whole(each, "id"))) != met.end()) {
            challenge = Data::Table{{"Index", no}, {"Value", true}};
            answer["FirstClearChallenges"][std::uint64_t(no)] = challenge;
            ++more;
        }
        isComplete &= challenge["Value"].Flag();
    });
    count(call, call.Mode["Jw.ChallengeCnt"], more, FOR_CHALLENGES, answer["TotalChallengeRewardPopups"], "チャレンジ達成報酬 | For your challenges",
          "チャレンジの達成数の報酬を獲得しました。 | For all challenges that you have met.");
    if (!isComplete || stage["IsChallengeCompClear"].Flag()) return;
    stage["IsChallengeCompClear"] = true;
    // A reward that is given once is treated as a count that goes from 0 to 1; the flag set above
    // keeps it from coming again.
    tell(call, answer["CompleteRewardPopup"], "コンプリート報酬 | All challenges met", "すべてのチャレンジを達成しました。 | You have met all challenges of the stage.",
         GiveForPoints(call, Whole(row, "challenge_comp_reward_group_id"), 0, 1));
}

void end(Call& call, const MatchEnd& match) {
    if (match.Result == RESULT::NONE || match.Match["Journey"].Number() != call.Notes["Events.jw"].Number()) return;     // another journey has begun since
    const auto row = FindRow("MasterJwStage", "id", match.Match["Reply.MatchId"].Number());
    const Value stage = stageOf(call, row);
    match.Answer["WorldId"] = Whole(row, "world_id");
    match.Answer["StageId"] = Whole(row, "stage_id");
    // Comes before the check for a win, so challenges count after a draw or a defeat as well.
    takeChallenges(call, row, stage, match.Answer);
    if (match.Result != RESULT::WIN) return;
    count(call, call.Mode["Jw.WinCnt"], 1, FOR_WINS, match.Answer["TotalMatchWinRewardPopups"], "勝利数報酬 | For your wins", "勝利数の報酬を獲得しました。 | For all matches that you have won.");
    // Repeated wins have been counted above, but the first-win reward and the opening of further
    // stages happen once.
    if (stage["IsClear"].Flag()) return;
    stage["IsClear"] = true;
    tell(call, match.Answer["FirstClearRewardPopup"], "初勝利報酬 | For your first win", "ステージに初めて勝利しました。 | You have won this stage for the first time.",
         GiveForPoints(call, Whole(row, "first_clear_reward_group_id"), 0, 1));
    // The whole table is searched, since more than one stage may wait for the same win.
    for (auto next = Table("MasterJwStage"); next.Next();)
        if (next.Number("unlock_jw_world_id") == row.Number("world_id") && next.Number("unlock_jw_stage_id") == row.Number("stage_id")) open(call, next);
}

}    // namespace

const Ending JOURNEY_ENDING(TYPE::JOURNEY_THE_WOLRD, end);

const Commands JOURNEY{
    {"mode.jw.GetEventData", getEventData},
    {"mode.jw.StartMatch", start},
};

}    // namespace standin
