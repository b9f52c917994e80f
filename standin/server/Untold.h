// What players are told once, such as a place and what it has brought, waits here until their client has gone on to something else. Who stops
// at that page, or has lost the line there, is told again after the next start.
//
//     if (!season.Notes["IsReceived"].Flag()) Keep(call, "League", giveRewards(call, season));
//     call.Result["Mode.League.ReceiveReward.RewardPopups"] = TellUntold(call, "League");
#pragma once

#include "standin/server/Command.h"

namespace standin {

constexpr char MATCH_RESULT[] = "Match";

struct Untold {
    std::string Flag = "";         // below Mode: by it the client knows that there is nothing more to tell
    std::string Note = "";         // of the server, that goes with it
    std::string Asks = "";         // a command of the pages that come before: the client hasn't gone on by that
};
void Keep(const Owner& player, const std::string& name, Data::Table what, const Untold& how = {});     // in place of what waited there
bool IsUntold(const Owner& player, const std::string& name);
void Forget(const Owner& player, const std::string& name);
Data::Table TellUntold(const Owner& player, const std::string& name);      // empty: there is nothing, or it has just been told

// The server's part: what was told is done with once another command comes, and waits again for who signs in anew.
void GoOn(const Owner& player, std::string_view command);
void TellAgain(const Owner& player);

}    // namespace standin
