// Covers a panel with a layer that a finger rubs away. Once enough of it is gone it counts as open; the rest stays until
// somebody takes it off.
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

#include <map>

namespace engine { class Image; class Texture; }

namespace UI {

class Scratch : public Component, public PointerDownHandler, public PointerUpHandler, public BeginDragHandler, public DragHandler {
    COMPONENT(Scratch, Component)

public:
    struct OpenTarget {                                // percent of the width or height
        float Min = 0, Max = 100;
        RECORD(Min, Max)
    };

    void OnMask();                                     // all of it is covered again
    void OffMask();
    bool IsOpen() const { return _isOpen; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override { OnDrag(event); }
    void OnDrag(const PointerEvent& event) override;

private:
    float _Radius = 30, _RateOpen = 60;                // of the brush, in pixels; percent of the target that must be gone
    OpenTarget _RateOpenTargetX, _RateOpenTargetY;     // which part of the layer counts
    Ref<Image> _ImageMask;                             // shows the layer, in its first picture if it has one
    std::string _SELabel;

    std::shared_ptr<Texture> _Tex2D;
    std::vector<std::uint8_t> _cover;                  // the alpha of each pixel before it's scratched
    std::vector<bool> _isGone;
    int _goneInTarget = 0;
    bool _isOpen = false;
    std::map<int, Vec2> _before;                       // where each finger was, in pixels of the layer
    int _seId = 0;
    double _rested = 0;                                // seconds
    Vec2 _touch;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDisabled() override { stopSe(); }
    Vec2 toLayer(Vec2 screen) const;
    void stroke(Vec2 to, Vec2 from);
    bool paint(bool gone, Vec2 low, Vec2 high, auto&& covers);
    bool isInTarget(int x, int y) const;
    void playSe();
    void stopSe();
};

}    // namespace UI
