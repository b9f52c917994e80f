/*
 * Plays one take of a cut scene: lays it around a middle point, moves its targets and the camera
 * by the clips of its tracks, and puts the camera and the players' level of detail back when
 * destroyed. The constructor finds the targets and gives those with motions two extra parents.
 * UpdateDelta then advances the time, tells the hits and sends each track with a target through
 * play, which begins, moves and ends its clips. The camera follows last, as it reads what the
 * tracks have moved.
 */
#include "client/match/presentation/CutSceneTakePlayer.h"

#include "client/common/widgets/Extensions.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/common/GoalNet.h"
#include "client/match/presentation/MatchCameraMan.h"
#include "client/model3d/player/PlayerModel.h"
#include "engine/render/Camera.h"

#include <numbers>
#include <ranges>

namespace match::cutscene {

using defines::Side;

namespace {

constexpr float RATE = 30, NEVER = std::numeric_limits<float>::max(), DEGREES = 180 / std::numbers::pi_v<float>;
constexpr float FILM_HEIGHT = 24.00046F, FILM_OFFSET = 0.003058104F * 2;
constexpr char CAMERA_RIG[] = "camera anim";

// The parts of a rig: where the camera is, where it looks or how it's turned, and in the last one's place its lens.
bool isRig(const anim3d::Hierarchy& bones) {
    const auto are = [&](std::initializer_list<std::string_view> names) {
        return std::ranges::equal(bones, names, [](auto& bone, std::string_view name) {
            // Setting that bit makes capitals small, so "Pos" matches "pos"; equal also wants the
            // same number of bones.
            return std::ranges::equal(bone.Name, name, [](char a, char b) { return (a | 0x20) == b; });
        });
    };
    return are({"pos", "rot", "attr"}) || are({"pos", "aim", "up", "attr"});
}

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
    // Sides from CenterOurSide on change ends with the half; % 128 makes TargetOurSide (130) count
    // like CenterOurSide (2). If our team is Home, the turn is 0 in the first half and 180 in the
    // second; if it's Away, the reverse.
    const bool turnsWithHalf = int(base) % int(TargetHomeSide) >= int(CenterOurSide);
    const bool isSecond = SideEx::GetOffenseDir() != defines::MatchHalf::First;
    return (side == Side::Away) != (turnsWithHalf && isSecond) ? 180 : 0;
}

// What a clip has led to. Its turn is taken as scenes are staged for it: radians, used as degrees.
std::pair<Vec3, float> wayOf(const anim3d::Skeleton& pose, const anim3d::Hierarchy& bones) {
    return {pose.GetAccPos(0, bones), EulerAngleYRad(pose.GetAccRot(0, bones))};
}

}    // namespace

Quaternion Options::Mirrored(Quaternion turn) const {
    // For a plain yaw, left-right turns 30 into 150 (30 + 90 = 120, negated, less 90 is -210), and
    // home-away turns 150 into -150. Both together are half a turn from the 30 it began with, no
    // longer a mirror image.
    if (mirrorsLeftRight) {
        const Quaternion side = turn * yaw(90);
        turn = Quaternion{-side.x, -side.y, side.z, side.w} * yaw(-90);
    }
    return mirrorsHomeAway ? Quaternion{turn.x, -turn.y, -turn.z, turn.w} : turn;
}

// ---- Beginning and end ---------------------------------------------------------------------------------------------

CutSceneTakePlayer::CutSceneTakePlayer(const CutSceneTake& take, const TargetSelector& selector, Options options) : _take(take), _options(options) {
    // First, because targetOf hands the rig made here to the camera's track.
    takeCamera();
    const auto target = take.SceneBase >= CutSceneBase::CenterTargetSide ? selector(CutSceneTrackTarget::Target) : Ref<Object>();
    _baseTurn = turnOf(take.SceneBase, target);
    // The take is then laid around the target. Its height is left out, so the scene stays at
    // ground level when the target is in the air.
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
        // A target gets its two parents once, even if several tracks move it. One with no
        // animation stays where it hangs.
        if (!track.target || !moves || trackRootOf(track.target)) continue;
        // The outer parent is set to the track's place, the inner one gathers what motions have
        // walked, and the target below them is left to its clip.
        const auto scene = NewObject("scene root", track.target->Parent()), root = NewObject("track root", scene);
        track.target->SetParent(root, Keep::LOCAL);
        _stands.push_back({track.target, scene, root});
    }
}

