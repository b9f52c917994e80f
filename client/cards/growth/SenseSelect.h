// Which senses a card keeps after it has gained a new one: they are chosen from a list, and fill the places that the card has. The choice
// stays open until the server has taken it, also when the game is left meanwhile.
//
//     _senseSelect->Take();                          // of the last reply
//     if (_senseSelect->IsOpen()) co_await _senseSelect->Choose();
#pragma once

#include "client/cards/growth/SensePlates.h"

namespace Qm::WorkData::Result::Mode::Card { struct DoLimitBreakWork; }

class SenseSelect : public Component, public SenseListItemObj::IEventNotify {
    COMPONENT(SenseSelect, Component)

    Ref<SenseInfoPlate> _senseInfo;
    Ref<SenseListItemObj> _senseListItemBlueprint;
    Ref<Button> _decideButton, _clearButton;
    bool _isKeptAsChosen = false;                  // in the order of their places, not in that of the list

    std::shared_ptr<const Qm::WorkData::Result::Mode::Card::DoLimitBreakWork> _choice;
    std::vector<Ref<SenseListItemObj>> _rows;      // that can be chosen
    Ref<SenseListItemObj> _fixRow;                 // the card's own
    bool _isDecided = false;

    void list();
    void updateButtons();
    Answer<bool> decide();
    void OnDecideButtonClicked();
    void OnClearButtonClicked();
    void OnSensePlateClicked(Ref<SenseListItemObj> row) override;

public:
    void Take();                                   // without anything to choose from there is no choice
    bool IsOpen() const { return bool(_choice); }
    std::uint64_t UserCardId() const;
    std::uint32_t NewSense() const;                // 0: none
    Routine Choose();
};
