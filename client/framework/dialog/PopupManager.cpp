/*
 * Lists popups from the moment they are enabled until they are disabled, and passes a back key
 * press to the newest one, which may hand it on to another object.
 */
#include "client/framework/dialog/PopupManager.h"

#include "client/framework/dialog/PopupBase.h"
#include "engine/ui/Pointer.h"

STORED(PopupBase)

void PopupBase::OnEnabled() {
    Pointers::EndClicks();
    if (auto popups = Qm::PopupManager::Instance()) popups->Entry(this);
}

void PopupBase::OnDisabled() {
    if (auto popups = Qm::PopupManager::Instance()) popups->Remove(this);
}

void PopupBase::OnBackKeyRecieved() {
    // Sending to its own object would lead back here without end.
    if (mBackKeyReciever != Owner()) Send(mBackKeyReciever, &Qm::IBackKeyMessage::OnBackKeyRecieved);
}

namespace Qm {

STORED(PopupManager)

void PopupManager::Entry(Ref<PopupBase> popup) { mPopupList.push_back(popup); }
void PopupManager::Remove(Ref<PopupBase> popup) { std::erase(mPopupList, popup); }

bool PopupManager::SendActivePopupBackKeyMessage() {
    // Dead references go first, or the key could be sent to a popup that no longer exists.
    std::erase_if(mPopupList, [](auto popup) { return !popup; });
    if (mPopupList.empty()) return false;
    Send(mPopupList.back()->Owner(), &IBackKeyMessage::OnBackKeyRecieved);
    return true;
}

}    // namespace Qm
