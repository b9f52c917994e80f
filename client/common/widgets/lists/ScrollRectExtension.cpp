/*
 * Turns a row's place into a normalised scroll position, where 1 is the top of the list.
 */
#include "client/common/widgets/lists/ScrollRectExtension.h"

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

void Qm::UI::ScrollRectExtension::EnsureVisible(Ref<ScrollView> view, Ref<Object> item) {
    if (!item || !view || !view->Vertical() || !view->Content() || item->Parent() != view->Content()) return;
    Layout::Rebuild(view->Content());    // rows that were just made have no places yet
    const float content = view->Content()->Place().Size().y, height = view->Place().Size().y, hidden = content - height;
    // Everything fits, so there is nothing to scroll, nor to divide by.
    if (hidden <= 0) return;
    const float down = view->Content()->Place().Area().max.y - item->Place().Position().y;
    // Content 1000, view 400, row 300 down: (1000 - 300 - 200) / 600 = 0.83.
    const float position = std::clamp((content - down - height / 2) / hidden, 0.f, 1.f);
    view->SetNormalizedPosition({view->NormalizedPosition().x, position});
    // Otherwise leftover speed would carry the row away again.
    view->StopMovement();
}
