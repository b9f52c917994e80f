/*
 * Works out what screens need to know about the stages, from the master tables and the player's
 * progress, and starts a match on the first road. The choice of stage, section and opponent lives
 * in shared variables, which Play completes before it asks for the next scene. For the second road
 * it turns a stage into a level's name and colour, and turns the event's dates into a state, with
 * a message for who is too late.
 */
#include "client/modes/road/ChampRoad.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/modes/road/Road.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;

std::string CRDataManager::GetStageName(std::uint32_t stageId) { return Format("ステージ{0}： {1}", stageId, MasterData::CmStage[stageId].StageName()); }

std::size_t CRDataManager::CountOpponents(std::uint32_t stageId) {
    std::size_t count = 0;
    // The comparison adds 1 for an opponent of this stage and 0 for another.
    for (const auto npc : MasterData::CmNpc) count += npc.CmStageId() == stageId;
    return count;
}

std::string CRDataManager::NextStageHint(std::uint32_t stageId) {
    const auto stages = WorkData::Work::Mode().Cm().Stages();
    // A stage is still to open if this one unlocks it and the player's data has no entry for it
    // yet.
    const auto isToOpen = [&](auto next) { return next.UnlockCmStageId() == stageId && !stages[std::uint32_t(next.Id())].Exists(); };
    if (std::ranges::none_of(MasterData::CmStage, isToOpen)) return "";
    auto left = CountOpponents(stageId);
    // The check of left keeps the unsigned count from wrapping below zero, should there be more
    // finished sections than opponents in the table.
    for (const auto section : stages[stageId].Secs()) if (section.IsFinished() && left) --left;
    // With five opponents and three finished, left is 2 and goes into text 93. With four finished
    // it's 1, which has a text of its own, and with none left there's no hint.
    return !left ? "" : left == 1 ? Road::First.Text(94) : Format(Road::First.Text(93), left);
}

bool CRDataManager::HasCampaigns(std::uint32_t stageId) {
    // A campaign entry with stage 0 holds for all stages.
    for (const auto each : WorkData::Work::Mode().Cm().ActiveCampaignStages()) if (!each.StageId() || each.StageId() == stageId) return true;
    return false;
}

std::uint32_t CRDataManager::GetConsumeGp(std::uint32_t stageId) {
    const std::uint32_t gp = MasterData::CmStage[stageId].ConsumeGp();
    return HasCampaigns(stageId) ? MatchDataManager::DiscountedGp(gp, WorkData::Work::Mode().Cm().Campaigns()) : gp;
}

// SelectStageId must be set before this call, as it becomes the id of the match. The choice and
// the match type are stored before the scene is requested, so that they're in place when it
// starts.
void CRDataManager::Play(std::uint32_t section, std::uint32_t npcId) {
    SelectSec = section;
    SelectNpcId = npcId;
    LocalSaveData::SaveCRSelectSecParam(int(section));
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::CHAMP_ROAD, .matchId = SelectStageId});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kMatchBefore);
}

// ---- The second road -----------------------------------------------------------------------------------------------

namespace {

struct Level { const char* name; Color color; };
constexpr Level LEVELS[]{{"easy", Color::Bytes(176, 101, 32)}, {"nor", {1, 1, 1}}, {"hard", Color::Bytes(253, 243, 104)}};

// Stages 1 to 3 map to entries 0 to 2. The test for 0 comes first because 0 - 1 would wrap to a
// huge index; 0 and anything above 3 get an empty name and white.
Level levelOf(std::uint32_t stageId) { return stageId && stageId <= std::size(LEVELS) ? LEVELS[stageId - 1] : Level{"", {1, 1, 1}}; }

// The state is returned whether or not the message was shown, and nothing is left from here: the
// caller has to look at the state and act on it. It's read before the message, so time spent there
// doesn't change the answer.
Answer<EventCommon::State> check(bool (*isLate)(EventCommon::State)) {
    const auto state = CR2DataManager::GetEventState();
    if (isLate(state))
        co_await DialogManager::Instance()->Ask({.message = "イベント期間外のため、終了します。", .title = "イベント期間外", .option = MessageDialog::Option::SpacedLeft()});
    co_return state;
}

}    // namespace

std::string CR2DataManager::getStageLevelText(std::uint32_t stageId) { return levelOf(stageId).name; }
Color CR2DataManager::getLevelColor(std::uint32_t stageId) { return levelOf(stageId).color; }

EventCommon::Days CR2DataManager::GetEventDays() {
    const auto event = WorkData::Work::Mode().RoadToGlory().VictoryRoad();
    // The dates are taken by position, so the end of the matches has to stay before the end of the
    // event, and the box's end last.
    return {event.EventStartDt(), event.EventMatchEndDt(), event.EventEndDt(), event.EventGachaEndDt()};
}

// Any state but Event is too late for a match, while the box below turns the player away only at
// None.
Answer<EventCommon::State> CR2DataManager::CheckEventState() { return check([](EventCommon::State state) { return state != EventCommon::State::Event; }); }
Answer<EventCommon::State> CR2DataManager::CheckBoxState() { return check([](EventCommon::State state) { return state == EventCommon::State::None; }); }
