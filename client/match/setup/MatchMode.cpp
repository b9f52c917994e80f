#include "client/match/setup/MatchMode.h"

namespace MatchDataManager {

// A new mode is one more name here. Each row stands in the folder of its mode.
extern const MatchMode CAMP_ROW, ELEVEN_ROW, FRIEND_ROW, JEWEL_ROW, JOURNEY_ROW, LEAGUE_ROW, LEGION_ROW, PRAVEL_ROW, RIVAL_ROW, ROAD_ROW, ROAD2_ROW,
    SETS_ROW, SPECIAL_ROW, STADIUM_ROW, STADIUM2_ROW, TOURNAMENT_ROW, TUTORIAL_ROW, VS_ROW;

const MatchMode& ModeOf(CSDEF::MATCH::TYPE type) {
    static const MatchMode none;
    for (const MatchMode* row : {&CAMP_ROW, &ELEVEN_ROW, &FRIEND_ROW, &JEWEL_ROW, &JOURNEY_ROW, &LEAGUE_ROW, &LEGION_ROW, &PRAVEL_ROW, &RIVAL_ROW, &ROAD_ROW, &ROAD2_ROW,
                                 &SETS_ROW, &SPECIAL_ROW, &STADIUM_ROW, &STADIUM2_ROW, &TOURNAMENT_ROW, &TUTORIAL_ROW, &VS_ROW})
        if (row->type == type) return *row;
    return none;
}

}    // namespace MatchDataManager
