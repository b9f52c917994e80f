#pragma once

#include "client/Client.h"

namespace engine {
class ScrollView;
}

namespace Qm::UI::ScrollRectExtension {

// Scrolls a vertical list so that one of its rows stands in the middle, or as near to it as the ends allow.
void EnsureVisible(Ref<ScrollView> view, Ref<Object> item);

}    // namespace Qm::UI::ScrollRectExtension
