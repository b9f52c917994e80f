// The board above the lists of a league: division, rank, results, and what is running. While a result is covered it keeps them secret.
#pragma once

#include "client/modes/league/SectionLeague.h"

namespace engine { class Image; class Text; }
class LeagueFlap;

class LeagueBoard : public Component {
    COMPONENT(LeagueBoard, Component)

    Ref<Image> _imgLeaguePanel;
    Ref<LeagueFlap> _txtRank, _txtWin, _txtDraw, _txtLose;
    Ref<Text> _txtMatchSec;
    Ref<Object> _objUp, _objStay, _objDown;

public:
    void Show(const menu::league::SectionLeague& league, bool isTurned = false);       // turned: one flap after the other
};
