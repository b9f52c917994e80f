/*
 * Adds a row per call, copied from a template and filled with a card's nickname and the experience
 * gained. Earlier rows stay.
 */
#include "client/common/labels/SimpleMatchGetExpGaugePlayerObj.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "engine/ui/Text.h"

STORED(SimpleMatchGetExpGaugePlayerElementObj, _playerName, _playerExp)
STORED(SimpleMatchGetExpGaugePlayerObj, _element, _content)

void SimpleMatchGetExpGaugePlayerElementObj::SetData(std::uint32_t cardId, std::uint64_t expAdd) {
    _playerName->SetText(Qm::MasterData::Card[cardId].CardNickName());
    _playerExp->SetText(std::to_string(expAdd));
}

void SimpleMatchGetExpGaugePlayerObj::CreateElemet(std::uint32_t cardId, std::uint64_t expAdd) {
    // Without a template or a place for rows, nothing is added.
    if (!_element || !_content) return;
    const auto row = Spawn(*_element, _content);
    // A copy of an inactive template would otherwise stay unseen.
    row->SetActive(true);
    row->Get<SimpleMatchGetExpGaugePlayerElementObj>()->SetData(cardId, expAdd);
}