bool CutSceneTakePlayer::IsReady() const {
    return std::ranges::all_of(_near, [](auto& each) { return !each.first || each.first->IsFinished() || !each.first->IsBusy(); });
}

// The rig is made of objects, which its track moves like anybody's bones.
void CutSceneTakePlayer::takeCamera() {
    const auto& match = MatchCommon::Common();
    _camera = match.Camera ? match.Camera : Camera::Main();
    if (!_camera) return;
    _cameraAt = _camera->Place().WorldPosition(), _cameraTurn = _camera->Place().WorldRotation();
    _fieldOfView = _camera->FieldOfView, _projection = _camera->Projection();
    const auto track = std::ranges::find_if(_take.Tracks, [](auto& each) { return each.Target == CutSceneTrackTarget::Camera && each.TargetHrc; });
    // Without a proper rig _rigRoot stays empty, so the camera's track has no target and isn't
    // played.
    if (track == _take.Tracks.end() || !isRig(track->TargetHrc->Hrc)) return;
    _rigRoot = NewObject(CAMERA_RIG, match.RootTransform);
    anim3d::AddBones(track->TargetHrc->Hrc, _rigRoot);
    _rig = anim3d::SkeletonBinder(track->TargetHrc->Hrc, _rigRoot).Bones;
}

CutSceneTakePlayer::~CutSceneTakePlayer() {
    // Backwards, so that the first note wins: a player with level 2 and two tracks was noted with
    // 2, then 0, and gets 0, then 2.
    for (auto& [player, level] : std::views::reverse(_near)) if (player) player->SetLOD(level);
    for (auto& track : _tracks) if (track.thing) Destroy(track.thing);
    for (auto& [target, scene, root] : _stands) {
        if (!scene) continue;
        if (target) {
            // Out from under the scene root before that is destroyed. The target ends at its old
            // parent's origin, not where the motions left it.
            target->SetParent(scene->Parent(), Keep::LOCAL);
            target->Place().SetPosition({});
            target->Place().SetRotation({});
        }
        Destroy(scene);
    }
    if (_rigRoot) Destroy(_rigRoot);
    // A take with neither a rig nor a camera clip hasn't moved the camera, so what others did to
    // it meanwhile is kept.
    const bool hasWatched = std::ranges::any_of(_take.Tracks, [](auto& track) {
        return std::ranges::any_of(track.Clips, [](auto& clip) { return clip.Camera.Type != CutSceneCameraType::None; });
    });
    if (!_camera || (_rig.empty() && !hasWatched)) return;
    _camera->Place().SetWorldPosition(_cameraAt);
    _camera->Place().SetWorldRotation(_cameraTurn);
    _camera->FieldOfView = _fieldOfView;
    _camera->SetProjection(_projection);
}

Ref<Object> CutSceneTakePlayer::targetOf(const CutSceneTrack& track, const TargetSelector& selector) {
    if (std::ranges::any_of(track.Clips, &CutSceneClip::IsEmpty)) {
        Log("a cut scene has a clip that shows nothing: its track is left out");
        return {};
    }
    if (track.Target == CutSceneTrackTarget::Camera) return _rigRoot;
    const auto target = selector(track.Target);
    if (!target || !track.TargetHrc || track.TargetHrc->Hrc.empty()) return target;
    const auto root = target->FindBelow(track.TargetHrc->Hrc[0].Name);
    return root ? root : target;
}

Ref<Object> CutSceneTakePlayer::trackRootOf(Ref<Object> target) const {
    const auto stand = std::ranges::find(_stands, target, &Stand::target);
    return stand == _stands.end() ? Ref<Object>() : stand->track;
}

