/*
 * Lets the host's plugin open an ad area over the screen, at the place that a layout object lends.
 * The ad's name, the placeholder and the wish to show are static, so placeholders and the lasting
 * instance work on the same state. The area opens only when wish, placeholder and ad are all
 * there, in whatever order they come: ShowAd and the service's message both lead to the check in
 * OnAdLoadFinished. ZudaveviButton keeps its own ad name and opens the list instead.
 */
#include "client/home/banner/ZudaveviBanner.h"

#include "client/platform/HostFendril.h"
#include "client/platform/WebViewManager.h"
#include "client/storage/UserSaveData.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(ZudaveviBanner)
MESSAGES(ZudaveviBanner, OnCurrentAdStart, OnCurrentAdVisible, OnAdLoadFinished)
STORED(ZudaveviButton)
MESSAGES(ZudaveviButton, OnCurrentAdStart, OnCurrentAdVisible, OnCurrentAdUnreadCount)

namespace {

void introducePlayer() {
    if (const auto id = Qm::UserSaveData::LoadPlayerId(); !id.empty()) HostFendril::SetUserId(id);
}

// Layouts count 1280 units from top to bottom, so a screen 1920 pixels high has 1.5 pixels to a
// unit.
float pixelsPerUnit() { return Screen::Size().y / 1280; }

// Its upper left corner, from that of the screen.
Vec2 cornerOf(const Placement& place) {
    const Vec2 screen = Screen::Size(), min = place.AnchorMin(), pivot = place.Pivot(), size = place.Size();
    Vec2 at = place.AnchoredPosition();
    if (min != Vec2{0, 1}) at += {min.x * screen.x, (min.y - 1) * screen.y};
    else at.y -= (1 - place.AnchorMax().y) * screen.y;
    at += {-pivot.x * size.x * pixelsPerUnit(), (1 - pivot.y) * size.y};
    return {at.x, -at.y * pixelsPerUnit()};
}

}    // namespace

// ---- The banner ----------------------------------------------------------------------------------------------------

Ref<ZudaveviBanner> ZudaveviBanner::Instance() {
    if (!zudaveviInstance) {
        const auto object = NewObject("ZudaveviBannerInstance");
        KeepOverScenes(object);
        zudaveviInstance = object->Add<ZudaveviBanner>();
    }
    return zudaveviInstance;
}

std::shared_ptr<void> ZudaveviBanner::Take() {
    static std::weak_ptr<void> taken;
    if (const auto shared = taken.lock()) return shared;
    Instance()->ShowAd();
    // The address of taken serves only as a pointer that isn't null: with a null one, the test of
    // lock() above would fail even while somebody holds it. The deleter frees nothing, it hides
    // the ad.
    const std::shared_ptr<void> hold(&taken, [banner = zudaveviInstance](void*) { if (banner) banner->HideAd(); });
    taken = hold;
    return hold;
}

void ZudaveviBanner::ShowAd() {
    // The wish is noted first and stays if there is no ad yet; the next OnAdLoadFinished then
    // opens the area.
    ShowBanner = true;
    OnAdLoadFinished();
}

void ZudaveviBanner::HideAd() {
    ShowBanner = false;
    HostFendrilPlugin::CloseRecommendAdArea();
}

void ZudaveviBanner::ShowHideAd() {
    if (!ShowBanner) return ShowAd();
    // If this stayed set, the next ShowAd would turn back at the check in OnAdLoadFinished.
    isInitializeStarted = false;
    HideAd();
}

void ZudaveviBanner::OnPause(bool paused) {
    if (!paused) HideAd();
}

void ZudaveviBanner::OnDestroyed() { HostFendrilPlugin::CloseRecommendAdArea(); }

void ZudaveviBanner::OnCurrentAdStart(std::string name) {
    adName = std::move(name);
    introducePlayer();
    if (const auto button = Owner()->Find("Button")) Destroy(button);
}

void ZudaveviBanner::OnAdLoadFinished() {
    if (!adTrans && Owner()->Place().IsRect()) adTrans = Owner();
    if (!adTrans || isInitializeStarted || !ShowBanner) return;
    const auto ad = HostFendril::GetAd(adName);
    if (!ad) return;
    isInitializeStarted = true;
    const Vec2 screen = Screen::Size(), corner = cornerOf(adTrans->Place()), size = adTrans->Place().Size();
    const int left = int(corner.x), top = int(corner.y);
    const int width = int(pixelsPerUnit() * float(int(size.x))), height = int(pixelsPerUnit() * float(int(size.y)));
    // The plugin gets the distances to all four edges and no size: on a screen 1080 wide, an area
    // 900 wide with left 90 has right 1080 - 90 - 900 = 90.
    HostFendrilPlugin::OpenRecommendAdArea({.adModel = ad->adModel, .adLocation = ad->adLocation, .left = left, .top = top,
                                            .right = int(screen.x) - left - width, .bottom = int(screen.y) - top - height},
                                           {this, &ZudaveviBanner::LoadFinishedCallback});
}

void ZudaveviBanner::LoadFinishedCallback(std::string result) {
    showZudavevi = result == "opened";
    if (!showZudavevi) isInitializeStarted = false;    // the next one who wants it asks again
}

// ---- The button ----------------------------------------------------------------------------------------------------

void ZudaveviButton::OnStart() {
    imgBadge = Owner()->Find("ImgBadge");
    if (imgBadge) textZudavevi = imgBadge->Find("Text");
    setText(0);
    Owner()->Get<Button>()->Clicked.Add(Callback<>(this, [this] { Start(open()); }));
}

void ZudaveviButton::setText(int num) {
    // The badge is optional, and without it or its text the count is dropped. A count of 0
    // switches the badge's image off and empties the text.
    if (!imgBadge || !textZudavevi) return;
    imgBadge->Get<Image>()->SetEnabled(num);
    textZudavevi->Get<Text>()->SetText(num ? std::to_string(num) : "");
}

void ZudaveviButton::OnCurrentAdStart(std::string name) {
    adName = std::move(name);
    introducePlayer();
}

void ZudaveviButton::OnCurrentAdVisible(bool isVisible) { Owner()->Get<Button>()->SetEnabled(isVisible); }

Routine ZudaveviButton::open() {
    if (!co_await WebViewManager::CheckNetwork()) co_return;
    if (const auto ad = HostFendril::GetAd(adName)) HostFendril::Open(*ad);
}
