/*
 * Answers questions about the account from the user's node and the master tables. Stamina is
 * computed on request: gp() and bp() pack the stored value, its time, the maximum and the interval
 * into a Stamina, which works out the value at a moment and the wait for the next point. The
 * overloads without a time pass the current one from HxTime to those with a time. The other
 * functions look through the user's cards, decks, items and formations anew on each call.
 */
#include "client/workdata/ExUserWork.h"

#include "client/common/cards/FusionUtil.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Store.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"

namespace ExUserWork {

using Constants::Card::CATEGORY;
using CSDEF::ITEM::CATE;
using Qm::HxTime;
using Qm::MasterData;
namespace FusionUtil = Qm::FusionUtil;
namespace WorkUtil = Qm::WorkData::WorkUtil;

namespace {

// A stored value and the moment it belongs to. What has come back since then is computed and not
// written back.
struct Stamina {
    std::uint32_t value, max;
    DateTime lastUpdated;
    int interval;

    std::uint32_t At(DateTime time) const { return WorkUtil::GetNowValue(value, lastUpdated, interval, max, time); }

    Countdown NextAt(DateTime time) const {
        // At the maximum or above nothing is due, and the empty Countdown reads as 00:00.
        if (At(time) >= max) return {};
        // A clock behind the server's waits for the server's moment first.
        const double since = time.SecondsSince(lastUpdated);
        // fmod() gives the seconds since the last full interval. With an interval of 300 and 310
        // seconds gone that is 10, so 290 are left, which is 4 minutes 50. Exactly 300 gone gives
        // 300 again and not 0, and a since of -10 gives 310.
        const int left = since < 0 ? int(interval - since) : interval - int(std::fmod(since, interval));
        return {left / 60, left % 60};
    }
};

Stamina gp(const UserWork& user) {
    // GpLastUpdated() is the value, and GpLastUpdatedDt() is its time. The fields are filled by
    // position, and value and max have the same type, so swapping them would still compile.
    return {user.GpLastUpdated(), user.GpMax(), user.GpLastUpdatedDt(), GP_RECOVERY_INTERVAL_SEC};
}

Stamina bp(const UserWork& user) {
    return {user.BpLastUpdated(), user.BpMax(), user.BpLastUpdatedDt(), BP_RECOVERY_INTERVAL_SEC};
}

// isWanted is asked only about items that aren't deleted and of which at least one is left.
bool hasItem(const UserWork& user, CATE kind, auto isWanted) {
    for (auto item : user.Items()[kind])
        if (!item.IsDeleted() && item.ItemNum() && isWanted(item.ItemId())) return true;
    return false;
}

// By the group of cards that the item is for: some add a sense, and others break a limit while that is possible.
bool raisesMaximum(std::uint32_t itemId, std::uint32_t lbCnt) {
    constexpr std::uint32_t LIMIT_BREAKERS = 1000, SENSE_GIVERS = 2000;
    // The sense givers do at any count, but the limit breakers only below LIMIT_BREAK_MAX, so at
    // the maximum they no longer help.
    const auto group = MasterData::ItemCardExp[itemId].CardFilterGroupId();
    return group == SENSE_GIVERS || (group == LIMIT_BREAKERS && lbCnt < CSDEF::CARD::LIMIT_BREAK_MAX);
}

}    // namespace

std::uint32_t GetMaxGp(const UserWork& user) { return user.GpMax(); }
std::uint32_t GetMaxBp(const UserWork& user) { return user.BpMax(); }
std::uint32_t GetNowGp(const UserWork& user) { return GetNowGp(user, HxTime::GetNowJST()); }
std::uint32_t GetNowBp(const UserWork& user) { return GetNowBp(user, HxTime::GetNowJST()); }
std::uint32_t GetNowGp(const UserWork& user, DateTime checkDt) { return gp(user).At(checkDt); }
std::uint32_t GetNowBp(const UserWork& user, DateTime checkDt) { return bp(user).At(checkDt); }
// Recovery may go beyond the maximum: with a maximum of 100, the bound is 200.
std::uint32_t GetRecoveryMaxGp(const UserWork& user) { return user.GpMax() * 2; }
// One below the maximum, so a full user can't recover: with a maximum of 5, the bound is 4. max()
// keeps a maximum of 0 from wrapping around to a huge number.
std::uint32_t GetRecoveryMaxBp(const UserWork& user) { return std::max(user.BpMax(), 1u) - 1; }

std::string Countdown::ToText() const {
    char text[16];
    // Minutes aren't turned into hours: 4 and 50 give 04:50, 125 and 0 give 125:00.
    std::snprintf(text, sizeof text, "%02d:%02d", min, sec);
    return text;
}

Countdown GetNextGpTime(const UserWork& user) { return GetNextGpTime(user, HxTime::GetNowJST()); }
Countdown GetNextBpTime(const UserWork& user) { return GetNextBpTime(user, HxTime::GetNowJST()); }
Countdown GetNextGpTime(const UserWork& user, DateTime checkDt) { return gp(user).NextAt(checkDt); }
Countdown GetNextBpTime(const UserWork& user, DateTime checkDt) { return bp(user).NextAt(checkDt); }

std::uint32_t GetCardExtensionMax(const UserWork& user) {
    const std::uint32_t max = user.CardExtensionMax();
    // A value that the server didn't send reads as 0, and then 400 is taken.
    return max ? max : 400;
}

std::size_t GetTargetCardIdCardNum(const UserWork& user, std::uint32_t cardId) {
    // A card without an id reads as 0 too and would be counted.
    if (cardId == 0) return 0;
    std::size_t count = 0;
    for (auto card : user.Cards()) count += card.CardId() == cardId;
    return count;
}

std::size_t GetFusionTrainerNum(const UserWork& user, std::uint32_t cardId) {
    if (cardId == 0) return 0;
    const auto base = MasterData::Card[cardId];
    std::size_t count = 0;
    for (auto card : user.Cards()) count += FusionUtil::EnableToFusion(FusionUtil::GetFusionType(base, ExCardWork::GetMaster(card)));
    return count;
}

bool HasFusionTrainer(const UserWork& user, std::uint64_t userCardId, bool checkGlorySpike) {
    const auto card = user.Cards()[userCardId];
    // An id that the user doesn't have gives a node whose CardId() is 0.
    if (!card.CardId()) return false;
    // The card itself is counted, so 1 means that it has no partner.
    if (GetFusionTrainerNum(user, card.CardId()) > 1) return true;
    // Any item of the first kind will do. One of the second kind must still be of use to this very
    // card, hence its LbCnt().
    return checkGlorySpike && (hasItem(user, CATE::UNIVERSAL_GLORY, [](auto) { return true; }) ||
                               hasItem(user, CATE::CARD_EXP, [&](auto id) { return raisesMaximum(id, card.LbCnt()); }));
}

CATEGORY GetCardCategoryInDeck(const UserWork& user, std::uint64_t userCardId) {
    CATEGORY best = CATEGORY::RESERVE;
    for (auto deck : user.Decks()) {
        const CATEGORY here = ExDeckWork::GetCardCategory(deck, userCardId);
        // Nothing beats MAIN, so the search can stop. SUB is only remembered, because a later deck
        // may have the card in MAIN.
        if (here == CATEGORY::MAIN) return here;
        if (here == CATEGORY::SUB) best = here;
    }
    return best;
}

bool HasFormation(const UserWork& user, std::uint32_t formationId) {
    if (!formationId || !MasterData::Formation.Exists(formationId)) return false;
    // Such a formation counts as owned even if the account doesn't list it.
    if (MasterData::Formation[formationId].HasInitially()) return true;
    const auto isAmong = [&](const auto& all, auto idOf) {
        for (auto each : all) if (idOf(each) == formationId && !each.IsDeleted()) return true;
        return false;
    };
    // The account may list its formations as objects or as entries with just an id. Only one list
    // is asked: if Formations() exists, FormationIds() isn't looked at, even when nothing matches.
    return user.Formations().Exists() ? isAmong(user.Formations(), [](auto& each) { return each.FormationId(); })
                                      : isAmong(user.FormationIds(), [](auto& each) { return each.Id(); });
}

std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels(const UserWork& user, std::uint32_t formationId) {
    if (formationId == 0) return std::nullopt;
    for (auto formation : user.Formations()) {
        if (formation.FormationId() != formationId) continue;
        // The first entry with this id decides, and later ones aren't tried.
        if (!formation.TFormation().Exists()) return std::nullopt;
        return WorkUtil::GetUintValues(formation.TFormation().MasteryLvs());
    }
    return std::nullopt;
}

}    // namespace ExUserWork
