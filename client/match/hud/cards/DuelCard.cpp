/*
 * Runs a player's card in a duel, from entering through a skill to being free again. EntryMatchUp
 * and InvokeSkillDirect switch the object on and let fill put the player's picture, texts, senses
 * and debuff on it; InvokeSkill needs the PlayerID that fill has set. A valid PlayerID means that
 * the card is taken, and OnDestroyCard clears it, whereupon the same object can be filled for
 * another player.
 */
#include "client/match/hud/cards/DuelCard.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/hud/cards/PlayerCard.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::panel {

STORED(MatchPanelMatchUp3DSenseIconComponent, TypeImage)

void MatchPanelMatchUp3DSenseIconComponent::SetIcon(const std::shared_ptr<Sprite>& icon) {
    TypeImage->SetSprite(icon);
    Owner()->SetActive(icon != nullptr);
}

void MatchPanelMatchUp3DSenseIconComponent::InvokeSkill() {
    if (const auto animator = Owner()->GetFirstBelow<Animator>()) animator->SetTrigger("SkillInvoke");
}

STORED(MatchPanelMatchUp3DExcitementPointPointComponent, WaitTime)

void MatchPanelMatchUp3DExcitementPointPointComponent::OnLateUpdate() {
    // The time starts to run once the counting is done, because && skips the addition until then;
    // WaitTime is thus the pause after the last number.
    if (Owner()->Get<MatchPanelCountUpTextComponent>()->IsCounted() && (_time += float(World::Delta())) >= WaitTime) Destroy(Owner());
}

STORED(MatchPanelMatchUp3DCardComponent, Card, Senses, Debuff, ExcitementPointPointAnchor, ExcitementPointPointBlueprint, SkillName)
HANDLERS(MatchPanelMatchUp3DCardComponent, OnDestroyCard)

void MatchPanelMatchUp3DCardComponent::set(std::string_view trigger) const { Owner()->GetFirstBelow<Animator>()->SetTrigger(trigger); }
void MatchPanelMatchUp3DCardComponent::SetEffects(bool on) { Owner()->GetFirstBelow<Animator>()->SetValue("Skip", !on); }

void MatchPanelMatchUp3DCardComponent::OnDestroyCard() {
    // PlayerID is cleared first because SetActive(false) below can come back here through
    // OnDisabled; the second call then ends at once.
    if (!std::exchange(PlayerID, {}).IsValid()) return;
    if (MatchPanelMan::IsThere()) MatchPanelMan::Binder().UnbindValue(Owner());    // a card goes after the display
    if (ExcitementPointPointAnchor) for (const auto points : ExcitementPointPointAnchor->Children()) Destroy(points);    // they were his
    Owner()->SetActive(false);
}

void MatchPanelMatchUp3DCardComponent::fill(match::PlayerID player) {
    PlayerID = player;
    SetPlayerImage(Card, player);
    auto& binder = MatchPanelMan::Binder();
    // Clears what an earlier user has left in the shared binder: a _teamOwner from a stamp would
    // otherwise replace this player's account name.
    binder.ResetAllTarget();
    binder.SetTargetPlayer(player);
    binder.BindValue(Owner());
    const auto& data = *MatchCommon::Common().Data;
    const bool isKnown = data.IsContainData(player);
    for (std::size_t i = 0; i < Senses.size(); ++i) {
        // With three icons and one sense the first gets its picture and the other two get null,
        // which hides them. For an unknown player they are all hidden.
        const bool has = isKnown && i < data.GetPlayerData(player).Senses.size();
        Senses[i]->SetIcon(has ? data.GetSenseData(data.GetPlayerData(player).Senses[i]).Image1 : nullptr);
    }
    if (Debuff) Debuff->SetActive(isKnown && data.GetPlayerData(player).IsDebuff);
}

void MatchPanelMatchUp3DCardComponent::EntryMatchUp(match::PlayerID player, bool withEffects) {
    Owner()->SetActive(true);
    fill(player);
    const auto card = MatchCommon::Common().Data->FindCardOf(player);
    // The table is asked with Exists before it is indexed, and a missing card counts as not glory.
    const bool isGlory = card && Qm::MasterData::Card.Exists(card->CardID) && Qm::MasterData::Card[card->CardID].IsGlory();    // its picture moves by itself
    SetEffects(withEffects && !isGlory);
    set("Enter");
}

void MatchPanelMatchUp3DCardComponent::InvokeSkillDirect(match::PlayerID player, SkillID skill, const std::vector<SenseID>& senses, bool withEffects) {
    Owner()->SetActive(true);
    fill(player);
    SetEffects(withEffects);
    InvokeSkill(skill, senses);
}

void MatchPanelMatchUp3DCardComponent::InvokeSkill(SkillID skill, const std::vector<SenseID>& senses) {
    const auto& data = *MatchCommon::Common().Data;
    if (SkillName) SkillName->SetText(data.GetSkillData(skill).SkillName);
    set("InvokeSkill");
    // The result is a set of bits, one for each sense icon: 5 makes icons 0 and 2 flash.
    const auto effective = skill::MatchSkillMan::StartSkill(PlayerID, skill, senses, {Card ? Card->Owner() : Ref<Object>(), MatchPanelMan::Layer(PanelLayer::CutIn)});
    for (std::size_t i = 0; i < Senses.size(); ++i) if (effective >> i & 1) Senses[i]->InvokeSkill();
}

void MatchPanelMatchUp3DCardComponent::ShowPoints(int point) const {
    if (!ExcitementPointPointBlueprint) return;
    const auto points = Spawn(*ExcitementPointPointBlueprint, ExcitementPointPointAnchor);
    points->Get<MatchPanelCountUpTextComponent>()->Point = point;
}

}    // namespace match::panel
