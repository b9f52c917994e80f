// What other screens need of the modes, as far as it is not in the work data.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Match.h"

namespace CSDEF::SP_MATCH { enum class CAT : std::int32_t; }
namespace CSDEF::CAMP { enum class DIFFICULTY : std::int32_t; }

// The first road: what the player has chosen there.
namespace CRDataManager {
inline bool EventFlag = false;                     // the match on the road belongs to an event
inline std::uint32_t SelectStageId = 0, SelectSec = 0, SelectNpcId = 0;
std::uint32_t GetConsumeGp(std::uint32_t stageId); // the stamina that a match there takes now
void Play(std::uint32_t section, std::uint32_t npcId);     // of that stage: leads to the screen before the match
}

namespace CR2DataManager {
inline bool EventFlag = false;                     // the same of the second road
}

namespace SPMatchBaseObj {
inline CSDEF::SP_MATCH::CAT _viewPageType{};       // the page on which the special matches open
inline int _viewPageNumber = 0;
}

namespace JDCommon {
inline std::uint64_t MatchRivalUserId = 0;         // who is challenged for jewels
}

namespace CPCommon {
struct MatchInfo {
    CSDEF::CAMP::DIFFICULTY Difficulty{};
    std::uint32_t NpcId = 0, ConsumeGp = 0;
};
inline MatchInfo Match;                            // of the camp, as it was chosen there
}

namespace TBElevenMatch {
inline std::uint32_t CurrentEmId = 0;              // the event that is played
}

namespace RDCommon {
int GetNextMatchOrder();                           // of the set under way, from 0 on; -1 once all three are decided
std::uint32_t GetConsumeGp();
}

namespace EPRewardLottery {
struct Switch {
    CSDEF::MATCH::TYPE matchType{};
    CSDEF::SP_MATCH::CAT spMatchCat{};
};
inline Switch SwitchData;                          // of the match whose points are drawn with, and which leads on from there
}
