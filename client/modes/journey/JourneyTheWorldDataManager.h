// The rules of the journey around the world: which stages the player has reached, and where the map opens.
#pragma once

#include "client/common/events/EventCommon.h"

namespace engine { class Blueprint; }

namespace JourneyTheWorldDataManager {

constexpr char JOURNEY_THE_WORLD_MAIN_BUNDLE[] = "qm/menu/match/jw/journey_the_world_main",
               JOURNEY_THE_WORLD_SUB_BUNDLE[] = "qm/menu/match/jw/journey_the_world_main_sub",
               JW_WORLD_BUNDLE_PATH[] = "qm/menu/match/jw/journey_the_world_image/jw_world_{0:D4}", HELP_URL[] = "mode/jw/jw_top.php";
constexpr std::uint32_t WORLD_SELECT_PAGE_ITEM_MAX = 6;            // worlds on a page of the passport

EventCommon::Days GetEventDays();
inline EventCommon::State GetEventState() { return GetEventDays().Now(); }
Answer<bool> IsOnOrLeave();                        // before all that needs the matches to be on

struct Spot {
    std::uint32_t world = 0, stage = 0;
    bool operator==(const Spot&) const = default;
    std::uint32_t StageRow() const { return world * 100 + stage; }     // of MasterJwStage
};

struct Worlds { std::uint32_t first = 1, last = 1; };
Worlds ReachedWorlds();

enum class StageState { NOT_FOUND, NEXT, PASSED };
StageState StateOf(Spot spot);

struct Stars { int achieved = 0, all = 0; };       // challenges
Stars StarsOf(std::uint32_t world);

std::uint32_t GetStartWorldId(std::uint32_t worldId);              // the first world on its page of the passport
std::string WorldName(std::uint32_t world);
std::vector<EventCommon::RewardData> HighlightsOf(std::uint32_t world);        // the best of what the boxes of its matches can hold

// The map of a world. It's kept for as long as the game runs; none if there isn't one.
Answer<std::shared_ptr<Blueprint>> MapOf(std::uint32_t world);

// ---- Where the player stands on the map -----------------------------------------------------------------------------

inline bool IsPlayAnimNext = false;                // a match has opened a stage, and the map is still to show it

void StandAt(Spot spot);                           // when the map is seen again he is there

enum class Staging { NONE, FIRST_VISIT, INFORMATION, NEW_STAGE, NEW_WORLD };
struct Entry {
    Staging staging{};
    Spot spot;                                     // where the map opens; what is new is shown from there on
};
Entry Enter();                                     // with what the server has just told

}    // namespace JourneyTheWorldDataManager
