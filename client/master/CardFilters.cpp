/*
 * Decides whether a card belongs to a filter group. The rows of a group are alternatives: one that
 * admits the card is enough, but within a row all the conditions must hold. A condition that is
 * left unset asks for nothing.
 */
#include "client/master/CardFilters.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"

namespace Qm {

namespace {

// A range without bounds admits all; with one of them both count.
bool isWithin(std::int64_t value, std::uint32_t min, std::uint32_t max) {
    // A minimum of 3 with a maximum of 0 admits nothing, while 0 with 3 admits 0 to 3. The value
    // is signed and wide, so a negative age doesn't wrap into a large one.
    return (!min && !max) || (value >= min && value <= max);
}

// The zero value of the type means that the row doesn't ask.
bool isAsked(auto asked, auto value) { return asked == decltype(asked){} || asked == value; }

bool isInCardGroup(const MasterCard& card, std::uint32_t group) {
    if (!group) return true;
    for (auto member : MasterData::CardGroup)
        if (member.CardGroupId() == group && std::cmp_equal(member.CardId(), card.Id())) return true;
    return false;
}

bool hasBirthday(const MasterCard& card, const MasterCardFilter& filter) {
    // Both bounds include the day itself, and the year counts as well.
    switch (filter.BirthDayRange()) {
        case 1: return card.BirthD() >= filter.BirthDay();
        case 2: return card.BirthD() <= filter.BirthDay();
        default: return true;
    }
}

bool admits(const MasterCardFilter& filter, const MasterCard& card, DateTime today) {
    return isWithin(card.CardRarityId(), filter.CardRarityMin(), filter.CardRarityMax()) &&
           isWithin(card.CardGrade(), filter.CardGradeMin(), filter.CardGradeMax()) &&
           isWithin(AgeAt(today, card.BirthD()), filter.AgeMin(), filter.AgeMax()) &&
           isAsked(filter.CardSeriesId(), card.CardSeriesId()) &&
           (isAsked(filter.NationalityId(), card.Nationality1Id()) || isAsked(filter.NationalityId(), card.Nationality2Id())) &&
           isAsked(filter.CardSeasonId(), card.CardSeasonId()) && isAsked(filter.PosCatId(), card.PosCatId()) &&
           isAsked(filter.LeagueId(), card.LeagueId()) && isAsked(filter.ClubId(), card.ClubId()) &&
           isAsked(filter.CardType(), card.CardType()) && isInCardGroup(card, filter.CardGroupId()) && hasBirthday(card, filter);
}

}    // namespace

int AgeAt(DateTime day, DateTime birth) {
    // Born on 10 May 2000, he is 19 on 9 May 2020, as the comparison takes one year off, and 20
    // the day after. Who was born on 29 February gets older on 1 March in a common year.
    const bool isBeforeBirthday = std::pair(day.Month(), day.Day()) < std::pair(birth.Month(), birth.Day());
    return day.Year() - birth.Year() - isBeforeBirthday;
}

bool IsInFilterGroup(const MasterCard& card, std::uint32_t filterGroupId, DateTime today) {
    // Group 0 admits no card here, unlike a 0 inside a row, which admits all.
    if (!card.Id() || !filterGroupId) return false;
    for (auto filter : MasterData::CardFilter)
        if (filter.CardFilterGroupId() == filterGroupId && admits(filter, card, today)) return true;
    return false;
}

}    // namespace Qm
