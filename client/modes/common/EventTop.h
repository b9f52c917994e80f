// The first screen of an event with points and ranks: how long its phase lasts, ranking and rewards, help at the first visit, and once it is
// over how it went. A mode derives from it, and shows what is its own. JDTopBaseObj is one.
#pragma once

#include "client/common/events/EventCommon.h"
#include "client/common/events/EventRanking.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/net/Command.h"

class EventResultPopup;
class EventRewardPopup;

class EventTop : public Component, public Qm::PlainBody {
    COMPONENT(EventTop, Component)

    Ref<Text> _limitText;
    Ref<Object> _limit;                                // all that tells of the time left
    Ref<Object> _disableObjRoot;                       // over the way to the matches, while there are none
    Ref<Text> _disableText;
    Ref<EventResultPopup> _lastResultPopup;
    Ref<EventRankingPopup> _rankingPopup;

    Routine enter();
    Answer<bool> getEventData();                       // false: the player is led away
    Routine showLastResult();

    Routine OnRankingButtonClicked();
    Routine OnRewardButtonClicked();
    void OnHelpButtonClicked();

protected:
    Ref<EventRewardPopup> _rewardPopup;                // its second page are the ranks

    EventCommon::State _state{};                       // when it was shown the last time

    struct Standing {
        bool isKnown = false, hasEntered = false;
        std::uint32_t rank = 0;
    };
    struct LastResult { std::uint32_t rank = 0; std::vector<EventCommon::RewardData> rewards = {}; };

    // What the mode knows, and how it asks for it.
    virtual const char* helpPage() const = 0;
    virtual EventCommon::Days days() const = 0;
    virtual Standing standing() const = 0;
    virtual Qm::Net::RequestData askForData() const = 0;
    virtual Qm::Net::RequestData askForRanking() const = 0;
    virtual LastResult lastResult() const = 0;         // of the answers to both
    virtual EventCommon::Ranking ranking() const = 0;

    virtual void showInfo() = 0;                       // all that is its own
    virtual void onEventData() = 0;                    // there is news: rewards are set up
    virtual void onEntered() {}
    virtual Routine showLastRank(std::uint32_t rank) = 0;

    void updateInfo();

public:
    void OnAppearSceneEnd() override { Start(enter()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
