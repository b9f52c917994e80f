// The table of a season: all teams by their ranks. The player's own one stands out.
#pragma once

#include "client/common/events/EventPopup.h"

namespace Qm::WorkData::Mode::RoadToGlory { struct CurrentStageWork; struct TeamWork; }

class SeasonTableRow : public Component {
    COMPONENT(SeasonTableRow, Component)

    Ref<Text> _rank, _name, _points, _wins, _draws, _losses, _difference;

public:
    void Setup(const Qm::WorkData::Mode::RoadToGlory::TeamWork& team, const std::string& name, bool hasRank);
};

class SeasonTable : public EventPopup {
    COMPONENT(SeasonTable, EventPopup)

    Ref<Object> _base;                             // as high as its teams need it
    Ref<SeasonTableRow> _team, _ownTeam;

public:
    static std::string Difference(int goals);      // "+3", "0", "-2"

    void Setup(const Qm::WorkData::Mode::RoadToGlory::CurrentStageWork& season, const std::string& ownName);
    void Show();
};
