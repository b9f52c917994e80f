// Zirizuz: sets of three matches against one rival, each with a deck of its own. Two defeats lose the set. The set has drawn which of its
// matches is shown as a whole; the others are only told of.
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Rd.h"
#include "engine/data/Random.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Decks.h"
#include "standin/server/Drawn.h"
#include "standin/server/EventPoints.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

#include <span>

namespace standin {

namespace {

using CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE, CSDEF::RD::LEVEL, CSDEF::REWARD::BOX, CSDEF::UNIFORM::SIDE;

constexpr std::int64_t FOR_POINTS = 53001, FOR_PLACES = 53002;         // groups of MasterReward
constexpr std::int64_t FOR_SETS = 53003;                               // a group of MasterRewardProb, with a column for each box
constexpr int MATCHES = CSDEF::RD::MAX_ORDER_NUM, WITH_PENALTIES = 2;  // a row of MasterMatchSetting: a draw would leave the set without an end
constexpr std::int64_t GP[] = {3, 6, 9, 12, 15}, THRESHOLDS[] = {1, 5, 10};    // by level; sets for each kind of box
constexpr std::int64_t WINS_FOR_EXQUISITE = 3, CHICKENS = 3, ITEM_RATE = 2, USER_EXP = 150, CARD_EXP = 250;

Data::Table valuesOf(std::span<const std::int64_t> values) {
    Data::Table table;
    for (std::size_t i = 0; i < values.size(); ++i) table[std::to_string(i)] = Data::Table{{"Index", int(i)}, {"Value", values[i]}};
    return table;
}

std::string resultKey(int match) { return "MatchResult" + std::to_string(match); }
int countOf(const Value& set, auto... results) {
    int count = 0;
    for (int match = 0; match < MATCHES; ++match) count += ((set[resultKey(match)].Number() == int(results)) || ...);
    return count;
}
int decided(const Value& set) { return countOf(set, RESULT::WIN, RESULT::LOSE); }

// ---- The event -----------------------------------------------------------------------------------------------------

// What the player finds there at his first visit, and each day some more of the easiest sets.
Value open(const Call& call) {
    const Value event = call.Mode["Rd"], user = event["EventUser"];
    if (PhaseOf(call, "rd") == Phase::NONE) throw Refusal();
    if (!event["RdId"].Exists()) {
        constexpr std::int64_t DECKS[] = {int(CSDEF::DECK::ID::EVENT_1), int(CSDEF::DECK::ID::EVENT_1) + 1, int(CSDEF::DECK::ID::EVENT_1) + 2};
        call.Notes["Sets.Replies"].Remove();
        event["RdId"] = call.Server.Events.Of("rd", call.Now).Number;
        call.Notes["Sets.Time"] = event["RdId"];
        event["ConsumeGps"] = valuesOf(GP);
        event["SetsThresholds"] = valuesOf(THRESHOLDS);
        event["TotalPtRewardGroupId"] = FOR_POINTS;
        event["RankingRewardGroupId"] = FOR_PLACES;
        event["TotalSetsRewardProbGroupId"] = FOR_SETS;
        user = Merged({{"Common", Data::Table{{"Entered", false}}}, {"DeckIds", valuesOf(DECKS)}, {"DeterminationPtRate", ITEM_RATE},
                       {"ExquisiteRemainingCnt", WINS_FOR_EXQUISITE}, {"RemainingChickenCount", CHICKENS}, {"StartSetAvailableDt", event["EventStartDt"].Text()}},
                      user.Table());
        user["EventItemNum"] += 1;                     // presents may have brought some before
        call.Notes["Sets.Day"] = DayOf(call.Now);
    }
    const Value day = call.Notes["Sets.Day"];
    if (day.Number() != DayOf(call.Now)) user["RemainingChickenCount"] = CHICKENS;
    day = DayOf(call.Now);
    return event;
}

void getEventData(Call& call) {
    open(call)["EventUser.Common.Rank"] = Ranking(call, "rd").PlaceOf(IdOf(call));
    GiveLastResult(call, "rd", FOR_PLACES, call.Result["Mode.Rd.GetEventData"]);
}

void getRanking(Call& call) { TellRanking(call, "rd", call.Result["Mode.Rd.GetRanking"]); }

// Each of the three decks has a place of its own.
void setEventDeckOrder(Call& call) {
    const Value user = open(call)["EventUser"];
    if (user["RdSet"].Exists()) throw Refusal();
    std::array<std::int64_t, MATCHES> decks{};
    for (int deck = 0; deck < MATCHES; ++deck) {
        const auto place = std::uint64_t(call.Params["EventDeck" + std::to_string(deck + 1) + "Order"].Number());
        if (place >= decks.size() || decks[place]) throw Refusal();
        decks[place] = int(CSDEF::DECK::ID::EVENT_1) + deck;
    }
    user["DeckIds"] = valuesOf(decks);
}

// ---- A set ---------------------------------------------------------------------------------------------------------

// Of some that are drawn the one whose level suits best.
OtherUser drawRival(const Call& call, LEVEL level) {
    constexpr int DRAWN = 12, LEVELS_BETWEEN = 24;
    std::vector<OtherUser> drawn;
    for (std::uint64_t i = 0; i < DRAWN; ++i)
        drawn.push_back(FindOtherUser(OtherUser::FIRST_ID + Drawn(IdOf(call) + std::uint64_t(call.Notes["Sets.Number"].Number()), i, OtherUser::COUNT), call.Now));
    return *std::ranges::min_element(drawn, {}, [&](auto& one) { return std::abs(one.Level - LEVELS_BETWEEN * int(level)); });
}

// He has a team for each match: in the later ones some of those on the bench begin, each where he fits, and somebody else leads them.
Data::Table teamFor(const Data::Table& first, int match) {
    constexpr int SUITS[] = {1, 3, 5, 7, 9, 10, 11}, BENCH = 12, CAPTAINS[] = {0, 9, 10};
    if (!match) return first;
    Data changed = first;
    const Value team(changed), cards = team["Cards"];
    for (int i = match - 1; i < std::ssize(SUITS); i += 2) {
        const Value starts = cards[std::uint64_t(SUITS[i])]["Card"], waits = cards[std::uint64_t(BENCH + i)]["Card"];
        const Data::Table card = starts.Table();
        starts = waits.Table();
        waits = card;
    }
    team["CpPosIndex"] = CAPTAINS[match];
    return team.Table();
}

void setUpRival(const Call& call, const Value& user, const OtherUser& rival) {
    const Data::Table first = Merged(UserTeam(call, rival.Id), {{"UniformSide", int(SIDE::AWAY)}});
    Data::Table captains;
    for (int match = 0; match < MATCHES; ++match) {
        const Value team = user["RivalMatchTeam" + std::to_string(match + 1)];
        team = teamFor(first, match);
        captains[std::to_string(match)] = team["Cards"][std::uint64_t(team["CpPosIndex"].Number())]["Card"].Table();
    }
    user["RdSet.Rival"] = Data::Table{{"Index", 1}, {"User", rival.Work()}, {"Common", Data::Table{{"Entered", true}}}, {"MainCards", captains}};
}

// Its decks stay as they are until it's over: otherwise one of them could play all three matches.
void lockDecks(const Owner& player, bool isLocked) {
    for (int deck = 0; deck < MATCHES; ++deck) LockDeck(player, std::uint64_t(int(CSDEF::DECK::ID::EVENT_1) + deck), isLocked ? "TXT_RD__LOCKED" : "");
}

// What played in an event that is over is taken apart when the player comes back. The first deck also plays against rivals, and stays.
void expireDecks(const Owner& player) {
    for (int deck = 1; deck < MATCHES; ++deck) player.User["Decks"][std::uint64_t(int(CSDEF::DECK::ID::EVENT_1) + deck)]["IsEventDeckExpired"] = true;
}

// The player, his cards and his formations learn at its end: only then he's told of it. Returns what the reply says of both.
Data::Table learn(const Owner& player) {
    const Value learnt = player.Notes["Sets.Learnt"], cards = player.Notes["Sets.LearntByCards"], formations = player.Notes["Sets.Practised"];
    Data::Table taught, practised;
    for (auto& [id, exp] : cards.Table()) {
        const Value card = player.User["Cards"][id];
        if (!card.Exists()) continue;
        AddExp(card, exp.Whole());
        taught[std::to_string(taught.size())] = Data::Table{{"UserCardId", card["UserCardId"].Number()}};
    }
    for (const std::uint64_t id : formations.Numbers())
        if (Practise(player, id)) practised[std::to_string(practised.size())] = Data::Table{{"Index", int(practised.size())}, {"Value", std::int64_t(id)}};
    GiveUserExp(player, learnt.Number());
    for (const Value& note : {learnt, cards, formations}) note.Remove();
    return {{"ExpReward", Data::Table{{"UserCardIds", taught}}}, {"TFormationExpReward", Data::Table{{"FormationIds", practised}}}};
}

void noteLearnt(Call& call, const MatchEnd& match) {
    const std::int64_t part = match.Result == RESULT::WIN ? 1 : 2;
    const Value played = match.Answer["ExpReward.UserCardIds"], formations = call.Notes["Sets.Practised"];
    call.Notes["Sets.Learnt"] += USER_EXP / part;
    for (auto& [key, ignored] : played.Table()) call.Notes["Sets.LearntByCards"][std::uint64_t(played[key]["UserCardId"].Number())] += CARD_EXP / part;
    std::vector<std::uint64_t> practised = formations.Numbers();
    practised.push_back(std::uint64_t(match.Match["Reply.HomeTeam.FormationId"].Number()));
    formations = engine::Write(practised);
}

Data::Table closeSet(const Owner& player, const Value& user) {
    lockDecks(player, false);
    user["RdSet"].Remove();
    for (int match = 1; match <= MATCHES; ++match) user["RivalMatchTeam" + std::to_string(match)].Remove();
    return learn(player);
}

bool isOffered(const Value& user, LEVEL level) {
    const bool hasExquisite = user["ExquisiteCnt"].Number() > 0;
    switch (level) {
        case LEVEL::CHICKEN: return user["RemainingChickenCount"].Number() > 0;
        case LEVEL::BEGINNER: case LEVEL::INTERMEDIATE: return true;
        case LEVEL::ADVANCED: return !hasExquisite;
        case LEVEL::EXQUISITE: return hasExquisite;
        default: return false;
    }
}

void useExquisite(const Value& user) {
    user["ExquisiteCnt"] = 0;
    user["ExquisiteRemainingCnt"] = WINS_FOR_EXQUISITE;
}

void startSet(Call& call) {
    if (PhaseOf(call, "rd") != Phase::MATCH) throw Refusal();
    const Value user = open(call)["EventUser"], set = user["RdSet"];
    const auto level = LEVEL(call.Params["Level"].Number());
    const bool hasItem = call.Params["UseEventItem"].Flag();
    if (set.Exists() || !isOffered(user, level) || call.Now < engine::DateTime::Parse(user["StartSetAvailableDt"].Text())) throw Refusal();
    if (hasItem && user["EventItemNum"].Number() < 1) throw Refusal();
    for (std::uint64_t match = 0; match < MATCHES; ++match) OwnTeam(call, user["DeckIds"][match]["Value"].Number(), SIDE::HOME);    // or it couldn't be played
    PayGp(call, GP[int(level) - 1]);
    if (hasItem) user["EventItemNum"] += -1;
    if (level == LEVEL::CHICKEN) user["RemainingChickenCount"] += -1;
    if (level == LEVEL::EXQUISITE) useExquisite(user);

    const Value number = call.Notes["Sets.Number"];
    number += 1;
    call.Notes["Sets.Replies"].Remove();
    set = Data::Table{{"IsDetermination", hasItem}, {"DeterminationPtRate", ITEM_RATE}, {"EntryLevel", int(level)},
                      {"DrewMatch", std::int64_t(Drawn(IdOf(call) + std::uint64_t(number.Number()), 100, MATCHES))}};
    for (int match = 0; match < MATCHES; ++match) set[resultKey(match)] = int(RESULT::NONE);
    setUpRival(call, user, drawRival(call, level));
    lockDecks(call, true);
    user["Common.Entered"] = true;
}

void cancelExquisite(Call& call) {
    const Value user = open(call)["EventUser"];
    if (user["ExquisiteCnt"].Number() < 1) throw Refusal();
    useExquisite(user);
}

void retireSet(Call& call) {
    const Value user = call.Mode["Rd.EventUser"];
    if (!user["RdSet"].Exists()) throw Refusal();
    user["SetsStreakNum"] = 0;
    closeSet(call, user);
    if (call.Notes["Match.Set"].Number() == call.Notes["Sets.Number"].Number()) call.Notes["Match"].Remove();    // there is nothing to go on with
}

// ---- Its matches ---------------------------------------------------------------------------------------------------

void startMatch(Call& call) {
    const Value user = call.Mode["Rd.EventUser"], set = user["RdSet"];
    const int match = decided(set);
    const bool isSkip = set["DrewMatch"].Number() != match;
    if (PhaseOf(call, "rd") != Phase::MATCH || !set.Exists() || call.Params["IsSkip"].Flag() != isSkip) throw Refusal();
    const Value reply = call.Notes["Sets.Replies"][std::uint64_t(match + 1)];
    std::optional<std::uint32_t> seed;                     // who couldn't report it plays the same match again
    if (reply.Exists()) seed = std::uint32_t(reply["Seed"].Number());
    StartMatch(call, {.Type = TYPE::ZIRIZUZ, .Name = TextFor(call, "ジリズズ | Zirizuz"), .Rival = user["RivalMatchTeam" + std::to_string(match + 1)].Table(),
                      .Own = OwnClub(call, user["DeckIds"][std::uint64_t(match)]["Value"].Number(), SIDE::HOME), .Seed = seed, .Setting = WITH_PENALTIES,
                      .Result = "Rd"});
    reply = call.Result["StartMatch"];
    call.Result["StartMatch.IsSkip"] = isSkip;
    call.Notes["Match.Reply.IsSkip"] = isSkip;             // by it the title finds the way back
    call.Notes["Match.Set"] = call.Notes["Sets.Number"].Number();
    call.Notes["Match.Until"] = call.Server.Events.Of("rd", call.Now).RewardEnd.ToText();      // there is no set after that
}

void replayMatch(Call& call) {
    const Value reply = call.Notes["Sets.Replies"][std::uint64_t(call.Params["MatchId"].Number())];
    if (!reply.Exists()) throw Refusal();
    call.Result["StartMatch"] = reply;
}

// ---- What they bring -----------------------------------------------------------------------------------------------

// The largest kind whose turn it is falls. A copper one may have been raised before.
void giveBox(Call& call, const Value& user, const MatchEnd& last) {
    const std::int64_t sets = user["Common.Sets"].Number();
    int box = int(std::ssize(THRESHOLDS)) - 1;
    while (box >= 0 && sets % THRESHOLDS[box]) --box;
    if (box < 0) return;
    if (!box) {
        box = int(user["GgChance"].Number());
        user["GgChance"] = 0;
    }
    engine::Random random(NextSeed(call));
    const int column = int(BOX::COPPER) + box;
    const auto prize = DrawPrize(FOR_SETS, column, random);
    const Reward reward = ReadReward(prize);
    const bool isMail = reward.Cate != CATE::RD_TEGATA || last.Result == RESULT::NONE;    // what belongs to the event is there at once, if a page tells of it
    if (isMail) Post(call, reward, TextFor(call, "ジリズズの宝箱です。 | A box from Zirizuz."));
    else Give(call, reward);
    last.Answer["SetsReward"] = Data::Table{{"RewardProbCol", column}, {"RewardProbId", std::int64_t(prize.Number("id"))},
                                            {"Reward", Merged(WriteReward(reward), {{"IsMail", isMail}})}};
}

// Who wins all three has his next copper box raised. A golden one stays until it falls.
void raiseBox(const Value& user, std::int64_t before) {
    constexpr int SILVER = 1, GOLD = 2;
    const Value chance = user["GgChance"];
    if (chance.Number() != GOLD) chance = before == SILVER ? GOLD : SILVER;
}

void winSet(Call& call, const Value& user, const Value& set, const MatchEnd& last) {
    const std::int64_t chance = user["GgChance"].Number();
    user["Common.Sets"] += 1;
    user["SetsStreakNum"] += 1;
    giveBox(call, user, last);
    if (countOf(set, RESULT::WIN) == MATCHES) raiseBox(user, chance);
    if (LEVEL(set["EntryLevel"].Number()) != LEVEL::ADVANCED) return;
    user["ExquisiteRemainingCnt"] += -1;
    if (!user["ExquisiteRemainingCnt"].Number()) user["ExquisiteCnt"] = 1;
}

// They are paid once all three matches are decided, as only then the player is told of them. Who gives up the last one sees no page: what
// he has reached is sent to him.
void payPoints(Call& call, const Value& user, const Value& set, bool isWon, const MatchEnd& last) {
    const std::int64_t level = set["EntryLevel"].Number(), streak = user["SetsStreakNum"].Number();
    Points matches(call), forSet(call);
    for (int match = 0; match < MATCHES; ++match) {
        const bool isVictory = set[resultKey(match)].Number() == int(RESULT::WIN);
        const std::string number = std::to_string(match + 1);
        matches.Add(isVictory ? "第" + number + "試合 勝利 | Match " + number + ": won" : "第" + number + "試合 敗北 | Match " + number + ": lost",
                    level * (isVictory ? 50 : 10));
    }
    if (isWon) {
        forSet.Add("セット勝利 | Set won", level * 100);
        if (countOf(set, RESULT::WIN) == MATCHES) forSet.Add("パーフェクト | All three won", level * 50);
        forSet.Add("連勝ボーナス | Sets in a row", std::clamp<std::int64_t>(streak - 1, 0, 5) * 50);
        if (set["IsDetermination"].Flag()) forSet.Add("闘魂はちまき | Headband", (matches.Sum() + forSet.Sum()) * (ITEM_RATE - 1));
    }
    const Value all = user["Common.Pt"];
    const std::int64_t before = all.Number();
    all += matches.Sum() + forSet.Sum();
    user["Common.Rank"] = Ranking(call, "rd").PlaceOf(IdOf(call));
    last.Answer["PtRewards"] = matches.Reasons();
    last.Answer["SetsPtRewards"] = forSet.Reasons();
    if (last.Result == RESULT::NONE) GiveForPoints(call, FOR_POINTS, before, all.Number(), "ジリズズの報酬です。 | A reward from Zirizuz.");
    else last.Answer["TotalPtRewardPopups"] = PopupForPoints(call, FOR_POINTS, before, all.Number());
}

// Sometimes another match that is still to come will be the one that is shown.
void drawAgain(const Call& call, const Value& set) {
    constexpr int SELDOM = 4, BOTH = 1 + 2;
    const Value drawn = set["DrewMatch"];
    if (decided(set) == 1 && drawn.Number() && !Drawn(IdOf(call) + std::uint64_t(call.Notes["Sets.Number"].Number()), 101, SELDOM)) drawn = BOTH - drawn.Number();
}

void end(Call& call, const MatchEnd& match) {
    const Value user = call.Mode["Rd.EventUser"], set = user["RdSet"];
    if (!set.Exists() || match.Match["Set"].Number() != call.Notes["Sets.Number"].Number()) return;    // another event or set has begun since
    set[resultKey(decided(set))] = int(match.Result == RESULT::WIN ? RESULT::WIN : RESULT::LOSE);      // who gives up has lost
    if (match.Result != RESULT::NONE) noteLearnt(call, match);
    const bool isLost = countOf(set, RESULT::LOSE) > 1, isPlayed = decided(set) == MATCHES, isWon = isPlayed && !isLost;
    if (isWon) winSet(call, user, set, match);
    if (isLost) user["SetsStreakNum"] = 0;
    if (isPlayed && PhaseOf(call, "rd") != Phase::REWARD) payPoints(call, user, set, isWon, match);   // then all places stand
    if (!isLost && !isPlayed) drawAgain(call, set);
    match.Answer["IsDeterminationAchieved"] = isWon && set["IsDetermination"].Flag();
    match.Answer["IsNextSkip"] = set["DrewMatch"].Number() != decided(set);
    match.Answer["RdSet"] = set;
    if (!isLost && !isPlayed) return;
    for (auto& [what, told] : closeSet(call, user)) match.Answer[what] = told;
}

}    // namespace

void TellSets(const Owner& player, const EventTimes& event) {
    if (const Value time = player.Notes["Sets.Time"]; time.Exists() && time.Number() != event.Number) {
        expireDecks(player);
        learn(player);
        time.Remove();
    }
    if (event.PhaseAt(player.Now) != Phase::MATCH || !player.Mode["Rd.EventUser.RdSet"].Exists()) lockDecks(player, false);    // none can go on
}

const Ending SETS_ENDING(TYPE::ZIRIZUZ, end);

const Commands SETS{
    {"mode.rd.GetEventData", getEventData},
    {"mode.rd.GetRanking", getRanking},
    {"mode.rd.SetEventDeckOrder", setEventDeckOrder},
    {"mode.rd.StartSet", startSet},
    {"mode.rd.CancelExquisite", cancelExquisite},
    {"mode.rd.RetireSet", retireSet},
    {"mode.rd.StartMatch", startMatch},
    {"mode.rd.ReplayMatch", replayMatch},
};

}    // namespace standin
