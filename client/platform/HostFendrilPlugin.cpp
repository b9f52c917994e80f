/*
 * Answers for the service through Listener texts. With HasService false, opening a list, area or
 * interstitial ends in "no service"; otherwise a HostFendrilEmulationView stands in, and its two
 * callbacks send "opened" and "closed". Closing destroys the views of a type, which sets off the
 * second callback.
 */
#include "client/platform/HostFendrilPlugin.h"

#include "client/net/ServerUrl.h"
#include "client/platform/HostFendrilEmulationView.h"
#include "engine/net/Network.h"
#include "engine/render/Screen.h"

namespace HostFendrilPlugin {

namespace {

using View = HostFendrilEmulationView;

void answer(const Listener& listener, const char* text) {
    World::Post([=] { listener(text); });
}

void open(View::ViewType type, const std::string& title, const Listener& listener, View::Area area = {}) {
    if (!HasService) return answer(listener, "no service");
    // The comma tells the listener and then yields true, which lets the view stay.
    View::Create({type, title, [=] { return listener("opened"), true; }, [=] { listener("closed"); }, area});
}

}    // namespace

// Fits what HostFendril's routines understand: "success" lets an update go on, "off" makes an ad
// invisible, "no" means not installable.
std::string Off(const std::string& question) {
    if (question == "initialize") return "success";
    if (question == "getRecommendUnreadCount") return "success=0";
    return question == "getRewardInstallableFlag" ? "no" : "off";
}

void OpenList(const std::string& adLocation, Listener listener) { open(View::ViewType::AdScreen, adLocation, listener); }

void OpenRecommendAdArea(AdArea area, Listener listener) {
    const Vec2 screen = Screen::Size();
    // Margins become a rect: 50 left and right, 100 top and 1500 bottom on a 1000 by 2000 screen
    // give 900 by 400 at (50, 100).
    open(View::ViewType::AdArea, area.adLocation, listener,
         {float(area.left), float(area.top), screen.x - float(area.left + area.right), screen.y - float(area.top + area.bottom)});
    if (HasService) Opened = std::move(area);
}

void SetRecommendAdAreaVisible(bool isVisible) { View::SetVisibility(View::ViewType::AdArea, isVisible); }

void CloseRecommendAdArea() {
    Opened.reset();
    View::Close(View::ViewType::AdArea);
}

void OpenRecommendInterstitial(const Interstitial& ad, Listener listener) { open(View::ViewType::Interstitial, ad.adLocation, listener); }
void CloseRecommendInterstitial() { View::Close(View::ViewType::Interstitial); }

void ShowOwnAd(OwnAd ad) {
    if (HasService) Seen.push_back(std::move(ad));
}

void TouchOwnAd(const OwnAd&, Listener listener) {
    if (HasService) Network::OpenInBrowser(Qm::Net::ServerUrl::Ggl.value_or(""));
    // No view is made here, so no "closed" follows.
    answer(listener, HasService ? "opened" : "no service");
}

}    // namespace HostFendrilPlugin
