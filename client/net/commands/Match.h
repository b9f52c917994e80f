// Matches.
#pragma once

#include "client/match/engine/DravoResults.h"
#include "client/net/Command.h"

namespace CSDEF::TM2 { enum class MATCH_POWER_GAP : std::int32_t; }

namespace Qm::Net::Match {

// Scores and Ep come as Self and Rival pairs of the same types, so a swapped pair still compiles;
// SelfPlayerEp and its rank have no Rival twin. PlayerStats is the type of DravoInterface, not the
// struct of that name in Qm::Net. MATCH_POWER_GAP can be a field by value because its declaration
// above fixes the underlying type.
COMMAND(EndMatch, "match.EndMatch", (bool) Retired, (uint32) SelfScore, (uint32) RivalScore, (uint32) SelfPkScore,
        (uint32) RivalPkScore, (uint32) SelfEp, (uint32) RivalEp, (uint32) SelfPlayerEp, (uint32) SelfPlayerEpRank,
        (DravoInterface::PlayerStats) PlayerStats, (uint32) SelfTeamTotalParam,
        (uint32) RivalTeamTotalParam, (bool) IsSelfVsChallengeCleared, (bool) IsRivalVsChallengeCleared,
        (CSDEF::TM2::MATCH_POWER_GAP) MatchPowerGap, (text) StartMatchConf, (uint16) SelfCipherScore,
        (uint16) RivalCipherScore, (uint32) SelfCipherEp, (uint32) RivalCipherEp, (bool) IsMatchEndCondAchieved,
        (uint32) MatchEndSecs, (list<uint32>) ChallengeClearIds)
COMMAND(SyncMatchStartPolling, "match.SyncMatchStartPolling", (int32) StepNo, (bool) IsForcedFailing)

}    // namespace Qm::Net::Match
