// Moves a trail around an ellipse, so that it draws a glowing ring.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

class TrailCircle : public Component {
    COMPONENT(TrailCircle, Component)

    Vec3 posCenter;
    float speed = 1;                       // rounds a second
    float a = 100, b = 100;                // half its width and height
    float degDelay = 0;                    // where it begins
    float degGrad = 0;                     // how far it is tilted about the x axis
    bool isReverse = false;

    void OnUpdate() override;
    void setPos();

    float _time = 0;                       // into this round

protected:
    void OnCreated() override;
};

// The same, and says in front of what the trail is drawn.
class TrailCircleEx : public TrailCircle {
    COMPONENT(TrailCircleEx, TrailCircle)

    int OrderInLayer = 0;
    std::string _SortingLayer = "Default";

    void OnCreated() override;

public:
    const std::string& SortingLayer() const { return _SortingLayer; }
    void SetSortingLayer(std::string layer) { _SortingLayer = std::move(layer); }      // before its object is first active
};
