// The phone's game services: who the player is there, what he has achieved, and one game kept away from the phone. Here the
// service is a file beside the game's own data. Nothing is done for a player who hasn't signed in.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine { class Sprite; }

namespace Qm::GameServicesManager {

// The callback hears at once whether the player is signed in; who signs in by hand is still asked by the phone then. One who
// declines, or has signed out, isn't signed in by itself any more.
void SignIn(std::function<void(bool)> callback, bool isAuto);
void SignOut();
bool IsAuthenticated();
std::string GetId();                               // empty unless the player has signed in
std::string GetName();
std::shared_ptr<engine::Sprite> GetImage();        // the player's picture

float GetAchievement(const std::string& achievementId);          // what the service has been told, in percent
void ReportAchievement(const std::string& achievementId, float value, std::function<void(bool)> callback = {});
void ReportScore(const std::string& board, std::int64_t value, std::function<void(bool)> callback = {});
void ShowAchievementUI();
void ShowLeaderboardUI();

using Saved = std::function<void(bool isGood, std::string text)>;
void CloudSave(const std::string& message, const Saved& callback);
void CloudLoad(const Saved& callback);
void ShowSaveDataUI();                             // the player may delete it there

inline bool IsDebug = false;                       // writes down what becomes of the game that is kept
inline bool IsDown = false;                        // for tests: nobody can sign in

}    // namespace Qm::GameServicesManager
