/*
 * Keeps one pending request for a screen, and a back stack whose last entry is the active screen.
 * RequestScene tells the listeners, lets a new day take the request over, works out the target and
 * fills the slot. The stack does not move at that point: updateHierarchy applies a request to it,
 * and until then the queries answer for the old screen. The back key ends in a Back request too,
 * unless the screen handles the key itself or leaving is refused.
 */
#include "client/framework/scene/SceneManager.h"

#include "client/boot/TitleCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Pointer.h"

namespace Qm {

STORED(SceneManager)

namespace {

// Screens that are not torn away when a new day begins. Each leads on to one that is.
constexpr std::string_view IGNORE_DATECHANGE_SCENE[] = {
    SceneNames::kInitial, SceneNames::kInitialRedirect, SceneNames::kTitle, SceneNames::kSceneSelecter,
    // What has just been paid for, or opened.
    SceneNames::kGachaPlay3d, SceneNames::kScratch, SceneNames::kKozuchiTop, SceneNames::kTBOwnTeamDisplay, SceneNames::kLegionOwnTeamDisplay,
    SceneNames::kMatchInGame, SceneNames::kRDMiniMatch, SceneNames::kRisingStadiumBossBattle, SceneNames::kRisingStadium2BossBattle,
    // What it has brought, which nobody tells a second time.
    SceneNames::kGachaResult, SceneNames::kCRSeasonResult, SceneNames::kFBMatchResult, SceneNames::kCRGachaResult,
    SceneNames::kTMDaysResult, SceneNames::kTMMatchResult, SceneNames::kTM2DaysResult, SceneNames::kTM2MatchResult, SceneNames::kVsModeResult, SceneNames::kMatchGetExp,
    SceneNames::kCR2SeasonResult, SceneNames::kCR2GachaResult, SceneNames::kEPRewardLottery,
    SceneNames::kCRAfterSeason, SceneNames::kCR2AfterSeason, SceneNames::kCRAfterAddTotalEP, SceneNames::kCR2AfterAddTotalEP,
    SceneNames::kCRGameOver, SceneNames::kCR2GameOver,
    SceneNames::kJDMatchResult, SceneNames::kRDMatchResult, SceneNames::kRDGoGoChance, SceneNames::kCPMatchResult,
    SceneNames::kJourneyTheWorldResult, SceneNames::kRivalMatchResult, SceneNames::kRivalMatchEncountRival,
    SceneNames::kRisingStadiumResult, SceneNames::kRisingStadium2Result, SceneNames::kRisingStadiumBossResult, SceneNames::kRisingStadium2BossResult,
    SceneNames::kTBRewardReceive, SceneNames::kTBCoinReward, SceneNames::kTBFriendRequest, SceneNames::kFBFriendRequest, SceneNames::kLegionRewardReceive,
    SceneNames::kPravelOpening, SceneNames::kPravelChampion, SceneNames::kPravelGradeUp,
    SceneNames::kLoginBonusAgent, SceneNames::kLongLoginBonusHome, SceneNames::kLoginBonusHome, SceneNames::kSpLoginBonusHome};

bool outlastsDateChange(const std::string& scene) {
    return std::ranges::find(IGNORE_DATECHANGE_SCENE, scene) != std::end(IGNORE_DATECHANGE_SCENE);
}

}    // namespace

// ---- Requests ------------------------------------------------------------------------------------------------------

void SceneManager::RequestScene(Action action, ScenePath main, ScenePath sub, const SceneOptions& options,
                                bool ignoreEndCheck) {
    Pointers::EndClicks();
    // Listeners get the paths as the caller gave them, so a plain Back still has none. Requests
    // made again from the date change steps are announced again.
    OnSceneRequested(action, main, sub);

    // Tested before Back has found its target, so a Back without paths counts as naming no screen.
    // The log-in bonus request below does not loop, since its scene is on the ignore list.
    if (isDateChange(main, sub)) {
        // Who leaves what a match has brought has read it: the title would offer to tell it all again.
        if (outlastsDateChange(GetNowScene())) MatchDataManager::GoOn();
        // Log-in bonuses that wait to be seen come first: those of the new day take their place.
        if (LocalSaveData::LoadLoginBonusFlag()) return RequestScene(Action::Reset, SceneNames::kLoginBonusAgent);
        // With the sync flag off isDateChange answers false, so later requests, also the one the
        // dialog routine may repeat, do not open a second dialog.
        TitleCommon::LoginTime = HxTime::GetNowJST();
        TitleCommon::IsSyncTimeFinished = false;
        MenuManager::Instance()->SetInteractable(false);
        // The routine goes on after this call has returned, so it takes its arguments by value.
        Start(showOkDialogAndTurnToTitle(action, main, sub, options, ignoreEndCheck));
        return;
    }

    const ScenePath activeMain = active() ? active()->mainPath : std::nullopt;
    // A request for the screen that is already active is dropped at the end; starting over from
    // kInitial therefore takes another scene.
    if (main == SceneNames::kInitial && activeMain == SceneNames::kInitial) main = SceneNames::kInitialRedirect;

    if (action == Action::Back) {
        if (!_leaving.IsFree()) return;    // whoever asks goes already
        // The target is the entry below the last: with MainHome and CardListTop stacked, it is
        // MainHome. With one entry or none it is kHome without a sub scene. The stack is only read
        // here; updateHierarchy pops it later.
        const bool hasPrevious = _hierarchy.size() > 1;
        main = hasPrevious ? _hierarchy[_hierarchy.size() - 2].mainPath : SceneNames::kHome;
        sub = hasPrevious ? _hierarchy[_hierarchy.size() - 2].subPath : std::nullopt;
        if (!options.GetValue<bool>(OPT_NO_SE_CALL, false)) Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    }
    // A sub scene alone is a change within the active main scene.
    if (!SceneUtil::IsSet(main) && SceneUtil::IsSet(sub)) main = activeMain;

    const SceneInfo target{main, sub, options};
    // A new target replaces a request still waiting and gets the next serial. If the target is the
    // active screen, slot and serial stay as they are, but _prevAction is still updated.
    if (!active() || !target.IsSameScreen(*active())) _request = {action, target, ignoreEndCheck, ++_serial};
    _prevAction = action;
}

Routine SceneManager::Arrival(std::string scene) {
    // Looks at the last stack entry, so it ends once updateHierarchy has put the scene there as
    // main or sub. The routine owns its copy of the name while it waits.
    return Until([this, scene = std::move(scene)] { return active() && (active()->mainPath == scene || active()->subPath == scene); });
}

bool SceneManager::isDateChange(const ScenePath& main, const ScenePath& sub) const {
    if (!TitleCommon::IsSyncTimeFinished) return false;
    // The boundary itself belongs to the new day. If it lay at midnight, a log-in at 23:50 and a
    // request at 00:10 would be a date change.
    if (HxTime::GetBoundaryNextDay(TitleCommon::LoginTime) > HxTime::GetNowJST()) return false;
    // Both paths or neither: no single name to look up, so the new day wins. With just one, the
    // ignore list decides.
    if (SceneUtil::IsSet(main) == SceneUtil::IsSet(sub)) return true;
    return !outlastsDateChange(SceneUtil::IsSet(main) ? *main : *sub);
}

Routine SceneManager::showOkDialogAndTurnToTitle(Action action, ScenePath main, ScenePath sub, SceneOptions options,
                                                 bool ignoreEndCheck) {
    const auto dialogs = DialogManager::Instance();
    // A message that is already open gets one second to go. If it stays, the menus are given back
    // and the first request is repeated unchanged, without the question.
    if (dialogs->IsActiveMsgDialog()) co_await Seconds(1);
    if (dialogs->IsActiveMsgDialog()) {
        MenuManager::Instance()->SetInteractable(true);
        RequestScene(action, main, sub, options, ignoreEndCheck);
        co_return;
    }
    co_await dialogs->Ask({.message = TextResources::GetText("TXT_CM__00028") + "\n" + TextResources::GetText("TXT_CM__00029"),
                           .title = TextResources::GetText("TXT_CM__00050"),
                           .size = DialogManager::SizeType::Small});
    MenuManager::Instance()->SetInteractable(true);
    // The screen first asked for is given up here; only ignoreEndCheck is carried over. The menus
    // are freed on this way out as well as on the early one.
    RequestScene(Action::Reset, SceneNames::kInitial, {}, {}, ignoreEndCheck);
}

// ---- The back stack ------------------------------------------------------------------------------------------------

void SceneManager::updateHierarchy(const RequestParam& request) {
    const SceneInfo& info = request.info;
    // Puts kHome at the bottom, so that Back has somewhere to lead. A reset to CardListTop gives
    // MainHome, CardListTop; a default scene adds no second entry.
    const auto reset = [&] {
        _hierarchy = {SceneInfo{SceneNames::kHome, {}, {}}};
        if (!info.IsDefaultScene()) _hierarchy.push_back(info);
    };
    switch (request.action) {
        case Action::None: break;
        case Action::Reset: reset(); break;
        case Action::Ahead: _hierarchy.push_back(info); break;
        // The last entry is never popped, so active() still has a screen to report.
        case Action::Back: if (_hierarchy.size() > 1) _hierarchy.pop_back(); break;
        case Action::Follow: {
            // Searches from the top, so the latest visit counts when a screen is stacked twice.
            const auto found = std::find_if(_hierarchy.rbegin(), _hierarchy.rend(), [&](const SceneInfo& each) {
                return each.GetConnectPath() == info.GetConnectPath();
            });
            // base() points just past the entry found, so that entry stays, with its old options,
            // and those above it go: Home, A, B followed to A leaves Home, A. Without a match the
            // stack is built anew.
            if (found == _hierarchy.rend()) reset();
            else _hierarchy.erase(found.base(), _hierarchy.end());
        }
    }
}

std::string SceneManager::GetNowScene() const { return active() ? active()->mainPath.value_or("") : ""; }

std::string SceneManager::GetPrevScene() const {
    return _hierarchy.size() < 2 ? "" : _hierarchy[_hierarchy.size() - 2].mainPath.value_or("");
}

ScenePath SceneManager::GetActiveScenePath() const { return active() ? active()->GetConnectPath() : std::nullopt; }

SceneOptions SceneManager::GetActiveSceneOptions() const { return active() ? active()->options : SceneOptions(); }

// ---- The active screen ---------------------------------------------------------------------------------------------

bool SceneManager::SendActiveSceneBackKeyMessage() {
    const auto screen = _activeController ? _activeController->Get<ISceneInfo::BackKey>() : nullptr;
    if (!screen || !screen->Enable()) return false;
    // A controller with IBackKeyMessage decides for itself what the key does. The key counts as
    // used either way, even if BackScene is then refused.
    if (_activeController->Get<IBackKeyMessage>()) Send(_activeController, &IBackKeyMessage::OnBackKeyRecieved);
    else Start(BackScene());
    return true;
}

Routine SceneManager::BackScene() {
    if (co_await TransitionLeader::ExecBeforeChangeScene("")) RequestScene(Action::Back);
}

void SceneManager::SetActiveSceneCanvasGroupInteractable(bool on) {
    if (!_activeController) return;
    for (auto child : _activeController->Children())
        if (auto group = child->Get<CanvasGroup>()) group->SetInteractable(on);
}

}    // namespace Qm
