/*
 * Starts the game for a returning player while the server tells of a suspended match, and checks
 * that the play file ends up in that match. The replies to two commands come from a table through
 * an intercept, and the other commands are left to the server. The intercept is set before the
 * play file runs, so that the first answer about the player already tells of the match.
 */
#include "client/boot/TitleCommon.h"
#include "client/match/MatchDataManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "engine/device/Window.h"
#include "tests/support/Game.h"

namespace {

// What the server tells of a match that an earlier run left.
constexpr std::pair<const char*, const char*> REPLIES[] = {
    {"user.GetMyInfo", R"({"User": {"GetMyInfo": {"IsSuspend": true}}})"},
    {"mode.ResumeSuspend", R"({"Mode": {"ResumeSuspend": {"SuspendCat": 1}},
                              "StartMatch": {"MatchSettingId": 1, "MatchType": 1, "MatchId": 7, "IsSkip": true}})"}};

struct InterruptedMatch : Game {
    Window window{{.width = 720, .height = 1280, .offScreen = true}};
};

TEST_F(InterruptedMatch, CanBeGoneOnWith) {
    server.Intercept([](const standin::HttpRequest& request) -> std::optional<standin::HttpReply> {
        const auto command = request.query.find("_cmd_chk");
        // The table holds just the inner result, and the frame with the codes is put around it
        // here.
        for (auto [name, result] : REPLIES)
            if (command != request.query.end() && command->second == name)
                return standin::HttpReply{.body = std::string(R"({"resultCode": 200, "errorCode": "", "result": {"work": {"Result": )") + result + "}}}"};
        return std::nullopt;
    });
    const auto account = server.AddPlayer();
    Qm::UserSaveData::SaveAccount({.PlayerId = account.Id, .AuthToken = account.Token});
    Qm::LocalSaveData::SaveTutorialProgress(Qm::LocalSaveData::PROGRESS::END);
    TitleCommon::PlayerId = account.Id;

    Play("interrupted_match.play");
    // 7 is the MatchId in the table's answer to mode.ResumeSuspend.
    EXPECT_EQ(MatchDataManager::Current.matchId, 7u);
    EXPECT_TRUE(MatchDataManager::Current.isResume);
}

}    // namespace
