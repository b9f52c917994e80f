// Work that takes longer than a frame, on another thread:
//
//     const Tables tables = co_await InBackground([text = std::move(text)] { return Parse(text); });
//
// It takes all it needs along, and touches nothing that belongs to the main thread: no objects, no components, no assets
// in use, and it waits for no other work. An error in it is logged and gives T{}. Off screen the next frame waits for it.
#pragma once

#include "engine/routine/Routine.h"

#include <future>

namespace engine {

class Background {
public:
    explicit Background(std::function<void()> work);

    bool IsDone() const;
    static bool IsAnyUnderWay();
    void CheckError() const { _end.get(); }    // throws what ended it

private:
    std::shared_future<void> _end;
};

template <class F, class T = std::invoke_result_t<F&>>
Answer<T> InBackground(F work) {
    auto result = std::make_shared<T>();
    const Background background([result, work = std::move(work)]() mutable { *result = work(); });
    do co_await NextFrame; while (!background.IsDone());
    background.CheckError();
    co_return std::move(*result);
}

}    // namespace engine
