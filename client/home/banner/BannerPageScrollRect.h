// A row of banners without an end: it turns by itself, until the player drags it. The banner in the middle is the one that the
// dots tell of.
#pragma once

#include "client/Client.h"
#include "engine/ui/ScrollView.h"

#include <map>
#include <optional>

class PageDots;

namespace engine { class Image; }
namespace Qm::WorkData::Mode::Home::Banner { struct BannerWork; }

class BannerPageScrollRect : public ScrollView {
    COMPONENT(BannerPageScrollRect, ScrollView)

    Ref<Object> _objBannerItem;                        // the template
    Ref<PageDots> _objBannerCarouselTop;

public:
    void Fill(bool isMain);                            // with the banners of the large or of the small row

    // "Scene?key=value&key=value", where "sceneType=sub" opens it over the screen that is there.
    struct Target {
        std::string scene;
        bool isSub = false;
        std::map<std::string, std::string> options;
    };
    static Target ReadTarget(const std::string& value);

    void OnBeginDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    using BannerWork = Qm::WorkData::Mode::Home::Banner::BannerWork;

    struct Item { Ref<Object> object; int page; };     // what it shows, and which of the banners that is
    std::vector<Item> _items;                          // from left to right
    std::optional<PointerEvent> _drag;
    Running _turning;

    void OnPause(bool paused) override;

    void addItem(const BannerWork& banner, int page);
    Routine showPicture(Ref<Image> image, std::uint32_t bannerNo);
    void open(BannerWork banner);
    float pageWidth() const;
    float middle() const;                              // where the content stands while a banner is in the middle
    void setX(float x);
    void turn(int pages);                              // to the right; below 0 to the left
    Routine autoBannerImage();
};
