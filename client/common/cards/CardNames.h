// Texts about a card, and the disguise of cards that players must not see yet.
#pragma once

#include "client/Client.h"

#include <string>

namespace Qm::CardUtil {

std::string GetClubNameText(std::uint32_t cardId);             // empty if the card has no club
std::string GetSeasonAndSeriesText(std::uint32_t cardId);

// Without isDone all cards are shown as they are. In disguise a card has the id 0 and a made-up name, always the same one.
std::uint32_t DisguiseCardId(std::uint32_t cardId, bool isDone);
std::string DisguiseCardNickName(std::uint32_t cardId, bool isDone);
std::string DisguiseCardFullName(std::uint32_t cardId, bool isDone);
std::string DisguiseCardUniformName(std::uint32_t cardId, bool isDone);
std::string makeDisguiseCardName(std::uint32_t cardId);

}    // namespace Qm::CardUtil
