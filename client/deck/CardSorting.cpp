/*
 * Puts cards in order by turning each into a row of numbers and comparing the rows from left to
 * right. GetGamingSortParams extends the chosen sort to a chain that settles ties, Sorter reads
 * the numbers for that chain, and GetSortedList sorts them and returns the card ids. Descending
 * keys are negated, so a single ascending sort does for all. Filtering is separate and returns a
 * smaller collection that can be sorted in turn.
 */
#include "client/deck/CardSorting.h"

#include "client/deck/DeckRules.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

namespace LocalCardData {

using Constants::Card::CATEGORY;
using Qm::WorkData::Work;

namespace {

// Reads what one key compares. Skills are three numbers; all others are one.
class Sorter {
public:
    Sorter(std::uint32_t deckId, std::uint32_t clubId) : _deckId(deckId), _clubId(clubId), _emblemId(Work::User().Team().EmblemId()) {
        const auto decks = Work::User().Decks();
        // Without an existing deck no club is preferred, not even one that was passed in. With a
        // deck, a club that was passed in goes before the deck's own.
        if (!deckId || !decks.ContainsKey(deckId)) _clubId = 0;
        else if (!clubId) _clubId = ExDeckWork::GetClubId(decks[deckId], Work::User());
    }

    // For the same sortParams each card gives the same number of keys in the same order, so equal
    // positions always compare the same thing.
    std::vector<std::int64_t> KeysOf(const LocalCard& card, const std::vector<SortParam>& sortParams) {
        std::vector<std::int64_t> keys;
        for (auto [sort, order] : sortParams) {
            const auto first = keys.size();
            read(card, sort, keys);
            // Only the keys this sort has just added change sign. Grades 5 and 3 become -5 and -3,
            // which puts 5 first.
            if (order != ORDER::ASC) for (auto i = first; i < keys.size(); ++i) keys[i] = -keys[i];
        }
        // Added to every row after the chosen keys, and ascending whatever their order is.
        keys.push_back(card.MasterCardData().CardPlayerId());
        return keys;
    }

private:
    const std::uint32_t _deckId;
    std::uint32_t _clubId;                         // that is preferred
    const std::uint32_t _emblemId;
    std::map<std::uint32_t, std::int64_t> _trainers;

    void read(const LocalCard& card, SORT sort, std::vector<std::int64_t>& keys) {
        if (sort == SORT::SPSKILL) {
            const auto row = card.MasterCardData();
            for (const auto id : {row.SpSkill1Id(), row.SpSkill2Id(), row.SpSkill3Id()}) keys.push_back(skill(id));
        } else {
            keys.push_back(valueOf(card, sort));
        }
    }

    std::int64_t valueOf(const LocalCard& card, SORT sort) {
        using FormationDataManager::InForce;
        const auto row = card.MasterCardData();
        const auto& work = card.UserCardData();
        const auto param = [&](PARAM kind) {
            // Compares what the card is worth in the deck, so the same cards can stand in another
            // order for another deck.
            return card.GetExclusiveParam(FormationDataManager::getValueDeckId(work, _deckId), kind);
        };
        switch (sort) {
            case SORT::GET: return work.BirthDt().Ticks;
            case SORT::RARITY: return row.CardRarityId();
            case SORT::GRADE: return row.CardGrade();
            // Main, then sub, then all others, as this sort is ascending by default.
            case SORT::STASUB: return card.StaSubKbn() == CATEGORY::MAIN ? 1 : card.StaSubKbn() == CATEGORY::SUB ? 2 : 3;
            case SORT::LEVEL: return InForce(work, _deckId, [](auto values) { return values.Level(); });
            case SORT::TOTAL: return card.GetExclusiveTotalParam(FormationDataManager::getValueDeckId(work, _deckId));
            case SORT::OFFENCE: return param(PARAM::OFFENSE);
            case SORT::DEFENCE: return param(PARAM::DEFENSE);
            case SORT::POWER: return param(PARAM::POWER);
            case SORT::TECHNIQUE: return param(PARAM::TECHNIQUE);
            case SORT::SPEED: return param(PARAM::SPEED);
            case SORT::STAMINA: return param(PARAM::STAMINA);
            case SORT::POSITION: return std::int64_t(row.PosCatId());
            case SORT::TEAMSKILL: return skill(row.TeamSkillId());
            case SORT::TYPE: return std::int64_t(row.CardType());
            case SORT::LBCNT: return InForce(work, _deckId, [](auto values) { return values.KnackAddCnt(); });
            case SORT::LBPOSSIBLE: return trainersOf(card.CardId());
            case SORT::SERIES: return row.CardSeriesId();
            case SORT::TEAM: return club(row.ClubId());
            case SORT::BORN: return row.BirthD().Ticks;
            // True counts as 1, and by default the order is descending, so locked cards come
            // first.
            case SORT::FAVORITE: return work.Locked();
            case SORT::DISPOSABLE: return card.IsDisposable();
            case SORT::CARDPLAYERID: return row.CardPlayerId();
            case SORT::KNACKADDCNT: return work.KnackAddCnt();
            // An equal key for all cards, so the next key decides.
            default: return 0;
        }
    }

