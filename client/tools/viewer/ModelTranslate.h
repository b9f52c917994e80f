// Lets fingers handle a model: one turns it, or tilts it, two zoom, three move it. It is held where they have left it.
#pragma once

#include "client/Client.h"

namespace model_viewer {

class ModelTranslate : public Component {
    COMPONENT(ModelTranslate, Component)

public:
    bool IsActive = true;                              // fingers have a say
    bool IsRoll = false;                               // one finger tilts it

    void SetObject(Ref<Object> model);
    void Reset();                                      // as it stood at first

    Ref<Object> Belly() const { return bone("sk_belly"); }
    Ref<Object> Head() const { return bone("sk_head"); }
    Ref<Object> Root() const { return bone("root_main"); }

private:
    static constexpr float ROLL_LIMIT = 85;            // degrees, forwards and backwards

    void OnUpdate() override;
    void turn(Vec2 first, Vec2 newest);
    void zoom(Vec2 first, Vec2 second);
    void move(Vec2 newest);
    void place();
    Ref<Object> bone(const char* name) const { return _object ? _object->FindBelow(name) : nullptr; }

    struct Placed { Vec3 position, angles{0, 180, 0}, scale{300, 300, 300}; };

    Ref<Object> _object;
    Placed _placed;
    float _rollRate = 0.5f;                            // from one limit to the other

    // Each goes on until no finger is left.
    bool _isTranslating = false, _isRotating = false, _isScaling = false;
    std::optional<Vec2> _startTouch;
    Vec2 _before, _beforeOther;                        // where fingers were last
};

}    // namespace model_viewer
