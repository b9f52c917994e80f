// Events with made-up teams and rewards.
#pragma once

#include "client/Client.h"

class CommonCampaignInfo;
class EventRankingPopup;
class EventResultPopup;
class EventRewardPopup;

class EventsPage : public Component {
    COMPONENT(EventsPage, Component)

    Ref<EventRankingPopup> _ranking;
    Ref<EventRewardPopup> _rewards;
    Ref<EventResultPopup> _result;
    Ref<CommonCampaignInfo> _campaigns;

    void OnStart() override;
    Routine OnClickRanking();
    Routine OnClickRewards();
    Routine OnClickResult();
    Routine OnClickAfterMatch();
};
