// The deck that the event puts together from the player's best cards: those that strike, and those that wait. Special ones count more.
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/common/widgets/buttons/TouchEx.h"

namespace Qm::WorkData::Common::Rs2::EventDeck { struct CardWork; }
namespace engine { class ScrollView; class Text; }
class CardView;

class RisingStadium2SpecialCardInfo : public Component, public TouchEx::ILongTouchMessage {
    COMPONENT(RisingStadium2SpecialCardInfo, Component)

    Ref<Object> _objSpecialIcon;
    Ref<CardView> _cvEventCard;
    Ref<Text> _txtCardName, _txtCardGrade, _txtCardLv, _txtLimitBreakCount, _txtEventPower;

    void OnLongTouched(Ref<Object>) override { LongTouched(); }

public:
    Event<> LongTouched;
    void setCardInfo(const Qm::WorkData::Common::Rs2::EventDeck::CardWork& card);
};

class RisingStadium2EventCardPopup : public EventPopup {
    COMPONENT(RisingStadium2EventCardPopup, EventPopup)

    std::vector<Ref<ScrollView>> _lists;               // of those that strike, and the others
    Ref<RisingStadium2SpecialCardInfo> _card;
    Ref<Text> _txtTotalEventPower;

    std::vector<Ref<Object>> _made;

    Routine showCard(std::uint64_t userCardId);

public:
    void Setup();
    Routine Show();                                    // until the player has closed it
};
