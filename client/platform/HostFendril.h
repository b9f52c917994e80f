// What the game knows of the ads for the maker's other games, and who is told when that changes. HostFendrilListener.h has what
// screens put beside their places for them.
#pragma once

#include "client/platform/HostFendrilPlugin.h"

#include <map>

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
