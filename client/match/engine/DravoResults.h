// What the client and the match AI tell one another while a match is computed. Laid out like DravoRecords.h.
// What the match AI fills holds no bool: only 0 and 1 would be sound in one.
#pragma once

#include "client/match/engine/DravoRecords.h"
#include "engine/data/Data.h"

namespace DravoInterface {

// Goes to the match AI with each frame.
struct drvData {
    struct DebugDribbleInput {
        bool bBPDirLock = false, bPosEnable = false;
        DravoDef::Vec2 vPos;
        std::uint16_t uSpeed = 0;
        DravoDef::Side ePassgetSide{};
        std::int16_t nPassgetPlayerNo = -1;
    };

    bool bExit = false;
    CSDEF::MATCH::FORCE_RESTART eForceRestart{};   // makes that scene happen next
    DebugDribbleInput debugDribbleInput;
};
static_assert(sizeof(drvData) == 24);

struct drvPlayerInfo {
    DravoDef::Vec2 vPos, vMoveTo;
    float fDirection = 0, fSpeed = 0, fMoveSec = 0;
};
static_assert(sizeof(drvPlayerInfo) == 20);

struct drvBallInfo {
    DravoDef::Vec3 vPos, vDirection, vVelocity;
    DravoDef::BallMode ballMode{};
    DravoDef::Player ballPlayer;                   // who has the ball
};
static_assert(sizeof(drvBallInfo) == 40);

struct drvMatchInfo {
    std::uint32_t uFrameCount = 0;
    std::array<std::uint16_t, SIDE_NUM> auScore{};
    drvBallInfo ballInfo;
    std::array<drvPlayerInfo, SIDE_NUM * MEMBER_MAX> aPlayerInfo;
};
static_assert(sizeof(drvMatchInfo) == 768);

// How often somebody was where, on a grid over the pitch.
struct drvHeatmapInfo {
    static constexpr int WIDTH = 19, HEIGHT = 13;

    std::array<std::uint8_t, WIDTH * HEIGHT> auValue{};
    std::uint8_t uMaxValue = 0;

