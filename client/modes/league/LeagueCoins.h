// The league coins that a season or a day has brought: many of them rain down while they are counted, which can be skipped. Then the
// presents are told.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/workdata/nodes/Reward.h"

class NumberPlate;
class StageAnimation;

class LeagueCoins : public PopupBase {
    COMPONENT(LeagueCoins, PopupBase)

    Ref<StageAnimation> _vanimCoinAnime;
    Ref<Object> _objCoinBg, _objGetCoinOk, _objGetCoinSkip;
    Ref<NumberPlate> _txtGetCoinNum;
    bool _isOk = false;

    Routine count(std::uint32_t coins);
    void OnClickSkipCoin();
    void OnClickCoinOk();

public:
    using Popups = std::vector<Qm::WorkData::Result::Common::RewardPopupWork>;

    Routine Show(Popups popups);                       // until the player has seen all; without coins nothing is told
    void OnBackKeyRecieved() override;
};
