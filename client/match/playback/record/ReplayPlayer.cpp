/*
 * Plays a span of a recording onto the ball and the players of the match. Each UpdateDelta moves
 * the clock, fetches the two frames around it, shows a mix of them, hands them to the camera and
 * then tells the events passed on the way. An offside event starts a stop, during which only the
 * camera is updated; once that is over the replay is finished. Time that wasn't needed goes back
 * to the caller.
 */
#include "client/match/playback/record/ReplayPlayer.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/common/GoalNet.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/model3d/animation/Anim3D.h"

namespace match::replay {

// Before a free kick or a penalty nobody moves for a while: of that only the run-up is seen.
ReplayPlayer::Span ReplayPlayer::LastSeconds(const ReplayData& data, double seconds) {
    constexpr double RUN_UP = 0.5;
    if (data.FrameCount() == 0) return {0, 0};
    const double end = data.GetFrameData(data.FrameCount() - 1).Time, start = end - seconds;
    std::size_t first = 0;
    while (data.GetFrameData(first).Time < start) first++;
    // Looks for the last frame in which the ball still lies exactly where it lay at first. With an
    // end of 20 and 5 seconds wanted, a ball at rest until 17 moves the start from 15 to 16.5; one
    // that rolls at once leaves it at 15.
    std::size_t kick = first;
    while (kick + 1 < data.FrameCount() && data.GetFrameData(kick + 1).BallPosition == data.GetFrameData(first).BallPosition) kick++;
    return {std::max(start, data.GetFrameData(kick).Time - RUN_UP), end};
}

ReplayPlayer::ReplayPlayer(ReplayData& data, Span span, const anim3d::Hierarchy& hierarchy, std::unique_ptr<IReplayCamera> camera)
    : _data(data), _span(span), _hierarchy(hierarchy), _camera(std::move(camera)), _prev(hierarchy), _post(hierarchy), _blend(hierarchy) {
    if (data.FrameCount() == 0) {
        _isFinished = true;
        return;
    }
    // ALL, or more seconds than were recorded, reaches past the recording. The span is cut to the
    // frames, since FindFrameData finds nothing outside of them.
    _span = {std::max(span.start, data.GetFrameData(0).Time), std::min(span.end, data.GetFrameData(data.FrameCount() - 1).Time)};
    _time = _span.start;
    const auto& stats = MatchCommon::Common().Stats;
    _ball = stats->FindNamedObject("ball");
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; i++) {
        Body& body = _players.emplace_back();
        // An absent player still takes up a Body, so that an index into _players is also one into
        // a frame's Players.
        if (!(body.object = stats->FindPlayer(PlayerID::OfIndex(i)))) continue;
        body.bones = anim3d::SkeletonBinder(_hierarchy, body.object);
        body.head = body.object->FindBelow("sk_neck");
    }
    if (_camera) _camera->Init();
}

// A skill whose end wasn't told before the replay stopped would otherwise go on.
ReplayPlayer::~ReplayPlayer() { skill::MatchSkillMan::EndAllSkills(); }

double ReplayPlayer::UpdateDelta(double seconds) {
    const bool isFirst = !std::exchange(_hasBegun, true);
    if (isFirst) MatchEventMan::GetInstance()->InvokeReplayStarted();
    if (_data.FrameCount() == 0) return seconds;
    if (_stopTime > 0) {
        _stopTime -= seconds;
        if (_stopTime > 0) {
            if (_camera) _camera->UpdateDelta(seconds, {});
            return 0;
        }
        _isFinished = true;
        // By now _stopTime is zero or below, and what lies below is time too much: 0.01 left and
        // 0.05 passed give back 0.04.
        return -_stopTime;
    }
    const double from = _time, wanted = _time + seconds;
    // Once cut to the recording, the span may end before it starts. The max keeps the upper bound
    // from falling below the lower one, which clamp requires.
    _time = std::clamp(wanted, _span.start, std::max(_span.start, _span.end));
    _isFinished = _time >= _span.end;
    const auto frames = _data.FindFrameData(_time);
    if (!frames) {
        _isFinished = true;
        return seconds;
    }
    show(frames);
    if (_camera) _camera->UpdateDelta(seconds, frames);
    const double rest = seconds > 0 ? tell(from, wanted) : 0;
    if (isFirst)
        if (const auto net = FindFirst<model3d::GoalNet>()) net->WaitStable();
    // At 9.98 with an end of 10, a step of 0.05 gives back 0.03. It is never more than the step
    // itself, even when the clock already stood at the end.
    return std::max(rest, std::min(std::max(wanted - _span.end, 0.0), seconds));
}

