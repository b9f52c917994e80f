// The match that is being prepared, played or gone on with: there is one at a time. A mode's screen begins it, and what is known
// of it lasts until the next one begins:
//
//     MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::SPECIAL_MATCH, .matchId = id});
//     SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kMatchBefore);
//
// Its teams are in setup/StartInfo.h, what its mode does differently in setup/MatchMode.h.
#pragma once

#include "client/workdata/enums/Match.h"

namespace DravoInterface { struct drvInitData; }

namespace MatchDataManager {

struct Match {
    CSDEF::MATCH::TYPE type = CSDEF::MATCH::TYPE::NONE;
    std::uint32_t matchId = 0;                     // what the mode knows it by: a special match, a stage, a rival
    std::uint64_t replayId = 0;                    // of one that is seen again; of the leagues the day
    std::uint32_t consumeBp = 0;
    bool isResume = false;                         // it was interrupted, and goes on
    CSDEF::MATCH::RESULT result = CSDEF::MATCH::RESULT::NONE;
};
inline Match Current;
inline std::uint32_t useScarfNum = 0;              // that the player gives for a match of the VS mode

void SetMatchType(Match match);                    // begins it. Of no type, or of one that isn't: nothing changes
void Clear();                                      // there is none any more
inline CSDEF::MATCH::TYPE GetMatchType() { return Current.type; }

// Who wants to know what the match AI is told before each match: the developers' tools. Their servers get it with the report of its
// end, so that it can be computed again.
inline void (*SetDebugMatchInitData)(const DravoInterface::drvInitData& record, bool isShown) = nullptr;
inline std::string (*GetDebugMatchDataJson)() = nullptr;

}    // namespace MatchDataManager
