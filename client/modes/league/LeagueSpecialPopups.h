// Windows over the main screen of the second special league: the table of a day, and the divisions.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/workdata/nodes/SpLeague.h"

#include <map>

namespace engine { class ScrollView; }
class LeagueDayFigures;
class LeagueMainRankingInfo;

class LeagueSpecialRankingObj : public WindowPopup {
    COMPONENT(LeagueSpecialRankingObj, WindowPopup)

    Ref<Text> _day;
    Ref<LeagueDayFigures> _figures;
    Ref<ScrollView> _list;
    Ref<LeagueMainRankingInfo> _rankingItem;
    Counted _loading;

    // What has been fetched holds until another section has been played.
    struct Known {
        std::uint32_t section = 0;
        Qm::WorkData::Result::Mode::SpLeague::SpLeague2::GetRankingWork ranking;
    };
    std::map<std::uint32_t, Known> _rankings;      // by day

    void fill(std::uint32_t day);

public:
    Routine Show(std::uint32_t day);
};

// A division in the list of all.
class LeagueSpecialDivisionPopupItem : public Component {
    COMPONENT(LeagueSpecialDivisionPopupItem, Component)

    Ref<Object> _nowIcon;
    Ref<Image> _divisionIcon;
    Ref<Text> _divisionText;

public:
    void Show(CSDEF::SP_LEAGUE::DIV division, const char* nameId, bool isNow);
};

class LeagueSpecialDivisionPopupObj : public WindowPopup {
    COMPONENT(LeagueSpecialDivisionPopupObj, WindowPopup)

    Ref<LeagueSpecialDivisionPopupItem> _item;

public:
    void Show(CSDEF::SP_LEAGUE::DIV division);     // that is marked
};
