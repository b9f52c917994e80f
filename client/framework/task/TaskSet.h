// Routines that run side by side, to wait for all of them:
//
//     TaskSet loading(this);
//     loading.StartTask(loadCards());
//     loading.StartTask(loadBanners());
//     co_await loading.Wait();
#pragma once

#include "client/framework/task/Task.h"

namespace Qm {

class TaskSet : public waitable_task::ITaskCond {
public:
    explicit TaskSet(Ref<Component> owner) : _owner(owner) {}

    void StartTask(Routine routine) { _running->push_back(_owner->Start(std::move(routine))); }
    bool IsBusy() const { return isBusy(*_running); }    // not of routines that were cut off
    bool IsCompleted() override { return !IsBusy(); }
    Routine Wait() const { return Until([running = _running] { return !isBusy(*running); }); }

private:
    using List = std::vector<Running>;

    static bool isBusy(const List& all) { return std::ranges::any_of(all, [](auto& each) { return bool(each); }); }

    Ref<Component> _owner;
    std::shared_ptr<List> _running = std::make_shared<List>();    // a wait may outlive the set
};

}    // namespace Qm
