/*
 * Collects what the cards of an NPC's team bring into a match: for each place the card's own
 * values, what is added there, and the extra values of its play style. Places count from 1, so
 * place 1 is at index 0 of the result.
 */
#include "client/match/setup/CardParam.h"

#include "client/deck/TeamSkills.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"

namespace MatchDataManager {

using Qm::MasterData;

std::vector<CardParam> GetCardParam(std::uint32_t npcId) {
    const auto formationId = MasterData::Npc[npcId].FormationId();
    const auto cards = LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_NPC, npcId);
    LocalCardData::UserCardIds places;
    for (std::size_t i = 1; i <= MasterData::Npc[npcId].GetPosNpcCardParams().size(); i++) places.push_back(i);

    std::vector<CardParam> params;
    for (const auto place : places) {
        const auto& card = cards.at(place);
        const auto& base = card.NowParamData();
        const auto add = LocalCardData::getPosSkillParamData(place, CSDEF::CARD::ROLE::NONE, places, formationId, 0, {});
        CardParam& param = params.emplace_back();
        // Moved up by one, so index 0 stays 0 and at most six values fit.
        std::ranges::copy(base, param.paramArr.begin() + 1);
        std::ranges::copy(add, param.paramArrAdd.begin() + 1);
        // Kinds that aren't listed stay 0, a kind from 38 on makes at throw, and a value has to
        // fit into 8 bits.
        for (const auto& [kind, value] : MasterData::CardAIParam[card.MasterCardData().PlayStyleId()].GetExParams())
            param.paramArrEx.at(std::size_t(kind)) = std::uint8_t(value);
    }
    return params;
}

std::array<CSDEF::CARD::ROLE_APPROPRIATENESS, 14> GetPosApts(std::uint32_t cardId) {
    std::array<CSDEF::CARD::ROLE_APPROPRIATENESS, 14> apts{};
    // Roles that aren't listed keep the zero value.
    for (const auto& [role, apt] : MasterData::Card[cardId].GetPosApts()) apts.at(std::size_t(role)) = apt;
    return apts;
}

}    // namespace MatchDataManager
