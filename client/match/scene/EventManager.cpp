/*
 * Holds the current hub, made on first use; Reset puts an empty one in its place, so listeners
 * have to add themselves again.
 */
#include "client/match/scene/EventManager.h"

namespace MatchScene {

namespace {

std::shared_ptr<EventManager> hub;

}    // namespace

std::shared_ptr<EventManager> EventManager::GetInstance() {
    if (!hub) Reset();
    return hub;
}

void EventManager::Reset() { hub = std::make_shared<EventManager>(); }

}    // namespace MatchScene
