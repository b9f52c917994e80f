// A skill of the highest rank: its name, and who has it, on a band over the pitch.
#include "client/match/hud/ObjectPanel.h"
#include "client/match/hud/cards/PlayerCard.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchEventMan.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::panel {

// Listens to the match hub from its creation on and drives the band through two animator triggers,
// "Show" and "Hide".
class MatchPanelSkillCutInComponent : public Component {
    COMPONENT(MatchPanelSkillCutInComponent, Component)

    Ref<model3d::Card3DComponent> Card;
    Ref<Image> Picture;
    Ref<Text> SkillName;

    void OnCreated() override;
    void show(PlayerID player, const std::string& skill);
    void set(std::string_view trigger) { Owner()->Get<Animator>()->SetTrigger(trigger); }

    // Kept from the hub's last report, as a skill may be invoked while play is being skipped.
    bool _isSkipped = false;
};
STORED(MatchPanelSkillCutInComponent, Card, Picture, SkillName)

void MatchPanelSkillCutInComponent::OnCreated() {
    const auto hub = MatchEventMan::GetInstance();
    hub->OnSkillInvoked.Add({this, [this](PlayerID player, SkillID id, const std::vector<SenseID>&) {
        const auto skill = MatchCommon::Common().Data->GetSkillData(id);
        if (!_isSkipped && skill.Rank == CSDEF::SPSKILL::RANK::A) show(player, skill.SkillName);
    }});
    // Stores the state and tests it at once: a skip that begins hides the band, one that ends only
    // lets later skills show it again.
    hub->OnSkipStateChanged.Add({this, [this](bool skips) { if ((_isSkipped = skips)) set("Hide"); }});
    hub->OnHUDVisibleChanged.Add({this, [this](bool on) { if (!on) set("Hide"); }});
}

// A player the data doesn't know, or one without card data, gets no band. The check comes first,
// so the band isn't half filled for him.
void MatchPanelSkillCutInComponent::show(PlayerID player, const std::string& skill) {
    const auto& data = *MatchCommon::Common().Data;
    const auto card = data.IsContainData(player) ? data.GetPlayerData(player).CardData : nullptr;
    if (!card) return;
    auto& binder = MatchPanelMan::Binder();
    // The binder is shared with other panels, so their targets are dropped before this player and
    // his side are set. BindValue must come last, when both are in place.
    binder.ResetAllTarget();
    binder.SetTargetPlayer(player);
    binder.SetTargetTeam(player.Side);
    binder.BindValue(Owner());
    SetPlayerImage(Card, player);
    Picture->SetSprite(card->CutinImage);
    // With no cut-in image the picture is switched off, and the band comes with the name alone.
    Picture->SetEnabled(card->CutinImage != nullptr);
    SkillName->SetText(skill);
    set("Show");
}

namespace {

struct MatchPanelSkillCutInConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };
const bool KNOWN = AddPartPanel<MatchPanelSkillCutInConfig, MatchPanelSkillCutInComponent>(PanelLayer::CutIn);

}    // namespace

}    // namespace match::panel
