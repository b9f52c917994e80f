// The rules by which cards grow and are used up.
#pragma once

#include "standin/server/Purse.h"

namespace standin {

Value CardOf(const Owner& owner, std::uint64_t userCardId);    // one that isn't there is refused

// What is about to be gone. Refused: the base itself, favourites, cards that stand in a deck, one of them twice.
void CheckMaterials(const Owner& owner, std::vector<std::uint64_t> cards, std::uint64_t baseUserCardId = 0);
void RemoveCards(const Owner& owner, const std::vector<std::uint64_t>& cards);

// Rows of tables, for a card of the player.
content::Rows MasterOf(const Value& card);
content::Rows RarityOf(const content::Rows& master);
content::Rows LevelOf(const content::Rows& master, std::int64_t level);
std::int64_t SeriesGroupOf(const content::Rows& master);       // 0: it's in none

std::int64_t LevelMax(const Value& card);
double StrengthOf(const content::Rows& master, const Value& card);     // the sum of its parameters, as the card list has it
void AddExp(const Value& card, std::int64_t exp);              // as much as its highest level allows
void AddEpp(const Value& card, std::int64_t points);           // excitement points, and the level that they lead to
void BreakLimits(const Value& card, std::int64_t count);

// The next step of a special skill. One that is at its top is refused.
struct SkillStep {
    Value level;                                   // add 1 to go it
    content::Rows skill;
};
SkillStep NextSkillStep(const Value& card, std::int64_t slot);

// A new sense, by chance: material of a higher rarity brings better ones. The player has to choose then which senses the card keeps, and
// nothing brings another one before that.
void CheckNoKnackChoice(const Owner& owner);
void OfferKnack(Call& call, std::uint64_t userCardId, std::int64_t rarity, const std::vector<std::int64_t>& passedOn = {});

// What a card pays for experience: a tenth more for each 10,000 points.
std::int64_t TrainingPrice(const content::Rows& master, std::int64_t exp, std::int64_t level = 1);

// The items that the command names in two lists of one length, taken from the player.
struct UsedItem {
    std::int64_t number;
    content::Rows row;                             // of MasterItemCardExp
};
std::vector<UsedItem> PayItems(Call& call);

std::int64_t CampaignBonus(const Owner& owner, std::string_view list);     // in percent, of those that run now

}    // namespace standin
