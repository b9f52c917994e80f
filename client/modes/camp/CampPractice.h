// A practice, from the choice of a card to what it has become: experience, a step of a skill, or a new sense. Until the coins are gone the
// player can go back, step by step.
#pragma once

#include "client/cards/growth/GrowthPlates.h"
#include "client/modes/camp/CPCardSelecterObj.h"

namespace engine { class Sprite; }
namespace Qm { struct MasterCoinStorePracticeItem; }
class CardInfoPlate;
class CardVoices;
class CPCampMenuPlateObj;
class LimitBreakStage;
class SenseSelect;

class CampPractice : public Component, public CPCardSelecterObj::IEventNotify, public SkillListItemObj::IEventNotify {
    COMPONENT(CampPractice, Component)

    Ref<CPCampMenuPlateObj> _menuPlate;            // what is practised
    Ref<Object> _cardPage, _skillPage, _sensePage;
    Ref<CardInfoPlate> _cardInfo;
    Ref<CPCardSelecterObj> _cardSelecter;
    Ref<Button> _decideButton;
    std::vector<Ref<SkillListItemObj>> _skillPlates;
    Ref<SenseSelect> _senseSelect;
    Ref<LimitBreakStage> _stage;
    Ref<CardVoices> _voices;

    enum class Choice { NONE, CARD, SKILL };
    Choice _choice{};                              // that is open
    std::optional<int> _decision;                  // the slot of a skill, or to go back
    std::uint32_t _itemId = 0;
    Counted _dialogs;
    std::shared_ptr<Sprite> _coinSprite;

    Qm::MasterCoinStorePracticeItem practice() const;
    Answer<int> decision(Choice choice);
    bool isOpen(Choice choice) const;
    void decide(Choice choice, int decision);

    void turnTo(Ref<Object> page);

    // Each returns false when it leads back to the cards.
    Answer<bool> practise();
    Answer<bool> train();
    Answer<bool> raiseSkill();
    Answer<bool> awakenSense();

    Answer<bool> hasCoins();                       // or the player is told
    Answer<bool> agrees(std::string message, std::vector<Ref<Object>> rows = {});
    Answer<bool> buy(int slot = 0);

    void OnDecideButtonClicked() { decide(Choice::CARD, 0); }
    void OnDetailButtonClicked() { OnDetailCardRequest(_cardSelecter->UserCardId()); }
    void OnSelectCardChanged(std::uint64_t userCardId) override;
    void OnDetailCardRequest(std::uint64_t userCardId) override;
    void OnExecSkillUp(Ref<SkillListItemObj> plate) override { decide(Choice::SKILL, int(plate->SpIndex())); }
    void OnExplainSkillUpMaterial(Ref<SkillListItemObj>, std::uint32_t itemId) override;
    Routine explain(std::uint32_t itemId);

public:
    Event<> Bought;

    static bool IsPossible(std::uint32_t itemId);  // other things are practised elsewhere
    Routine Run(std::uint32_t itemId, std::shared_ptr<Sprite> coinSprite);
    bool IsRunning() const { return Owner()->IsOn(); }
    bool IsBusy() const { return IsRunning() && (_choice == Choice::NONE || !_dialogs.IsFree()); }     // there is nothing to go back from
    void Back();
};
