/*
 * Fills a cell with one card and reports a tap with the card's id and whether it is open. Init
 * shows texts, colours and mask at once and starts loading the picture. Taps are ignored until the
 * picture is there.
 */
#include "client/directory/DTTopElementObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/deck/DeckCards.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/profile/ClubColors.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using Qm::MasterData;
using namespace Qm::TextureLoader;

STORED(DTTopElementObj, icon, _imageCardFrame, mask, _name, _textNumber, _clubColors, _isDirectoryImage)
HANDLERS(DTTopElementObj, OnClick)

void DTTopElementObj::Init(std::uint32_t cardId, bool isOpen, Callback<std::uint32_t, bool> callbackOnClick) {
    _callbackOnClick = std::move(callbackOnClick);
    // The new id is stored whatever the outcome. If the same card is already loaded, only callback
    // and mask change; a load that hasn't ended is started over.
    const bool isSame = std::exchange(_cardId, cardId) == cardId && _isLoadEnd;
    if (!isSame) showCard();
    SetMask(!isOpen);
    if (isSame) return;
    _isLoadEnd = false;
    // Otherwise a late picture of the previous card could land in this cell.
    _loading.Stop();
    Qm::ShowSprite(icon, {});
    _loading = Start(setIcon());
}

std::uint32_t DTTopElementObj::CardPlayerId() const { return _cardId ? MasterData::Card[_cardId].CardPlayerId() : 0; }

namespace {

// The family name above the given one.
std::string inTwoLines(std::string name) {
    constexpr std::string_view DOT = "・";
    // Only the first space becomes a line break. Without one, the break goes in behind the dot,
    // which stays on the upper line.
    if (const auto space = name.find(' '); space != name.npos) name[space] = '\n';
    else if (const auto dot = name.find(DOT); dot != name.npos) name.insert(dot + DOT.size(), "\n");
    return name;
}

}    // namespace

void DTTopElementObj::showCard() {
    const auto card = MasterData::Card[_cardId];
    // Parts that a cell doesn't have are left out. Number 7 is shown as 07.
    if (_name) _name->SetText(inTwoLines(std::string(card.CardFullName())));
    if (_textNumber) _textNumber->SetText(Format("{0:00}", card.CardNumber()));
    if (_imageCardFrame) _imageCardFrame->SetColor(FormationDataManager::GetRoleColor(card.PosCatId()));
    if (_clubColors) _clubColors->Show(card.ClubId());
}

Answer<std::shared_ptr<Sprite>> DTTopElementObj::picture() const {
    // If no picture of the player alone comes back, the card's picture is used.
    if (_isDirectoryImage)
        if (const auto player = co_await PlayerDirectoryAgent::Load(_cardId)) co_return player;
    co_return co_await CardAgent::Load(_cardId, CSDEF::CARD::SIZE::MIDDLE);
}

Routine DTTopElementObj::setIcon() {
    Qm::ShowSprite(icon, co_await picture());
    _isLoadEnd = true;
}

void DTTopElementObj::SetMask(bool isMasked) {
    _isOpen = !isMasked;
    mask->SetActive(isMasked);
}

void DTTopElementObj::OnClick() {
    if (_isLoadEnd) _callbackOnClick(_cardId, _isOpen);
}
