// The panels of a scratch card: one for each reward, and one that says how often it counts.
#pragma once

#include "client/rewards/draws/ScratchDataManager.h"

namespace engine { class Font; class Image; class ParticleSystem; class Text; }
namespace UI { class Scratch; }

namespace Scratch {

class ScratchPanelBaseObj : public Component {
    COMPONENT(ScratchPanelBaseObj, Component)

    Ref<UI::Scratch> _Scratch;
    Ref<ParticleSystem> _PSNormal, _PSSpecial;         // played when it opens; either may be missing
    bool _IsEnableAnimOpen = false, _IsOpen = false;

    void OnUpdate() override;
    Routine openingEffect();

protected:
    void cover();
    virtual bool IsSpecialEffect() const { return false; }

public:
    void Open();                                       // without the player's finger
    bool IsOpen() const { return _IsOpen; }            // and what plays at its opening has ended
};

class ScratchPanelItemObj : public ScratchPanelBaseObj {
    COMPONENT(ScratchPanelItemObj, ScratchPanelBaseObj)

    Ref<Image> _ImageItem;
    Ref<Text> _TextNum;
    std::uint32_t _Id = 0;
    EventCommon::RewardData _Reward;

    bool IsSpecialEffect() const override { return DataManager::IsHighLightReward(_Id, _Reward); }

public:
    Routine SetUp(std::uint32_t cardId, EventCommon::RewardData reward);
};

class ScratchPanelTimesObj : public ScratchPanelBaseObj {
    COMPONENT(ScratchPanelTimesObj, ScratchPanelBaseObj)

    struct TimesInfo {                                 // how numbers from Start to End look
        std::shared_ptr<engine::Font> Font;
        Color Ink;
        std::uint32_t Start = 0, End = 0;
        bool IsSpecialEffect = false;
        RECORD(Font, Ink, Start, End, IsSpecialEffect)
        bool IsAdequate(std::uint32_t times) const { return Start <= times && times <= End; }
    };

    Ref<Text> _TextTimes;
    std::vector<TimesInfo> _TimesInfos;
    std::uint32_t _Times = 0;

    const TimesInfo* info() const;
    bool IsSpecialEffect() const override { return info() && info()->IsSpecialEffect; }

public:
    void SetUp(std::uint32_t times);
};

}    // namespace Scratch
