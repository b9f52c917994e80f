// The points of a match fill a gauge, and the boxes along it open.
#pragma once

#include "client/common/widgets/TouchEx.h"
#include "client/modes/ep/StrongBoxes.h"

namespace engine { class Image; class ScrollView; class Slider; class Sprite; class Text; }
class EPRewardItem;

class EPRewardLotteryStrongBox : public Component {
    COMPONENT(EPRewardLotteryStrongBox, Component)

    Ref<Image> _box, _effect, _item;               // a flash over it, and what comes out
    std::shared_ptr<Sprite> _openSpr;

    Routine load(CSDEF::REWARD::BOX box, EventCommon::RewardData reward);
    Routine open();

public:
    void Setup(CSDEF::REWARD::BOX box, float barRate, const StrongBoxes::Drawn* reward);      // without one it never opens
    void StartEffect();
};

class EPRewardLotteryBaseObj : public Component, public TouchEx::ILongTouchMessage {
    COMPONENT(EPRewardLotteryBaseObj, Component)

    Ref<Text> _winEp, _maxEp;
    Ref<Slider> _barSlider;
    Ref<Object> _barContent, _rewardBase, _okButton;
    Ref<Object> _noReward;                         // says so, in the place of the list
    Ref<ScrollView> _rewardList;
    Ref<EPRewardLotteryStrongBox> _boxTemplate;
    Ref<EPRewardItem> _rewardTemplate;

    StrongBoxes::Result _data;
    std::vector<Ref<EPRewardLotteryStrongBox>> _boxes;
    Counted _looking;
    bool _isComplete = false, _isEndScene = false;

    Routine epProc();
    void addRewardList(const StrongBoxes::Drawn& reward);
    void setInteractable(bool on);
    Routine dispCardDetailProc(Qm::WorkData::Common::CardWork card);

public:
    void Setup(StrongBoxes::Result data);
    Routine Play();
    void OnOkButton();                             // and the back key: on, once all has been seen
    void OnLongTouched(Ref<Object> sender) override;
};
