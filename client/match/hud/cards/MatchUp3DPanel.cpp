// Who is up against whom: the card of the player on the ball, and of whoever goes for it. A skill brings its player's card,
// too, and the one that was there comes back afterwards.
#include "client/match/MatchResume.h"
#include "client/match/hud/ObjectPanel.h"
#include "client/match/hud/cards/DuelCard.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/Pitch.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/match/presentation/effects/MatchSkillMan.h"

namespace match::panel {

// Keeps two halves, each with a card for the duel, a card for a skill and a pool of spawned cards.
// Entries and skills are noted in pending and _skill, and OnUpdate turns them into cards, entries
// first. Leaving and removal act at once, but a leaving card still counts as shown until its
// PlayerID is cleared.
class MatchPanelMatchUp3DComponent : public Component {
    COMPONENT(MatchPanelMatchUp3DComponent, Component)

public:
    struct Half {                                      // of the display: ours, theirs
        std::shared_ptr<Blueprint> CardBlueprint;
        Ref<Object> CardAnchor, SkillCardAnchor;
        RECORD(CardBlueprint, CardAnchor, SkillCardAnchor)
    };
    void ClearCards();

private:
    using Card = Ref<MatchPanelMatchUp3DCardComponent>;
    struct Shown {                                     // handlers only note what happened: cards change once a frame
        Card card, skillCard;
        // Set from leave until the next entry. Such a card takes no skill any more, and its player
        // isn't brought back after one.
        bool isLeaving = false;
        PlayerID pending;                              // his card comes as soon as there is room
        std::vector<Card> all;                         // also those to be used again
    };
    // points is filled in when they arrive before the card does; 0 means that there are none to
    // show.
    struct Skill { PlayerID player; SkillID skill; std::vector<SenseID> senses; int points = 0; };

    std::vector<Half> Halves;

    void OnCreated() override;
    void OnUpdate() override;
    void removeCards();
    void leave(PlayerID player);
    void invoke(const Skill& skill);
    void showPoints(PlayerID player, int points);
    Card take(std::size_t index, Ref<Object> anchor);
    // The comparison turns into an index: 0 for our side, 1 for the other, the order in which
    // Halves must be set up, too.
    static std::size_t indexOf(PlayerID player) { return player.Side != TeamTargetEx::GetSide(defines::TeamTarget::Our); }
    static bool isShown(Card card) { return card && card->PlayerID.IsValid(); }

