/*
 * Turns touches into a position, angles and a scale in _placed, which place() writes to the model.
 * These belong to the component, so a new model stands just as the last one was left. The number
 * of fingers picks the gesture; its first update only notes where they are, and later ones add the
 * way they have gone since.
 */
#include "client/tools/viewer/ModelTranslate.h"

#include "engine/ui/Pointer.h"

namespace model_viewer {

STORED(ModelTranslate)

namespace {

// Mixes the four parts one by one, then brings the result back to length 1, as a rotation needs.
Quaternion between(Quaternion from, Quaternion to, float part) {
    const auto mix = [part](float a, float b) { return a + (b - a) * part; };
    const Quaternion mixed{mix(from.x, to.x), mix(from.y, to.y), mix(from.z, to.z), mix(from.w, to.w)};
    const float length = std::sqrt(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
    return {mixed.x / length, mixed.y / length, mixed.z / length, mixed.w / length};
}

}    // namespace

void ModelTranslate::SetObject(Ref<Object> model) {
    _object = model;
    place();
}

void ModelTranslate::Reset() {
    _isTranslating = _isRotating = _isScaling = false;
    _rollRate = 0.5f;
    _placed = {};
    place();
}

void ModelTranslate::place() {
    if (!_object) return;
    _object->Place().SetPosition(_placed.position);
    _object->Place().SetRotation(Quaternion::Euler(_placed.angles));
    _object->Place().SetScale(_placed.scale);
}

void ModelTranslate::OnUpdate() {
    if (!IsActive || !_object) return;
    const auto touches = Pointers::Touches();
    if (touches.empty()) {
        _isTranslating = _isRotating = _isScaling = false;
        _startTouch.reset();
    } else if (touches.size() == 1) {
        turn(touches[0].position, touches[0].position);
    } else if (touches.size() == 2) {
        zoom(touches[0].position, touches[1].position);
    } else {
        move(touches.back().position);
    }
    place();
}

void ModelTranslate::turn(Vec2 first, Vec2 newest) {
    constexpr float ROLL_SPEED = 0.33f;
    if (!_startTouch) {
        _startTouch = first;
        return;
    }
    if (!_isRotating) {
        // A tap is not a turn until the finger is far enough from its start. Meanwhile _before
        // keeps up with it, so the model doesn't jump by that distance when turning begins.
        _isRotating = (first - *_startTouch).Length() > Pointers::DRAG_DISTANCE;
        _before = newest;
        return;
    }
    const Vec2 way = newest - std::exchange(_before, newest);
    if (!IsRoll) {
        _placed.angles.y -= way.x;
        return;
    }
    // The rate runs from 0, tilted by 85 degrees, over 0.5, upright, to 1, tilted by -85. A way of
    // 17 changes it by 17 / 170 * 0.33, or 0.033.
    _rollRate = std::clamp(_rollRate + way.y / (2 * ROLL_LIMIT) * ROLL_SPEED, 0.f, 1.f);
    const auto tilted = [&](float angle) { return Quaternion::Euler({angle, _placed.angles.y, _placed.angles.z}); };
    _placed.angles = between(tilted(ROLL_LIMIT), tilted(-ROLL_LIMIT), _rollRate).Euler();
}

void ModelTranslate::zoom(Vec2 first, Vec2 second) {
    constexpr float SPEED = 0.5f, SMALLEST = 10;
    if (std::exchange(_isScaling, true)) {
        // Fingers that go from 100 to 140 apart add 20, so a scale of 300 becomes 320.
        const float grown = ((first - second).Length() - (_before - _beforeOther).Length()) * SPEED;
        // The floor keeps the scale from reaching zero or turning negative, which would mirror the
        // model.
        const float scale = std::max(SMALLEST, _placed.scale.x + grown);
        _placed.scale = {scale, scale, scale};
    }
    _before = first;
    _beforeOther = second;
}

void ModelTranslate::move(Vec2 newest) {
    constexpr float SPEED = 0.8f;
    // A way of 10 moves the model by 8.
    if (std::exchange(_isTranslating, true)) _placed.position += Vec3((newest - _before) * SPEED);
    _before = newest;
}

}    // namespace model_viewer
