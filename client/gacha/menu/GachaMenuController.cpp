/*
 * Brings up the lottery screen and keeps it closed to touches until it has been explained. begin()
 * sets the clock, the music and the background, waits for the arrival and only then makes the
 * body. The busy hold that it takes there passes through _arriving to explain(), which lets go of
 * it at the end.
 */
#include "client/gacha/menu/GachaMenuController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/gacha/menu/GachaMenuBaseObj.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Systems.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/SoundManager.h"
#include "engine/render/Sprite.h"

using namespace Qm;
using GachaCommon::BUNDLE_PATH;

STORED(GachaMenuController)
MESSAGES(GachaMenuController, OnAppearSceneStart, OnAppearSceneEnd, OnDisappearSceneEnd)

Answer<bool> GachaMenuController::begin() {
    constexpr char ASSET_NAME[] = "GachaMenuBaseObj2", PICKUP_CARD_ASSET_NAME[] = "GachaMenuPickupCardRenderer";
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::Systems::SyncTime{});       // periods count by the clock that there is
    HxTime::SyncServerTime();
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    if (auto ground = co_await Assets::Load<Sprite>(BUNDLE_PATH, GachaCommon::BG_MENU_ASSET))
        BgManager::Instance()->SetBg(std::move(ground), true, false, BgManager::Id::Basic);
    // Made ahead of the body, because the pickup area gives up at once if it finds no renderer.
    if (const auto renderer = co_await Assets::LoadBlueprint(BUNDLE_PATH, PICKUP_CARD_ASSET_NAME)) Spawn(*renderer, Owner());
    co_await SceneManager::Instance()->Arrival(SceneNames::kGachaMenu);        // until then its options are those of the screen before
    _base = co_await ScreenBody<GachaMenuBaseObj>(_root, BUNDLE_PATH, ASSET_NAME);
    // Without a body _arriving stays empty, and the back key does nothing.
    if (!_base) co_return false;
    _base->Setup();
    _arriving = _base->TakeBusy();
    co_return true;
}

void GachaMenuController::OnAppearSceneStart() {
    const auto menu = MenuManager::Instance();
    menu->SetBarsActive(true);
    menu->UpdateFooterMarker();
    menu->SetInteractable(false);
}

Routine GachaMenuController::explain() {
    constexpr std::uint32_t FIRST_EXPLAIN_ID = 25;
    // Moved into the routine's own frame, so that the hold ends when the routine does.
    const auto arriving = std::exchange(_arriving, {});
    co_await FirstExplainManager::ShowExplain(FIRST_EXPLAIN_ID);
}

// Takes back the false that OnAppearSceneStart has set.
void GachaMenuController::OnDisappearSceneEnd() { MenuManager::Instance()->SetInteractable(true); }

void GachaMenuController::OnBackKeyRecieved() {
    if (_base) _base->OnBackKeyRecieved();
}
