// Several routines that are driven by hand as if they were one. A routine that yields another one waits for it.
#pragma once

#include "client/Client.h"

#include <deque>

namespace Qm {

class FakeStepTask {
public:
    struct Nested;
    using Task = Steps<std::shared_ptr<Nested>>;

    // For co_yield: FakeStepTask::First(loadColours()); or {} to wait for the next step.
    static std::shared_ptr<Nested> First(Task task);

    void StartTask(Task task);    // takes its first step at once
    bool Advance();               // one step of each; false when all have ended

private:
    struct Context {
        Task task;
        int waitTaskIndex = -1;
    };

    bool step(std::size_t index);

    std::deque<Context> m_tasks;    // they stay where they are while new ones come
};

struct FakeStepTask::Nested { Task task; };

}    // namespace Qm
