// The six parameters of a card as corners of a shape.
#pragma once

#include "client/Client.h"
#include "engine/ui/Graphic.h"

class RadarChartScript : public Graphic {
    COMPONENT(RadarChartScript, Graphic)

    int _VerticesCount = 6;
    std::vector<float> _cardParams;                // 1 reaches the edge of the rectangle

    void BuildShape(Shape& shape) override;

public:
    void setChartData(const std::vector<std::uint32_t>& params, std::uint32_t targetMax);    // from OFFENSE on
    void setChartData(std::uint64_t userCardId, std::uint32_t targetMax);
    const std::vector<float>& getChartData() const { return _cardParams; }
};
