// Points by which the skills and senses of two teams are compared, so that the weaker players of one may be helped. All are 0
// while the server has that switched off.
#pragma once

#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Teamskill.h"

namespace Qm::MatchCorrectUtil {

using CSDEF::MATCH::CORRECT_RATING;

bool IsEnable();
std::uint32_t GetSkillAddPoint(CSDEF::SPSKILL::RANK rank, CSDEF::SPSKILL::LV level);
std::uint32_t GetKnackAddPoint(std::uint32_t rank);
std::uint32_t GetTeamSkillAddPoint(CSDEF::TEAMSKILL::RANK rank, std::uint32_t lbCnt);

struct Rating {
    CORRECT_RATING rating = CORRECT_RATING::NONE;
    std::uint16_t value = 1;                       // within the rating
};
Rating GetSkillRating(std::uint32_t points);
Rating GetKnackRating(std::uint32_t points);

}    // namespace Qm::MatchCorrectUtil
