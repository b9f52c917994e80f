#include "client/match/playback/record/ReplayData.h"

#include "client/model3d/animation/Anim3DPlayer.h"

namespace match::replay {

// The oldest one makes way.
ReplayFrameData& ReplayData::BeginFrame(double time) {
    if (_frames.empty()) _frames.resize(1);
    auto& frame = _frames[_next];
    if (_frameCount == _frames.size()) --_frameCount;
    _next = (_next + 1) % _frames.size();
    frame.Time = time;
    return frame;
}

void ReplayData::SetMotion(PlayerReplayData& player, const anim3d::Anim3DPlayer* main, const anim3d::Anim3DPlayer* blend, float blendWeight) {
    const auto momentOf = [](const anim3d::Anim3DPlayer* player) -> PlayerReplayData::Moment {
        if (!player || !player->CurrentAnim()) return {};
        return {player->CurrentAnim(), player->CurrentTime(), player->CurrentIsMirror()};
    };
    player.Main = momentOf(main);
    player.Blend = player.Main.Anim && blendWeight > 0 ? momentOf(blend) : PlayerReplayData::Moment();
    player.BlendWeight = blendWeight;
    player.HeadControl = false;
}

void ReplayData::SetEvent(double time, EventType type, PlayerID playerId, std::int64_t data) {
    if (!_events.empty()) _events[_eventCount++ % _events.size()] = {time, type, playerId, data};
}

std::vector<EventReplayData> ReplayData::GetEventData(double startTime, double endTime) const {
    std::vector<EventReplayData> found;
    for (std::size_t i = _eventCount > _events.size() ? _eventCount - _events.size() : 0; i < _eventCount; i++) {
        const auto& event = _events[i % _events.size()];
        if (startTime < event.Time && event.Time <= endTime) found.push_back(event);
    }
    return found;
}

// Replays go forwards: the search begins where the last one ended.
ReplayData::Found ReplayData::FindFrameData(double time) {
    if (_frameCount == 0) return {};
    std::size_t at = std::min(_lastFound, _frameCount - 1);
    while (at > 0 && GetFrameData(at).Time > time) at--;
    while (at + 1 < _frameCount && GetFrameData(at + 1).Time < time) at++;
    _lastFound = at;
    const auto& prev = GetFrameData(at);
    const auto& post = GetFrameData(std::min(at + 1, _frameCount - 1));
    if (time < prev.Time || time > post.Time) return {};
    const double length = post.Time - prev.Time;
    return {&prev, &post, length > 0 ? float((time - prev.Time) / length) : 1};
}

void ReplayData::CorrectPlayerPosX(double time, PlayerID playerId, float x0, float x1) {
    const auto [prev, post, part] = FindFrameData(time);
    if (!prev) return;
    const auto index = std::size_t(playerId.Index());
    const float x = Mix(prev->Players[index].Position.x, post->Players[index].Position.x, part);
    const auto [low, high] = std::minmax(x0, x1);
    if (const float shift = std::clamp(x, low, high) - x; shift != 0)
        for (auto& frame : _frames) frame.Players[index].Position.x += shift;
}

}    // namespace match::replay
