// The service on a phone that recommends the maker's other games over this one. Here there is none: whoever asks hears that
// nothing may be shown. For tests and the gallery there can be a substitute, which shows where its ads would be.
#pragma once

#include "client/Client.h"

#include <optional>

namespace HostFendrilPlugin {

enum class AdModel { RECTANGLE, SQUARE, LIST, INTERSTITIAL };
enum class AdVerticalAlign { TOP, MIDDLE, BOTTOM };

inline bool HasService = false;

std::string Off(const std::string& question);      // what a phone without the service answers
inline std::function<std::string(const std::string& question)> Answers = Off;    // to questions such as "isEnableRewardBanner"

// Hears "opened" and, in the end, "closed"; or at once what is wrong.
using Listener = Callback<std::string>;

void OpenList(const std::string& adLocation, Listener listener);    // a screen of the service; the player closes it

struct AdArea {
    AdModel adModel{};
    std::string adLocation;                        // which of the service's places it is
    int left = 0, top = 0, right = 0, bottom = 0;  // margins in pixels of the screen
    AdVerticalAlign align = AdVerticalAlign::MIDDLE;
};
inline std::optional<AdArea> Opened;
void OpenRecommendAdArea(AdArea area, Listener listener);
void SetRecommendAdAreaVisible(bool isVisible);
void CloseRecommendAdArea();

// One that comes by itself, over the whole screen or only at a place of it.
struct Interstitial {
    struct At { int x = 0, y = 0, length = 0; AdVerticalAlign align = AdVerticalAlign::MIDDLE; };    // in pixels of the screen
    std::string adLocation;
    std::optional<At> at = {};
    bool isMovie = false;
};
void OpenRecommendInterstitial(const Interstitial& ad, Listener listener);
void CloseRecommendInterstitial();

// One that the game draws itself.
struct OwnAd { std::string adLocation, appli_id_to, creativeId; };
inline std::vector<OwnAd> Seen;                    // the service counts them
void ShowOwnAd(OwnAd ad);
void TouchOwnAd(const OwnAd& ad, Listener listener);    // opens the page of what it's for

}    // namespace HostFendrilPlugin