// Where a track stands in the world.
std::pair<Vec3, Quaternion> CutSceneTakePlayer::placeOf(const CutSceneTrack& track) const {
    const bool isOff = track.Base == CutSceneTrackBase::Base_Base;
    // The offset turns with the take: at 180 degrees an unmirrored BasePos of (1, 0, 2) lies at
    // (-1, 0, -2) from the middle.
    return {_baseAt + yaw(_baseTurn) * (isOff ? _options.Mirrored(track.BasePos) : Vec3()),
            yaw(_baseTurn) * (isOff ? _options.Mirrored(Quaternion::Euler(track.BaseRot)) : Quaternion())};
}

// ---- Playing -------------------------------------------------------------------------------------------------------

double CutSceneTakePlayer::UpdateDelta(double seconds) {
    if (IsFinished()) return seconds;
    // Time stops at the take's end and the rest is handed back: 9.5 and a step of 1 in a take of
    // 10 give 10, with 0.5 unused.
    const float before = _time, next = std::min(_time + float(seconds), _take.EndTime);
    const double unused = std::max(0.0, before + seconds - double(_take.EndTime));
    _time = next;
    const auto tell = [&](auto& event, int CutSceneHit::*frame) {
        // Next itself is left out, so a hit on frame 45, at 1.5 seconds, is told once when two
        // updates meet there. One at EndTime or later isn't told.
        for (auto& hit : _take.Hits)
            if (const float at = float(hit.*frame) / RATE; event && before <= at && at < next) event(hit);
    };
    tell(OnEventStart, &CutSceneHit::StartFrame);
    tell(OnEventEnd, &CutSceneHit::EndFrame);
    for (Track& track : _tracks) if (track.target) play(track, next);
    // After the tracks, whose motions move the rig. Cameras of clips come later still and win over
    // it; among them the last track does.
    moveCamera();
    for (const Track& track : _tracks)
        if (_camera && track.isOn && track.data.Clips[track.clip].Camera.Type != CutSceneCameraType::None) watch(track);
    if (!std::exchange(_hasBegun, true))
        if (const auto net = FindFirst<model3d::GoalNet>()) net->WaitStable();
    return unused;
}

void CutSceneTakePlayer::play(Track& track, float next) {
    const auto& clips = track.data.Clips;
    // One update may pass several clips. The end of one is the start of the next, unless that has
    // a StartTime.
    for (; track.clip < clips.size(); track.clip++) {
        if (!track.isOn && clips[track.clip].StartTime > 0) track.start = clips[track.clip].StartTime;
        const float over = endOf(track);
        if (next < over) {
            if (next >= track.start && !std::exchange(track.isOn, true)) begin(track);
            break;
        }
        end(track, over);
        track.start = over;
        track.isOn = false;
    }
    if (track.isOn && track.motion) move(track, next - track.start);
}

float CutSceneTakePlayer::endOf(const Track& track) const {
    const CutSceneClip& clip = track.data.Clips[track.clip];
    const CutSceneClip* after = track.clip + 1 < track.data.Clips.size() ? &track.data.Clips[track.clip + 1] : nullptr;
    // The first rule that fits wins. Begun at 2 with a motion of 1.5 and no times given, a clip
    // ends at 3.5, while a loop goes on to the end of the take. A thing or camera without times
    // gives way at once if another clip follows.
    if (clip.EndTime > 0) return clip.EndTime;
    if (after && after->StartTime > 0) return after->StartTime;
    if (clip.Animation) return clip.Loop ? NEVER : track.start + clip.Animation->Core->Length();
    return after ? track.start : _take.EndTime;
}

void CutSceneTakePlayer::begin(Track& track) {
    const CutSceneClip& clip = track.data.Clips[track.clip];
    if (clip.Blueprint) beginThing(track, *clip.Blueprint);
    if (clip.Animation && track.data.TargetHrc) beginMotion(track);
}

