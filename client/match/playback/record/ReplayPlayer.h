// Shows a span of a recording again: ball and players as they were, between the frames too, and what happened meanwhile. At
// an offside pass the picture stands still for a while.
#pragma once

#include "client/match/playback/record/ReplayData.h"
#include "client/model3d/animation/Skeleton.h"

namespace match::replay {

class IReplayCamera {
public:
    virtual ~IReplayCamera() = default;
    virtual void Init() {}
    virtual void UpdateDelta(double seconds, const ReplayData::Found& frames) = 0;    // no frames while the picture stands still
};

class ReplayPlayer {
public:
    struct Span { double start, end; };
    static constexpr Span ALL{0, std::numeric_limits<double>::max()};
    static Span LastSeconds(const ReplayData& data, double seconds);

    ReplayPlayer(ReplayData& data, Span span, const anim3d::Hierarchy& hierarchy, std::unique_ptr<IReplayCamera> camera);
    ~ReplayPlayer();

    double OffsideStopTime = 2;
    double Time() const { return _time; }
    bool IsFinished() const { return _isFinished; }
    double UpdateDelta(double seconds);            // gives back what it didn't use

private:
    struct Body {
        Ref<Object> object, head;
        anim3d::SkeletonBinder bones;
    };

    void show(const ReplayData::Found& frames);
    void pose(Body& body, const PlayerReplayData& prev, const PlayerReplayData& post, float part);
    void evaluate(const PlayerReplayData& player, anim3d::Skeleton& pose);
    double tell(double from, double wanted);

    ReplayData& _data;
    Span _span;
    const anim3d::Hierarchy _hierarchy;
    std::unique_ptr<IReplayCamera> _camera;
    Ref<Object> _ball;
    std::vector<Body> _players;                    // by index
    anim3d::Skeleton _prev, _post, _blend;
    double _time = 0, _stopTime = 0;
    bool _isFinished = false, _hasBegun = false, _hasStopped = false;
};

}    // namespace match::replay
