#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Object.h"

namespace engine {

std::vector<Component*> Receivers(Ref<Object> object, bool runningOnly = true);

// Calls an operation on every running component that has it, in their order. An error is logged and the next goes on.
//
//     Send(screen, &BackKey::OnBackKey);
//     const bool waits = Send(screen, &Closing::Begin);
//
// If it has a result, only the first is called. There may be none, or it fails: then the result is empty.
template <class T, class F, class... Args>
auto Send(Ref<Object> to, F T::*operation, Args&&... args) {
    using Result = std::decay_t<std::invoke_result_t<F T::*, T&, Args&...>>;
    for (Component* component : Receivers(to)) {
        T* receiver = dynamic_cast<T*>(component);
        if (!receiver) continue;
        try {
            if constexpr (std::is_void_v<Result>) (receiver->*operation)(args...);
            else return (receiver->*operation)(args...);
        } catch (...) {
            LogError(component, NameOf<T>());
        }
        if constexpr (!std::is_void_v<Result>) break;
    }
    return Result();
}

// The same by name, for operations that classes list in MESSAGES. It reaches components in any state.
void Send(Ref<Object> to, std::string_view message, const Data& argument = {});
Callback<> MessageTo(Ref<Object> to, std::string message, Data argument = {});    // for those who call back

// From any thread, for the platform, which knows active objects by their names. It arrives in the next frame.
void PostMessage(std::string objectName, std::string message, std::string text);

}    // namespace engine
