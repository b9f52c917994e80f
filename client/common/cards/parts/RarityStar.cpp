/*
 * Shows a card's rarity as a row of stars copied from a template. The setters store number and
 * kind, and show brings the row in line with them.
 */
#include "client/common/cards/parts/RarityStar.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "engine/ui/Image.h"

using Qm::MasterData;

STORED(RarityStar, _starAlign, _content, _template, _basicSpr, _specialSpr)

void RarityStar::OnCreated() {
    _template->Owner()->SetActive(false);
    // LEFT, CENTER and RIGHT give a pivot of 0, 0.5 and 1.
    _content->Place().SetPivot({float(_starAlign) / 2, 0.5f});
    show();
}

void RarityStar::SetCardRarity(std::uint32_t cardId, bool isSpecial) {
    SetDirectRarity(cardId && MasterData::Card.Exists(cardId) ? MasterData::Card[cardId].CardRarityId() : 0, isSpecial);
}

void RarityStar::SetDirectRarity(std::uint32_t rarity, bool isSpecial) {
    if (rarity == _activeNum && isSpecial == _isSpecial) return;
    _activeNum = rarity;
    _isSpecial = isSpecial;
    show();
}

void RarityStar::show() {
    // A rarity of 7 shows five stars, though _activeNum stays 7.
    const std::size_t count = std::min(_activeNum, INIT_STAR_NUM);
    while (_starList.size() < count) _starList.push_back(Spawn(*_template->Owner(), _content)->Get<Image>());
    // Stars are kept once made: going from 5 to 3 switches the last two off, and they are used
    // again later.
    for (std::size_t i = 0; i < _starList.size(); ++i) {
        _starList[i]->SetSprite(_isSpecial ? _specialSpr : _basicSpr);
        _starList[i]->Owner()->SetActive(i < count);
    }
}
