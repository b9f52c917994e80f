// After a match: its points fill their gauge, and what was in the boxes joins a list.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"
#include "client/modes/ep/StrongBoxes.h"

namespace engine { class ScrollView; class Text; }
class EPRewardItem;
class EpGauge;

class EPRewardLotteryBaseObj : public Component, public TouchEx::ILongTouchMessage {
    COMPONENT(EPRewardLotteryBaseObj, Component)

    Ref<EpGauge> _gauge;
    Ref<Object> _rewardBase, _okButton;
    Ref<Object> _noReward;                         // says so, in the place of the list
    Ref<Text> _where;                              // those wait that aren't the player's at once
    Ref<ScrollView> _rewardList;
    Ref<EPRewardItem> _rewardTemplate;

    Counted _looking;
    bool _isComplete = false, _isEndScene = false;

    void addRewardList(std::size_t number);
    void setInteractable(bool on);
    Routine dispCardDetailProc(Qm::WorkData::Common::CardWork card);

public:
    void Setup(StrongBoxes::Result data);
    Routine Play();
    void OnOkButton();                             // and the back key: on, once all has been seen
    void OnLongTouched(Ref<Object> sender) override;
};
