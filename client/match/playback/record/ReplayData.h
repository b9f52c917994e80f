// The last seconds of playback, frame by frame, and what happened in them: kept to be shown again. Motions are referred to,
// not copied. Frames and events are made once and used in turns.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "engine/asset/Asset.h"
#include "engine/data/Geometry.h"

#include <array>
#include <memory>
#include <vector>

namespace anim3d {
class Anim3DCore;
class Anim3DPlayer;
}

namespace match::replay {

ENUM(EventType, Nop, SkillStart, SkillEnd, OffsideKick, ShootKicked, ShootFailed, BallMoveTypeChanged)

struct EventReplayData {
    double Time = 0;
    EventType Type{};
    match::PlayerID PlayerID;
    std::int64_t Data1 = 0;                        // the skill, or how the ball moves
};

struct PlayerReplayData {
    // A moment of a motion; none if there is no motion.
    struct Moment {
        std::shared_ptr<const anim3d::Anim3DCore> Anim;
        float Time = 0;
        bool Mirror = false;
    };
    bool Valid = false;                            // he was there
    Vec3 Position;
    float Rotation = 0;                            // his heading, in degrees
    Moment Main, Blend;
    float BlendWeight = 0;
    bool HeadControl = false;                      // he was looking somewhere
    Quaternion HeadRotation;
};

struct ReplayFrameData {
    double Time = 0;
    Vec3 CameraPosition, CameraLookAt, BallPosition;
    Quaternion BallRotation;
    std::array<PlayerReplayData, std::size_t(defines::SIDE_NUM * defines::MEMBER_NUM)> Players;    // by index
    double TexAnimTime = 0;                            // of the stadium's boards
};

class ReplayData : public Asset {
public:
    ReplayData(std::size_t frameCapacity, std::size_t eventCapacity) : _frames(frameCapacity), _events(eventCapacity) {}

    std::string ToFile() const;

    int CameraNo = 0;

    // A frame is begun, filled, and counts once it has ended.
    ReplayFrameData& BeginFrame(double time);
    void EndFrame() { _frameCount = std::min(_frameCount + 1, _frames.size()); }
    static void SetMotion(PlayerReplayData& player, const anim3d::Anim3DPlayer* main, const anim3d::Anim3DPlayer* blend, float blendWeight);
    void Clear() { _frameCount = _lastFound = 0; }     // the events stay

    std::size_t FrameCount() const { return _frameCount; }
    const ReplayFrameData& GetFrameData(std::size_t no) const { return _frames[(_next + _frames.size() - _frameCount + no) % _frames.size()]; }

    void SetEvent(double time, EventType type, PlayerID playerId = {}, std::int64_t data = 0);
    std::vector<EventReplayData> GetEventData(double startTime, double endTime) const;    // after the first, up to the second

    // The frames around a time, and how far it lies between them. None outside of what was recorded.
    struct Found {
        const ReplayFrameData *prev = nullptr, *post = nullptr;
        float part = 0;
        explicit operator bool() const { return prev; }
    };
    Found FindFrameData(double time);

    // Moves a player in all frames, so that at that time he is between the two.
    void CorrectPlayerPosX(double time, PlayerID playerId, float x0, float x1);

private:
    std::vector<ReplayFrameData> _frames;
    std::size_t _next = 0, _frameCount = 0, _lastFound = 0;
    std::vector<EventReplayData> _events;
    std::size_t _eventCount = 0;                       // of all that there ever were
};

}    // namespace match::replay
