// Taking an account to another device, and linking it to outside accounts for that.
#include "client/workdata/enums/Migration.h"
#include "standin/server/GameServer.h"

namespace standin {

namespace {

using CSDEF::MIGRATION::MIGRATION_RESULT_CAT, CSDEF::MIGRATION::MIGRATION_SETTING_RESULT_CAT,
    CSDEF::MIGRATION::ORVANE_ID_STATE;
using Link = std::string Player::*;

void getMigrationInfo(Call& call) {
    // Only the Orvane account is told as a state; the other two links are told by their ids.
    const auto state = call.Caller->Account.empty() ? ORVANE_ID_STATE::NOT_AUTHED : ORVANE_ID_STATE::AUTHED;
    call.Result["User.GetMigrationInfo"] =
        Data::Table{{"OrvaneIdState", int(state)}, {"GoogleId", call.Caller->GoogleId}, {"GameCenterId", call.Caller->GameCenterId}};
}

// An outside account belongs to one player at a time.
MIGRATION_SETTING_RESULT_CAT link(Call& call, Link member, const std::string& id) {
    // Refused before the search, so that an empty id is never looked up or linked.
    if (id.empty()) return MIGRATION_SETTING_RESULT_CAT::ERROR;
    Player* other = call.Server.Players.FindBy(member, id);
    if (other && other != call.Caller) {
        // Nothing has changed up to here. The client can ask the player and send the same request
        // again with AllowOverwrite.
        if (!call.Params["AllowOverwrite"].Flag()) return MIGRATION_SETTING_RESULT_CAT::CONFIRM_OVERWRITE;
        // The other player loses the link before the caller gets it, so two players never hold the
        // same id. Linking an id that the caller has already skips this and succeeds.
        other->*member = "";
    }
    call.Caller->*member = id;
    return MIGRATION_SETTING_RESULT_CAT::SUCCESS;
}

void authOrvaneId(Call& call) {
    // The pointer to member tells link which field to search and to set, so the three kinds of
    // account share one set of rules.
    call.Result["User.AuthOrvaneId.MigrationSettingResultCat"] =
        link(call, &Player::Account, call.Params["Code"].Text());
}
void setGoogleId(Call& call) {
    call.Result["User.SetGoogleId.MigrationSettingResultCat"] =
        link(call, &Player::GoogleId, call.Params["GoogleId"].Text());
}
void clearGoogleId(Call& call) { call.Caller->GoogleId = ""; }
void setGameCenterId(Call& call) {
    call.Result["User.SetGameCenterId.MigrationSettingResultCat"] =
        link(call, &Player::GameCenterId, call.Params["GameCenterId"].Text());
}
void clearGameCenterId(Call& call) { call.Caller->GameCenterId = ""; }

void migrate(const Value& result, const Player* player) {
    // Without a player the result holds the category alone. With one, the new device also gets the
    // token and id that ownerOf asks for later.
    result["MigrationResultCat"] = player ? MIGRATION_RESULT_CAT::SUCCESS : MIGRATION_RESULT_CAT::INVALID_ACCOUNT;
    if (!player) return;
    result["AuthToken"] = player->Token;
    result["PlayerId"] = player->Id;
}

void migrateByOrvaneId(Call& call) {
    migrate(call.Result["User.MigrateByOrvaneId"],
            call.Server.Players.FindBy(&Player::Account, call.Params["Code"].Text()));
}
void migrateByGoogleId(Call& call) {
    migrate(call.Result["User.MigrateByGoogleId"],
            call.Server.Players.FindBy(&Player::GoogleId, call.Params["GoogleId"].Text()));
}
void migrateByGameCenterId(Call& call) {
    migrate(call.Result["User.MigrateByGameCenterId"],
            call.Server.Players.FindBy(&Player::GameCenterId, call.Params["GameCenterId"].Text()));
}
void migrateByPlayerId(Call& call) {
    // The answer goes under MigrateByOrvaneId, not under a name of its own.
    migrate(call.Result["User.MigrateByOrvaneId"], call.Server.Players.Find(call.Params["PlayerId"].Text()));
}

Player& ownerOf(Call& call) {
    Player* player = call.Server.Players.Find(call.Params["PlayerId"].Text());
    // An unknown player and a wrong token are refused alike. The pointer is tested first, since
    // the token can't be read without a player.
    if (!player || player->Token != call.Params["Token"].Text()) throw Refusal{};
    return *player;
}

void getRecoverUserInfo(Call& call) {
    // The level and team name are read from the work data of the player named in the request, and
    // written to that of this call.
    const Value user = Value(ownerOf(call).Work)["User"];
    call.Work["User.Level"] = user["Level"];
    call.Work["User.Team.TeamName"] = user["Team.TeamName"];
}
// Nothing is copied here; the call only checks the id and token, and is refused if they don't fit.
void recoverClientData(Call& call) { ownerOf(call); }

// The account stays, for who regrets it. So does the session until the phone begins anew: it may have missed the reply, and ask again.
void deleteClientData(Call& call) { call.Notes["DeviceToken"].Remove(); }

}    // namespace

// The handlers open to ANYBODY find their player through the parameters and never touch
// call.Caller. Those that link, clear or tell links go through call.Caller, so they can't be
// opened in the same way.
const Commands MIGRATION{
    {"user.GetMigrationInfo", getMigrationInfo},
    {"user.AuthOrvaneId", authOrvaneId},
    {"user.SetGoogleId", setGoogleId},
    {"user.ClearGoogleId", clearGoogleId},
    {"user.SetGameCenterId", setGameCenterId},
    {"user.ClearGameCenterId", clearGameCenterId},
    {"user.MigrateByOrvaneId", migrateByOrvaneId, Caller::ANYBODY},
    {"user.MigrateByGoogleId", migrateByGoogleId, Caller::ANYBODY},
    {"user.MigrateByGameCenterId", migrateByGameCenterId, Caller::ANYBODY},
    {"debug.user.MigrateByPlayerId", migrateByPlayerId, Caller::ANYBODY},
    {"user.GetRecoverUserInfo", getRecoverUserInfo, Caller::ANYBODY},
    {"user.RecoverClientData", recoverClientData, Caller::ANYBODY},
    {"user.DeleteClientData", deleteClientData},
};

}    // namespace standin
