/*
 * Moves a crowd of particles once a frame and draws each as one textured quad. OnLateUpdate ages
 * and moves those under way, drops the ones whose life is over and, while the state is PLAYING,
 * lets throwNew add others. Play, Pause and Stop change the state rather than the particles:
 * stopped ones finish their lives, paused ones stand still.
 */
#include "engine/effect/ParticleSystem.h"

namespace engine {

STORED(ParticleSystem, _texture, _duration, _loop, _playsAtOnce, _shines, _rate, _burst, _most, _area, _life, _speed,
       _direction, _spin, _gravity, _size, _endColor, SortingLayer, SortingOrder)

namespace {

constexpr float RADIANS = 0.017453293f;

}    // namespace

void ParticleSystem::Play() {
    // After a pause the time and the debt are kept, so the burst isn't thrown a second time.
    if (_state == State::STOPPED) {
        _time = 0;
        _owed = float(_burst);
    }
    _state = State::PLAYING;
}

void ParticleSystem::OnEnabled() {
    _random = Random(Id());                        // those that begin together look different
    if (_playsAtOnce) Play();
}

void ParticleSystem::OnDisabled() {
    Stop();
    Clear();
}

void ParticleSystem::OnLateUpdate() {
    if (_state == State::PAUSED) return;
    const auto seconds = float(World::Delta());
    for (Particle& particle : _particles) {
        particle.age += seconds;
        particle.speed += _gravity * seconds;
        particle.at += particle.speed * seconds;
        particle.turn += particle.spin * seconds;
    }
    // The dead go before new ones are thrown, which makes room for these under _most.
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (_state == State::PLAYING) throwNew(seconds);
}

void ParticleSystem::throwNew(float seconds) {
    // Without a loop the state stays PLAYING, though nothing more is thrown, until the last
    // particle has died.
    if (_time >= _duration) {
        if (_loop) _time = 0, _owed += float(_burst);
        else return _particles.empty() ? Stop() : void();
    }
    _time += seconds;
    constexpr float MOST_AT_ONCE = 10'000;
    // Fractions are carried over: at a rate of 10, a frame of 0.25 seconds owes 2.5, so two are
    // thrown and 0.5 waits. The limit keeps a very long frame from running the loop endlessly.
    _owed = std::min(_owed + _rate * seconds, MOST_AT_ONCE);
    for (; _owed >= 1; --_owed) {
        // When it's full the debt is paid all the same, else a backlog would pour out as soon as
        // there's room.
        if (Count() >= _most) continue;
        const float angle = between(_direction) * RADIANS;
        const Vec2 half = _area / 2, start{between({-half.x, half.x}), between({-half.y, half.y})};
        const Vec2 speed = Vec2{std::cos(angle), std::sin(angle)} * between(_speed);
        _particles.push_back({start, speed, 0, between(_life), 0, between(_spin)});
    }
}

void ParticleSystem::Draw(Painter& painter, const Matrix& place, Color color) {
    const float shape = _texture ? float(_texture->Height()) / float(_texture->Width()) : 1;
    std::vector<Vertex> vertices;
    for (const Particle& particle : _particles) {
        const float age = particle.age / particle.life, width = Mix(_size.x, _size.y, age);
        const std::uint32_t tint = Packed(color * Mix({}, _endColor, age));
        const float sine = std::sin(particle.turn * RADIANS) * width / 2,
                    cosine = std::cos(particle.turn * RADIANS) * width / 2;
        // The second axis is the first turned by 90 degrees and scaled by the picture's shape: a
        // picture of 64 by 32 at width 20 is 10 high.
        const Vec2 right{cosine, sine}, up = Vec2{-sine, cosine} * shape;
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}})
            vertices.push_back(
                {place * Vec3(particle.at + right * (corner.x * 2 - 1) + up * (corner.y * 2 - 1)), corner, tint});
    }
    painter.DrawQuads(_texture, vertices, _shines ? Blend::ADD : Blend::NORMAL);
}

}    // namespace engine
