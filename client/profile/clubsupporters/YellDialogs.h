// The windows about yells to a club. The dialog manager opens them: ShowAutoYellInit, ShowSendYellPopup, ShowResultYellDialog.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/workdata/nodes/ClubSupporters.h"

class AmountSelect;
class ButtonAction;

class YellDialog : public WindowPopup {
    COMPONENT(YellDialog, WindowPopup)

protected:
    Counted _sending;

    Routine show(std::vector<const char*> sounds = {});    // these once it stands there
    bool takesTouches() const { return IsOpened() && !isMoving() && _sending.IsFree(); }
    void leave(const char* sound);
};

// Whether the server sends the player's points by itself.
class ClubSupportersInitDialogObj : public YellDialog {
    COMPONENT(ClubSupportersInitDialogObj, YellDialog)

    Ref<Object> _yesOn, _yesOff, _noOn, _noOff;    // as chosen, and as a button
    Ref<Text> _txtSubMessage, _txtOk, _txtCancel, _txtOn, _txtOnGray, _txtOff, _txtOffGray;
    bool _isAutoYell = false;

    void choose(bool isAutoYell);
    void updateNoticeButton();

    void OnClickYesOffButton() { choose(true); }
    void OnClickNoOffButton() { choose(false); }
    Routine OnClickOK();
    void OnClickCancel();

public:
    void Open();
    bool GetAutoYellFlag() const { return _isAutoYell; }
    void OnBackKeyRecieved() override { Start(OnClickOK()); }
};

// Asks how many points go to a club for one match, and sends them.
class ClubSupportersSendYellPopup : public YellDialog {
    COMPONENT(ClubSupportersSendYellPopup, YellDialog)

    static constexpr std::uint32_t MAX_CHANGE_TIME = 999'999'999;

    Ref<Text> _txtYellLevel, _txtYellEffect;
    Ref<Image> _itemIcon;
    Ref<AmountSelect> _amount;
    Ref<ButtonAction> _changeButton;
    std::uint32_t _matchId = 0;
    bool _isOk = false;

    void showChange();
    Routine OnClickOkButton();
    void OnClickCancelButton();

public:
    void Open(std::uint32_t clubId, std::uint32_t matchId, std::uint32_t yellPt, std::uint32_t yellLevel, std::uint32_t yellEffect);
    bool IsOk() const { return _isOk; }            // the server took them
    void OnBackKeyRecieved() override { Start(OnClickOkButton()); }
};

class ClubSupportersResultYellDialog : public YellDialog {
    COMPONENT(ClubSupportersResultYellDialog, YellDialog)

    Ref<Text> _txtYellLevel, _txtYellEffect, _txtUserYellNum, _txtTotalYellNum;
    Ref<Image> _itemIcon;

    void OnClickOkButton();

public:
    void Open(std::uint32_t clubId, const Qm::WorkData::Result::Mode::ClubSupporters::YellWork& yell);
    void OnBackKeyRecieved() override { OnClickOkButton(); }
};
