#pragma once

#include "engine/object/Component.h"

namespace engine {

class Toggle;

// Of its toggles at most one is on. When another is chosen, the others tell that they are off before it tells that it's on.
class ToggleGroup : public Component {
    COMPONENT(ToggleGroup, Component)

    bool _noneAllowed = false;

public:
    bool AllowsNone() const { return _noneAllowed; }
    void SetAllowsNone(bool on) { _noneAllowed = on; }     // a tap on the one that is on switches it off
    Ref<Toggle> FirstOn() const;
    bool AnyOn() const { return bool(FirstOn()); }
    void SetAllOff();                              // even if none is not allowed

private:
    friend class Toggle;

    void join(Ref<Toggle> toggle);
    void leave(Ref<Toggle> toggle);
    void switchOffOthers(Ref<Toggle> chosen);

    std::vector<Ref<Toggle>> _members;
};

}    // namespace engine
