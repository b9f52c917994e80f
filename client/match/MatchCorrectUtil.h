// The handicap of a match: two teams are compared in four kinds, and some players of the one that loses more of them play with
// changed parameters. The points also tell what the skills and senses of a deck are worth. While the server has it switched off
// there are neither points nor handicaps.
#pragma once

#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Team.h"
#include "client/workdata/enums/Teamskill.h"
#include "engine/data/Random.h"

#include <array>
#include <optional>

namespace MatchDataManager { struct TeamInfo; }

namespace Qm::MatchCorrectUtil {

using CSDEF::MATCH::CORRECT_RATING;
using CSDEF::TEAM::SIDE;

bool IsEnable();
bool IsEnable(std::uint32_t matchSettingId);
std::uint32_t GetSkillAddPoint(CSDEF::SPSKILL::RANK rank, CSDEF::SPSKILL::LV level);
std::uint32_t GetKnackAddPoint(std::uint32_t rank);
std::uint32_t GetTeamSkillAddPoint(CSDEF::TEAMSKILL::RANK rank, std::uint32_t lbCnt);

struct Rating {
    CORRECT_RATING rating = CORRECT_RATING::NONE;
    std::uint16_t value = 1;                       // within the rating
    auto operator<=>(const Rating&) const = default;
};
Rating GetSkillRating(std::uint32_t points);
Rating GetKnackRating(std::uint32_t points);

// One team as it is measured, with its reserves.
struct Info {
    std::uint32_t total = 0, grade = 0, skill = 0, knack = 0;
    Rating skillRating, knackRating;
    std::array<std::uint32_t, 6> totalParams{};    // from OFFENSE to SPEED
    std::array<std::uint32_t, 5> totalSkills{}, totalKnacks{};                 // how many, by rank
};
Info GetCorrectInfo(const MatchDataManager::TeamInfo& team);

enum class Kind { Total, Grade, Skill, Knack };

struct Effect {
    static constexpr std::size_t STARTERS = 11;

    SIDE winSide = SIDE::HOME, loseSide = SIDE::AWAY;    // the same one if neither has won more
    std::uint32_t winCount = 0, subjectPlayerCount = 0;
    std::array<bool, STARTERS> subjectPlayers{};   // of the losing side: whose parameters change
    std::array<float, 7> effectedParams{1, 1, 1, 1, 1, 1, 1};                  // rates, by CSDEF::CARD::PARAM
    std::array<std::optional<SIDE>, 4> winSides;   // by kind; none if it was even
};

// None if the tables have no rule for such a result. Whom it hits says the server, or else a draw.
std::optional<Effect> GetCorrectEffect(const std::array<Info, 2>& infos);
void LotterySubjectPlayers(Effect& effect, engine::Random& draw = engine::Random::Shared());

}    // namespace Qm::MatchCorrectUtil
