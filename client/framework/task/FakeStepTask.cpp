/*
 * Steps routines by their index in a deque. A routine that yields another is parked on the index
 * of that one, and its own body goes on only when that one has ended.
 */
#include "client/framework/task/FakeStepTask.h"

namespace Qm {

std::shared_ptr<FakeStepTask::Nested> FakeStepTask::First(Task task) {
    return std::make_shared<Nested>(Nested{std::move(task)});
}

void FakeStepTask::StartTask(Task task) {
    m_tasks.push_back({std::move(task)});
    step(m_tasks.size() - 1);
}

bool FakeStepTask::Advance() {
    bool isRunning = false;
    for (std::size_t i = 0; i < m_tasks.size(); ++i) isRunning |= step(i);
    return isRunning;
}

bool FakeStepTask::step(std::size_t index) {
    Context& context = m_tasks[index];
    if (context.waitTaskIndex >= 0 && step(std::size_t(context.waitTaskIndex))) return true;
    context.waitTaskIndex = -1;
    if (!context.task.Advance()) {
        if (const auto error = context.task.Error()) std::rethrow_exception(error);
        return false;
    }
    if (const auto nested = context.task.Value()) {
        // The size before the append is the index of the new routine: with two present it gets 2.
        context.waitTaskIndex = int(m_tasks.size());
        StartTask(std::move(nested->task));
    }
    return true;
}

}    // namespace Qm
