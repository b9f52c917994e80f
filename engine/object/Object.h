#pragma once

#include "engine/object/Component.h"

namespace engine {

struct Copies;

// Objects outside the world, where no hook runs: a template, or something still being built.
using Tree = std::unique_ptr<Object>;

class Object final : public Entity {
public:
    explicit Object(std::string name) : _name(std::move(name)) {}
    ~Object() override;

    const std::string& Name() const { return _name; }
    Ref<Object> Parent() const { return _parent; }
    std::vector<Ref<Object>> Children() const;
    Ref<Object> Find(std::string_view path);             // "Canvas/Root", inactive ones too; "" is itself

    bool IsActive() const { return _active; }            // in the world, and all above it switched on
    void SetActive(bool on);

    Ref<Object> Attach(Tree tree);                       // as the last child; in the world its hooks run now
    Tree Copy() const;                                   // with stored fields, without running state

    template <std::derived_from<Component> T> Ref<T> Add() { return add(std::make_unique<T>()).template As<T>(); }
    template <class T> Ref<T> Get() const {
        for (auto& component : _components) if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return {};
    }
    Ref<Component> Get(std::string_view className) const;

private:
    friend class World;
    friend void Destroy(Ref<Object>);
    friend void Destroy(Ref<Component>);
    friend std::vector<Component*> Receivers(Ref<Object>, bool);

    Ref<Component> add(std::unique_ptr<Component> component);
    Tree copyInto(Copies& copies) const;
    void copyFields(Object& to, const Copies& copies) const;
    void refresh();
    void finish();
    void leaveAll();

    std::string _name;
    Ref<Object> _parent;
    bool _on = true, _active = false, _destroyed = false;
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<Tree> _children;
};

// Gone from lists and look-ups at once. Until the end of the frame references still reach it, then its last hooks run.
void Destroy(Ref<Object> object);
void Destroy(Ref<Component> component);

}    // namespace engine
