// The ladder: ranks with their levels, terms of a week, and a challenge for each day.
#include "client/workdata/enums/CoinStore.h"
#include "standin/server/Drawn.h"
#include "standin/server/Meeting.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;
using engine::DateTime;

// Runs a weekly ladder in which players stake points on matches and climb through levels and
// ranks. renew() brings the player's state up to the present day: it closes a term that is over,
// hands out scarves and sets the day's challenge. enter() then checks the stake and starts a
// search, poll() turns a found rival into a match with a challenge for either side, and end()
// turns the result into points, rewards and coins. What clients see is under Mode["Vs"], while
// Notes["Ladder"] remembers term, day and whether he has played. enter() and poll() need the
// closing time that renew() writes.
constexpr std::int64_t TERM = 7;                           // days, from Monday, as the earliest date is one
constexpr double CLOSED = 6 * 3600;                        // seconds before its end, in which nobody enters
constexpr std::int64_t SCARVES = 3, SCARF_RATE = 100;      // that a term brings; percent that one adds to a challenge

DateTime dateOf(const Value& value) { return DateTime::Parse(value.Text()); }

// ---- Ranks and levels ------------------------------------------------------------------------------------------------

std::optional<content::Rows> findLevel(std::int64_t rank, std::int64_t level) {
    for (auto row = Table("MasterVsStadiumRankLv"); row.Next();)
        if (Whole(row, "vs_stadium_rank") == rank && Whole(row, "vs_stadium_lv") == level) return row;
    return std::nullopt;
}

content::Rows levelOf(const Value& user) {
    const auto row = findLevel(user["VsStadiumRank"].Number(), user["VsStadiumLv"].Number());
    // renew() gives a place to a user who has none, so it has to run before this is called for
    // him.
    return row ? *row : throw Refusal();
}

void noteBest(const Value& user) {
    // Pairs compare by rank first and by level only within the same rank: rank 2, level 1 beats
    // rank 1, level 9.
    const auto [rank, level] = std::max(std::pair(user["BestVsStadiumRank"].Number(), user["BestVsStadiumLevel"].Number()),
                                        std::pair(user["VsStadiumRank"].Number(), user["VsStadiumLv"].Number()));
    user["BestVsStadiumRank"] = rank;
    user["BestVsStadiumLevel"] = level;
}

// Who is high enough in his rank keeps it at the end of the term.
void place(const Value& user, const content::Rows& level) {
    const std::int64_t rank = Whole(level, "vs_stadium_rank"), down = Whole(level, "down_stadium_rank_lv_id");
    user["VsStadiumRank"] = rank;
    user["VsStadiumLv"] = Whole(level, "vs_stadium_lv");
    // True if the row that he would fall to belongs to the same rank, or if no such row is named.
    user["IsLvUp"] = !down || Whole(FindRow("MasterVsStadiumRankLv", "id", down), "vs_stadium_rank") == rank;
    noteBest(user);
}

// From level to level, as far as there is one.
void climb(const Value& user, std::int64_t points) {
    // If each level needs 100, a user with 80 who gets 150 has 230, passes two levels and keeps
    // 30.
    std::int64_t ap = user["Ap"].Number() + points;
    for (;;) {
        // Looked up anew in each round, because place() has changed rank and level.
        const auto level = levelOf(user);
        const std::int64_t full = Whole(level, "next_ap"), rank = user["VsStadiumRank"].Number();
        if (ap < full) break;
        // After the last level of a rank comes level 1 of the next rank.
        const auto sameRank = findLevel(rank, user["VsStadiumLv"].Number() + 1), next = sameRank ? sameRank : findLevel(rank + 1, 1);
        if (!next) {
            // At the very top points stop at the full amount, and the rest is lost.
            ap = full;
            break;
        }
        ap -= full;
        place(user, *next);
    }
    // A loss can take the points down to 0 but doesn't cost a level; only the end of a term does
    // that.
    user["Ap"] = std::max<std::int64_t>(ap, 0);
}

// ---- Days and terms --------------------------------------------------------------------------------------------------

void endTerm(const Owner& player) {
    const Value vs = player.Mode["Vs"], user = vs["User"];
    // Taken before place() moves him, since the rewards and the way down both depend on where he
    // finished.
    const auto level = levelOf(user);
    vs["LastResult"] = Data::Table{{"VsStadiumRank", user["VsStadiumRank"].Number()}, {"VsStadiumLv", user["VsStadiumLv"].Number()}, {"IsEntry", true}};
    for (auto group : {"rank_reward_group_id", "lv_reward_group_id"}) GiveGroup(player, Whole(level, group), Once, "ランク戦、前の期の報酬です。 | Your rewards for the last term of the ladder.");
    place(user, FindRow("MasterVsStadiumRankLv", "id", Whole(level, "down_stadium_rank_lv_id")));
    user["Ap"] = 0;
}

