/*
 * Answers the questions that the screens of the second road ask: whether a season can go on, which
 * stages are open, which of them are news, and what can be won next. It keeps no state of its own
 * but works from the player's data, the master tables, the present time and the road's EventFlag,
 * which decides between the stages of an event and the ordinary ones. IsToBeAnnounced() and
 * KeepAnnounced() share a list in the local save data: ask first, then keep.
 */
#include "client/modes/road/Seasons.h"

#include "client/common/events/EventCommon.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadRewards.h"
#include "client/net/HxTime.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

namespace RoadSeasons {

using EventCommon::RewardData, EventCommon::RewardRow, EventCommon::State;
using Qm::LocalSaveData, Qm::MasterData, Qm::MasterReward;

namespace {

const Road& ROAD = Road::Second;

auto stages() { return Qm::WorkData::Work::Mode().RoadToGlory().Stages(); }

// They come with each so many championships from a number on.
bool isDue(const MasterReward& reward, std::uint32_t championship) {
    // The start is also the step. With a floor of 10 and a start of 5, the reward is due at 15,
    // 20, 25 and so on. The first two conditions keep the remainder from a division by zero and
    // the subtraction from falling below zero.
    const auto start = reward.RewardRangeStart(), floor = reward.RewardRangeLoopFloor();
    return start && championship >= floor + start && (championship - floor) % start == 0;
}

RewardRow rowOf(std::string caption, const MasterReward& reward) { return {.kind = RewardRow::Kind::POINT, .caption = std::move(caption), .rewards = {RewardData::Of(reward)}}; }

}    // namespace

bool IsUnderWay() {
    const auto season = ROAD.CurrentStage();
    const std::uint32_t id = season.StageId();
    // Outside an event, a stage and an existing entry for the current day are enough. In an event,
    // the stage's end must not have come either, and the event itself must be on. Unlike
    // IsOnOrLeave(), this answers without waiting.
    return id && season.Secs()[season.SecNo()].Exists() && (!ROAD.EventFlag || (Qm::HxTime::GetNowJST() < stages()[id].EndDt() && CR2DataManager::GetEventState() == State::Event));
}

Answer<bool> IsOnOrLeave() {
    if (!ROAD.EventFlag || co_await CR2DataManager::CheckEventState() == State::Event) co_return true;
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Follow, Qm::SceneNames::kMatchMenu);
    co_return false;
}

TeamWork OwnTeam(const CurrentStageWork& season) {
    for (const auto team : season.Teams()) if (team.IsPlayer()) return team;
    return {};
}

std::string TeamName(std::uint32_t npcId) { return MasterData::Npc[MasterData::RgNpc[npcId].NpcDeckId()].NpcTeamName(); }
std::uint32_t GetConsumeGp(std::uint32_t stageId) { return MatchDataManager::DiscountedGp(MasterData::RgStage[stageId].ConsumeGp(), ROAD.Campaigns()); }

std::optional<std::uint32_t> EventId() {
    if (ROAD.EventFlag) for (const auto& stage : OpenStages()) return MasterData::RgStage[stage.StageId()].RgEventId();
    return std::nullopt;
}

std::vector<StageWork> OpenStages() {
    const DateTime now = Qm::HxTime::GetNowJST();
    std::vector<StageWork> open;
    for (const auto stage : stages()) {
        const auto row = MasterData::RgStage[stage.StageId()];
        // In an event, the moment a stage starts counts as open and the moment it ends doesn't.
        // Ordinary stages are open whatever their dates.
        if (ROAD.EventFlag ? row.RgEventId() && row.StageStartDt() <= now && now < row.StageEndDt() : !row.RgEventId()) open.push_back(stage);
    }
    std::ranges::sort(open, std::greater(), &StageWork::StageId);
    return open;
}

// ---- New stages of an event ----------------------------------------------------------------------------------------

bool IsToBeAnnounced(std::uint32_t stageId) {
    const auto row = MasterData::RgStage[stageId];
    if (!ROAD.EventFlag || !row.UnlockRgStageId()) return false;
    const DateTime now = Qm::HxTime::GetNowJST();
    // While its saved period is running, a stage is news again only if both its start and its end
    // have changed. A saved period that's over no longer counts, so a stage that returns is
    // announced once more.
    for (auto& known : LocalSaveData::LoadLastRoadToGlory2EventStagesData())
        if (known.stageId == stageId && known.startDt <= now && now < known.endDt) return known.startDt != row.StageStartDt() && known.endDt != row.StageEndDt();
    return true;
}

void KeepAnnounced(const std::vector<StageWork>& open) {
    if (!ROAD.EventFlag) return;
    LocalSaveData::stages known;
    for (auto& stage : open) {
        const auto row = MasterData::RgStage[stage.StageId()];
        known.push_back({stage.StageId(), row.StageStartDt(), row.StageEndDt()});
    }
    LocalSaveData::SaveLastRoadToGlory2EventStagesData(known);
}

// ---- What comes next -----------------------------------------------------------------------------------------------

std::vector<RewardRow> RewardsToEarn(std::uint32_t stageId) {
    constexpr std::size_t MOST_FOR_POINTS = 3;
    const RoadRewards all(stageId);
    std::vector<RewardRow> rows;
    // A reward at exactly the points he has isn't ahead of him any more: with 200 points, the one
    // for 200 is left out and the one for 300 is listed.
    for (auto& reward : all.ForPoints)
        if (reward.RewardRangeStart() > all.Points && rows.size() < MOST_FOR_POINTS) rows.push_back(rowOf(ROAD.Text(48) + std::to_string(reward.RewardRangeStart()), reward));
    const std::uint32_t next = all.Championships + 1;
    // A reward set for just this championship goes before the repeated ones, which then aren't
    // listed.
    if (const auto once = std::ranges::find(all.Once, next, &MasterReward::RewardRangeStart); once != all.Once.end()) {
        rows.push_back(rowOf(Format(ROAD.Text(1), next), *once));
        return rows;
    }
    for (auto& reward : all.Repeated) if (isDue(reward, next)) rows.push_back(rowOf(Format(ROAD.Text(127), reward.RewardRangeLoopFloor()), reward));
    return rows;
}

std::string NextStageHint(std::uint32_t stageId) {
    // The first stage found that this one unlocks gives the hint. If it unlocks none, the text is
    // empty.
    for (const auto next : MasterData::RgStage) {
        if (next.UnlockRgStageId() != stageId) continue;
        return next.UnlockRankPrevStage() == 1 ? ROAD.Text(94) : Format(ROAD.Text(93), next.UnlockRankPrevStage());
    }
    return "";
}

}    // namespace RoadSeasons
