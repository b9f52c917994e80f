#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Em.h"

namespace engine { class Button; class Image; class Text; }
class CardView;

void ShowDifficulty(Ref<Text> text, CSDEF::EM::DIFFICULTY difficulty);    // on a chip in bronze, silver or gold

// A room that others have made: its host, and how many are there. Layouts leave out what their mode doesn't have.
class TBnxRoomPlateObj : public Component {
    COMPONENT(TBnxRoomPlateObj, Component)

    Ref<Button> _buttonBase;
    Ref<Object> _lockRoot, _miniSpinner;
    Ref<CardView> _cardView;
    Ref<Image> _hostEmblem, _hostCountry, _rivalEmblem;
    Ref<Text> _hostName, _rivalName, _entryNum, _difficulty;
    std::vector<Ref<Object>> _entryGauge;          // one for each who is there
    std::vector<Ref<Object>> _chanceItems;         // one for each that is used

public:
    struct Room {
        std::string hostName, rivalName;
        std::uint32_t hostCardId = 0, hostEmblemId = 0, hostCountryId = 0, rivalEmblemId = 0, members = 0, items = 0;
        bool isKira = false, isLocked = false;
        CSDEF::EM::DIFFICULTY difficulty{};
    };
    void Setup(const Room& room, Callback<> click);
};
