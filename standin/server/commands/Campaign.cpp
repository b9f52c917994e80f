/*
 * Runs a present campaign that starts anew every four weeks: ten reward groups, each given once
 * per round for a free draw or for points. Its state lies in the player's Tc data. RenewCampaign
 * has to run before that data is used, because it replaces a round that is over and clears the
 * counts of the day; both commands therefore call it first. A visit also settles whether the
 * introduction is shown, and a draw marks the next open group and hands out its contents.
 */
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Tables.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using engine::DateTime;

// Both ends are included, which makes ten groups.
constexpr std::int64_t FIRST_GROUP = 43001, LAST_GROUP = 43010;
constexpr int PRICE = 100, FREE_DRAWS = 1, MATCHES_WITH_POINTS = 5;

// One lasts four weeks, then all of it begins again.
void begin(const Owner& player) {
    constexpr std::int64_t DAYS = 28;
    // Integer division rounds down to a multiple of 28, so day 30 belongs to the round from day 28
    // to 55, and the rounds are the same for all players.
    const std::int64_t start = DayOf(player.Now) / DAYS * DAYS;
    Data::Table groups;
    int index = 0;
    for (std::int64_t group = FIRST_GROUP; group <= LAST_GROUP; ++group)
        groups[std::to_string(++index)] = Data::Table{{"Index", index}, {"RewardGroupId", group}, {"IsGet", false}};
    // The whole table is replaced, so points left over from the last round are lost.
    player.Mode["Tc"] = Data::Table{{"Id", 1}, {"Type", 1}, {"StartDt", BeginOfDay(start).ToText()}, {"EndDt", BeginOfDay(start + DAYS).ToText()}, {"Pt", 0},
                                    {"ConsumePt", PRICE}, {"MatchPt", 20}, {"IsDispIntro", false}, {"IsDispToday", true}, {"IsDispMyPage", true}, {"TodayFreeCntMax", FREE_DRAWS},
                                    {"TodayFreeCnt", 0}, {"TodayMatchCntMax", MATCHES_WITH_POINTS}, {"TodayMatchCnt", 0}, {"Rewards", groups}};
}

// The one that comes next; empty: all have been drawn.
std::string nextPresent(const Value& campaign) {
    const Value presents = campaign["Rewards"];
    for (auto& [key, present] : presents.Table())
        if (!presents[key]["IsGet"].Flag()) return key;
    return {};
}

// The reply to the first visit still says that nothing was explained, and so does the next one if the game has ended there.
void getCampaignData(Call& call) {
    RenewCampaign(call);
    // Has to follow RenewCampaign, which may just have cleared the flag for a new day.
    call.Mode["Tc.IsDispToday"] = true;
    const Value visits = call.Notes["CampaignVisits"];
    if (!visits.Number()) Keep(call, "TcHelp", {});
    // Taken before TellUntold runs, so the reply shows how things stood until this visit.
    call.Mode["Tc.IsDispIntro"] = !IsUntold(call, "TcHelp");
    std::ignore = TellUntold(call, "TcHelp");
    visits += 1;
}

// The free draws go first.
void doGacha(Call& call) {
    RenewCampaign(call);
    const Value campaign = call.Mode["Tc"], groups = campaign["Rewards"];
    const std::string next = nextPresent(campaign);
    const bool isFree = campaign["TodayFreeCnt"].Number() < campaign["TodayFreeCntMax"].Number();
    // Refuses before anything is changed: when no present is left, or when there is neither a free
    // draw nor the price.
    if (next.empty() || (!isFree && campaign["Pt"].Number() < PRICE)) throw Refusal();
    if (isFree) campaign["TodayFreeCnt"] += 1;
    else campaign["Pt"] += -PRICE;
    groups[next]["IsGet"] = true;

    call.Result["Mode.Tc.DoGacha.RewardPopup"] =
        RewardPopup(TextFor(call, "プレゼントが当たりました | You have won a present"), GiveGroup(call, groups[next]["RewardGroupId"].Number()));
}

void beginAll(const Owner& player, bool isRich) {
    begin(player);
    // Enough for two paid draws, with 50 points left.
    if (isRich) player.Mode["Tc.Pt"] = 250;
}

}    // namespace

void RenewCampaign(const Owner& player) {
    const Value campaign = player.Mode["Tc"], day = player.Notes["CampaignDay"];
    const auto at = [&](const char* time) { return DateTime::Parse(campaign[time].Text()); };
    // Also begins when the clock stands before the start of the stored round, not just after its
    // end.
    if (!campaign.Exists() || player.Now < at("StartDt") || player.Now >= at("EndDt")) begin(player);
    if (day.Number() == DayOf(player.Now)) return;
    // On the very first day there is no earlier day, so the flag keeps the value from begin.
    if (day.Exists() && !nextPresent(campaign).empty()) campaign["IsDispToday"] = false;    // the home screen leads there
    day = DayOf(player.Now);
    campaign["TodayFreeCnt"] = 0;
    campaign["TodayMatchCnt"] = 0;
}

const Beginning CAMPAIGN_BEGINNING(beginAll);

const Commands CAMPAIGN{
    {"mode.tc.GetCampaignData", getCampaignData},
    {"mode.tc.DoGacha", doGacha},
};

}    // namespace standin
