// What a phone and the services on it offer to a game. Here they are small stand-ins: a phone with one player on it.
#pragma once

#include "client/Client.h"
#include "engine/device/Device.h"

namespace SystemPlugin {

std::string GetDeviceHash();                       // names this device to the game's server

}    // namespace SystemPlugin

namespace AdManager {

struct Event { std::string token, userId; };       // no user before the first account
inline std::vector<Event> Sent;                    // what the service has been told

void Launch(const std::string& playerId, const std::string& launchUrl);
void Create(const std::string& playerId);           // an account is new
void TutorialComplete(const std::string& playerId);

// By which advertisers know the phone: here that of a player who wants none of their ads. Without one it never answers.
inline std::optional<std::string> PlatformAdId = "00000000-0000-0000-0000-000000000000";
Answer<std::string> GetPlatformAdId();             // empty if that takes too long
std::string GetAttributionId();                    // the service's own name for this device
std::string GetAndroidId();                        // these three are empty where a phone has none
std::string GetIdfa();
std::string GetIdfv();

}    // namespace AdManager

namespace IntentPlugin {

constexpr std::string_view SCHEME = "jp.orvane.vmard://";    // of links that lead into the game

std::string GetInitializeUrl();                    // the address that brought the game to the front; empty if none did
void ClearInitializeUrl();
void Launch(std::string url);                      // what a browser does with a link of the game's own scheme
std::string GetRoomFriend();                       // the code of a friend's room, if that is what such a link invites to
void ClearRoomFriend();

}    // namespace IntentPlugin
