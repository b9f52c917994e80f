/*
 * Fills the parts of one featured card from its master row: name plate, positions, status and the
 * large picture. Texts and colours need no wait, while the pictures are loaded one after another
 * by routines. GachaMenuPickupCard::Setup() ends after the last load, and the renderer waits for
 * that before it turns its camera on.
 */
#include "client/gacha/menu/GachaMenuPickupCard.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/CardRole.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/ExMasterCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Match.h"
#include "engine/text/Characters.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::CARD::ROLE4;

STORED(GachaMenuPickupNameplate, _bg, _emblem, _team, _name)
STORED(GachaMenuPickupFormation, _CF, _ST, _LWG, _RWG, _OMF, _CMF, _LMF, _RMF, _DMF, _CB, _LSB, _RSB, _GK)
STORED(GachaMenuPickupStatus, _grade, _totalStatus, _skill1Name, _skill2Name, _skill1Ranks, _skill2Ranks)
STORED(GachaMenuPickupCard, _card, _namePlate, _formation, _status)

namespace {

// Long names are squeezed into the same room.
void setFitted(Ref<Text> text, const std::string& name) {
    constexpr std::size_t LimitLength = 10;
    constexpr float ResizeWidthRate = 0.8f;
    auto& place = text->Place();
    // Size times scale is the room as it is seen, so a text that is used again doesn't shrink
    // further with each name. In a room of 400, a name of 11 characters gets a width of 500 at
    // scale 0.8, which is 400 again; one of 10 keeps scale 1.
    const float width = place.Size().x * place.Scale().x, scale = CountCharacters(name) > LimitLength ? ResizeWidthRate : 1;
    place.SetWidth(width / scale);
    place.SetScale({scale, 1, 1});
    text->SetText(name);
}

}    // namespace

Routine GachaMenuPickupNameplate::Setup(std::uint32_t cardMasterId) {
    const auto card = MasterData::Card[cardMasterId];
    _team->SetText(MasterData::LeagueTeam[card.ClubId()].TeamName());
    setFitted(_name, card.CardFullName());
    ShowSprite(_bg, co_await TextureLoader::PickupAgent::Load(TextureLoader::PickupAgent::PartsType::NAME_PLATE, card.ClubId()));
    ShowSprite(_emblem, co_await TextureLoader::EmblemAgent::Load(card.ClubId(), false));
}

void GachaMenuPickupFormation::Setup(const MasterCard& card) {
    using enum ROLE4;
    // The role is that of the position, not of the card; together with the card's aptitude there
    // it picks the colour.
    const struct { Ref<Image> light; ROLE4 role; CSDEF::CARD::ROLE_APPROPRIATENESS aptitude; } POSITIONS[] = {
        {_CF, FW, card.PosAptCf()},   {_ST, FW, card.PosAptSt()},   {_LWG, FW, card.PosAptLwg()}, {_RWG, FW, card.PosAptRwg()}, {_OMF, MF, card.PosAptOmf()},
        {_CMF, MF, card.PosAptCmf()}, {_LMF, MF, card.PosAptLmf()}, {_RMF, MF, card.PosAptRmf()}, {_DMF, MF, card.PosAptDmf()}, {_CB, DF, card.PosAptCb()},
        {_LSB, DF, card.PosAptLsb()}, {_RSB, DF, card.PosAptRsb()}, {_GK, GK, card.PosAptGk()}};
    for (auto& [light, role, aptitude] : POSITIONS) light->SetColor(CardUtil::GetBaseColor(role, aptitude, false));
}

void GachaMenuPickupStatus::Setup(const MasterCard& card) {
    _grade->SetText(std::to_string(card.CardGrade()));
    _totalStatus->SetText(std::to_string(ExMasterCard::GetTotalParamLbMax(card)));
    SetSkillData(_skill1Ranks, _skill1Name, ExMasterCard::GetSpSkill(card, 0));
    SetSkillData(_skill2Ranks, _skill2Name, ExMasterCard::GetSpSkill(card, 1));
}

void GachaMenuPickupStatus::SetSkillData(const std::vector<Ref<Image>>& ranks, Ref<Text> name, const std::optional<MasterCardSpSkill>& skill) {
    // The rank serves as an index into the marks. With no skill it is 0, so mark 0 is on, if there
    // is one, beside an empty name; a rank past the end leaves every mark off.
    const std::size_t rank = skill ? std::size_t(skill->SpSkillRank()) : 0;
    for (std::size_t i = 0; i < ranks.size(); ++i)
        if (ranks[i]) ranks[i]->Owner()->SetActive(i == rank);
    setFitted(name, skill ? skill->SpSkillName() : "");
}

Routine GachaMenuPickupCard::Setup(std::uint32_t cardMasterId) {
    const auto card = MasterData::Card[cardMasterId];
    _formation->Setup(card);
    _status->Setup(card);
    // Awaited in turn: the plate's two pictures first, then the card's own.
    co_await _namePlate->Setup(cardMasterId);
    ShowSprite(_card, co_await TextureLoader::CardAgent::Load(cardMasterId, CSDEF::CARD::SIZE::LARGE));
}
