#include "client/match/MatchCorrectUtil.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"

namespace Qm::MatchCorrectUtil {

namespace {

enum class Category : std::uint32_t { SKILL, KNACK, TEAM_SKILL };

std::uint32_t pointsOf(Category category, auto rank, std::optional<std::uint32_t> level) {
    if (!IsEnable()) return 0;
    for (auto row : MasterData::MatchCorrectRank)
        if (row.Category() == std::uint32_t(category) && row.Rank() == std::uint32_t(rank) && (!level || row.Lv() == *level))
            return row.Add();
    return 0;
}

Rating ratingOf(std::uint32_t points, auto isMeant) {
    if (IsEnable())
        for (auto row : MasterData::MatchCorrectRating)
            if (isMeant(row) && row.Min() <= points && points <= row.Max())
                return {CORRECT_RATING(row.Rating()), std::uint16_t(row.RatingValue())};
    return {};
}

}    // namespace

bool IsEnable() { return WorkData::Work::Systems().IsMatchCorrect(); }

std::uint32_t GetSkillAddPoint(CSDEF::SPSKILL::RANK rank, CSDEF::SPSKILL::LV level) {
    return pointsOf(Category::SKILL, rank, std::uint32_t(level));
}
std::uint32_t GetKnackAddPoint(std::uint32_t rank) { return pointsOf(Category::KNACK, rank, {}); }
std::uint32_t GetTeamSkillAddPoint(CSDEF::TEAMSKILL::RANK rank, std::uint32_t lbCnt) {
    return pointsOf(Category::TEAM_SKILL, rank, lbCnt);
}

Rating GetSkillRating(std::uint32_t points) { return ratingOf(points, [](auto& row) { return row.Spskill(); }); }
Rating GetKnackRating(std::uint32_t points) { return ratingOf(points, [](auto& row) { return row.Sense(); }); }

}    // namespace Qm::MatchCorrectUtil
