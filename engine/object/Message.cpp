#include "engine/object/Lists.h"
#include "engine/object/Message.h"

namespace engine {

std::vector<Component*> Receivers(Ref<Object> object, bool runningOnly) {
    auto all = object ? Pointers(object->_components) : std::vector<Component*>();
    if (runningOnly) std::erase_if(all, [](Component* component) { return !component->IsRunning(); });
    return all;
}

}    // namespace engine
