// The jewel duel: how far the player has come, and the ways to its rivals, ranking and rewards. Once the event is over it tells how it went.
#pragma once

#include "client/modes/common/EventTop.h"
#include "client/modes/jewel/JDCommon.h"

namespace engine { class CanvasGroup; class Image; class Slider; class Text; }
class JDGemCaseObj;
class JDRankDrumPlateObj;
class JDStandingObj;
class TweenManager;

class JDTopBaseObj : public EventTop {
    COMPONENT(JDTopBaseObj, EventTop)

    Ref<JDStandingObj> _standing;
    Ref<JDGemCaseObj> _gemCase;
    Ref<Text> _totalCompleteValue;

    // The task of the day. Of the two that stand in one place the one that holds is seen.
    Ref<CanvasGroup> _dailyRewardRoot, _dailyRewardCompleteRoot;
    Ref<Text> _dailyTitleText, _dailyTitleCompleteText, _dailyProgressText, _dailyRewardNumText;
    Ref<Image> _dailyIcon;
    Ref<Slider> _dailyProgressSlider;
    Ref<TweenManager> _dailyTween;

    Ref<Object> _popupRoot;                            // darkens the screen for the last rank
    Ref<JDRankDrumPlateObj> _rankDrumPlate;
    Ref<Object> _tapPrompt;                            // once it has rolled out

    void updateDaily();
    void setupRewards();
    void startDailyAnim();
    Routine OnRivalButtonClicked();

    const char* helpPage() const override { return JDCommon::HELP_URL; }
    EventCommon::Days days() const override { return JDCommon::GetEventDays(); }
    Standing standing() const override;
    Qm::Net::RequestData askForData() const override;
    Qm::Net::RequestData askForRanking() const override;
    LastResult lastResult() const override;
    EventCommon::Ranking ranking() const override;
    void showInfo() override;
    void onEventData() override;
    void onEntered() override;
    Routine showLastRank(std::uint32_t rank) override;

public:
    Answer<bool> Setup() override;
};
