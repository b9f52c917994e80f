// The jewel duel: the player chooses one of six rivals, and wins the jewel that this one has. Seven different ones make a picture,
// which brings a reward and begins anew.
#include "client/workdata/enums/Jd.h"
#include "engine/data/Random.h"
#include "standin/server/Drawn.h"
#include "standin/server/EventPoints.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Ranking.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::JD::JEWEL_CAT, CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

constexpr std::int64_t FOR_POINTS = 51001, FOR_PLACES = 51002, FOR_THE_DAY = 51003;     // groups of MasterReward
// Of these two, the first is drawn from for a finished picture, the second for a rival's treasure.
constexpr std::int64_t FOR_JEWELS = 51004, TREASURES = 51005;                           // groups of MasterRewardProb
constexpr int JEWELS = 7, RIVALS = 6;
// open copies these into the player's duel, and the commands read them from there, so a change
// reaches him with the next duel. The text of the daily task names its number too and has to fit
// TASK.
constexpr std::int64_t GP = 5, NEW_LIST = 500, TASK = 2;

std::int64_t placeOf(const Call& call) { return Ranking(call, "jd").PlaceOf(IdOf(call)); }

// ---- The event -----------------------------------------------------------------------------------------------------

// One from each sixth of all players. The better he is, the more points he brings.
void drawRivals(const Call& call) {
    // A whole-number share: if COUNT doesn't divide by six, the last few users are never drawn.
    constexpr std::uint64_t SHARE = OtherUser::COUNT / RIVALS;
    const Value list = call.Notes["Jewels.Lists"];
    // The count goes up before anything is drawn, as it is part of each draw below; without it the
    // player would get the same list again.
    list += 1;
    const auto draw = [&](int rival, std::uint64_t question, std::uint64_t below) {
        // Each rival has ten numbers for his questions, so rival 2 with question 3 asks for 23 and
        // no two questions meet. Question 0 is kept for the treasure.
        return Drawn(IdOf(call) + std::uint64_t(list.Number()), std::uint64_t(rival) * 10 + question, below);
    };
    const int treasure = int(draw(0, 0, RIVALS));
    Data::Table rivals;
    for (int i = 0; i < RIVALS; ++i) {
        // The sixths don't overlap, so the six rivals are six different users.
        const auto user = FindOtherUser(OtherUser::FIRST_ID + std::uint64_t(i) * SHARE + draw(i, 1, SHARE), call.Now);
        constexpr JEWEL_CAT KINDS[] = {JEWEL_CAT::RANDOM, JEWEL_CAT::NONE};
        // Of eight values, 0 gives a random jewel, 1 none, and 2 to 7 a fixed one, which is known
        // beforehand through JewelIndex.
        const auto kind = draw(i, 2, 8);
        const JEWEL_CAT jewel = kind < std::size(KINDS) ? KINDS[kind] : JEWEL_CAT::FIXED;
        // A rival of level 30 has a BasePt of 200 + 300 = 500. JewelIndex is -1 unless the jewel
        // is fixed, and exactly one rival of the list has the treasure.
        rivals[std::to_string(i + 1)] = Data::Table{
            {"Index", i + 1}, {"User", user.Work()}, {"BasePt", 200 + user.Level * 10}, {"Strength", user.Level}, {"JewelCat", int(jewel)},
            {"JewelIndex", jewel == JEWEL_CAT::FIXED ? int(draw(i, 3, JEWELS)) : -1}, {"IsDivHidden", draw(i, 4, 6) == 0}, {"IsTreasure", i == treasure}};
    }
    call.Mode["Jd.RivalUsers"] = rivals;
}

Data::Table noJewels() {
    Data::Table held;
    // Keys and indexes run from 0 to 6 here, unlike the list of rivals, which begins at 1.
    for (int i = 0; i < JEWELS; ++i) held[std::to_string(i)] = Data::Table{{"Index", i}, {"Value", false}};
    return held;
}