// The draw depends on user and day alone and can be repeated, so poll() finds a rival's challenge
// without any note of it.
std::int64_t challengeOf(std::uint64_t user, std::int64_t day) {
    std::vector<std::int64_t> ids;
    for (auto row = Table("MasterVsChallenge"); row.Next();) ids.push_back(Whole(row, "id"));
    return ids.at(Drawn(user, std::uint64_t(day), ids.size()));
}

// The rarer its seal, the more it's worth.
std::int64_t worthOf(std::int64_t challenge) {
    constexpr std::int64_t WORTH[]{100, 60, 40, 20};
    // Seals outside 1 to 4 count as the nearest one: 1 is worth 100, 4 is worth 20, and so is 7.
    return WORTH[std::clamp<std::int64_t>(Whole(FindRow("MasterVsChallenge", "id", challenge), "vs_seal_id"), 1, 4) - 1];
}

void renew(const Owner& player) {
    const Value vs = player.Mode["Vs"], user = vs["User"], known = player.Notes["Ladder"];
    // Day 15, for example, lies in term 2, and the next term begins on day 21.
    const std::int64_t day = DayOf(player.Now), term = day / TERM;
    for (auto [name, value] : {std::pair<const char*, std::int64_t>{"PollingIntervalSec", 2}, {"ScarfApBonusRate", SCARF_RATE}, {"MaxConsumeScarf", 1}}) vs[name] = value;
    // Has to come before endTerm(), which needs an existing level.
    if (!user["VsStadiumRank"].Number()) place(user, *findLevel(1, 1));
    if (known["Term"].Number() != term) {
        // Who hasn't played in the noted term keeps his place and points and gets no rewards.
        // However many weeks have passed, only one term is closed and one set of scarves given.
        if (known["HasPlayed"].Flag()) endTerm(player);
        Give(player, {CATE::VS, 0, 0, SCARVES});
        const DateTime next = BeginOfDay((term + 1) * TERM);
        vs["NextTermStartDt"] = next.ToText();
        vs["MatchEntryEndDt"] = next.AddSeconds(-CLOSED).ToText();
        // Replaces the whole note: HasPlayed starts afresh, a pause after a given up search is
        // dropped, and without its Day the block below sets a new challenge.
        known = Data::Table{{"Term", term}};
    }
    if (known["Day"].Number() != day) {
        const std::int64_t challenge = challengeOf(IdOf(player), day);
        known["Day"] = day;
        user["LastProcDt"] = BeginOfDay(day).ToText();
        // Counts the days on which this runs, not those that have passed in between.
        user["VsChallengeNo"] += 1;
        user["VsChallengeId"] = challenge;
        user["VsChallengeAp"] = worthOf(challenge);
    }
}

// What the last term has brought is told once.
void getVsInfo(Call& call) {
    const Value user = call.Mode["Vs.User"], last = call.Mode["Vs.LastResult"];
    // Removed first, so that if it exists after renew(), endTerm() has written it just now.
    last.Remove();
    renew(call);
    if (last.Exists()) Keep(call, "Vs", last.Table());
    // Asked separately from the line above, because a result kept by an earlier call may still be
    // waiting.
    if (IsUntold(call, "Vs")) last = TellUntold(call, "Vs");
    // Puts in the best rank and level that begin() has taken out for a new player.
    noteBest(user);
}

// ---- Matches ---------------------------------------------------------------------------------------------------------

// Who has just given up a search has to wait a little.
void enter(Call& call) {
    const Value vs = call.Mode["Vs"], left = call.Notes["Ladder.LeftUntil"];
    const std::int64_t scarves = call.Params["ConsumeScarf"].Number(), bp = call.Params["ConsumeBp"].Number();
    if (call.Now >= dateOf(vs["MatchEntryEndDt"]) || bp < 1 || scarves < 0 || scarves > vs["MaxConsumeScarf"].Number() || scarves > vs["User.Scarf"].Number()) throw Refusal();
    if (left.Exists() && call.Now < dateOf(left)) {
        // Too early isn't an error: the reply names the time from which he may enter, and no
        // search is started.
        call.Result["Mode.Vs.EnterMatch.NextEntryAvailableDt"] = left.Text();
        return;
    }
    EnterSearch(call, bp);
    // Only noted here; poll() takes the scarves once a rival is found, so a search that is given
    // up costs none.
    call.Notes["Search.Scarf"] = scarves;
}

