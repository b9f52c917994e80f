#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Plans.h"
#include "standin/server/Untold.h"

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

// Who comes from a later time had his clock wrong, or tried another date. What was to go on only then would keep him waiting.
void comeBackFrom(engine::DateTime later, const Owner& player) {
    constexpr std::int64_t WEEK = 7;                       // a season that has hardly begun is waited for
    for (const char* stamina : {"GpLastUpdatedDt", "BpLastUpdatedDt"})
        if (const Value date = player.User[stamina]; engine::DateTime::Parse(date.Text()) > player.Now) date = player.Now.ToText();
    for (const char* pause : {"Eleven.LeftUntil", "Ladder.LeftUntil"}) player.Notes[pause].Remove();
    if (DayOf(later) - DayOf(player.Now) < WEEK) return;
    for (const char* seasons : {"Begun", "Competitions", "Cup"}) player.Notes[seasons].Remove();
}

void signIn(Call& call) {
    Player* player = call.Server.Players.FindBy(&Player::Token, call.Params["token"].Text());
    if (!player) throw Refusal{UNAUTHORIZED};
    player->NewOn.clear();
    call.Server.Players.Welcome(*player, call.Now);
    const Owner owner = OwnerOf(*player, call.Now);
    const Value seen = owner.Notes["LastSeen"];
    if (const auto last = engine::DateTime::TryParse(seen.Text()); last && *last > call.Now) comeBackFrom(*last, owner);
    seen = call.Now.ToText();
    OfferDraws(owner);
    BeginNewMissions(owner);
    TellPlans(owner, call.Server);
    if (const auto country = call.Params["LegalCountryId"].Number()) Value(player->Notes)["LegalCountryId"] = country;
    if (const auto& chat = call.Server.Given().Chat) {
        const Value user = Value(player->Work)["User"];
        user["XmppPassword"] = chat->PasswordOf(std::to_string(std::int64_t(user["UserId"].Number())));
    }
    TellAgain(owner);
    call.Reply["ssid"] = call.Server.BeginSession(*player);
    if (owner.Notes["Competitions"].Exists()) call.Server.PlayAhead(player->Id, call.Now);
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
