// Six parameters as a radar chart with their numbers and their sum: of a deck, or of a single card.
#pragma once

#include "client/deck/DeckPanels.h"

class RadarChartScript;

class FormationRadarChartBaseObj : public Component {
    COMPONENT(FormationRadarChartBaseObj, Component)

    using ParamData = LocalCardData::ParamData;

    Ref<RadarChartScript> _objRadarChart;
    std::vector<Ref<Text>> _values;                    // from OFFENSE to SPEED
    Ref<Text> _txtTextTotal;

public:
    // With what was there before, the numbers tell by their colours what rose and what fell.
    void init(const ParamData& params, bool isCard, const std::optional<ParamData>& before = {});
    void Hide();                                       // of a team that keeps them secret
};
