// The modes that are always there, the two roads and the tournament in the match menu.
#include "client/common/Constants.h"
#include "client/common/DrxCommon.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/home/matchmenu/MTHomeBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/eleven/ElevenMatch.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/tm2/Tournament.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "engine/device/Device.h"

using namespace Qm;
using namespace MTDataManager;
using WorkData::Work, TextResources::GetText;
using enum CSDEF::MATCH::TYPE;
using TYPE_OBJECT::TYPE_6, TYPE_OBJECT::TYPE_8;
using COLOR = Entry::BUTTON_COLOR;

namespace {

// The event road is on while one of its event's stages is open: first matches, then a draw.
std::uint32_t openRoadEvent() {
    // The first stage that is within its period decides. A stage that the master data doesn't know
    // counts as having no event, and 0 as the result means that the road is closed.
    for (auto stage : Work::Mode().RoadToGlory().Stages()) {
        const auto event = MasterData::RgStage.Exists(stage.StageId()) ? MasterData::RgStage[stage.StageId()].RgEventId() : 0;
        if (event && DrxCommon::IsWithinPeriod(stage.StartDt(), stage.EndDt())) return event;
    }
    return 0;
}
bool isRoadDraw() {
    using enum EventCommon::State;
    // Both the counting after the matches and the handing out of rewards belong to the draw.
    const auto state = CR2DataManager::GetEventState();
    return state == Aggregate || state == Reward;
}

bool isTaikaiOn(const WorkData::Mode::Tm2::TaikaiWork& taikai) {
    // This has an effect beyond the test: the id stays set to this taikai. The call below and the
    // GetState() in CreateTM come after it and refer to the tournament chosen here, so the order
    // matters.
    tm2::DataManager::Id = taikai.TmId();
    return DrxCommon::IsWithinPeriod(tm2::DataManager::GetDateDayFirstPeriodStart(1), taikai.AllSchedule().EndDt());
}

}    // namespace

// ---- The road ------------------------------------------------------------------------------------------------------

void MTHomeBaseObj::CreateCM() {
    // There is no end time and no test of a period, as this road is always open.
    add({CHAMP_ROAD, 0, 0, TYPE_6, COLOR::BLUE, GetText("TXT_MT__00016"), tap(&MTHomeBaseObj::OnClickCRRegular), GetCampaignInfoList(Work::Mode().Cm().Campaigns())});
}

void MTHomeBaseObj::OnClickCRRegular() {
    // The counterpart of the line in OnClickCR2Event, which sets its own flag to true. It is set
    // before the scene changes.
    CRDataManager::EventFlag = false;
    // A rival who is still waiting goes first; the league can be chosen only when there is none.
    go(RivalMatchDataManager::IsRivalWaiting() ? RivalMatchDataManager::SceneOfWaitingRival() : SceneNames::kCRSelectLeague);
}

void MTHomeBaseObj::CreateRtG(bool isOpenTime) {
    const auto event = openRoadEvent();
    const bool isDraw = isRoadDraw();
    // Lets the entry appear in just one of the two calls. While matches are on, isDraw is false
    // and only isOpenTime = true gets past, for a red entry that counts down to matchEnd. During
    // the draw only isOpenTime = false does, for a silver one that counts down to rewardEnd.
    if (!event || isDraw == isOpenTime) return;
    const auto days = CR2DataManager::GetEventDays();
    add({ROAD_TO_GLORY, isDraw, event, TYPE_6, isDraw ? COLOR::SILVER : COLOR::RED, GetText("TXT_MT__00021"), tap(&MTHomeBaseObj::OnClickCR2Event),
         GetCampaignInfoList(Work::Mode().RoadToGlory().EventCampaigns()), isDraw ? days.rewardEnd : days.matchEnd});
}

void MTHomeBaseObj::OnClickCR2Event() {
    CR2DataManager::EventFlag = true;
    // Period and state are read anew at the tap. If the matches have ended since the list was
    // made, but a stage is still within its period, the tap leads to the draw; without an open
    // stage the list is treated as too old.
    goIf(openRoadEvent(), isRoadDraw() ? SceneNames::kCR2BoxGacha : SceneNames::kCR2SelectLeague);
}

// ---- Eleven Match --------------------------------------------------------------------------------------------------

