// Knacks, which players see as senses: each raises up to five values of a card, some of them more in a deck whose club the
// card plays for, or has played for.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Knack.h"

namespace Qm { struct MasterCard; struct MasterCardKnack; }

namespace ExMasterCardKnack {

using Qm::MasterCard;
using Qm::MasterCardKnack;

struct SingleParam {
    CSDEF::KNACK::TARGET_PARAM_CAT_1 cat1;
    std::uint32_t cat2;
    CSDEF::KNACK::TARGET_PARAM_VALUE_CAT valuecat;
    std::int32_t baseValue, value;    // without a club, and for the club that was asked for
};

std::string GetKnackDesc(const MasterCardKnack& knack);
constexpr std::int32_t CalcParamValue(std::int32_t base, std::int32_t current, std::int32_t past, bool isCurrent, bool isPast) {
    return isCurrent && current > 0 ? current : isPast && past > 0 ? past : base;
}
std::vector<std::int32_t> CalcTargetParamValues(const MasterCardKnack& knack, bool isCurrent, bool isPast);
std::vector<std::int32_t> CalcTargetParamValues(const MasterCardKnack& knack, const MasterCard& card, std::uint32_t clubId);
std::vector<SingleParam> getKnackParamList(const MasterCardKnack& knack, const MasterCard& card, std::uint32_t clubId);
bool isKnackParamUp(const MasterCardKnack& knack, const MasterCard& card, std::uint32_t clubId);    // a value is above its base
bool isClubNack(const MasterCardKnack& knack);    // it has values for clubs at all

}    // namespace ExMasterCardKnack
