// Parts of the cup's own screen that move by themselves.
#pragma once

#include "client/modes/tm2/BaseObj.h"
#include "engine/ui/Pointer.h"

namespace engine { class CanvasGroup; class Image; class Sprite; class Text; }

namespace tm2 {

// The day's periods stand on an arch: those that are over, the one in play, which glows, and those to come. In a pause the next one has a ring.
// When it begins its part fills with light.
class TopBodySchedulePeriodObj : public Component, public ISubObj {
    COMPONENT(TopBodySchedulePeriodObj, Component)

    std::uint32_t _Period = 0;
    std::vector<std::shared_ptr<Sprite>> _parts;   // of arches of two parts, of three, and so on
    Ref<Object> _turn, _number, _ObjNext;
    Ref<Image> _part, _filling, _ObjLight;
    Ref<Text> _TxtNumber;
    std::optional<bool> _isNow;

    void OnStateChanged() override;
};

// The coins that a match has just brought are counted up once.
class TopHeaderCoinStoreObj : public Component, public ISubObj {
    COMPONENT(TopHeaderCoinStoreObj, Component)

    Ref<Image> _ImgCoin;
    Ref<Text> _TxtCoinNum, _TxtAddCoinNum;
    Ref<Object> _Rect;
    Ref<CanvasGroup> _CanvasGroupAddCoin;
    std::uint32_t _CoinNum = 0, _AddCoinNum = 0;

    void OnStart() override;
    void OnStateChanged() override;
    void OnSceneStart() override;
    void OnSceneEnd() override;
};

// The way through the stages, in a drawer above the screen. It opens by itself once a day.
class TopBodySlideObj : public Component, public ISubObj, public BeginDragHandler, public DragHandler {
    COMPONENT(TopBodySlideObj, Component)

    float _SlideSec = 0.3f, _ButtonRotateSec = 0.1f, _FirstDispSec = 3, _OpenY = 0, _CloseY = 131, _Threshold = 10;
    Ref<Object> _RectSlidePanel, _RectButton;
    bool _IsOpen = false;
    Counted _IsAnim;
    std::optional<Vec2> _PosDown;
    bool _hasAppeared = false;
    Running _first;                                // it opens by itself: nobody else moves it meanwhile

    void OnStart() override;
    void OnStateChanged() override;
    void OnSceneStart() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnClick() { slide(!_IsOpen); }
    void slide(bool isOpen);
    Routine play(bool isOpen);
    Routine playFirstDisp();
};

}    // namespace tm2
