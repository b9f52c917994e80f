/*
 * Works out how a player's card grows: levels from experience, excitement levels, limit breaks,
 * steps of special skills, and the price in cards, items and money. A card leads to its master row
 * by MasterOf(), and that row leads to those of its rarity and levels. Results are written
 * straight into the card through its Value. Whatever can't be done throws Refusal. RemoveCards()
 * checks nothing itself, so CheckMaterials() has to come before it.
 */
#include "standin/server/CardGrowth.h"

#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Item.h"
#include "standin/server/Decks.h"
#include "standin/server/Tables.h"

#include <algorithm>

namespace standin {

namespace {

// A series without rows of its own has those of its rarity, which stand under series 0.
content::Rows findGrowth(const char* table, const content::Rows& master, std::int64_t level) {
    // The card's own series is searched through first, then series 0. Level 0 fits any row, which
    // is what RarityOf() asks for. The row that is returned can still go on to the next one, and
    // AddExp() relies on that.
    for (const double series : {master.Number("card_series_id"), 0.})
        for (auto row = Table(table); row.Next();)
            if (row.Number("card_rarity_id") == master.Number("card_rarity_id") && row.Number("card_series_id") == series &&
                (!level || std::int64_t(row.Number("card_level")) == level))
                return row;
    throw Refusal();
}

bool isInDeck(const Owner& owner, std::uint64_t userCardId) {
    for (auto& [id, ignored] : owner.User["Decks"].Table())
        if (HasCard(owner.User["Decks"][id], userCardId)) return true;
    return false;
}

}    // namespace

Value CardOf(const Owner& owner, std::uint64_t userCardId) {
    const Value card = owner.User["Cards"][userCardId];
    if (!userCardId || !card.Exists()) throw Refusal();
    return card;
}

void CheckMaterials(const Owner& owner, std::vector<std::uint64_t> cards, std::uint64_t baseUserCardId) {
    const auto choosing = std::uint64_t(owner.Notes["KnackChoice.BaseUserCardId"].Number());      // its senses
    // The list is a copy, so it may be sorted. That brings equal ids side by side: 7, 3, 7 becomes
    // 3, 7, 7 and is refused.
    std::ranges::sort(cards);
    if (std::ranges::adjacent_find(cards) != cards.end()) throw Refusal();
    for (const auto id : cards)
        if (CardOf(owner, id)["Locked"].Flag() || id == baseUserCardId || id == choosing || isInDeck(owner, id)) throw Refusal();
}

void RemoveCards(const Owner& owner, const std::vector<std::uint64_t>& cards) {
    for (const auto id : cards) owner.User["Cards"][id].Remove();
}

content::Rows MasterOf(const Value& card) { return FindRow("MasterCard", "id", card["CardId"].Number()); }
content::Rows RarityOf(const content::Rows& master) { return findGrowth("MasterCardRarity", master, 0); }
content::Rows LevelOf(const content::Rows& master, std::int64_t level) { return findGrowth("MasterCardLevel", master, level); }

std::int64_t SeriesGroupOf(const content::Rows& master) {
    const std::int64_t series = Whole(master, "card_series_id");
    for (auto row = Table("MasterCardSeriesGroup"); row.Next();)
        for (int i = 1; i <= 4; ++i)
            if (series && Whole(row, "series_id" + std::to_string(i)) == series) return Whole(row, "id");
    return 0;
}

// Each limit break allows one level more than the rarity does, up to LIMIT_BREAK_MAX.
std::int64_t LevelMax(const Value& card) {
    return std::int64_t(RarityOf(MasterOf(card)).Number("max_card_level")) +
           std::min<std::int64_t>(card["LbCnt"].Number(), CSDEF::CARD::LIMIT_BREAK_MAX);
}

double StrengthOf(const content::Rows& master, const Value& card) {
    const auto rarity = RarityOf(master);
    const double max = rarity.Number("max_card_level"), level = std::max(1., double(card["Level"].Number()));
    // Growth up to the rarity's highest level and growth beyond it are separate shares. With a
    // highest level of 51, level 26 gives grown = 25 / 50 = 0.5 and broken = 0, while level 53
    // gives grown = 1 and broken = 2 / LIMIT_BREAK_MAX. The lower bound of 1 avoids a division by
    // 0.
    const double grown = (std::min(level, max) - 1) / std::max(max - 1, 1.), broken = std::max(level - max, 0.) / CSDEF::CARD::LIMIT_BREAK_MAX;
    double strength = 0;
    for (const std::string param : {"ofe", "tec", "stm", "def", "pow", "spd"}) {
        const double low = master.Number(param + "_min"), high = master.Number(param + "_max");
        strength += low + grown * (high - low) + broken * (master.Number(param + "_lbmax") - high);
    }
    // The rate is in thousandths: 50 makes it 1.05 times as strong.
    return strength * (card["IsKira"].Flag() ? 1 + rarity.Number("kira_param_up_rate") / 1000 : 1);
}

// Slots count from 0, the fields from 1. The level is handed out but not raised, which is left to
// the caller.
SkillStep NextSkillStep(const Value& card, std::int64_t slot) {
    constexpr int SLOTS = 3, TOP = 3;
    if (slot < 0 || slot >= SLOTS) throw Refusal();
    const std::string name = std::to_string(slot + 1);
    const Value level = card["SpSkill" + name + "Lv"];
    if (level.Number() >= TOP) throw Refusal();
    return {level, FindRow("MasterCardSpSkill", "id", std::int64_t(MasterOf(card).Number("sp_skill_" + name + "_id")))};
}

void AddExp(const Value& card, std::int64_t exp) {
    const auto master = MasterOf(card);
    const std::int64_t max = LevelMax(card), wanted = card["Exp"].Number() + exp;
    auto row = LevelOf(master, 1);                 // its levels follow one another
    std::int64_t level = 1, needed = 0;
    // Goes up row by row until the series or rarity changes, the highest level is passed or the
    // experience isn't enough. If levels 2 and 3 take 100 and 300, a total of 250 ends at level 2.
    for (const double series = row.Number("card_series_id"), rarity = row.Number("card_rarity_id"); row.Next();) {
        const auto next = std::int64_t(row.Number("card_level")), takes = std::int64_t(row.Number("req_card_exp"));
        if (row.Number("card_series_id") != series || row.Number("card_rarity_id") != rarity || next > max || takes > wanted) break;
        level = next, needed = takes;
    }
    // At the highest level the surplus is dropped, so a later limit break starts from exactly what
    // that level takes.
    card["Exp"] = level == max ? needed : wanted;
    card["Level"] = level;
}

void AddEpp(const Value& card, std::int64_t points) {
    const double highest = RarityOf(MasterOf(card)).Number("max_card_ep_level");
    // The points come first, as the loop compares the new total. The last row that fits wins, so
    // the table has to be in rising order.
    card["Epp"] += points;
    for (auto row = Table("MasterCardEpLevel"); row.Next();)
        if (row.Number("card_ep_level") <= highest && std::int64_t(row.Number("req_card_epp")) <= card["Epp"].Number()) card["EpLevel"] = std::int64_t(row.Number("card_ep_level"));
}

void BreakLimits(const Value& card, std::int64_t count) {
    card["LbCnt"] = std::min<std::int64_t>(card["LbCnt"].Number() + count, CSDEF::CARD::LIMIT_BREAK_MAX);
}

std::int64_t TrainingPrice(const content::Rows& master, std::int64_t exp, std::int64_t level) {
    // Only full 10,000s count: 25,000 points give 100 + 20, so a base of 500 costs 600 at level 1.
    // Dividing by 100 last keeps the percentage from being cut off.
    return std::int64_t(RarityOf(master).Number("base_training_money")) * level * (100 + 10 * (exp / 10'000)) / 100;
}

std::vector<UsedItem> PayItems(Call& call) {
    const auto ids = call.Params["UseItemIds"].Numbers(), numbers = call.Params["UseItemNums"].Numbers();
    if (ids.size() != numbers.size()) throw Refusal();
    std::vector<UsedItem> used;
    for (std::size_t i = 0; i < ids.size(); ++i) {
        // Refuses a number of 0 as well as one above 10,000, before anything is paid for that
        // entry.
        if (!numbers[i] || numbers[i] > 10'000) throw Refusal();
        Pay(call, {CATE::ITEM, std::uint64_t(CSDEF::ITEM::CATE::CARD_EXP), ids[i], std::int64_t(numbers[i])});
        used.push_back({std::int64_t(numbers[i]), FindRow("MasterItemCardExp", "id", std::int64_t(ids[i]))});
    }
    return used;
}

std::int64_t CampaignBonus(const Owner& owner, std::string_view list) {
    const Value campaigns = owner.Mode["Card"][list];
    std::int64_t bonus = 0;
    for (auto& [key, campaign] : campaigns.Table()) {
        const Value each = campaigns[key];
        // Both ends belong to the campaign. Those that overlap add up: 50 and 20 give 70.
        if (engine::DateTime::Parse(each["StartDt"].Text()) <= owner.Now && owner.Now <= engine::DateTime::Parse(each["EndDt"].Text()))
            bonus += std::int64_t(FindRow("MasterCampaign", "id", each["CampaignId"].Number()).Number("value1"));
    }
    return bonus;
}

}    // namespace standin
