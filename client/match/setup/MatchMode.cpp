#include "client/match/setup/MatchMode.h"

// A new mode is one more name here. Each row stands in the folder of its mode.
#define ALL_ROWS(ROW) \
    ROW(CAMP) ROW(ELEVEN) ROW(FRIEND) ROW(JEWEL) ROW(JOURNEY) ROW(LEAGUE) ROW(LEGION) ROW(PRAVEL) ROW(RIVAL) ROW(ROAD) ROW(ROAD2) \
    ROW(SETS) ROW(SPECIAL) ROW(STADIUM) ROW(STADIUM2) ROW(TOURNAMENT) ROW(TUTORIAL) ROW(VS)

namespace MatchDataManager {

#define DECLARE(NAME) extern const MatchMode NAME##_ROW;
ALL_ROWS(DECLARE)

const MatchMode& ModeOf(CSDEF::MATCH::TYPE type) {
    static const MatchMode none;
#define ADDRESS(NAME) &NAME##_ROW,
    for (const MatchMode* row : {ALL_ROWS(ADDRESS)})
        if (row->type == type) return *row;
    return none;
}

}    // namespace MatchDataManager
