#include "client/modes/stadium/StadiumCards.h"

#include "client/cards/list/CardListCommon.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/modes/stadium/Stadium.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Rs2.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(RisingStadium2SpecialCardInfo, _objSpecialIcon, _cvEventCard, _txtCardName, _txtCardGrade, _txtCardLv, _txtLimitBreakCount, _txtEventPower)
STORED(RisingStadium2EventCardPopup, _lists, _card, _txtTotalEventPower)

using namespace Qm;

void RisingStadium2SpecialCardInfo::setCardInfo(const WorkData::Common::Rs2::EventDeck::CardWork& card) {
    const auto owned = CardUtil::GetUserCard(card.UserCardId());
    const auto master = MasterData::Card[owned.CardId()];
    _objSpecialIcon->SetActive(card.IsSpecial());
    _cvEventCard->SetCard(card.UserCardId());
    _txtCardName->SetText(master.CardFullName());
    _txtCardGrade->SetText(std::to_string(master.CardGrade()));
    _txtCardLv->SetText(Format("Lv.{0}", owned.Level()));
    _txtLimitBreakCount->SetText(Format("/{0}", CardUtil::GetLevelMax(owned.CardId(), owned.LbCnt())));
    _txtEventPower->SetText(std::to_string(card.Param()));
    const auto touch = Owner()->Get<TouchEx>();
    touch->NotifyTarget = Owner();
    touch->Longtouch().Enable = true;
}

void RisingStadium2EventCardPopup::Setup() {
    const auto deck = Stadium::Now().Mode().Deck();
    for (auto& row : std::exchange(_made, {})) Destroy(row);
    _txtTotalEventPower->SetText(std::to_string(Stadium::Now().getTotalEventPower()));
    for (std::size_t i = 0; const auto& cards : {deck.MainCards(), deck.SubCards()}) {
        const auto list = _lists[i++];
        for (const auto card : cards) {
            const auto row = _made.emplace_back(Spawn(*_card->Owner(), list->Content()));
            row->SetActive(true);
            const auto info = row->Get<RisingStadium2SpecialCardInfo>();
            info->setCardInfo(card);
            info->LongTouched.Add({this, [this, id = card.UserCardId()] { Start(showCard(id)); }});
        }
        list->SetNormalizedPosition({0, 1});
    }
}

Routine RisingStadium2EventCardPopup::Show() {
    open();
    co_await closing();
}

Routine RisingStadium2EventCardPopup::showCard(std::uint64_t userCardId) {
    const auto mode = co_await CardListCommon::ShowCardToEdit(userCardId);
    if (mode == CardListCommon::Mode::None) co_return;
    CardListCommon::SetSelectCardMode(userCardId, mode);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kCardListTop);
}
