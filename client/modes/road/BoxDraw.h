// The box lottery of the second road's event: tickets draw prizes from a box, until it's empty or the player takes a new one.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/scene/PlainScreen.h"

namespace engine { class Animator; class Button; class Text; }
class CR2BoxGachaPopupObj;
class CR2BoxResultObj;
class SlideInOutMenuAnimation;

class CR2BoxGachaBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(CR2BoxGachaBaseObj, Component)

    Ref<Animator> _boxEffect;
    Ref<Object> _box;
    Ref<SlideInOutMenuAnimation> _objBoxSlide;         // a new box comes in, and the old one leaves
    Ref<Text> _objBoxCnt, _newBoxCnt, _oldBoxCnt;
    Ref<Text> _txtBoxItemNum, _txtBoxItemAll, _txtSinglePlay, _txtSingleTicket, _txtMultiPlay, _txtMultiTicket, _txtTicketNum, _txtEventLimit;
    Ref<Button> _btnSingle, _btnMulti, _btnReset;
    Ref<CR2BoxGachaPopupObj> _contents;
    Ref<CR2BoxResultObj> _prizes;
    DrxCommon _drxCom;

    Routine begin();
    void updateInfo(bool isNewBox);
    Answer<bool> isOver();                             // the event: who comes too late is told so, and led away
    Routine draw(bool isMulti);
    Routine reset();
    Routine changeBox(int message);
    Routine showContents();

    void OnSingleButtonClicked();
    void OnMultiButtonClicked();
    void OnResetButtonClicked();
    void OnBoxContentButtonClicked();
    void OnClickHelp();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(begin()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
