// What developers may do, on servers that were started for them. All of it happens to the caller, whatever UserId says; only
// SuperSignIn names somebody else, and matches and teams of others can be looked at.
#include "client/tools/debug/GrantableItems.h"
#include "standin/server/GameServer.h"
#include "standin/server/Mails.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"
#include "standin/server/Yells.h"

namespace standin {

namespace {

// Reads a number to be granted. Negative ones are refused, so that no command for giving can take
// away.
std::int64_t amount(Call& call, const char* name) {
    constexpr std::int64_t MOST = 99'999'999;
    const std::int64_t amount = call.Params[name].Number();
    if (amount < 0 || amount > MOST) throw Refusal();
    return amount;
}

void superSignIn(Call& call) {
    const Player* player = FindPlayer(call, std::uint64_t(call.Params["user_id"].Number()));
    if (!player) throw Refusal();
    // The caller goes on with the session id in the reply, which stands for the player he named.
    call.Reply["ssid"] = call.Server.TakePlaceOf(*player, call);
}

// ---- What the player has -------------------------------------------------------------------------------------------

void addCard(Call& call) {
    const std::int64_t id = call.Params["CardId"].Number();
    FindRow("MasterCard", "id", id);
    Give(call, {CATE::CARD, std::uint64_t(id)});
    // LastCard is read right after the card was given, so that the shine goes to this new card and
    // not to an older one of the same kind.
    if (call.Params["IsKira"].Flag()) call.User["Cards"][std::uint64_t(call.Notes["LastCard"].Number())]["IsKira"] = true;
}

// Item 1 stands for all of its kind.
void addItem(Call& call) {
    const auto category = std::uint64_t(call.Params["ItemCatId"].Number()), item = std::uint64_t(call.Params["ItemId"].Number());
    // The amount is read once, when this is made, so a bad one is refused before anything is
    // given.
    const auto give = [&, number = amount(call, "Num")](std::uint64_t id) { Give(call, {CATE::ITEM, category, id, number}); };
    const auto kind = std::ranges::find(GrantableItems::KINDS, category, [](auto& each) { return std::uint64_t(each.Category); });
    // Only the kinds listed in GrantableItems can be given here.
    if (kind == std::end(GrantableItems::KINDS)) throw Refusal();
    if (item != 1) return give(item);
    std::vector<std::int32_t> ids;
    // A kind may have no table; then InUse gets an empty list and decides alone which ids there
    // are.
    if (*kind->Table) for (auto row = Table(kind->Table); row.Next();) ids.push_back(std::int32_t(row.Number("id")));
    for (const auto id : kind->InUse(ids)) give(std::uint64_t(id));
}

void addReward(Call& call) {
    const auto category = CATE(call.Params["RewardCat1"].Number());
    // A number without a name in the enum is no category at all, and is refused like NONE.
    if (category == CATE::NONE || engine::NameOf(category).empty()) throw Refusal();
    Give(call, {category, std::uint64_t(call.Params["RewardCat2"].Number()), std::uint64_t(call.Params["RewardCat3"].Number()), amount(call, "Num")});
}

void addMail(Call& call) {
    constexpr std::int64_t BOX = 100;
    const auto id = [&](const char* name) { return std::uint64_t(call.Params[name].Number()); };
    // With a RewardId the reward comes entirely from its row; the categories and RewardNum are
    // read only without one.
    const Reward reward = id("RewardId") ? ReadReward(FindRow("MasterReward", "id", std::int64_t(id("RewardId"))))
                                         : Reward{CATE(id("RewardCat1Id")), id("RewardCat2Id"), id("RewardCat3Id"), amount(call, "RewardNum")};
    // Sends at least one mail and at most 100: an AddCount of 0 gives 1, and 500 gives 100.
    for (std::int64_t left = std::clamp<std::int64_t>(call.Params["AddCount"].Number(), 1, BOX); left; --left) Post(call, reward, "[Debug]");
}

void addExp(Call& call) { GiveUserExp(call, amount(call, "AddValue")); }
void addMoney(Call& call) { Give(call, {CATE::MONEY, 0, 0, amount(call, "AddValue")}); }
void addPb(Call& call) { Give(call, {CATE::EB, 0, 0, amount(call, "AddValue")}); }
void addStoreCoin(Call& call) { Give(call, {CATE::STORE_COIN, std::uint64_t(call.Params["CoinStoreId"].Number()), 0, amount(call, "AddValue")}); }

// ---- Stamina -------------------------------------------------------------------------------------------------------

void healGp(Call& call) { GiveGp(call, std::max<std::int64_t>(0, call.User["GpMax"].Number() - GpOf(call))); }
void healBp(Call& call) { GiveBp(call, std::max<std::int64_t>(0, call.User["BpMax"].Number() - BpOf(call))); }

void consume(Call& call) {
    // Asking for more than there is empties the stamina instead of paying more than the player
    // has.
    PayGp(call, std::min(amount(call, "Gp"), GpOf(call)));
    PayBp(call, std::min(amount(call, "Bp"), BpOf(call)));
}

// ---- Draws ---------------------------------------------------------------------------------------------------------

// Shown as a real one, but it costs nothing, brings nothing and doesn't count.
void showDraw(Call& call) {
    const auto row = FindRow("MasterGacha", "id", call.Params["GachaId"].Number());
    // The chances and the club come from the row of the real draw, so the odds shown are the same.
    Scouting scouting(call, row.Text("chances"), std::int64_t(row.Number("club_id")));
    std::vector<Data::Table> cards;
    // Cards are collected in a list of their own and not given to the player.
    while (std::ssize(cards) < std::int64_t(row.Number("card_num"))) {
        cards.push_back(scouting.Draw());
        // The size already includes the card just added, so the first one gets the id after
        // LastCard.
        cards.back()["UserCardId"] = call.Notes["LastCard"].Number() + std::ssize(cards);    // as if it was the player's
    }
    const Value shown = call.Result["Mode.Gacha.DoGacha.GachaDisp"];
    ShowDraw(call, cards, scouting.Balls(), shown, false);
    // Set after ShowDraw has filled the same place.
    shown["GachaId"] = std::int64_t(row.Number("id"));
}

// ---- Matches -------------------------------------------------------------------------------------------------------

void tellMatches(Call& call, const std::vector<MatchLogs::Entry>& matches) {
    // The matches go into the reply itself under "0", "1" and so on, in the order they come in.
    for (std::size_t i = 0; i < matches.size(); ++i) call.Reply["result"][std::to_string(i)] = matches[i];
}

void getMatches(Call& call) {
    constexpr std::size_t MOST = 5;
    tellMatches(call, call.Server.Matches.Last(call.Params["UserId"].Number(), call.Params["MatchCategoryId"].Number(), MOST));
}

void getMatch(Call& call) {
    // An unknown id is no error; the reply just stays without a match.
    if (const auto* match = call.Server.Matches.Find(call.Params["LogId"].Number())) tellMatches(call, {*match});
}

// Two teams for a simulator: those of users, or of the computer.
void startMiniMatch(Call& call) {
    const Value match = call.Result["StartMatch"];
    // The side makes up the names of the parameters: HomeId and IsHomeNpc, AwayId and IsAwayNpc.
    // The same id is a user or a computer team depending on that flag.
    for (std::string side : {"Home", "Away"}) {
        const std::int64_t id = call.Params[side + "Id"].Number();
        match[side + "Team"] = call.Params["Is" + side + "Npc"].Flag() ? ComputerTeam(call, id) : UserTeam(call, std::uint64_t(id), 0);
    }
}

void getTeam(Call& call) {
    const Value team = call.Result["StartMatch.HomeTeam"];
    team = UserTeam(call, std::uint64_t(call.Params["UserId"].Number()), call.Params["DeckId"].Number());
    // Has to follow the assignment of the team, which replaces everything at that place.
    team["UniformSide"] = call.Params["UniformSide"].Number();
}

// ---- Modes ---------------------------------------------------------------------------------------------------------

void addBoxTickets(Call& call) { Give(call, {CATE::VICTORY_ROAD_TICKET, 0, 0, amount(call, "num")}); }

// The season takes its players from those who are in a tournament.
void enterPravel(Call& call) {
    // Takes the club of the first tournament the player has entered and looks no further. Having
    // none is answered with a message and not refused, so that the caller can show it.
    const Value tournaments = call.Mode["Tm2.Taikais"], answer = call.Result["Debug"];
    for (auto& [id, ignored] : tournaments.Table()) {
        const Value user = tournaments[id]["User"];
        if (!user["Entered"].Flag()) continue;
        EnterPravel(call, user["ClubId"].Number(), call.User["Division"].Number());
        answer["IsSuccess"] = true;
        answer["Message"] = "";
        return;
    }
    answer["IsSuccess"] = false;
    answer["Message"] = "ミルザカップにエントリーしていません";
}

void say(Call&) {}                                     // that it works

}    // namespace

// SuperSignIn alone is open to anybody, as it serves to get a session; the others keep the usual
// demand on the caller. The test commands at the end share one function that does nothing.
const Commands DEBUG{
    {"debug.account.SuperSignIn", superSignIn, Caller::ANYBODY},
    {"debug.user.AddCard", addCard},
    {"debug.user.AddExp", addExp},
    {"debug.user.AddItem", addItem},
    {"debug.user.AddMail", addMail},
    {"debug.user.AddMoney", addMoney},
    {"debug.user.AddPb", addPb},
    {"debug.user.AddReward", addReward},
    {"debug.user.AddStoreCoin", addStoreCoin},
    {"debug.user.ConsumeGpBp", consume},
    {"debug.user.HealBpFull", healBp},
    {"debug.user.HealGpFull", healGp},
    {"debug.gacha.DoDebugGacha", showDraw},
    {"debug.match.AddVrBoxGachaTicket", addBoxTickets},
    {"debug.match.DebugStartMiniMatchSim", startMiniMatch},
    {"debug.match.GetEndMatchInfo", getMatches},
    {"debug.match.GetEndMatchInfoById", getMatch},
    {"debug.match.GetHomeTeamInfo", getTeam},
    {"debug.mode.pravel.EntryUser", enterPravel},
    {"dasteltest.DataAccessSample", say},
    {"dasteltest.SceneDataAccessSample", say},
    {"morviktest.DataAccessSample", say},
    {"morviktest.SceneDataAccessSample", say},
    {"ruvatest.DataAccessSample", say},
    {"ruvatest.SceneDataAccessSample", say},
    {"selbrintest.DataAccessSample", say},
    {"selbrintest.SceneDataAccessSample", say},
};

}    // namespace standin
