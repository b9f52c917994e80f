// Names that float over the players, and a mark for the one that the player of this phone is.
#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/sound/Sound.h"

namespace match::panel {

using LabelType = CSDEF::MATCH3D::PLAYER_LABEL_TYPE;
using defines::TeamTarget;

// Spawns one label for each player found at the start, then places, hides and orders them in every
// late update.
class MatchPanelPlayerLabelComponent : public Component {
    COMPONENT(MatchPanelPlayerLabelComponent, Component)

public:
    struct Labels {                                    // by what the match shows; the last one has both
        std::shared_ptr<Blueprint> TeamName, PlayerName, Both;
        RECORD(TeamName, PlayerName, Both)
    };

private:
    float Height = 2;                                  // metres over the grass
    Labels Our, Their;

    void OnStart() override;
    void OnLateUpdate() override;

    // What belongs together for one player; depth is written anew in every late update and is what
    // the list is sorted by.
    struct Label {
        Ref<Object> player, object;
        float depth = 0;                               // from the camera
    };
    std::vector<Label> _labels;                        // the farthest first: nearer ones cover them
    bool _isShootout = false;
};
STORED(MatchPanelPlayerLabelComponent, Height, Our, Their)

void MatchPanelPlayerLabelComponent::OnStart() {
    MatchEventMan::GetInstance()->OnPenaltyShootoutStarted.Add({this, [this] { _isShootout = true; }});
    const auto& match = MatchCommon::Common();
    // Without config or statistics _labels stays empty, and OnLateUpdate has nothing to do.
    if (!match.Config || !match.Stats) return;
    const auto type = LabelType(match.Config->GetInt(0, "match/panel/PlayerLabel/LabelType"));
    auto& binder = MatchPanelMan::Binder();
    binder.ResetAllTarget();
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i) {
        const PlayerID id = PlayerID::OfIndex(i);
        const auto player = match.Stats->FindPlayer(id);
        const auto& labels = id.Side == TeamTargetEx::GetSide(TeamTarget::Our) ? Our : Their;
        using enum LabelType;
        // The nullptr branch makes this expression a temporary shared_ptr, which the reference
        // keeps alive until the end of the round. Any type not named here gives no label.
        const auto& blueprint = type == PLAYER_NAME ? labels.PlayerName : type == PLAYER_NAME_AND_TEAM_NAME ? labels.Both :
                                type == TEAM_NAME || type == SHORT_TEAM_NAME ? labels.TeamName : nullptr;
        if (!player || !blueprint) continue;
        const auto label = Spawn(*blueprint, Owner());
        // The targets are replaced in each round, so BindValue has to come before the next
        // player's are set.
        binder.SetTargetTeam(id.Side);
        binder.SetTargetPlayer(id);
        binder.BindValue(label);
        _labels.push_back({player, label});
    }
}

// In a shoot-out those who wait stand in a row, shoulder to shoulder: their names would cover one another.
void MatchPanelPlayerLabelComponent::OnLateUpdate() {
    constexpr float WAITING = 15;                      // metres from the halfway line
    for (auto& [player, label, depth] : _labels) {
        const bool isThere = player && player->IsActive();
        const Vec3 at = isThere ? player->Place().WorldPosition() : Vec3();
        // While a shoot-out is on, a player at x = -8 loses the name, and one at x = 40 keeps it.
        const bool isNamed = isThere && !(_isShootout && std::abs(at.x) < WAITING);
        // A label that shouldn't be seen gets a depth of 0, so the test below hides it just like
        // one behind the camera.
        const Vec3 place = isNamed ? MatchPanelMan::WorldToUIScreenPoint(at + Vec3(0, Height)) : Vec3();
        // depth refers to the entry in _labels, so this is also what the sort sees.
        depth = place.z;
        label->SetActive(depth > 0);                   // it's before the camera
        if (depth > 0) label->Place().SetPosition(Vec2(place));
    }
    // Spares the reordering in frames where nobody has passed anybody. Hidden labels share the
    // depth 0, and equal depths count as sorted.
    if (std::ranges::is_sorted(_labels, std::greater(), &Label::depth)) return;
    std::ranges::sort(_labels, std::greater(), &Label::depth);
    // Each goes to the end in turn, so the nearest finishes last and on top: depths of 30, 12 and
    // 20 end up as 30, 20, 12.
    for (auto& each : _labels) each.object->SetAsLast();
}

