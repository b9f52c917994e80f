/*
 * Fades the scroll bars in when a drag begins and out when the view has slowed down after it. Each
 * direction has its own BarInfo, whose isScroll remembers that a fade-out is still due. The
 * engine's own handling runs first in each override.
 */
#include "client/common/widgets/lists/ScrollRectEx.h"

#include "engine/ui/Image.h"

STORED(ScrollRectEx)

constexpr double FADE_SEC = 0.25;
constexpr float ERASE_VELOCITY = 20;               // units a second
constexpr float HANDLER_ALPHA = 0.5f;

void ScrollRectEx::BarInfo::setup(Ref<Scrollbar> bar) {
    if (!bar) return;
    bg = bar->Owner()->Get<Image>();
    const auto children = bar->Owner()->Children();
    // The handle's image is looked for below the bar's first child; a bar without children fades
    // only its background.
    if (!children.empty()) handler = children[0]->GetFirstBelow<Image>(Among::ALL);
}

void ScrollRectEx::BarInfo::crossFadeAlpha(bool disp, double sec) {
    if (bg) bg->FadeTo(disp ? 1 : 0, sec);
    if (handler) handler->FadeTo(disp ? HANDLER_ALPHA : 0, sec);
}

void ScrollRectEx::BarInfo::onBeginDrag() {
    isScroll = true;
    crossFadeAlpha(true, FADE_SEC);
}

void ScrollRectEx::BarInfo::update(float velocity) {
    // isScroll lets the fade-out start once, not again in each frame at rest.
    if (std::abs(velocity) >= ERASE_VELOCITY || !isScroll) return;
    crossFadeAlpha(false, FADE_SEC);
    isScroll = false;
}

void ScrollRectEx::OnCreated() {
    m_BarV.setup(VerticalBar());
    m_BarH.setup(HorizontalBar());
}

void ScrollRectEx::OnStart() {
    Super::OnStart();
    // No fading time here, so the bars don't flash when the view appears.
    m_BarV.crossFadeAlpha(false, 0);
    m_BarH.crossFadeAlpha(false, 0);
}

void ScrollRectEx::OnBeginDrag(const PointerEvent& event) {
    Super::OnBeginDrag(event);
    if (Vertical()) m_BarV.onBeginDrag();
    if (Horizontal()) m_BarH.onBeginDrag();
}

void ScrollRectEx::OnLateUpdate() {
    Super::OnLateUpdate();
    // A finger that holds still has a low velocity too, but the bars stay until it lets go.
    if (IsDragged()) return;
    m_BarV.update(Velocity().y);
    m_BarH.update(Velocity().x);
}
