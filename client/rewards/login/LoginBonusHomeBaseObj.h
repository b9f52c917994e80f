#pragma once

#include "client/common/events/RewardData.h"
#include "client/framework/dialog/PopupBase.h"
#include "engine/text/DateTime.h"

namespace engine { class Animator; class CanvasGroup; class Image; class Text; }
namespace Qm { struct MasterLoginBonus; }

class LoginBonusDialog;

class LoginBonusHomeBaseObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(LoginBonusHomeBaseObj, Component)

    using RewardData = EventCommon::RewardData;

    struct Day {
        Ref<Object> root;                              // none: it stays as it is drawn while there is nothing for it
        Ref<Image> item;
        Ref<Text> number;
        Ref<Object> light;                             // marks the day of the highlighted reward
        RECORD(root, item, number, light)
    };

    Ref<Object> _objLoginBonusBase;                    // everything but the popup
    Ref<CanvasGroup> _objLoginBonusBaseAlpha;
    Ref<LoginBonusDialog> _objPopUp;
    std::vector<Day> _days;                            // today and those to come
    Ref<Image> _imgBgStadium, _imgBgHeader, _imgBgFooter;    // ground, banner, panel
    Ref<Object> _vanimEvent, _particleEffect;
    Ref<Animator> _motion;                             // what moves once the screen appears
    Ref<Image> _imgSpRewardFrame, _imgSpGoalnet1, _imgSpGoalnet2, _imgSpTitle, _imgHeaderBorder, _imgFooterBorder;    // of the luxury form
    Ref<Image> _imgPopUpItemIcon, _imgPremiumItemIcon;
    Ref<Text> _txtPopUpItemName, _txtPopUpHeader, _txtPremiumItemName, _txtPremiumItemTime, _txtLimitDay, _txtLimitDate;
    Ref<Object> _objPremium, _objTxtPremiumItemGet, _objFrameGetPremiumItemGet, _objImgTxtNext;

    void showPopUpTexts(const RewardData& today, std::uint32_t day);
    void showPeriod(const Qm::MasterLoginBonus& bonus);
    void showDays(const std::vector<RewardData>& rewards, std::uint32_t today, std::uint32_t highlight);
    void showHighlight(const std::vector<RewardData>& rewards, std::uint32_t today, std::uint32_t highlight);

    Routine present(Qm::MasterLoginBonus bonus);
    Routine loadPicture(Ref<Image> image, std::uint32_t id, std::string category);
    Routine SetVanim(std::uint32_t id);
    Routine SetEffect(std::uint32_t id);
    Routine ReadyToLoadLuxuryBgSprite();
    Routine onPlayAudio();
    Routine showDialog(double delay);
    Routine turnToNextScene();
    void onClickOk();

public:
    bool init();                                       // false if there is no reward for today
    void OnBackKeyRecieved() override { onClickOk(); }

    static std::string NextScene();                    // the special bonus, if there is one

    // No reward follows tomorrow: all are given, or the time is over.
    static bool isGetAllRewardsOrNoTime(std::uint32_t loginCnt, DateTime startDt, DateTime endDt, std::uint32_t rewardsCount);
};
