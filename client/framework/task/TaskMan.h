// Steps every task, once a frame, within a budget of time.
#pragma once

#include "client/framework/task/Task.h"

#include <list>

namespace waitable_task {

class TaskMan {
public:
    static TaskMan& Instance();

    void RegisterTask(Task<>::Shared task, TaskPriority priority);
    void Update();    // one frame
    int UpdateCount() const { return _updateCount; }
    Task<>::Shared Current() const { return _current; }

    // In milliseconds for each frame; 0 is no limit. Returns the one before, so that it can be put back.
    int SetMaxTaskTime(int milliseconds) { return std::exchange(_maxTaskTime, milliseconds); }

private:
    struct TaskContext { Task<>::Shared task; Wait wait; };
    using List = std::list<TaskContext>;

    Wait step(Task<>::Shared task);
    bool visit(List& list, List::iterator node);
    void visitHigh();
    void visitNormal();
    bool isTimeUp() const;

    int _maxTaskTime = 5;
    int _updateCount = 0;
    List _normal, _high;
    List::iterator _cursor = _normal.end();    // where the next frame goes on: everybody gets a turn
    Task<>::Shared _current;
    std::chrono::steady_clock::time_point _begun;
    int _steps = 0;
};

// Drives the manager. It is made with the first user and stays.
class TaskManComponent : public Component {
    COMPONENT(TaskManComponent, Component)

    void OnUpdate() override { TaskMan::Instance().Update(); }

public:
    static void Init();
};

}    // namespace waitable_task
