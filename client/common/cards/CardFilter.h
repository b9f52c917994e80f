// Which cards a list shows, and in what order.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "engine/text/DateTime.h"

#include <map>
#include <vector>

namespace Constants::Card {

constexpr std::uint32_t MaxParam = 2500;

ENUM(FILTER, NONE, RARITY, POSITION, TYPE, CARD, LEAGUE, GRADE, OVERSEA, CLUB, SEASON, SAME_CARD)
using DT_FILTER = FILTER;    // the last three are the directory's

ENUM(FILTER_CARD, NONE, NORMAL, GLORY)

ENUM(SORT, NONE, GET, RARITY, GRADE, STASUB, LEVEL, TOTAL, OFFENCE, DEFENCE, POWER, TECHNIQUE, SPEED, STAMINA, POSITION,
     SPSKILL, TEAMSKILL, TYPE, LBCNT, LBPOSSIBLE, SERIES, TEAM, BORN, FAVORITE, DISPOSABLE, CARDPLAYERID, KNACKADDCNT,
     CARDNUMBER)

ENUM(ORDER, ASC = 1, DESC)

}    // namespace Constants::Card

namespace Qm::CardUtil {

// Groups of cards that events name: see client/master/CardFilters.h.
bool IsCorrespondingFilterTarget(std::uint32_t cardId, std::uint32_t filterGroupId);
bool IsCorrespondingFiltersTarget(std::uint32_t cardId, const std::vector<std::uint32_t>& filterGroupIds);    // one is enough
std::uint32_t GetSpLeagueFilterGroupId();                                  // of the special league; 0 if there is none
std::vector<std::uint32_t> GetSpecialCardFilterGroupId(DateTime target);   // of cards that are special at that time

// What the player has chosen, as numbers; a card has to pass each of them. No choice lets all pass.
using CardFilters = std::map<Constants::Card::FILTER, std::vector<int>>;
bool IsCorrespondFilterMaster(std::uint32_t cardId, const CardFilters& filters);
bool PassesFilters(std::uint32_t cardId, const CardFilters& filters);      // GRADE and OVERSEA too, which the other doesn't ask

// Compares with that of other cards. Parameters are the highest that the card can reach.
std::int64_t GetSortParamMaster(std::uint32_t cardId, Constants::Card::SORT sort, CSDEF::CARD::SPSKILL slot = {});

}    // namespace Qm::CardUtil
