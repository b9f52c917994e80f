// A rank on turning wheels: the plate comes in from the right, and its wheels stop one after the other, the last digit first.
//
//     co_await _rankPlate->Play(rank, _skip);            // a tap shows it at once
#pragma once

#include "client/modes/common/TapToSkip.h"

namespace engine { class ParticleSystem; class Text; }
class ImageSelecter;
class TweenManager;

class JDRankDrumNum : public Component {
    COMPONENT(JDRankDrumNum, Component)

    Ref<Text> _numValueText;
    Ref<ImageSelecter> _blurEffect;                    // the strip that is seen while it turns
    Ref<TweenManager> _stopTween;

    bool _isTurning = false;
    double _turned = 0;                                // seconds since the strip's last picture

    void OnUpdate() override;
    void show(bool isTurning);

public:
    void Show(int value);
    void Turn(int value);                              // which is seen once it has stopped
    Routine Stop();
};

class JDRankDrumPlateObj : public Component {
    COMPONENT(JDRankDrumPlateObj, Component)

    std::vector<Ref<JDRankDrumNum>> _nums;             // from the last digit on
    Ref<TweenManager> _flashTween;
    Ref<ParticleSystem> _hanabiParticle;

    Running _rolling;

    void setValue(std::uint32_t value, void (JDRankDrumNum::*set)(int));
    void slide(float part);
    Routine roll();

public:                                                // more than it has digits for is the most that it can show
    void Set(std::uint32_t value);                     // at once, unless it rolls
    Routine Play(std::uint32_t value, Ref<TapToSkip> skip = {});
};
