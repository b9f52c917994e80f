#pragma once

#include "engine/object/Object.h"
#include "engine/ui/Wanted.h"

namespace engine {

// Places and sizes what stands below its object, or the object itself: groups and fitters.
class LayoutController : public Component {
    COMPONENT(LayoutController, Component)

public:
    void MarkLayout();                             // what it depends on has changed
    virtual void Arrange(Axis axis) = 0;           // first all widths, then all heights

protected:
    void OnEnabled() override { MarkLayout(); }
    void OnDisabled() override { MarkLayout(); }
    void OnRectChanged() override;
    virtual bool fitsItself() const { return false; }

private:
    friend class Layout;

    Vec2 _arrangedFor{-1, -1};
};

// Once a frame everything that changed is laid out, and OnRectChanged is called where a rectangle got another size, until
// nothing changes any more.
class Layout {
public:
    static void Mark(Ref<Object> object);          // its groups lay it out anew in this frame
    static void Rebuild(Ref<Object> object);       // now, with the groups around it and below
    static void Settle();                          // all that is marked

private:
    static void arrange(Object& object, Axis axis);
    static void findResized(Object& object, std::vector<Ref<Object>>& resized);
};

Wanted WantedSize(const Object& object, Axis axis);

}    // namespace engine
