// What a match is started with: the two teams, their cards and the settings.
#pragma once

#include "client/deck/DeckInfo.h"
#include "client/match/MatchCorrectUtil.h"
#include "client/match/MatchDataManager.h"
#include "client/store/Store.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Team.h"
#include "client/workdata/nodes/StartMatch.h"

namespace MatchDataManager {

using CSDEF::TEAM::SIDE;

// One card as it plays. Whatever a deck, skills or corrections change is in its parameters.
struct MatchCard {
    std::uint64_t userId = 0, userCardId = 0;      // whose it is; of computer teams its place
    std::string userTeamName, userTeamNameShort;
    std::uint32_t cardId = 0, cardPlayerId = 0, rarity = 0, grade = 0;
    CSDEF::CARD::ROLE4 role4Card{}, role4Formation{};
    CSDEF::CARD::ROLE posRole{};                   // NONE on the bench
    std::uint64_t exp = 0;
    std::uint32_t level = 0;
    std::array<CSDEF::CARD::ROLE_APPROPRIATENESS, 14> posApts{};
    std::array<std::uint32_t, 7> paramArr{}, paramArrAdd{};    // by CSDEF::CARD::PARAM
    std::array<std::uint8_t, 38> paramArrEx{};                 // by CSDEF::CARD::EX_PARAM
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

struct Kit {
    std::uint32_t uniformId = 0, socksUniformId = 0, mainColorId = 0, subColorId = 0;
};

// What a team of the VS mode is asked for besides winning.
struct VsChallenge {
    std::uint32_t id = 0;                          // its row
    std::uint32_t apBase = 0, apRate = 0, fullBp = 0;              // what it's worth tells match::data::MatchChallengeTeamData
};
struct VsStadium { std::uint32_t rank = 0, level = 0; };

struct TeamInfo {
    std::string teamName, teamNameShort;
    CSDEF::UNIFORM::SIDE uniformSide{};            // which kit it wears
    std::array<Kit, 2> kits;                       // for home matches, and the other one
    bool isNPC = false;                            // the computer plays it
    std::uint32_t deckId = 0;                      // of a computer team: its row
    std::uint32_t clubId = 0, emblemId = 0, countryId = 0, badgeId = 0, formationId = 0, chPlanBtl = 0, chPlanAgg = 0;
    std::optional<std::vector<std::uint32_t>> masteryLevels;                   // of a tactical formation
    std::uint32_t idxCP = 0, idxFK = 0, idxCK = 0, idxPK = 0;                  // captain and takers, counted from 0; nobody is the highest number
    menu::formation::DeckInfo deckInfo;                                        // what it is worth
    std::optional<menu::formation::DeckInfo> prevDeckInfo;                     // before the match changed it
    std::vector<MatchCard> matchCardList;          // 11 who start, then the reserves
    std::uint32_t supporterNum = 0, rank = 0, winningStreak = 0;               // the last two in the tournament
    std::optional<VsChallenge> vsChallenge;
    std::optional<VsStadium> vsStadium;
    std::vector<std::vector<std::uint32_t>> additionalKnackIds;                // by card: senses that a practised formation brings

    const Kit& WornKit() const { return kits[uniformSide == CSDEF::UNIFORM::SIDE::AWAY]; }
};

struct StartInfo {
    std::string matchName;
    Constants::Menu::Match::CostType costType = Constants::Menu::Match::CostType::GP;
    std::uint32_t costValue = 0;
    bool isHome = false;                           // the user's team is the first one
    std::array<TeamInfo, 2> teamInfo;              // home and away
    std::optional<Qm::WorkData::Result::StartMatch::StartMatchWork> startMatchWork;    // what the server said when it was started
    std::optional<std::uint32_t> matchSetting;     // its row
    std::uint32_t seed = 0, AIVersion = 0;
    std::vector<std::uint32_t> challengeIds;
    std::optional<std::array<Qm::MatchCorrectUtil::Info, 2>> matchCorrectDataInfo;
    std::optional<Qm::MatchCorrectUtil::Effect> matchCorrectDataEffect;

    void SetCost(Constants::Menu::Match::CostType type, std::uint32_t value) { costType = type, costValue = value; }

    // Every screen shows the player's own team on the left.
    SIDE Left() const { return isHome ? SIDE::HOME : SIDE::AWAY; }
    SIDE Right() const { return isHome ? SIDE::AWAY : SIDE::HOME; }
    TeamInfo& Team(SIDE side) { return teamInfo[side == SIDE::AWAY]; }
};
inline StartInfo startInfo;

// For as long as this object lives there is another match; then the one that is being prepared or played is back.
class OtherMatch {
    Match _match = Current;
    StartInfo _info = std::move(startInfo);

public:
    explicit OtherMatch(Match match, StartInfo info = {}) { Current = match, startInfo = std::move(info); }
    OtherMatch(const OtherMatch&) = delete;
    ~OtherMatch() { Current = _match, startInfo = std::move(_info); }
};

inline bool IsMatchCorrect() { return startInfo.matchCorrectDataInfo.has_value(); }    // both teams are compared, for a handicap

void Init();                                       // no teams, no result; a match against a followed player stays once it's prepared

void SetMatchInGameWork();                         // takes a copy of the server's answer, which goes with the next one
Qm::WorkData::Result::StartMatch::StartMatchWork StartedMatch();               // that copy, or the answer as long as there is none

// Fills it in: from what this device knows, before the player asks for the match; and from what the server said then, which may be
// nothing. The tutorial never asks the server.
void SetInfoForMatchBefore();
bool RenewCost();                                  // campaigns begin and end while the player waits: whether it's another one now
bool SetInfoForStartMatch();
bool SetInfoOfReply();                             // the second one alone, from the copy that is there
void SetInfoTutorial();                            // its two computer teams
void SetInfoSimulated(std::uint32_t deckId, std::uint32_t npcId);              // for developers: a deck of the player against a computer team
void SetHandicap(std::uint32_t settingId);         // of teams that no server has started
bool IsEnterMatch();                               // the player can have as much stamina as it costs

// The player's cards have to fit their box, and there has to be enough stamina. False: the player has been told, and may be led elsewhere.
Answer<bool> CanStart();

// Asks the server for the match, and goes there. False: it can't be now, and the player has been told.
Answer<bool> StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE uniformSide);

// Which of its kits a team wears.
inline CSDEF::UNIFORM::SIDE GetDefaultUniformSide(SIDE side) {
    const auto worn = startInfo.Team(side).uniformSide;
    return worn == CSDEF::UNIFORM::SIDE::NONE ? CSDEF::UNIFORM::SIDE::HOME : worn;
}

}    // namespace MatchDataManager