// The third picture, and each third one after it, brings more: it has a column of its own.
void tellNextPicture(const Value& duel) {
    constexpr std::int64_t ORDINARY = 1, SPECIAL = 2, EACH = 3;
    // special is next rounded up to a multiple of three. After 0 pictures next is 1 and special 3;
    // after 2 both are 3, so the special column counts; after 3 they are 4 and 6.
    const std::int64_t next = duel["User.JewelCompleteCnt"].Number() + 1, special = (next + EACH - 1) / EACH * EACH;
    duel["JewelCompleteRewardProbCol"] = next == special ? SPECIAL : ORDINARY;
    duel["HighlightJewelCompleteNum"] = special;
    duel["HighlightJewelCompleteRewardProbCol"] = SPECIAL;
}

// What the player finds there at his first visit, and each day a new task.
Value open(const Call& call) {
    const Value duel = call.Mode["Jd"];
    if (PhaseOf(call, "jd") == Phase::NONE) throw Refusal();
    // Without a JdId the player hasn't been in this duel yet. Each command that needs the duel
    // comes through here, so none depends on GetEventData having been called before.
    if (!duel["JdId"].Exists()) {
        for (auto note : {"Day", "Streak"}) call.Notes["Jewels"][note].Remove();    // the lists go on: each duel begins with another one
        duel["JdId"] = call.Server.Events.Of("jd", call.Now).Number;
        duel["ConsumeGp"] = GP;
        duel["ConsumeMoney"] = NEW_LIST;
        duel["TotalPtRewardGroupId"] = FOR_POINTS;
        duel["RankingRewardGroupId"] = FOR_PLACES;
        duel["JewelCompleteRewardGroupId"] = FOR_JEWELS;
        duel["TreasureRewardGroupId"] = TREASURES;
        duel["TreasureRewardProbCol"] = 1;
        duel["DailyClearValue"] = TASK;
        // Jewels that are already there stay; an empty set is made only if there is none.
        if (!duel["User.HasJewels"].Exists()) duel["User.HasJewels"] = noJewels();
        tellNextPicture(duel);
        drawRivals(call);
    }
    const Value day = call.Notes["Jewels.Day"];
    // The rest happens once a day: the progress goes back to 0 and the reward is told again.
    if (day.Number() == DayOf(call.Now)) return duel;
    day = DayOf(call.Now);
    duel["DailyProgressCount"] = 0;
    duel["DailyRewards"] = Data::Table{{"1", Data::Table{{"Index", 1}, {"DispString", Data::Table{{"Str", TextFor(call, "ジュエルデュエルを2試合プレー | Play 2 jewel duels")}}},
                                                         {"Value", std::int64_t(FindRow("MasterReward", "reward_group_id", FOR_THE_DAY).Number("id"))}}}};
    return duel;
}

void getEventData(Call& call) {
    open(call)["User.Rank"] = placeOf(call);
    GiveLastResult(call, "jd", FOR_PLACES, call.Result["Mode.Jd.GetEventData"]);
}

void getRanking(Call& call) { TellRanking(call, "jd", call.Result["Mode.Jd.GetRanking"]); }

void updateRivalList(Call& call) {
    if (PhaseOf(call, "jd") != Phase::MATCH) throw Refusal();
    // The price can't become negative, which would pay the player. Pay stands first, so the new
    // list is drawn only once it has returned.
    Pay(call, {CATE::MONEY, 0, 0, std::max<std::int64_t>(open(call)["ConsumeMoney"].Number(), 0)});
    drawRivals(call);
}

// ---- A duel --------------------------------------------------------------------------------------------------------

