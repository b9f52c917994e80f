/*
 * Moves a scroll view to whole pages. Each page has a normalised position, and _target is the one
 * that OnLateUpdate glides to whenever nobody drags. The end of a drag picks the page from place
 * and speed; arriving picks it again from the place alone. Listeners hear of it only when the
 * index changes.
 */
#include "client/common/widgets/lists/SnapScrollRect.h"

#include "engine/ui/Layout.h"

STORED(SnapScrollRect, _maxPageH, _maxPageV)

constexpr float SMOOTH_RATE = 10;                          // a second
constexpr float FORCE_SNAP_UPDATE_DISTANCE = 0.002f;       // of the whole way
constexpr float VELOCITY_NORMALIZE_RATIO = 0.7f;           // how much a flick counts, in pages
constexpr float SAME = 1e-5f;

void SnapScrollRect::OnStart() {
    Super::OnStart();
    _target = positionOf(_pageIndexH, _pageIndexV);
}

Vec2 SnapScrollRect::positionOf(int pageH, int pageV) const {
    // Five pages stand at 0, 0.25, 0.5, 0.75 and 1. A single page stands at 0, without dividing by
    // zero.
    const auto share = [](int page, int pages) { return pages > 1 ? float(page) / float(pages - 1) : 0; };
    const Vec2 now = NormalizedPosition();
    return {pageH < 0 || !Horizontal() ? now.x : share(pageH, _maxPageH),
            pageV < 0 || !Vertical() ? now.y : share(pageV, _maxPageV)};
}

void SnapScrollRect::SetPageIndex(int pageH, int pageV, bool force) {
    if (pageH >= 0) _pageIndexH = pageH;
    if (pageV >= 0) _pageIndexV = pageV;
    if (force) Layout::Rebuild(Content());    // pages that were just made have no places yet
    _target = positionOf(_pageIndexH, _pageIndexV);
    // _target is set as well, or the next update would glide back to the old page.
    if (force) SetNormalizedPosition(_target);
}

void SnapScrollRect::updatePageIndex(Vec2 velocity) {
    const Vec2 now = NormalizedPosition(), size = Content() ? Content()->Place().Size() : Vec2();
    const auto indexAt = [](float position, float velocity, float size, int pages) {
        const float flick = size > 0 ? std::clamp(velocity / size, -1.f, 1.f) : 0;
        // A flick counts against the velocity, as content that moves left brings later pages. Five
        // pages, position 0.3, flick -1: 4 * (0.3 + 0.7 / 5) = 1.76, so page 2; without the flick
        // 1.2, so page 1.
        const float page = float(pages - 1) * (position - VELOCITY_NORMALIZE_RATIO * flick / float(pages));
        // There must be at least one page, or the upper bound falls below the lower one.
        return std::clamp(int(std::nearbyint(page)), 0, pages - 1);
    };
    const int indexH = Horizontal() ? indexAt(now.x, velocity.x, size.x, _maxPageH) : 0;
    const int indexV = Vertical() ? indexAt(now.y, velocity.y, size.y, _maxPageV) : 0;
    // Both indexes are stored before either event, so a listener reads the new pair.
    const bool isNewH = std::exchange(_pageIndexH, indexH) != indexH && Horizontal();
    const bool isNewV = std::exchange(_pageIndexV, indexV) != indexV && Vertical();
    if (isNewH) OnPageIndexChanged(indexH);
    if (isNewV) OnPageIndexChanged(indexV);
}

void SnapScrollRect::OnEndDrag(const PointerEvent& event) {
    Super::OnEndDrag(event);
    if (IsDragged()) return;               // by another finger
    // Has to come before StopMovement, which ends the speed that it reads.
    updatePageIndex(Velocity());
    StopMovement();                        // from here on it glides to its page
    _target = positionOf(_pageIndexH, _pageIndexV);
}

void SnapScrollRect::OnLateUpdate() {
    const Vec2 now = NormalizedPosition();
    const float distance = (_target - now).Length();
    if (!IsDragged() && distance > SAME) {
        // At 60 frames a second each frame covers a sixth of what is left. A frame of 0.1 seconds
        // or more arrives at once.
        const float part = std::min(float(World::Delta()) * SMOOTH_RATE, 1.f);
        const bool arrives = distance <= FORCE_SNAP_UPDATE_DISTANCE || part >= 1;
        SetNormalizedPosition(arrives ? _target : Mix(now, _target, part));
        if (arrives) {
            StopMovement();                // that it has from coming back over an end
            // This is where a page set by SetPageTarget becomes the index and is told.
            updatePageIndex({});
        }
    }
    Super::OnLateUpdate();
}
