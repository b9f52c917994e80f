#pragma once

#include "engine/data/Random.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Throws small pictures from its object: sparks, confetti, steam. Begins anew each time its object is switched on.
class ParticleSystem : public Graphic {
    COMPONENT(ParticleSystem, Graphic)

    std::shared_ptr<Texture> _texture;
    float _duration = 1;                           // seconds in which it throws
    bool _loop = true, _playsAtOnce = true, _shines = true;
    float _rate = 10;                              // a second
    int _burst = 0;                                // at once, at the beginning of each round
    int _most = 100;
    Vec2 _area;                                    // where they start, around the object
    Vec2 _life{1, 1}, _speed{100, 100};            // each between two values, as those below
    Vec2 _direction{0, 360};                       // degrees, from the right counter-clockwise
    Vec2 _spin;                                    // degrees a second
    Vec2 _gravity;
    Vec2 _size{20, 20};                            // at the beginning and at the end of its life, as the colour
    Color _endColor{1, 1, 1, 0};

public:
    std::string SortingLayer = "Default";
    int SortingOrder = 0;

    void Play();                                   // goes on after a pause, else it begins anew
    void Pause() { _state = State::PAUSED; }
    void Stop() { _state = State::STOPPED; }       // those under way live on
    void Clear() { _particles.clear(); }
    bool IsPlaying() const { return _state == State::PLAYING; }
    bool IsAlive() const { return IsPlaying() || !_particles.empty(); }

    bool Loops() const { return _loop; }
    void SetLoops(bool on) { _loop = on; }
    void SetMost(int count) { _most = count; }
    int Count() const { return int(_particles.size()); }

    bool FacesCamera() const override { return true; }
    void Draw(Painter& painter, const Matrix& place, Color color) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    enum class State { STOPPED, PLAYING, PAUSED };
    struct Particle {
        Vec2 at, speed;
        float age, life, turn, spin;
    };

    void throwNew(float seconds);
    float between(Vec2 range) { return _random.Next(range.x, range.y); }

    State _state = State::STOPPED;
    float _time = 0, _owed = 0;                    // of this round; particles that are due
    std::vector<Particle> _particles;
    Random _random{1};                             // its own: how it looks must not change how the game goes
};

}    // namespace engine
