// What a phone and the services on it offer to a game. Here they are small stand-ins: a phone with one player on it.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Device {

std::string EngineVersion();
std::string ModelName();
std::string OsVersion();
std::string Language();                            // of the phone's own texts, as "ja" or "zh_TW"
std::uint32_t MemorySize();                         // in megabytes
std::string Hash();                                // names this device to the game's server
void Quit();                                       // ends the game as the window's close button does
inline bool IsDevelopmentBuild = false;            // has what only developers may do
inline void ShowSystemBars(std::uint32_t /*windowFlags*/, std::uint32_t /*visibility*/) {}    // a desktop has none around a window

}    // namespace Device

namespace AdManager {

struct Event { std::string token, userId; };       // no user before the first account
inline std::vector<Event> Sent;                    // what the service has been told

void Launch(const std::string& playerId, const std::string& launchUrl);
void Create(const std::string& playerId);           // an account is new
void TutorialComplete(const std::string& playerId);
void GetPlatformAdId(const std::function<void(std::string)>& callback);    // all zeros if the player wants no such ads
std::string GetDeviceId();                         // the service's own name for this device
std::string GetAndroidId();                        // these three are empty where a phone has none
std::string GetIdfa();
std::string GetIdfv();

}    // namespace AdManager

namespace IntentPlugin {

std::string GetInitializeUrl();                    // the address that brought the game to the front; empty if none did
void ClearInitializeUrl();
void Launch(std::string url);                      // what a browser does with a link of the game's own scheme
std::string GetRoomFriend();                       // the code of a friend's room, if that is what such a link invites to
void ClearRoomFriend();

}    // namespace IntentPlugin
