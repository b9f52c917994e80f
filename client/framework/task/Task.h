// Tasks: long work on the main thread, such as loading models, in steps that share a budget of each frame. Unlike a
// routine, a task may be stepped several times in one frame, and goes on while its owner is hidden.
//
//     Steps<Wait> Uniforms::Build() {
//         co_yield _builders;                       // a semaphore: asking is taking
//         co_yield Task<>::Run(this, DrawShirt());  // another task
//         co_yield Task<>::Wait();                  // the next frame
//     }
#pragma once

#include "client/Client.h"

namespace waitable_task {

// Something that a task can wait for. The question is asked at every visit of the waiting task, and may act.
class ITaskCond {
public:
    virtual ~ITaskCond() = default;
    virtual bool IsCompleted() = 0;
};

using Wait = std::shared_ptr<ITaskCond>;    // none: go on at the next visit, which may be in this frame

enum class TaskStatus { Running = 0, RanToCompletion = 1, Faulted = 2, Canceled = 3 };
enum class TaskPriority { Normal = 0, High = 1 };

template <class T = void>
class Task;

template <>
class Task<void> : public ITaskCond, public std::enable_shared_from_this<Task<void>> {
public:
    using Shared = std::shared_ptr<Task<void>>;
    using Body = Steps<waitable_task::Wait>;

    Task(AnyRef owner, bool hasOwner, Body body) : _owner(owner), _hasOwner(hasOwner), _body(std::move(body)) {}

    // A task belongs to its owner and is cancelled once that is gone. The first step runs inside Run and Start.
    static Shared Create(Ref<Component> owner, Body body);
    static Shared CreateStatic(Body body);
    static Shared Run(Ref<Component> owner, Body body);
    static Shared RunStatic(Body body);
    void Start(TaskPriority priority = TaskPriority::Normal);

    TaskStatus Status() const { return _status; }
    bool IsCompleted() override { return _status != TaskStatus::Running; }
    bool IsFaulted() const { return _status == TaskStatus::Faulted; }
    bool IsCanceled() const { return _status == TaskStatus::Canceled; }

    void Cancel();
    void Finish() { finish(TaskStatus::RanToCompletion); }
    void Failed() { finish(TaskStatus::Faulted); }

    // Starts the next task when this one has ended, in whatever way. Returns it.
    Shared ContinueWith(Shared next);

    static waitable_task::Wait Yield() { return {}; }
    static waitable_task::Wait Wait();                            // for the manager's next frame
    static waitable_task::Wait Wait(waitable_task::Wait wait) { return wait; }
    static waitable_task::Wait Delay(float seconds);
    static waitable_task::Wait WaitUntil(std::function<bool()> condition);
    static waitable_task::Wait WaitAll(std::vector<Shared> tasks);

    static Shared Self();    // the task that is being stepped or asked right now

protected:
    friend class TaskMan;

    virtual waitable_task::Wait step();    // to the next wait; none if it ended or needs none
    bool endIfOwnerGone();
    void finish(TaskStatus status);
    void fail();                           // in a catch block

private:
    AnyRef _owner;
    bool _hasOwner;
    TaskStatus _status = TaskStatus::Running;
    Body _body;
    std::vector<Shared> _next;
};

// What a typed task yields last. Code after it never runs.
struct TaskResult : ITaskCond {
    bool IsCompleted() override { return true; }
};

// A task with a result. It is T{} until then, and if none comes.
template <class T>
class Task : public Task<void> {
    struct Returned : TaskResult {
        T value;
        explicit Returned(T v) : value(std::move(v)) {}
    };

public:
    using Task<void>::Task;
    using Shared = std::shared_ptr<Task>;

    T Result{};

    static Shared Create(Ref<Component> owner, Body body) { return std::make_shared<Task>(owner, true, std::move(body)); }
    static Shared CreateStatic(Body body) { return std::make_shared<Task>(AnyRef(), false, std::move(body)); }
    static Shared Run(Ref<Component> owner, Body body) { return started(Create(owner, std::move(body))); }
    static Shared RunStatic(Body body) { return started(CreateStatic(std::move(body))); }

    static waitable_task::Wait Return(T value) { return std::make_shared<Returned>(std::move(value)); }

protected:
    waitable_task::Wait step() override {
        auto wait = Task<void>::step();
        if (!dynamic_cast<TaskResult*>(wait.get())) return wait;
        if (auto* returned = dynamic_cast<Returned*>(wait.get())) Result = std::move(returned->value);
        Finish();
        return {};
    }

private:
    static Shared started(Shared task) {
        task->Start();
        return task;
    }
};

// A task that calls a function once, in its first step. As a continuation it runs inside the call that ends the other.
template <class T = void>
class FuncTask : public Task<T> {
    std::function<T()> _function;

    Wait step() override {
        if (this->IsCompleted() || this->endIfOwnerGone()) return {};    // it may be cancelled before it begins
        try {
            if constexpr (std::is_void_v<T>) _function();
            else this->Result = _function();
        } catch (...) {
            this->fail();
            return {};
        }
        this->Finish();
        return {};
    }

public:
    FuncTask(std::function<T()> function, Ref<Component> owner)
        : Task<T>(owner, bool(owner), {}), _function(std::move(function)) {}

    static std::shared_ptr<Task<T>> Create(std::function<T()> function, Ref<Component> owner = {}) {
        return std::make_shared<FuncTask>(std::move(function), owner);
    }
    static std::shared_ptr<Task<T>> Run(std::function<T()> function, Ref<Component> owner = {}) {
        auto task = Create(std::move(function), owner);
        task->Start();
        return task;
    }
};

using ActionTask = FuncTask<void>;

// One that has ended already.
Task<>::Shared NopTask();

}    // namespace waitable_task
