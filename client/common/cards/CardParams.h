// The six parameters of cards. They grow from level to level, a position that doesn't suit the card lowers them, and shiny
// cards have a little more.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"

#include <array>
#include <map>

namespace Qm::CardUtil {

using CSDEF::CARD::PARAM;
using CSDEF::CARD::ROLE;

// From OFFENSE to SPEED. What doesn't exist has six zeros. ROLE::NONE counts them as if no position mattered.
using Params = std::map<PARAM, std::uint32_t>;
Params GetParamsDic(std::uint32_t cardId, std::uint64_t exp, std::uint32_t lbCnt, bool isKira, ROLE role = ROLE::NONE);
Params GetParamsDic(std::uint64_t userCardId, ROLE role = ROLE::NONE);
Params GetParamsDicAtLevel(std::uint32_t cardId, std::uint32_t level, bool isKira, ROLE role = ROLE::NONE);

// From values that the server has worked out; all six have to be there.
Params GetParamsDic(const Params& base, std::uint32_t cardId, bool isKira, ROLE role = ROLE::NONE);
Params GetParamsDicInDeck(std::uint64_t userCardId, std::uint32_t deckId, bool isKira, ROLE role = ROLE::NONE);

std::uint32_t GetParamsTotal(const Params& params);
inline std::uint32_t GetParamsTotal(std::uint64_t userCardId, ROLE role = ROLE::NONE) {
    return GetParamsTotal(GetParamsDic(userCardId, role));
}

// By PARAM, with 0 for NONE.
std::array<std::uint32_t, 7> GetParamsArrForMatch(std::uint32_t cardId, std::uint32_t exp, std::uint32_t lbCnt, bool isKira);

}    // namespace Qm::CardUtil