void CutSceneTakePlayer::beginThing(Track& track, const engine::Blueprint& blueprint) const {
    const auto bone = track.data.AttachBone.empty() ? Ref<Object>() : track.target->FindBelow(track.data.AttachBone);
    track.thing = NewObject("scene root", bone ? bone : track.target);
    // Without a bone the thing hangs below the target, but begins at the track's place in the
    // world. On a bone, the base is an offset from that bone.
    if (!bone) {
        const auto [at, turn] = placeOf(track.data);
        track.thing->Place().SetWorldPosition(at);
        track.thing->Place().SetWorldRotation(turn);
    } else if (track.data.Base == CutSceneTrackBase::Base_Base) {
        track.thing->Place().SetPosition(_options.Mirrored(track.data.BasePos));
        track.thing->Place().SetRotation(_options.Mirrored(Quaternion::Euler(track.data.BaseRot)));
    }
    Spawn(blueprint, track.thing);
    SceneObjectEx::SetLayerRecurcively(track.thing, track.target->Layer);
}

// The first one puts him at the track's place, and each goes on from where the one before has led him.
void CutSceneTakePlayer::beginMotion(Track& track) const {
    const CutSceneClip& clip = track.data.Clips[track.clip];
    const auto& skeleton = track.data.TargetHrc;
    if (!clip.Animation->Core->BindPose) clip.Animation->Core->BindPose = skeleton->BindPose;
    track.motion = clip.Animation;
    const auto root = trackRootOf(track.target);
    // Done once for a track: a second motion mustn't send the target back to the start.
    if (!track.pose) {
        track.pose.emplace(skeleton->Hrc);
        track.bones = {skeleton->Hrc, track.target};
        track.pose->CopyFrom(track.bones);
        const auto [at, turn] = placeOf(track.data);
        root->Parent()->Place().SetWorldPosition(at);
        root->Parent()->Place().SetWorldRotation(turn);
        for (const auto object : {root, track.target}) {
            object->Place().SetPosition({});
            object->Place().SetRotation({});
        }
    }
    track.from = root->Place().Position(), track.fromTurn = root->Place().Rotation();
    track.lapAt = {}, track.lapTurn = 0;
    // How far one lap leads is read from the pose at the motion's end. Without a root_main bone,
    // laps add nothing.
    if (!clip.Loop || skeleton->GetHrcIndex("root_main") < 0) return;
    pose(track, track.motion->Core->Length());
    std::tie(track.lapAt, track.lapTurn) = wayOf(*track.pose, skeleton->Hrc);
}

void CutSceneTakePlayer::end(Track& track, float over) {
    const CutSceneClip& clip = track.data.Clips[track.clip];
    // A clip passed within one update was never begun, but the clips after it still go on from
    // where it leads.
    if (!track.isOn && clip.RootMotion && clip.Animation && track.data.TargetHrc) beginMotion(track);    // too short to be seen
    if (track.motion && clip.RootMotion) {
        // A motion cut short by an EndTime still leads all the way to its last pose; a loop leads
        // as far as it got.
        move(track, clip.Loop ? over - track.start : track.motion->Core->Length());
        const float turn = wayOf(*track.pose, track.data.TargetHrc->Hrc).second;
        Placement &place = trackRootOf(track.target)->Place(), &within = track.target->Place();
        // The way goes from the target into its track root, whose old rotation is needed before
        // it's turned. With the root unturned at z 5 and the target 2 ahead, they become 7 and 0:
        // nobody jumps.
        place.SetPosition(place.Position() + place.Rotation() * within.Position());
        place.SetRotation(place.Rotation() * yaw(turn));
        within.SetPosition({});
    }
    track.motion = nullptr;
    if (track.thing) Destroy(std::exchange(track.thing, {}));
}

