// One player's half of a duel: his card, his name and senses, and the skill that he uses.
#pragma once

#include "client/match/hud/PanelParts.h"
#include "client/match/playback/PlayerID.h"

namespace engine {
class Blueprint;
class Sprite;
}
namespace model3d { class Card3DComponent; }

namespace match::panel {

class MatchPanelMatchUp3DSenseIconComponent : public Component {
    COMPONENT(MatchPanelMatchUp3DSenseIconComponent, Component)

    Ref<Image> TypeImage;

public:
    void SetIcon(const std::shared_ptr<Sprite>& icon); // none hides it
    void InvokeSkill();                                // it flashes
};

// Points that a skill has brought. They count up on the card, and go after a while.
class MatchPanelMatchUp3DExcitementPointPointComponent : public Component {
    COMPONENT(MatchPanelMatchUp3DExcitementPointPointComponent, Component)

    float WaitTime = 1;                                // seconds

    void OnLateUpdate() override;

    float _time = 0;
};

class MatchPanelMatchUp3DCardComponent : public Component {
    COMPONENT(MatchPanelMatchUp3DCardComponent, Component)

    Ref<model3d::Card3DComponent> Card;
    std::vector<Ref<MatchPanelMatchUp3DSenseIconComponent>> Senses;
    Ref<Object> Debuff, ExcitementPointPointAnchor;
    std::shared_ptr<Blueprint> ExcitementPointPointBlueprint;
    Ref<Text> SkillName;

    void OnDisabled() override { OnDestroyCard(); }
    void OnDestroyCard();                              // of its animation's end: it may show somebody else from now on
    void fill(match::PlayerID player);
    void set(std::string_view trigger) const;

public:
    match::PlayerID PlayerID;                          // none: it's free

    void EntryMatchUp(match::PlayerID player, bool withEffects);
    void InvokeSkillDirect(match::PlayerID player, SkillID skill, const std::vector<SenseID>& senses, bool withEffects);
    void InvokeSkill(SkillID skill, const std::vector<SenseID>& senses);    // of the player who is shown
    void LeaveMatchUp() { set("Pass"); }
    void Remove() { OnDestroyCard(); }
    void SetEffects(bool on);                          // without them it's there at once
    void ShowPoints(int point) const;
};

}    // namespace match::panel
