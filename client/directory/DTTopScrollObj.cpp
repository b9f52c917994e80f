/*
 * Builds the page of a club as headings with cells below them, all copied from hidden templates.
 * InitForTop throws the old page away and builds a new one, and UpdateMask afterwards only darkens
 * or opens the cells that are there.
 */
#include "client/directory/DTTopScrollObj.h"

#include "client/deck/DeckCards.h"
#include "client/directory/DTTopElementObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(DTTopElementTabObj, _imgRole, _txtRole, element)
STORED(DTTopScrollObj, _scrollRectEx, elementTab, _none)

void DTTopElementTabObj::SetTag(CSDEF::CARD::ROLE4 role) {
    _txtRole->SetText(role == CSDEF::CARD::ROLE4::NONE ? "" : std::string(NameOf(role)));
    _imgRole->SetColor(FormationDataManager::GetRoleColor(role));
    // The template itself is never seen, so Add() has to switch each copy on.
    element->Owner()->SetActive(false);
}

Ref<DTTopElementObj> DTTopElementTabObj::Add() {
    const auto cell = Spawn(*element->Owner(), element->Owner()->Parent());
    cell->SetActive(true);
    return cell->Get<DTTopElementObj>();
}

void DTTopScrollObj::InitForTop(const DirectoryCards::CardIds& cards, Callback<std::uint32_t, bool> callbackOnClick) {
    for (const auto& tab : std::exchange(_tabs, {})) Destroy(tab);
    _elements.clear();
    elementTab->Owner()->SetActive(false);
    _none->SetActive(cards.empty());
    // Stopped before the jump to the top, or the page might go on scrolling from there.
    _scrollRectEx->StopMovement();
    auto& content = _scrollRectEx->Content()->Place();
    content.SetAnchoredPosition({content.AnchoredPosition().x, 0});

    std::optional<CSDEF::CARD::ROLE4> role;
    for (const auto id : cards) {
        // A heading starts wherever the position changes, so the cards have to come grouped by
        // position, as Best() gives them: GK, DF, GK would make three headings. The empty role
        // differs from every position, so the first card always gets one.
        if (const auto own = Qm::MasterData::Card[id].PosCatId(); role != own) {
            role = own;
            _tabs.push_back(Spawn(*elementTab->Owner(), _scrollRectEx->Content()));
            _tabs.back()->SetActive(true);
            _tabs.back()->Get<DTTopElementTabObj>()->SetTag(own);
        }
        _elements.push_back(_tabs.back()->Get<DTTopElementTabObj>()->Add());
        _elements.back()->Init(id, true, callbackOnClick);
    }
}

void DTTopScrollObj::UpdateMask(const std::set<std::uint32_t>* openPlayers) {
    for (const auto& element : _elements) element->SetMask(openPlayers && !openPlayers->contains(element->CardPlayerId()));
}
