// A small map of the pitch with all players and the ball. Our team always attacks upwards.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "engine/asset/Blueprint.h"

namespace match::panel {

namespace {

struct MatchPanelRadarConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> FieldPanel, OurTeamPlayerMarker, TheirTeamPlayerMarker, MyPlayerMarker, BallMarker;
    RECORD_ON(MatchPanelConfig, FieldPanel, OurTeamPlayerMarker, TheirTeamPlayerMarker, MyPlayerMarker, BallMarker)
};

constexpr float PITCH_LENGTH = 105.26f, PITCH_WIDTH = 68.1f;    // metres

class RadarPanel : public IPanel {
public:
    explicit RadarPanel(const MatchPanelRadarConfig& config) : _panel(spawn(config.FieldPanel)) {
        auto field = _panel->FindBelow("_Field");
        if (!field) field = _panel;
        const Vec2 size = field->Place().Size();
        _scale = {size.x / PITCH_WIDTH, -size.y / PITCH_LENGTH};

        const auto theirs = TeamTargetEx::GetSide(defines::TeamTarget::Their);
        const bool marksMine = !Source.Config || Source.Config->GetBool(true, "match/panel/Rader/EnableMyPlayerMarker");
        for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i) {
            const PlayerID id = PlayerID::OfIndex(i);
            const auto player = Source.Root ? Source.Root->FindBelow(Util::PlayerName(id)) : nullptr;
            if (!player) continue;
            const bool isMine = id == Source.MyPlayer;
            const auto marker = spawn(id.Side == theirs ? config.TheirTeamPlayerMarker : isMine && marksMine ? config.MyPlayerMarker : config.OurTeamPlayerMarker);
            marker->SetParent(field, Keep::LOCAL);
            if (isMine) _mine = marker;
            _markers.emplace_back(player, marker);
        }
        if (_mine) _mine->SetAsLast();
        const auto ball = spawn(config.BallMarker);
        ball->SetParent(_panel, Keep::LOCAL);
        if (Source.Root) _markers.emplace_back(Source.Root->FindBelow("ball"), ball);

        MatchPanelMan::AddUI(PanelLayer::Radar, _panel);
        _heard = MatchEventMan::GetInstance()->OnPenaltyShootoutStarted.Listen([this] { SetEnable(false); remove(); });
        SetEnable(true);
    }
    ~RadarPanel() override { remove(); }

    void SetEnable(bool on) override {
        IPanel::SetEnable(on);
        if (_panel) _panel->SetActive(on);
    }

    void UpdateDelta(float) override {
        if (!_panel) return;
        const float way = -SideEx::OffenseDir(TeamTargetEx::GetSide(defines::TeamTarget::Our)).x;
        for (auto& [player, marker] : _markers) {
            const bool isThere = player && player->IsActive();
            marker->SetActive(isThere);
            if (!isThere) continue;
            const Vec3 place = player->Place().WorldPosition() * way;
            marker->Place().SetPosition({place.z * _scale.x, place.x * _scale.y});
        }
    }

private:
    static Ref<Object> spawn(const std::shared_ptr<Blueprint>& blueprint) {
        const auto object = Spawn(*blueprint);
        MatchPanelMan::Binder().ResetAllTarget();
        MatchPanelMan::Binder().BindValue(object);
        return object;
    }
    void remove() { if (_panel) Destroy(std::exchange(_panel, {})); }

    Ref<Object> _panel, _mine;
    Vec2 _scale;
    std::vector<std::pair<Ref<Object>, Ref<Object>>> _markers;    // what it follows, and itself
    HubEvent<>::Hold _heard;
};

const bool KNOWN = AddPanel<MatchPanelRadarConfig, RadarPanel>();

}    // namespace

}    // namespace match::panel
