/*
 * Runs one question from opening to closing. Open clears the last answer and starts move; answer
 * stores the first choice, blocks later ones through _isAnswered and starts move again to close.
 * The stored number stays readable after the window has closed, until the next Open or Setup.
 */
#include "client/boot/title/TitlePopupBase.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(TitlePopupBase, _window)
HANDLERS(TitlePopupBase, OnClickBtnBack)

void TitlePopupBase::Setup() {
    _isActive = _isAnswered = false;
    _answer = 0;
    _window->Owner()->SetActive(false);
}

void TitlePopupBase::Open() {
    if (IsBusy()) return;
    _isActive = true;
    _isAnswered = false;
    _answer = 0;
    Start(move(true));
}

void TitlePopupBase::answer(int type, std::string_view sound) {
    if (!canAnswer()) return;
    Tonvi::AudioManager::Play(sound);
    _answer = type;
    _isAnswered = true;
    Start(move(false));
}

Routine TitlePopupBase::move(bool opening) {
    auto moving = _moving.Take();
    if (opening) _window->Open();
    else _window->Close();
    co_await Until([this] { return !_window->IsBusy(); });
    moving = {};
    // Falls only after the closing has ended, so whoever waits on IsActive goes on with a window
    // that is gone.
    _isActive = opening;
}

void TitlePopupBase::OnClickBtnBack() { answer(0, SoundManager::SE_CANCEL); }

void TitlePopupBase::OnBackKeyRecieved() {
    if (canAnswer()) OnClickBtnBack();
    else Tonvi::AudioManager::Play(SoundManager::SE_NG);
}

void TitlePopupBase::setHeight(float height) { _window->Owner()->Place().SetHeight(height); }
