// The passport: a stamp for each world that the player has reached, six on a page. A stamp leads to its world.
#pragma once

#include "client/modes/journey/JourneyTheWorldDataManager.h"

namespace engine { class Button; class CanvasGroup; class Image; class Text; }
class ScaleInOutMenuAnimation;
class StageAnimation;

class JourneyTheWorldStampInfo : public Component {
    COMPONENT(JourneyTheWorldStampInfo, Component)

    Ref<CanvasGroup> _objStampTop, _objInfoTop, _objNowEffect;
    Ref<ScaleInOutMenuAnimation> _objScaleInScript;
    Ref<Button> _btnWorldStamp;
    Ref<Image> _imgStamp;
    Ref<Text> _txtWorldName, _txtStarNum;

    std::uint32_t _selfWorldId = 0;
    Callback<std::uint32_t> _onSelected;

    void OnClickStamp() { _onSelected(_selfWorldId); }

public:
    void InitData(std::uint32_t worldId, Callback<std::uint32_t> onSelected);
    void Hide();
    void ChangeNowEffectShow(std::uint32_t worldId);   // if it's this one
    Routine Stamp();                                   // it comes down on the page
    void ChangeInfoShow(bool bShow);
};

class JourneyTheWorldWorldSelectPopup : public Component {
    COMPONENT(JourneyTheWorldWorldSelectPopup, Component)

    std::vector<Ref<JourneyTheWorldStampInfo>> _stamps;
    Ref<Object> _objPagingTop, _objLabelTap;
    Ref<Text> _txtPage;
    Ref<Button> _btnStampLeft, _btnStampRight;
    Ref<StageAnimation> _pageVanim;                    // a page that is turned

    std::uint32_t _startWorldId = 1;                   // the first one on the page
    std::uint32_t _nowWorldId = 0;
    Callback<std::uint32_t> _onSelected;
    Running _turning;

    Ref<JourneyTheWorldStampInfo> stampOf(std::uint32_t worldId) const;
    void showPaging();
    void showStamps();
    Routine turn(bool isRight);
    void turnTo(std::int64_t startWorldId);
    void OnClickWorldStampLeft();
    void OnClickWorldStampRight();

public:
    void InitData(Callback<std::uint32_t> onSelected);
    void SetUpWorldSelect(std::uint32_t worldId);      // at the page of that world, which is on the map
    void ChangeNowEffectShow(std::uint32_t worldId);   // that one is on the map now
    void changeLabelTapShow(bool bShow) { _objLabelTap->SetActive(bShow); }

    void HideStamp(std::uint32_t worldId);             // of a world that is new, until it gets it
    Routine StampIt(std::uint32_t worldId);
};
