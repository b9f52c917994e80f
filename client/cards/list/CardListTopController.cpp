/*
 * Shows the card list's body on its screen and hands the scene's steps and the back key on to it.
 * begin loads the body, sets it up and takes a spinner, which is kept until the scene has finished
 * appearing. The other methods test _base before they use it, since they may be called when no
 * body has been loaded.
 */
#include "client/cards/list/CardListTopController.h"

#include "client/cards/list/CardListTopBaseObj.h"
#include "client/common/Constants.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"

using namespace Qm;

STORED(CardListTopController)
MESSAGES(CardListTopController, OnAppearSceneStart, OnAppearSceneEnd, OnDisappearSceneStart, OnDisappearSceneEnd)
STORED(CardMenuController)
HANDLERS(CardMenuController, BackScene)

Answer<bool> CardListTopController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, true, false);
    BgManager::Instance()->SetColor({});
    _base = co_await ScreenBody<CardListTopBaseObj>(_root, Constants::Menu::Card::BUNDLE_PATH, "CardListTopBaseObj3");
    // Leaves before Setup and before the spinner is taken, so a failed load holds nothing.
    if (!_base) co_return false;
    _base->Setup();
    _spinner = SpinnerManager::Take();
    co_return true;
}

void CardListTopController::OnAppearSceneStart() {
    const auto menu = MenuManager::Instance();
    menu->SetBarsActive(true);
    menu->UpdateFooterMarker();
}

void CardListTopController::OnAppearSceneEnd() {
    if (_base) _base->OnAppearSceneEnd();
    _spinner = {};
}

void CardListTopController::OnDisappearSceneStart() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    BgManager::Instance()->SetColor({});
}

void CardListTopController::OnDisappearSceneEnd() { MenuManager::Instance()->SetInteractable(true); }

void CardListTopController::OnBackKeyRecieved() {
    // Without a body the key still leads back to the scene before.
    if (_base) _base->OnBackKeyRecieved();
    else SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

void CardMenuController::BackScene() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }
