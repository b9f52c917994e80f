// What the cup brings: points and coins for each match, something for scores, and at its end for places, with a draw.
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/enums/Tm2.h"
#include "engine/text/Format.h"
#include "standin/server/Cup.h"
#include "standin/server/Deeds.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Scouting.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

#include <numeric>

namespace standin {

namespace {

using CSDEF::MATCH::RESULT;
using CSDEF::TM2::GACHA_LEVEL;

constexpr auto ID = std::uint64_t(CSDEF::TM2::ID), STORE = std::uint64_t(CSDEF::COIN_STORE::STORE_ID::TM);

// Counts pairs of a starter and a special card of the day. Substitutes don't count, and if the
// day's list names the same card twice, a starter with it counts twice.
std::int64_t special(const Call& call, const Value& match) {
    constexpr int STARTERS = 11;
    const Value team = match["Reply"][match["Reply.IsHome"].Flag() ? "HomeTeam" : "AwayTeam"], taikai = call.Mode["Tm2.Taikais"][ID];
    // The day is the one last told to the client, so the bonus goes by the cards that the player
    // was shown.
    const Value cards = taikai["SpecialEffectiveInfos"][std::uint64_t(taikai["Day"].Number())]["CardIds"];
    std::int64_t count = 0;
    for (auto& [index, ignored] : cards.Table())
        for (int place = 1; place <= STARTERS; ++place)
            count += team["Cards"][std::uint64_t(place)]["Card.CardId"].Number() == cards[index]["Value"].Number();
    return count;
}

// Each line is so many percent of the player's own points, and all of them make the total.
Data::Table scoreOf(Call& call, const MatchEnd& match, std::int64_t streak) {
    constexpr std::int64_t FOR_GAP[] = {0, 0, 10, 20, 40, 60}, FOR_WIN = 5, MOST_WINS = 10, FOR_CARD = 10, DOWN_DRAW = 20, DOWN_LOSS = 50;
    const std::int64_t self = call.Params["SelfEp"].Number(), rival = call.Params["RivalEp"].Number();
    // Rounded to the nearest percent by adding half the divisor: 30 against 15 gives (3000 + 22) /
    // 45 = 67. Without any points on either side it is 0 instead of a division by zero.
    const std::int64_t possession = self + rival ? (100 * self + (self + rival) / 2) / (self + rival) : 0, cards = special(call, match.Match);
    const bool isWon = match.Result == RESULT::WIN;
    Data::Table result{{"SelfEp", self}, {"RivalEp", rival}, {"SelfEpRate", possession}, {"SpecialEffectiveCardNum", cards}};
    std::int64_t total = self;
    // Each percentage is taken from the player's own points, not from the running total, so the
    // order of the lines doesn't matter. Fractions are cut off: 10 percent of 33 adds 3.
    const auto add = [&](const std::string& name, const std::string& points, std::int64_t percent, int sign = 1) {
        result[name] = percent, result[points] = self * percent / 100;
        total += sign * (self * percent / 100);
    };
    if (isWon) {
        // Above one half the share itself is the bonus. With 60 against 40, gap 3, a third win in
        // a row and two special cards, the lines bring 36, 12, 6 and 12, and the total is 126.
        if (possession > 50) add("SelfEpRate", "SelfEpOffsetEp", possession);
        // The gap comes from the client and is held to the bounds of the table.
        add("MatchPowerGapBonusRate", "MatchPowerGapBonusEp", FOR_GAP[std::clamp<std::int64_t>(call.Params["MatchPowerGap"].Number(), 0, std::ssize(FOR_GAP) - 1)]);
        // The streak already includes this win, so a first win brings 0, the second 5 percent, and
        // from the eleventh on it stays at 50.
        add("WinningStreakBonusRate", "WinningStreakBonusEp", FOR_WIN * std::min(streak - 1, MOST_WINS));
        add("SpecialEffectiveBonusRate", "SpecialEffectiveBonusEp", FOR_CARD * cards);
    } else add("LoseDownRate", "LoseDownEp", match.Result == RESULT::DRAW ? DOWN_DRAW : DOWN_LOSS, -1);
    // Draws and losses only take away, so their bonus is 0: of 60 points a draw leaves 48, a loss
    // 30.
    result["BonusEp"] = std::max<std::int64_t>(total - self, 0);
    result["TotalEp"] = total;
    return result;
}

Data::Table listOf(const std::vector<std::uint64_t>& scores) {
    Data::Table told;
    for (const auto score : scores) told[std::to_string(told.size() + 1)] = Data::Table{{"Index", std::int64_t(told.size() + 1)}, {"Value", std::int64_t(score)}};
    return told;
}

std::int64_t sumOf(const Owner& player, const Cup& cup) {
    std::int64_t sum = 0;
    for (auto& [day, score] : cup.BestDays(player, cup.Days())) sum += score;
    return sum;
}

void end(Call& call, const MatchEnd& match) {
    if (!Cup::IsOn(call)) return;
    const Cup cup = Cup::Now(call);
    if (cup.IsOver(call.Now) || !cup.NotesOf(call)["Entered"].Flag()) return;      // the match was left, and taken up again too late
    // Both refer to the notes themselves, so today shows the new score once AddScore has run.
    const Value streak = cup.NotesOf(call)["Streak"], today = cup.NotesOf(call)["Days"][std::uint64_t(cup.Day(call.Now))];
    const bool isWon = match.Result == RESULT::WIN;
    // Set before the return below: a match without a result brings nothing, but ends the streak
    // like a draw or a loss.
    streak = isWon ? streak.Number() + 1 : 0;
    if (match.Result == RESULT::NONE) return;

    Data::Table result = scoreOf(call, match, streak.Number());
    // Still holds the scores from before the match, as the cup is told anew only at the end of
    // this method.
    result["BeforeEpHiScores"] = call.Mode["Tm2.Taikais"][ID]["User.EpHiScores"].Table();
    result["BeforeEpHiDailyScores"] = listOf(today.Numbers());
    // Must be summed before AddScore, as the rewards below depend on the step from this sum to the
    // next.
    const std::int64_t before = sumOf(call, cup);
    cup.AddScore(call, result["TotalEp"].Whole());
    result["AfterEpHiDailyScores"] = listOf(today.Numbers());
    result["TotalEpDaily"] = cup.ScoreOf(call, cup.Day(call.Now));
    match.Answer["EpHiScoreResult"] = result;

    const auto row = FindRow("MasterTm", "tm_no", cup.Edition);
    Data::Table coins;
    std::int64_t sum = 0;
    // Adds a line for the client and raises the sum, which is then given in one go; lines and
    // payment can't differ.
    const auto pay = [&](const char* textId, const char* column) {
        const auto number = std::int64_t(row.Number(column));
        coins[std::to_string(coins.size() + 1)] = Data::Table{{"Index", std::int64_t(coins.size() + 1)}, {"DispString", Data::Table{{"StrKey", textId}}}, {"Value", number}};
        sum += number;
    };
    pay("TXT_TM__00012", "finals_match_play_coins");
    if (isWon) pay("TXT_TM__00080", "finals_match_win_coins");
    match.Answer["StoreCoinReward"] = Data::Table{{"StoreId", std::int64_t(STORE)}, {"StoreCoins", coins}};
    Give(call, {CATE::STORE_COIN, STORE, 0, sum});

    const std::int64_t after = sumOf(call, cup);
    const Data::Table rewards = GiveForPoints(call, std::int64_t(row.Number("daily_total_ep_hi_scores_reward_group_id")), before, after);
    const std::string reached = engine::Format("ベスト3日の合計が{0}になりました。 | Your best three days add up to {0}.", after);
    if (!rewards.empty()) match.Answer["RewardPopups.1"] = RewardPopup(call, "スコア報酬 | For your score", reached, rewards);
    const auto rival = std::uint64_t(match.Match["Rival"].Number());
    match.Answer["SupportSuggests"][rival] = MetUser(call, rival);
    if (isWon) Count(call, Deed::CUP_WIN);
    // A match without goals is not counted as a deed.
    if (const auto goals = call.Params["SelfScore"].Number()) Count(call, Deed::CUP_GOAL, goals);
    // Last, so that the client gets the new scores, streak and place.
    TellTournament(call);
}

// Once, after the last day; the better the place, the better the players.
void doGacha(Call& call) {
    // Indexed by the level; 0 has no chances and is refused below. The numbers of a line add up to
    // 100 and run from one star to five: the fourth begins with 0, as sapphire promises two stars
    // or more.
    constexpr const char* CHANCES[] = {"", "50 35 12 3 0", "35 40 20 5 0", "20 40 30 9 1", "0 30 50 17 3", "0 0 60 32 8"};
    const Cup cup = Cup::Now(call);
    const Value isDrawn = cup.NotesOf(call)["IsDrawn"], user = call.Mode["Tm2.Taikais"][ID]["User"];
    const auto level = std::size_t(user["CurrentGachaLevel"].Number());
    const bool isSeenAgain = IsUntold(call, "CupDraw");
    // The level is checked here before it is used as an index. A second call passes only while the
    // first draw is still untold.
    if (!cup.IsOver(call.Now) || !cup.NotesOf(call)["Entered"].Flag() || (isDrawn.Flag() && !isSeenAgain) || !level || level >= std::size(CHANCES)) throw Refusal();
    isDrawn = true, user["IsGachaExecuted"] = true;
    const Value shown = call.Result["Mode.Tm2.DoGacha.GachaDisp"];
    // Seen again, nothing is drawn: the kept cards are shown, so a lost reply neither costs the
    // player his cards nor brings him others.
    if (!isSeenAgain) {
        Scouting scouting(call, CHANCES[level]);
        const std::vector<Data::Table> cards{scouting.Draw()};
        ShowDraw(call, cards, scouting.Balls(), shown, true);
        Keep(call, "CupDraw", shown.Table());
    }
    shown = TellUntold(call, "CupDraw");
}

// Of the player's club, in gold, silver or bronze.
void addBadge(Call& call, const Cup& cup, std::int64_t place, Data::Table& rewards) {
    constexpr std::int64_t UNTIL[] = {1, 10, 100}, FIRST = 997, GRADES = 3;
    // Gives 0, 1 or 2, and 3 for places beyond 100, which get no badge. The place must not be 0,
    // which would count as gold; RewardsOf asks only with a place.
    const auto grade = std::ranges::find_if(UNTIL, [=](auto last) { return place <= last; }) - std::begin(UNTIL);
    // Three badges in a row for each club: club 5 at place 7 has grade 1, thus 997 + 15 + 1 =
    // 1013.
    const std::int64_t id = FIRST + GRADES * cup.NotesOf(call)["ClubId"].Number() + grade;
    if (grade < GRADES) rewards[std::to_string(rewards.size() + 1)] = WriteReward(Give(call, {CATE::BADGE, std::uint64_t(id)}), int(rewards.size()) + 1);
}

}    // namespace

// The best of those whom he supports has something for him, too.
Data::Table RewardsOf(Call& call, const Cup& cup, std::int64_t place) {
    const Value given = cup.NotesOf(call)["Rewards"];
    // Each later call returns the noted popups and gives nothing again; tell relies on this, as it
    // asks every time once the cup is over.
    if (given.Exists()) return given.Table();
    const auto cupRow = FindRow("MasterTm", "tm_no", cup.Edition);
    Data::Table popups;
    // Who has no points gets nothing for a place, but can still get the gift for supporters below.
    if (place) {
        Data::Table rewards = GiveForPlace(call, std::int64_t(cupRow.Number("finals_ranking_reward_group_id")), place);
        addBadge(call, cup, place, rewards);
        const std::string reached = engine::Format("最終順位{0}位の報酬を獲得しました。 | You came in at no. {0}.", place);
        popups["1"] = RewardPopup(call, "順位報酬 | For your place", reached, rewards);
    }
    const auto ranking = cup.Ranking(call, cup.End);
    Data::Table places;                                    // as lists of users show them until the next one is over
    for (auto& row : ranking) places.push_back({std::to_string(row.User), std::int64_t(places.size()) + 1});
    call.Notes["LastCup"] = places;
    // The ranking is ordered, so the first one supported is the best. The list is that of the
    // present moment, not of the cup's end.
    const auto best = std::ranges::find_if(ranking, [&](auto& row) { return call.Mode["Supporter.SupportUserIds"][row.User].Exists(); });
    if (best != ranking.end()) {
        const std::int64_t theirs = best - ranking.begin() + 1;
        const Data::Table gift = GiveGroup(call, Whole(cupRow, "follower_reward_group_id"), [=](auto& row) { return IsForPlace(row, theirs); });     // its option says how many get it
        if (!gift.empty()) popups["2"] = RewardPopup(call, "サポーターギフト | A gift for supporters", engine::Format("{0}が{1}位に入りました！ | {0} came in at no. {1}!", FindUser(call, best->User).Name, theirs), gift);
    }
    // Notes that the rewards are given, which is what the check at the top looks for.
    given = popups;
    // Popups still untold are taken out and put in front of the new ones, so that keeping the list
    // again doesn't lose them.
    Data::Table untold = TellUntold(call, "Cup");           // of the cup before
    for (auto& [ignored, popup] : popups) untold[std::to_string(untold.size() + 1)] = popup;
    Keep(call, "Cup", untold, {.Asks = "mode.tm2.GetRanking"});     // the last table is shown first
    return popups;
}

const Ending TOURNAMENT_ENDING(CSDEF::MATCH::TYPE::TOURNAMENT2, end);

const Commands TOURNAMENT_REWARDS{{"mode.tm2.DoGacha", doGacha}};

}    // namespace standin
