// Balls that roll past, one behind the other, until one of them is kicked.
#pragma once

#include "client/Client.h"

#include <list>
#include <map>
#include <vector>

struct GachaBallEmitterConfig;

namespace gacha {

class BallEmitter {
public:
    static constexpr std::uint32_t SHINING = 3001;

    BallEmitter(Ref<Object> root, const GachaBallEmitterConfig& conf);

    std::function<void(Ref<Object> ball)> Emitted;

    std::vector<Running> Load();                       // a model for each kind of ball
    void SetPos(Vec3 start, Vec3 kick);
    void Start();                                      // as if it had been going on for long
    void Update(double seconds);
    void Stop();

    // Chooses the ball that comes to the kick in so many frames, or the nearest one later, and makes it the one that was
    // drawn. So many seconds are left until the kick has to begin.
    double CalcKickBall(int remainingFrames);
    Ref<Object> PullKickBallFromBalls();               // out of the row
    void Change(Ref<Object> ball, std::uint32_t ballId) const;     // to another kind, if there is a model of it

private:
    struct Ball {
        Ref<Object> object;
        double remainTime;
    };

    void emit(double age);
    Ref<Object> model(std::uint32_t ballId, Ref<Object> parent) const;

    Ref<Object> _root;
    const GachaBallEmitterConfig& _conf;
    std::map<std::uint32_t, Ref<Object>> _ballDic;     // hidden, to be copied
    std::list<Ball> _balls;                            // the oldest first
    Ref<Object> _targetBall;
    Vec3 _startPos, _kickPos, _dir;
    double _nextEmitRemainTime = 0;
    bool _isActive = false;
};

}    // namespace gacha
