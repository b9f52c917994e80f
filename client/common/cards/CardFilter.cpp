/*
 * Decides whether a card from the master data fits the user's filters, and gives the number that
 * it is sorted by. PassesFilters goes through IsCorrespondFilterMaster, which puts each filter
 * with a choice to passes, and then checks grade and overseas itself. Event groups take another
 * path, by group id and the present time; the LEAGUE filter leads into it. Nothing is kept here:
 * the groups are read from the work data on each call.
 */
#include "client/common/cards/CardFilter.h"

#include "client/common/cards/Nationality.h"
#include "client/master/CardFilters.h"
#include "client/master/ExMasterCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"

namespace Qm::CardUtil {

using Constants::Card::FILTER;
using Constants::Card::FILTER_CARD;
using Constants::Card::SORT;
using WorkData::Work;

namespace {

// Of a season those before the chosen one, too: 503 is the third part of season 5.
bool isUpTo(std::uint32_t season, std::uint32_t chosen) { return season <= chosen && season / 100 == chosen / 100; }

// Compares plain numbers, so chosen must hold values of the enum or id that goes with the filter.
// The caller has already let empty choices pass.
bool passes(const MasterCard& card, FILTER filter, const std::vector<int>& chosen) {
    const auto isChosen = [&](auto value) { return std::ranges::find(chosen, int(value)) != chosen.end(); };
    switch (filter) {
        case FILTER::RARITY: return isChosen(card.CardRarityId());
        case FILTER::POSITION: return isChosen(card.PosCatId());
        case FILTER::TYPE: return isChosen(card.CardType());
        case FILTER::CARD: return isChosen(card.IsGlory() ? FILTER_CARD::GLORY : FILTER_CARD::NORMAL);
        case FILTER::CLUB: return isChosen(card.ClubId());
        case FILTER::SAME_CARD: return isChosen(card.CardPlayerId());
        // One match isn't enough here: the card has to fit all chosen seasons. With 503 chosen,
        // 501 passes, while 504 and 402 don't.
        case FILTER::SEASON:
            return std::ranges::all_of(chosen,
                                       [&](int season) { return isUpTo(card.CardSeasonId(), std::uint32_t(season)); });
        // What is chosen doesn't matter, just that something is: the group comes from the special
        // league. Without a group all cards pass.
        case FILTER::LEAGUE: {
            const auto group = GetSpLeagueFilterGroupId();
            return !group || IsCorrespondingFilterTarget(std::uint32_t(card.Id()), group);
        }
        // GRADE and OVERSEA end up here and pass, so a caller that needs them has to use
        // PassesFilters.
        default: return true;
    }
}

// From 24 on there is a grade band every 15.
int gradeBandOf(std::uint32_t grade) { return grade <= 24 ? 1 : grade >= 85 ? 6 : int(grade - 25) / 15 + 2; }

// The numbers that a choice for the OVERSEA filter has to use, 1 and 2.
enum OverSeaChoice { OVERSEA = 1, NOT_OVERSEA };

}    // namespace

bool IsCorrespondingFilterTarget(std::uint32_t cardId, std::uint32_t filterGroupId) {
    // Existence is checked first, since the group check works on the card's row.
    return cardId && MasterData::Card.Exists(cardId) &&
           IsInFilterGroup(MasterData::Card[cardId], filterGroupId, HxTime::GetNowJST());
}

bool IsCorrespondingFiltersTarget(std::uint32_t cardId, const std::vector<std::uint32_t>& filterGroupIds) {
    return std::ranges::any_of(filterGroupIds, [&](auto group) { return IsCorrespondingFilterTarget(cardId, group); });
}

std::uint32_t GetSpLeagueFilterGroupId() {
    // The second league is asked just when the first names no group.
    const std::uint32_t first = Work::Mode().SpLeague().FilterGroupId();
    return first ? first : Work::Mode().SpLeague2().FilterGroupId();
}

std::vector<std::uint32_t> GetSpecialCardFilterGroupId(DateTime target) {
    std::vector<std::uint32_t> groups;
    for (auto filter : Work::Mode().SpCardFilters()) {
        // The start belongs to the period and the end doesn't, so where one period ends as another
        // starts, just the new one counts.
        if (target < filter.StartDt() || target >= filter.EndDt()) continue;
        // A group that several filters name is listed once, at its first place.
        for (auto group : filter.GroupIds())
            if (std::ranges::find(groups, group.Value()) == groups.end()) groups.push_back(group.Value());
    }
    return groups;
}

bool IsCorrespondFilterMaster(std::uint32_t cardId, const CardFilters& filters) {
    // An unknown card fails even when no filter is set.
    if (!cardId || !MasterData::Card.Exists(cardId)) return false;
    const auto card = MasterData::Card[cardId];
    return std::ranges::all_of(
        filters, [&](auto& filter) { return filter.second.empty() || passes(card, filter.first, filter.second); });
}

bool PassesFilters(std::uint32_t cardId, const CardFilters& filters) {
    // A filter that is missing or has no values lets the card pass, the same rule as in
    // IsCorrespondFilterMaster.
    const auto chosen = [&](FILTER filter, int value) {
        const auto found = filters.find(filter);
        return found == filters.end() || found->second.empty() || std::ranges::find(found->second, value) != found->second.end();
    };
    // The first check must stay in front, as it makes sure that the card exists before its grade
    // is read. Grade 40 gives (40 - 25) / 15 + 2 = 3, so it passes if band 3 is chosen.
    return IsCorrespondFilterMaster(cardId, filters) && chosen(FILTER::GRADE, gradeBandOf(MasterData::Card[cardId].CardGrade())) &&
           chosen(FILTER::OVERSEA, IsOverSea(cardId) ? OVERSEA : NOT_OVERSEA);
}

// Sorts without a case, such as LEVEL or FAVORITE, give 0 for all cards, which then tie. The slot
// matters for SPSKILL alone. The id isn't checked here.
std::int64_t GetSortParamMaster(std::uint32_t cardId, SORT sort, CSDEF::CARD::SPSKILL slot) {
    const auto card = MasterData::Card[cardId];
    switch (sort) {
        case SORT::RARITY: return card.CardRarityId();
        case SORT::GRADE: return card.CardGrade();
        case SORT::TOTAL: return ExMasterCard::GetTotalParamLbMax(card);
        case SORT::OFFENCE: return card.OfeLbmax();
        case SORT::DEFENCE: return card.DefLbmax();
        case SORT::POWER: return card.PowLbmax();
        case SORT::TECHNIQUE: return card.TecLbmax();
        case SORT::SPEED: return card.SpdLbmax();
        case SORT::STAMINA: return card.StmLbmax();
        case SORT::POSITION: return std::int64_t(card.PosCatId());
        case SORT::SPSKILL: return ExMasterCard::GetSpSkillId(card, int(slot));
        case SORT::TEAMSKILL: return card.TeamSkillId();
        case SORT::TYPE: return std::int64_t(card.CardType());
        case SORT::SERIES: return card.CardSeriesId();
        case SORT::TEAM: return card.ClubId();
        case SORT::BORN: return card.BirthD().Ticks;
        case SORT::CARDNUMBER: return card.CardNumber();
        default: return 0;
    }
}

}    // namespace Qm::CardUtil
