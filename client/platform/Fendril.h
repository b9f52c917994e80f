// Recommendations of the maker's other games, which a service on the phone shows over this one. Here there is no such service:
// whoever asks hears that nothing may be shown. FendrilListener.h has what screens put beside their places for it.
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

std::string Off(const std::string& question);      // what a phone without the service answers
inline std::function<std::string(const std::string& question)> Answers = Off;    // to questions such as "isEnableRewardBanner"

// The object of that name gets messages: "opened", "closed", or what is wrong.
void OpenRecommendAdArea(AdArea area, std::string objectName, std::string message);
void CloseRecommendAdArea();

}    // namespace HostFendrilPlugin

namespace HostFendril {

enum class State { Idle, LoadStarted, LoadFinished, LoadFinishedWithError, Open, Opened, Closed, ClosedWithError, Added, Removed };
enum class AdType { Recommend, Reward };

struct Ad {
    std::string name;
    HostFendrilPlugin::AdModel adModel{};
    std::string adLocation;
    AdType type = AdType::Recommend;
    bool isVisible = false, isInstallable = false;     // what the service has said; only rewards can be installed
    int unreadCount = 0;                               // recommendations that are new to the player
    std::string error = {};                            // its last answer that made no sense
};

inline std::map<std::string, Ad> Ads;              // by their names
inline std::string UserId;                         // who the service recommends to
inline std::string OpenList;                       // the name of the ad whose own screen is shown
inline std::string Error;                          // why the last update or screen ended early
inline bool IsEnabled = true;                      // screens may be opened

using Listener = Callback<State, std::string>;     // the ad's name, unless it's about all of them
void AddListener(const Listener& listener, std::string adName);    // whose news are asked for from now on
void RemoveListener(const Listener& listener);

inline void SetUserId(std::string id) { UserId = std::move(id); }
const Ad* GetAd(const std::string& name, AdType type = AdType::Recommend);
bool IsBusy();                                     // an update runs, or a screen is open; another one is refused
void UpdateState();                                // asks the service about every ad
void Open(const Ad& ad);

}    // namespace HostFendril
