// The stamps that players send one another during a match. Our own are seen at once; there is no chat yet that carries them on.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class MatchStampManager : public SingletonBehaviour<MatchStampManager> {
    COMPONENT(MatchStampManager, Component)
    double _lastSent = -1;

    void OnCreated() override { SetupUniqueComponent(); }
    void onTapped(std::uint32_t stamp);

public:
    void SetUp();                                      // for a new match
};

}    // namespace Qm
