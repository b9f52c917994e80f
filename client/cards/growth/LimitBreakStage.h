// The show after a card has broken its limit. The card is as it is by then: whatever doesn't load is left out, and a tap skips
// ahead within a scene.
#pragma once

#include "client/Client.h"
#include "client/sound/Sound.h"
#include "engine/ui/Pointer.h"
#include "engine/vanim/Vanim.h"

class CardVoices;
class WindowAction;
namespace engine { class Image; class Text; }

// What a sense does, in a window over the show.
class CardListSensePopup : public Component {
    COMPONENT(CardListSensePopup, Component)

    Ref<WindowAction> _windowAction;
    Ref<Text> _nameText, _explainText;
    Ref<Image> _rankIcon;

    void OnCreated() override;

public:
    void Open(std::uint32_t senseId);              // none, and unknown ones, open nothing
    void Close();
    bool IsActive() const;
};

struct LimitBreakShow {
    std::uint32_t baseCardId = 0;
    bool isBaseKira = false;
    std::uint32_t trainerCardId = 0;               // the material: a card, an item in a card's place, items, or rare points
    bool isTrainerKira = false;
    std::uint32_t gloryItemId = 0;
    std::vector<std::uint32_t> itemIds;
    std::uint32_t trainerRarity = 0;               // of what stands for a card without being one

    bool isGaugeFilled = false;                    // by a card: how often isn't told

    std::uint32_t lbBefore = 0, lbAfter = 0;
    float gaugeFrom = 0, gaugeTo = 0;              // in percent
    std::uint32_t knackAddCnt = 0;                 // before
    std::uint32_t newKnackId = 0;                  // 0: none

    Qm::SoundManager::BGM_TYPE musicAfter = Qm::SoundManager::BGM_TYPE::EditMode;
};

class LimitBreakStage : public Component, public PointerClickHandler {
    COMPONENT(LimitBreakStage, Component)

public:
    enum class LB_SCENE { None, Start, LimitBreak, UnlockBonus, Roulette, SenseDisp, StartPt, LimitBreakPt };

    Routine Play(LimitBreakShow show);

private:
    Ref<Object> _vanimMask, _vanimRoot;
    Ref<CardListSensePopup> _sensePopup;
    Ref<CardVoices> _voices;

    Ref<Vanim> _vanim;
    LimitBreakShow _show;
    std::uint32_t _bonusSenseId = 0;               // that this show unlocks or comes nearer to
    LB_SCENE _scene{};
    bool _skipEnable = false, _skipped = false, _hasEnded = false;
    int _flashSe = 0, _energySe = 0, _gaugeSe = 0;
    double _gaugeStart = 0;

    bool fillsGauge() const { return _show.lbAfter == _show.lbBefore && _show.gaugeTo > _show.gaugeFrom; }
    Routine loadPictures(std::size_t roulettes, std::vector<std::vector<std::uint32_t>> senses);
    void setLabels(std::size_t roulettes);
    void onEvent(Ref<Vanim> vanim, const std::string& event);
    void enter(LB_SCENE scene);
    void moveGauge();
    void playSenseVoice();

    // Not a button's: the screen takes no input meanwhile.
    void OnPointerClick(const PointerEvent&) override { OnLimitBreakSkipTouched(); }
    void OnLimitBreakSkipTouched();
};
