// The four kinds of positions, and their colours.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "engine/data/Geometry.h"

namespace Qm::CardUtil {

CSDEF::CARD::ROLE4 TransRoleToRole4(CSDEF::CARD::ROLE role);

// Of a card's frame. It is darker where the card fits less well, and invisible where it doesn't fit at all.
Color GetBaseColor(CSDEF::CARD::ROLE4 role, CSDEF::CARD::ROLE_APPROPRIATENESS aptitude, bool inFormation);

}    // namespace Qm::CardUtil
