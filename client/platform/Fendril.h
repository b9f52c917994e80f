// Recommendations of the maker's other games, which a service on the phone shows over this one. Here there is no such service:
// whoever asks for its area hears that it isn't open.
#pragma once

#include "client/Client.h"

#include <map>
#include <optional>

namespace HostFendrilPlugin {

enum class AdModel { RECTANGLE, SQUARE, LIST, INTERSTITIAL };
enum class AdVerticalAlign { TOP, MIDDLE, BOTTOM };

struct AdArea {
    AdModel adModel{};
    std::string adLocation;                        // which of the service's places it is
    int left = 0, top = 0, right = 0, bottom = 0;  // margins in pixels of the screen
    AdVerticalAlign align = AdVerticalAlign::MIDDLE;
};

inline bool HasService = false;                    // tests have one, which opens what it's asked for
inline std::optional<AdArea> Opened;

// The object of that name gets messages: "opened", "closed", or what is wrong.
void OpenRecommendAdArea(AdArea area, std::string objectName, std::string message);
void CloseRecommendAdArea();

}    // namespace HostFendrilPlugin

namespace HostFendril {

struct Recommend {
    std::string name;
    HostFendrilPlugin::AdModel adModel{};
    std::string adLocation;
};

inline std::map<std::string, Recommend> Ads;       // by their names
inline std::string UserId;                         // who the service recommends to
inline std::string OpenList;                       // the name of the ad whose own screen is shown

inline void SetUserId(std::string id) { UserId = std::move(id); }
const Recommend* GetAd(const std::string& name);
void Open(const Recommend& ad);

}    // namespace HostFendril
