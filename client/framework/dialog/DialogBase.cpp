/*
 * Takes a dialog through its life: Init hides it and moves it to the shared canvas, Open and Close
 * run sound, animation and the subclass hooks, and closed() leaves it ready to be opened anew.
 * Open and Close wait over several frames, so each remembers _timesClosed and gives up if the
 * number has changed meanwhile. _opening marks an Open that is still running, and Close waits for
 * it. The screens stay blocked from the start of Open until the dialog is closed or deleted.
 */
#include "client/framework/dialog/DialogBase.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/framework/ui/MaskColor.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;
using Qm::SpinnerManager;

STORED(DialogBase, mask, dialog, _titleText, _frameImage, _buttonImages, _frameDefault, _frameTournament, _buttonDefault,
       _buttonTournament)

constexpr double SE_DELAY = 0.2;    // from the start of an opening or closing to its sound

// Stays where a dialog came from, and takes it along when that goes.
class DialogOrigin : public Component {
    COMPONENT(DialogOrigin, Component)

    std::vector<Ref<DialogBase>> _dialogs;

    void OnDestroyed() override {
        for (auto dialog : _dialogs)
            if (dialog) dialog->Delete();
    }

public:
    void Add(Ref<DialogBase> dialog) {
        // Drops dialogs that are already gone, so the list doesn't grow with each new one.
        std::erase_if(_dialogs, [](auto each) { return !each; });
        _dialogs.push_back(dialog);
    }
};
STORED(DialogOrigin)

Routine DialogBase::Init(bool isSetParent) {
    // The object stays active for one frame while nothing of it can be seen: the mask is clear and
    // the window has alpha 0. Then the mask gets its colour back and the object is switched off
    // until Open.
    if (mask) mask->Get<Image>()->SetColor({0, 0, 0, 0});
    if (isSetParent) setParent();
    GetOrAdd<CanvasGroup>(dialog)->SetAlpha(0);
    co_await NextFrame;
    if (mask) mask->Get<Image>()->SetColor(Qm::DEFAULT_MASK_COLOR);
    Owner()->SetActive(false);
}

void DialogBase::setParent() {
    // Moves the dialog only once. The origin has to be looked up before SetParent, since
    // afterwards the parent is the canvas.
    if (std::exchange(_isSetParent, true)) return;
    if (const auto origin = Owner()->Parent()) GetOrAdd<DialogOrigin>(origin)->Add(this);
    Owner()->SetParent(Qm::CanvasManager::GetCanvas(Qm::CanvasManager::CANVAS_ID::Overlap), Keep::LOCAL);
    Owner()->SetSiblingIndex(0);
}

Routine DialogBase::Open(Opening how) {
    if (_isOpen || IsOpenProcess()) co_return;
    const auto opening = _opening.Take();
    // Held until the routine ends, so the spinner also covers OpenPostProcess.
    const auto spinner = how.showSpinner ? SpinnerManager::Take() : nullptr;
    _isOpen = true;
    const int time = _timesClosed;    // it may be closed at once during each wait, and opened anew
    _screensBlocked = Qm::BlockScreens();
    ChangeDesign(how.isTournament);
    checkSibling();
    if (how.isSE) {
        co_await Seconds(SE_DELAY);
        Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    }
    // If CloseImmidiate ran during the sound delay, the count went from, say, 2 to 3, and the
    // window must not appear any more.
    if (_timesClosed != time) co_return;
    OpenPreProcess();
    Owner()->SetActive(true);
    playAnim(true);
    co_await Until([this] { return !_isAnim; });
    if (_timesClosed == time) co_await OpenPostProcess();
}

Routine DialogBase::OpenPostProcess() { co_await NextFrame; }

Routine DialogBase::Close(bool isSE) {
    if (!_closing.IsFree() || !_isOpen) co_return;
    const auto closing = _closing.Take();
    const int time = _timesClosed;
    // IsOpenProcess() stays true until OpenPostProcess has returned. An OpenPostProcess that
    // awaited Close would therefore wait for itself for ever.
    co_await Until([this] { return !IsOpenProcess(); });
    if (isSE) {
        co_await Seconds(SE_DELAY);
        Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    }
    if (_timesClosed != time) co_return;
    ClosePreProcess();
    playAnim(false);
    co_await Until([this] { return !_isAnim; });
    if (_timesClosed != time) co_return;
    _screensBlocked = {};
    // Runs while IsOpen() is still true, but with the screens already released.
    ClosePostProcess();
    closed();
}

// Skips ClosePostProcess, so work that must follow every closing can't rest on that hook alone. An
// Open or Close that is still waiting ends through the raised count.
void DialogBase::CloseImmidiate() {
    if (!_isOpen) return;
    ClosePreProcess();
    _screensBlocked = {};
    closed();
}

void DialogBase::closed() {
    ++_timesClosed;
    _isOpen = _isAnim = false;
    Owner()->SetActive(false);
}

void DialogBase::Delete() {
    _screensBlocked = {};
    Destroy(Owner());
}

void DialogBase::OnDestroyed() { _screensBlocked = {}; }

// Just above the last dialog that is open.
void DialogBase::checkSibling() {
    const auto parent = Owner()->Parent();
    int last = 0;
    for (auto other : parent->GetBelow<DialogBase>())
        if (other.Get() != this && other->_isOpen) last = other->Owner()->SiblingIndex();
    if (last > 0) Owner()->SetSiblingIndex(last + 1);
}

void DialogBase::playAnim(bool opening) {
    _isAnim = true;
    SetInteractable(false);
    WindowAction::Animate(dialog, opening, {this, &DialogBase::onAnimComplete});
}

// Clearing _isAnim is what lets the waiting Open or Close go on.
void DialogBase::onAnimComplete() {
    SetInteractable(_isOpen);
    _isAnim = false;
}

void DialogBase::SetInteractable(bool on) {
    if (auto group = dialog->Get<CanvasGroup>()) group->SetInteractable(on);
}

void DialogBase::SetTitle(const std::string& title) {
    if (_titleText) _titleText->SetText(title);
}

void DialogBase::ChangeDesign(bool isTournament) {
    if (_titleText) _titleText->SetColor(isTournament ? Color{1, 1, 1} : Color{0, 0, 0});
    if (_frameImage) _frameImage->SetSprite(isTournament ? _frameTournament : _frameDefault);
    for (auto image : _buttonImages)
        if (image) image->SetSprite(isTournament ? _buttonTournament : _buttonDefault);
}

void DialogBase::OnBackKeyRecieved() {
    // While the spinner is busy the key is refused with a sound and never reaches the subclass.
    if (SpinnerManager::Instance() && SpinnerManager::Instance()->IsBusy()) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        return;
    }
    PopupBase::OnBackKeyRecieved();
    OnBackKey();
}

void DialogBase::OnBackKey() {
    if (!Owner()->IsActive() || !_isOpen) return;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    Start(Close(true));
}
