/*
 * Guides the mission scene from loading to leaving. The body is loaded first and set up after the
 * scene's arrival, menus are locked on appearing, and on disappearing the other scene controllers
 * are told what to refresh. The state of the beginners' explanation is noted at the start and
 * compared at the end to choose between a full and a small refresh.
 */
#include "client/rewards/missions/AcademyRegularController.h"

#include "client/common/Constants.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/options/FirstExplainManager.h"
#include "client/rewards/missions/AcademyRegularBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(AcademyRegularController)
MESSAGES(AcademyRegularController, OnAppearSceneStart, OnDisappearSceneStart)

constexpr char ACADEMY_REGULAR_BUNDLE[] = "qm/menu/academy/qm_menu_academy", ACADEMY_REGULAR_BLUEPRINT_ASSET[] = "AcademyRegularBaseObj";

Answer<bool> AcademyRegularController::begin() {
    // Has to be read before the body is set up, or a change during the visit would go unnoticed in
    // notifyScreensBelow.
    _begginerExplainState = FirstExplainManager::IsAlreadyDisp(Constants::FirstExplain::BEGGINER_EXPLAIN_ID);
    _base = co_await ScreenBody<AcademyRegularBaseObj>(_root, ACADEMY_REGULAR_BUNDLE, ACADEMY_REGULAR_BLUEPRINT_ASSET);
    co_await SceneManager::Instance()->Arrival(SceneNames::kAcademyRegular);       // until then its options are those of the screen before
    if (_base) _base->Setup();
    // False if the body could not be loaded; Setup has been skipped then.
    co_return bool(_base);
}

void AcademyRegularController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    _menus = MenuManager::TakeNonInteractable();
}

// What a screen below has chosen to begin with counts for this visit only.
void AcademyRegularController::OnDisappearSceneStart() {
    AcademyCommon::ClearStartPage();
    // Without a body there is no flag to ask, so the screens are notified anyway.
    if (!_base || _base->IsExecEventNotify()) notifyScreensBelow();
    _menus = {};
}

void AcademyRegularController::notifyScreensBelow() {
    // Not shown at the start but shown now gives true and OnRefleshAll; shown both times gives
    // false and just OnRefleshMissionInfo.
    const bool isAll = FirstExplainManager::IsAlreadyDisp(Constants::FirstExplain::BEGGINER_EXPLAIN_ID) != _begginerExplainState;
    using namespace AcademyCommon;
    for (auto controller : SceneManager::GetSceneControllers(true)) {
        Send(controller, isAll ? &IEventNotifyHome::OnRefleshAll : &IEventNotifyHome::OnRefleshMissionInfo);
        Send(controller, &IEventNotifyOther::OnRefleshMissionInfo);
    }
}

void AcademyRegularController::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnCloseButtonClicked();
}
