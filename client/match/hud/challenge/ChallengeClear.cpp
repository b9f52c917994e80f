// Tags that fly in as somebody has done a challenge: ours at one side, the other team's at the other. Two of them may be
// on their way at each side, and further ones wait.
#include "client/match/MatchResume.h"
#include "client/match/hud/ObjectPanel.h"
#include "client/match/hud/challenge/Seals.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/Pitch.h"
#include "engine/anim/Animator.h"

#include <deque>

namespace match::panel {

using defines::Side, defines::TeamTarget;

// One tag. It doesn't count its own time: the panel below calls UpdateDelta on it and asks
// IsAnimation before it picks a tag.
class MatchPanelChallengeClearAnimationTagComponenet : public Component {
    COMPONENT(MatchPanelChallengeClearAnimationTagComponenet, Component)

    Ref<Object> TagRival;                              // it was the other team's challenge
    ChallengeReward _reward;
    std::vector<SealDesign> _seals;

    // Goes on falling below zero after the animation, so only its sign means anything.
    float _left = 0;                                   // seconds

public:
    bool IsAnimation() const { return _left > 0; }
    void UpdateDelta(float deltaTime) { _left -= deltaTime; }
    void PlayAnimation(Side owner, ChallengeID id) {
        _left = 3.5f;
        ShowSeal(_seals, id);
        _reward.Show(owner);
        // Depends on whose challenge it was, not on who did it. The panel has already chosen the
        // side of the screen by the player.
        TagRival->SetActive(owner != TeamTargetEx::GetSide(TeamTarget::Our));
        Owner()->Get<Animator>()->SetTrigger("Play");
    }
};
STORED(MatchPanelChallengeClearAnimationTagComponenet, TagRival, _reward, _seals)

class MatchPanelChallengeClearAnimationPanelComponent : public Component {
    COMPONENT(MatchPanelChallengeClearAnimationPanelComponent, Component)

    std::vector<Ref<MatchPanelChallengeClearAnimationTagComponenet>> TagUser, TagRival;

    void OnCreated() override {
        // Leaves before it subscribes, so a match without challenges never fills the queues.
        if (!HasChallenges()) return Destroy(Owner());
        MatchEventMan::GetInstance()->OnChallengeCompleted.Add({this, [this](PlayerID player, Side owner, int id) {
            // The comparison picks the queue: false is 0 for a player of ours, true is 1 for one
            // of theirs. The owner goes along for the tag. What is reported while a match is being
            // resumed isn't shown.
            if (!MatchResume::IsResuming()) _waiting[player.Side != TeamTargetEx::GetSide(TeamTarget::Our)].push_back({owner, ChallengeID(id)});
        }});
    }

    struct Completed { Side owner; ChallengeID id; };
    std::array<std::deque<Completed>, 2> _waiting;     // ours, theirs
    float _timer = 0;

public:
    void UpdateDelta(float deltaTime) {
        // Comes before the returns below, since running tags must count down even when nothing
        // waits.
        for (auto* tags : {&TagUser, &TagRival}) for (const auto tag : *tags) tag->UpdateDelta(deltaTime);
        if (_waiting[0].empty() && _waiting[1].empty()) return;
        // The timer runs only while something waits, so even a single entry is held back for a
        // moment. With frames of 0.04 seconds it starts at the fourth, at 0.16.
        if ((_timer += deltaTime) <= DELAY) return;
        _timer = 0;
        for (std::size_t i = 0; i < 2; ++i) {
            const auto& tags = i ? TagRival : TagUser;
            // Each round takes at most one entry from each side. A side without tags keeps its
            // entries, and the check also keeps tags[0] and back() valid below.
            if (_waiting[i].empty() || tags.empty()) continue;
            const auto next = _waiting[i].front();
            _waiting[i].pop_front();
            (tags[0]->IsAnimation() ? tags.back() : tags[0])->PlayAnimation(next.owner, next.id);
        }
    }

private:
    static constexpr float DELAY = 0.15f;
};
STORED(MatchPanelChallengeClearAnimationPanelComponent, TagUser, TagRival)

namespace {

struct MatchPanelChallengeClearAnimationConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };

class ChallengeClearAnimationPanel : public PartPanel<MatchPanelChallengeClearAnimationPanelComponent> {
public:
    explicit ChallengeClearAnimationPanel(const MatchPanelChallengeClearAnimationConfig& config) : PartPanel(config, PanelLayer::ChallengeClearAnimation) {}
    void UpdateDelta(float deltaTime) override {
        // While the panel is inactive neither the tags' time nor the delay between them moves on.
        if (_panel && _panel->IsActive()) _panel->Get<MatchPanelChallengeClearAnimationPanelComponent>()->UpdateDelta(deltaTime);
    }
};

const bool KNOWN = AddPanel<MatchPanelChallengeClearAnimationConfig, ChallengeClearAnimationPanel>();

}    // namespace

}    // namespace match::panel
