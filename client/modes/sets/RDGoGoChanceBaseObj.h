// The player's next copper box has been raised: a film of that, then a tap leads on.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/sets/RDCommon.h"

class RDOssanNavigatorObj;
class StageAnimation;
class TapToSkip;

class RDGoGoChanceBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RDGoGoChanceBaseObj, Component)

    Ref<StageAnimation> _vanimObj;
    Ref<RDOssanNavigatorObj> _ossanObj;
    Ref<TapToSkip> _touchReceiver;
    Ref<Object> _touchScreenTextImage;                 // asks for a tap

    RDCommon::TreasureBoxId _box{};                    // what it has become

    void onStage(const std::string& stage);
    Routine play();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    void OnClickBackButton() override {}
};