void leave(Call& call) {
    constexpr double PAUSE = 3;
    LeaveSearch(call);
    call.Notes["Ladder.LeftUntil"] = call.Now.AddSeconds(PAUSE).ToText();
}

Data::Table challengeIn(std::int64_t rank, std::int64_t level, std::int64_t challenge, std::int64_t ap, std::int64_t bp, std::int64_t scarves) {
    return {{"VsStadiumRank", rank}, {"VsStadiumLv", level}, {"VsChallengeId", challenge}, {"VsChallengeAp", ap}, {"ConsumeBp", bp},
            {"VsChallengeApUpRate", scarves * SCARF_RATE}, {"ConsumeScarf", scarves}};
}

// Once entries are closed nobody comes any more.
void poll(Call& call) {
    const Value vs = call.Mode["Vs"], user = vs["User"];
    if (call.Now >= dateOf(vs["MatchEntryEndDt"])) {
        call.Result["Mode.Vs.Polling.IsMatchingFailed"] = true;
        return LeaveSearch(call);
    }
    const std::int64_t scarves = call.Notes["Search.Scarf"].Number(), bp = call.Notes["Search.Bp"].Number();
    const std::uint64_t rival = PollSearch(call, {.Type = TYPE::VS_MODE, .Name = TextFor(call, "ランク戦 | Ladder"), .Setting = RANKED_SETTING, .Result = "Vs"});
    // 0 means that nobody has been found yet, and the client has to ask again.
    if (!rival) return;
    Pay(call, {CATE::VS, 0, 0, scarves});
    const std::int64_t rank = user["VsStadiumRank"].Number(), theirs = challengeOf(rival, DayOf(call.Now));
    // A level from 1 to 9 for show, which depends on the rival and the number of matches. The
    // rival appears in the player's own rank, at level 1 if that rank lacks the drawn one.
    const auto level = std::int64_t(Drawn(rival, std::uint64_t(call.Notes["Matches"].Number()), 9)) + 1;
    const Data::Table sides[]{challengeIn(rank, user["VsStadiumLv"].Number(), user["VsChallengeId"].Number(), user["VsChallengeAp"].Number(), bp, scarves),
                              challengeIn(rank, findLevel(rank, level) ? level : 1, theirs, worthOf(theirs), 1, 0)};
    const Value noted = call.Notes["Match"], reply = noted["Reply"];    // told again to who comes back to the match
    reply["HomeTeam.Mode.Vs"] = sides[0];
    reply["AwayTeam.Mode.Vs"] = sides[1];
    call.Result["StartMatch"] = reply;
    // end() settles by these values, so a new day or challenge during the match doesn't change
    // what was at stake.
    noted["Ladder"] = Data::Table{{"Rival", std::int64_t(rival)}, {"Self", sides[0]}, {"Other", sides[1]}};
}

// The lines that a client shows, numbered from 1, together with their sum, so that both come from
// the same values.
struct Bill {
    Data::Table lines;
    std::int64_t sum = 0;
    void Add(const char* text, std::int64_t value) {
        const auto index = std::int64_t(lines.size()) + 1;
        lines[std::to_string(index)] = Data::Table{{"Index", index}, {"DispString", Data::Table{{"StrKey", text}}}, {"Value", value}};
        sum += value;
    }
};

Bill pointsFor(Call& call, RESULT result) {
    constexpr std::int64_t EXTRA = 10;
    // The level before the match decides, so end() has to call this before climb().
    const auto level = levelOf(call.Mode["Vs.User"]);
    const std::int64_t own = call.Params["SelfScore"].Number(), rival = call.Params["RivalScore"].Number(), win = Whole(level, "match_win_ap");
    Bill bill;
    if (result == RESULT::WIN) bill.Add("TXT_VM__AP_WIN", win);
    else if (result == RESULT::DRAW) bill.Add("TXT_VM__AP_DRAW", win / 2);
    else bill.Add("TXT_VM__AP_LOSE", -Whole(level, "match_lose_ap"));
    if (result == RESULT::WIN && own >= rival + 2) bill.Add("TXT_VM__AP_CLEAR_WIN", EXTRA);
    // Holds for a goalless draw too. A 3:0 win at a level that gives 50 brings 50 + 10 + 10 = 70.
    if (result != RESULT::LOSE && !rival) bill.Add("TXT_VM__AP_CLEAN_SHEET", EXTRA);
    return bill;
}

