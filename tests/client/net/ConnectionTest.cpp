/*
 * Sends a new player's commands to a test server in the order of a game start. After a reply the
 * test looks where its values should have landed: in the Work tree, in ServerUrl or in
 * HxClientConfig. The steps build on each other, since Regist brings the id and the token that the
 * sign-in needs and later commands work on the signed-in player.
 */
#include "client/net/commands/Mode.h"
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "tests/support/WithServer.h"

namespace {

using namespace Qm;
using namespace Qm::Net;
using Orvane::Hx::WebApi::HxClientConfig;
using WorkData::Work;

// The parameter decides whether the server gets a cipher. The client isn't told of it here, but
// has to agree once GetServerURL was answered.
struct Connection : WithServer, testing::WithParamInterface<bool> {
    Connection() : WithServer({.Encryption = GetParam() ? std::optional(Cipher()) : std::nullopt}) {}
};

// What the client sends from its start to the home screen, plain and encrypted.
TEST_P(Connection, TakesOverWhatRepliesBring) {
    EXPECT_FALSE(Send(Account::GetServerURL{.host_version = "1"}).HasError);
    EXPECT_EQ(ServerUrl::Site, server.Address() + "/site");
    EXPECT_EQ(HxClientConfig::UseEncription, GetParam());
    EXPECT_FALSE(Send(Systems::GetBundleBuildNo{}).HasError);
    EXPECT_EQ(Work::Systems().BundleBuildNo(), 1u);

    // The id goes to the save data and the token to SignIn, so both have to be in the reply before
    // they are dereferenced.
    const CommandResult account = Send(Account::Regist{.device_id = "phone"});
    UserSaveData::SavePlayerId(*account.PlayerId());
    EXPECT_FALSE(Send(Account::SignIn{.token = *account.Token()}).HasError);
    EXPECT_FALSE(HxClientConfig::SessionID.empty());
    EXPECT_FALSE(Send(Account::RegistDeviceToken{.device_token = "t"}).HasError);

    EXPECT_FALSE(Send(User::GetMyInfo{}).HasError);
    EXPECT_EQ(Work::User().Cards().Count(), 30u);
    EXPECT_EQ(Work::User().Decks()[1].FormationId(), 1u);
    EXPECT_TRUE(Work::Result().User().GetMyInfo().IsDailyLogin());

    // Copied before the command, because the reply changes the amount in the Work tree.
    const auto money = Work::User().Money();
    EXPECT_FALSE(Send(User::DoDailyLogin{}).HasError);
    EXPECT_GT(Work::User().Money(), money);
    // Asking again has to replace the flag that the first GetMyInfo left in the result node.
    EXPECT_FALSE(Send(User::GetMyInfo{}).HasError);
    EXPECT_FALSE(Work::Result().User().GetMyInfo().IsDailyLogin()) << "it counts once a day";
    EXPECT_FALSE(Send(User::CreateUser{.TeamName = "FC", .UserName = "Taro", .EmblemId = 3}).HasError);
    EXPECT_EQ(Work::User().Team().TeamName(), "FC");
    EXPECT_FALSE(Send(Mode::Home::GetHomeData{}).HasError);
    EXPECT_TRUE(Work::Mode().Home().Exists());
}
INSTANTIATE_TEST_SUITE_P(PlainAndEncrypted, Connection, testing::Bool());

}    // namespace
