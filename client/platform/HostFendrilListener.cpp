/*
 * Connects layouts to HostFendril. The initializer enters the layout's ads into Ads; a listener
 * registers on its start, asks for an update and passes the states on to its own object as
 * messages through tell(). States without an error, save Closed, also bring what Ads holds for its
 * ad.
 */
#include "client/platform/HostFendrilListener.h"

using HostFendril::State;

STORED(HostFendrilInitializer, ads)
STORED(HostFendrilListener, adType, adName)

void HostFendrilInitializer::OnCreated() {
    // A name that is already in Ads is replaced, and its earlier answers are lost with it.
    for (auto& ad : ads)
        HostFendril::Ads[ad.adName] = {.name = ad.adName, .adModel = HostFendrilPlugin::AdModel(ad.adModel), .adLocation = ad.adLocation, .type = HostFendril::AdType(ad.adType)};
    Send(Owner(), "OnFendrilInitialized");
}

void HostFendrilListener::OnStart() {
    tell("Start", adName);
    tell("Visible", false);
    HostFendril::AddListener({this, &HostFendrilListener::onState}, adName);
    // Comes after AddListener, so that this listener hears the update's states, or its refusal.
    HostFendril::UpdateState();
}

void HostFendrilListener::OnDestroyed() { HostFendril::RemoveListener({this, &HostFendrilListener::onState}); }

void HostFendrilListener::tell(const std::string& what, const Data& argument, bool isCurrent) {
    if (isCurrent && !adName.empty()) Send(Owner(), "OnCurrentAd" + what, argument);
    Send(Owner(), "OnAd" + what, argument);
}

void HostFendrilListener::onState(State state, std::string name) {
    // Indexed by the state, so it has to keep the order of the enum State.
    constexpr const char* NAMES[] = {"Idle", "LoadStarted", "LoadFinished", "LoadFinishedWithError", "Open", "Opened", "Closed", "ClosedWithError", "Added", "Removed"};
    const bool isError = state == State::LoadFinishedWithError || state == State::ClosedWithError;
    tell(NAMES[int(state)], isError ? Data(HostFendril::Error) : Data(), name == adName);
    if (isError) return;
    // The update started here sends the ad's data later, with its own states.
    if (state == State::Closed) return HostFendril::UpdateState();
    const auto ad = HostFendril::GetAd(adName, HostFendril::AdType(adType));
    if (!ad) return;
    const bool isVisible = ad->isVisible;
    if (isVisible && ad->type == HostFendril::AdType::Reward) tell("Installable", ad->isInstallable);
    else if (isVisible) tell("UnreadCount", ad->unreadCount);
    tell("Visible", isVisible);
}

void HostFendrilListener::OnPause(bool paused) {
    if (!paused) Start(resume());
}

Routine HostFendrilListener::resume() {
    constexpr double PAUSE = 0.15;                     // the service needs it to find back
    co_await Seconds(PAUSE);
    HostFendril::UpdateState();
}
