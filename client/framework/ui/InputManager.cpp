#include "client/framework/ui/InputManager.h"

#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/PopupManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/net/WebApiManager.h"
#include "client/platform/PhoneWindow.h"
#include "client/sound/Sound.h"
#include "engine/device/Input.h"
#include "engine/object/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"

namespace Qm {

STORED(InputManager)

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { InputManager::Instance()->Reset(); });

void InputManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    if (auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::FG)) mInputPanelRaycaster = canvas->Get<TouchReception>();
    block(false);
}

// The text that is being written comes first, then the phone's own windows, popups, and the screen. A question that is about
// to open has the key already, and no screen is left while a dialog of it loads. What can't be touched until the server has
// answered can't be left either: the next screen would ask in vain. Only messages lie above that mask.
void InputManager::OnUpdate() {
    mIsBackKeyClicked = false;
    if (!Input::WentUp(Key::BACK)) return;
    if (const auto field = InputField::Focused()) return field->EndEdit();    // as it closes a phone's keyboard
    if (PhoneWindow::TakeBackKey()) return;
    const auto dialogs = DialogManager::Instance();
    if (dialogs && dialogs->IsOpeningMsgDialog()) return;
    const auto server = Net::WebApiManager::Instance();
    if (server && server->IsMasked() && dialogs && !dialogs->IsActiveMsgDialog()) return void(Tonvi::AudioManager::Play(SoundManager::SE_NG));
    const auto popups = PopupManager::Instance();
    const auto scenes = SceneManager::Instance();
    if (popups && popups->SendActivePopupBackKeyMessage()) return;
    if (dialogs && dialogs->IsOpeningAnyDialog()) return;
    if (scenes && scenes->SendActiveSceneBackKeyMessage()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_NG);
    mIsBackKeyClicked = true;
}

void InputManager::block(bool on) {
    if (mInputPanelRaycaster) mInputPanelRaycaster->SetEnabled(on);
}

void InputManager::Lock() {
    if (++mLockRefCount >= 1) block(true);
}

void InputManager::Unlock() {
    if (--mLockRefCount >= 1) return;
    block(false);
    if (mLockRefCount < 0) LogAs(Severity::ERROR, "Lock/Unlock not pair");
}

InputManager::Hold InputManager::TakeLock() {
    Lock();
    return {this, [self = Ref(this), resets = mResets](void*) {
        if (self && self->mResets == resets) self->Unlock();
    }};
}

static Routine passOverSecondTap() {
    constexpr double LONGEST = 0.3;    // from the first one to the end of the second
    const auto locked = InputManager::Instance()->TakeLock();
    co_await RealSeconds(LONGEST);
}

void InputManager::PassOverSecondTap() {
    if (const auto input = Instance()) input->Start(passOverSecondTap());
}

void InputManager::Reset() {
    ++mResets;
    mLockRefCount = 0;
    block(false);
}

}    // namespace Qm
