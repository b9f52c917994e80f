// Asks the player now and then to review the game in its store, after good moments. Review::SRLocalDataManager has the rule.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

class SRDialogAndroid;

namespace Qm {

class ReviewManager : public SingletonBehaviour<ReviewManager> {
    COMPONENT(ReviewManager, Component)

    Ref<SRDialogAndroid> _Dialog;
    Counted _IsBusy;
    Running _showing;

    void OnCreated() override { SetupUniqueComponent(); }
    void OnStart() override;
    void onSceneRequested();
    Routine show();

public:
    void Show();                                       // if it's due
    bool IsBusy() const { return !_IsBusy.IsFree(); }
    static void AddCnt(std::uint32_t count);
};

}    // namespace Qm
