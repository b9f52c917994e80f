// What a match is started with: the two teams, their cards and the settings.
#pragma once

#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Team.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace MatchDataManager {

// One card as it plays. Whatever a deck, skills or corrections change is in its parameters.
struct MatchCard {
    std::uint64_t userId = 0, userCardId = 0;      // whose it is; of computer teams its place
    std::string userTeamName;
    std::uint32_t cardId = 0, cardPlayerId = 0, rarity = 0, grade = 0;
    CSDEF::CARD::ROLE4 role4Card{}, role4Formation{};
    CSDEF::CARD::ROLE posRole{};                   // NONE on the bench
    std::uint64_t exp = 0;
    std::uint32_t level = 0;
    std::array<CSDEF::CARD::ROLE_APPROPRIATENESS, 14> posApts{};
    std::array<std::uint32_t, 7> paramArr{}, paramArrAdd{};
    std::array<std::uint8_t, 38> paramArrEx{};
    std::uint32_t epLevel = 0;
    std::array<std::uint32_t, 4> knackIds{};
    std::array<bool, 4> knackEnableMatchBefore{};  // what the condition before the match said
    std::array<CSDEF::SPSKILL::LV, 3> spSkillLvs{};
    std::uint32_t lbCnt = 0, prevLbCnt = 0;
    std::optional<std::array<CSDEF::SPSKILL::LV, 3>> prevSpSkillLvs;           // before the match changed them
    std::optional<std::array<std::uint32_t, 4>> prevKnackIds;
    bool isCaptain = false, isFK = false, isCK = false, isPK = false, isKeeper = false, isKira = false, isDebuff = false;
    std::string name, nameShort;

    std::uint32_t GetEPLevelRate() const;          // in percent
};

struct TeamInfo {
    std::string teamName, teamNameShort;
    bool isNPC = false;                            // the computer plays it
    std::uint32_t deckId = 0;                      // of a computer team: its row
    std::uint32_t clubId = 0, emblemId = 0, formationId = 0, chPlanBtl = 0, chPlanAgg = 0;
    std::optional<std::vector<std::uint32_t>> masteryLevels;                   // of a tactical formation
    std::uint32_t idxCP = 0, idxFK = 0, idxCK = 0, idxPK = 0;                  // captain and takers, counted from 0
    std::array<std::uint32_t, 6> paramTeam{};                                  // from OFFENSE to SPEED
    std::optional<std::array<std::uint32_t, 6>> prevParamTeam;                 // before the match changed it
    std::vector<MatchCard> matchCardList;          // 11 who start, then the reserves
    std::optional<std::uint32_t> vsChallenge;      // its row
    std::vector<std::vector<std::uint32_t>> additionalKnackIds;                // by card
};

// Helps chosen players of the team that is behind in skills and senses.
struct CorrectEffect {
    CSDEF::TEAM::SIDE winSide{};
    std::array<bool, 11> subjectPlayers{};
    std::array<float, 7> effectedParams{};         // rates, by CSDEF::CARD::PARAM
};

// What the server said when the match was started.
struct StartReply {
    std::string AiConfig;                          // JSON
    CSDEF::MATCH::MATCH_END_COND MatchEndCond{};
    std::int32_t MatchEndCondValue = 0;
};

struct StartInfo {
    CSDEF::MATCH::TYPE matchType{};
    std::string matchName;
    bool isHome = false;                           // the user's team is the first one
    std::array<TeamInfo, 2> teamInfo;
    std::optional<StartReply> startMatchWork;
    std::optional<std::uint32_t> matchSetting;     // its row
    std::uint32_t seed = 0, AIVersion = 0;
    std::optional<CorrectEffect> matchCorrectDataEffect;
};

inline StartInfo startInfo;                        // of the match that has been started

// Two computer teams, by the settings of the tutorial. It needs no server.
void SetInfoTutorial(StartInfo& info);

}    // namespace MatchDataManager
