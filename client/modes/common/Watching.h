// What competitions offer beside a result: to see the match again, and to look at the other one's deck, which is shown as
// client/deck/OtherDecks.h has it.
//
//     if (!co_await Watching::FetchReplay("TXT_LB__00057", "TXT_LB__00059", Net::Mode::League::GetReplayData{...})) co_return;
//     Watching::GoToReplay({.type = LEAGUE, .replayId = section});
#pragma once

#include "client/match/MatchDataManager.h"
#include "client/net/Command.h"

namespace Watching {

// Asks whether the player wants to see it, and fetches it. False: he doesn't, or it hasn't come.
Answer<bool> FetchReplay(std::string titleId, std::string messageId, Qm::Net::RequestData command);
void GoToReplay(MatchDataManager::Match match);
void GoToDeck(CSDEF::MATCH::TYPE type);

}    // namespace Watching