void start(Call& call) {
    if (PhaseOf(call, "jd") != Phase::MATCH) throw Refusal();
    const Value duel = open(call), rivals = duel["RivalUsers"];
    // Kept in a variable, since the search and the comparison with end() must use the same table.
    const auto table = rivals.Table();
    const auto chosen = std::ranges::find_if(table, [&](auto& rival) { return rivals[rival.name]["User.UserId"].Number() == call.Params["RivalUserId"].Number(); });
    // Only somebody from the present list can be challenged.
    if (chosen == table.end()) throw Refusal();
    StartMatch(call, {.Type = TYPE::JEWEL_DUEL, .Name = TextFor(call, "ジュエルデュエル | Jewel duel"),
                      .Rival = UserTeam(call, std::uint64_t(call.Params["RivalUserId"].Number())),
                      .Own = OwnClub(call, call.Params["DeckId"].Number(), CSDEF::UNIFORM::SIDE(call.Params["UniformSide"].Number())), .Gp = duel["ConsumeGp"].Number(),
                      .UserExp = 200, .CardExp = 300, .Result = "Jd"});
    // end takes the rival from the match and not from the list, which UpdateRivalList may have
    // replaced by then. JdId lets it see whether the same duel still runs.
    call.Notes["Match.Rival"] = rivals[chosen->name];
    call.Notes["Match.JdId"] = duel["JdId"].Number();
    call.Notes["Match.Until"] = call.Server.Events.Of("jd", call.Now).End.ToText();
    duel["User.Entered"] = true;
}

// Of what a box brings, the points of the duel are the player's at once, and all else waits in the present box.
Data::Table sendPrize(Call& call, const Reward& prize) {
    // Points are not posted; for a treasure, end adds them to the sum of the match.
    const bool isMail = prize.Cate != CATE::JD;
    if (isMail) Post(call, prize, TextFor(call, "ジュエルデュエルの報酬です。 | A reward from the jewel duel."));
    return Merged(WriteReward(prize), {{"IsMail", isMail}});
}

std::int64_t winJewel(Call& call, int jewel, engine::Random& random, const Value& answer) {
    constexpr std::int64_t FOR_ONE = 300, FOR_ALL = 3000;
    const Value duel = call.Mode["Jd"], held = duel["User.HasJewels"];
    const Value one = held[std::uint64_t(jewel)]["Value"];
    // Read before the jewel is marked as held, or each would look like a duplicate.
    answer["IsDuplicate"] = one.Flag();
    one = true;
    // As long as one is missing, the jewel brings 300 points, even if the player already had it. A
    // full set is emptied below at once, so between two wins at least one is always missing.
    for (std::uint64_t i = 0; i < JEWELS; ++i) if (!held[i]["Value"].Flag()) return FOR_ONE;

    // Drawn before the count goes up, because tellNextPicture then sets the column for the picture
    // after this one. This win brings 300 + 3000 = 3300 points.
    const auto prize = DrawPrize(FOR_JEWELS, duel["JewelCompleteRewardProbCol"].Number(), random);
    answer["JewelCompleteReward"] = Data::Table{{"Pt", FOR_ALL}, {"RewardProbId", std::int64_t(prize.Number("id"))}, {"Reward", sendPrize(call, ReadReward(prize))}};
    held = noJewels();
    duel["User.JewelCompleteCnt"] += 1;
    tellNextPicture(duel);
    return FOR_ONE + FOR_ALL;
}

void doTask(Call& call, const Value& duel, const Value& answer) {
    duel["DailyProgressCount"] += 1;
    // Compared for equality, so the reward comes with the second duel of the day and not again
    // with the third.
    if (duel["DailyProgressCount"].Number() != duel["DailyClearValue"].Number()) return;
    answer["DailyRewardPopups"] = EventPopup(call, "デイリー報酬 | Daily reward", duel["DailyRewards.1.DispString.Str"].Text(), GiveForPoints(call, FOR_THE_DAY, 0, 1));
}

