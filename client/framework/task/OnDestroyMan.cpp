/*
 * Keeps one list of components with their callbacks. A kick posts a sweep, which posts the
 * callbacks of the components that are gone and then drops their entries.
 */
#include "client/framework/task/OnDestroyMan.h"

namespace ondestroyman::OnDestroyMan {

namespace {

struct Handler {
    Ref<Component> component;
    std::function<void()> onDestroy;
};
std::vector<Handler> handlers;

void callThoseOfTheGone() {
    for (auto& each : handlers)
        if (!each.component) World::Post(each.onDestroy);    // one that fails doesn't keep the others from it
    std::erase_if(handlers, [](auto& each) { return !each.component; });
}

}    // namespace

void AddOnDestroy(Ref<Component> component, std::function<void()> onDestroy) {
    if (!component || !onDestroy) return;
    SubOnDestroy(component);
    handlers.push_back({component, std::move(onDestroy)});
}

void SubOnDestroy(Ref<Component> component) {
    // Without the check an empty reference could match the entries of gone components and drop
    // callbacks that are still due.
    if (component) std::erase_if(handlers, [&](auto& each) { return each.component == component; });
}

void KickOnDestroy() { World::Post(callThoseOfTheGone); }

}    // namespace ondestroyman::OnDestroyMan