    std::uint8_t GetValue(int x, int z) const { return auValue[std::size_t(x + z * WIDTH)]; }
    std::uint8_t GetMaxValue() const { return uMaxValue; }
};
static_assert(sizeof(drvHeatmapInfo) == 248);

constexpr int EP_KIND_NUM = 17, SCORE_MAX = 99;

struct TeamStats {
    std::array<std::uint32_t, EP_KIND_NUM> auEpEveryKind{};                    // by CSDEF::MATCH::EP_KIND
    std::uint32_t uExcitement = 0;
    std::uint16_t uPossession = 0, uSkill = 0, uSkillRankA = 0, uSkillRankB = 0, uSkillRankC = 0, uSkillRankD = 0,
                  uScore = 0, uInMatchScore = 0, uPKMatchScore = 0, uShoot = 0, uShootInGoalMouth = 0, uFoul = 0,
                  uOffside = 0, uCK = 0, uFK = 0, uPK = 0, uYellowCard = 0, uRedCard = 0, uMatchupWin = 0,
                  uMatchupLose = 0, uPass = 0, uCross = 0, uAssist = 0, uDribble = 0, uDribbleMatchupWin = 0,
                  uPasscut = 0, uTackle = 0, uChasing = 0, uAirplay = 0, uSave = 0, uPKSave = 0, uShootDist = 0,
                  uPassDist = 0, uDribbleDist = 0;
    std::uint32_t uRunningDist = 0;
    // For the server, which checks the result with them. The client hands them on as they are.
    std::uint32_t uCipherExcitement = 0;
    std::uint16_t uCipherScore = 0, uAssertCount = 0;
    RECORD(auEpEveryKind, uExcitement, uPossession, uSkill, uSkillRankA, uSkillRankB, uSkillRankC, uSkillRankD, uScore, uInMatchScore, uPKMatchScore,
           uShoot, uShootInGoalMouth, uFoul, uOffside, uCK, uFK, uPK, uYellowCard, uRedCard, uMatchupWin, uMatchupLose, uPass, uCross, uAssist,
           uDribble, uDribbleMatchupWin, uPasscut, uTackle, uChasing, uAirplay, uSave, uPKSave, uShootDist, uPassDist, uDribbleDist, uRunningDist,
           uCipherExcitement, uCipherScore, uAssertCount)
};
static_assert(sizeof(TeamStats) == 152);

// What one player did. The server gets those of the player whom the user brought.
struct PlayerStats {
    CSDEF::PLAYER::RANK eRank{};
    std::array<std::uint32_t, EP_KIND_NUM> auEpEveryKind{};
    std::uint32_t uExcitement = 0;
    std::uint16_t uSkill = 0, uSkillRankA = 0, uSkillRankB = 0, uSkillRankC = 0, uSkillRankD = 0, uScore = 0,
                  uPKMatchScore = 0, uShoot = 0, uShootInGoalMouth = 0, uFoul = 0, uOffside = 0, uCK = 0, uFK = 0,
                  uPK = 0, uYellowCard = 0, uRedCard = 0, uMatchupWin = 0, uMatchupLose = 0, uPass = 0, uCross = 0,
                  uAssist = 0, uDribble = 0, uDribbleMatchupWin = 0, uPasscut = 0, uTackle = 0, uChasing = 0,
                  uAirplay = 0, uSave = 0, uPKSave = 0, uShootDist = 0, uPassDist = 0, uDribbleDist = 0;
    std::uint32_t uRunningDist = 0;
    CSDEF::PLAYER::INJURY eInjury{};
    CSDEF::PLAYER::WARNING eWarning{};
    // When he came on and went off, and for whom. Minutes hold their seconds in the high byte.
    CSDEF::MATCH::HALF uPlayInHalf{};
    std::uint16_t uPlayInMinutes = 0;
    std::int16_t nPlayInPlayerNo = 0;
    CSDEF::MATCH::HALF uPlayOutHalf{};
    std::uint16_t uPlayOutMinutes = 0;
    std::int16_t nPlayOutPlayerNo = 0;
    RECORD(eRank, auEpEveryKind, uExcitement, uSkill, uSkillRankA, uSkillRankB, uSkillRankC, uSkillRankD, uScore,
           uPKMatchScore, uShoot, uShootInGoalMouth, uFoul, uOffside, uCK, uFK, uPK, uYellowCard, uRedCard, uMatchupWin,
           uMatchupLose, uPass, uCross, uAssist, uDribble, uDribbleMatchupWin, uPasscut, uTackle, uChasing, uAirplay,
           uSave, uPKSave, uShootDist, uPassDist, uDribbleDist, uRunningDist, eInjury, eWarning, uPlayInHalf,
           uPlayInMinutes, nPlayInPlayerNo, uPlayOutHalf, uPlayOutMinutes, nPlayOutPlayerNo)
};
static_assert(sizeof(PlayerStats) == 168);

struct ScoredPlayer {
    CSDEF::MATCH::SETPLAY eSetPlay{};
    CSDEF::MATCH::HALF uHalf{};
    std::uint16_t uMinutes = 0;                    // with the seconds in the high byte
    std::int16_t nPlayerNo = 0, nAssistPlayerNo = 0;
    std::uint16_t _padding = 0;
    RECORD(eSetPlay, uHalf, uMinutes, nPlayerNo, nAssistPlayerNo)
};
static_assert(sizeof(ScoredPlayer) == 16);

struct MatchEndEvent {
    CSDEF::MATCH::MATCH_END_COND eConditions{};
    std::int32_t nNorma = 0;
    std::uint32_t uMatchEndReqSecond = 0;
    std::uint8_t bMatchEndReq = 0, bAchieved = 0, _padding1 = 0, _padding2 = 0;
    RECORD(eConditions, nNorma, uMatchEndReqSecond, bMatchEndReq, bAchieved)
};
static_assert(sizeof(MatchEndEvent) == 16);

struct drvResultData {
    std::array<TeamStats, SIDE_NUM> aTeamStats;
    std::array<PlayerStats, SIDE_NUM * MEMBER_MAX> aPlayerStats;
    std::array<ScoredPlayer, SIDE_NUM * SCORE_MAX> aScoredPlayers;
    MatchEndEvent matchEndEvent;
    RECORD(aTeamStats, aPlayerStats, aScoredPlayers, matchEndEvent)

    const TeamStats& GetTeamStats(int side) const { return aTeamStats[std::size_t(side)]; }
    const PlayerStats& GetPlayerStats(int side, int no) const { return aPlayerStats[std::size_t(PlayerIndex(side, no))]; }
    const ScoredPlayer& GetScoredPlayer(int side, int goal) const {
        return aScoredPlayers[std::size_t(side * SCORE_MAX + goal)];
    }
    const MatchEndEvent& GetMatchEndEvent() const { return matchEndEvent; }
};
static_assert(sizeof(drvResultData) == 9536);

}    // namespace DravoInterface
