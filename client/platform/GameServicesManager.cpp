/*
 * Plays the phone's game services with one record, held in memory and in a JSON file. The first
 * call of service() reads the file; reports and cloud saves change the record and then call
 * save(), which writes it out whole. Being signed in is the condition for all of this except
 * GetAchievement, which answers without it. The windows are PhoneWindows filled from the same
 * record.
 */
#include "client/platform/GameServicesManager.h"

#include "client/common/Constants.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/platform/PhoneWindow.h"
#include "client/storage/LocalSaveData.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "engine/object/Log.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"

namespace Qm::GameServicesManager {

namespace {

struct Service {
    std::map<std::string, float> achieved;
    std::map<std::string, std::int64_t> scores;
    std::string saved;
    RECORD(achieved, scores, saved)
};

constexpr char NAME[] = "Player 1";

bool isSignedIn = false;

std::shared_ptr<Sprite> picture() { return Resources::Load<Sprite>("Boot/SNS/player"); }

// Keeps the outcome for later starts too: a failed or declined sign-in stores false, and the
// automatic one is then skipped.
void onSignIn(bool isGood) {
    isSignedIn = isGood;
    LocalSaveData::SaveIsEnableAutoLoginGameServices(isGood);
}

void logger(const std::string& line) {
    if (IsDebug) Log(line);
}

std::filesystem::path file() { return Files::DataFolder / "game_services.json"; }

Service& service() {
    // Read once, on the first call, so Files::DataFolder has to be set before that.
    static Service kept = [] {
        Service read;
        try {
            if (const auto text = Files::DataFolder.empty() ? std::nullopt : Files::Read(file())) Read(read, ParseJson(*text));
        } catch (const std::exception& error) {
            LogAs(Severity::WARNING, "the game services begin anew: " + std::string(error.what()));
            // Read may have filled some fields before it threw, so all of them are dropped.
            read = {};
        }
        return read;
    }();
    return kept;
}

bool save() {
    try {
        // Without a data folder nothing is written, and it still counts as kept.
        if (!Files::DataFolder.empty()) Files::Write(file(), ToJson(Write(service())));
        return true;
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, "the game services can't keep their data: " + std::string(error.what()));
        return false;
    }
}

std::string nameOf(const MasterAchievement& achievement) {
    using enum Constants::Achievement::CATEGORY;
    const auto category = Constants::Achievement::CATEGORY(achievement.Category());
    // Categories other than these two are named as stages; a LEVEL_USER one with a Norma of 10
    // becomes "レベル 10".
    return Format(category == LEVEL_USER ? "レベル {0}" : category == VS_STAGE ? "スタジアム {0}" : "ステージ {0}", achievement.Norma());
}

}    // namespace

void SignIn(std::function<void(bool)> callback, bool isAuto) {
    // Lives on between calls, so that asking again while the window is up doesn't open a second
    // one.
    static Ref<PhoneWindow> question;
    if (!isSignedIn && isAuto && LocalSaveData::LoadIsEnableAutoLoginGameServices()) onSignIn(!IsDown);
    else if (!isSignedIn && !isAuto && !question)
        question = PhoneWindow::Show({.title = "ゲームサービス", .text = Format("{0} としてサインインしますか？", NAME), .picture = picture(), .action = "サインイン",
                                      .onClosed = [](bool isChosen) {
                                          onSignIn(isChosen && !IsDown);
                                          if (isChosen && IsDown) PhoneWindow::Show({.title = "ゲームサービス", .text = "サインインできませんでした。"});
                                      }});
    // When the window has just opened this still passes false; the player's answer comes later
    // through onClosed and doesn't reach this callback.
    if (callback) callback(isSignedIn);
}

void SignOut() {
    if (std::exchange(isSignedIn, false)) LocalSaveData::SaveIsEnableAutoLoginGameServices(false);
}

bool IsAuthenticated() { return isSignedIn; }
std::string GetId() { return isSignedIn ? "g-1001" : ""; }
std::string GetName() { return isSignedIn ? NAME : ""; }
std::shared_ptr<Sprite> GetImage() { return isSignedIn ? picture() : nullptr; }

float GetAchievement(const std::string& achievementId) {
    const auto& achieved = service().achieved;
    const auto found = achieved.find(achievementId);
    return found == achieved.end() ? 0 : found->second;
}

void ReportAchievement(const std::string& achievementId, float value, std::function<void(bool)> callback) {
    if (!isSignedIn) return;
    auto& achieved = service().achieved[achievementId];
    // Only progress is written: with 40 kept, a report of 30 calls back true without saving, while
    // 55 is stored and saved. Signed out, the callback isn't called.
    const bool isNews = achieved < value;
    achieved = std::max(achieved, value);
    const bool isKept = !isNews || save();
    if (callback) callback(isKept);
}

void ReportScore(const std::string& board, std::int64_t value, std::function<void(bool)> callback) {
    if (!isSignedIn) return;
    auto& score = service().scores[board];
    // The best score stays: 900 after 1200 leaves 1200. A new board starts from 0, so a negative
    // score is kept as 0.
    score = std::max(score, value);
    const bool isKept = save();
    if (callback) callback(isKept);
}

void ShowAchievementUI() {
    if (!isSignedIn) return;
    std::string text;
    // Lists each achievement of the master data, even at 0%, whereas the leaderboard has only
    // boards that got a report.
    for (const auto achievement : MasterData::Achievement)
        text += Format("{0}{1}　{2:f0}%", text.empty() ? "" : "\n", nameOf(achievement), GetAchievement(std::string(achievement.AndroidAchievementId())));
    PhoneWindow::Show({.title = "実績", .text = text});
}

void ShowLeaderboardUI() {
    if (!isSignedIn) return;
    std::string text;
    for (const auto& [board, score] : service().scores) text += Format("{0}{1}　{2}", text.empty() ? "" : "\n", board, score);
    PhoneWindow::Show({.title = "ランキング", .text = text.empty() ? "まだ記録がありません。" : text});
}

void CloudSave(const std::string& message, const Saved& callback) {
    if (isSignedIn) service().saved = message;
    else logger("未認証エラー");
    callback(isSignedIn && save(), message);
}

void CloudLoad(const Saved& callback) {
    const std::string saved = isSignedIn ? service().saved : "";
    logger(!isSignedIn ? "未認証エラー" : saved.empty() ? "セーブデータがありません" : "セーブデータ: " + saved);
    // Good only with a text: signed out gives false and an empty one, signed in with nothing kept
    // gives false and "(No Data)".
    callback(!saved.empty(), isSignedIn && saved.empty() ? "(No Data)" : saved);
}

void ShowSaveDataUI() {
    if (!isSignedIn) return;
    const std::string saved = service().saved;
    // An empty label makes PhoneWindow hide its button, so deleting is offered only when something
    // is kept.
    PhoneWindow::Show({.title = GetName(), .text = saved.empty() ? "保存されたゲームはありません。" : saved, .picture = GetImage(), .action = saved.empty() ? "" : "削除",
                       .onClosed = [](bool isChosen) { if (isChosen) CloudSave("", [](bool, auto&&) {}); }});
}

}    // namespace Qm::GameServicesManager
