// What other screens need of the home screen.
#pragma once

namespace MainHomeBaseObj {

inline bool IsShowMenuDefault = false;             // it opens with its side menu shown

}    // namespace MainHomeBaseObj

// The banner with recommendations of other games. The service behind it does not exist here, so nothing is ever shown.
namespace ZudaveviBanner {

inline bool IsShown = false;
inline void ShowAd() { IsShown = true; }
inline void HideAd() { IsShown = false; }

}    // namespace ZudaveviBanner
