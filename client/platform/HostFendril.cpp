/*
 * Runs one errand at a time with the service, an update of the ads or an open screen, as routines
 * on a worker that outlives scenes. Each takes a hold on busy and gives it back when it ends; a
 * request in between is answered with an error state. Answers go into Ads, and changed tells the
 * listeners of the steps, so these read the results from Ads and Error.
 */
#include "client/platform/HostFendril.h"

#include "engine/net/Network.h"

#include <charconv>

namespace HostFendril {

namespace {

Event<State, std::string> changed;
std::string newest;                                // the ad of the listener that came last
bool isInitialized = false;                        // it was tried
Counted busy;

Ref<Component> worker() {
    static Ref<Component> made;
    if (!made) {
        const auto object = NewObject("HostFendrilWorker");
        KeepOverScenes(object);
        made = object->Add<Component>();
    }
    return made;
}

void fail(State state, std::string error, const std::string& adName = {}) {
    // Set before the event, since HostFendrilListener reads Error while it hears the state.
    Error = std::move(error);
    changed(state, adName);
}

Answer<std::string> ask(std::string question) {
    co_await NextFrame;
    co_return HostFendrilPlugin::Answers(question);
}

// Ads may go, or be replaced, while the service thinks.
Routine updateAd(std::string name) {
    // Looked up afresh each time, because a reference into Ads kept over a co_await could point to
    // an erased entry.
    const auto ad = [&]() -> Ad& { return Ads[name]; };
    const auto isGone = [&] { return !Ads.contains(name); };
    if (isGone()) co_return;
    const bool isReward = ad().type == AdType::Reward;
    std::string answer = "off";
    if (Network::IsReachable()) answer = co_await ask(isReward ? "isEnableRewardBanner" : "isEnableRecommendBanner");
    if (isGone()) co_return;
    if (answer != "on" && answer != "off" && answer != "1020") {
        ad().error = answer;
        co_return;
    }
    ad().isVisible = answer == "on";
    // A recommendation's unread count is fetched only for the ad of the newest listener; rewards
    // go on regardless.
    if (!isReward && name != newest) co_return;
    answer = co_await ask(isReward ? "getRewardInstallableFlag" : "getRecommendUnreadCount");
    if (isGone()) co_return;
    // The number starts after these 8 characters: "success=3" gives an unreadCount of 3.
    constexpr std::string_view COUNT = "success=";
    if (isReward && (answer == "yes" || answer == "no")) ad().isInstallable = answer == "yes";
    else if (isReward || !answer.starts_with(COUNT) ||
             std::from_chars(answer.data() + COUNT.size(), answer.data() + answer.size(), ad().unreadCount).ec != std::errc()) ad().error = answer;
}

Routine update(Counted::Hold hold) {
    changed(State::LoadStarted, "");
    if (!std::exchange(isInitialized, true))
        if (const std::string answer = co_await ask("initialize"); answer != "success") {
            hold.reset();
            fail(State::LoadFinishedWithError, answer);
            co_return;
        }
    // Names are copied because Ads may change while updateAd waits, which would upset a loop over
    // the map itself.
    std::vector<std::string> names;
    for (auto& [name, ad] : Ads) names.push_back(name);
    for (auto& name : names) co_await updateAd(name);
    hold.reset();
    changed(State::LoadFinished, "");
}

Routine open(Ad ad, Counted::Hold hold) {
    changed(State::Open, ad.name);
    const auto answer = std::make_shared<std::string>();
    HostFendrilPlugin::OpenList(ad.adLocation, {worker(), [answer](std::string text) { *answer = std::move(text); }});
    for (;;) {
        co_await Until([answer] { return !answer->empty(); });
        // Emptied so that the next Until waits for a new text.
        const std::string now = std::exchange(*answer, "");
        if (now == "created" || now == "opened") {
            changed(State::Opened, ad.name);
            continue;
        }
        // Given back before the news, because a HostFendrilListener answers Closed with
        // UpdateState, which would otherwise be refused as busy.
        hold.reset();
        if (now == "closed") changed(State::Closed, ad.name);
        else fail(State::ClosedWithError, now, ad.name);
        co_return;
    }
}

}    // namespace

const Ad* GetAd(const std::string& name, AdType type) {
    const auto found = Ads.find(name);
    return found == Ads.end() || found->second.type != type ? nullptr : &found->second;
}

bool IsBusy() { return !busy.IsFree(); }

void AddListener(const Listener& listener, std::string adName) {
    newest = std::move(adName);
    changed.Add(listener);
    // Only the new listener hears Added, not those already there.
    listener(State::Added, newest);
}

void RemoveListener(const Listener& listener) {
    listener(State::Removed, "");
    changed.Remove(listener);
}

void UpdateState() {
    if (!IsBusy()) return (void)worker()->Start(update(busy.Take()));
    changed(State::LoadStarted, "");
    fail(State::LoadFinishedWithError, "isBusy");
}

void Open(const Ad& ad) {
    if (!IsBusy() && IsEnabled) return (void)worker()->Start(open(ad, busy.Take()));
    const std::string name = ad.name;
    changed(State::Open, name);
    fail(State::ClosedWithError, "isBusy or Disabled", name);
}

}    // namespace HostFendril
