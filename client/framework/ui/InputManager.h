// The way of the back key, and the lock that keeps the player from touching anything.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace engine { class TouchReception; }

namespace Qm {

class InputManager : public SingletonBehaviour<InputManager> {
    COMPONENT(InputManager, Component)

    int mLockRefCount = 0;                          // below 0 after an Unlock too many
    int mResets = 0;                                // holds of before let go of nothing any more
    Ref<TouchReception> mInputPanelRaycaster;       // of the foremost canvas; on while the input is locked
    bool mIsBackKeyClicked = false;

    void OnCreated() override;
    void OnUpdate() override;

    void block(bool on);

public:
    using Hold = std::shared_ptr<void>;

    void Lock();
    void Unlock();
    [[nodiscard]] Hold TakeLock();    // let go when it goes out of scope
    void Reset();
    static void PassOverSecondTap();  // what comes at once stands under a finger that may tap twice: for a moment it takes no touches

    bool IsBackKeyClicked() const { return mIsBackKeyClicked; }    // in this frame, and nobody took it
    void ClearBackKeyClicked() { mIsBackKeyClicked = false; }
};

}    // namespace Qm
