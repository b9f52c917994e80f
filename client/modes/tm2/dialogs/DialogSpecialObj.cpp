/*
 * Shows the special cards of the current day and a row for each day that has some. Setup picks the
 * blocks by flags, then hands each day's card ids to a DialogSpecialCardsObj, which keeps them and
 * fills its slots. A tap on a slot looks up the kept id and opens that card's details, while the
 * ClickBlock above it is held.
 */
#include "client/modes/tm2/dialogs/DialogSpecialObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Requests.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;

namespace tm2 {

STORED(DialogSpecialCardsObj, _TxtTitle, _ImgCards, _ObjCardLights, _ObjLight)
HANDLERS(DialogSpecialCardsObj, OnClickCard)
STORED(DialogSpecialObj, _Contents, _CardsToday, _CardsDay, _days)

void DialogSpecialCardsObj::Init(std::uint32_t day, std::vector<std::uint32_t> cardIds, bool isToday) {
    _CardIds = std::move(cardIds);
    _TxtTitle->SetText(Format(TextResources::GetText("TXT_TM__00355"), day));
    _ObjLight->SetActive(isToday);
    const auto isOwned = [](std::uint32_t id) {
        for (const auto card : WorkData::Work::User().Cards())
            if (card.CardId() == id) return true;
        return false;
    };
    for (std::size_t slot = 0; slot < _ImgCards.size(); ++slot) {
        const bool isKnown = slot < _CardIds.size();
        _ImgCards[slot]->Owner()->SetActive(isKnown);
        // An empty frame stays only if no cards are told at all. With two ids and three slots, the
        // third frame is hidden; with no ids, all three frames stand there without pictures.
        _ImgCards[slot]->Owner()->Parent()->SetActive(isKnown || _CardIds.empty());
        _ObjCardLights[slot]->SetActive(isKnown && isOwned(_CardIds[slot]));
        if (isKnown) ShowPicture(_ImgCards[slot], TextureLoader::CardAgent::Load(_CardIds[slot], CSDEF::CARD::SIZE::MIDDLE));
    }
}

void DialogSpecialCardsObj::OnClickCard(int slot) {
    // The slot is checked first, so a tap on one without a card makes no sound. A negative slot
    // turns into a huge number and fails as well.
    if (std::size_t(slot) < _CardIds.size() && ClickBlock::Of(*this).Accept()) Start(ShowCardDetail(_CardIds[std::size_t(slot)]));
}

Routine DialogSpecialCardsObj::ShowCardDetail(std::uint32_t cardId) {
    const auto busy = ClickBlock::Of(*this).Take();
    co_await Qm::DialogManager::Instance()->ShowMasterCard(cardId, true, false, {});
}

Routine DialogSpecialObj::Setup() {
    const auto cards = DataManager::GetSpecialCardIds();
    const std::uint32_t today = DataManager::GetDispDay();
    const bool isOver = DataManager::GetState() == STATE::END, hasCards = cards.contains(today);
    const std::uint32_t asked = CacheManager::DispFlagDialogSpecial, day = hasCards ? TYPE_CARD_PRE : TYPE_CARD_ABS;
    // Both halves must match. If it was opened for TYPE_MAIN on a day with cards, a block with 8 +
    // 2 is shown and one with 8 + 1 isn't.
    for (const auto& content : _Contents) content.Obj->SetActive(content.DispFlag & asked && content.DispFlag & day);
    if (hasCards) _CardsToday->Init(today, cards.at(today), true);
    for (const auto& [number, ids] : cards) {
        const auto row = Spawn(*_CardsDay->Owner(), _days);
        // Days to come get an empty list, and so empty frames, until the cup is over.
        row->Get<DialogSpecialCardsObj>()->Init(number, isOver || number <= today ? ids : std::vector<std::uint32_t>(), number == today);
        row->SetActive(true);
    }
    co_return;
}

}    // namespace tm2
