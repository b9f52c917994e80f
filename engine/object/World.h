#pragma once

#include "engine/object/Object.h"

namespace engine {

// Everything that lives, and the only clock: the same frames give the same run. There is one world at a time.
class World {
public:
    World();
    ~World();

    Ref<Object> Top() { return &_top; }
    void Frame(double seconds);
    static double Time();     // game time at the start of this frame
    static double Delta();    // since the frame before

private:
    friend class Object;
    friend class Component;
    friend class RoutineState;
    friend void Destroy(Ref<Object>);
    friend void Destroy(Ref<Component>);

    struct WakeUp { double time; Ref<RoutineState> routine; std::uint32_t step; };

    void startAndUpdate();
    void stepRoutines();
    void bury();

    static inline World* current = nullptr;

    double _time = 0, _delta = 0;
    Object _top{"World"};
    std::vector<Component*> _fresh, _updated;
    std::vector<WakeUp> _wakeUps, _nextWakeUps;    // what begins to wait in this frame is looked at in the next
    std::vector<Tree> _graves;
};

}    // namespace engine
