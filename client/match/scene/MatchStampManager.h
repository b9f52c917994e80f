// The stamps that players send one another during a match. Our own are seen at once; there is no chat yet that carries them on.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class MatchStampManager : public SingletonBehaviour<MatchStampManager> {
    COMPONENT(MatchStampManager, Component)
    void OnCreated() override;
    void onTapped(std::uint32_t stamp);

    double _lastSent = -1;
};

}    // namespace Qm