    // Cards without the skill come last.
    static std::int64_t skill(std::uint32_t id) { return id ? id : std::int64_t(1) << 32; }

    // The preferred club first, then that of the player's emblem.
    std::int64_t club(std::uint32_t id) const {
        constexpr int BEHIND_PREFERRED = 100000, BEHIND_EMBLEM = 10000;
        // With club 5 preferred and emblem 7, club 5 gives 10005, club 7 gives 100007 and club 3
        // gives 110003. Within a group the id decides. The groups stay apart as long as ids are
        // below 10000.
        return id + (_clubId && id != _clubId ? BEHIND_PREFERRED : 0) + (_emblemId && id != _emblemId ? BEHIND_EMBLEM : 0);
    }

    // It looks through all cards, so it's asked once for each row.
    std::int64_t trainersOf(std::uint32_t cardId) {
        // try_emplace looks up and inserts in one step, and only a new entry is counted. The
        // results live as long as the Sorter, which is one call of GetSortedList, so the next sort
        // counts afresh.
        const auto [found, isNew] = _trainers.try_emplace(cardId);
        if (isNew) found->second = std::int64_t(ExUserWork::GetFusionTrainerNum(Work::User(), cardId));
        return found->second;
    }
};

}    // namespace

SortParam CreateGamingSortParam(SORT sort) {
    // Sorts that aren't listed here start with the highest value. BeginsLow asks this function
    // too, so a change here reaches both.
    constexpr SORT ASCENDING[] = {SORT::STASUB, SORT::SPSKILL, SORT::TEAMSKILL, SORT::TYPE, SORT::SERIES, SORT::TEAM, SORT::BORN,
                                  SORT::CARDPLAYERID};
    return {sort, std::ranges::find(ASCENDING, sort) != std::end(ASCENDING) ? ORDER::ASC : ORDER::DESC};
}

bool BeginsLow(SORT sort) { return CreateGamingSortParam(sort).order == ORDER::ASC; }

std::vector<SortParam> GetGamingSortParams(SORT baseSort) {
    std::vector<SORT> chain{SORT::RARITY, SORT::POSITION, SORT::GRADE, SORT::CARDPLAYERID, SORT::LEVEL, SORT::KNACKADDCNT,
                            SORT::LBCNT, SORT::STASUB};
    // Puts GRADE before POSITION for this sort. The indices depend on the order of the chain above
    // and must be changed with it.
    if (baseSort == SORT::LBPOSSIBLE) std::swap(chain[1], chain[2]);
    // The chosen sort moves to the front instead of standing there twice: GRADE gives GRADE,
    // RARITY, POSITION, CARDPLAYERID and so on.
    std::erase(chain, baseSort);
    chain.insert(chain.begin(), baseSort);
    std::vector<SortParam> sortParams;
    for (const auto sort : chain) sortParams.push_back(CreateGamingSortParam(sort));
    return sortParams;
}

std::vector<std::uint64_t> GetSortedList(const LocalCards& cards, const std::vector<SortParam>& sortParams, bool sortReverse,
                                         std::uint32_t deckId, std::uint32_t clubId) {
    Sorter sorter(deckId, clubId);
    std::vector<std::pair<std::vector<std::int64_t>, std::uint64_t>> keyed;
    for (auto& [id, card] : cards) keyed.emplace_back(sorter.KeysOf(card, sortParams), id);
    // Compares the keys first and then the card id, so no two cards tie and the result doesn't
    // depend on the order they came in.
    std::ranges::sort(keyed);
    // Turns the whole order round, tie-breakers included. Cards without a skill, last in an
    // ascending skill sort, then come first.
    if (sortReverse) std::ranges::reverse(keyed);
    std::vector<std::uint64_t> ids;
    for (auto& [keys, id] : keyed) ids.push_back(id);
    return ids;
}

std::vector<std::uint64_t> GetSortedList(const LocalCards& cards, SORT sort, bool sortReverse, std::uint32_t deckId,
                                         std::uint32_t clubId) {
    return GetSortedList(cards, GetGamingSortParams(sort), sortReverse, deckId, clubId);
}

LocalCards Filtering(const LocalCards& cards, const Qm::CardUtil::CardFilters& filters) {
    // Filters with nothing selected in any of them let all cards through, without asking
    // PassesFilters.
    const bool isChoosing = std::ranges::any_of(filters, [](auto& filter) { return !filter.second.empty(); });
    LocalCards passed;
    for (auto& [id, card] : cards)
        if (!isChoosing || Qm::CardUtil::PassesFilters(card.CardId(), filters)) passed.emplace(id, card);
    return passed;
}

}    // namespace LocalCardData
