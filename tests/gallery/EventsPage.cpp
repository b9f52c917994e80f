/*
 * Feeds the event widgets with fixed data in place of a server's. OnStart fills the campaign and
 * the reward tabs once, and OnClickRewards only shows what was set up there. Ranking and result
 * are put together at each click. The click handlers are routines that wait for what they show, so
 * the two steps after a match follow one another.
 */
#include "tests/gallery/EventsPage.h"

#include "client/common/events/CommonCampaignInfo.h"
#include "client/common/events/EventRanking.h"
#include "client/common/events/EventResult.h"
#include "client/common/events/EventRewards.h"
#include "client/modes/common/AfterMatch.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"

using namespace EventCommon;
using Qm::WorkData::WorkUtil::LoadDebug;

STORED(EventsPage, _ranking, _rewards, _result, _campaigns)
HANDLERS(EventsPage, OnClickRanking, OnClickRewards, OnClickResult, OnClickAfterMatch)

void EventsPage::OnStart() {
    _campaigns->setCampaignInfo({LoadDebug<Qm::WorkData::Common::CampaignWork>(R"({"CampaignId":1,"EndDt":"2026-04-04T12:00:00"})")}, Alignment::MIDDLE_LEFT, false);

    std::vector<RewardRow> points;
    // Twenty rows, from 80000 down to 4000. The counter is unsigned and the loop ends only at
    // exactly 0, so the start has to stay a multiple of the step.
    for (std::uint32_t point = 80000; point; point -= 4000)
        points.push_back({.caption = std::to_string(point), .rewards = {{CATE::MONEY, 0, 0, point / 4, false, point == 32000}},
                          .isGot = point <= 24000, .isNext = point == 28000});
    // Row 12 is the one for 80000 - 12 * 4000 = 32000 points, which thus offers two rewards.
    points[12].rewards.push_back({CATE::ITEM, 3, 1, 5});
    points.push_back({.caption = "80000から 5000ごと", .rewards = {{CATE::EB, 0, 0, 5}}});
    std::vector<RewardRow> boxes;
    // The rows of all three boxes end up one after another in a single tab, gold first.
    for (auto [name, kind] : {std::pair{"金の宝箱", 3}, {"銀の宝箱", 2}, {"銅の宝箱", 1}})
        std::ranges::move(RowsFor(BoxRewards{name, CSDEF::REWARD::BOX(kind), std::uint32_t(kind)}), std::back_inserter(boxes));
    _rewards->Setup({{"ポイント", points}, {"ランキング", RowsFor(RankRewards{.group = 3})}, {"宝箱", boxes, "開けた宝箱 12"}});
    // Follows Setup, which brings the rows that are to be marked.
    _rewards->MarkRank(1, 8);
}

Routine EventsPage::OnClickRanking() {
    // The second value stays within 1 to 20 for any rank: 127 gives 8, and 129 gives 10.
    const auto team = [](std::uint32_t rank, const char* name, std::uint64_t point) { return RankingTeam{name, rank % 20 + 1, rank, point}; };
    Ranking ranking{.self = {"青葉港FC", 5, 128, 24500, true}, .above = team(127, "風見鶏FC", 24880), .below = team(129, "月夜の猫", 24310)};
    for (const char* name : {"オルマ・シティ", "星海コメット", "火の鳥クラブ", "しぶきFC", "森の音楽隊", "砂の王国", "紅ヶ丘",
                             "ノースウインド・アスレティック", "ミナト", "雷鳥"})
        ranking.top.push_back(team(std::uint32_t(ranking.top.size() + 1), name, 98400 - ranking.top.size() * 4120));
    co_await _ranking->Show(std::move(ranking));
}

Routine EventsPage::OnClickRewards() { co_await _rewards->Show(); }

Routine EventsPage::OnClickResult() {
    co_await _result->Show(128, {{CATE::MONEY, 0, 0, 12000}, {CATE::ITEM, 3, 1, 5, true}, {CATE::GACHA_TICKET, 0, 0, 1, true}, {CATE::EB, 0, 0, 30, true}});
}

Routine EventsPage::OnClickAfterMatch() {
    using Qm::WorkData::WorkNodeDic;
    namespace Common = Qm::WorkData::Result::Common;
    co_await AfterMatch::CountCoins(Owner()->Find("Canvas/Root"), LoadDebug<Common::StoreCoinRewardWork>(
        R"({"StoreId":2,"StoreCoins":{"1":{"DispString":{"Str":"試合に勝利"},"Value":60},"2":{"DispString":{"Str":"ゴール"},"Value":15}}})"));
    // Starts only once the coins have been counted.
    co_await AfterMatch::ShowRewards(LoadDebug<WorkNodeDic<Common::RewardPopupWork>>(
        R"({"1":{"Title":{"Str":"報酬"},"Message":{"Str":"はじめて対戦しました。"},"Rewards":{"1":{"RewardCat1":2,"RewardValue":300}}}})"));
}
