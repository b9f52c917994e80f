// The ground of the home screen during a festival: an animation in which the five key players have their places.
#pragma once

#include "client/Client.h"

namespace Qm { class VanimComponent; }

class MainHomeFestBgObj : public Component {
    COMPONENT(MainHomeFestBgObj, Component)

    Ref<Object> _objMainBg, _objSubBg;                 // the animation is in the second one
    Counted _setup;

    void OnStart() override;
    Routine initBg();
    Routine showCard(Ref<Qm::VanimComponent> loader, std::string place, std::uint32_t cardId);

public:
    bool IsLoadEnd() const { return _begun && _setup.IsFree(); }

private:
    bool _begun = false;
};
