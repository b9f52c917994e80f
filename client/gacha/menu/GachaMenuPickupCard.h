// All about a featured card in one picture: the card, its club, where it can play, what it's worth and its special skills.
#pragma once

#include "client/Client.h"

#include <vector>

namespace engine { class Image; class Text; }
namespace Qm { struct MasterCard; struct MasterCardSpSkill; }

class GachaMenuPickupNameplate : public Component {
    COMPONENT(GachaMenuPickupNameplate, Component)

    Ref<Image> _bg, _emblem;
    Ref<Text> _team, _name;

public:
    Routine Setup(std::uint32_t cardMasterId);
};

// A small pitch with a light for each position, in the colour of how well the card plays there.
class GachaMenuPickupFormation : public Component {
    COMPONENT(GachaMenuPickupFormation, Component)

    Ref<Image> _CF, _ST, _LWG, _RWG, _OMF, _CMF, _LMF, _RMF, _DMF, _CB, _LSB, _RSB, _GK;

public:
    void Setup(const Qm::MasterCard& card);
};

class GachaMenuPickupStatus : public Component {
    COMPONENT(GachaMenuPickupStatus, Component)

    Ref<Text> _grade, _totalStatus, _skill1Name, _skill2Name;
    std::vector<Ref<Image>> _skill1Ranks, _skill2Ranks;

public:
    void Setup(const Qm::MasterCard& card);
    static void SetSkillData(const std::vector<Ref<Image>>& ranks, Ref<Text> name, const std::optional<Qm::MasterCardSpSkill>& skill);
};

class GachaMenuPickupCard : public Component {
    COMPONENT(GachaMenuPickupCard, Component)

    Ref<Image> _card;
    Ref<GachaMenuPickupNameplate> _namePlate;
    Ref<GachaMenuPickupFormation> _formation;
    Ref<GachaMenuPickupStatus> _status;

public:
    Routine Setup(std::uint32_t cardMasterId);         // ends when all its pictures are there
};
