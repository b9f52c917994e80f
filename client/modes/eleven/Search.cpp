/*
 * Keeps the player company while a match is sought, and asks the server whether there is one.
 * WaitForMatch polls in a loop and raises the panel's RunnerNum; OnUpdate compares that with the
 * runners that are lit and starts their clips, and the event at a clip's end turns Run into On.
 * Open resets the count and the wish to cancel, and Close waits for those still running.
 * StopWaiting takes the outcome of WaitForMatch and does what is left to do on the server and on
 * the screen.
 */
#include "client/modes/eleven/Search.h"

#include "client/assets/VanimLoader.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/modes/eleven/ElevenMatch.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;
namespace Send = Net::Mode::Em;

STORED(TBnxMatchingPanel, _window, _earthRoot, _runners)
HANDLERS(TBnxMatchingPanel, OnCancelButtonClicked)

void TBnxMatchingPanel::OnCreated() {
    _window->Owner()->SetActive(false);
    _runners->Reached.Add({this, [this](const std::string& event) {
        // Events count from 1 with two digits: "player01End" belongs to runner 0.
        for (int i = 0; i < MAX_RUNNER; ++i) if (event == Format("player{0:D2}End", i + 1)) run(i, RunnerState::On);
    }});
}

// It opens at once, and its films come when they are there.
Routine TBnxMatchingPanel::load() {
    co_await VanimLoader::Create(_earthRoot, "qm/menu/match/common/menu_match_common", "Match_ani_tour_matching_vanim", "Match_ani_tour_matching_info");
    _isLoaded = co_await _runners->Load(TBElevenMatch::BUNDLE_PATH, "Match_eff_vs22_gauge01_vanim", "Match_eff_vs22_gauge01_info");
    for (int i = 0; i < MAX_RUNNER; ++i) run(i, RunnerState::Off);
}

Routine TBnxMatchingPanel::Open(Callback<> cancel) {
    RunnerNum = 0;
    _isCanceled = false;
    _cancelCallback = std::move(cancel);
    Owner()->SetActive(true);
    // This isn't awaited, so the window opens without its films. OnUpdate leaves the runners alone
    // until _isLoaded is set, while RunnerNum may already grow.
    if (!_isLoaded) Start(load());
    _window->Open();
    co_await Until([this] { return !_window->IsBusy(); });
}

Routine TBnxMatchingPanel::Close() {
    _isCanceled = true;                                    // it's too late for that
    // A runner leaves Run only through its end event, so this depends on OnUpdate starting no new
    // ones in the frame the last one arrives.
    co_await Until([this] { return !isRunning(); });
    _window->Close();
    co_await Until([this] { return !_window->IsBusy(); });
    Owner()->SetActive(false);
}

void TBnxMatchingPanel::run(int runner, RunnerState state) {
    // The labels follow the order of RunnerState. Runner 2 in Run plays "run3_play" on
    // "_root.run_3", since clips count from 1.
    constexpr const char* LABELS[]{"off", "play", "wait"};
    _runnerState[std::size_t(runner)] = state;
    _runners->PlayClip(Format("_root.run_{0}", runner + 1), Format("run{0}_{1}", runner + 1, LABELS[int(state)]));
}

// From left to right. Those who come meanwhile wait until the last ones have arrived.
void TBnxMatchingPanel::OnUpdate() {
    if (!_isLoaded || isRunning()) return;
    // Nobody is in Run here, so the lit ones are the first in the row and their count is also the
    // next index. With 2 lit and 5 wanted, runners 2, 3 and 4 start; with 5 lit and 3 wanted, 4
    // and 3 go out at once. The clamp keeps the index within the array.
    const int lit = int(std::ranges::count(_runnerState, RunnerState::On)), wanted = std::clamp(RunnerNum, 0, MAX_RUNNER);
    for (int i = lit; i < wanted; ++i) run(i, RunnerState::Run);
    for (int i = lit; i > wanted; --i) run(i - 1, RunnerState::Off);
}

void TBnxMatchingPanel::OnCancelButtonClicked() {
    // The button and the back key both end here, and only the first wish reaches the callback
    // until Open or ResetCancel clears the flag.
    if (std::exchange(_isCanceled, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    _cancelCallback();
}

// ---- The questions meanwhile ---------------------------------------------------------------------------------------

// A match that has begun is played, also by who was about to leave. A failure that may pass only costs one question.
Answer<TBElevenMatch::Found> TBElevenMatch::WaitForMatch(Ref<TBnxMatchingPanel> panel, double firstQuestion, std::function<bool()> isCanceled) {
    const double interval = WorkData::WorkUtil::GetPollingSec(Work::Mode().Em().PollingIntervalSec()), patience = Work::Mode().Em().TimeoutSecSinceLastUpdated();
    double next = World::Time() + firstQuestion, end = World::Time() + patience;
    for (;;) {
        // Cancelling during a pause ends the search without another question. If the question is
        // already due, it is still asked, and its reply is looked at before the wish to cancel.
        const bool hasToWait = World::Time() < next;
        co_await Until([&] { return World::Time() >= next || isCanceled(); });
        if (hasToWait && isCanceled()) co_return Found::Cancel;
        const auto reply = co_await Net::RequestInTurn(Send::Polling{}, false, false);
        // The pause counts from the reply, so a slow answer doesn't bring the next question
        // closer.
        next = World::Time() + interval;
        const auto answer = Work::Result().Mode().Em().Polling();
        if (!reply.HasError && answer.IsMatchingFailed()) co_return Found::Failed;
        if (!reply.HasError && Work::Result().StartMatch().Exists()) co_return Found::Success;
        if (isCanceled()) co_return Found::Cancel;
        // The number of runners only rises, and each rise starts the patience anew. If 4 users are
        // followed by 3, 4 stay lit and the time runs on. A reply with an error counts as 0 users
        // and so gets to the check below, where one that can't be retried ends the search at once.
        if (const int users = reply.HasError ? 0 : int(answer.CurrentUserNum()); panel->RunnerNum < users) panel->RunnerNum = users, end = World::Time() + patience;
        else if (World::Time() >= end || (reply.HasError && !reply.Retryable)) co_return Found::Timeout;
    }
}

Routine TBElevenMatch::StopWaiting(Found outcome) {
    // A timeout passes both conditions: the place is given up first, then the player is told. The
    // reply to CancelJoin is ignored, so the message comes either way.
    if (outcome == Found::Cancel || outcome == Found::Timeout) std::ignore = co_await Net::RequestInTurn(Send::CancelJoin{});
    if (outcome == Found::Failed || outcome == Found::Timeout) co_await DialogManager::Instance()->Tell("TXT_TM__00032", "TXT_TB__00102");
}
