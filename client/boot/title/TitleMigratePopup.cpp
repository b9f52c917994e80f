/*
 * Asks where the wanted account is known. Two of the buttons answer at once; the third first runs
 * orvaneIdCheckProc, which needs a network and a code from OrvaneId, and answers only if it got
 * one. _checking keeps IsBusy true for that time, so neither another button nor the back key can
 * close the window meanwhile.
 */
#include "client/boot/title/TitleMigratePopup.h"

#include "client/boot/title/OrvaneId.h"
#include "client/framework/text/TextResources.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(TitleMigratePopup, _cvg, _osText, _playerIdRootObj, _playerIdText)
HANDLERS(TitleMigratePopup, OnClickBtnOrvaneId, OnClickBtnOsId, OnClickBtnPlayerId)

void TitleMigratePopup::Setup() {
    TitlePopupBase::Setup();
    _orvaneId.clear();
    _cvg->SetInteractable(true);
    _osText->SetText(TextResources::GetText("TXT_TITLE__OS_ANDROID"));
    if (!Device::IsDevelopmentBuild && _playerIdRootObj) DestroyNow(_playerIdRootObj);
    setHeight(_playerIdRootObj ? WINDOW_HEIGHT_FULL : WINDOW_HEIGHT_NO_RECOVER);
}

void TitleMigratePopup::Open() {
    // Same condition as in the base, so an Open that is ignored leaves the code in place.
    if (!IsBusy()) _orvaneId.clear();
    TitlePopupBase::Open();
}

std::string TitleMigratePopup::PlayerId() const { return _playerIdText ? _playerIdText->GetText() : ""; }

void TitleMigratePopup::OnClickBtnOsId() { answer(int(Type::OsId), SoundManager::SE_OK); }
void TitleMigratePopup::OnClickBtnPlayerId() { answer(int(Type::PlayerId), SoundManager::SE_OK); }

void TitleMigratePopup::OnClickBtnOrvaneId() {
    if (!canAnswer()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Start(orvaneIdCheckProc());
}

Routine TitleMigratePopup::orvaneIdCheckProc() {
    auto checking = _checking.Take();
    _cvg->SetInteractable(false);
    if (co_await WebViewManager::CheckNetwork()) _orvaneId = co_await OrvaneId::AskForCode(OrvaneId::EntryState::GetId);
    // Must be released before answer: canAnswer asks IsBusy, which counts _checking, so the answer
    // would be dropped and the window stay open.
    checking = {};
    _cvg->SetInteractable(true);
    if (!_orvaneId.empty()) answer(int(Type::OrvaneId), {});
}
