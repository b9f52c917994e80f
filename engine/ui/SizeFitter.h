#pragma once

#include "engine/ui/Layout.h"

namespace engine {

ENUM(FitSize, NONE, LEAST, PREFERRED)

// Makes its object as large as its widgets or its group want it to be. Switched off, it leaves the size alone.
class SizeFitter : public LayoutController {
    COMPONENT(SizeFitter, LayoutController)

    FitSize _width = FitSize::NONE, _height = FitSize::NONE;

public:
    FitSize Width() const { return _width; }
    FitSize Height() const { return _height; }
    void SetFit(FitSize width, FitSize height);

    void Arrange(Axis axis) override;

protected:
    bool fitsItself() const override { return true; }
};

}    // namespace engine
