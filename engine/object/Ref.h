// References to live objects and components. What is not there reads as none; to ask for it is no error.
#pragma once

#include "engine/data/Data.h"

#include <memory>

namespace engine {

extern void (*Log)(std::string_view line);    // to the error output, unless a test or a tool listens

// Whatever can be referred to. Its id is never 0 and never given out again.
class Entity {
public:
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;
    virtual ~Entity() { leave(); }

    std::uint32_t Id() const { return _slots[_slot].id; }

protected:
    Entity();
    void leave();    // from here on all references to it read none

private:
    friend class AnyRef;
    struct Slot { Entity* entity; std::uint32_t id; };
    static std::vector<Slot> _slots;
    std::uint32_t _slot;
};

// A reference that does not know its class. It is two numbers: keep it anywhere, for as long as you like.
class AnyRef : public Live {
public:
    AnyRef() = default;
    explicit AnyRef(Live live) : Live(live) {}
    AnyRef(const Entity* target) { if (target) _slot = target->_slot, _id = target->Id(); }

    Entity* Target() const { const auto& slot = Entity::_slots[_slot]; return slot.id == _id ? slot.entity : nullptr; }
    explicit operator bool() const { return Target(); }
    bool operator==(AnyRef other) const { return Target() == other.Target(); }
};

// For a catch block whose error must not stop others: logs it and where it happened.
void LogError(AnyRef where, std::string_view what);
std::string TakeFirstError();    // that was logged so since the last call: for who watches over a run

// Thrown on the way through a reference that reads none. It ends the hook, handler or routine it happens in, no more.
struct Missing : std::runtime_error {
    explicit Missing(std::string_view type) : runtime_error(std::string(type) + " is missing") {}
};

// A reference to an object, a component, or an interface that components implement.
template <class T>
class Ref : public AnyRef {
public:
    using Type = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : AnyRef(dynamic_cast<const Entity*>(target)) {}
    template <class U> requires std::convertible_to<U*, T*>
    Ref(Ref<U> other) : AnyRef(other) {}

    T* Get() const {
        if constexpr (std::derived_from<T, Entity>) return static_cast<T*>(Target());
        else return dynamic_cast<T*>(Target());
    }
    T& operator*() const { if (T* target = Get()) return *target; throw Missing(NameOf<T>()); }
    T* operator->() const { return &**this; }
    template <class U> Ref<U> As() const { return dynamic_cast<U*>(Target()); }
};

}    // namespace engine
