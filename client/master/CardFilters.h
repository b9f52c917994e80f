// Groups of cards, by their rarity, grade, age, club and more. Skills, items and events name them.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace Qm {

struct MasterCard;

// Whether one row of the group admits the card. The age is that of today in Japan.
bool IsInFilterGroup(const MasterCard& card, std::uint32_t filterGroupId, DateTime today);

int AgeAt(DateTime day, DateTime birth);    // in completed years

}    // namespace Qm
