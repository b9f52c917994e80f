// How routines run. Game code needs only what Routine.h says about them.
#pragma once

#include "engine/routine/Routine.h"

#include <coroutine>
#include <source_location>

namespace engine {

class Component;

// What all coroutines of this layer share. Routines that await one another form a chain:
// the outermost was started and has a host, the innermost is the one to go on.
class RoutineState : public Entity {
public:
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception();

protected:
    RoutineState(std::coroutine_handle<> code, const Component* self);

    enum class By { GAME_TIME, REAL_TIME, END_OF_FRAME };

    std::suspend_always sleep(By clock, double seconds);

    const char* _function = "";
    double _wakeTime = 0;
    By _wakeClock = By::GAME_TIME;

private:
    template <class R> friend struct Awaited;
    template <class T> friend class Steps;
    friend class Component;
    friend class Routine;
    friend class Running;
    friend class World;

    bool advance();
    void step();
    void wake();
    void drop();
    void cut();
    void end();

    std::coroutine_handle<> _code;
    Ref<RoutineState> _outer, _inner;
    Component* _host = nullptr;
    std::uint32_t _steps = 0;
    bool _stepping = false, _dropped = false;
};

template <class T> struct Result { T value{}; void return_value(T result) { value = std::move(result); } };
template <> struct Result<void> { void return_void() {} };

template <class R> struct Awaited;

// What the body of a routine can do.
template <class R>
struct RoutineBody : RoutineState, Result<typename R::Value> {
    using RoutineState::RoutineState;

    template <std::derived_from<Routine> Inner>
    auto await_transform(Inner inner) { return Awaited<Inner>{std::move(inner), *this}; }
    auto await_transform(Running other) { return await_transform(Until([other] { return !other; })); }
    auto await_transform(Seconds pause) { return sleep(By::GAME_TIME, pause.count); }
    auto await_transform(RealSeconds pause) { return sleep(By::REAL_TIME, pause.count); }
    auto await_transform(EndOfFrameWait) { return sleep(By::END_OF_FRAME, 0); }
};

// What the body of steps can do.
template <class T>
struct StepsBody : RoutineState {
    using RoutineState::RoutineState;

    T value{};
    std::exception_ptr error;

    auto yield_value(T next) { value = std::move(next); return std::suspend_always{}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

template <class R, class Body>
struct Promise : Body {
    // The compiler hands over the arguments of the coroutine, `this` first.
    explicit Promise(const Component& self, const auto&...) : Body(code(), &self) {}
    Promise() : Body(code(), nullptr) {}

    R get_return_object(std::source_location where = std::source_location::current()) {
        this->_function = where.function_name();
        return R(this);
    }

private:
    auto code() { return std::coroutine_handle<Promise>::from_promise(*this); }
};

template <class R>
struct Awaited {
    R inner;
    RoutineState& outer;

    bool await_ready() const { return !inner.State() || inner.State()->_stepping; }    // gone, or below on the stack
    void await_suspend(std::coroutine_handle<>) const {
        outer._inner = inner.State();
        inner.State()->_outer = &outer;
    }
    typename R::Value await_resume() const {
        if constexpr (!std::is_void_v<typename R::Value>) {
            auto* state = static_cast<RoutineBody<R>*>(inner.State());
            return state ? std::move(state->value) : typename R::Value{};
        }
    }
};

template <class T>
bool Steps<T>::Advance() { return State() && State()->advance(); }

template <class T>
T Steps<T>::Value() const { return State() ? static_cast<StepsBody<T>*>(State())->value : T{}; }

template <class T>
std::exception_ptr Steps<T>::Error() const { return State() ? static_cast<StepsBody<T>*>(State())->error : nullptr; }

// A coroutine outlives the call that makes it, so nothing it uses may belong to the caller. Only `this` of a component
// comes by reference: the coroutine ends in time with it. A lambda would lose what it captured, so it is refused too.
template <class... Args> inline constexpr bool KEEPS_ARGUMENTS = true;
template <class First, class... Rest>
inline constexpr bool KEEPS_ARGUMENTS<First, Rest...> =
    (!std::is_reference_v<First> || std::derived_from<std::remove_cvref_t<First>, Component>) &&
    !(std::is_reference_v<Rest> || ...);

template <class R, class Body, class... Args>
struct Coroutine {
    static_assert(KEEPS_ARGUMENTS<Args...>,
                  "a routine is a free function or a component's member, no lambda, and takes its arguments by value");
    using promise_type = Promise<R, Body>;
};

}    // namespace engine

template <std::derived_from<engine::Routine> R, class... Args>
struct std::coroutine_traits<R, Args...> : engine::Coroutine<R, engine::RoutineBody<R>, Args...> {};

template <class T, class... Args>
struct std::coroutine_traits<engine::Steps<T>, Args...>
    : engine::Coroutine<engine::Steps<T>, engine::StepsBody<T>, Args...> {};
