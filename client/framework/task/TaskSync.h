// What orders tasks that share something: exclusive and counted access. A task takes it by waiting for it, and gives it
// back with Dispose, or by dropping a hold. Nobody queues: the first waiting task that is visited takes it.
#pragma once

#include "client/framework/task/Task.h"

namespace waitable_task {

class TaskSemaphore : public ITaskCond {
public:
    explicit TaskSemaphore(int maxCount) : _free(maxCount) {}
    TaskSemaphore(int, int initCount) : _free(initCount) {}

    bool IsCompleted() override { return _free > 0 && _free--; }    // asking is taking
    void Dispose() { ++_free; }

    // For the task that has waited: gives it back when it goes out of scope, also when the task is cut off.
    [[nodiscard]] static std::shared_ptr<void> Hold(std::shared_ptr<TaskSemaphore> taken) {
        return {taken.get(), [taken](void*) { taken->Dispose(); }};
    }

private:
    int _free;
};

struct TaskMutex : TaskSemaphore {
    TaskMutex() : TaskSemaphore(1) {}
};

struct TaskBool : ITaskCond {
    bool Value = false;
    bool IsCompleted() override { return Value; }
};

}    // namespace waitable_task
