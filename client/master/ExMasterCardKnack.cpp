/*
 * Works out the five values that a knack gives to a card, which depend on whether the club asked
 * for is the card's current one, a past one or neither. The overload with a card turns the club
 * into two flags through ExMasterCard and passes them to the overload that computes. The loops
 * follow the order of TARGETS, so an index means the same parameter in the values and in the
 * knack's lists of categories.
 */
#include "client/master/ExMasterCardKnack.h"

#include "client/master/ExMasterCard.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"

namespace ExMasterCardKnack {

namespace {

// Without a club, for the club that the card plays for, and for those before.
using Value = int (MasterCardKnack::*)() const;
// Pointers to the getters, so that one loop can read fifteen differently named values; a row is
// called on a knack with the .* operator.
constexpr struct { Value base, current, past; } TARGETS[] = {
    {&MasterCardKnack::TargetParam1Value1, &MasterCardKnack::TargetParam1Value2, &MasterCardKnack::TargetParam1Value3},
    {&MasterCardKnack::TargetParam2Value1, &MasterCardKnack::TargetParam2Value2, &MasterCardKnack::TargetParam2Value3},
    {&MasterCardKnack::TargetParam3Value1, &MasterCardKnack::TargetParam3Value2, &MasterCardKnack::TargetParam3Value3},
    {&MasterCardKnack::TargetParam4Value1, &MasterCardKnack::TargetParam4Value2, &MasterCardKnack::TargetParam4Value3},
    {&MasterCardKnack::TargetParam5Value1, &MasterCardKnack::TargetParam5Value2, &MasterCardKnack::TargetParam5Value3}};

}    // namespace

std::string GetKnackDesc(const MasterCardKnack& knack) { return knack.Desc(); }

std::vector<std::int32_t> CalcTargetParamValues(const MasterCardKnack& knack, bool isCurrent, bool isPast) {
    std::vector<std::int32_t> values;
    // With base 3, current 5 and past 4, the card gets 5 in its current club, 4 in a past one and
    // 3 elsewhere. A club value of 0 doesn't count: if current is 0, the result is the past value
    // when that club is in the history too, or else the base.
    for (auto& target : TARGETS)
        values.push_back(CalcParamValue((knack.*target.base)(), (knack.*target.current)(), (knack.*target.past)(),
                                        isCurrent, isPast));
    return values;
}

std::vector<std::int32_t> CalcTargetParamValues(const MasterCardKnack& knack, const MasterCard& card, std::uint32_t clubId) {
    return CalcTargetParamValues(knack, ExMasterCard::IsCurrentClub(card, clubId), ExMasterCard::IsPastClub(card, clubId));
}

std::vector<SingleParam> getKnackParamList(const MasterCardKnack& knack, const MasterCard& card, std::uint32_t clubId) {
    // Club 0 is how the values without a club are asked for.
    const auto base = CalcTargetParamValues(knack, card, 0), values = CalcTargetParamValues(knack, card, clubId);
    const auto& cat1s = knack.GetTargetParamCat1s();
    const auto& cat2s = knack.GetTargetParamCat2s();
    const auto& valueCats = knack.GetTargetParamValueCats();
    std::vector<SingleParam> params;
    // The three lists of categories are indexed without a check, so each needs an entry for every
    // row of TARGETS. Parameters with a value of 0 are listed too.
    for (std::size_t i = 0; i < values.size(); ++i) params.push_back({cat1s[i], cat2s[i], valueCats[i], base[i], values[i]});
    return params;
}

bool isKnackParamUp(const MasterCardKnack& knack, const MasterCard& card, std::uint32_t clubId) {
    const auto values = CalcTargetParamValues(knack, card, clubId);
    // Compared with the knack's own base, so a club value that only equals it is no rise.
    for (std::size_t i = 0; i < values.size(); ++i)
        if (values[i] > (knack.*TARGETS[i].base)()) return true;
    return false;
}

bool isClubNack(const MasterCardKnack& knack) {
    // Looks at the knack alone, so it can be true where the deck's club brings a given card
    // nothing.
    return std::ranges::any_of(TARGETS, [&](auto& target) { return (knack.*target.current)() || (knack.*target.past)(); });
}

}    // namespace ExMasterCardKnack
