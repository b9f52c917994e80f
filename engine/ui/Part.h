#pragma once

#include "engine/object/Stored.h"

namespace engine {

// The component of a class or one derived from it, for the walks that each frame makes over all widgets: it's much quicker
// than Object::Get. The class needs a COMPONENT of its own.
template <class T>
T* Part(const Object& object) {
    for (auto& component : object.Components())
        if (component->GetClass().Is(T::CLASS)) return static_cast<T*>(component.get());
    return nullptr;
}

// The first one that runs.
template <class T>
T* RunningPart(const Object& object) {
    for (auto& component : object.Components())
        if (component->IsRunning() && component->GetClass().Is(T::CLASS)) return static_cast<T*>(component.get());
    return nullptr;
}

}    // namespace engine
