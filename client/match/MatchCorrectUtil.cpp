/*
 * Works out which of two teams match correction favours, and by how much. GetCorrectInfo adds up
 * the grades and the points of skills and knacks for a team and turns the points into ratings;
 * GetCorrectEffect compares two such infos and picks the effect and the players it falls on. Both
 * rest on tables in MasterData and on a switch in WorkData. While the switch is off, points are 0,
 * ratings keep their defaults and there's no effect, so build the infos with it on.
 */
#include "client/match/MatchCorrectUtil.h"

#include "client/common/cards/CardSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"

namespace Qm::MatchCorrectUtil {

namespace {

enum class Category : std::uint32_t { SKILL, KNACK, TEAM_SKILL };

// The first fitting row wins, and none means 0 points. Without a level, rows of any level fit,
// which is how knacks are looked up; a given level has to match exactly, even 0.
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

void count(auto& ranks, std::size_t rank) { if (rank < ranks.size()) ++ranks[rank]; }

}    // namespace

bool IsEnable() { return WorkData::Work::Systems().IsMatchCorrect(); }
bool IsEnable(std::uint32_t matchSettingId) { return IsEnable() && MasterData::MatchSetting[matchSettingId].MatchCorrectOn(); }

std::uint32_t GetSkillAddPoint(CSDEF::SPSKILL::RANK rank, CSDEF::SPSKILL::LV level) {
    return pointsOf(Category::SKILL, rank, std::uint32_t(level));
}
std::uint32_t GetKnackAddPoint(std::uint32_t rank) { return pointsOf(Category::KNACK, rank, {}); }
std::uint32_t GetTeamSkillAddPoint(CSDEF::TEAMSKILL::RANK rank, std::uint32_t lbCnt) {
    return pointsOf(Category::TEAM_SKILL, rank, lbCnt);
}

Rating GetSkillRating(std::uint32_t points) { return ratingOf(points, [](auto& row) { return row.Spskill(); }); }
Rating GetKnackRating(std::uint32_t points) { return ratingOf(points, [](auto& row) { return row.Sense(); }); }

Info GetCorrectInfo(const MatchDataManager::TeamInfo& team) {
    Info info{.total = team.deckInfo.TotalTeamValue, .totalParams = team.deckInfo.Params};
    for (auto& card : team.matchCardList) {
        info.grade += card.grade;
        const auto skills = CardUtil::GetSPSkillIds(card.cardId);
        for (std::size_t i = 0; i < skills.size(); ++i) {
            // Locked skills and ids without a row are skipped before the table is read, so they
            // add neither points nor a count.
            if (card.spSkillLvs[i] == CSDEF::SPSKILL::LV::LOCKED || !MasterData::CardSpSkill.Exists(skills[i])) continue;
            const auto rank = MasterData::CardSpSkill[skills[i]].SpSkillRank();
            info.skill += GetSkillAddPoint(rank, card.spSkillLvs[i]);
            count(info.totalSkills, std::size_t(rank));
        }
        for (const auto id : card.knackIds) {
            if (!id || !MasterData::CardKnack.Exists(id)) continue;
            const auto rank = MasterData::CardKnack[id].CardKnackRank();
            info.knack += GetKnackAddPoint(rank);
            count(info.totalKnacks, rank);
        }
    }
    info.skillRating = GetSkillRating(info.skill);
    info.knackRating = GetKnackRating(info.knack);
    return info;
}

std::optional<Effect> GetCorrectEffect(const std::array<Info, 2>& infos) {
    if (!IsEnable()) return std::nullopt;
    Effect effect;
    std::array<std::uint32_t, 2> wins{};
    // A tie in one kind gives neither side a win. Skills and knacks are compared by rating, so if
    // one band runs from 10 to 19, teams with 12 and 18 points tie.
    const auto compare = [&](Kind kind, auto part) {
        const auto home = infos[0].*part, away = infos[1].*part;
        if (home == away) return;
        const SIDE winner = home > away ? SIDE::HOME : SIDE::AWAY;
        effect.winSides[std::size_t(kind)] = winner;
        ++wins[std::size_t(winner)];
    };
    compare(Kind::Total, &Info::total);
    compare(Kind::Grade, &Info::grade);
    compare(Kind::Skill, &Info::skillRating);
    compare(Kind::Knack, &Info::knackRating);
    if (wins[0] == wins[1]) {
        // Equal wins, such as 0 to 0 or 2 to 2, are marked by setting both sides the same, and no
        // players are drawn.
        effect.loseSide = effect.winSide;
        return effect;
    }
    if (wins[0] < wins[1]) std::swap(effect.winSide, effect.loseSide);
    effect.winCount = std::max(wins[0], wins[1]);
    for (auto row : MasterData::MatchCorrect) {
        // The margin chooses the row: 3 wins against 1 look for WinCnt 2, while winCount stays 3.
        if (row.WinCnt() != effect.winCount - std::min(wins[0], wins[1])) continue;
        effect.subjectPlayerCount = std::min(row.CorrectCnt(), std::uint32_t(Effect::STARTERS));
        // Turns percent into a fraction, so 15 becomes 0.15; the cast comes first to avoid an
        // integer division.
        for (auto [param, rate] : row.GetParamsRating()) effect.effectedParams[std::size_t(param)] = float(rate) / 100;
        LotterySubjectPlayers(effect);
        return effect;
    }
    return std::nullopt;
}

void LotterySubjectPlayers(Effect& effect, engine::Random& draw) {
    effect.subjectPlayers = {};
    // Marks the first places and then shuffles the marks, so the number of chosen players stays
    // fixed and only their places are random.
    std::fill_n(effect.subjectPlayers.begin(), effect.subjectPlayerCount, true);
    std::ranges::shuffle(effect.subjectPlayers, draw);
}

}    // namespace Qm::MatchCorrectUtil
