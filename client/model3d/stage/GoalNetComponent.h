// Shows the nets of both goals, and lets them swing where the ball meets them. One of them moves at a time.
#pragma once

#include "client/Client.h"
#include "client/match/playback/common/GoalNet.h"
#include "engine/data/Geometry.h"

namespace engine {
class Material;
class Mesh;
class SharedLibrary;
}

namespace model3d {

class GoalNetComponent : public Component, public GoalNet {
    COMPONENT(GoalNetComponent, Component)

    Ref<Object> Ball;
    float BallRadius = 0.11f;                          // 0: it goes through

public:
    GoalNetComponent();
    ~GoalNetComponent() override;

    void SetBall(Ref<Object> ball) { Ball = ball; }
    void SetEnable(bool on) override { _isOn = on; }
    bool IsStable() const override { return _active < 0; }
    void ForcedUpdate() override;
    void WaitStable() override;

private:
    struct Functions;

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;
    void step();
    void touch();
    void readPoints(Mesh& mesh) const;

    std::unique_ptr<Functions> _net;                   // none without the library: then nothing is shown
    std::shared_ptr<Material> _material;
    std::shared_ptr<Mesh> _still, _moving;
    int _active = -1;                                  // the goal whose net moves
    bool _isOn = true, _hasStepped = false;
};

}    // namespace model3d
