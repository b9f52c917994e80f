// The banner with recommendations of other games. The service behind it does not exist here, so nothing is ever shown.
#pragma once

namespace ZudaveviBanner {

inline bool IsShown = false;
inline void ShowAd() { IsShown = true; }
inline void HideAd() { IsShown = false; }

}    // namespace ZudaveviBanner
