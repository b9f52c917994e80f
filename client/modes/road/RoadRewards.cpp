/*
 * Gathers the rewards of one stage together with what the player has reached there, and turns them
 * into pages for the reward popup. The constructor copies points and championships and splits the
 * championship rewards into those given once and those that repeat. Pages builds on that split and
 * on the order of the repeated ones. PageOfDraw stands apart and needs no player data beyond the
 * counts handed to it.
 */
#include "client/modes/road/RoadRewards.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Stage.h"
#include "client/modes/road/Road.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;
using EventCommon::RewardRow;
using Kind = RewardRow::Kind;
using TextResources::GetText;

namespace {

bool hasAll(const std::vector<MasterReward>& rewards, std::uint32_t reached) {
    // For an empty list all_of would be true, and a stage without rewards would be called
    // complete.
    return !rewards.empty() && std::ranges::all_of(rewards, [=](auto& each) { return each.RewardRangeStart() <= reached; });
}

RewardRow rowOf(const MasterReward& reward, std::string caption, bool isGot) {
    return {.kind = Kind::POINT, .caption = std::move(caption), .rewards = {EventCommon::RewardData::Of(reward)}, .isGot = isGot};
}

}    // namespace

RoadRewards::RoadRewards(std::uint32_t stageId) {
    const auto stage = MasterData::RgStage[stageId];
    const auto own = WorkData::Work::Mode().RoadToGlory().Stages()[stageId];
    Points = own.BestRgWinPt();
    Championships = own.ChampionCnt();
    ForPoints = RewardGroups::Of(stage.WinPtRewardGroupId());
    for (auto& reward : RewardGroups::Of(stage.ChampionCntRewardGroupId()))
        (CSDEF::REWARD::RTYPE(reward.RewardRtype()) == CSDEF::REWARD::RTYPE::LOOP ? Repeated : Once).push_back(reward);
    // Rewards with the same rhythm must lie side by side, since Pages writes a heading whenever
    // the rhythm changes. The id settles the order within one.
    std::ranges::sort(Repeated, {}, [](auto& each) { return std::tuple(each.RewardRangeLoopFloor(), each.RewardRangeStart(), each.Id()); });
}

bool RoadRewards::HasAllForPoints() const { return hasAll(ForPoints, Points); }
// Without a championship nothing counts as complete, even if a reward were to start at 0.
bool RoadRewards::HasAllOnce() const { return Championships && hasAll(Once, Championships); }

std::vector<EventRewardPopup::Page> RoadRewards::Pages() const {
    const Road& road = Road::Second;
    const auto complete = [](bool isIt) { return isIt ? GetText("TXT_ROAD__ALL_GOT") : ""; };
    EventRewardPopup::Page points{.tab = GetText("TXT_ROAD__FOR_POINTS"), .note = complete(HasAllForPoints())};
    for (auto& reward : ForPoints) points.rows.push_back(rowOf(reward, std::to_string(reward.RewardRangeStart()), Points >= reward.RewardRangeStart()));

    // Repeated rewards never run out, so the note that all is got appears only on a stage that has
    // none.
    EventRewardPopup::Page titles{.tab = GetText("TXT_ROAD__FOR_TITLES"), .note = Format(road.Text(30), Championships) + complete(HasAllOnce() && Repeated.empty())};
    for (auto& reward : Once) titles.rows.push_back(rowOf(reward, Format(road.Text(1), reward.RewardRangeStart()), Championships >= reward.RewardRangeStart()));
    std::pair<std::uint32_t, std::uint32_t> told;
    for (auto& reward : Repeated) {
        const std::pair rhythm(reward.RewardRangeLoopFloor(), reward.RewardRangeStart());
        // A heading comes only when the rhythm differs from the row before: (1, 5), (1, 5), (3,
        // 10) give headings before the first and the third. told begins as (0, 0), so that pair
        // would get none.
        if (std::exchange(told, rhythm) != rhythm) titles.rows.push_back({.kind = Kind::HEAD, .caption = Format(road.Text(128), rhythm.first, rhythm.second)});
        // Never marked as got, because it can be earned again.
        titles.rows.push_back(rowOf(reward, Format(road.Text(127), rhythm.first), false));
    }
    return {std::move(points), std::move(titles)};
}

EventRewardPopup::Page RoadRewards::PageOfDraw(std::uint32_t stageId, std::uint32_t bonuses, std::uint32_t needed) {
    return {.tab = GetText("TXT_ROAD__DRAW"), .rows = RowsFor(EventCommon::BoxRewards{.group = MasterData::RgStage[stageId].RgGachaRewardProbGroupId()}),
            .note = Format(GetText("TXT_ROAD__DRAW_BONUSES"), bonuses, needed)};
}
