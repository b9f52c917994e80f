// The header bar: clock, level with its gauge, premium balls, and the two kinds of stamina with the time to their next
// point.
#pragma once

#include "client/Client.h"
#include "client/common/LevelExpManager.h"

#include <optional>

namespace engine {
class Slider;
class Text;
struct DateTime;
struct PointerEvent;
}    // namespace engine

class HeaderRoot : public Component {
    COMPONENT(HeaderRoot, Component)

    Ref<Object> _objBt1On, _objBt2On, _objBt3On, _objBt4On, _objBt5On;
    Ref<Object> _objExpBalloon;
    Ref<Object> _objTapExpMyPage, _objTapExp, _objTapPbMyPage, _objTapPb, _objTapPbImage;
    Ref<Text> _txtNowLv, _txtNextLvExp, _txtNextLvExpSmall, _txtPbNum, _txtNowGc, _txtGcMax, _txtGcTime, _txtBtTime, _txtTime;
    Ref<Slider> _sldExp;

    struct TapArea {
        bool isHome, isShowPb;
        bool operator==(const TapArea&) const = default;
    };
    std::optional<TapArea> _tapArea;

    LevelExpManager _levelExpMng;

    void OnStart() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override { onLvPointerExit(); }    // the finger may still be there

    void changeTapArea();
    void showLevel();
    void showGp(const DateTime& now);
    void showBp(const DateTime& now);

public:
    static inline bool IsShowPb = true;
    static inline bool IsHome = false;

    void onLvPointerDown() { _objExpBalloon->SetActive(true); }
    void onLvPointerExit() { _objExpBalloon->SetActive(false); }
    void onLvPointerUp() { _objExpBalloon->SetActive(false); }
    void onClickPbButton();
};
