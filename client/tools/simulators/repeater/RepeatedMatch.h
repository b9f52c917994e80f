// A match between the teams of two users, whoever they are: from what the developers' server tells of them to what playback needs.
#pragma once

#include "client/match/engine/DravoRecords.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/setup/StartInfo.h"

namespace match_repeater {

using Qm::WorkData::Result::StartMatch::MatchTeamWork;

// None if the request has failed: the developer has been told.
Answer<std::optional<MatchTeamWork>> AskForTeam(std::int32_t userId, CSDEF::UNIFORM::SIDE uniformSide);

struct Pairing {
    std::int32_t home = 0, away = 0;
    bool operator==(const Pairing&) const = default;
};
std::vector<Pairing> CreateSetHomeAndAway(const std::vector<std::int32_t>& users);     // each meets every other one at home and away

struct RepeatedMatch {
    std::array<MatchDataManager::TeamInfo, 2> teams;
    DravoInterface::drvInitData setup;
};
RepeatedMatch PrepareMatch(const MatchTeamWork& home, const MatchTeamWork& away, std::int32_t matchSettingId, std::uint32_t seed);

Answer<std::shared_ptr<match::MatchConfig>> ConfigOf(RepeatedMatch match);

}    // namespace match_repeater
