// How the player stands on a day of the second special league: division, rank, points and results. What would spoil a result that he hasn't
// seen yet is a question mark.
#pragma once

#include "client/modes/league/SpLeague2WorkEx.h"

namespace engine { class Image; }

class LeagueDayFigures : public Component {
    COMPONENT(LeagueDayFigures, Component)

    Ref<Image> _division;
    Ref<Text> _divisionText, _rank, _point, _win, _draw, _lose;
    Ref<Object> _rankUp, _rankStay, _rankDown;

public:
    void Show(menu::league::SpLeague2WorkEx::Day day);
};
