/*
 * Answers questions about a single card from its row: its skills, its ties to clubs and the sums
 * of its parameters. The club functions build on each other: GetClubHistoryList parses the stored
 * JSON, IsPastClub searches the result, and GetEffectClbColor chooses a colour from the current
 * and the past clubs.
 */
#include "client/master/ExMasterCard.h"

#include "client/master/ExMasterCardTeamSkill.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "engine/data/Json.h"
#include "engine/object/Log.h"

#include <numeric>

namespace ExMasterCard {

namespace {

struct HistoryInfo {
    std::vector<std::uint32_t> history;
    RECORD(history)
};

// The elements are pairs, of which the second part is the value to add.
std::uint32_t sum(const auto& params) {
    return std::accumulate(params.begin(), params.end(), 0u, [](auto total, auto& param) { return total + param.second; });
}

}    // namespace

std::uint32_t GetSpSkillId(const MasterCard& card, int spIndex) {
    switch (spIndex) {
        case 0: return card.SpSkill1Id();
        case 1: return card.SpSkill2Id();
        case 2: return card.SpSkill3Id();
        default: return 0;
    }
}

std::optional<Qm::MasterCardSpSkill> GetSpSkill(const MasterCard& card, int spIndex) {
    const auto id = GetSpSkillId(card, spIndex);
    // Id 0 means an empty slot or an index outside 0 to 2, and no row is looked up for it.
    return id ? std::optional(Qm::MasterCardSpSkill(std::int32_t(id))) : std::nullopt;
}

bool HasTeamSkill(const MasterCard& card) { return card.TeamSkillId() != 0; }

std::optional<Qm::MasterCardTeamSkill> GetTeamSkill(const MasterCard& card, std::uint32_t level) {
    return ExMasterCardTeamSkill::GetTeamSkill(card.TeamSkillId(), level);
}

bool IsCurrentClub(const MasterCard& card, std::uint32_t clubId) { return card.ClubId() == clubId; }

std::optional<std::vector<std::uint32_t>> GetClubHistoryList(const MasterCard& card) {
    const auto text = card.ClubIdHist();
    // No text means that the history isn't known, which differs from a known history with an empty
    // list.
    if (text.empty()) return std::nullopt;
    try {
        HistoryInfo info;
        Read(info, ParseJson(text));
        return info.history;
    } catch (const std::exception& error) {
        // A text that can't be read costs a warning and not an exception, so callers go on as if
        // the history were unknown.
        LogAs(Severity::WARNING, "club history of card " + std::to_string(card.Id()) + ": " + error.what());
        return std::nullopt;
    }
}

bool IsPastClub(const MasterCard& card, std::uint32_t clubId) {
    const auto clubs = GetClubHistoryList(card);
    // An unknown history counts as not having played there.
    return clubs && std::ranges::find(*clubs, clubId) != clubs->end();
}

Color GetEffectClbColor(const MasterCard& card, std::uint32_t clubId) {
    // The current club goes first, so a card that has returned to a former club gets the brighter
    // colour, and its history needn't be parsed.
    if (IsCurrentClub(card, clubId)) return Color::Bytes(0, 255, 246);
    return IsPastClub(card, clubId) ? Color::Bytes(0, 104, 105) : Color::Bytes(0, 0, 0, 0);
}

std::uint32_t GetTotalParamMax(const MasterCard& card) { return sum(card.GetParamsMax()); }
std::uint32_t GetTotalParamLbMax(const MasterCard& card) { return sum(card.GetParamsLbMax()); }

}    // namespace ExMasterCard
