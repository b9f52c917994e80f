/*
 * Two components that shift the part of a texture which a RawImage shows. Both end in moveTo,
 * which keeps the part's size and wraps its corner. AutoUvScroll goes on from the image's present
 * part, auto_uv_scroll from its own counters.
 */
#include "client/common/widgets/moving/AutoUvScroll.h"

#include "client/framework/util/Numbers.h"

#include <numbers>

STORED(AutoUvScroll, _movePixelPerSec)
STORED(auto_uv_scroll, _img)

static void moveTo(RawImage& image, Vec2 offset) {
    // Subtracting the floor also wraps negatives: -0.25 becomes 0.75. The offset thus stays small
    // however long it runs.
    const Vec2 extent = image.Part().Size(), wrapped{offset.x - std::floor(offset.x), offset.y - std::floor(offset.y)};
    image.SetPart({wrapped, wrapped + extent});
}

void AutoUvScroll::OnUpdate() {
    const auto image = Owner()->Get<RawImage>();
    const Vec2 size = Place().Size();
    if (!image || size.x == 0 || size.y == 0) return Owner()->SetActive(false);
    if (!image->IsEnabled()) return;
    const Vec2 way = _movePixelPerSec * float(World::Delta());
    const auto share = [](float way, float size) { return Qm::Util::IsZeroValue(way) ? 0 : way / size; };
    // The part moves against the way, so the picture moves along it. A way of 50 in a rectangle
    // 200 wide shifts it by 0.25.
    moveTo(*image, image->Part().min - Vec2{share(way.x, size.x), share(way.y, size.y)});
}

void auto_uv_scroll::OnUpdate() {
    constexpr float SWAY = 0.02f, SWAY_SPEED = 360 * 0.7f, SPEED = -0.5f;
    if (!_img) return;
    const auto seconds = float(World::Delta());
    // 252 degrees a second, so one sway takes about 1.4 seconds.
    _rx = std::fmod(_rx + seconds * SWAY_SPEED, 360.f);
    _ry = std::fmod(_ry + seconds * SPEED, 1.f);
    moveTo(*_img, {SWAY * std::sin(_rx * std::numbers::pi_v<float> / 180), _ry});
}