void end(Call& call, const MatchEnd& match) {
    const Value rival = match.Match["Rival"], duel = call.Mode["Jd"], streak = call.Notes["Jewels.Streak"], jewels = match.Answer["JewelReward"];
    if (match.Result == RESULT::NONE || match.Match["JdId"].Number() != duel["JdId"].Number()) return;      // another duel has begun since
    if (PhaseOf(call, "jd") == Phase::REWARD) {              // all places stand
        // From then on duels bring no more points, jewels or tasks; the player only learns his
        // place.
        duel["User.Rank"] = placeOf(call);
        return;
    }
    // If a new day has begun during the match, this sets the task back first, so the duel counts
    // for the day on which it ends.
    open(call);
    const bool isWon = match.Result == RESULT::WIN;
    const std::int64_t base = rival["BasePt"].Number();
    // Jewel, picture and treasure are drawn from this one sequence, which the seed of the match
    // fixes. Another order of the draws below would change what the same seed brings.
    engine::Random random(std::uint32_t(match.Match["Reply.Seed"].Number()));

    Points points(call);
    // With a base of 500, a win brings 500 points, a draw 250 and a defeat 100.
    if (isWon) points.Add("勝利 | Victory", base);
    else points.Add(match.Result == RESULT::DRAW ? "引き分け | Draw" : "参加 | Taking part", match.Result == RESULT::DRAW ? base / 2 : base / 5);
    points.Add("得点 | Goals", call.Params["SelfScore"].Number() * 50);
    streak = isWon ? streak.Number() + 1 : 0;
    // The first win brings nothing extra, the second 100, and from the sixth on it stays at 500.
    // After a draw or defeat the streak is 0, and the lower bound keeps the bonus from becoming
    // negative.
    points.Add("連勝ボーナス | Wins in a row", std::clamp<std::int64_t>(streak.Number() - 1, 0, 5) * 100);

    const auto kind = JEWEL_CAT(rival["JewelCat"].Number());
    if (isWon && kind != JEWEL_CAT::NONE) {
        const int jewel = kind == JEWEL_CAT::RANDOM ? random.Next(0, JEWELS) : int(rival["JewelIndex"].Number());
        // This must come before winJewel, which changes the held jewels and adds its own fields to
        // this table.
        jewels = Data::Table{{"JewelCat", int(kind)}, {"JewelIndex", jewel}, {"BeforeHasJewels", duel["User.HasJewels"].Table()}};
        points.Add("ジュエル獲得 | Jewels", winJewel(call, jewel, random, jewels));
    }
    if (isWon && rival["IsTreasure"].Flag()) {
        // A treasure without a jewel: -1 tells the client that there is none to show.
        if (!jewels.Exists()) jewels["JewelIndex"] = -1;
        const Reward prize = ReadReward(DrawPrize(TREASURES, duel["TreasureRewardProbCol"].Number(), random));
        jewels["TreasureReward.Reward"] = sendPrize(call, prize);
        if (prize.Cate == CATE::JD) points.Add("宝箱 | Treasure", prize.Number);
    }

    const Value all = duel["User.Pt"];
    // Taken before the sum is added, so that PopupForPoints gets both ends of the step, say from
    // 900 to 1400.
    const std::int64_t before = all.Number();
    all += points.Sum();
    // The place is asked for after the points are added, so they already count.
    duel["User.Rank"] = placeOf(call);
    match.Answer["PtRewards"] = points.Reasons();
    match.Answer["TotalPtRewardPopups"] = PopupForPoints(call, FOR_POINTS, before, all.Number());
    doTask(call, duel, match.Answer);
    // Each duel that counted brings a new list, with a new treasure.
    drawRivals(call);
}

}    // namespace

// StartMatch sets the same type in its plan, and that is how a finished duel finds its way to end.
const Ending JEWEL_DUEL_ENDING(TYPE::JEWEL_DUEL, end);

const Commands JEWEL_DUEL{
    {"mode.jd.GetEventData", getEventData},
    {"mode.jd.GetRanking", getRanking},
    {"mode.jd.StartMatch", start},
    {"mode.jd.UpdateRivalList", updateRivalList},
};

}    // namespace standin
