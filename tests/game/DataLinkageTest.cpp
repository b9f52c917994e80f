/*
 * Answers the question about linked data with an error and checks that closing the message takes
 * the player to MainHome or to the title.
 */
#include "client/framework/dialog/BasicMessageDialog.h"
#include "tests/support/Game.h"

namespace {

TEST_F(Game, DataLinkageIsLeftWhenNobodyKnowsWhatIsLinked) {
    server.Intercept([](const standin::HttpRequest& request) -> std::optional<standin::HttpReply> {
        const auto command = request.query.find("_cmd_chk");
        // Returning nothing leaves the other commands to the server itself.
        if (command == request.query.end() || command->second != "user.GetMigrationInfo") return std::nullopt;
        return standin::HttpReply{.body = standin::GameServer::ErrorReply(501)};
    });
    scenes->RequestScene(Action::Ahead, "DMTop");
    RunUntil([&] { return dialogs->IsActiveMsgDialog(); });
    Frames(60);
    FindFirst<BasicMessageDialog>()->Close();
    RunUntil([&] { return IsAt("MainHome") || IsAt("Title"); });
}

}    // namespace
