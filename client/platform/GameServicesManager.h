// The phone's game services: who the player is there, what he has achieved, and one game kept away from the phone. Here the
// service is a file beside the game's own data. Nothing is done for a player who hasn't signed in.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace Qm::GameServicesManager {

void SignIn(std::function<void(bool)> callback, bool isAuto);    // not by itself once the player has signed out
void SignOut();
bool IsAuthenticated();
std::string GetId();                               // empty unless the player has signed in
std::string GetName();

float GetAchievement(const std::string& achievementId);          // what the service has been told, in percent
void ReportAchievement(const std::string& achievementId, float value, std::function<void(bool)> callback = {});
void ReportScore(const std::string& board, std::int64_t value, std::function<void(bool)> callback = {});
void ShowAchievementUI();
void ShowLeaderboardUI();

using Saved = std::function<void(bool isGood, std::string text)>;
void CloudSave(const std::string& message, const Saved& callback);
void CloudLoad(const Saved& callback);

}    // namespace Qm::GameServicesManager
