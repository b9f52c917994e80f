// A stage on the map: a cloud until it's found, then a place with its stars. Who is put there stands on it.
#pragma once

#include "client/modes/journey/JourneyTheWorldDataManager.h"

namespace engine { class Text; }
class ButtonScroll;

class JourneyTheWorldStageInfo : public Component {
    COMPONENT(JourneyTheWorldStageInfo, Component)

    Ref<Object> _objNoFind, _objFind, _objNextStage, _objEndStage, _objNextSign;
    Ref<Object> _objNowStay;                           // where the player stands
    std::vector<Ref<Object>> _objStarsOn;              // by the numbers of the challenges
    Ref<Object> _objEffectFirst;                       // while it's found
    Ref<ButtonScroll> _btnSelectStage;
    Ref<Text> _txtStageNo;

public:
    void SetUpStageInfo(JourneyTheWorldDataManager::Spot spot, Callback<> onSelected);
    void ChangeFindStatus(bool isFind, bool isFirst);
    void ChangeParentStage(Ref<Object> player);
};
