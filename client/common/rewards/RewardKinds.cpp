/*
 * Looks up what is special about a category of rewards in two constant tables. KindOf finds the
 * category's row in KINDS, whose functions take the whole Reward and fetch texts from master data
 * or text resources and numbers from the player's work data. For CATE::ITEM the reward's id is
 * itself a kind, so the texts and the limit come from the second table, ITEMS, and subId picks the
 * item. Where a table has no row the answer is neutral: a Kind with defaults, an empty string or
 * nullopt.
 */
#include "client/common/rewards/RewardKinds.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/master/tables/Store.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/Vs.h"

namespace Qm::ItemUtil {

using CSDEF::REWARD::CATE;
using TextResources::GetText;
using WorkData::Work;

namespace {

// The row is checked before it is indexed, so an id that the table lacks gives an empty string.
template <class T>
std::string read(const MasterDataAccessor<T>& table, std::uint32_t id, std::string (T::*text)() const) {
    return table.Exists(id) ? (table[id].*text)() : "";
}

// A number of 0 is left out and the text stands alone; 500 gives "500" with the text right behind
// it.
std::string withNumber(const Reward& reward, const char* key) {
    return (reward.number ? std::to_string(reward.number) : "") + GetText(key);
}

// Gives 1 or 0 as a count. An id without a master row counts as not owned even if the player's
// data lists it. A deleted entry does not end the search, so a later live one with the same id
// still counts.
std::uint32_t isAmong(const auto& ids, const auto& table, std::uint32_t id) {
    if (!table.Exists(id)) return 0;
    for (auto each : ids) if (each.Id() == id && !each.IsDeleted()) return 1;
    return 0;
}

// The id picks the list of a kind and subId the item in it. Unlike in isAmong, the first match
// decides: if it is deleted, the answer is 0.
std::uint32_t itemsOf(const Reward& reward) {
    for (auto item : Work::User().Items()[reward.id])
        if (item.ItemId() == reward.subId) return item.IsDeleted() ? 0 : item.ItemNum();
    return 0;
}

std::uint32_t coinsOf(const Reward& reward) {
    const auto coins = Work::User().StoreCoins()[reward.id];
    return coins.IsDeleted() ? 0 : coins.Coin();
}

// Kinds of items. Those without a table have numbered texts.
using Text = std::string (*)(std::uint32_t id);
struct Item {
    CSDEF::ITEM::CATE cate;
    std::uint32_t max;
    Text name, desc, obtain;
};

// Used in place of a null pointer, because itemText calls the function without checking it.
constexpr Text NO_TEXT = [](std::uint32_t) { return std::string(); };
// Ids begin at 1 and the list at 0: of three keys, id 3 takes the one at index 2, while ids 0 and
// 4 give an empty string.
std::string gloryText(std::uint32_t id, std::initializer_list<const char*> keys) {
    return id >= 1 && id <= keys.size() ? GetText(keys.begin()[id - 1]) : "";
}

// The limit stands here because it depends on the kind: 999 for UNIVERSAL_GLORY, 99999 for the
// others. The ITEM row of KINDS therefore has 0.
const Item ITEMS[] = {
    {CSDEF::ITEM::CATE::PARAM_RECOVERY, 99999,
     [](std::uint32_t id) { return read(MasterData::ItemRecovery, id, &MasterItemRecovery::ItemRecoveryName); },
     [](std::uint32_t id) { return read(MasterData::ItemRecovery, id, &MasterItemRecovery::Desc); }, NO_TEXT},
    {CSDEF::ITEM::CATE::SP_SKILL_MATERIAL, 99999,
     [](std::uint32_t id) {
         return read(MasterData::ItemSkillMaterial, id, &MasterItemSkillMaterial::ItemSkillMaterialName);
     },
     [](std::uint32_t id) { return read(MasterData::ItemSkillMaterial, id, &MasterItemSkillMaterial::Desc); },
     [](std::uint32_t id) { return read(MasterData::ItemSkillMaterial, id, &MasterItemSkillMaterial::Obtain); }},
    {CSDEF::ITEM::CATE::CARD_EXP, 99999,
     [](std::uint32_t id) { return read(MasterData::ItemCardExp, id, &MasterItemCardExp::ItemCardExpName); },
     [](std::uint32_t id) { return read(MasterData::ItemCardExp, id, &MasterItemCardExp::Desc); },
     [](std::uint32_t id) { return read(MasterData::ItemCardExp, id, &MasterItemCardExp::Obtain); }},
    {CSDEF::ITEM::CATE::SP_MATCH_UNLOCK, 99999, [](std::uint32_t) { return GetText("TXT_NAME__00003"); },
     [](std::uint32_t) { return GetText("TXT_NAME__10003"); }, NO_TEXT},
    {CSDEF::ITEM::CATE::UNIVERSAL_GLORY, 999,
     [](std::uint32_t id) { return gloryText(id, {"TXT_NAME__00010", "TXT_NAME__00011", "TXT_NAME__00012"}); },
     [](std::uint32_t id) { return gloryText(id, {"TXT_NAME__10004", "TXT_NAME__10005", "TXT_NAME__10006"}); }, NO_TEXT},
};

// The result points into ITEMS, so nobody has to free it. Null means a kind without a row, which
// both callers check.
const Item* itemOf(const Reward& reward) {
    const auto found = std::ranges::find(ITEMS, CSDEF::ITEM::CATE(reward.id), &Item::cate);
    return found == std::end(ITEMS) ? nullptr : &*found;
}

std::string itemText(const Reward& reward, Text Item::*text) {
    const Item* item = itemOf(reward);
    return item ? (item->*text)(reward.subId) : "";
}

using R = const Reward&;

// Values go by position, in the order of Kind's fields. A row may stop early and keep the
// defaults, as RG does, but a desc without a have needs a nullptr between them, as in CAMP and
// YELL. KindOf takes the first match, so a second row for a category would have no effect.
const Kind KINDS[] = {
    {CATE::EB, 500, 99999, Held::COUNTED, Bulk::YES,
     [](R r) { return GetText(r.otherName ? "TXT_NAME__00007" : "TXT_NAME__00001"); },
     [](R) { return Work::User().Pb(); }},
    {CATE::MONEY, 200, 99999999, Held::COUNTED, Bulk::YES, [](R r) { return withNumber(r, "TXT_NAME__00002"); },
     [](R) { return Work::User().Money(); }},
    {CATE::CARD, 1000, 0, Held::COUNTED, Bulk::YES,
     [](R r) {
         return read(MasterData::Card, r.id, r.otherName ? &MasterCard::CardNickName : &MasterCard::CardFullName);
     },
     [](R r) { return std::uint32_t(ExUserWork::GetTargetCardIdCardNum(Work::User(), r.id)); }},
    {CATE::ITEM, 400, 0, Held::COUNTED, Bulk::YES, [](R r) { return itemText(r, &Item::name); }, itemsOf,
     [](R r) { return itemText(r, &Item::desc); }},
    {CATE::UNIFORM, 800, 1, Held::ONCE, Bulk::YES, nullptr,
     [](R r) { return isAmong(Work::User().UniformIds(), MasterData::Uniform, r.id); }},
    {CATE::EMBLEM, 700, 1, Held::ONCE, Bulk::YES, [](R r) { return read(MasterData::Emblem, r.id, &MasterEmblem::Name); },
     [](R r) { return isAmong(Work::User().EmblemIds(), MasterData::Emblem, r.id); }},
    {CATE::CARD_LOTTERY, 100, 1, Held::ONCE, Bulk::NO,
     [](R r) { return read(MasterData::CardLottery, r.id, &MasterCardLottery::CardLotteryName); }},
    {CATE::STAMP, 600, 1, Held::ONCE, Bulk::YES,
     [](R r) { return read(MasterData::Stamp, r.id, &MasterStamp::StampName); },
     [](R r) { return isAmong(Work::User().StampIds(), MasterData::Stamp, r.id); }},
    {CATE::GACHA_TICKET, 1100, 99999, Held::COUNTED, Bulk::YES, [](R) { return GetText("TXT_NAME__00004"); },
     [](R) { return Work::User().GachaTicket(); }},
    {CATE::STORE_COIN, 300, 99999999, Held::COUNTED, Bulk::YES,
     [](R r) { return read(MasterData::CoinStore, r.id, &MasterCoinStore::StoreCoinName); }, coinsOf},
    {CATE::FORMATION, 900, 1, Held::ONCE, Bulk::YES,
     [](R r) { return read(MasterData::Formation, r.id, &MasterFormation::FormationName); },
     [](R r) { return std::uint32_t(ExUserWork::HasFormation(Work::User(), r.id)); },
     [](R r) { return read(MasterData::Formation, r.id, &MasterFormation::Desc); }},
    {CATE::RG, 1200},
    {CATE::VS, 0, 99, Held::COUNTED, Bulk::YES, nullptr, [](R) { return Work::Mode().Vs().User().Scarf(); }},
    {CATE::RARE_PT, 0, 99999999, Held::COUNTED, Bulk::YES, [](R) { return GetText("TXT_NAME__00009"); },
     [](R) { return Work::User().RarePt(); }},
    {CATE::SCRATCH_CARD, 0, 1, Held::USED, Bulk::UNKNOWN,
     [](R r) { return read(MasterData::ScratchCard, r.id, &MasterScratchCard::Name); }},
    {CATE::KOZUCHI, 0, 1, Held::USED, Bulk::UNKNOWN,
     [](R r) { return read(MasterData::Kozuchi, r.id, &MasterKozuchi::Name); }},
    {CATE::CAMP, 0, 0, Held::UNKNOWN, Bulk::UNKNOWN,
     [](R r) { return read(MasterData::CoinStorePracticeItem, r.id, &MasterCoinStorePracticeItem::Name); }, nullptr,
     [](R r) { return read(MasterData::CoinStorePracticeItem, r.id, &MasterCoinStorePracticeItem::Desc); }},
    {CATE::JD, 0, 0, Held::UNKNOWN, Bulk::UNKNOWN, [](R r) { return withNumber(r, "TXT_JD__00014"); }},
    {CATE::BADGE, 0, 1, Held::ONCE, Bulk::YES, [](R r) { return read(MasterData::Badge, r.id, &MasterBadge::BadgeName); },
     [](R r) { return isAmong(Work::User().BadgeIds(), MasterData::Badge, r.id); }},
    {CATE::YELL, 0, 999, Held::UNKNOWN, Bulk::UNKNOWN, [](R) { return GetText("TXT_NAME__00013"); }, nullptr,
     [](R) { return GetText("TXT_NAME__00009"); }},
};

}    // namespace

const Kind& KindOf(CATE cate) {
    // Static, because a reference to it is returned. Its name, have and desc are null, so callers
    // must check them before a call.
    static constexpr Kind UNKNOWN{CATE::NONE};
    const auto found = std::ranges::find(KINDS, cate, &Kind::cate);
    return found == std::end(KINDS) ? UNKNOWN : *found;
}

std::string ItemObtain(const Reward& item) { return itemText(item, &Item::obtain); }

// A kind without a row gives nullopt, which a caller can tell from a real limit.
std::optional<std::uint32_t> ItemMax(const Reward& item) {
    const Item* kind = itemOf(item);
    return kind ? std::optional(kind->max) : std::nullopt;
}

}    // namespace Qm::ItemUtil
