/*
 * Keeps recorded frames and events in two rings of fixed size and finds them again by time. A
 * frame is taken with BeginFrame, filled, and counted by EndFrame, while events have a ring and a
 * count of their own. FindFrameData remembers its last place, which suits a time that moves on in
 * small steps. For storing, ToFile and the json loader both send frames through eachValue, so the
 * order of the values is laid down in one place.
 */
#include "client/match/playback/record/ReplayData.h"

#include "client/model3d/animation/Anim3D.h"
#include "client/model3d/animation/Anim3DPlayer.h"
#include "engine/asset/AssetKind.h"

namespace match::replay {

namespace {

// All there is to know of a frame, one value after the other.
void eachValue(auto& frame, auto&& visit) {
    const auto place = [&](auto& at) { visit(at.x), visit(at.y), visit(at.z); };
    const auto turn = [&](auto& by) { place(by), visit(by.w); };
    // Writer and Reader both follow this order, as the list holds no names: a value moved, added
    // or left out here makes files stored earlier misread.
    visit(frame.Time), visit(frame.TexAnimTime);
    place(frame.CameraPosition), place(frame.CameraLookAt), place(frame.BallPosition), turn(frame.BallRotation);
    for (auto& player : frame.Players) {
        visit(player.Valid);
        // Valid goes first so that Reader knows whether more follows. An absent player takes one
        // value, a present one 17, and the rest of the frame 15.
        if (!player.Valid) continue;
        place(player.Position), visit(player.Rotation), visit(player.BlendWeight);
        for (auto* moment : {&player.Main, &player.Blend}) visit(moment->Anim), visit(moment->Time), visit(moment->Mirror);
        visit(player.HeadControl), turn(player.HeadRotation);
    }
}

// Motions go by their names.
struct Writer {
    Data::List values;
    void operator()(const auto& value) { values.push_back(engine::Write(value)); }
    void operator()(const std::shared_ptr<const anim3d::Anim3DCore>& motion) { values.push_back(motion ? motion->name : std::string()); }
};

struct Reader {
    const Data::List& values;
    std::size_t at = 0;
    void operator()(auto& value) { Read(value, values.at(at++)); }
    void operator()(std::shared_ptr<const anim3d::Anim3DCore>& motion) {
        std::shared_ptr<anim3d::Anim3D> clip;
        Read(clip, values.at(at++));
        motion = clip ? clip->Core : nullptr;
    }
};

struct StoredReplay {
    struct Event {
        double Time = 0;
        EventType Type{};
        int Player = -1;                           // by index
        std::int64_t Data1 = 0;
        RECORD(Time, Type, Player, Data1)
    };
    int CameraNo = 0;
    std::vector<Data::List> Frames;
    std::vector<Event> Events;
    RECORD(CameraNo, Frames, Events)
};

const bool KNOWN = AddAssetKind<ReplayData>({"json"}, [](const AssetFile& file) {
    StoredReplay stored;
    Read(stored, ParseJson(file.bytes));
    auto data = std::make_shared<ReplayData>(stored.Frames.size(), stored.Events.size());
    data->CameraNo = stored.CameraNo;
    for (auto& values : stored.Frames) {
        // The 0 doesn't last: Time is the first value read and replaces it. The rings are as large
        // as the stored lists, so nothing pushes out anything else.
        eachValue(data->BeginFrame(0), Reader{values});
        data->EndFrame();
    }
    for (auto& [time, type, player, data1] : stored.Events) {
        if (player < -1 || player >= defines::SIDE_NUM * defines::MEMBER_NUM) throw std::out_of_range("a replay tells of somebody who can't be there");
        data->SetEvent(time, type, PlayerID::OfIndex(player), data1);
    }
    return data;
});

}    // namespace

std::string ReplayData::ToFile() const {
    StoredReplay stored{.CameraNo = CameraNo};
    for (std::size_t no = 0; no < FrameCount(); no++) {
        Writer frame;
        eachValue(GetFrameData(no), frame);
        stored.Frames.push_back(std::move(frame.values));
    }
    // GetEventData leaves out the start time itself, so the range begins at the lowest double
    // rather than at 0.
    constexpr double EVER = std::numeric_limits<double>::max();
    for (auto& event : GetEventData(-EVER, EVER)) stored.Events.push_back({event.Time, event.Type, event.PlayerID.Index(), event.Data1});
    return ToJson(engine::Write(stored)) + "\n";
}

// The oldest one makes way.
ReplayFrameData& ReplayData::BeginFrame(double time) {
    if (_frames.empty()) _frames.resize(1);
    // With four slots, all full, and _next at 1, slot 1 is filled anew; after EndFrame frame 0 is
    // slot 2, the oldest left. Apart from Time the slot still holds its old values until the
    // caller sets them.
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
    // A blend counts only on top of a main motion and with a weight above 0. Otherwise its moment
    // stays empty, and ReplayPlayer::evaluate leaves it out.
    player.Blend = player.Main.Anim && blendWeight > 0 ? momentOf(blend) : PlayerReplayData::Moment();
    player.BlendWeight = blendWeight;
    // Slots are used again, so an old head turn is wiped; whoever wants one sets it after this
    // call.
    player.HeadControl = false;
}

void ReplayData::SetEvent(double time, EventType type, PlayerID playerId, std::int64_t data) {
    if (!_events.empty()) _events[_eventCount++ % _events.size()] = {time, type, playerId, data};
}

std::vector<EventReplayData> ReplayData::GetEventData(double startTime, double endTime) const {
    std::vector<EventReplayData> found;
    // The count goes on past the size of the ring: after 10 events in a ring of 4, i runs from 6
    // to 9, through slots 2, 3, 0 and 1, oldest first. A ring of size 0 keeps the count at 0, so
    // the modulo isn't reached.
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
    // With frames at 1.00, 1.05 and 1.10, a time of 1.08 gives the last two and a part of 0.6.
    const auto& prev = GetFrameData(at);
    const auto& post = GetFrameData(std::min(at + 1, _frameCount - 1));
    if (time < prev.Time || time > post.Time) return {};
    const double length = post.Time - prev.Time;
    // Two frames of the same time, or the last frame standing for both, have no length; the 1
    // picks post and avoids a division by zero.
    return {&prev, &post, length > 0 ? float((time - prev.Time) / length) : 1};
}

void ReplayData::CorrectPlayerPosX(double time, PlayerID playerId, float x0, float x1) {
    const auto [prev, post, part] = FindFrameData(time);
    if (!prev) return;
    const auto index = std::size_t(playerId.Index());
    const float x = Mix(prev->Players[index].Position.x, post->Players[index].Position.x, part);
    const auto [low, high] = std::minmax(x0, x1);
    // One shift goes to all frames, so his path keeps its shape. With x at 12 and bounds of 5 and
    // 10 it is -2; between the bounds it is 0.
    if (const float shift = std::clamp(x, low, high) - x; shift != 0)
        for (auto& frame : _frames) frame.Players[index].Position.x += shift;
}

}    // namespace match::replay
