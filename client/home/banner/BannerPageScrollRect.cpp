/*
 * Shows the banners that are valid now as an endless row and acts on taps. Fill builds the items;
 * turn alone changes their order, moving them from one end to the other and putting the content
 * back in the middle, so the jump isn't seen. Both autoBannerImage and OnEndDrag finish by calling
 * it. _turning holds the automatic run, which stops when a drag begins and starts afresh after it,
 * so that the two don't move the content at once.
 */
#include "client/home/banner/BannerPageScrollRect.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/boot/TitleCommon.h"
#include "client/common/widgets/lists/PageDots.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/net/HxTime.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Button.h"

#include <cmath>

using namespace Qm;

STORED(BannerPageScrollRect, _objBannerItem, _objBannerCarouselTop)

constexpr float GAP = 16, SPEED = 600, FLICK = 5;
constexpr double REST = 5;

// ---- What it shows -------------------------------------------------------------------------------------------------

void BannerPageScrollRect::Fill(bool isMain) {
    const DateTime now = HxTime::GetNowJST();
    std::vector<BannerWork> banners;
    // A banner counts from StartDt up to, but not including, EndDt. If none is left, the row
    // already there stays untouched.
    for (auto banner : WorkData::Work::Mode().Home().Banners())
        if (banner.isMain() == isMain && banner.StartDt() <= now && now < banner.EndDt()) banners.push_back(banner);
    if (banners.empty()) return;

    (void)_turning.Stop();
    for (auto& item : std::exchange(_items, {})) Destroy(item.object);
    // So few that a gap would be seen stand there twice.
    const int count = int(banners.size());
    // Two banners give the four items 0 1 0 1, three give six; a single one stays alone and
    // doesn't turn.
    for (int lap = 0; lap < (count == 2 || count == 3 ? 2 : 1); ++lap)
        for (int page = 0; page < count; ++page) addItem(banners[std::size_t(page)], page);
    _objBannerCarouselTop->SetCount(count);
    SetHorizontal(count > 1);
    if (count > 1) _turning = Start(autoBannerImage());
    // Brings the first banner to the middle: with five items, turn(2) makes 3 4 0 1 2, with index
    // 2 in the middle; with four, turn(1) makes 3 0 1 2, where index 1 counts as the middle.
    turn(count > 1 ? (int(_items.size()) + 1) / 2 - 1 : 0);
}

void BannerPageScrollRect::addItem(const BannerWork& banner, int page) {
    const auto item = Spawn(*_objBannerItem, Content());
    item->SetActive(true);
    _items.push_back({item, page});
    Start(showPicture(item->Get<Image>(), banner.BannerNo()));
    // The banner is captured as a copy, since Fill's list is gone by the time of the tap.
    item->Get<Button>()->Clicked.Add(Callback<>(this, [this, banner] { open(banner); }));
}

Routine BannerPageScrollRect::showPicture(Ref<Image> image, std::uint32_t bannerNo) {
    const auto picture = co_await TextureLoader::BannerAgent::Load(bannerNo, TextureLoader::LANGUAGE::NONE, true);
    if (!picture) Log("バナー画像の読み込みに失敗しました " + std::to_string(bannerNo));
    ShowSprite(image, picture);
}

// ---- A tap ---------------------------------------------------------------------------------------------------------

BannerPageScrollRect::Target BannerPageScrollRect::ReadTarget(const std::string& value) {
    // "Shop?tab=2&sceneType=sub" gives the scene Shop, isSub true and the one option tab=2. A key
    // without a value ends the reading, but the options before it stay.
    const auto question = value.find('?');
    Target target{.scene = value.substr(0, question)};
    if (question == value.npos) return target;
    for (auto& [key, text] : SceneUtil::SplitOptions(value.substr(question + 1))) {
        if (!text) {
            Log("parse error: " + key);
            break;
        }
        target.options[key] = *text;
    }
    target.isSub = target.options["sceneType"] == "sub";
    // The lookup with [] has created the key if it was absent, so it's erased either way and
    // doesn't reach the scene as an option.
    target.options.erase("sceneType");
    return target;
}

