/*
 * Works out which worlds and stages of the journey are reached, how many stars they have and where
 * the map opens. Progress is read from the work data at each call and joined with the master
 * tables, so it isn't stored here. What is kept between calls is the player's last place, the flag
 * for a newly opened stage, and the maps loaded so far. StandAt writes the place; Enter reads it,
 * and lowers the flag once it gets to the new stage.
 */
#include "client/modes/journey/JourneyTheWorldDataManager.h"

#include "client/assets/Assets.h"
#include "client/framework/StartingOver.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"

#include <map>

using Qm::MasterData;
using Qm::WorkData::Work;

namespace JourneyTheWorldDataManager {

namespace {

// Where the player stood last, and in which event that was.
struct {
    Spot spot;
    // The start time stands for the event. Enter compares it, so a place from one event isn't used
    // in another.
    DateTime event;
} standing;

std::map<std::uint32_t, std::shared_ptr<Blueprint>> maps;

void forget() {
    standing = {};
    IsPlayAnimNext = false;
}

// Setting this constant is what joins the two handlers. The first drops the maps too; the second
// only the place and the flag, since maps depend on the world and not on the player.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::SHOWN, [] { maps.clear(), forget(); }) && Qm::StartingOver::JoinAccount(forget);

auto journey() { return Work::Mode().Jw(); }

bool isKnown(Spot spot) { return StateOf(spot) != StageState::NOT_FOUND; }

}    // namespace

EventCommon::Days GetEventDays() {
    return {journey().EventStartDt(), journey().EventMatchEndDt(), journey().EventEndDt(), journey().EventRewardEndDt()};
}

Answer<bool> IsOnOrLeave() { return EventCommon::IsOnOrLeave(GetEventState(), "TXT_JW__00016", "TXT_JW__00017"); }

// ---- Worlds and stages ---------------------------------------------------------------------------------------------

// Other events may have lower ones.
Worlds ReachedWorlds() {
    // Starts at the current world and goes down from there: with rows for worlds 3 to 5 and
    // current world 4, the result is 3 to 4.
    Worlds worlds{journey().CurrentWorldId(), journey().CurrentWorldId()};
    for (const auto stage : MasterData::JwStage)
        if (stage.JwEventId() == journey().JwId()) worlds.first = std::min(worlds.first, stage.WorldId());
    return worlds;
}

StageState StateOf(Spot spot) {
    const auto stage = journey().Worlds()[spot.world].Stages()[spot.stage];
    if (!stage.Exists()) return StageState::NOT_FOUND;
    // The current stage is NEXT only until it's cleared. After that it is PASSED, like the other
    // stages that exist.
    const bool isNext = spot == Spot{journey().CurrentWorldId(), journey().CurrentStageId()} && !stage.IsClear();
    return isNext ? StageState::NEXT : StageState::PASSED;
}

Stars StarsOf(std::uint32_t world) {
    Stars stars;
    for (const auto stage : MasterData::JwStage) {
        if (stage.WorldId() != world) continue;
        // Adds 1 for each matching row: two stages with three challenges each give 6.
        for (const auto challenge : MasterData::JwChallenge) stars.all += challenge.ChallengeGroupId() == stage.ChallengeGroupId();
    }
    for (const auto stage : journey().Worlds()[world].Stages())
        for (const auto challenge : stage.Challenges()) stars.achieved += challenge.Value();
    return stars;
}

std::uint32_t GetStartWorldId(std::uint32_t worldId) {
    // Pages begin at 1, 7, 13 and so on: world 8 gives 8 - 7 % 6 = 7, world 6 gives 6 - 5 = 1. 0
    // is kept out because 0 - 1 would wrap around.
    if (worldId) return worldId - (worldId - 1) % WORLD_SELECT_PAGE_ITEM_MAX;
    LogAs(Severity::ERROR, Format("不正なworldId:{0}", worldId));
    return 1;
}

// The name is read from the world's first stage, row 301 for world 3.
std::string WorldName(std::uint32_t world) { return MasterData::JwStage[Spot{world, 1}.StageRow()].WorldName(); }

std::vector<EventCommon::RewardData> HighlightsOf(std::uint32_t world) {
    std::vector<EventCommon::RewardData> best;
    // Looks only at the reward group of the first stage, and keeps the first highlighted prize of
    // each category.
    for (const auto& prize : StrongBoxes::PrizesOf(MasterData::JwStage[Spot{world, 1}.StageRow()].EpRewardGroupId(), {}))
        if (prize.IsHighlight && std::ranges::none_of(best, [&](auto& other) { return other.IsCategoryEqual(prize); })) best.push_back(prize);
    return best;
}

Answer<std::shared_ptr<Blueprint>> MapOf(std::uint32_t world) {
    if (const auto known = maps.find(world); known != maps.end()) co_return known->second;
    const auto map = co_await Qm::Assets::LoadBlueprint(Format(JW_WORLD_BUNDLE_PATH, world), Format("jw_world_{0:D4}_blueprint", world));
    // A failed load isn't kept, so the next call tries again.
    if (map) maps[world] = map;
    co_return map;
}

// ---- Where the player stands on the map -----------------------------------------------------------------------------

void StandAt(Spot spot) { standing = {spot, journey().EventStartDt()}; }

Entry Enter() {
    const Spot newest{journey().WorldId(), journey().StageId()};
    const bool isThere = standing.event == journey().EventStartDt() && isKnown(standing.spot);
    // While a new stage waits to be shown, the remembered place is passed over in favour of the
    // newest one.
    const Spot last = isThere && !IsPlayAnimNext ? standing.spot : newest;
    if (GetEventState() != EventCommon::State::Event) return {Staging::NONE, last};
    if (!journey().Entered()) return {Staging::FIRST_VISIT, newest};
    if (!journey().IsDispInfo()) return {Staging::INFORMATION, last};
    // The flag is lowered only here. A first visit or the information returns earlier and leaves
    // it up for the next Enter.
    if (!std::exchange(IsPlayAnimNext, false)) return {Staging::NONE, last};

    // The stage by which the newest one was opened
    const auto row = MasterData::JwStage[newest.StageRow()];
    // The map opens at the stage before, so that the way to the new one can be shown. If stage 201
    // is unlocked by 108, the worlds differ, so it is NEW_WORLD and opens at stage 8 of world 1.
    const Spot before{row.UnlockJwWorldId(), row.UnlockJwStageId()};
    if (!isKnown(before)) return {Staging::NONE, newest};
    return {before.world == newest.world ? Staging::NEW_STAGE : Staging::NEW_WORLD, before};
}

}    // namespace JourneyTheWorldDataManager