void CutSceneTakePlayer::move(Track& track, float time) const {
    const float length = track.motion->Core->Length();
    const bool loops = track.data.Clips[track.clip].Loop && length > 0;
    const auto root = trackRootOf(track.target);
    if (loops) {
        // Whole laps move the track root and the pose plays the rest: 5 seconds into a 2 second
        // loop, that is two laps and 1 second.
        const auto laps = float(int(time / length));
        root->Place().SetPosition(track.from + track.fromTurn * unscaled(root, track.lapAt * laps));
        root->Place().SetRotation(track.fromTurn * yaw(track.lapTurn * laps));
        time -= length * laps;
    }
    pose(track, time);
    track.pose->CopyTo(track.bones);
    if (loops) track.target->Place().SetPosition(unscaled(root, track.target->Place().Position()));
}

void CutSceneTakePlayer::pose(Track& track, float time) const {
    track.motion->Core->Play(time, *track.pose);
    // Two mirrors add up to half a turn, so a body is mirrored when just one is set. The camera's
    // rig is left out because moveCamera mirrors it.
    if (track.data.Target != CutSceneTrackTarget::Camera && _options.mirrorsLeftRight != _options.mirrorsHomeAway) track.pose->Mirror(track.data.TargetHrc->Hrc);
}

// Large people go no further than small ones.
Vec3 CutSceneTakePlayer::unscaled(Ref<Object> from, Vec3 at) const {
    if (_options.allowsScaling) return at;
    // The nearest object with no axis at 1 counts. Below a scale of 2, a step of 4 is set as 2,
    // which that scale makes 4 again. An axis of 0 is left undivided.
    for (auto above = from; above; above = above->Parent()) {
        const Vec3 scale = above->Place().Scale();
        if (scale.x == 1 || scale.y == 1 || scale.z == 1) continue;
        const auto part = [](float length, float scale) { return scale == 0 ? length : length / scale; };
        return {part(at.x, scale.x), part(at.y, scale.y), part(at.z, scale.z)};
    }
    return at;
}

// ---- The camera ----------------------------------------------------------------------------------------------------

// Mirrored within the scene.
void CutSceneTakePlayer::moveCamera() {
    if (!_camera || _rig.empty()) return;
    // Mirroring works in the take's own axes, so the base place and turn are taken off first and
    // put back after.
    const auto placeOf = [&](std::size_t part) { return _baseAt + yaw(_baseTurn) * _options.Mirrored(yaw(-_baseTurn) * (_rig[part]->Place().WorldPosition() - _baseAt)); };
    _camera->Place().SetWorldPosition(placeOf(0));
    if (_rig.size() == 3) _camera->Place().SetWorldRotation(yaw(_baseTurn) * _options.Mirrored(yaw(-_baseTurn) * _rig[1]->Place().WorldRotation()));
    else _camera->Place().LookAt(placeOf(1));
    const Vec3 lens = _rig.back()->Place().Position();
    // The last part's position is the lens, with z as its focal length: 12 gives 2 * atan(1),
    // about 90 degrees. At 0 or less the field of view stays as it was.
    if (lens.z > 0) _camera->FieldOfView = 2 * std::atan(FILM_HEIGHT / (2 * lens.z)) * DEGREES;
    camera::SetPerspectiveOffset(*_camera, Vec2(lens.x / _camera->Aspect(), lens.y) * FILM_OFFSET);
}

void CutSceneTakePlayer::watch(const Track& track) {
    const CutSceneCameraConfig& config = track.data.Clips[track.clip].Camera;
    const Vec3 at = placeOf(track.data).first, offset = yaw(_baseTurn) * _options.Mirrored(config.LookAtOffset);
    _camera->Place().SetWorldPosition(at);
    // Static keeps looking at the target. The other turns its view around itself by the time since
    // the clip began: 20 degrees a second make 60 after 3 seconds.
    _camera->Place().LookAt(config.Type == CutSceneCameraType::Static ? track.target->Place().WorldPosition() + offset
                                                                     : at + yaw((_time - track.start) * config.AngulerVelocity) * offset);
    _camera->FieldOfView = config.FieldOfView;
    camera::SetPerspectiveOffset(*_camera, config.PerspectiveOffset);
}

}    // namespace match::cutscene
