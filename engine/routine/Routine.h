#pragma once

#include "engine/object/Ref.h"

#include <exception>
#include <functional>

namespace engine {

class RoutineState;

// Work that goes on over many frames, told as one function:
//
//     Routine Popup::Close() {
//         auto lock = Input().Take();    // let go on every way out
//         co_await FadeOut();            // another routine; or NextFrame, Seconds(0.3), Until(...), a Running
//         Destroy(Owner());
//     }
//
// To call one runs nothing: start it on a component, or await it. It ends early
// - when the object it was started on is switched off or destroyed,
// - when the component whose member it is goes, wherever it was started or awaited.
// Its locals are destroyed then, and whoever awaits it goes on.
class [[nodiscard("start it or await it")]] Routine {
public:
    using Value = void;

    Routine() = default;
    explicit Routine(RoutineState* state);
    Routine(Routine&& other) noexcept : _state(std::exchange(other._state, {})) {}
    Routine& operator=(Routine&& other) noexcept { std::swap(_state, other._state); return *this; }
    ~Routine();

    RoutineState* State() const;    // none once it has ended

private:
    Ref<RoutineState> _state;
};

// A routine with a result. One that failed or was cut off gives T{}, so let T{} say that nothing came.
template <class T>
class [[nodiscard("start it or await it")]] Answer : public Routine {
public:
    using Value = T;
    using Routine::Routine;
};

// A routine that was started. Reads false once it has ended or was stopped.
class Running {
public:
    struct Stopped : Routine {};    // unlike other routines it may be dropped without a word

    Running() = default;
    explicit Running(RoutineState* state);
    explicit operator bool() const;
    Stopped Stop();                 // drop the result to end the routine; start it to go on where it stood

private:
    Ref<RoutineState> _state;
};

struct Seconds { double count; };                  // of game time; 0 still waits for the next frame
inline constexpr Seconds NextFrame{0};
struct RealSeconds { double count; };              // of real time, however fast the game runs
inline constexpr struct EndOfFrameWait {} EndOfFrame;    // layout is done, sizes are final
Routine Until(std::function<bool()> condition);    // tested at once, then once a frame

// Work that somebody drives by hand, for example within a time budget. It yields what it waits for:
//
//     Steps<Wait> Stadium::Load() { co_yield Mount(_bundle); ... }
//
// It ends when it is dropped (`steps = {}`) and, like a routine, before the component whose member it is.
template <class T>
class [[nodiscard("drive it")]] Steps : Routine {    // privately, as it is neither started nor awaited
public:
    using Routine::Routine;

    bool Advance();                      // to the next co_yield; false if there is none
    T Value() const;                     // what it yielded last
    std::exception_ptr Error() const;    // what ended it, if that was an error; nobody else logs it
};

}    // namespace engine

#include "engine/routine/RoutineState.h"
