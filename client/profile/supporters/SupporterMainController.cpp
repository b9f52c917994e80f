/*
 * Builds the supporter screen and ties it to the scene's messages. The body and a plate out of the
 * support window are loaded in begin, and Init must have had that plate before the body is of use.
 * Once the scene has appeared, the body's own explanation starts.
 */
#include "client/profile/supporters/SupporterMainController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/profile/supporters/SupportWindowPopup.h"
#include "client/profile/supporters/SupporterMainBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(SupporterMainController)
MESSAGES(SupporterMainController, OnAppearSceneStart, OnAppearSceneEnd)

constexpr char SUPPORTER_MAIN_BUNDLE[] = "qm/menu/supporter/supporter_main", SUPPORTER_MAIN_BLUEPRINT_ASSET[] = "SupporterMainBaseObj";

// The plates are those of the support window.
Answer<bool> SupporterMainController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, false);
    const auto window = co_await Assets::LoadBlueprint("qm/menu/menu_common", "SupportWindowPopup");
    _base = co_await ScreenBody<SupporterMainBaseObj>(_root, SUPPORTER_MAIN_BUNDLE, SUPPORTER_MAIN_BLUEPRINT_ASSET);
    if (!_base || !window) co_return false;
    // Made under the body's owner, and switched off before Init gets it, so that this plate isn't
    // seen itself.
    const auto plate = Spawn(*window->Top().Get<SupportWindowPopup>()->getPlateBlueprint(), _base->Owner());
    plate->SetActive(false);
    co_await _base->Init(plate);
    co_return true;
}

void SupporterMainController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(true);
}

void SupporterMainController::OnAppearSceneEnd() { if (_base) _base->Start(_base->Explain()); }

bool SupporterMainController::IsBusy() { return Net::IsBusy(); }

void SupporterMainController::OnBackKeyRecieved() {
    // It's the body's own IsBusy that counts here, not the controller's, which knows about the
    // network alone.
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBack();
}
