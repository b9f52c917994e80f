/*
 * Fits a scroll view to its content in two steps: first its height, then whether it needs to
 * scroll. Both wait for frames to pass, because sizes are read from the layout. The combined
 * routine runs them in that order, as the second compares the content with the viewport that the
 * first has changed.
 */
#include "client/common/events/ScrollFit.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"

namespace ScrollFit {

namespace {

float heightOf(Ref<Object> object) { return object->Place().Size().y; }

void showImage(Ref<Object> object, bool on) {
    if (const auto image = object ? object->Get<Image>() : nullptr) image->SetEnabled(on);
}

}    // namespace

Routine changeScrollHeight(Ref<ScrollView> targetScroll, int maxHeight) {
    co_await EndOfFrame;
    const float height = std::min(std::ceil(heightOf(targetScroll->Content())), float(maxHeight));
    if (const auto element = targetScroll->Owner()->Get<LayoutElement>()) element->SetPreferredHeight(height);
}

Routine checkScrollSize(Ref<ScrollView> targetScroll) {
    co_await EndOfFrame;
    Placement& content = targetScroll->Content()->Place();
    content.SetAnchoredPosition({content.AnchoredPosition().x, 0});
    // Lets the layout settle before the two heights are compared. Equal heights need no scrolling.
    co_await NextFrame;
    const bool isNeeded = heightOf(targetScroll->Viewport()) < heightOf(targetScroll->Content());
    if (const auto bar = targetScroll->VerticalBar()) {
        showImage(bar->Owner(), isNeeded);
        showImage(bar->Handle(), isNeeded);
    }
    targetScroll->SetEnabled(isNeeded);
}

Routine changeScrollHeightAndSize(Ref<ScrollView> targetScroll, int maxHeight, Ref<CanvasGroup> targetCanvasGroup) {
    // The group is hidden while sizes change. The routine has to run to its end, since only its
    // last line sets alpha back to 1.
    if (targetCanvasGroup) targetCanvasGroup->SetAlpha(0);
    co_await changeScrollHeight(targetScroll, maxHeight);
    co_await checkScrollSize(targetScroll);
    if (targetCanvasGroup) targetCanvasGroup->SetAlpha(1);
}

}    // namespace ScrollFit
