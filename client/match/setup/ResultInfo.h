// How a match went, and where it leads.
#pragma once

#include "client/match/engine/DravoResults.h"
#include "client/match/setup/MatchMode.h"
#include "client/workdata/WorkData.h"

namespace MatchDataManager {

struct PlayerResult {
    std::uint64_t userId = 0;                      // whose card it is
    std::uint32_t cardId = 0;
    bool isKira = false;
    CSDEF::CARD::ROLE role{};                      // at its place, and its own
    CSDEF::CARD::ROLE4 role4{};
    std::uint32_t rankEp = 0;                      // within the team; 0 while nobody has points
    int score = 0;                                 // without the shoot-out
    DravoInterface::PlayerStats stats;
};

struct ScoredPlayer {
    int time = 0, timeAdd = 0;                     // the minute, and how many more after the end of its half
    std::string playerName;
};

struct TeamResultInfo {
    DravoInterface::TeamStats teamStats;           // uScore is without the shoot-out
    std::vector<PlayerResult> playerStats;         // by place
    std::vector<ScoredPlayer> scoredPlayer;        // as they came
};

// Of the match as it stands. Both teams are empty while there is none.
struct ResultInfo {
    std::array<TeamResultInfo, 2> teamResultInfo;
    DravoInterface::MatchEndEvent matchEndEvent;   // what it was played for, if it could end early
    std::uint32_t rankEpStats = 0;                 // of the player whom the user brought
    const TeamResultInfo& Team(SIDE side) const { return teamResultInfo[side == SIDE::AWAY]; }
    void SetInfo();
    void SetInfo(const DravoInterface::drvResultData& result);
};
inline ResultInfo resultInfo;

struct Score { int score = 0, shootout = 0; };
CSDEF::MATCH::RESULT CompareScores(Score self, Score rival);
inline void SetResult(Score self, Score rival) { Current.result = CompareScores(self, rival); }

// What the game knew before the last match was reported, and after it, with the server's answer in Result. For all that is told after a
// match: unlike Work it stays as it is, whatever is sent meanwhile.
struct Reported { Qm::WorkData::WorkData before, after; };
inline Reported reported;
void KeepReported();                               // right after the answer
inline bool IsTelling = false;                     // what the server has told once, here or in a draw after it, is still on the screen
void GoOn();                                       // for screens that lead on from there without asking the server: it tells all of it again to who has stopped before

SceneInfo GetNextSceneFromEndMatch();
SceneInfo GetNextSceneFromRetired();
SceneInfo GetNextSceneFromMatchGetExp();
SceneInfo GetNextSceneFromEPReward();
std::string GetBackSceneFromFormation(CSDEF::MATCH::TYPE type);
std::string GetTimeOutSceneName();                 // if the others don't come to the match; may be empty

}    // namespace MatchDataManager
