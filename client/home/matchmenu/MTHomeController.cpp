/*
 * Opens the match menu's screen. begin() syncs the clock with the server, loads the list's body,
 * then the tournament configuration, and lets the body fill itself before it reports success; a
 * body that doesn't load ends it with false. Once the scene has appeared the explanation runs, and
 * _bBusyFirst, which it holds meanwhile, makes the back key answer with a refusing sound.
 */
#include "client/home/matchmenu/MTHomeController.h"

#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/home/matchmenu/MTHomeBaseObj.h"
#include "client/modes/tm2/Tournament.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Systems.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(MTHomeController)
MESSAGES(MTHomeController, OnAppearSceneStart, OnAppearSceneEnd)

constexpr std::uint32_t EXPLANATION = 26;

Answer<bool> MTHomeController::begin() {
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    BgManager::Instance()->SetBg(BgManager::Id::Basic, true, true);
    const Net::CommandResult reply = co_await Net::Request(Net::Systems::SyncTime{});
    // A failed request doesn't keep the menu from opening; the clock just isn't synced anew.
    if (!reply.HasError) HxTime::SyncServerTime();
    _MTHome = co_await ScreenBody<MTHomeBaseObj>(_root, MTDataManager::BUNDLE_PATH_MT_BASE, MTDataManager::ASSET_MT_HOME);
    if (!_MTHome) co_return false;
    co_await tm2::ConfigManager::Load();
    co_await _MTHome->Init();
    tm2::DataManager::CheckOrEnter();
    co_return true;
}

void MTHomeController::OnAppearSceneStart() {
    const auto menu = MenuManager::Instance();
    menu->SetBarsActive(true);
    menu->UpdateFooterMarker();
}

Routine MTHomeController::explain() {
    // Both holds last until the coroutine ends, so they cover the whole wait below.
    const auto busy = _bBusyFirst.Take();
    const auto untouchable = Owner()->Get<TransitionLeader>()->TakeNonInteractable();
    co_await FirstExplainManager::ShowExplain(EXPLANATION);
}

void MTHomeController::OnBackKeyRecieved() {
    const auto menu = MenuManager::Instance();
    // A footer that isn't active doesn't block the way back, only one that is active and not
    // interactable.
    if ((menu->IsFooterActive() && !menu->IsInteractable()) || !_bBusyFirst.IsFree()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}