    std::array<Shown, 2> _shown;
    std::optional<Skill> _skill;
    bool _withEffects = true, _hasLastSkillSenses = false;
};

STORED(MatchPanelMatchUp3DComponent, Halves)

void MatchPanelMatchUp3DComponent::OnCreated() {
    const auto hub = MatchEventMan::GetInstance();
    // There is one place to wait in each half, so a later player replaces one who hasn't got his
    // card yet.
    hub->OnMatchUpEnterPlayer.Add({this, [this](PlayerID player) {
        auto& shown = _shown[indexOf(player)];
        if (!isShown(shown.card) || shown.card->PlayerID != player) shown.pending = player;
    }});
    hub->OnMatchUpLeavePlayer.Add({this, &MatchPanelMatchUp3DComponent::leave});
    hub->OnMatchUpFinished.Add({this, [this](PlayerID, PlayerID loser) {
        leave(loser);
        if (!MatchResume::IsResuming()) sound::MatchSoundMan::PlaySE("se_sm_matchup_01");
    }});
    hub->OnMatchUpReset.Add({this, &MatchPanelMatchUp3DComponent::removeCards});
    hub->OnMatchUpEffectEnableChanged.Add({this, [this](bool on) {
        _withEffects = on;
        for (auto& shown : _shown) for (const auto card : shown.all) if (isShown(card)) card->SetEffects(on);
    }});
    // Holds one skill until the next frame; another one invoked before that takes its place.
    hub->OnSkillInvoked.Add({this, [this](PlayerID player, SkillID skill, const std::vector<SenseID>& senses) {
        _skill = {player, skill, senses};
        // Kept apart from _skill, which OnUpdate empties, because points may still come after the
        // card has been shown.
        _hasLastSkillSenses = !senses.empty();
    }});
    hub->OnSkillFinished.Add({this, [this](PlayerID player) {
        skill::MatchSkillMan::EndSkill(player);
        // A skill that ends before OnUpdate has run gets no card.
        if (_skill && _skill->player == player) _skill.reset();
    }});
    hub->OnExcitementPointGet.Add({this, [this](PlayerID player, int point, int, CSDEF::MATCH::EP_KIND kind) {
        if (kind != CSDEF::MATCH::EP_KIND::SKILL || !_hasLastSkillSenses) return;
        if (_skill && _skill->player == player) _skill->points = point;    // his card comes with the next frame
        else showPoints(player, point);
    }});
}

// The player merely chooses the half: whoever waits there is dropped, and the card shown there
// leaves.
void MatchPanelMatchUp3DComponent::leave(PlayerID player) {
    auto& shown = _shown[indexOf(player)];
    shown.pending = {};
    if (!isShown(shown.card)) return;
    shown.isLeaving = true;
    shown.card->LeaveMatchUp();
}

// Beyond removing the cards this ends the skills that MatchSkillMan still runs, which a mere reset
// of the duel doesn't.
void MatchPanelMatchUp3DComponent::ClearCards() {
    removeCards();
    skill::MatchSkillMan::EndAllSkills();
}

// Removed cards are hidden and lose their PlayerID but stay in the pool, where take finds them
// again.
void MatchPanelMatchUp3DComponent::removeCards() {
    for (auto& shown : _shown) {
        for (const auto card : shown.all) if (isShown(card)) card->Remove();
        shown.pending = {};
    }
    _skill.reset();
}

void MatchPanelMatchUp3DComponent::OnUpdate() {
    for (std::size_t i = 0; i < 2; ++i) {
        auto& shown = _shown[i];
        // Room means that neither card of this half is shown, so a newcomer waits for a leaving
        // card and for a skill card to go.
        if (!shown.pending.IsValid() || isShown(shown.card) || isShown(shown.skillCard)) continue;
        shown.card = take(i, Halves.at(i).CardAnchor);
        shown.isLeaving = false;
        shown.card->EntryMatchUp(std::exchange(shown.pending, {}), _withEffects);
    }
    // Emptied before use, so that a skill is shown once and one noted meanwhile waits for the next
    // frame.
    const auto skill = std::exchange(_skill, {});
    if (!skill) return;
    invoke(*skill);
    if (skill->points) showPoints(skill->player, skill->points);
}

void MatchPanelMatchUp3DComponent::showPoints(PlayerID player, int points) {
    // The search goes through the whole pool because the player may be on the duel's card or on
    // the skill card.
    for (const auto card : _shown[indexOf(player)].all) if (card && card->PlayerID == player) card->ShowPoints(points);
}

// Plays the skill on the player's own card if that is up and not leaving; otherwise a skill card
// takes the place of the duel's card. If A is up and B of the same side uses a skill, A's card is
// removed, A becomes pending, and OnUpdate brings him back once B's card has gone.
void MatchPanelMatchUp3DComponent::invoke(const Skill& skill) {
    const std::size_t index = indexOf(skill.player);
    auto& shown = _shown[index];
    if (isShown(shown.skillCard)) {
        skill::MatchSkillMan::EndSkill(shown.skillCard->PlayerID);
        shown.skillCard->Remove();
    }
    if (isShown(shown.card) && !shown.isLeaving && shown.card->PlayerID == skill.player) return shown.card->InvokeSkill(skill.skill, skill.senses);
    shown.skillCard = take(index, Halves.at(index).SkillCardAnchor);
    shown.skillCard->InvokeSkillDirect(skill.player, skill.skill, skill.senses, _withEffects);
    if (!isShown(shown.card)) return;
    // If it's the same player, whose card was just leaving, his new skill has already been started
    // above, and ending it here would stop it.
    if (shown.card->PlayerID != skill.player) skill::MatchSkillMan::EndSkill(shown.card->PlayerID);
    // Somebody who already waits goes before the one pushed out. The PlayerID must be read before
    // Remove clears it.
    if (!shown.pending.IsValid() && !shown.isLeaving) shown.pending = shown.card->PlayerID;    // he comes back
    shown.card->Remove();
}

MatchPanelMatchUp3DComponent::Card MatchPanelMatchUp3DComponent::take(std::size_t index, Ref<Object> anchor) {
    sound::MatchSoundMan::PlaySE("se_sm_card_display_01");
    auto& shown = _shown[index];
    // If a freed card were left in both places and then filled, both would count as shown, and
    // invoke would remove the skill card that it had just brought.
    for (Card* each : {&shown.card, &shown.skillCard}) if (!isShown(*each)) *each = {};    // it may come again as the other one
    const auto free = std::ranges::find_if(shown.all, [](Card card) { return card && !isShown(card); });
    // A new card is spawned if none is free, so the pool grows to the largest number needed at one
    // time.
    if (free == shown.all.end()) return shown.all.emplace_back(Spawn(*Halves.at(index).CardBlueprint, anchor)->Get<MatchPanelMatchUp3DCardComponent>());
    (*free)->Owner()->SetParent(anchor, Keep::LOCAL);
    return *free;
}

namespace {

struct MatchPanelMatchUp3DConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };

class MatchUp3DPanel : public PartPanel<MatchPanelMatchUp3DComponent> {
public:
    explicit MatchUp3DPanel(const MatchPanelMatchUp3DConfig& config) : PartPanel(config, PanelLayer::MatchUpPanel) {}
    void OnBeforeDisable() override { if (_panel) _panel->Get<MatchPanelMatchUp3DComponent>()->ClearCards(); }
};

// Its initialiser registers the panel together with its config, so no other code here has to call
// AddPanel.
const bool KNOWN = AddPanel<MatchPanelMatchUp3DConfig, MatchUp3DPanel>();

}    // namespace

}    // namespace match::panel
