// Fetches what the league screens show, and claims rewards once the player has seen the results that they depend on. What a reply brings
// for one screen only is kept here as a copy, since the next reply takes it away.
#pragma once

#include "client/modes/league/League.h"
#include "client/workdata/nodes/SpLeague.h"

#include <map>

namespace LeagueDataManager {

inline CSDEF::LEAGUE::CAT _targetLeagueCategory{};         // of the league that is shown; NONE of the special ones
inline Qm::WorkData::Result::Mode::League::UserRankingWork _userRankingWork;
inline std::map<CSDEF::LEAGUE::CARD_RANKING_CAT, Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Mode::League::CardRankingWork>> _userCardRankingWork;
inline Qm::WorkData::Result::Mode::League::ReceiveRewardWork _receiveRewardWork;
inline Qm::WorkData::Result::Mode::SpLeague::SpLeague2::ReceiveRewardWork _receiveSpLeague2RewardWork;
inline bool IsReLoad = false;                              // the player wants to see all results at once
inline bool IsShowResultAnime = false;                     // the film of a season or a day waits

// Of the kind that is chosen. False: there is nothing to show, and the player has been told. Of the second special league a day may be
// given, whose results count as seen.
Answer<bool> Fetch(std::uint32_t targetDay = 0);

// The server sets the league up, or collects its results: it can't be shown.
bool isSrvLeagueAccessible();
bool isSrvSpLeagueAccessible();
Answer<bool> IsOpen();                                     // else it tells the player, who is led home

}    // namespace LeagueDataManager