// On labels that have both names: one of them is seen.
class MatchPanelPlayerLabelChangerComponent : public Component {
    COMPONENT(MatchPanelPlayerLabelChangerComponent, Component)

    Ref<Object> TeamNameLabel, PlayerNameLabel;

    void OnCreated() override {
        // Has to agree with the first _type of the button below, or the first tap would change
        // nothing.
        show(LabelType::TEAM_NAME);
        MatchEventMan::GetInstance()->OnPlayerLabelSwitched.Add({this, &MatchPanelPlayerLabelChangerComponent::show});
    }
    void show(LabelType type) {
        // Other types leave the label as it is; otherwise both names would be hidden.
        if (type != LabelType::TEAM_NAME && type != LabelType::PLAYER_NAME) return;
        TeamNameLabel->SetActive(type == LabelType::TEAM_NAME);
        PlayerNameLabel->SetActive(type == LabelType::PLAYER_NAME);
    }
};
STORED(MatchPanelPlayerLabelChangerComponent, TeamNameLabel, PlayerNameLabel)

// On the button that switches all of them.
class MatchPanelPlayerLabelCtrlComponent : public Component {
    COMPONENT(MatchPanelPlayerLabelCtrlComponent, Component)

    void OnClick() {
        Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
        // The button keeps the state, and the labels merely follow the event, so all of them
        // change together.
        _type = _type == LabelType::TEAM_NAME ? LabelType::PLAYER_NAME : LabelType::TEAM_NAME;
        MatchEventMan::GetInstance()->InvokePlayerLabelSwitched(_type);
    }

    LabelType _type = LabelType::TEAM_NAME;
};
STORED(MatchPanelPlayerLabelCtrlComponent)
HANDLERS(MatchPanelPlayerLabelCtrlComponent, OnClick)

// ---- The player's own ------------------------------------------------------------------------------------------------

// Its arrow points to the goal that its team attacks.
class MatchPanelPlayerCursorComponent : public Component {
    COMPONENT(MatchPanelPlayerCursorComponent, Component)

    Ref<Object> Arrow;
    TeamTarget TargetTeam = TeamTarget::Our;

    // Done in every update, as the direction to the goal changes while the player runs. The side
    // is looked up anew too, so the arrow follows the team if its side changes.
    void OnUpdate() override { Arrow->Place().LookAt(SideEx::OffenseDir(TeamTargetEx::GetSide(TargetTeam)) * GOAL_LINE); }
};
STORED(MatchPanelPlayerCursorComponent, Arrow, TargetTeam)

namespace {

struct MatchPanelPlayerCursorConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> Cursor;
    RECORD_ON(MatchPanelConfig, Cursor)
};

class PlayerCursorPanel : public ObjectPanel {
public:
    explicit PlayerCursorPanel(const MatchPanelPlayerCursorConfig& config) {
        const auto& match = MatchCommon::Common();
        const PlayerID mine = match.Data->MyAccountData().PlayerID;
        // Somebody without a place in the match has no valid id, and so no cursor.
        const auto player = mine.IsValid() ? match.Stats->FindPlayer(mine) : nullptr;
        // Leaves the panel without an object and not enabled.
        if (!player || !config.Cursor) return;
        _panel = MatchPanelMan::AddToPlayer(*config.Cursor, player);
        SetEnable(true);
    }
};

// Registers the panel for its config as the program starts.
const bool KNOWN = AddPanel<MatchPanelPlayerCursorConfig, PlayerCursorPanel>();

}    // namespace

}    // namespace match::panel
