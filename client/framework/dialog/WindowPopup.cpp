/*
 * Fills and shows a popup, then takes one answer. open fills it and starts the window in one go,
 * while fill followed by appear lets a subclass wait for the opening. OnClickButton stores the id
 * and starts close, which drops _isOpened after the window has shrunk, and that ends closing.
 */
#include "client/framework/dialog/WindowPopup.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/framework/text/Kinsoku.h"
#include "client/sound/Sound.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;

STORED(WindowPopup, _window, _titleText, _messageText, _btnCancel, _frameImage, _frameDefault, _frameTournament)
HANDLERS(WindowPopup, OnClickButton)

void WindowPopup::OnCreated() {
    // If fill came first, the window may already be opening and must not be switched off.
    if (!_isOpened) _window->Owner()->SetActive(false);
}

void WindowPopup::open(const Content& content) {
    fill(content);
    _window->Open();
}

void WindowPopup::fill(const Content& content) {
    if (_isOpened) throw std::logic_error("既にオープン中です");
    _isOpened = true;
    _pushedButtonId = CANCEL;
    _window->Owner()->SetActive(false);             // else one that its layout leaves on counts as open
    Owner()->SetActive(true);
    Owner()->SetAsLast();
    if (_titleText) {
        _titleText->SetText(content.title);
        _titleText->SetColor(content.isTournament ? Color{1, 1, 1} : Color{0, 0, 0});
    }
    if (_messageText) GetOrAdd<Kinsoku>(_messageText->Owner())->SetText(content.message);
    if (_btnCancel) _btnCancel->SetActive(content.isQuestion);
    if (_frameImage) _frameImage->SetSprite(content.isTournament ? _frameTournament : _frameDefault);
}

Routine WindowPopup::appear() {
    _window->Open();
    co_await Until([this] { return !_window->IsBusy(); });
}

Routine WindowPopup::closing() { co_await Until([this] { return !_isOpened; }); }

bool WindowPopup::isMoving() const { return _window->IsBusy(); }

void WindowPopup::OnClickButton(int id) {
    // Ignores clicks during either movement, so a second tap can't change the id or start close
    // twice.
    if (!_isOpened || !_window->IsOpen() || isMoving()) return;
    Tonvi::AudioManager::Play(id == CANCEL ? SoundManager::SE_CANCEL : SoundManager::SE_OK);
    _pushedButtonId = id;
    Start(close());
}

Routine WindowPopup::close() {
    _window->Close();
    co_await Until([this] { return !_window->IsBusy(); });
    // Cleared after the wait, since closing returns on it and a new fill is then allowed.
    _isOpened = false;
    Owner()->SetActive(false);
}
