// What a stage asks for and gives.
#pragma once

#include "client/modes/journey/JourneyTheWorldDataManager.h"

namespace engine { class Image; class Text; }
class ImageSelecter;

class JourneyTheWorldStageSelectInfo : public Component {
    COMPONENT(JourneyTheWorldStageSelectInfo, Component)

    Ref<Text> _txtWorld, _txtStageNo, _txtGp;
    std::vector<Ref<ImageSelecter>> _imsMissions;      // by the numbers of the challenges: not met yet, met
    std::vector<Ref<Text>> _txtMissions;
    std::vector<Ref<Object>> _objStarsOn, _objStarEffects;
    Ref<Object> _objComplete;                          // all of them are met
    Ref<Object> _objCompleteItemGet, _objWinItemGet;
    Ref<Image> _imgCompItem, _imgWinItem;
    Ref<Text> _txtCompleteItemNum, _txtWinItemNum;

public:
    void SetStageSelectInfo(JourneyTheWorldDataManager::Spot spot);
    void ChangeStarEffectOn(bool bOn);                 // for the stars that were earned
};
