/*
 * Remembers which object asked for an ad area and under which message, so that a later close
 * reaches the same one.
 */
#include "client/platform/Fendril.h"

static std::string listener, listening;    // who asked for the area, and for which message

void HostFendrilPlugin::OpenRecommendAdArea(AdArea area, std::string objectName, std::string message) {
    if (HasService) Opened = std::move(area);
    listener = std::move(objectName), listening = std::move(message);
    PostMessage(listener, listening, HasService ? "opened" : "no service");
}

void HostFendrilPlugin::CloseRecommendAdArea() {
    // The exchange empties Opened while testing it, so closing twice in a row posts a single
    // "closed", and closing with nothing open posts none.
    if (std::exchange(Opened, {})) PostMessage(listener, listening, "closed");
}

const HostFendril::Recommend* HostFendril::GetAd(const std::string& name) {
    const auto found = Ads.find(name);
    return found == Ads.end() ? nullptr : &found->second;
}

void HostFendril::Open(const Recommend& ad) {
    if (HostFendrilPlugin::HasService) OpenList = ad.name;
}