// Ranks that are reached for the first time.
void rewardRanks(Call& call, std::int64_t before, const Value& popups) {
    // The best rank is already the new one here. If it was 2 and is now 4, the rewards for 3 and 4
    // are given.
    for (std::int64_t rank = before + 1; rank <= call.Mode["Vs.User.BestVsStadiumRank"].Number(); ++rank) {
        const Data::Table rewards = GiveGroup(call, Whole(findLevel(rank, 1).value(), "best_rank_reward_group_id"));
        if (rewards.empty()) continue;
        popups[std::uint64_t(rank)] = Data::Table{{"Index", rank}, {"Title", Data::Table{{"StrKey", "TXT_VM__BEST_RANK"}}},
                                                  {"Message", Data::Table{{"StrKey", "VS__RANK_" + std::to_string(rank)}}}, {"Rewards", rewards}};
    }
}

void end(Call& call, const MatchEnd& match) {
    constexpr std::int64_t COINS[]{10, 20, 30};            // for a defeat, a draw, a win
    const Value user = call.Mode["Vs.User"], noted = match.Match["Ladder"], &answer = match.Answer;
    // Points and best rank are read before climb() changes them; the reply and rewardRanks() need
    // the old values.
    const std::int64_t bp = noted["Self.ConsumeBp"].Number(), ap = user["Ap"].Number(), best = user["BestVsStadiumRank"].Number();
    // Set for a match that was left as well, so that endTerm() closes this term for him.
    call.Notes["Ladder.HasPlayed"] = true;
    const bool isLeft = match.Result == RESULT::NONE;      // which is a defeat
    const Bill points = pointsFor(call, isLeft ? RESULT::LOSE : match.Result);
    std::int64_t sum = points.sum;
    // Who leaves loses points according to his stake, and gets neither challenge points nor coins.
    if (isLeft) return climb(user, sum * bp);

    for (auto [name, side] : {std::pair{"Self", "Self"}, {"Rival", "Other"}}) {
        const Value challenge = noted[side], bonus = answer["BonusChallenge"];
        const std::int64_t worth = challenge["VsChallengeAp"].Number(), scarves = challenge["ConsumeScarf"].Number();
        const bool isCleared = call.Params["Is" + std::string(name) + "VsChallengeCleared"].Flag();
        bonus[std::string(name) + "ChallengeId"] = challenge["VsChallengeId"].Number();
        bonus[std::string(name) + "ChallengeFlag"] = isCleared;
        bonus[std::string(name) + "ChallengeAp"] = worth;
        bonus[std::string(name) + "ChallengeScarfNum"] = scarves;
        // Either side's cleared challenge adds to this player's sum. With a scarf it counts
        // double: 60 becomes 120.
        if (isCleared) sum += scarves ? worth * (SCARF_RATE / 100 + 1) : worth;
    }
    answer["ApResult"] = Data::Table{{"BeforeAp", ap}, {"ConsumeBp", bp}, {"Aps", points.lines}};
    // The stake multiplies everything, challenges included: 50 for a win and 60 for a challenge
    // make 220 with a stake of 2.
    climb(user, sum * bp);
    rewardRanks(call, best, answer["RewardPopups"]);

    // The comparison with DRAW serves as the index 1 or 0, so a draw with a stake of 3 brings 60
    // coins.
    PayCoins(call, match, CSDEF::COIN_STORE::STORE_ID::VS, {{"TXT_VM__COINS", COINS[match.Result == RESULT::WIN ? 2 : match.Result == RESULT::DRAW] * bp}});
    const auto rival = std::uint64_t(noted["Rival"].Number());
    answer["SupportSuggests"][rival] = MetUser(call, rival);
}

void begin(const Owner& player, bool) {
    renew(player);
    // renew() has noted his first place as his best, so this has to come after it.
    for (auto best : {"BestVsStadiumRank", "BestVsStadiumLevel"}) player.Mode["Vs.User"][best].Remove();    // he hasn't been there yet
}

}    // namespace

const Ending LADDER_ENDING(TYPE::VS_MODE, end);

const Beginning LADDER_BEGINNING(begin);

const Commands LADDER{
    {"mode.vs.GetVsInfo", getVsInfo},
    {"mode.vs.EnterMatch", enter},
    {"mode.vs.Polling", poll},
    {"mode.vs.CancelMatch", leave},
};

}    // namespace standin
