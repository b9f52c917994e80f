/*
 * Shows stamps as balloons in two columns, one for the player's own and one for everybody else's.
 * Own stamps are shown on arrival; others wait in _pending until play reaches their time, then
 * move to _due, from which late ones are let out one after another. showStamp takes a free
 * balloon, binds sender and picture to it, starts it and moves the older ones in its column. From
 * then on each balloon eases to its place, shrinks and switches itself off, which makes it free
 * again.
 */
#include "client/match/hud/controls/Stamps.h"

#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchStampManager.h"
#include "client/sound/Sound.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Smooth.h"
#include "engine/asset/Blueprint.h"
#include "engine/ui/Button.h"

namespace match::panel {

namespace {

constexpr std::size_t MOST = 256;                      // balloons, and stamps that wait
// Limits both how many late stamps one update shows and how many balloons a column holds before
// the oldest has to fade.
constexpr int MOST_AT_ONCE = 4;
constexpr double LONGEST_DELAY = 5;                    // seconds over which late ones are spread

}    // namespace

// ---- A balloon -------------------------------------------------------------------------------------------------------

STORED(MatchPanelStampComponent, Label, Visual, EndTime, EpilogTime, SmoothTime)
HANDLERS(MatchPanelStampComponent, OnPlaySE)

void MatchPanelStampComponent::OnPlaySE(std::string label) { Tonvi::AudioManager::Play(label); }

// Balloons are used again, so whatever the last use left behind is reset: time, speed, place and
// size.
void MatchPanelStampComponent::Begin(bool isOurs) {
    Owner()->SetAsLast();
    Owner()->SetActive(true);
    _startTime = MatchTime::time;
    _velocity = {};
    _goalY = 0;
    Place().SetPosition({});
    Visual->Place().SetScale({1, 1, 1});
    Label->SetActive(!isOurs);
    Owner()->GetFirstBelow<Animator>()->SetTrigger(isOurs ? "ShowLeft" : "ShowRight");
}

// Moves the start back so that the full-size time is just over. With 2.6 seconds, one begun at 10
// gets 8.4 at time 11 and starts to shrink. The smaller value is kept, so one that already shrinks
// doesn't start over.
void MatchPanelStampComponent::StartFadeOut() { _startTime = std::min(_startTime, MatchTime::time - EndTime); }

void MatchPanelStampComponent::OnUpdate() {
    const auto over = float(MatchTime::time - _startTime) - EndTime;
    if (over >= EpilogTime) return Finish();
    // By default a balloon is at half size 2.725 seconds after its start: 1 - 0.125 / 0.25.
    const float size = over > 0 ? 1 - over / EpilogTime : 1;
    Visual->Place().SetScale({size, size, 1});
    // RiseBy just moves the goal, so several pushes in a row blend into one movement.
    Place().SetPosition(Smooth(Place().Position(), {0, _goalY}, _velocity, SmoothTime, float(MatchTime::deltaTime)));
}

// ---- All of them -----------------------------------------------------------------------------------------------------

STORED(MatchPanelStampPanelComponent, StampBlueprint, MoveUpYFirst, MoveUpY)

void MatchPanelStampPanelComponent::OnCreated() {
    const auto hub = MatchEventMan::GetInstance();
    hub->OnStampReceived.Add({this, &MatchPanelStampPanelComponent::onReceived});
    hub->OnStampDispChanged.Add({this, [this](bool on) {
        if (on) return;
        // Only the others' balloons go; our own stay. The list is emptied before they are
        // finished.
        for (const auto stamp : std::exchange(_shown[1], {})) if (stamp) stamp->Finish();
    }});
}

// Others' stamps are seen at the same moment of the match at which they were sent.
void MatchPanelStampPanelComponent::onReceived(double time, UserID sender, StampID stamp) {
    const Request request{time, sender, stamp};
    if (sender == MatchCommon::Common().Data->UserID) return showStamp(request);
    // upper_bound puts a stamp behind those of the same time, so they keep the order in which they
    // came. Once the list is full, further ones are dropped.
    if (_pending.size() < MOST) _pending.insert(std::ranges::upper_bound(_pending, time, {}, &Request::startTime), request);
}

void MatchPanelStampPanelComponent::OnUpdate() {
    const double now = stage::MatchStageMan::Instance()->PlayingTime;
    while (!_pending.empty() && _pending.front().startTime <= now) {
        _due.push_back(_pending.front());
        _pending.erase(_pending.begin());
        _queueStartTime = now;
        // Spreads all that are due over the lateness of the oldest. At 100, with three due and the
        // oldest from 97, the pause is 3 / 3 = 1 second. Each new arrival restarts the count with
        // those still left.
        _pause = std::min(now - _due.front().startTime, LONGEST_DELAY) / double(_due.size());
        // One that is exactly on time gives 0, which the division below can't take.
        if (_pause <= 0) _pause = 1;
        _popped = 0;
    }
    if (_due.empty()) return;
    // The first one comes at once.
    const int count = std::min(int(std::floor((now - _queueStartTime) / _pause)) + 1 - _popped, int(_due.size()));
    // With a pause of 1, after 1.2 seconds floor(1.2) + 1 = 2 should have come; if one has been
    // popped, count is 1.
    for (int i = 0; i < count; ++i) {
        // After a long gap the older ones are dropped unseen: of ten, the last four are shown.
        if (i >= count - MOST_AT_ONCE) showStamp(_due.front());
        _due.pop_front();
        ++_popped;
    }
}

void MatchPanelStampPanelComponent::showStamp(const Request& request) {
    const bool isOurs = request.account == MatchCommon::Common().Data->UserID;
    if (!MatchOption::Stamp(TeamTargetEx::GetSide(isOurs ? defines::TeamTarget::Our : defines::TeamTarget::Their))) return;
    const auto stamp = take();
    if (!stamp) return;
    auto& binder = MatchPanelMan::Binder();
    // Bound before Begin, so the balloon has its new content when it appears.
    binder.ResetAllTarget();
    binder.SetTargetStamp(request.account, request.stamp);
    binder.RoledName = MatchOption::ShowStampSenderRole();
    binder.BindValue(stamp->Owner());
    stamp->Begin(isOurs);

    auto& shown = _shown[!isOurs];
    // A balloon used again may still be listed from its last use. It has to go, or it would be in
    // this column twice and be pushed by itself.
    std::erase_if(shown, [&](Stamp each) { return !each || !each->Owner()->IsOn() || each == stamp; });
    shown.insert(shown.begin(), stamp);
    for (std::size_t i = 1; i < shown.size(); ++i) {
        if (i == 1) shown[i]->Owner()->GetFirstBelow<Animator>()->SetTrigger("Rise");
        // Each new stamp moves a balloon one place on, so the heights add up: 84, then 144, then
        // 204 by default. The fifth fades where it is.
        if (i < MOST_AT_ONCE) shown[i]->RiseBy(i == 1 ? MoveUpYFirst : MoveUpY);
        else shown[i]->StartFadeOut();
    }
}

MatchPanelStampPanelComponent::Stamp MatchPanelStampPanelComponent::take() {
    // Balloons that have finished are used first; new ones are spawned until there are MOST.
    for (const auto stamp : _all) if (stamp && !stamp->Owner()->IsOn()) return stamp;
    if (_all.size() >= MOST || !StampBlueprint) return {};
    return _all.emplace_back(Spawn(*StampBlueprint, Owner())->Get<MatchPanelStampComponent>());
}

// ---- The button ------------------------------------------------------------------------------------------------------

STORED(MatchPanelStampSenderComponent)
HANDLERS(MatchPanelStampSenderComponent, OnDispClicked)

void MatchPanelStampSenderComponent::OnCreated() {
    const auto hub = MatchEventMan::GetInstance();
    hub->OnHUDVisibleChanged.Add({this, [this](bool visible) { if (!visible && !Owner()->IsActive()) MatchScene::EventManager::GetInstance()->InvokeStampClosed(); }});
    hub->OnStampSendDisabled.Add({this, [this] { Owner()->Get<Button>()->SetInteractable(false); }});
    // Sending may have been disabled before this listener was there, so the present state is asked
    // for as well.
    if (const auto stamps = Qm::MatchStampManager::Instance(); stamps && !stamps->IsEnable()) Owner()->Get<Button>()->SetInteractable(false);
    _isInitialized = true;
}

void MatchPanelStampSenderComponent::OnDispClicked() { MatchScene::EventManager::GetInstance()->InvokeStampOpened(); }

namespace {

struct MatchPanelStampDisablerConfig : MatchPanelConfig { RECORD_ON(MatchPanelConfig) };
const bool KNOWN = AddPanel<MatchPanelStampDisablerConfig, DisablerPanel<PanelLayer::StampSender>>();

}    // namespace

}    // namespace match::panel
