#include "client/home/matchmenu/MTHomeController.h"

#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/home/matchmenu/MTHomeBaseObj.h"
#include "client/modes/Tournament.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Systems.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(MTHomeController, _root)
MESSAGES(MTHomeController, OnAppearSceneStart, OnAppearSceneEnd)

constexpr std::uint32_t EXPLANATION = 26;

Routine MTHomeController::start() {
    auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    BgManager::Instance()->SetBg(BgManager::Id::Basic, true, true);
    const Net::CommandResult reply = co_await Net::Request(Net::Systems::SyncTime{});
    if (!reply.HasError) HxTime::SyncServerTime();
    _MTHome = co_await ScreenBody<MTHomeBaseObj>(_root, MTDataManager::BUNDLE_PATH_MT_BASE, MTDataManager::ASSET_MT_HOME);
    if (_MTHome) co_await _MTHome->Init();
    loading = {};
    tm2::DataManager::CheckOrEnter(true);
}

void MTHomeController::OnAppearSceneStart() {
    const auto menu = MenuManager::Instance();
    menu->SetHeaderActive(true);
    menu->SetFooterActive(true);
    menu->UpdateFooterMarker();
}

Routine MTHomeController::explain() {
    if (FirstExplainManager::IsAlreadyDisp(EXPLANATION)) co_return;
    const auto busy = _bBusyFirst.Take();
    const auto untouchable = Owner()->Get<TransitionLeader>()->TakeNonInteractable();
    co_await FirstExplainManager::ShowExplain(EXPLANATION);
}

void MTHomeController::OnBackKeyRecieved() {
    const auto menu = MenuManager::Instance();
    if ((menu->IsFooterActive() && !menu->IsInteractable()) || !_bBusyFirst.IsFree()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}
