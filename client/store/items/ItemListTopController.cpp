/*
 * Hosts the item list screen: loads and sets up its body, and hands the back key to it.
 * OnAppearSceneStart and OnDisappearSceneStart are a pair, the one taking the hold that keeps the
 * menus from being touched, the other dropping it.
 */
#include "client/store/items/ItemListTopController.h"

#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"
#include "client/store/items/ItemListTopBaseObj.h"

using namespace Qm;

STORED(ItemListTopController)
MESSAGES(ItemListTopController, OnAppearSceneStart, OnDisappearSceneStart)

Answer<bool> ItemListTopController::begin() {
    _base = co_await ScreenBody<ItemListTopBaseObj>(_root, "qm/menu/item_list/qm_menu_item_list", "ItemListTopBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void ItemListTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(true);
    _menus = MenuManager::TakeNonInteractable();
}

// An empty hold replaces the one that was taken, which lets the menus go.
void ItemListTopController::OnDisappearSceneStart() { _menus = {}; }

void ItemListTopController::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnCloseButtonClicked();
}
