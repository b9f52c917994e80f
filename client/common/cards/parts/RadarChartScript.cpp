/*
 * Draws card parameters as a filled polygon around the middle of the rectangle. setChartData
 * scales them to shares of a maximum, and BuildShape turns these into corners.
 */
#include "client/common/cards/parts/RadarChartScript.h"

#include "client/common/cards/CardParams.h"

#include <numbers>

STORED(RadarChartScript, _VerticesCount)

void RadarChartScript::setChartData(const std::vector<std::uint32_t>& params, std::uint32_t targetMax) {
    // There is one value per corner: missing ones stay 0 and surplus ones are dropped. With a
    // maximum of 600, 300 becomes 0.5; a maximum of 0 counts as 1 to avoid dividing by zero.
    _cardParams.assign(std::size_t(std::max(_VerticesCount, 0)), 0);
    for (std::size_t i = 0; i < std::min(params.size(), _cardParams.size()); ++i)
        _cardParams[i] = float(params[i]) / float(std::max(targetMax, 1u));
    MarkShape();
}

void RadarChartScript::setChartData(std::uint64_t userCardId, std::uint32_t targetMax) {
    std::vector<std::uint32_t> params;
    // The map is sorted by PARAM, which gives the corners their order.
    for (auto& [kind, value] : Qm::CardUtil::GetParamsDic(userCardId)) params.push_back(value);
    setChartData(params, targetMax);
}

// Corners stand clockwise, the first one straight up.
void RadarChartScript::BuildShape(Shape& shape) {
    const int corners = _VerticesCount;
    if (corners < 3 || std::ssize(_cardParams) < corners) return;
    const Vec2 size = Place().Size(), middle = (Vec2{0.5f, 0.5f} - Place().Pivot()) * size;
    shape.AddVertex(middle);
    for (int i = 0; i < corners; ++i) {
        // With six corners the first stands at 90 degrees, the second at 30, the third at -30.
        const float angle = std::numbers::pi_v<float> * (0.5f - 2.f * float(i) / float(corners));
        shape.AddVertex(middle + Vec2{std::cos(angle), std::sin(angle)} * (_cardParams[std::size_t(i)] * 0.5f) * size);
        // Vertex 0 is the middle, so corner i is vertex i + 1. The last of six triangles is 0, 6,
        // 1 and closes the ring.
        shape.AddTriangle(0, i + 1, i + 1 == corners ? 1 : i + 2);
    }
}
