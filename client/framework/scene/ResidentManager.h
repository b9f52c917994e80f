// The place of what must outlive every screen: loads under way, downloads.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class ResidentManager : public SingletonBehaviour<ResidentManager> {
    COMPONENT(ResidentManager, Component)

    void OnCreated() override { SetupUniqueComponent(); }
};

}    // namespace Qm
