// A small map of the pitch with all players and the ball. Our team always attacks upwards.
#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/sound/Sound.h"

namespace match::panel {

namespace {

struct MatchPanelRadarConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> FieldPanel, OurTeamPlayerMarker, TheirTeamPlayerMarker, MyPlayerMarker, BallMarker;
    RECORD_ON(MatchPanelConfig, FieldPanel, OurTeamPlayerMarker, TheirTeamPlayerMarker, MyPlayerMarker, BallMarker)
};

// The constructor makes the field, a marker for each player found and one for the ball, and keeps
// them as pairs of what is followed and its marker. UpdateDelta then walks those pairs alike, so
// the ball needs no case of its own. Once a shoot-out starts the object is removed while the panel
// itself may live on, which is why the methods check _panel.
class RadarPanel : public ObjectPanel {
public:
    explicit RadarPanel(const MatchPanelRadarConfig& config) {
        MatchPanelMan::Binder().ResetAllTarget();
        show(config.FieldPanel, PanelLayer::Radar);
        // A layout without a "_Field" object uses the whole panel as the pitch.
        auto field = _panel->FindBelow("_Field");
        if (!field) field = _panel;
        const Vec2 size = field->Place().Size();
        // The lines are measured from the middle of the pitch, so twice their distance is its full
        // width or length. On a map 200 wide, a player on the side line ends up 100 from the
        // middle. The minus works together with the direction in UpdateDelta.
        _scale = {size.x / (2 * SIDE_LINE), -size.y / (2 * GOAL_LINE)};

        const auto& match = MatchCommon::Common();
        const auto theirs = TeamTargetEx::GetSide(defines::TeamTarget::Their);
        // Without a configuration, my own marker is on.
        const bool marksMine = !match.Config || match.Config->GetBool(true, "match/panel/Rader/EnableMyPlayerMarker");
        const PlayerID mine = match.Data ? match.Data->MyAccountData().PlayerID : PlayerID();
        for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i) {
            const PlayerID id = PlayerID::OfIndex(i);
            const auto player = match.Stats->FindPlayer(id);
            // An index without a player gets no marker, so the list can be shorter than two full
            // teams.
            if (!player) continue;
            const auto marker = make(id.Side == theirs ? config.TheirTeamPlayerMarker : id == mine && marksMine ? config.MyPlayerMarker : config.OurTeamPlayerMarker);
            marker->SetParent(field, Keep::LOCAL);
            if (id == mine) _mine = marker;
            _markers.emplace_back(player, marker);
        }
        // Moved behind its siblings in order, so that the other players' markers don't cover it.
        if (_mine) _mine->SetAsLast();
        const auto ball = make(config.BallMarker);
        ball->SetParent(_panel, Keep::LOCAL);
        // If no ball is found, the pair holds an empty reference and UpdateDelta keeps its marker
        // hidden.
        _markers.emplace_back(match.Stats->FindNamedObject("ball"), ball);

        _heard = MatchEventMan::GetInstance()->OnPenaltyShootoutStarted.Listen([this] { SetEnable(false); remove(); });
        SetEnable(true);
    }

    void SetEnable(bool on) override {
        // The object follows the switch, as a panel that is off would otherwise leave a frozen map
        // on the display.
        IPanel::SetEnable(on);
        if (_panel) _panel->SetActive(on);
    }

    void UpdateDelta(float) override {
        if (!_panel) return;
        // Turns the pitch by half if needed, so that our attack points up. If we attack towards
        // positive x, way is -1: a player at x = GOAL_LINE becomes -GOAL_LINE, and the negative y
        // scale puts him at the top edge. If we attack the other way, way is 1 and x = -GOAL_LINE
        // gives the same edge.
        const float way = -SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our)).x;
        for (auto& [player, marker] : _markers) {
            const bool isThere = player && player->IsActive();
            marker->SetActive(isThere);
            if (!isThere) continue;
            const Vec3 place = player->Place().WorldPosition() * way;    // a ball in the stands is at the edge
            // The axes change places: the world's z runs across the map and its x runs along it.
            marker->Place().SetPosition({std::clamp(place.z, -SIDE_LINE, SIDE_LINE) * _scale.x,
                                         std::clamp(place.x, -GOAL_LINE, GOAL_LINE) * _scale.y});
        }
    }

private:
    Ref<Object> _mine;
    Vec2 _scale;
    std::vector<std::pair<Ref<Object>, Ref<Object>>> _markers;    // what it follows, and itself
    HubEvent<>::Hold _heard;
};

const bool KNOWN = AddPanel<MatchPanelRadarConfig, RadarPanel>();

}    // namespace

// A tap on the map hides it, and leaves a button in its place that brings it back.
class MatchPanelRadarSwitchComponent : public Component {
    COMPONENT(MatchPanelRadarSwitchComponent, Component)

    Ref<Object> Map, Sign;                             // what is tapped while it's seen, and while it isn't

    void OnCreated() override {
        // Matches _disp, which starts as true: the map can be tapped and the sign is hidden.
        Sign->SetActive(false);
        const auto hub = MatchEventMan::GetInstance();
        // The map removes itself at the same event, so the button would have nothing left to bring
        // back.
        hub->OnPenaltyShootoutStarted.Add({this, [this] { Destroy(Owner()); }});
        // All layers come back after a scene.
        hub->OnHUDVisibleChanged.Add({this, [this](bool visible) { if (visible) MatchPanelMan::SetVisible(PanelLayer::Radar, _disp); }});
    }
    void OnClick() {
        Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
        _disp = !_disp;
        Map->SetActive(_disp);
        Sign->SetActive(!_disp);
        // The whole layer is hidden, not the panel, so the map's own state stays untouched.
        MatchPanelMan::SetVisible(PanelLayer::Radar, _disp);
    }

    // Remembers the player's choice across scenes: a map hidden by a tap is hidden again when the
    // display returns.
    bool _disp = true;
};
STORED(MatchPanelRadarSwitchComponent, Map, Sign)
HANDLERS(MatchPanelRadarSwitchComponent, OnClick)

}    // namespace match::panel
