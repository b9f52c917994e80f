// The managers of matches. They live for the whole run; what each does comes with the match itself.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

// The stamps that players send one another during a match.
class MatchStampManager : public SingletonBehaviour<MatchStampManager> {
    COMPONENT(MatchStampManager, Component)
    void OnCreated() override { SetupUniqueComponent(); }
};

}    // namespace Qm
