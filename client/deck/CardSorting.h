// In what order lists show cards, and which.
//
//     const auto ids = GetSortedList(Filtering(LocalCardData::Cards(), filters), SORT::TOTAL, false, deckId, clubId);
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/deck/LocalCardData.h"

namespace LocalCardData {

using Constants::Card::ORDER;
using Constants::Card::SORT;

struct SortParam {
    SORT sort;
    ORDER order;
    bool operator==(const SortParam&) const = default;
};

SortParam CreateGamingSortParam(SORT sort);                    // as players expect it: the strongest first, clubs by number
bool BeginsLow(SORT sort);                                     // as clubs and birthdays do
std::vector<SortParam> GetGamingSortParams(SORT baseSort);     // and what decides between equals

// Cards count as they do in that deck; the club's own cards come first where clubs are compared, and without a club the deck's.
std::vector<std::uint64_t> GetSortedList(const LocalCards& cards, const std::vector<SortParam>& sortParams, bool sortReverse,
                                         std::uint32_t deckId = 0, std::uint32_t clubId = 0);
std::vector<std::uint64_t> GetSortedList(const LocalCards& cards, SORT sort, bool sortReverse, std::uint32_t deckId = 0,
                                         std::uint32_t clubId = 0);

LocalCards Filtering(const LocalCards& cards, const Qm::CardUtil::CardFilters& filters);

}    // namespace LocalCardData
