// A team before kick-off, in figures.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Team.h"

namespace engine { class Image; class Text; }
class FormationRadarChartBaseObj;

namespace MatchScene {

class MatchSceneSyncFormationTeamObj : public Component {
    COMPONENT(MatchSceneSyncFormationTeamObj, Component)

    Ref<Text> _TextTeam;
    Ref<Image> _ImageEmblem;
    Ref<FormationRadarChartBaseObj> _RadarChart;

public:
    void SetUp(CSDEF::TEAM::SIDE side);            // opponents in the tournament keep theirs secret
};

}    // namespace MatchScene
