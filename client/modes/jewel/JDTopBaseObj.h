// The jewel duel: how far the player has come, and the ways to its rivals, ranking and rewards. Once the event is over it tells how it went.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/jewel/JDCommon.h"

namespace engine { class CanvasGroup; class Image; class Slider; class Text; }
class EventRankingPopup;
class EventResultPopup;
class EventRewardPopup;
class JDGemCaseObj;
class JDRankDrumPlateObj;
class JDStandingObj;
class TweenManager;

class JDTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(JDTopBaseObj, Component)

    Ref<JDStandingObj> _standing;
    Ref<JDGemCaseObj> _gemCase;
    Ref<Text> _totalCompleteValue;
    Ref<Text> _limitText;
    Ref<Object> _limit;                                // all that tells of the time left
    Ref<Object> _disableObjRoot;                       // over the way to the rivals, while there are no matches
    Ref<Text> _disableText;

    // The task of the day. Of the two that stand in one place the one that holds is seen.
    Ref<CanvasGroup> _dailyRewardRoot, _dailyRewardCompleteRoot;
    Ref<Text> _dailyTitleText, _dailyTitleCompleteText, _dailyProgressText, _dailyRewardNumText;
    Ref<Image> _dailyIcon;
    Ref<Slider> _dailyProgressSlider;
    Ref<TweenManager> _dailyTween;

    Ref<Object> _popupRoot;                            // darkens the screen for the last rank
    Ref<JDRankDrumPlateObj> _rankDrumPlate;
    Ref<Object> _tapPrompt;                            // once it has rolled out
    Ref<EventResultPopup> _lastResultPopup;
    Ref<EventRankingPopup> _rankingPopup;
    Ref<EventRewardPopup> _rewardPopup;

    EventCommon::State _state{};

    void updateInfo();
    void updateDaily();
    void setupRewards();
    Answer<bool> getEventData();                       // false: the player is led away
    Routine enter();
    Routine startDailyAnim();
    Routine showLastResult();

    Routine OnRivalButtonClicked();
    void OnHelpButtonClicked();
    Routine OnRankingButtonClicked();
    Routine OnRewardButtonClicked();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(enter()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