void BannerPageScrollRect::open(BannerWork banner) {
    using enum CSDEF::HOME::BANNER_TOUCH_EVENT_CAT;
    const std::string value = banner.TouchEventValue();
    // Take comes last, so a banner without an action, or with a category that isn't defined here,
    // doesn't use up the tap.
    if (banner.TouchEventCat() == NONE || !IsDefined(banner.TouchEventCat()) || !Owner()->GetAbove<MainHomeBaseObj>()->TapButtons.Take()) return;
    if (banner.TouchEventCat() == OPEN_WEBVIEW) return WebViewManager::OpenWebViewSite(value);
    if (banner.TouchEventCat() == OPEN_WEB_BROWSER) {
        const auto address = WebViewManager::CreateUrl(value, {"pid=" + TitleCommon::PlayerId}, WebViewManager::Page::OUTSIDE);
        return WebViewManager::OpenBrowser(address);
    }
    const Target target = ReadTarget(value);
    if (target.scene.empty()) return;
    SceneOptions options;
    for (auto& [key, text] : target.options) options[key] = text;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const auto scenes = SceneManager::Instance();
    if (target.isSub) scenes->RequestScene(SceneManager::Action::Ahead, {}, target.scene, options);
    else scenes->RequestScene(SceneManager::Action::Ahead, target.scene, {}, options);
}

// ---- Turning -------------------------------------------------------------------------------------------------------

float BannerPageScrollRect::pageWidth() const { return _objBannerItem->Place().Size().x + GAP; }
// An even row has no item at its centre, so the content stands half a page further right, which
// centres the item at (count - 1) / 2.
float BannerPageScrollRect::middle() const { return _items.size() % 2 ? 0 : pageWidth() / 2; }
void BannerPageScrollRect::setX(float x) { Content()->Place().SetAnchoredPosition({x, Content()->Place().AnchoredPosition().y}); }

// Items change their places, and the content stands in the middle again: so the row never ends.
void BannerPageScrollRect::turn(int pages) {
    const int count = int(_items.size());
    // The inner remainder can be negative, so count is added: one page to the right among four
    // gives (-1 + 4) % 4 = 3, and the last item becomes the first. The row must not be empty, or
    // this divides by zero.
    std::ranges::rotate(_items, _items.begin() + ((-pages % count) + count) % count);
    for (auto& item : _items) item.object->SetAsLast();
    _objBannerCarouselTop->SetPage(_items[std::size_t(count - 1) / 2].page);
    setX(middle());
}

Routine BannerPageScrollRect::autoBannerImage() {
    for (;;) {
        co_await Seconds(REST);
        for (float way = 0; way < pageWidth();) {
            co_await NextFrame;
            way += SPEED * float(World::Delta());
            setX(middle() - way);
        }
        // The last frame may go past the page width; turn sets the exact position again, now with
        // the next banner in the middle.
        turn(-1);
    }
}

void BannerPageScrollRect::OnBeginDrag(const PointerEvent& event) {
    (void)_turning.Stop();
    _drag = event;
    ScrollView::OnBeginDrag(event);
}

void BannerPageScrollRect::OnEndDrag(const PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    if (IsDragged()) return;    // by another finger
    _drag.reset();
    StopMovement();
    if (_items.size() < 2) return;
    // With pages 600 wide, 400 to the right is 0.67 and turns one page, while 200 is 0.33 and
    // turns none, unless the event's own movement is at least 5, which turns one page its way.
    int pages = int(std::nearbyint((Content()->Place().AnchoredPosition().x - middle()) / pageWidth()));
    if (!pages && std::abs(event.movement.x) >= FLICK) pages = event.movement.x > 0 ? 1 : -1;
    turn(pages);
    (void)_turning.Stop();    // a drag that the background has ended may end once more
    _turning = Start(autoBannerImage());
}

// No finger lets go while the game is in the background.
void BannerPageScrollRect::OnPause(bool paused) {
    // OnEndDrag empties _drag, so it must get a copy and not a reference into it.
    if (!paused && _drag) OnEndDrag(PointerEvent(*_drag));
}
