/*
 * Holds the widgets and the state of the page on which campaign rewards are drawn. A draw, the
 * list, the help and the way back exclude one another through _busy, and _page says which overlay
 * takes the OK or the back key. Whoever creates the page calls init() once the campaign data is
 * there.
 */
#pragma once

#include "client/common/events/RewardData.h"
#include "client/framework/dialog/PopupBase.h"

namespace engine { class Button; class Text; }

class LoginBonusDialog;
class StageAnimation;
class TcRewardSetting;
class TweenManager;

class TcHomeBaseObj : public PopupBase {
    COMPONENT(TcHomeBaseObj, PopupBase)

    enum class Page { None, TurnToInner, TurnToMain }; // the list of rewards is open; what was drawn is shown

    Ref<Button> _btnBack, _btnGacha, _btnInner, _btnHelp;
    Ref<Text> _txtRewardStatus, _txtLimitDate, _txtCpStatus, _txtFreeGacha, _txtInfoGacha, _txtInnerRewardStatus;
    Ref<Object> _imgInnerComplete, _objCpStatus, _objBoxBG, _objBase, _objInner;
    Ref<TweenManager> _objPresentBox;
    Ref<StageAnimation> _vanimEvent;
    Ref<LoginBonusDialog> _objPopUp;
    Ref<Text> _txtPopUpItemName, _txtPopUpHeader, _txtPopUpMessage;
    Ref<TcRewardSetting> _objItemLoopPanelPickUp, _objItemLoopPanelPickUpMulti, _objItemLoopPanelNormal, _objItemLoopPanelNormalMulti;
    Ref<Object> _objItemLoopTop;

    // Taken by whichever action runs; the click handlers that start one return at once unless it's
    // free.
    Counted _busy;
    Counted::Hold _open;                               // the list is, or the screen goes
    Page _page = Page::None;

    void OnCreated() override;
    void OnDestroyed() override;
    // Besides answering, it can change _txtFreeGacha and the button's animation flag.
    bool isBtnGachaEnable(int rewardsLeft);
    void showRewards();
    void setInteractable(bool on);

    Routine draw();
    Routine showDraw(std::string title, std::vector<EventCommon::RewardData> rewards);
    Routine help();
    void onClickGacha();
    void onClickInner();
    void onClickInnerOk();
    void onClickHelp();
    void onClickBack();
    void onClickPopUpOk();

public:
    // The campaign type fills four digits: type 7 gives tc/0007.
    static constexpr char TC_MAIN_BUNDLE[] = "qm/menu/campaign/tc/{0:d4}/qm_menu_campaign_tc";

    void init();
    void OnBackKeyRecieved() override;
    static bool IsGetCpUnderCampaign();                // the home screen has a badge: something may be drawn
};
