// What the modes write their rows of MatchMode.h with.
#pragma once

#include "client/common/events/EventCommon.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/Teams.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"

namespace MatchDataManager {

using namespace Qm::SceneNames;
using LocalCardData::DATA_TYPE;
using Qm::MasterData;
using Qm::Net::Request;
using Qm::WorkData::Work;
using Bgm = Qm::SoundManager::BGM_TYPE;
using CostType = Constants::Menu::Match::CostType;
using EventState = EventCommon::State;
using Side = CSDEF::UNIFORM::SIDE;
using enum CSDEF::MATCH::TYPE;
using enum Qm::SceneManager::Action;
namespace Send = Qm::Net::Mode;

inline TeamInfo OwnTeam() { return TeamOfDeck({}); }
inline TeamInfo OwnTeamWithBadge() { return TeamOfDeck({.hasBadge = true}); }
inline bool IsReplay() { return Current.replayId != 0; }

// The rows of a group of challenges, in their order.
std::vector<std::uint32_t> ChallengesOf(const auto& table, std::uint32_t group) {
    std::vector<std::uint32_t> ids;
    for (const auto row : table) if (row.ChallengeGroupId() == group) ids.push_back(std::uint32_t(row.Id()));
    return ids;
}

// One of them. Each table has its own name for the category.
std::optional<Challenge> ChallengeIn(auto& table, std::uint32_t id, auto category) {
    if (!table.Exists(id)) return std::nullopt;
    const auto row = table[id];
    return Challenge{(row.*category)(), {row.NormaValue1(), row.NormaValue2(), row.NormaValue3()}};
}

}    // namespace MatchDataManager