// The first of its matches gives way to any other one.
void MTHomeBaseObj::CreateEM() {
    constexpr std::uint32_t ORDINARY = 1;
    std::uint32_t chosen = 0, shown = 0;
    Campaigns campaigns;
    for (auto match : Work::Mode().Em().Matches()) {
        // Once a match with a picture has been chosen, the ordinary one can't push it out,
        // wherever it stands in the server's list.
        if (shown && match.EmId() == ORDINARY) continue;
        if (chosen != ORDINARY && !DrxCommon::IsWithinPeriod(match.StartDt(), match.EndDt())) continue;
        chosen = match.EmId();
        shown = match.MenuDispId();
        // The entry stands for a single match, so the bonuses of the one that was replaced have to
        // go along with its id and picture.
        campaigns.clear();
        AddRangeCampaign(campaigns, GetCampaignInfoList(match.Campaigns()));
    }
    // Without a MenuDispId there is no picture to show, and no entry is made.
    if (shown)
        add({PLAY22, 0, shown, TYPE_8, chosen == ORDINARY ? COLOR::BLUE : COLOR::SILVER, GetText("TXT_MT__00017"), tap(&MTHomeBaseObj::OnClickEM), campaigns});
}

void MTHomeBaseObj::OnClickEM() {
    bool isOn = false;
    // One open match is enough, whichever it is, since the scene is the same for all of them.
    for (auto match : Work::Mode().Em().Matches()) isOn |= DrxCommon::IsWithinPeriod(match.StartDt(), match.EndDt());
    // Forgets the view of an earlier visit, so that the scene starts from its defaults.
    TBElevenMatch::View = {};
    goIf(isOn, SceneNames::kTBTop);
}

// ---- The tournament ------------------------------------------------------------------------------------------------

void MTHomeBaseObj::CreateTM(Group group) {
    // Runs once for each part of the list. For OPEN it adds an entry for each tournament that is
    // on and still has something to offer; for CLOSED it adds at most one, and only if none is on.
    bool isAnyOn = false;
    for (auto taikai : Work::Mode().Tm2().Taikais()) {
        if (!isTaikaiOn(taikai)) continue;
        // Set before the filter below, so a tournament that is skipped there still keeps the
        // closed entry away.
        isAnyOn = true;
        // Over, it is only there for who still has something to draw.
        const bool isDone = taikai.User().IsGachaExecuted() || taikai.User().CurrentGachaLevel() == CSDEF::TM2::GACHA_LEVEL::NONE;
        // GetState() takes no id; it depends on isTaikaiOn() having set it a few lines above.
        if (group == Group::CLOSED || (tm2::DataManager::GetState() == tm2::STATE::END && isDone)) continue;
        const auto id = taikai.TmId();
        // The callback is written out because tap() drops the number, and here it is needed:
        // several tournaments can be on at once, and the tmId tells which was tapped.
        add({TOURNAMENT2, 0, id, GetTypeObjectTm2(id), COLOR::GOLD, GetText("TXT_MT__00020"),
             {this, [this](std::uint32_t tmId) { if (begin()) OnClickTM2Open(tmId); }}, GetCampaingInfoTm2(id, taikai.TmNo()), {}, {}, GetPanelIdTm2(id)});
    }
    // The category 2 is what MTListElementObj knows as closed. The callback doesn't go through
    // begin(), whose hold stays while the screen is left; this tap only opens a dialog and the
    // menu remains.
    if (group == Group::CLOSED && !isAnyOn)
        add({TOURNAMENT2, 2, 0, TYPE_6, COLOR::SEPIA, GetText("TXT_MT__00034"), {this, [this](std::uint32_t) { OnClickTMClose(); }}});
}

void MTHomeBaseObj::OnClickTM2Open(std::uint32_t tmId) {
    // Has to come before GetModeWork(), which takes no id and is asked for this tournament's data.
    tm2::DataManager::SetOutFor(tmId);
    goIf(isTaikaiOn(tm2::DataManager::GetModeWork()), SceneNames::kTM2Top);
}

void MTHomeBaseObj::OnClickTMClose() {
    if (IsEnableClick()) Start(DispTMDialogHistory());
}

Routine MTHomeBaseObj::DispTMDialogHistory() {
    // Held until the history is closed, then given back by itself, so that the menu can be used
    // again.
    const auto busy = _busy.Take();
    co_await tm2::Dialogs::ShowHistory();
}

// ---- Friends, rankings ---------------------------------------------------------------------------------------------

void MTHomeBaseObj::CreateFM() {
    // Reset whenever the list is made, not at the tap.
    FBDataManager::IsFollowMatch = false;
    add({FRIEND, 0, 0, TYPE_6, COLOR::BLUE, GetText("TXT_MT__00019"), tap(&MTHomeBaseObj::OnClickFM)});
}

void MTHomeBaseObj::OnClickFM() { go(SceneNames::kFBTop); }

void MTHomeBaseObj::CreateVSMode() {
    // Either condition is enough: a development build shows the mode even while the constant keeps
    // it switched off.
    if (Constants::VsMode::USE_VS_MODE || Device::IsDevelopmentBuild)
        add({VS_MODE, 0, 0, TYPE_OBJECT::TYPE_3, COLOR::BLUE, GetText("TXT_MT__00036"), tap(&MTHomeBaseObj::OnClickVSMode)});
}

void MTHomeBaseObj::OnClickVSMode() { go(SceneNames::kVsModeTop); }
