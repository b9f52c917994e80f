// Counts the good moments after which the player may be asked to review the game. There is no store to review it in here,
// so nobody is asked yet.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class ReviewManager : public SingletonBehaviour<ReviewManager> {
    COMPONENT(ReviewManager, Component)

    void OnCreated() override { SetupUniqueComponent(); }

public:
    static void AddCnt(std::uint32_t count);
};

}    // namespace Qm
