/*
 * Works out the six parameters of a card from its level, limit breaks, role and shine. The
 * variants differ in where the base values come from: growth by experience, values that the caller
 * gives, or those corrected for a deck. play then applies the role's percentage and the shine to
 * them in the same way. Values are rounded at several points on the way, so moving a step can
 * change a result by one.
 */
#include "client/common/cards/CardParams.h"

#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/workdata/nodes/Card.h"

namespace Qm::CardUtil {

namespace {

constexpr PARAM KINDS[] = {PARAM::OFFENSE, PARAM::TECHNIQUE, PARAM::STAMINA, PARAM::DEFENSE, PARAM::POWER, PARAM::SPEED};

std::uint32_t percentAt(const MasterCard& card, ROLE role) {
    using enum CSDEF::CARD::ROLE_APPROPRIATENESS;
    // No role means the full value, whatever the card's aptitudes are.
    if (role == ROLE::NONE) return 100;
    switch (card.GetPosApts()[role]) {
        case GOOD: return CSDEF::CARD::POS_APT_RATE_GOOD;
        case NORMAL: return CSDEF::CARD::POS_APT_RATE_NORMAL;
        default: return CSDEF::CARD::POS_APT_RATE_NONE;
    }
}

// Single precision, and halves to the even number, as the server has it.
std::uint32_t round(float value) { return std::uint32_t(std::nearbyint(value)); }

// The base value of each kind, as the card plays with it.
Params play(std::uint32_t cardId, bool isKira, ROLE role, auto baseOf) {
    Params params;
    const auto card = MasterData::Card[cardId];
    // A card that doesn't exist still gets all six kinds, each at 0, and baseOf isn't called for
    // it.
    const bool exists = cardId && card.Exists();
    const std::uint32_t percent = exists ? percentAt(card, role) : 0;
    // The rate counts in thousandths: 50 gives a factor of 1.05.
    const float shine = exists && isKira
        ? float(ExMasterCardRarity::Get(card.CardRarityId(), card.CardSeriesId()).KiraParamUpRate()) / 1000 + 1 : 1;
    // The percentage is cut to a whole number before the shine: a base of 333 at 80 percent gives
    // 266, and 1.05 times that is rounded to 279.
    for (const PARAM kind : KINDS)
        params[kind] = exists ? round(float(baseOf(card, kind) * percent / 100) * shine) : 0;
    return params;
}

}    // namespace

Params GetParamsDic(std::uint32_t cardId, std::uint64_t exp, std::uint32_t lbCnt, bool isKira, ROLE role) {
    // Must come before GetLevelMax and GetLevel, which read the card's row without a check.
    if (!cardId || !MasterData::Card.Exists(cardId)) return play(0, false, role, [](auto&, PARAM) { return 0u; });
    const auto max = GetLevelMax(cardId, 0), level = GetLevel(cardId, exp, lbCnt);
    // The highest level counts as 2 at least, so that steps is never 0 as a divisor.
    const auto grown = float(std::min(level, max)) - 1, steps = float(std::max(max, 2u) - 1);
    const auto broken = level > max ? float(level - max) : 0;
    return play(cardId, isKira, role, [&](const MasterCard& card, PARAM kind) {
        const auto low = card.GetParamsMin()[kind], high = card.GetParamsMax()[kind], highest = card.GetParamsLbMax()[kind];
        // Growth runs in two stretches, each rounded by itself. With parameters 100, 200 and 250,
        // a highest level of 51 and level 54, it is 100 + 50 * (100 / 50) + 3 * (50 / 10) = 215.
        return low + round(grown * (float(high - low) / steps)) + round(broken * (float(highest - high) / LB_NUM_MAX));
    });
}

Params GetParamsDic(std::uint64_t userCardId, ROLE role) {
    const auto card = GetUserCard(userCardId);
    return GetParamsDic(card.CardId(), card.Exp(), card.LbCnt(), card.IsKira(), role);
}

Params GetParamsDicAtLevel(std::uint32_t cardId, std::uint32_t level, bool isKira, ROLE role) {
    if (!cardId || !MasterData::Card.Exists(cardId)) return GetParamsDic(0u, 0, 0, false);
    // The level is turned into experience and the limit breaks it takes, since GetLevel caps it by
    // those. With a highest level of 50, level 53 needs 3 of them; with none it would count as 50.
    return GetParamsDic(cardId, GetExp(cardId, level), GetLbCnt(cardId, level), isKira, role);
}

Params GetParamsDic(const Params& base, std::uint32_t cardId, bool isKira, ROLE role) {
    // For a card that exists, base has to hold all six kinds.
    return play(cardId, isKira, role, [&](auto&, PARAM kind) { return base.at(kind); });
}

Params GetParamsDicInDeck(std::uint64_t userCardId, std::uint32_t deckId, bool isKira, ROLE role) {
    const auto card = GetUserCard(userCardId);
    const auto corrected = card.Corrects()[deckId].Params();
    // The corrected values take the place of growth, so level and limit breaks aren't applied
    // here. The shine follows isKira, not the user's card.
    return play(card.CardId(), isKira, role, [&](auto&, PARAM kind) { return corrected[kind].Value(); });
}

std::uint32_t GetParamsTotal(const Params& params) {
    std::uint32_t total = 0;
    for (auto& [kind, value] : params) total += value;
    return total;
}

std::array<std::uint32_t, 7> GetParamsArrForMatch(std::uint32_t cardId, std::uint32_t exp, std::uint32_t lbCnt, bool isKira) {
    // Indexed by the number of the PARAM, which must stay below 7. There are six kinds, so the
    // slot that none of them uses stays 0.
    std::array<std::uint32_t, 7> values{};
    for (auto& [kind, value] : GetParamsDic(cardId, exp, lbCnt, isKira)) values[std::size_t(kind)] = value;
    return values;
}

}    // namespace Qm::CardUtil
