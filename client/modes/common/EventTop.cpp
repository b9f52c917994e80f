/*
 * Runs the top screen of an event: it asks the server for the event's data, tells once how the
 * last one went, and then shows phase, time limit and what the derived mode adds. The phase is
 * kept in _state, which updateInfo renews from days(); getEventData goes by that stored value, so
 * whoever notices a change of phase calls updateInfo first. The buttons do nothing while the
 * screen is busy or a web page is open.
 */
#include "client/modes/common/EventTop.h"

#include "client/common/events/EventResult.h"
#include "client/common/events/EventRewards.h"
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/Text.h"

#include <set>

STORED(EventTop, _limitText, _limit, _disableObjRoot, _disableText, _lastResultPopup, _rankingPopup, _rewardPopup)
HANDLERS(EventTop, OnClickBackButton, OnRankingButtonClicked, OnRewardButtonClicked, OnHelpButtonClicked)

using namespace Qm;
using EventCommon::State;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using Action = SceneManager::Action;

namespace {

std::set<std::string> helped;                          // pages that have opened by themselves: once in a run of the game
[[maybe_unused]] const bool JOINED = StartingOver::JoinAccount([] { helped.clear(); });

}    // namespace

void EventTop::updateInfo() {
    _state = days().Now();
    _disableObjRoot->SetActive(_state != State::Event);
    // Aggregate has a text of its own; the other phases share one, which is unseen during Event.
    _disableText->SetText(GetText(_state == State::Aggregate ? "TXT_JD__00035" : "TXT_JD__00033"));
    _limitText->SetText(days().GetLimitText(_state));
    _limit->SetActive(_state != State::None);
    showInfo();
}

// ---- What the server has to tell -----------------------------------------------------------------------------------

Routine EventTop::enter() {
    {
        // The block gives this up before the help is opened below, since OnHelpButtonClicked does
        // nothing while the screen is busy.
        const auto busy = _busy.Take();
        if (!co_await getEventData()) co_return;
        onEntered();
    }
    const Standing now = standing();
    // The order matters: the page is noted as opened only on a known first visit. Insert gives
    // false for a page that is already there, so coming back doesn't open it again.
    if (now.isKnown && !now.hasEntered && helped.insert(helpPage()).second) OnHelpButtonClicked();
}

Answer<bool> EventTop::getEventData() {
    if (_state == State::None) {
        co_await EventCommon::TellItIsOver();
        go(Action::Reset, SceneNames::kHome);
        co_return false;
    }
    const Net::CommandResult reply = co_await Net::Request(askForData());
    // A failed request alone doesn't end the visit. If the standing is known all the same, the
    // screen goes on with that.
    if (!standing().isKnown) {                         // the first visit has failed: prices and rewards would be empty
        go(Action::Back);
        co_return false;
    }
    if (!reply.HasError && reply.Work()) co_await showLastResult();    // else it would be that of another answer
    updateInfo();
    onEventData();
    co_return true;
}

Routine EventTop::showLastResult() {
    LastResult last = lastResult();
    // Rewards without a category are no rewards; if nothing else is left, neither rank nor pop-up
    // is shown.
    std::erase_if(last.rewards, [](auto& reward) { return reward.Cat1 == EventCommon::CATE::NONE; });
    if (last.rewards.empty()) co_return;
    const auto untilSeen = MenuManager::TakeNonInteractable();    // it's told this once
    co_await showLastRank(last.rank);
    co_await _lastResultPopup->Show(last.rank, std::move(last.rewards));
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

bool EventTop::IsBusy() const { return PlainBody::IsBusy() || WebViewManager::IsWebViewOpen(); }

void EventTop::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Back);
}

void EventTop::OnHelpButtonClicked() {
    if (!IsBusy()) WebViewManager::OpenWebViewSite(helpPage());
}

Routine EventTop::OnRankingButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    const Net::CommandResult reply = co_await Net::Request(askForRanking());
    if (reply.HasError || !reply.Work()) co_return;
    // Kept from before the update, so that a change of phase during the request counts as well as
    // one while the pop-up was open. If Event has become Aggregate by then, the data is fetched
    // anew; if it has become None, getEventData leads the player home.
    const State before = _state;
    updateInfo();
    co_await _rankingPopup->Show(ranking());
    if (days().Now() == before) co_return;
    updateInfo();
    co_await getEventData();
}

Routine EventTop::OnRewardButtonClicked() {
    // Pages count from 0, so this is the second one.
    constexpr std::size_t RANKS = 1;
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    _rewardPopup->MarkRank(RANKS, standing().rank);
    co_await _rewardPopup->Show();
}
