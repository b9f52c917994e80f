// The day's special cards, and those of all other days as soon as they are known. Those that the player owns are lit.
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Cup.h"
#include "client/modes/tm2/Dialogs.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;

namespace tm2 {

// Builds a list with one row for each day that has special cards, and opens a card's details when
// its picture is tapped. Setup gets the cards by day, puts today in front, and spawns a row per
// day as a copy of the one in the layout. Init then fills the row and keeps its ids, which
// OnClickCard needs to turn a tapped slot into a card. The click block found above the row stays
// taken while the details are shown.
class DialogSpecialCardsObj : public Component {
    COMPONENT(DialogSpecialCardsObj, Component)

    Ref<Text> _TxtTitle;
    std::vector<Ref<Image>> _ImgCards;
    std::vector<Ref<Object>> _ObjCardLights;
    Ref<Object> _ObjLight;                                 // it's today
    std::vector<std::uint32_t> _CardIds;

    void OnClickCard(int slot);
    Routine ShowCardDetail(std::uint32_t cardId);

public:
    void Init(std::uint32_t day, std::vector<std::uint32_t> cardIds, bool isToday);
};

class DialogSpecialObj : public DialogBaseObj {
    COMPONENT(DialogSpecialObj, DialogBaseObj)

    Ref<ScrollView> _list;
    Ref<DialogSpecialCardsObj> _CardsDay;
    Ref<Object> _ObjNonData;

    Routine Setup() override;
};

STORED(DialogSpecialCardsObj, _TxtTitle, _ImgCards, _ObjCardLights, _ObjLight)
HANDLERS(DialogSpecialCardsObj, OnClickCard)
STORED(DialogSpecialObj, _list, _CardsDay, _ObjNonData)

// Without cards it shows empty frames.
void DialogSpecialCardsObj::Init(std::uint32_t day, std::vector<std::uint32_t> cardIds, bool isToday) {
    _CardIds = std::move(cardIds);
    _TxtTitle->SetText(Format(TextResources::GetText("TXT_TM__00355"), day));
    _ObjLight->SetActive(isToday);
    const auto isOwned = [](std::uint32_t id) {
        for (const auto card : WorkData::Work::User().Cards())
            if (card.CardId() == id) return true;
        return false;
    };
    // The layout's frames set the number of slots, so ids beyond them aren't shown. With three
    // frames and two ids, the third picture and its light are switched off. Both lists are read
    // with the same slot, so they have to match in length and order.
    for (std::size_t slot = 0; slot < _ImgCards.size(); ++slot) {
        const bool isKnown = slot < _CardIds.size();
        _ImgCards[slot]->Owner()->SetActive(isKnown);
        _ObjCardLights[slot]->SetActive(isKnown && isOwned(_CardIds[slot]));
        if (isKnown) ShowPicture(_ImgCards[slot], TextureLoader::CardAgent::Load(_CardIds[slot], CSDEF::CARD::SIZE::MIDDLE));
    }
}

void DialogSpecialCardsObj::OnClickCard(int slot) {
    // The range comes first, because Accept already plays a sound. A negative slot turns into a
    // huge number and fails here too.
    if (std::size_t(slot) < _CardIds.size() && ClickBlock::Of(*this).Accept()) Start(ShowCardDetail(_CardIds[std::size_t(slot)]));
}

Routine DialogSpecialCardsObj::ShowCardDetail(std::uint32_t cardId) {
    const auto busy = ClickBlock::Of(*this).Take();
    co_await Qm::DialogManager::Instance()->ShowMasterCard(cardId, true, false, {});
}

// Today's come first.
Routine DialogSpecialObj::Setup() {
    const auto cards = DataManager::GetSpecialCardIds();
    const std::uint32_t today = DataManager::GetDispDay();
    const bool isOver = DataManager::GetState() == STATE::END;
    std::vector<std::uint32_t> days;
    for (const auto& [day, ignored] : cards) days.push_back(day);
    // Moves today to the front and keeps the order of the others: 1, 2, 3 with today 3 becomes 3,
    // 1, 2. If today has no cards, nothing moves.
    if (const auto now = std::ranges::find(days, today); now != days.end()) std::rotate(days.begin(), now, now + 1);
    for (const std::uint32_t day : days) {
        const auto row = Spawn(*_CardsDay->Owner(), _list->Content());
        // On day 3, day 4 gets an empty list and so no pictures, unless the cup has ended.
        row->Get<DialogSpecialCardsObj>()->Init(day, isOver || day <= today ? cards.at(day) : std::vector<std::uint32_t>(), day == today);
        row->SetActive(true);
    }
    _ObjNonData->SetActive(days.empty());
    co_return;
}

}    // namespace tm2
