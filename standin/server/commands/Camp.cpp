// The camp: matches bring coins, and coins buy practice for single cards. That stays open for the days after the last match.
#include "client/workdata/enums/Camp.h"
#include "client/workdata/enums/Spskill.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Deeds.h"
#include "standin/server/Exchanges.h"
#include "standin/server/GameServer.h"
#include "standin/server/Matches.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::CAMP::BONUS_CAT, CSDEF::CAMP::PRACTICE_CAT, CSDEF::COIN_STORE::STORE_ID, CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;

// The easy, the normal and the hard match, each with a task.
struct Difficulty {
    // Names the text of the task; open hands it to the client as StrKey.
    const char* task;
    std::int64_t gp, npc, coins;
    bool needsWin;
    // Both limits are inclusive and are compared in end with the goals of the player and of the
    // rival.
    std::int64_t leastGoals, mostAgainst;
};
// As the limit of goals against, it lets a rival's score of up to 99 pass, so the task then
// depends on the other conditions.
constexpr std::int64_t ANY = 99;
// The place in the table plus one is the difficulty that the client sends and the MatchId it is
// shown. The order matters: end gives the big bonus for the last entry.
constexpr Difficulty DIFFICULTIES[] = {{"TXT_CAMP__TASK_GOAL", 3, 3, 40, false, 1, ANY}, {"TXT_CAMP__TASK_GOALS", 5, 9, 70, true, 2, ANY},
                                       {"TXT_CAMP__TASK_NONE_AGAINST", 8, 14, 120, true, 0, 0}};

// What the player finds there at his first visit.
Value open(const Call& call) {
    // Value refers to the player's data, so what is assigned below lands in Mode directly.
    const Value camp = call.Mode["Camp"];
    if (PhaseOf(call, "camp") == Phase::NONE) throw Refusal();
    // With a CampId the camp is already laid out, and it is returned as it stands, so a further
    // visit keeps the entry flag and the bonus won so far.
    if (camp["CampId"].Exists()) return camp;
    camp["CampId"] = call.Server.Events.Of("camp", call.Now).Number;
    int id = 0;
    for (auto& each : DIFFICULTIES) {
        ++id;
        // The keys are "1" to "3", the same numbers that start accepts.
        camp["Matchs"][std::to_string(id)] = Data::Table{{"MatchId", id}, {"ConsumeGp", each.gp}, {"NpcId", each.npc}, {"MissionString", Data::Table{{"StrKey", each.task}}}};
    }
    if (!camp["User.Entered"].Exists()) camp["User.Entered"] = false;
    return camp;
}

// The camp that open returns isn't needed here, since the command only has to make sure that the
// mode data is filled.
void getEventData(Call& call) { open(call); }

// ---- A match -------------------------------------------------------------------------------------------------------

void start(Call& call) {
    const std::int64_t difficulty = call.Params["Difficulty"].Number();
    // Matches need the match phase, while visits and purchases are content with any phase but
    // NONE. The range is checked before the number serves as an index below.
    if (PhaseOf(call, "camp") != Phase::MATCH || difficulty < 1 || difficulty > std::ssize(DIFFICULTIES)) throw Refusal();
    const Value camp = open(call);
    const Difficulty& match = DIFFICULTIES[difficulty - 1];
    // Experience follows the stamina spent: the easy match with 3 GP brings 150 for the user and
    // 180 for cards, the hard one with 8 GP brings 400 and 480.
    StartMatch(call, {.Type = TYPE::CAMP, .Name = TextFor(call, "キャンプ | Camp"), .Rival = ComputerTeam(call, match.npc), .IsHome = false, .Setting = QUICK_SETTING,
                      .Gp = match.gp, .UserExp = 50 * match.gp, .CardExp = 60 * match.gp, .Result = "Camp"});
    // end reads difficulty and camp from the match again, because the camp may have changed by the
    // time the match is over.
    call.Notes["Match.Difficulty"] = difficulty;
    call.Notes["Match.CampId"] = camp["CampId"].Number();
    camp["User.Entered"] = true;
}

