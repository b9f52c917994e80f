/*
 * Asks the server for a common kick-off time and holds the match until then. SetUp sends the first
 * question, whose answer starts the countdown for loading; StartSync later runs sync(), which asks
 * on until a time is named and then waits for it. A failure from any side only raises
 * _IsSyncFailed, which the waiting loops watch, and sync() reports it at its end.
 */
#include "client/match/scene/MatchSyncManager.h"

#include "client/framework/ui/SpinnerManager.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/setup/MatchQueries.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/WebApiManager.h"
#include "client/net/commands/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"

namespace Qm {

STORED(MatchSyncManager)

void MatchSyncManager::OnStart() {
    if (const auto api = Net::WebApiManager::Instance()) api->OnErrorDialogSelected.Add({this, &MatchSyncManager::OnErrorDialogSelected});
}

void MatchSyncManager::OnErrorDialogSelected(CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE button) {
    // Only buttons that take the player away from the match count as failure.
    if (LeadsAway(button)) _IsSyncFailed = true;
}

void MatchSyncManager::OnUpdate() {
    if (!_IsUpdateTime) return;
    // Held at the limit, so the rest never falls below zero; reaching it stops the clock.
    _Time = std::min(_Time + World::Delta(), _TimeLimit);
    _IsUpdateTime = _Time < _TimeLimit;
}

Routine MatchSyncManager::SetUp(bool isSyncNecessary) {
    // Stops a sync() still running for the former match and clears the flags before the new ones
    // are set.
    Release();
    _StepNo = 1;
    _IsSyncNecessary = isSyncNecessary;
    _TimeLimit = _Time = 0;
    co_await requestPolling();
}

void MatchSyncManager::Release() {
    _run.Stop();
    _IsSync = _IsSyncFailed = _IsSyncNecessary = _IsUpdateTime = false;
}

void MatchSyncManager::StartSync() {
    if (_IsSync || !_IsSyncNecessary) return;
    // Raised before the start, because sync() lowers it at its end, and after an earlier failure
    // it gets there without waiting at all.
    _IsSync = true;
    _run = Start(sync());
}

Routine MatchSyncManager::requestPolling() {
    if (!_IsSyncNecessary) co_return;
    const auto reply = co_await Net::Request(Net::Match::SyncMatchStartPolling{.StepNo = _StepNo});
    if (reply.HasError) _IsSyncFailed = true;
    co_await NextFrame;
    const auto answer = WorkData::Work::Result().Match().SyncMatchStartPolling();
    const bool isDecided = answer.MatchStartDt() != DateTime();
    // While no time is named, at least one second passes between questions, even if the server
    // gives 0.
    _TimeInterval = std::max(isDecided ? 0.f : 1.f, float(answer.PollingIntervalSec()));
    // Only the first question sets the limit and starts the clock; later ones refresh just the
    // answer and the interval.
    if (_StepNo != 1) co_return;
    _TimeLimit = answer.WaitingSec() ? answer.WaitingSec() : MatchDataManager::GetTimeWait(_StepNo);
    _IsUpdateTime = true;
}

Routine MatchSyncManager::sync() {
    if (!_IsSyncFailed) {
        const auto spinner = SpinnerManager::Take();
        const auto answer = [] { return WorkData::Work::Result().Match().SyncMatchStartPolling(); };
        ++_StepNo;
        co_await requestPolling();
        DateTime kickOff;
        while (!_IsSyncFailed && kickOff == DateTime()) {
            co_await Seconds(_TimeInterval);
            co_await requestPolling();
            kickOff = answer().MatchStartDt();
        }
        // Turns the server's date into a point on the local running clock: 20 s to go at 100 s
        // gives 120.
        const double end = World::RealTime() + kickOff.SecondsSince(HxTime::GetNowJST());      // also if the clock is set back meanwhile
        co_await Until([this, end] { return _IsSyncFailed || World::RealTime() >= end; });
        // A start that the last answer calls delayed counts as failed, even though the wait is
        // over.
        if (answer().IsDelaying()) _IsSyncFailed = true;
    }
    if (_IsSyncFailed) {
        MatchScene::EventManager::GetInstance()->InvokeSyncFailed();
        match::MatchEventMan::GetInstance()->InvokeApplicationSyncFailed();
    }
    _IsUpdateTime = _IsSync = false;
}

}    // namespace Qm
