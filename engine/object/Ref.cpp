/*
 * References reach live entities through a table of slots: a slot holds the entity and its id, and
 * is reused once the entity leaves. Ids count up, so an old reference to a reused slot reads none.
 * Errors are logged here too, and the first is kept until someone takes it.
 */
#include "engine/object/Stored.h"

#include "engine/object/Log.h"

#include <cstdio>
#include <mutex>

namespace engine {

namespace {

std::vector<std::uint32_t> freeSlots;
std::uint32_t lastId = 0;
std::mutex errorLock;                           // other threads fail too
std::string firstError;

}    // namespace

void (*Log)(std::string_view) = [](std::string_view line) {
    std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
};

void LogError(AnyRef where, std::string_view what) {
    const auto* component = dynamic_cast<Component*>(where.Target());
    std::string line = component ? std::string(component->GetClass().Name()) + "." : "";
    line.append(what);
    // Thrown again just to learn its type and text.
    if (std::current_exception()) try { line += ": "; throw; } catch (const std::exception& error) { line += error.what(); } catch (...) { line += "unknown"; }
    LogAs(std::current_exception() ? Severity::EXCEPTION : Severity::ERROR, line);
    std::lock_guard hold(errorLock);
    if (firstError.empty()) firstError = line;
}

std::string TakeFirstError() {
    std::lock_guard hold(errorLock);
    return std::exchange(firstError, {});
}

std::vector<Entity::Slot> Entity::_slots(1);    // the first one stays empty: there points none

Entity::Entity() {
    if (freeSlots.empty()) {
        freeSlots.push_back(std::uint32_t(_slots.size()));
        _slots.emplace_back();
    }
    _slot = freeSlots.back();
    freeSlots.pop_back();
    _slots[_slot] = {this, ++lastId};
}

void Entity::leave() {
    // The destructor calls this again after an early leave; slot 0 then holds no entity and ends
    // it here.
    if (_slots[_slot].entity != this) return;
    _slots[_slot] = {};
    freeSlots.push_back(std::exchange(_slot, 0));
}

}    // namespace engine
