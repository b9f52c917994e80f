/*
 * Lays flat shadow meshes on the ground below people, ball and stadium. OnStart builds the meshes
 * and starts a routine that waits for the match's objects by name and attaches each as it appears.
 * OnLateUpdate then draws whatever is attached and active, so the shadows have no objects of their
 * own. The lists hold plain references, and one whose object is gone is passed over.
 */
#include "client/match/presentation/MatchRenderShadowComponent.h"

#include "client/match/hud/pitch/PitchPictures.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/model3d/stage/StadiumModel.h"
#include "engine/model/DrawMesh.h"
#include "engine/render/Camera.h"

namespace match::render {

STORED(MatchRenderShadowComponent, DirectionalLight, ShadowHeight, PlayerShadowMaterial, PlayerShadowSize, BallShadowMaterial, BallShadowSize,
       BallShadowVanishedHeight, SunShadowMaterial, StadiumShadowMaterial, StadiumShadowLength, StadiumShadowWidth)

namespace {

constexpr char ROOT_BONE[] = "root_main";

Ref<Object> find(const std::string& name) {
    // The common data is asked for only while a match is in use; otherwise nothing is found.
    const auto& stats = MatchCommon::IsUsed() ? MatchCommon::Common().Stats : nullptr;
    return stats ? stats->FindNamedObject(name) : Ref<Object>();
}

bool isDay() {
    const auto stadium = find("stadium");
    const auto model = stadium ? stadium->Get<model3d::StadiumModel>() : nullptr;
    // Without a stadium, or before it has its model, it doesn't count as day.
    return model && model->SelectedTime() == CSDEF::MATCH3D::PERIOD_OF_TIME::DAY;
}

}    // namespace

void MatchRenderShadowComponent::OnStart() {
    if (!PlayerShadowMaterial || !BallShadowMaterial) return Destroy(this);
    const auto flat = [this](float width, float depth) { return panel::FlatMesh({Vec2(width, depth) / -2, Vec2(width, depth) / 2}, ShadowHeight); };
    _playerMesh = flat(PlayerShadowSize, PlayerShadowSize);
    _ballMesh = flat(BallShadowSize, BallShadowSize);
    // No mesh without a material, and findTargets then doesn't wait for a stadium.
    if (StadiumShadowMaterial) _stadiumMesh = flat(StadiumShadowWidth, StadiumShadowLength);
    Start(findTargets());
}

// They come one after the other while the match is set up.
Routine MatchRenderShadowComponent::findTargets() {
    const auto isThere = [](const std::string& name) { return bool(find(name)); };
    co_await Until([=] { return isThere("ball"); });
    AttachToBall(find("ball"));
    if (_stadiumMesh) {
        co_await Until([=] { return isThere("stadium"); });
        AttachToStadium(find("stadium"));
    }
    for (int side = 0; side < defines::SIDE_NUM; side++) {
        const auto nameOf = [=](int no) { return Util::PlayerName({defines::Side(side), no}); };
        // Waits only for number 0 of a side and then takes all its numbers at once. Those not
        // found come back empty, and AttachToPlayer leaves them out.
        co_await Until([=] { return isThere(nameOf(0)); });
        for (int no = 0; no < defines::MEMBER_NUM; no++) AttachToPlayer(find(nameOf(no)));
    }
    co_await Until([=] { return isThere(Util::RefereeName(0)); });
    AttachToReferee(find(Util::RefereeName(0)));
}

void MatchRenderShadowComponent::OnLateUpdate() {
    const auto camera = MatchCommon::IsUsed() ? MatchCommon::Common().Camera : Camera::Main();
    const auto sunlit = isDay() ? SunShadowMaterial : nullptr;
    for (auto& [object, root] : _people) {
        if (!object || !object->IsActive()) continue;
        // The bone is looked for in each frame until it's found, and again if it goes, since a
        // body may come after its object.
        if (!root) root = object->FindBelow(ROOT_BONE);
        // The shadow follows the bone rather than the object, so it stays below the body when an
        // animation moves that away.
        if (root) DrawMesh(_playerMesh, placeOf(root->Place().WorldPosition()), sunlit ? sunlit : PlayerShadowMaterial, object->Layer, camera);
    }
    for (const auto ball : _balls) {
        if (!ball || !ball->IsActive()) continue;
        const Vec3 at = ball->Place().WorldPosition();
        // Fades evenly with height: with 8 as the limit, a ball at 2 has 1 - 2 / 8 = 0.75, and
        // from 8 on nothing is drawn. The upper limit of 1 is for a ball below the ground. A limit
        // of 0 or less turns fading off.
        const float clear = BallShadowVanishedHeight > 0 ? std::min(1.F, 1 - at.y / BallShadowVanishedHeight) : 1;
        if (clear > 0) DrawMesh(_ballMesh, placeOf(at), sunlit ? sunlit : BallShadowMaterial, ball->Layer, camera, {.Colors = {{std::string(Material::COLOR), {clear, clear, clear, clear}}}});
    }
    // Drawn without a place of its own, unlike the others, so the mesh stays around the origin.
    for (const auto stadium : _stadiums)
        if (stadium && stadium->IsActive()) DrawMesh(_stadiumMesh, {}, StadiumShadowMaterial, stadium->Layer, camera);
}

Matrix MatchRenderShadowComponent::placeOf(Vec3 point) const {
    // The point's height is dropped, so a jump doesn't lift the shadow. The light only decides
    // whether the shadow is turned by a fixed 225 degrees; its own direction isn't read.
    return Matrix::Of({point.x, ShadowHeight, point.z}, DirectionalLight ? Quaternion::Euler({0, 225, 0}) : Quaternion(), {1, 1, 1});
}

}    // namespace match::render
