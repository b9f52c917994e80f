/*
 * Takes a task from its creation to its end. Start hands it to TaskMan, which calls step to run
 * the body to its next wait. The body's end, an error, a gone owner and a cancellation all lead to
 * finish, which sets the status, drops the body and starts the tasks that follow.
 */
#include "client/framework/task/Task.h"

#include "client/framework/task/TaskMan.h"

namespace waitable_task {

namespace {

struct Condition : ITaskCond {
    std::function<bool()> test;
    explicit Condition(std::function<bool()> t) : test(std::move(t)) {}
    bool IsCompleted() override { return test(); }
};

}    // namespace

Task<>::Shared Task<>::Create(Ref<Component> owner, Body body) {
    return std::make_shared<Task>(owner, true, std::move(body));
}

Task<>::Shared Task<>::CreateStatic(Body body) { return std::make_shared<Task>(AnyRef(), false, std::move(body)); }

Task<>::Shared Task<>::Run(Ref<Component> owner, Body body) {
    auto task = Create(owner, std::move(body));
    task->Start();
    return task;
}

Task<>::Shared Task<>::RunStatic(Body body) {
    auto task = CreateStatic(std::move(body));
    task->Start();
    return task;
}

void Task<>::Start(TaskPriority priority) { TaskMan::Instance().RegisterTask(shared_from_this(), priority); }

void Task<>::Cancel() {
    if (!IsCompleted()) finish(TaskStatus::Canceled);
}

Task<>::Shared Task<>::ContinueWith(Shared next) {
    if (IsCompleted()) next->Start();
    else _next.push_back(next);
    return next;
}

bool Task<>::endIfOwnerGone() {
    // The flag tells a task whose owner is gone from a static one, which has an empty reference
    // from the beginning.
    if (!_hasOwner || _owner) return false;
    Cancel();
    return true;
}

Wait Task<>::step() {
    if (endIfOwnerGone()) return {};
    if (_body.Advance()) return _body.Value();
    if (IsCompleted()) return {};
    if (const auto error = _body.Error()) {
        // Thrown again so that fail runs inside a catch block, as it requires.
        try { std::rethrow_exception(error); } catch (...) { fail(); }
    } else {
        Finish();
    }
    return {};
}

// Whoever waits for it goes on as if all were well.
void Task<>::fail() {
    LogError(_owner, "task");
    Failed();
}

// The body goes first, and with it whatever its locals hold; then what follows takes its first step.
void Task<>::finish(TaskStatus status) {
    // Keeps the task alive to the end of this method, as dropping the body or starting the next
    // tasks may release the last other reference.
    const auto self = shared_from_this();
    _status = status;
    _body = {};
    for (auto& next : std::exchange(_next, {})) next->Start();
}

Task<>::Shared Task<>::Self() { return TaskMan::Instance().Current(); }

Wait Task<>::Wait() {
    // Taken when the wait is made: one made at count 7 holds through all visits at 7 and is over
    // at 8.
    const int frame = TaskMan::Instance().UpdateCount();
    return WaitUntil([frame] { return TaskMan::Instance().UpdateCount() != frame; });
}

Wait Task<>::Delay(float seconds) {
    const double end = World::RealTime() + seconds;
    return WaitUntil([end] { return World::RealTime() >= end; });
}

Wait Task<>::WaitUntil(std::function<bool()> condition) { return std::make_shared<Condition>(std::move(condition)); }

Wait Task<>::WaitAll(std::vector<Shared> tasks) {
    return WaitUntil([tasks = std::move(tasks)]() mutable {
        // Tasks that have ended leave the lambda's own list, so they aren't asked again. Null
        // counts as ended, and an empty list is complete at once.
        std::erase_if(tasks, [](auto& task) { return !task || task->IsCompleted(); });
        return tasks.empty();
    });
}

Task<>::Shared NopTask() {
    auto task = Task<>::CreateStatic({});
    task->Finish();
    return task;
}

}    // namespace waitable_task
