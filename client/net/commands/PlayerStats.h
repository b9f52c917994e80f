/*
 * Keeps one player's match counts in a plain struct and names its fields to RECORD, the way the
 * commands do with theirs.
 */
#pragma once

#include "client/net/Command.h"

namespace CSDEF::MATCH { enum class HALF : std::int32_t; }
namespace CSDEF::PLAYER { enum class INJURY : std::int32_t; enum class RANK : std::int32_t; enum class WARNING : std::int32_t; }

namespace Qm::Net {

// What one player did in a match, as the match engine counted it.
struct PlayerStats {
    // The braces set the enum to zero, whether or not RANK has an enumerator of that value.
    CSDEF::PLAYER::RANK eRank{};
    // The kind is given by the place in the list, which is empty until filled; check the size
    // before reading an entry.
    std::vector<std::uint32_t> auEpEveryKind;
    std::uint32_t uExcitement = 0;
    // These counters have 16 bits and wrap round: 65535 plus one becomes 0.
    std::uint16_t uSkill = 0, uSkillRankA = 0, uSkillRankB = 0, uSkillRankC = 0, uSkillRankD = 0, uScore = 0,
                  uPKMatchScore = 0, uShoot = 0, uShootInGoalMouth = 0, uFoul = 0, uOffside = 0, uCK = 0, uFK = 0, uPK = 0,
                  uYellowCard = 0, uRedCard = 0, uMatchupWin = 0, uMatchupLose = 0, uPass = 0, uCross = 0, uAssist = 0,
                  uDribble = 0, uDribbleMatchupWin = 0, uPasscut = 0, uTackle = 0, uChasing = 0, uAirplay = 0, uSave = 0,
                  uPKSave = 0, uShootDist = 0, uPassDist = 0, uDribbleDist = 0;
    // Running has 32 bits where the three distances above have 16, so don't copy it into one of
    // those.
    std::uint32_t uRunningDist = 0;
    CSDEF::PLAYER::INJURY eInjury{};
    CSDEF::PLAYER::WARNING eWarning{};
    // Half and minutes make one moment together, here and for going out.
    CSDEF::MATCH::HALF uPlayInHalf{};
    std::uint16_t uPlayInMinutes = 0;
    std::int16_t nPlayInPlayerNo = 0;
    CSDEF::MATCH::HALF uPlayOutHalf{};
    std::uint16_t uPlayOutMinutes = 0;
    std::int16_t nPlayOutPlayerNo = 0;
    // A new field compiles without being listed here, but RECORD then doesn't know of it.
    RECORD(eRank, auEpEveryKind, uExcitement, uSkill, uSkillRankA, uSkillRankB, uSkillRankC, uSkillRankD, uScore,
           uPKMatchScore, uShoot, uShootInGoalMouth, uFoul, uOffside, uCK, uFK, uPK, uYellowCard, uRedCard, uMatchupWin,
           uMatchupLose, uPass, uCross, uAssist, uDribble, uDribbleMatchupWin, uPasscut, uTackle, uChasing, uAirplay,
           uSave, uPKSave, uShootDist, uPassDist, uDribbleDist, uRunningDist, eInjury, eWarning, uPlayInHalf,
           uPlayInMinutes, nPlayInPlayerNo, uPlayOutHalf, uPlayOutMinutes, nPlayOutPlayerNo)
};

}    // namespace Qm::Net
