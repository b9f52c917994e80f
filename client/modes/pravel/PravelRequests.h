// Fetches what the screens of the mirrored season show. Commands wait for those before them; what a reply brings for one screen only is a
// copy, since the next reply takes it away.
#pragma once

#include "client/modes/pravel/DisplaySecMatchBinder.h"

namespace PravelDataManager {

constexpr char MAIN_BUNDLE[] = "qm/menu/pravel/pravel_main";

const DisplaySecMatchBinder& MatchBinder();

Routine LoadBase();                                        // with the present matchday
Routine LoadDisplaySecMatch(DIV div, std::vector<std::uint32_t> displaySecs);      // those that may have changed
void OnUpdateWithWorkData();                               // the player's own cheers have changed

DIV DefaultDiv();                                          // what is shown first
std::uint32_t DefaultDisplaySec();

// False and nothing: it hasn't come, and the player has been told.
Answer<bool> LoadMatchUserDeck(std::uint64_t userId);
Answer<Qm::WorkData::Result::Mode::Pravel::ReceiveRewardWork> ReceiveReward();

// ---- As players read it ----

std::string ToRankString(std::uint32_t rank);              // 0: there is none yet
std::string ToYellLvString(std::uint32_t level);
std::string ToKickOffString(DateTime japan);
std::string ToOpenDateString(DateTime time);
std::string RoundName(std::uint32_t displaySec);           // of the play-offs

}    // namespace PravelDataManager
