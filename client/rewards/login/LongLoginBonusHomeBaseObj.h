#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/rewards/login/LongLoginBonusRewardObj.h"

namespace engine { class Button; class ParticleSystem; class Toggle; }

class ObjectSelecter;

class LongLoginBonusHomeBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(LongLoginBonusHomeBaseObj, Component)

public:
    // What the server tells of the card.
    struct LoginStampParams {
        std::uint32_t stampNo = 0;                     // which card
        std::uint32_t rewardGroupId = 0;               // none: there is no card
        std::uint32_t progress = 0;                    // days, today among them
        std::uint32_t startIndex = 0;                  // the first day with a stamp, from 0: who came late has none before it
        bool operator==(const LoginStampParams&) const = default;
    };
    static LoginStampParams getLoginStampParams();
    static void setLoginStampParams(const LoginStampParams& shown);    // this player has seen that much in this run
    static bool CanExecuteLoginStamp();                // there is something that this player hasn't seen in this run

    // For developers: the next card shows how it stands, without a stamp that falls; and with these values, if the server
    // tells of none.
    static inline bool ViewerMode = false;
    static void SetDebugParams(std::uint32_t stampNo, std::uint32_t progress, std::uint32_t startIndex);

    Answer<bool> Setup() override;                     // false if there is nothing on the card
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(dispProc()); }
    void OnClickBackButton() override { OnCloseButtonClicked(); }
    void OnCloseButtonClicked();
    static void Leave();

private:
    std::vector<Ref<LongLoginBonusRewardObj>> _rewardElms;    // thirty days, half of them on each page
    Ref<ObjectSelecter> _pageRoot, _baloonRoot;
    std::vector<Ref<Toggle>> _tabs;
    std::vector<Ref<Text>> _baloons;                   // names of the rewards on the page that is shown
    Ref<Image> _spRewardIconImage;                     // of the last day
    Ref<Text> _spRewardNameText, _restDayNumText;
    Ref<Object> _spRewardStampImage;
    Ref<ParticleSystem> _restEffect;
    Ref<Button> _closeButton;

    LoginStampParams _stamp;
    int _restDayNum = 0;
    bool _viewerMode = false;
    Counted::Hold _appearing;
    Running _loading;

    Routine setupRewards(std::vector<EventCommon::RewardData> rewards);
    Routine dispProc();
    Routine productionProc();
    void setInteractable(bool on);
    void setPage(int page);
    void setBaloonText(int page);
    void setRestDays(int days);
    void OnTabButtonClicked(int page);
    void OnBaloonClicked(int baloon);
};