// Who does the task has more coins in the next match; the hard one doubles them.
void end(Call& call, const MatchEnd& match) {
    if (match.Result == RESULT::NONE) return;
    const std::int64_t number = match.Match["Difficulty"].Number();
    // Clamping keeps the index inside the table: a missing number, read as 0, counts as the easy
    // match.
    const Difficulty& played = DIFFICULTIES[std::clamp<std::int64_t>(number, 1, std::ssize(DIFFICULTIES)) - 1];
    const bool isWon = match.Result == RESULT::WIN;
    // The easy task is done even in a 1:3 defeat, as one goal is enough. The hard one needs a win
    // without a goal against, so 1:0 does it and 0:0 doesn't.
    const bool isDone = (isWon || !played.needsWin) && call.Params["SelfScore"].Number() >= played.leastGoals && call.Params["RivalScore"].Number() <= played.mostAgainst;

    std::vector<CoinLine> coins{{"TXT_CAMP__COINS_PLAYED", played.coins}};
    if (isWon) coins.push_back({"TXT_CAMP__COINS_WON", played.coins});
    coins.push_back(isDone ? CoinLine{"TXT_CAMP__COINS_TASK", played.coins / 2} : CoinLine{"TXT_CAMP__COINS_NO_TASK", 0});
    // The sum is complete before a bonus line is added, so the bonus is reckoned from the plain
    // coins. A normal match won with its task brings 70 + 70 + 35 = 175; a regular bonus adds 87,
    // a big one 175.
    std::int64_t sum = 0;
    for (auto& line : coins) sum += line.Coins;
    // This is the bonus earned by an earlier match. It must be used up here before the line near
    // the end replaces it with the one for the next match.
    const Value bonus = call.Mode["Camp.User.BonusMode"];
    if (BONUS_CAT(bonus.Number()) == BONUS_CAT::REGULAR) coins.push_back({"TXT_CAMP__00001", sum / 2});
    if (BONUS_CAT(bonus.Number()) == BONUS_CAT::BIG) coins.push_back({"TXT_CAMP__00002", sum});
    PayCoins(call, match, STORE_ID::CAMP, coins);
    // The coins are paid by now, whichever camp the match belonged to; just the bonus is kept from
    // passing into the new camp.
    if (match.Match["CampId"].Number() != call.Mode["Camp.CampId"].Number()) return;       // another camp has begun since
    bonus = int(!isDone ? BONUS_CAT::NONE : number == std::ssize(DIFFICULTIES) ? BONUS_CAT::BIG : BONUS_CAT::REGULAR);
    match.Answer["NextBonusCat"] = isDone;
}

// ---- Practice ------------------------------------------------------------------------------------------------------

void practise(Call& call, const content::Rows& practice) {
    // Applies one practice to one card. The columns cond1, cond2 and enhance_value mean something
    // else for each category, and a condition of 0 is left unchecked.
    const auto cardId = std::uint64_t(call.Params["UserCardId"].Number());
    const Value card = CardOf(call, cardId);
    const auto first = std::int64_t(practice.Number("cond1")), second = std::int64_t(practice.Number("cond2")), value = std::int64_t(practice.Number("enhance_value"));
    // A category text that the enum doesn't know becomes NONE and ends in the refusal at the
    // bottom.
    switch (engine::ToEnum<PRACTICE_CAT>(practice.Text("practice_cat")).value_or(PRACTICE_CAT::NONE)) {
        case PRACTICE_CAT::TRAINING:
            if (card["Level"].Number() >= LevelMax(card)) throw Refusal();
            AddExp(card, value);
            return Count(call, Deed::TRAINING);
        case PRACTICE_CAT::SKILL_UP: {                     // of a rank, to a level
            // level refers to the card's own field, so adding to it below changes the card.
            const auto [level, skill] = NextSkillStep(card, call.Params["SpSkillIdx"].Number());
            const auto rank = engine::ToEnum<CSDEF::SPSKILL::RANK>(skill.Text("sp_skill_rank"));
            // cond2 names the level to be reached: with 3 there, the skill must be at 2 now.
            if ((first && int(rank.value_or(CSDEF::SPSKILL::RANK::NONE)) != first) || (second && level.Number() != second - 1)) throw Refusal();
            level += 1;
            return;
        }
        case PRACTICE_CAT::SENSE_LOTTERY: {                // for grades from one to another
            CheckNoKnackChoice(call);
            const auto master = MasterOf(card);
            const auto grade = std::int64_t(master.Number("card_grade"));
            // Both ends belong to the range. Without an upper grade it is open at the top, and
            // without a lower one no grade is checked at all.
            if (first && (grade < first || (second && grade > second))) throw Refusal();
            // Without a value of its own the practice goes by the rarity of the card.
            return OfferKnack(call, cardId, value ? value : std::int64_t(master.Number("card_rarity_id")));
        }
        default: throw Refusal();
    }
}

void buy(Call& call) {
    if (PhaseOf(call, "camp") == Phase::NONE) throw Refusal();
    // Sale dates, purchase limits and the price are dealt with in here, and the item is known only
    // afterwards, which is why its store is checked next.
    const auto [item, count] = PayExchange(call);
    if (STORE_ID(int(item.Number("coin_store_id"))) != STORE_ID::CAMP) throw Refusal();
    Reward goods = ReadReward(item);
    if (goods.Cate == CATE::CAMP) {
        // practise applies its effect once, so paying for several at a time would buy nothing
        // more.
        if (count != 1) throw Refusal();
        return practise(call, FindRow("MasterCoinStorePracticeItem", "id", std::int64_t(goods.Id)));
    }
    // A pack of 5 bought three times gives 15.
    goods.Number *= count;
    if (goods.Cate != CATE::CARD_LOTTERY) return void(Give(call, goods));
    // The players are drawn right here and not sent to the present box, so there has to be room
    // for them first.
    if (!HasRoom(call, goods)) throw Refusal();
    DrawPlayers(call, goods, call.Result["User.OpenMail.GachaDisp"]);
}

}    // namespace

// Ties end to the match type that start passes to StartMatch.
const Ending CAMP_ENDING(TYPE::CAMP, end);

const Commands CAMP{
    {"mode.camp.GetEventData", getEventData},
    {"mode.camp.StartMatch", start},
    {"mode.camp.BuyCoinStoreItemForCamp", buy},
};

}    // namespace standin
