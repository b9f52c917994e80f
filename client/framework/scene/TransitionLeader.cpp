/*
 * Runs the appearance or disappearance of a screen by starting the ITransition workers of its
 * targets and waiting for the last to report. Busy holds can put off the end, and complete() then
 * tells the owner and the caller's handler. Loading, busy and touch locks are counted, so several
 * holders can overlap. The question before a change of scene is shared by all leaders.
 */
#include "client/framework/scene/TransitionLeader.h"

#include "client/framework/ui/LoadIndicator.h"
#include "engine/object/Log.h"
#include "engine/ui/CanvasGroup.h"

STORED(TransitionLeader, CanvasGroupList, TargetList)

TransitionLeader::BeforeChangeScene TransitionLeader::callbackExecBeforeChangeScene;

namespace {

// Switches something on now, and off when the last copy of the hold goes.
TransitionLeader::Hold take(Ref<TransitionLeader> leader, void (TransitionLeader::*set)(bool), bool on) {
    (leader.Get()->*set)(on);
    // The pointer does not own the leader; its deleter only undoes the switch, and does nothing if
    // the leader has gone first.
    return {leader.Get(), [leader, set, on](void*) {
        if (auto* still = leader.Get()) (still->*set)(!on);
    }};
}

}    // namespace

TransitionLeader::Hold TransitionLeader::TakeLoading() { return take(this, &TransitionLeader::SetLoading, true); }
TransitionLeader::Hold TransitionLeader::TakeBusy() { return take(this, &TransitionLeader::SetBusy, true); }
TransitionLeader::Hold TransitionLeader::TakeNonInteractable() {
    // The setter works the other way round here: false on taking, true on release.
    return take(this, &TransitionLeader::SetInteractable, false);
}

// None, with a word in the log, for what can't be one of this leader's workers.
Ref<ITransition> TransitionLeader::workerOf(Ref<Object> target) {
    // A leader is an ITransition too, so its own object in the list would make it start itself.
    if (target == Owner()) {
        LogAs(Severity::ERROR, "TransitionLeaderの制御対象SceneObjectに自分自身が登録されている");
        return {};
    }
    const auto workers = target ? target->GetAll<ITransition>() : std::vector<Ref<ITransition>>();
    if (workers.size() > 1) {
        LogAs(Severity::ERROR, "一つのSceneObjectに対して複数個のITransitionコンポーネントが登録されている");
        return {};
    }
    return workers.empty() ? nullptr : workers.front();
}

void TransitionLeader::InitAppear() {
    // Raises the lock that complete() lowers after an appearance, so each appearance needs this
    // call first.
    SetInteractable(false);
    for (auto target : TargetList)
        if (auto worker = workerOf(target)) worker->InitAppear();
}

bool TransitionLeader::start(Transition::Action action, Handler onComplete) {
    Send(Owner(), "onTransitionLeaderEventCall", Write(ITransitionEventArgs{action, Transition::Timing::Start}));
    _onComplete = onComplete;
    _nowAction = action;
    if (action == Transition::Action::Disappear) SetInteractable(false);

    auto& workers = workersOf(action);
    workers.clear();
    for (auto target : TargetList) {
        const auto worker = workerOf(target);
        const Handler onWorker(this, &TransitionLeader::onWorkerComplete);
        // A worker is listed only once its start has returned true, so it must report after that,
        // not from within.
        if (worker && (action == Transition::Action::Appear ? worker->StartAppear(onWorker) : worker->StartDisappear(onWorker)))
            workers.push_back(worker);
    }
    // With nothing started no worker will report, so the action is ended from here.
    if (workers.empty()) complete();
    return false;
}

void TransitionLeader::onWorkerComplete(Ref<ITransition> worker, ITransitionEventArgs args) {
    auto& workers = workersOf(args.Action);
    // A worker that is not listed, or reports twice, erases nothing and so cannot end the action
    // again.
    if (std::erase(workers, worker) && workers.empty()) complete();
}

void TransitionLeader::complete() {
    // While busy the action stays pending, and the last SetBusy(false) comes back here.
    if (_nowAction == Transition::Action::None || IsBusy()) return;
    const ITransitionEventArgs args{_nowAction, Transition::Timing::Complete};
    Send(Owner(), "onTransitionLeaderEventCall", Write(args));
    // The field is emptied before the call, so a handler runs once.
    std::exchange(_onComplete, {})(this, args);
    if (args.IsAppear()) SetInteractable(true);
    _nowAction = Transition::Action::None;
}

Routine TransitionLeader::Appear() {
    // The flag is shared with the handler, which may outlive this routine. If the handler runs
    // during the start, the wait finds it set.
    const auto done = std::make_shared<bool>(false);
    StartAppear({this, [done](Ref<ITransition>, ITransitionEventArgs) { *done = true; }});
    co_await Until([done] { return *done; });
}

Routine TransitionLeader::Disappear() {
    const auto done = std::make_shared<bool>(false);
    StartDisappear({this, [done](Ref<ITransition>, ITransitionEventArgs) { *done = true; }});
    co_await Until([done] { return *done; });
}

void TransitionLeader::SetLoading(bool loading) {
    // Two holds count 1, 2, 1, 0: shown at the first 1, hidden at 0. A surplus release changes
    // nothing.
    if (loading && ++_loadingCount == 1) LoadIndicator::Show();
    if (!loading && _loadingCount > 0 && --_loadingCount == 0) LoadIndicator::Hide();
}

void TransitionLeader::SetBusy(bool busy) {
    if (busy) {
        ++_busyCount;
        return;
    }
    // If workers are still listed, the last of them ends the action instead.
    if (_busyCount > 0 && --_busyCount == 0 && _workers[0].empty() && _workers[1].empty()) complete();
}

void TransitionLeader::SetInteractable(bool enable) {
    if (!enable) ++_canvasGroupInactiveCount;
    else if (_canvasGroupInactiveCount > 0) --_canvasGroupInactiveCount;
    else LogAs(Severity::ERROR, "TransitionLeader's canvasGroupInactiveCount is negative value!!");

    for (auto group : CanvasGroupList)
        if (group) group->SetInteractable(IsInteractable());
}

Answer<bool> TransitionLeader::ExecBeforeChangeScene(std::string sceneName) {
    if (!callbackExecBeforeChangeScene) co_return true;
    // The answer may come at once or much later, so its place is shared with the callback. Without
    // a callback, or once it is removed unanswered, the change is allowed.
    const auto answer = std::make_shared<std::optional<bool>>();
    callbackExecBeforeChangeScene(sceneName, [answer](bool mayChange) { *answer = mayChange; });
    // A screen that goes without an answer does not keep the player in it.
    co_await Until([answer] { return answer->has_value() || !callbackExecBeforeChangeScene; });
    co_return answer->value_or(true);
}
