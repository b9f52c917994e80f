// What every popup and dialog has in common: while it is shown, the back key is its own.
#pragma once

#include "client/Client.h"

namespace Qm {

// For components that answer the back key.
struct IBackKeyMessage {
    virtual ~IBackKeyMessage() = default;
    virtual void OnBackKeyRecieved() = 0;
};

}    // namespace Qm

class PopupBase : public Component, public Qm::IBackKeyMessage {
    COMPONENT(PopupBase, Component)

    Ref<Object> mBackKeyReciever;    // who answers the back key in its place

protected:
    void OnEnabled() override;
    void OnDisabled() override;

public:
    void SetBackKeyMessageTransferObject(Ref<Object> object) { mBackKeyReciever = object; }
    void OnBackKeyRecieved() override;
};
