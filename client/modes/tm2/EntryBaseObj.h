// The invitation to the cup: a tap opens its envelope, the letter is read, and the player's club is confirmed.
#pragma once

#include "client/modes/tm2/BaseObj.h"
#include "engine/ui/Pointer.h"

namespace engine { class Animator; class CanvasGroup; class Image; class Text; }

namespace tm2 {

class EntryBaseObj : public BaseObj, public PointerUpHandler {
    COMPONENT(EntryBaseObj, BaseObj)

    Ref<Animator> _AnimEnvelope;
    Ref<Object> _objBefTapEff, _ObjInvitation;
    Ref<CanvasGroup> _ObjEntry, _CanvasGroupWhite; // what can be tapped once the letter is out; a flash over all of it
    Ref<Text> _TxtLetterBody;
    Ref<Object> _ObjCheckDialog;                   // asks for the club
    Ref<Image> _imgClubEmb;
    Ref<Text> _txtClubName;

    enum class Step { LOADING, CLOSED, OPENED, ENTERED } _step = Step::LOADING;
    Counted::Hold _entered;

    void OnPointerUp(const PointerEvent&) override;
    Routine play();
    Routine playWhiteOut();
    Routine fade(float from, float to);

    void OnClick();
    void OnBtnOk();
    void OnBtnClubChange();
    Routine entry();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    void OnClickBackButton() override;
};

}    // namespace tm2
