// Players from overseas, of whom a club may field only a few.
#pragma once

#include "client/Client.h"

namespace Qm { struct MasterCard; }

namespace Qm::CardUtil {

// Who has two nationalities counts as the first of these that fits.
enum class GlobalKind { JAPAN, ASIA, OVERSEA };

GlobalKind getGlobalKind(const MasterCard& card);
GlobalKind GetNationalityType(std::uint32_t nationalityId);
bool IsOverSea(std::uint32_t cardId);              // from Asia or elsewhere

std::uint32_t getGlobalLimit(std::uint32_t division);
bool checkGlobalLimit(std::uint32_t overSea, std::uint32_t asia, std::uint32_t division);    // they count alike

}    // namespace Qm::CardUtil