// What happened since then. An offside pass gives back the time after it.
double ReplayPlayer::tell(double from, double wanted) {
    const auto hub = MatchEventMan::GetInstance();
    double rest = 0;
    for (const auto& event : _data.GetEventData(from, _time)) {
        switch (event.Type) {
            case EventType::OffsideKick:
                // Only the first offside stops the picture; this break leaves the switch, and the
                // events after it are still told.
                if (std::exchange(_hasStopped, true)) break;
                _stopTime = OffsideStopTime;
                // The same step may have reached the end of the span, so the finish is taken back
                // until the stop is over.
                _isFinished = false;
                // If the step wanted to reach 7.05 and the pass came at 7.02, 0.03 is given back.
                rest = wanted - event.Time;
                hub->InvokeReplayOffsideKick();
                break;
            case EventType::SkillStart: skill::MatchSkillMan::StartSkill(event.PlayerID, SkillID(event.Data1), {}); break;
            case EventType::SkillEnd: skill::MatchSkillMan::EndSkill(event.PlayerID); break;
            case EventType::ShootKicked: hub->InvokeReplayShootKicked(event.PlayerID); break;
            case EventType::ShootFailed: hub->InvokeReplayShootFailed(); break;
            case EventType::BallMoveTypeChanged: hub->InvokeReplayBallMoveTypeChanged(playback::BallMoveType(event.Data1)); break;
            default: break;
        }
    }
    return rest;
}

void ReplayPlayer::show(const ReplayData::Found& frames) {
    const auto& [prev, post, part] = frames;
    if (_ball) {
        _ball->Place().SetWorldPosition(Mix(prev->BallPosition, post->BallPosition, part));
        _ball->Place().SetWorldRotation(Mix(prev->BallRotation, post->BallRotation, part));
    }
    for (std::size_t i = 0; i < _players.size(); i++)
        if (_players[i].object) pose(_players[i], prev->Players[i], post->Players[i], part);
    if (const auto& man = MatchCommon::Common().PlaybackManager) {
        // The time is set outright, so the update by 0 adds nothing to it: it only passes it on to
        // the boards and holds the animators.
        man->TexAnimTime = std::lerp(prev->TexAnimTime, post->TexAnimTime, double(part));
        man->UpdateDeltaTexAnim(0);
    }
}

// Who wasn't there, or has no motions, stays as he is.
void ReplayPlayer::pose(Body& body, const PlayerReplayData& prev, const PlayerReplayData& post, float part) {
    if (!prev.Valid || !post.Valid || !prev.Main.Anim || !post.Main.Anim) return;
    // Headings are mixed as rotations, not as numbers: halfway between 350 and 10 degrees the
    // numbers alone would give 180.
    const auto heading = [](float degrees) { return Quaternion::Euler({0, degrees, 0}); };
    body.object->Place().SetWorldPosition(Mix(prev.Position, post.Position, part));
    body.object->Place().SetWorldRotation(Mix(heading(prev.Rotation), heading(post.Rotation), part));

    for (auto* pose : {&_prev, &_post, &_blend}) pose->CopyFrom(body.bones);
    evaluate(prev, _prev);
    evaluate(post, _post);
    _prev.Blend(_prev, _post, part);
    _prev.ResetRoot();
    _prev.CopyTo(body.bones);
    if (!body.head || (!prev.HeadControl && !post.HeadControl)) return;
    // Read after the bones were set, so this is the head as the motion has it. It stands in for
    // the frame without head control, and the look comes or goes gradually between the two.
    const auto turned = body.head->Place().Rotation();
    body.head->Place().SetRotation(Mix(prev.HeadControl ? prev.HeadRotation : turned, post.HeadControl ? post.HeadRotation : turned, part));
}

void ReplayPlayer::evaluate(const PlayerReplayData& player, anim3d::Skeleton& pose) {
    const auto play = [this](const PlayerReplayData::Moment& moment, anim3d::Skeleton& pose) {
        moment.Anim->Play(moment.Time, pose);
        if (moment.Mirror) pose.Mirror(_hierarchy);
    };
    play(player.Main, pose);
    if (!player.Blend.Anim) return;
    // _blend is scratch space that prev and post use one after the other, so it must not be passed
    // as the pose itself. Each motion is mirrored by its own flag before the two are blended.
    play(player.Blend, _blend);
    pose.Blend(pose, _blend, player.BlendWeight);
}

}    // namespace match::replay
