// A special skill, a team skill or a sense in one row: its rank, its name, and what it does if there is room for that.
#pragma once

#include "client/deck/LocalCardData.h"
#include "client/workdata/enums/Spskill.h"
#include "engine/ui/Pointer.h"

namespace engine { class Image; class Text; }

struct SkillInfo {
    CSDEF::SPSKILL::RANK rank{};
    std::string name, desc;                        // without a name there is none
    bool isLocked = false;
    bool isSuper = false;                          // it can't become better
    bool isOpen = false;                           // nothing yet, but a card may learn a sense here
    std::uint32_t senseId = 0;
    bool likesClubs = false;                       // it does more in the deck of the right club
    std::string unlocked;                          // of a card's own sense: how far it is, "3/5"
};

class SkillRow : public Component {
    COMPONENT(SkillRow, Component)

    Ref<Image> _imgIcon, _imgSense;
    Ref<Text> _txtName, _txtDescription, _txtUnlocked;
    Ref<Object> _lock, _none;                      // the second stands for what a card can't have
    Ref<Object> _club, _count;                     // the glow of what likes clubs; what the text of the unlocked stands on

    bool _isThere = false;

public:
    void Show(const SkillInfo& skill);
    bool IsThere() const { return _isThere; }
};

// Shows something while a finger is on it.
class FormationMainSenseDescription : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(FormationMainSenseDescription, Component)

    Ref<Object> _objDispTarget;

public:
    void OnPointerDown(const PointerEvent&) override { _objDispTarget->SetActive(true); }
    void OnPointerUp(const PointerEvent&) override { _objDispTarget->SetActive(false); }
};

// Those of a card as it plays in the deck; 0 means its own values. Places without one are empty.
std::array<SkillInfo, 3> SpSkillsOf(const LocalCardData::LocalCard& card, std::uint32_t deckId);
SkillInfo TeamSkillOf(const LocalCardData::LocalCard& card);
std::array<SkillInfo, 3> SensesOf(const LocalCardData::LocalCard& card, std::uint32_t deckId);
SkillInfo OwnSenseOf(const LocalCardData::LocalCard& card, std::uint32_t deckId);
SkillInfo SenseOf(std::uint32_t knackId);
