// The points of a match fill a gauge, and the boxes that stand along it open.
//
//     _gauge->Setup(StrongBoxes::ReadResult());
//     co_await _gauge->Fill({this, &XBaseObj::showReward});      // who is told the number of each reward when its turn comes
#pragma once

#include "client/modes/ep/StrongBoxes.h"

namespace engine { class Image; class Slider; class Sprite; class Text; }

class EPRewardLotteryStrongBox : public Component {
    COMPONENT(EPRewardLotteryStrongBox, Component)

    Ref<Object> _stand;                            // all but its points
    Ref<Image> _box, _effect, _item;               // a flash over it, and what comes out
    Ref<Text> _ep;
    bool _opensInFilm = false;                     // then it only goes: the film shows the rest

    std::shared_ptr<Sprite> _openSpr;

    Routine load(CSDEF::REWARD::BOX box, EventCommon::RewardData reward);
    Routine open();

public:
    void Setup(const StrongBoxes::NormaElm& norma, float barRate, const StrongBoxes::Drawn* reward);      // without one it never opens
    void StandBehind(bool isRaised);               // smaller, and every second one a little higher
    void StartEffect();
};

class EpGauge : public Component {
    COMPONENT(EpGauge, Component)

    Ref<Text> _winEp, _maxEp;
    Ref<Slider> _barSlider;
    Ref<Object> _barContent;
    Ref<EPRewardLotteryStrongBox> _boxTemplate;

    StrongBoxes::Result _data;
    std::vector<Ref<EPRewardLotteryStrongBox>> _boxes;

public:
    void Setup(StrongBoxes::Result data);
    Routine Fill(Callback<std::size_t> onReward);
    const StrongBoxes::Result& Data() const { return _data; }
};
