/*
 * Finds the components a message may go to, and wraps messages that are sent later.
 */
#include "engine/object/Message.h"

#include "engine/object/Lists.h"
#include "engine/object/World.h"

namespace engine {

std::vector<Component*> Receivers(Ref<Object> object, bool runningOnly) {
    auto all = object ? Pointers(object->_components) : std::vector<Component*>();
    if (runningOnly) std::erase_if(all, [](Component* component) { return !component->IsRunning(); });
    return all;
}

Callback<> MessageTo(Ref<Object> to, std::string message, Data argument) {
    return {to, [=] { Send(to, message, argument); }};
}

void PostMessage(std::string objectName, std::string message, std::string text) {
    // The name is looked up when the posted work runs, so the calling thread touches no objects.
    World::Post([=] { Send(FindObject(objectName), message, text); });
}

}    // namespace engine
