// The three event decks in the order in which they play the matches of a set. Neighbours can be swapped, and a tap on one leads to the
// formation screen. Outside of the match days, and while one of them is locked, they are only to be looked at.
//
//     co_await _deckPopup->Show();                       // until the player has closed it
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/workdata/enums/Rd.h"

namespace engine { class Button; class CanvasGroup; class Image; }
class CardView;
class ImageSelecter;

class RDDeckPlateObj : public Component {
    COMPONENT(RDDeckPlateObj, Component)

    Ref<ImageSelecter> _plateBase;                     // by deck
    Ref<CardView> _cardIcon;                           // the captain
    Ref<Image> _formationIcon;
    Ref<Object> _alertIcon;                            // it has cards that another one has, too

    std::uint32_t _deckId = 0;
    Callback<std::uint32_t> _onClicked;

    void OnPlateButtonClicked() { _onClicked(_deckId); }

public:
    void Setup(std::uint32_t deckId, bool isShared, Callback<std::uint32_t> onClicked);
    std::uint32_t DeckId() const { return _deckId; }
};

class RDDeckSettingPopupObj : public EventPopup {
    COMPONENT(RDDeckSettingPopupObj, EventPopup)

    std::vector<Ref<RDDeckPlateObj>> _deckPlates;      // in the order of their decks
    std::vector<Ref<Object>> _plateRoots;              // the places of the three matches
    Ref<CanvasGroup> _changeButtons;
    Ref<Object> _viewModeRoot, _editModeRoot;
    Ref<Button> _saveButton;

    using Order = std::array<std::uint32_t, CSDEF::RD::MAX_ORDER_NUM>;     // deck ids by match
    Order _initDeckIds{}, _editDeckIds{};
    bool _lockMode = false;
    Counted _busy;

    bool isRefusing() const { return isMoving() || !_busy.IsFree(); }
    bool isDirty() const { return _editDeckIds != _initDeckIds; }
    void readOrder();
    void showOrder();
    Answer<bool> discardConfirmProc();                 // true: the new order may go

    void OnChangeButtonClicked(int id);                // 0: between the first two
    Routine OnSaveButtonClicked();
    Routine OnCloseButtonClicked();
    Routine onDeckPlateClicked(std::uint32_t deckId);

public:
    void Setup();                                      // with the decks as they are now
    Routine Show();
    void OnBackKeyRecieved() override;
};
