// Makes scroll views as tall as they need to be, once their content has its size.
#pragma once

#include "client/Client.h"

namespace engine { class CanvasGroup; class ScrollView; }

namespace ScrollFit {

Routine changeScrollHeight(Ref<ScrollView> targetScroll, int maxHeight);    // as tall as its content, or as that
Routine checkScrollSize(Ref<ScrollView> targetScroll);                      // to the top; it scrolls only if it has to
Routine changeScrollHeightAndSize(Ref<ScrollView> targetScroll, int maxHeight,
                                  Ref<CanvasGroup> targetCanvasGroup = {});    // both, unseen

}    // namespace ScrollFit
