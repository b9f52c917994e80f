// Where the way along a road ends for now: how the team gets stronger, and back to the road.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/scene/PlainScreen.h"

class RoadGameOver : public Component, public Qm::PlainBody {
    COMPONENT(RoadGameOver, Component)

    Ref<Object> _objVanimBg;                           // the place of the moving ground
    DrxCommon _drxCom;

    virtual const char* backScene() const = 0;
    void leave(Qm::SceneManager::Action action, const char* scene);
    void onClickGacha();
    void onClickTraining();
    void onClickOk();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnClickBackButton() override { onClickOk(); }
};
