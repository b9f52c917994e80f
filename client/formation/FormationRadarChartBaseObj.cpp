/*
 * Writes a set of parameters and their sum as coloured numbers and hands the same values to the
 * chart, or covers them all.
 */
#include "client/formation/FormationRadarChartBaseObj.h"

#include "client/common/Constants.h"
#include "client/common/cards/parts/RadarChartScript.h"
#include "client/deck/FormationDataManager.h"
#include "client/match/setup/MatchQueries.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using LocalCardData::TotalOf;

STORED(FormationRadarChartBaseObj, _objRadarChart, _values, _txtTextTotal)

namespace {

void show(Ref<Text> text, std::uint32_t now, std::uint32_t before) {
    using namespace Constants::Menu::Common;
    text->SetText(Format("{0}", now));
    // With 120 now and 100 before the number gets the plus colour, with 90 the minus colour, and
    // with 100 it is white.
    text->SetColor(now > before ? DEFAULT_PLUS_VALUE_COLOR : now < before ? DEFAULT_MINUS_VALUE_COLOR : Color{1, 1, 1});
}

}    // namespace

void FormationRadarChartBaseObj::init(const ParamData& params, bool isCard, const std::optional<ParamData>& before) {
    using namespace FormationDataManager;
    // Without earlier values the parameters are compared with themselves, so every number turns
    // out white.
    for (std::size_t kind = 0; kind < params.size(); ++kind) show(_values.at(kind), params[kind], before.value_or(params)[kind]);
    show(_txtTextTotal, TotalOf(params), TotalOf(before.value_or(params)));
    // A single card and a whole team are drawn against different maximums.
    _objRadarChart->setChartData({params.begin(), params.end()}, isCard ? RADAR_CHART_MAX_BASE : TEAM_RADAR_CHART_MAX_BASE);
}

void FormationRadarChartBaseObj::Hide() {
    using MatchDataManager::SECRET;
    for (const auto text : _values) text->SetText(SECRET);
    _txtTextTotal->SetText(SECRET);
    // One zero for each number text, so the shape gives nothing away either.
    _objRadarChart->setChartData(std::vector<std::uint32_t>(_values.size()), FormationDataManager::TEAM_RADAR_CHART_MAX_BASE);
}
