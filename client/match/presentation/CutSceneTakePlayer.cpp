#include "client/match/presentation/CutSceneTakePlayer.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/model3d/player/PlayerModel.h"
#include "engine/render/Camera.h"

#include <numbers>
#include <ranges>

namespace match::cutscene {

using defines::Side;

namespace {

constexpr float RATE = 30, NEVER = std::numeric_limits<float>::max(), DEGREES = 180 / std::numbers::pi_v<float>;
constexpr float FILM_HEIGHT = 24.00046F;
constexpr char CAMERA_RIG[] = "camera anim";
constexpr std::array<const char*, 4> RIG{"Pos", "Aim", "Up", "Attr"};

Quaternion yaw(float degrees) { return Quaternion::Euler({0, degrees, 0}); }

Side sideOf(Ref<Object> player) {
    for (int i = 0; player && i < defines::SIDE_NUM * defines::MEMBER_NUM; i++)
        if (const PlayerID id = PlayerID::OfIndex(i); Util::PlayerName(id) == player->Name()) return id.Side;
    return Side::Home;
}

float turnOf(CutSceneBase base, Ref<Object> target) {
    using enum CutSceneBase;
    const auto side = [&] {
        switch (base) {
            case CenterAwaySide: case TargetAwaySide: return Side::Away;
            case CenterOurSide: case TargetOurSide: return TeamTargetEx::GetSide(defines::TeamTarget::Our);
            case CenterTheirSide: case TargetTheirSide: return TeamTargetEx::GetSide(defines::TeamTarget::Their);
            case CenterTargetSide: case TargetTargetSide: return sideOf(target);
            case CenterTargetReverseSide: case TargetTargetReverseSide: return SideEx::Reverse(sideOf(target));
            default: return Side::Home;
        }
    }();
    const bool turnsWithHalf = int(base) % int(TargetHomeSide) >= int(CenterOurSide);
    const bool isSecond = SideEx::GetOffenseDir() != defines::MatchHalf::First;
    return (side == Side::Away) != (turnsWithHalf && isSecond) ? 180 : 0;
}

}    // namespace

Quaternion Mirroring::operator()(Quaternion turn) const {
    if (leftRight) {
        const Quaternion side = turn * yaw(90);
        turn = Quaternion{-side.x, -side.y, side.z, side.w} * yaw(-90);
    }
    return homeAway ? Quaternion{turn.x, -turn.y, -turn.z, turn.w} : turn;
}

// ---- Beginning and end ---------------------------------------------------------------------------------------------

CutSceneTakePlayer::CutSceneTakePlayer(const CutSceneTake& take, const TargetSelector& selector, Mirroring mirror) : _take(take), _mirror(mirror) {
    takeCamera();
    const auto target = take.SceneBase >= CutSceneBase::CenterTargetSide ? selector(CutSceneTrackTarget::Target) : Ref<Object>();
    _baseTurn = turnOf(take.SceneBase, target);
    if (target && take.SceneBase >= CutSceneBase::TargetOurSide) {
        const auto root = target->FindBelow("root_main");
        const Vec3 at = (root ? root : target)->Place().WorldPosition();
        _baseAt = {at.x, 0, at.z};
    }
    for (auto& data : take.Tracks) {
        Track& track = _tracks.emplace_back(Track{.data = data});
        track.target = targetOf(data, selector);
        if (const auto player = track.target ? track.target->GetAbove<model3d::PlayerModel>() : Ref<model3d::PlayerModel>()) {
            _near.emplace_back(player, player->LOD());
            player->SetLOD(0);
        }
        const bool moves = std::ranges::any_of(data.Clips, [](auto& clip) { return bool(clip.Animation); });
        if (!track.target || !moves || trackRootOf(track.target)) continue;
        const auto scene = NewObject("scene root", track.target->Parent()), root = NewObject("track root", scene);
        track.target->SetParent(root, Keep::LOCAL);
        _stands.push_back({track.target, scene, root});
    }
}

// The rig is made of objects, which its track moves like anybody's bones.
void CutSceneTakePlayer::takeCamera() {
    const auto& match = MatchCommon::Common();
    _camera = match.Camera ? match.Camera : Camera::Main();
    const auto track = std::ranges::find_if(_take.Tracks, [](auto& each) { return each.Target == CutSceneTrackTarget::Camera && each.TargetHrc; });
    if (!_camera || track == _take.Tracks.end() || !std::ranges::equal(track->TargetHrc->Hrc, RIG, {}, &anim3d::SkeletonHierarchy::Name)) return;
    _cameraAt = _camera->Place().WorldPosition(), _cameraTurn = _camera->Place().WorldRotation();
    _fieldOfView = _camera->FieldOfView, _projection = _camera->Projection();
    _rig = NewObject(CAMERA_RIG, match.RootTransform);
    for (const char* part : RIG) NewObject(part, _rig);
}

CutSceneTakePlayer::~CutSceneTakePlayer() {
    for (auto& [player, level] : std::views::reverse(_near)) if (player) player->SetLOD(level);
    for (auto& track : _tracks) if (track.thing) Destroy(track.thing);
    for (auto& [target, scene, root] : _stands) {
        if (!scene) continue;
        if (target) {
            target->SetParent(scene->Parent(), Keep::LOCAL);
            target->Place().SetPosition({});
            target->Place().SetRotation({});
        }
        Destroy(scene);
    }
    if (!_rig) return;
    Destroy(_rig);
    if (!_camera) return;
    _camera->Place().SetWorldPosition(_cameraAt);
    _camera->Place().SetWorldRotation(_cameraTurn);
    _camera->FieldOfView = _fieldOfView;
    _camera->SetProjection(_projection);
}

Ref<Object> CutSceneTakePlayer::targetOf(const CutSceneTrack& track, const TargetSelector& selector) {
    if (std::ranges::any_of(track.Clips, [](auto& clip) { return !clip.Animation && !clip.Blueprint; })) return {};
    if (track.Target == CutSceneTrackTarget::Camera) return _rig;
    const auto target = selector(track.Target);
    if (!target || !track.TargetHrc || track.TargetHrc->Hrc.empty()) return target;
    const auto root = target->FindBelow(track.TargetHrc->Hrc[0].Name);
    return root ? root : target;
}

Ref<Object> CutSceneTakePlayer::trackRootOf(Ref<Object> target) const {
    const auto stand = std::ranges::find(_stands, target, &Stand::target);
    return stand == _stands.end() ? Ref<Object>() : stand->track;
}

void CutSceneTakePlayer::standOnScene(Ref<Object> scene, const CutSceneTrack& track) const {
    const bool isOff = track.Base == CutSceneTrackBase::Base_Base;
    scene->Place().SetWorldPosition(_baseAt + yaw(_baseTurn) * (isOff ? _mirror(track.BasePos) : Vec3()));
    scene->Place().SetWorldRotation(yaw(_baseTurn) * (isOff ? _mirror(Quaternion::Euler(track.BaseRot)) : Quaternion()));
}

// ---- Playing -------------------------------------------------------------------------------------------------------

double CutSceneTakePlayer::UpdateDelta(double seconds) {
    if (IsFinished()) return seconds;
    const float before = _time, next = std::min(_time + float(seconds), _take.EndTime);
    const double unused = std::max(0.0, before + seconds - double(_take.EndTime));
    _time = next;
    const auto tell = [&](auto& event, int CutSceneHit::*frame) {
        for (auto& hit : _take.Hits)
            if (const float at = float(hit.*frame) / RATE; event && before <= at && at < next) event(hit);
    };
    tell(OnEventStart, &CutSceneHit::StartFrame);
    tell(OnEventEnd, &CutSceneHit::EndFrame);
    for (Track& track : _tracks) play(track, next);
    moveCamera();
    return unused;
}

void CutSceneTakePlayer::play(Track& track, float next) {
    const auto& clips = track.data.Clips;
    float begin = track.start;
    for (auto i = std::size_t(std::max(track.clip, 0)); i < clips.size(); i++) {
        const CutSceneClip& clip = clips[i];
        const float start = clip.StartTime > 0 ? clip.StartTime : begin;
        const bool isLast = i + 1 == clips.size();
        const float over = clip.EndTime > 0                           ? clip.EndTime
                           : !isLast && clips[i + 1].StartTime > 0 ? clips[i + 1].StartTime
                           : clip.Animation                          ? clip.Loop ? NEVER : start + clip.Animation->Core->Length()
                                                                     : isLast ? _take.EndTime : start;
        if (over <= next) end(track, clip);
        if (next < start) break;
        if (next < over) {
            track.start = start;
            if (std::exchange(track.clip, int(i)) != int(i) && track.target) this->begin(track, clip);
            break;
        }
        begin = over;
    }
    move(track, next);
}

void CutSceneTakePlayer::begin(Track& track, const CutSceneClip& clip) {
    if (clip.Animation) return beginMotion(track, clip);
    const auto bone = track.data.AttachBone.empty() ? Ref<Object>() : track.target->FindBelow(track.data.AttachBone);
    if (track.thing) Destroy(track.thing);
    track.thing = NewObject("scene root", bone ? bone : track.target);
    if (!bone) standOnScene(track.thing, track.data);
    else if (track.data.Base == CutSceneTrackBase::Base_Base) {
        track.thing->Place().SetPosition(_mirror(track.data.BasePos));
        track.thing->Place().SetRotation(_mirror(Quaternion::Euler(track.data.BaseRot)));
    }
    Spawn(*clip.Blueprint, track.thing);
}

void CutSceneTakePlayer::beginMotion(Track& track, const CutSceneClip& clip) {
    track.motion = clip.Animation;
    const auto& skeleton = track.data.TargetHrc;
    if (track.pose || !skeleton) return;
    if (!track.motion->Core->BindPose) track.motion->Core->BindPose = skeleton->BindPose;
    track.pose.emplace(skeleton->Hrc);
    track.bones = {skeleton->Hrc, track.target};
    track.pose->CopyFrom(track.bones);
    const auto root = trackRootOf(track.target);
    standOnScene(root->Parent(), track.data);
    for (const auto object : {root, track.target}) {
        object->Place().SetPosition({});
        object->Place().SetRotation({});
    }
    track.loops = clip.Loop;
    if (!track.loops || skeleton->GetHrcIndex("root_main") < 0) return;
    track.motion->Core->Play(track.motion->Core->Length(), *track.pose);
    track.lapAt = track.pose->GetAccPos(0, skeleton->Hrc);
    track.lapTurn = track.pose->GetAccRot(0, skeleton->Hrc).Euler().y;
}

void CutSceneTakePlayer::end(Track& track, const CutSceneClip& clip) {
    if (clip.RootMotion && clip.Animation && track.pose && track.motion == clip.Animation) {
        const auto& bones = track.data.TargetHrc->Hrc;
        clip.Animation->Core->Play(clip.Animation->Core->Length(), *track.pose);
        const auto root = trackRootOf(track.target);
        root->Place().SetPosition(track.pose->GetAccPos(0, bones));
        root->Place().SetRotation(yaw(track.pose->GetAccRot(0, bones).Euler().y));
    }
    track.motion = nullptr;
    if (track.thing) Destroy(std::exchange(track.thing, {}));
}

void CutSceneTakePlayer::move(Track& track, float next) {
    if (!track.motion || !track.pose) return;
    float time = next - track.start;
    const float length = track.motion->Core->Length();
    if (track.loops && length > 0) {
        const auto laps = float(int(time / length));
        if (const auto root = trackRootOf(track.target)) {
            root->Place().SetPosition(track.lapAt * laps);
            root->Place().SetRotation(yaw(track.lapTurn * laps));
        }
        time -= length * laps;
    }
    track.motion->Core->Play(time, *track.pose);
    if (track.data.Target != CutSceneTrackTarget::Camera && _mirror.leftRight != _mirror.homeAway) track.pose->Mirror(track.data.TargetHrc->Hrc);
    track.pose->CopyTo(track.bones);
}

void CutSceneTakePlayer::moveCamera() {
    if (!_rig || !_camera) return;
    const auto placeOf = [&](const char* part) {   // mirrored within the scene
        const Vec3 at = _rig->FindBelow(part)->Place().WorldPosition() - _baseAt;
        return _baseAt + yaw(_baseTurn) * _mirror(yaw(-_baseTurn) * at);
    };
    _camera->Place().SetWorldPosition(placeOf("Pos"));
    _camera->Place().LookAt(placeOf("Aim"));
    const float focus = _rig->FindBelow("Attr")->Place().Position().z;
    if (focus > 0) _camera->FieldOfView = 2 * std::atan(FILM_HEIGHT / (2 * focus)) * DEGREES;
    _camera->ResetProjection();
}

}    // namespace match::cutscene
