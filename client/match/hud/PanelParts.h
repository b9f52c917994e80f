// Small behaviours that the layouts of the display put on their objects.
#pragma once

#include "client/Client.h"

namespace engine {
class Animator;
class Button;
class Image;
class Text;
}

namespace match::panel {

// Stands where its anchor stands, wherever that moves.
class MatchPanelAnchorSyncComponent : public Component {
    COMPONENT(MatchPanelAnchorSyncComponent, Component)

    Ref<Object> Anchor;

    void OnLateUpdate() override;
};

// The same, but only from left to right.
class MatchPanelHorizontalAnchorSyncComponent : public Component {
    COMPONENT(MatchPanelHorizontalAnchorSyncComponent, Component)

    Ref<Object> Anchor;

    void OnLateUpdate() override;
};

// All animators on its object and below run as fast as the match plays.
class MatchPanelAnimatorUpdatorComponent : public Component {
    COMPONENT(MatchPanelAnimatorUpdatorComponent, Component)

    void OnStart() override;
    void setSpeed(float speed);

    std::vector<Ref<Animator>> _animators;
};

// Tells panels that the display was tapped: they find it in MatchPanelMan::IsTapped.
class MatchPanelCanvasComponent : public Component {
    COMPONENT(MatchPanelCanvasComponent, Component)

    void OnClick();
    void OnLateUpdate() override;
};

// A number that counts up and ends at `goal`, after `most` seconds at the latest.
struct CountUp {
    int goal = 0, perSecond = 0;
    float most = 0;
    double since = 0;                                  // of the match's clock

    int Start() const { return std::max(0, goal - int(std::fmin(std::fmax(float(perSecond) * most, 0.F), 1e9F))); }
    int Now() const;
};

class MatchPanelCountUpTextComponent : public Component {
    COMPONENT(MatchPanelCountUpTextComponent, Component)

    Ref<Text> PointText;
    int DeltaPoint = 100;                              // a second
    float MaxTime = 1;

    void OnStart() override;
    void OnLateUpdate() override;
    void Destroy() { engine::Destroy(Owner()); }       // for the end of an animation
    void show(int point);

    CountUp _count;
    int _currentPoint = 0;

public:
    int Point = 0;
    bool IsCounted() const { return _currentPoint >= Point; }
};

// Two pictures, on and off, that a tap exchanges.
class MatchPanelStatefulButtonComponent : public Component {
    COMPONENT(MatchPanelStatefulButtonComponent, Component)

    Ref<engine::Button> Button;
    Ref<Image> OnButtonImage, OffButtonImage;

    void OnStart() override;
    void updateImages();

    bool _value = false;

public:
    bool Value() const { return _value; }
    void SetValue(bool on) { _value = on, updateImages(); }
};

// Goes by itself after some time of play.
class MatchPanelTimeoutComponent : public Component {
    COMPONENT(MatchPanelTimeoutComponent, Component)

    float Timeout = 0;

    void OnStart() override;
    void OnUpdate() override;

    double _startTime = 0;
};

}    // namespace match::panel
