/*
 * Hands out what a player gets for the first log-in of a day. doDailyLogin compares the day with
 * Notes["LoginDay"], does the day's housekeeping, and then gives a stamp, a daily bonus and at
 * most one special bonus. All three take their rewards from rewardsOf and pass them to give, while
 * User["LoginBonus"] and the notes keep how far the player has come.
 */
#include "standin/server/Deeds.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/Purse.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Yells.h"

#include <map>

namespace standin {

namespace {

using engine::DateTime;

constexpr std::int64_t STAMP_DAYS = 30, STAMP_REWARDS = 40000;

// In the order of the days, or of the table if they have none.
std::vector<Reward> rewardsOf(std::int64_t group) {
    // Entries with equal keys keep the order in which they were put in, which is that of the
    // table.
    std::multimap<double, Reward> rewards;
    for (auto row = Table("MasterReward"); row.Next();)
        if (std::int64_t(row.Number("reward_group_id")) == group) rewards.emplace(row.Number("reward_range_start"), ReadReward(row));
    std::vector<Reward> sorted;
    for (auto& [day, reward] : rewards) sorted.push_back(reward);
    return sorted;
}

// The start belongs to the period, the end doesn't.
bool isOn(const content::Rows& bonus, DateTime now) {
    return DateTime::Parse(bonus.Text("start_dt")) <= now && now < DateTime::Parse(bonus.Text("end_dt"));
}

// A draw waits in the present box, which shows who comes.
void give(Call& call, const Reward& reward) {
    if (reward.Cate == CATE::CARD_LOTTERY) Post(call, reward, TextFor(call, "ログインボーナスのくじ | A draw from your log-in bonus"));
    else GiveOrPost(call, reward);
}

// Of the bonuses that are on, the first one that the player hasn't had to its end; the last one begins again.
void giveDaily(Call& call) {
    const Value work = call.User["LoginBonus"];
    std::vector<Reward> rewards;
    std::int64_t id = 0, had = 0;
    // Goes on while the bonus found last is used up. Of one with 7 days, a count of 7 moves on to
    // the next bonus and a count of 3 stops here.
    for (auto bonus = Table("MasterLoginBonus"); bonus.Next() && had >= std::int64_t(rewards.size());) {
        if (!isOn(bonus, call.Now)) continue;
        id = std::int64_t(bonus.Number("id"));
        had = call.Notes["LoginBonus"][std::uint64_t(id)].Number();
        rewards = rewardsOf(std::int64_t(bonus.Number("reward_group_id")));
    }
    // The remainder matters when even the last bonus is used up: after 9 times in 7 days, this is
    // day 3 again.
    const std::int64_t day = rewards.empty() ? 0 : had % std::int64_t(rewards.size()) + 1;
    work["LoginBonusId"] = rewards.empty() ? 0 : id;
    work["LoginCnt"] = day;
    if (!day) return;
    call.Notes["LoginBonus"][std::uint64_t(id)] = had + 1;
    give(call, rewards[std::size_t(day) - 1]);
}

// Each special bonus comes once.
void giveSpecial(Call& call) {
    // Cleared first, so that an earlier special bonus isn't shown again on a day without one.
    call.User["LoginBonus.SpLoginBonusId"] = 0;
    for (auto bonus = Table("MasterSpLoginBonus"); bonus.Next();) {
        const Value had = call.Notes["SpLoginBonus"][std::uint64_t(bonus.Number("id"))];
        if (had.Flag() || !isOn(bonus, call.Now)) continue;
        had = true;
        call.User["LoginBonus.SpLoginBonusId"] = std::int64_t(bonus.Number("id"));
        for (auto& reward : rewardsOf(std::int64_t(bonus.Number("reward_group_id")))) give(call, reward);
        // One a day: others that are on wait for the next log-in day.
        return;
    }
}

void stamp(Call& call) {
    const Value bonus = call.User["LoginBonus"], days = bonus["LoginStampProgress"];
    // A new stamp card begins for a newcomer and once the old one has its 30 days.
    if (!bonus["LoginStampNo"].Number() || days.Number() >= STAMP_DAYS) {
        bonus["LoginStampNo"] += 1;
        bonus["LoginStampRewardGroupId"] = STAMP_REWARDS;
        bonus["LoginStampStartIndex"] = 0;
        days = 0;
    }
    const auto rewards = rewardsOf(bonus["LoginStampRewardGroupId"].Number());
    // The days are counted before today's is added, so the first stamp takes the first reward. A
    // shorter list of rewards starts over.
    if (!rewards.empty()) give(call, rewards[std::size_t(days.Number()) % rewards.size()]);
    days += 1;
}

void doDailyLogin(Call& call) {
    const Value last = call.Notes["LoginDay"];
    // A second call on the same day changes nothing.
    if (last.Number() == DayOf(call.Now)) return;
    if (last.Exists()) PaySupporterBonus(call);
    // Has to be kept before the next line overwrites it, because last refers to the stored note
    // itself.
    call.Notes["LoginDayBefore"] = last.Number();
    last = DayOf(call.Now);
    BeginMissions(call);
    PutAwayMails(call);
    stamp(call);
    giveDaily(call);
    giveSpecial(call);
    Count(call, Deed::LOGIN);
    SendAutomaticYells(call);
}

}    // namespace

const Commands LOGIN_BONUS{
    {"user.DoDailyLogin", doDailyLogin},
};

}    // namespace standin
