#include "standin/server/GameServer.h"
#include "standin/server/Plans.h"

namespace standin {

namespace {

constexpr int UNAUTHORIZED = 401;

// The first command of every start: the client has forgotten everything, and signs in anew.
void getServerUrl(Call& call) {
    call.Server.EndSession(call.Session);
    call.Reply["server_url"] = call.Server.Addresses();
    call.Work["Systems"] = call.Server.Systems(call.Now);
}

// A phone that asks once more has never got the first answer.
void regist(Call& call) {
    const std::string phone = call.Params["device_id"].Text();
    Player* known = call.Server.Players.FindBy(&Player::NewOn, phone);
    Player& player = known ? *known : call.Server.Players.Add(call.Now);
    player.NewOn = phone;
    call.Reply["player_id"] = player.Id;
    call.Reply["token"] = player.Token;
}

void signIn(Call& call) {
    Player* player = call.Server.Players.FindBy(&Player::Token, call.Params["token"].Text());
    if (!player) throw Refusal{UNAUTHORIZED};
    player->NewOn.clear();
    call.Server.Players.Welcome(*player, call.Now);
    Value(player->Notes)["LastSeen"] = call.Now.ToText();
    const Owner owner = OwnerOf(*player, call.Now);
    TellPlans(owner, call.Server);
    if (const auto country = call.Params["LegalCountryId"].Number()) Value(player->Notes)["LegalCountryId"] = country;
    if (const auto& chat = call.Server.Given().Chat) {
        const Value user = Value(player->Work)["User"];
        user["XmppPassword"] = chat->PasswordOf(std::to_string(std::int64_t(user["UserId"].Number())));
    }
    call.Reply["ssid"] = call.Server.BeginSession(*player);
}

void registDeviceToken(Call& call) { call.Notes["DeviceToken"] = call.Params["device_token"]; }
void unregistDeviceToken(Call& call) { call.Notes["DeviceToken"].Remove(); }

}    // namespace

const Commands ACCOUNT{
    {"account.GetServerURL", getServerUrl, Caller::ANYBODY},
    {"account.Regist", regist, Caller::ANYBODY},
    {"account.SignIn", signIn, Caller::ANYBODY},
    {"account.RegistDeviceToken", registDeviceToken},
    {"account.UnregistDeviceToken", unregistDeviceToken},
};

}    // namespace standin
