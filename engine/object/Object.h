#pragma once

#include "engine/object/Component.h"
#include "engine/object/Placement.h"

namespace engine {

struct Copies;

// Objects outside the world, where no hook runs: a template, or something still being built.
using Tree = std::unique_ptr<Object>;

// What an object keeps when it gets another parent: its place in the world, or its values relative to the parent.
enum class Keep { WORLD, LOCAL };

// Which objects a search looks at: active ones, or all.
enum class Among { ACTIVE, ALL };

class Object final : public Entity {
public:
    explicit Object(std::string name) : _name(std::move(name)) { _place._owner = this; }
    ~Object() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string Tag;
    int Layer = 0;                                       // 0 to 31: which cameras draw it
    Placement& Place() { return _place; }
    const Placement& Place() const { return _place; }

    bool IsOn() const { return _on; }                    // its own switch
    bool IsActive() const { return _active; }            // in the world, and all above it switched on too
    void SetActive(bool on);

    Ref<Object> Parent() const;                          // none at the top of a scene
    Ref<Object> Topmost();                               // itself without a parent
    void SetParent(Ref<Object> parent, Keep keep);       // none: to the top of its scene
    std::vector<Ref<Object>> Children() const;
    int SiblingIndex() const;                            // later ones cover earlier ones
    void SetSiblingIndex(int index);
    void SetAsLast() { SetSiblingIndex(1 << 30); }

    Ref<Object> Find(std::string_view path);             // "Canvas/Root", inactive ones too; "" is itself
    Ref<Object> FindBelow(std::string_view name);        // at any depth, nodes before their children, without itself

    Ref<Object> Attach(Tree tree);                       // as the last child; in the world its hooks run now
    Tree Copy() const;                                   // with stored fields, without running state

    template <std::derived_from<Component> T> Ref<T> Add() { return add(std::make_unique<T>()).template As<T>(); }
    Ref<Component> Add(const Class& type);

    // Components by their class or an interface: on this object, here and below, here and above.
    template <class T> Ref<T> Get() const {
        for (auto& component : _components) if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return {};
    }
    template <class T> std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> all;
        for (auto& component : _components) if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        return all;
    }
    template <class T> std::vector<Ref<T>> GetBelow(Among among = Among::ACTIVE) {
        std::vector<Ref<T>> all;
        Visit(among, [&](Object& object) {
            for (auto& component : object._components)
                if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
            return false;
        });
        return all;
    }
    template <class T> Ref<T> GetFirstBelow(Among among = Among::ACTIVE) {
        Ref<T> found;
        Visit(among, [&](Object& object) { return bool(found = object.Get<T>()); });
        return found;
    }
    template <class T> Ref<T> GetAbove() const {
        for (const Object* object = this; object; object = object->_parent.Get())
            if (auto found = object->Get<T>()) return found;
        return {};
    }
    Ref<Component> Get(std::string_view className) const;
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    // This object and all below it, depth first, until the visitor says true. On a template the own switches count.
    bool Visit(Among among, const std::function<bool(Object&)>& visitor);
    // The children themselves, while nobody comes or goes.
    template <class F> void EachChild(F visitor) const { for (auto& child : _children) visitor(*child); }

private:
    friend class Component;
    friend class Placement;
    friend class Scene;
    friend class World;
    friend void Destroy(Ref<Object>);
    friend void Destroy(Ref<Component>);
    friend void DestroyNow(Ref<Object>);
    friend void DestroyNow(Ref<Component>);
    friend std::vector<Component*> Receivers(Ref<Object>, bool);
    friend Ref<Object> FindObject(std::string_view);

    Ref<Component> add(std::unique_ptr<Component> component);
    Tree copyInto(Copies& copies) const;
    void copyFields(Object& to, const Copies& copies) const;
    void refresh();
    void finish();
    void leaveAll();
    void placeChanged();
    void childrenChanged();
    bool isSearched(Among among) const;

    std::string _name;
    Ref<Object> _parent;
    Placement _place;
    bool _on = true, _active = false, _destroyed = false;
    bool _rearranged = false;                            // the world knows already
    bool _holdsRoots = false;                            // the world, or a scene: nobody's parent as seen from outside
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<Tree> _children;
};

// A new object, in the world unless a parent is given.
Ref<Object> NewObject(std::string name, Ref<Object> parent = {});

// A copy of a template, or of a live object, named "...(Clone)".
Ref<Object> Spawn(const Object& original, Ref<Object> parent = {});

template <class T> Ref<T> GetOrAdd(Ref<Object> object) {
    const auto found = object->Get<T>();
    return found ? found : object->Add<T>();
}

// Gone from lists and look-ups at once. Until the end of the frame references still reach it, then its last hooks run.
void Destroy(Ref<Object> object);
void Destroy(Ref<Component> component);

// All of it inside the call: nothing reaches it afterwards.
void DestroyNow(Ref<Object> object);
void DestroyNow(Ref<Component> component);

}    // namespace engine
