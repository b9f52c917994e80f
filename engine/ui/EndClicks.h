#pragma once

namespace engine {

// Something begins, such as a window that opens or the way to another screen: of several fingers that press at once only the first
// one acts. Those that are down already don't click any more when they are lifted.
void EndClicks();

}    // namespace engine
