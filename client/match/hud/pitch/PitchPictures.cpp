/*
 * Builds flat meshes that lie over the pitch and draws them with a material, for the offside
 * replay and for the teams' emblems. Both panels make their meshes once, when they are
 * constructed, and hand them to DrawOnPitch in every update. The offside panel also tells the
 * stage which stretch of the match to replay and how long to stop at the pass.
 */
#include "client/match/hud/pitch/PitchPictures.h"

#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/StagePanel.h"
#include "engine/model/DrawMesh.h"
#include "engine/render/Sprite.h"

namespace match::panel {

std::shared_ptr<Mesh> FlatMesh(Box area, float height) {
    MeshData data;
    // The box's y becomes the z of the mesh; height is the y of all four points.
    const auto add = [&](float x, float z, Vec2 uv) { data.points.push_back({.at = {x, height, z}, .normal = {0, 1, 0}, .uv = uv}); };
    // The picture is turned by half a circle: u and v both fall from 1 to 0 as x and z grow.
    add(area.min.x, area.min.y, {1, 1}), add(area.max.x, area.min.y, {0, 1}), add(area.max.x, area.max.y, {0, 0}), add(area.min.x, area.max.y, {1, 0});
    // The cross product of each triangle's first two edges points up, like the normals. Another
    // order would turn the face to the ground.
    data.parts.push_back({"", {0, 2, 1, 0, 3, 2}});
    return std::make_shared<Mesh>(std::move(data));
}

void DrawOnPitch(const std::shared_ptr<Mesh>& mesh, const std::shared_ptr<Material>& material, MaterialValues values) {
    const auto& match = MatchCommon::Common();
    // Without a root there's no layer to draw on, so nothing is drawn.
    if (match.RootTransform) DrawMesh(mesh, {}, material, match.RootTransform->Layer, match.Camera, std::move(values));
}

namespace {

using defines::TeamTarget;

// ---- Offside: the line, the zone behind it, and who stood there ------------------------------------------------------

struct MatchPanelOffsideLineConfig : MatchPanelConfig {
    std::shared_ptr<Material> LineMaterial, AreaMaterial;
    float ReplayTime = 2, LookAtKickerTime = 1, PanToOffsideLineTime = 1;    // seconds before the pass, and at it
    std::shared_ptr<Blueprint> Marker, Panel;
    float LineWidth = 0.2f, LineHeight = 0.03f;
    RECORD_ON(MatchPanelConfig, LineMaterial, AreaMaterial, ReplayTime, LookAtKickerTime, PanToOffsideLineTime, Marker, Panel, LineWidth, LineHeight)
};

class OffsideLinePanel : public ObjectPanel, public stage::IReplayTime, public stage::IReplayOffsideStopTime {
public:
    explicit OffsideLinePanel(const MatchPanelOffsideLineConfig& config) : _config(config) {
        const auto& stats = *MatchCommon::Common().Stats;
        // Read once, so the line stays where it was even if the statistics move on.
        const float x = stats.OffsideLineX, half = config.LineWidth / 2;
        _line = FlatMesh({{x - half, -SIDE_LINE}, {x + half, SIDE_LINE}}, config.LineHeight);
        const bool isRight = SideEx::OffenseDir(stats.OffsidePlayer.Side).x > 0;
        // The zone reaches from the line's edge to the goal that the offside player attacks. A
        // line at 30, 0.2 wide, covers 29.9 to 30.1; for an attack to the right the zone starts at
        // 30.1, otherwise it ends at 29.9. The two never overlap, which matters as they lie at the
        // same height.
        _area = FlatMesh({{isRight ? x + half : -GOAL_LINE, -SIDE_LINE}, {isRight ? GOAL_LINE : x - half, SIDE_LINE}}, config.LineHeight);
        const auto player = MatchCommon::Common().Stats->FindPlayer(stats.OffsidePlayer);
        // The line and zone are drawn even if the player isn't found.
        if (player && config.Marker) _marker = MatchPanelMan::AddToPlayer(*config.Marker, player);
        MatchPanelMan::Binder().ResetAllTarget();
        if (config.Panel) show(config.Panel, PanelLayer::OverlayedHUD);
        SetEnable(true);
    }
    // The marker hangs on the player, not on this panel, so it has to be removed here.
    ~OffsideLinePanel() override { if (_marker) Destroy(_marker); }

    // The replay ends at the pass: for a kick at 300 and 2 seconds it runs from 298 to 300.
    double ReplayStartTime() const override { return ReplayEndTime() - _config.ReplayTime; }
    double ReplayEndTime() const override { return MatchCommon::Common().Stats->OffsideKickTime; }
    // The stop has to last for both steps, the look at the kicker and the pan to the line: 2
    // seconds by default.
    double OffsideStopTime() const override { return _config.LookAtKickerTime + _config.PanToOffsideLineTime; }

    void UpdateDelta(float) override {
        DrawOnPitch(_line, _config.LineMaterial);
        DrawOnPitch(_area, _config.AreaMaterial);
    }

private:
    const MatchPanelOffsideLineConfig _config;
    std::shared_ptr<Mesh> _line, _area;
    Ref<Object> _marker;
};

// ---- The emblems of both teams, each in its half ---------------------------------------------------------------------

struct MatchPanelGhostEmblemConfig : MatchPanelConfig {
    std::shared_ptr<Material> EmblemMaterial;
    RECORD_ON(MatchPanelConfig, EmblemMaterial)
};

class GhostEmblemPanel : public IPanel {
public:
    explicit GhostEmblemPanel(const MatchPanelGhostEmblemConfig& config) : _material(config.EmblemMaterial) { SetEnable(true); }

    void UpdateDelta(float) override {
        for (std::size_t i = 0; i < 2; ++i) {
            // Our emblem takes the first mesh, at positive x, and theirs the second, at negative
            // x.
            const auto side = TeamTargetEx::GetSide(i ? TeamTarget::Their : TeamTarget::Our);
            const auto& emblem = MatchCommon::Common().Data->TeamsData[std::size_t(side)].Emblem1;
            // A team without an emblem is passed over; the other's is still drawn.
            if (!emblem) continue;
            MaterialValues values;
            const Box part = emblem->TextureArea();
            // The emblem may be just a part of a larger picture. If it reaches from 0.5 to 0.75,
            // the material gets 0.5 as its start and 0.25 as its size.
            values.Layers[std::string(Material::MAIN)] = {emblem->Picture, part.min, part.Size()};
            DrawOnPitch(_meshes[i], _material, values);
        }
    }

private:
    static constexpr float NEAR = 1, FAR = 11, HALF = 5, HEIGHT = 1;    // from the centre line, and to the sides

    const std::shared_ptr<Material> _material;
    // With these numbers each emblem is 10 by 10, with a gap of 2 between them across the centre
    // line.
    const std::array<std::shared_ptr<Mesh>, 2> _meshes{FlatMesh({{NEAR, -HALF}, {FAR, HALF}}, HEIGHT), FlatMesh({{-FAR, -HALF}, {-NEAR, HALF}}, HEIGHT)};
};

// The second panel is registered only if the first AddPanel returns true.
const bool KNOWN = AddPanel<MatchPanelOffsideLineConfig, OffsideLinePanel>() && AddPanel<MatchPanelGhostEmblemConfig, GhostEmblemPanel>();

}    // namespace

}    // namespace match::panel
