// What the cards of a team bring into a match: their own values, what their places and team skills add, and how they play.
#pragma once

#include "client/deck/LocalCardData.h"
#include "client/match/setup/StartInfo.h"

namespace MatchDataManager {

struct CardParam {
    std::array<std::uint32_t, 7> paramArr{}, paramArrAdd{};    // by CSDEF::CARD::PARAM
    std::array<std::uint8_t, 38> paramArrEx{};                 // by CSDEF::CARD::EX_PARAM
};
std::vector<CardParam> GetCardParam(std::uint32_t npcId);      // by place

std::array<CSDEF::CARD::ROLE_APPROPRIATENESS, 14> GetPosApts(std::uint32_t cardId);

}    // namespace MatchDataManager
