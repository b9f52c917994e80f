#pragma once

#include "engine/ui/Layout.h"

namespace engine {

// Says how large its object wants to be, in place of what its widgets say. A negative value says nothing.
class LayoutElement : public Component {
    COMPONENT(LayoutElement, Component)

    Vec2 _least{-1, -1}, _preferred{-1, -1}, _share{-1, -1};
    bool _ignored = false;

public:
    float MinWidth() const { return _least.x; }
    void SetMinWidth(float units) { set(_least.x, units); }
    float MinHeight() const { return _least.y; }
    void SetMinHeight(float units) { set(_least.y, units); }
    float PreferredWidth() const { return _preferred.x; }
    void SetPreferredWidth(float units) { set(_preferred.x, units); }
    float PreferredHeight() const { return _preferred.y; }
    void SetPreferredHeight(float units) { set(_preferred.y, units); }
    Vec2 Share() const { return _share; }
    void SetShare(Vec2 share);                     // of the room that is left, along each axis
    bool IsIgnored() const { return _ignored; }
    void SetIgnored(bool on);                      // groups don't move or count this object

    Wanted Over(Wanted others, Axis axis) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void set(float& field, float value);
};

}    // namespace engine
