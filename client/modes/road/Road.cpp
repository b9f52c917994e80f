/*
 * Holds the two roads and answers what differs between them. Most answers depend on the road's
 * name, on its EventFlag, or on whether the object is First or not. Campaigns and seasons are read
 * from the player's work on each call; only the wishes and the last season are kept here between
 * screens. AfterSeason() works out where a finished season leads, and LeaveSeason() goes there
 * with the values stored before.
 */
#include "client/modes/road/Road.h"

#include "client/common/DrxCommon.h"
#include "client/common/WebAddresses.h"
#include "client/common/events/CommonCampaignInfo.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/modes/road/ChampRoad.h"
#include "client/options/FirstExplainManager.h"
#include "client/platform/WebViewManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

// EventFlag is a reference to the manager's own flag, so a switch there takes effect here at once.
Road Road::First{"CR", "qm/menu/match/cr/cr_main", CRDataManager::EventFlag};
Road Road::Second{"CR2", "qm/menu/match/cr2/cr2_main", CR2DataManager::EventFlag};

std::string Road::Text(int number) const { return TextResources::GetText(Format("TXT_{0}__{1:D5}", Name, number)); }

MatchDataManager::CampaignWorks Road::Campaigns() const {
    const auto road = Work::Mode().RoadToGlory();
    // The road is told by its address: a copy of First would be taken for the second road. Pass
    // roads by reference. EventFlag matters only for the second one.
    return this == &First ? Work::Mode().Cm().Campaigns() : EventFlag ? road.EventCampaigns() : road.Campaigns();
}

std::string Road::getCampaignText() const {
    std::string names;
    // The space goes before each name but the first, so none is left at the end.
    for (const auto id : MatchDataManager::RunningCampaigns(Campaigns())) names.append(names.empty() ? "" : " ").append(MasterData::Campaign[id].CampaignName());
    return names;
}

void Road::ShowCampaigns(Ref<CommonCampaignInfo> bar) const {
    // With no running campaign the bar isn't touched at all.
    if (getCampaignText().empty()) return;
    std::vector<WorkData::Common::CampaignWork> running;
    for (const auto each : Campaigns()) if (DrxCommon::IsWithinPeriod(each.StartDt(), each.EndDt())) running.push_back(each);
    bar->setCampaignInfo(running, Alignment::MIDDLE_CENTER, true);
}

WorkData::Mode::RoadToGlory::CurrentStageWork Road::CurrentStage() const {
    const auto road = Work::Mode().RoadToGlory();
    // The season comes from RoadToGlory whichever road is asked; only the flag is the road's own.
    return EventFlag ? road.CurrentStageEvent() : road.CurrentStage();
}

void Road::ShowHint(std::string howNextStageOpens) const {
    DialogManager::Instance()->ShowDialog({.message = std::move(howNextStageOpens), .title = Text(99)});
}

Routine Road::Explain() const {
    constexpr std::uint32_t EXPLANATION = 2;
    return EventFlag ? Routine() : FirstExplainManager::ShowExplain(EXPLANATION);
}

// Behind the last stage the first road goes on for everybody, the second one for its champion.
std::string Road::AfterSeason(std::uint32_t stageId, std::uint32_t rank) const {
    // This holds if no stage follows: on the second road rank 1 leads to the stages and rank 2 to
    // the end, on the first road any rank leads to the stages.
    bool isOver = this == &Second && rank > 1;
    for (const auto next : MasterData::RgStage) {
        if (next.UnlockRgStageId() != stageId) continue;
        // The first stage that this one unlocks overrules the default. If it asks for rank 3, rank
        // 3 goes on. Rank 4 ends the way, unless that stage is already among the player's own from
        // an earlier season.
        isOver = rank > next.UnlockRankPrevStage() && !Work::Mode().RoadToGlory().Stages()[std::uint32_t(next.Id())].Exists();
        break;
    }
    return Scene(isOver ? "GameOver" : "SelectLeague");
}

void Road::LeaveSeason() const {
    // LastStageId and LastRank must have been set before; both start at 0.
    const std::string scene = AfterSeason(LastStageId, LastRank);
    SceneManager::Instance()->RequestScene(scene == Scene("GameOver") ? SceneManager::Action::Ahead : SceneManager::Action::Follow, scene);
}

void Road::OpenHelp(std::optional<std::uint32_t> eventId) {
    constexpr std::uint32_t HELP_ID = 56;
    // What counts is whether an id is given, not its value: 0 still opens the event page, with
    // event_id=0.
    WebViewManager::OpenWebViewSite(eventId ? Format("mode/rtg/rtg_top.php?event_id={0}", *eventId) : Constants::Menu::Common::GetDetailHelpUrl(HELP_ID));
}
