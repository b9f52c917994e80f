/*
 * Keeps the tree of objects, in which parents own their children and components, while the way up
 * is only a reference. Changes to the tree lead to refresh(), which carries the active state down
 * and lets components run their hooks, and to childrenChanged(), which hands the layout its work.
 * Hooks may change the tree, so the walks that run them use copied lists. Destroy() only marks a
 * thing and moves it to the world's graves; its last hooks run in finish().
 */
#include "engine/object/Lists.h"
#include "engine/object/Stored.h"
#include "engine/object/World.h"

namespace engine {

Object::~Object() {
    leaveAll();
    for (auto& component : _components) component->endMembers();    // of a template, or begun by a last hook
}

// Nobody finds a tree that is about to go, not even the destructors in it.
void Object::leaveAll() {
    // Stops the repeated walk when the destructors of children come here after the top has taken
    // the whole tree out.
    if (!Id()) return;
    leave();
    for (auto& component : _components) component->leave();
    for (auto& child : _children) child->leaveAll();
}

// What stands right under the holder of the roots is a root, and has no parent for callers
// although _parent is set.
Ref<Object> Object::Parent() const { return _parent && _parent->_holdsRoots ? Ref<Object>() : _parent; }

Ref<Object> Object::Topmost() {
    Object* top = this;
    while (auto* parent = top->Parent().Get()) top = parent;
    return top;
}

std::vector<Ref<Object>> Object::Children() const {
    const auto all = Pointers(_children);
    return {all.begin(), all.end()};
}

Ref<Object> Object::Find(std::string_view path) {
    if (path.empty()) return this;
    // For "Canvas/Shop" the name is "Canvas" and the rest starts at 7, "Shop". After the last name
    // min() leaves an empty rest, which returns the object reached.
    const auto name = path.substr(0, path.find('/'));
    if (name == "..") return _parent ? _parent->Find(path.substr(std::min(path.size(), name.size() + 1))) : _parent;
    const auto child = std::ranges::find(_children, name, [](auto& each) { return std::string_view(each->_name); });
    if (child == _children.end()) return {};
    return (*child)->Find(path.substr(std::min(path.size(), name.size() + 1)));
}

Ref<Object> Object::FindBelow(std::string_view name) {
    // A whole branch comes before the next sibling, so a match deep in the first child wins over
    // the second child itself.
    for (auto& child : _children) {
        if (child->_name == name) return child.get();
        if (auto found = child->FindBelow(name)) return found;
    }
    return {};
}

bool Object::isSearched(Among among) const {
    // Outside the world a template is never active, so there its own switch decides.
    return among == Among::ALL || _active || (_on && !World::Contains(*this));
}

bool Object::Visit(Among among, const std::function<bool(Object&)>& visitor) {
    // An object that is not searched hides everything below it too.
    if (!isSearched(among)) return false;
    if (visitor(*this)) return true;
    return std::ranges::any_of(_children, [&](auto& child) { return child->Visit(among, visitor); });
}

void Object::SetActive(bool on) {
    if (std::exchange(_on, on) != on && _parent) _parent->childrenChanged();    // hidden ones take no space
    refresh();
}

Ref<Object> Object::Attach(Tree tree) {
    Object* child = tree.get();
    child->_parent = this;
    child->_place.forget();
    _children.push_back(std::move(tree));
    childrenChanged();
    // Last, because hooks may run here and must find the child in its place.
    child->refresh();
    return child;
}

void Object::SetParent(Ref<Object> parent, Keep keep) {
    if (!parent) parent = Topmost()->_parent;
    if (_destroyed || !_parent) return;
    // Starts at the new parent itself, so an object can't become its own parent either. Nothing
    // has moved yet, so a throw leaves the tree as it was.
    for (auto* above = parent.Get(); above; above = above->_parent.Get())
        if (above == this) throw std::invalid_argument(_name + " can't stand below itself");

    // Read while the old parents still apply; after the move it would come out differently.
    const Matrix world = _place.World();
    Tree self = TakeOut(_parent->_children, this);
    _parent->childrenChanged();
    _parent = parent;
    parent->_children.push_back(std::move(self));
    parent->childrenChanged();
    _place.forget();
    if (keep == Keep::WORLD) _place.setWorld(world);
    refresh();
    // Components that have not had OnCreated yet are passed over.
    for (Component* component : Pointers(_components))
        if (component->_created) component->run(&Component::OnParentChanged, "OnParentChanged");
}

int Object::SiblingIndex() const {
    if (!_parent) return 0;
    const auto found = std::ranges::find(_parent->_children, this, [](auto& each) { return each.get(); });
    return int(found - _parent->_children.begin());
}

void Object::SetSiblingIndex(int index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    Tree self = TakeOut(siblings, this);
    // The index counts the siblings without this one: in A, B, C, moving A to 1 gives B, A, C, and
    // 5 is held to 2, which puts it last.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), std::move(self));
    _parent->childrenChanged();
}

// The layout of this frame looks at what changed.
void Object::childrenChanged() {
    World::noteChange();
    placeChanged();
}

void Object::placeChanged() {
    // The flag keeps an object that changes several times from being listed again.
    if (_active && !std::exchange(_rearranged, true)) World::current->_rearranged.push_back(this);
}

Ref<Component> Object::Add(const Class& type) { return add(type.Make()); }

Ref<Component> Object::add(std::unique_ptr<Component> component) {
    Component* added = component.get();
    added->_owner = this;
    _components.push_back(std::move(component));
    // Under an active object OnCreated and OnEnabled run here, before the caller gets the
    // component.
    added->refresh();
    return added;
}

// The top of a tree stays as it is: the world is always active, a template never.
void Object::refresh() {
    const bool active = !_destroyed && (_parent ? _on && _parent->_active : _active);
    if (active == _active) return;
    _active = active;
    _place._toldSize = Placement::UNTOLD;
    for (Component* component : Pointers(_components)) component->refresh();
    // A walk of its own, so that no routine is ended here before the object's components have been
    // told.
    if (!active) for (Component* component : Pointers(_components)) component->endRoutines();
    for (Object* child : Pointers(_children)) child->refresh();
}

void Object::finish() {
    // Destroy() has set _destroyed, so an active tree is switched off down to its bottom before
    // the first OnDestroyed.
    refresh();
    for (Component* component : Pointers(_components)) component->finish();
    for (Object* child : Pointers(_children))
        if (child->_parent == this) child->finish();    // a last hook may have moved it to safety
}

Tree Object::Copy() const {
    Copies copies;
    Tree copy = copyInto(copies);    // all of it exists before the first reference is turned
    copyFields(*copy, copies);
    copy->_name += "(Clone)";
    return copy;
}

Tree Object::copyInto(Copies& copies) const {
    Tree copy = std::make_unique<Object>(_name);
    copy->_on = _on;
    copy->Tag = Tag;
    copy->Layer = Layer;
    copy->_place.copyFrom(_place);
    // Maps the Id of each original to its copy, for the references that copyFields() turns.
    copies.of[Id()] = copy.get();
    for (auto& component : _components) {
        // The copy is not active yet, so no hook runs before its switch and fields are set.
        copy->add(component->GetClass().Make())->_on = component->_on;
        copies.of[component->Id()] = copy->_components.back().get();
    }
    for (auto& child : _children) copy->Attach(child->copyInto(copies));
    return copy;
}

void Object::copyFields(Object& to, const Copies& copies) const {
    // Both trees match index by index, as copyInto() keeps the order, and equal classes have their
    // fields at equal offsets.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        const auto* source = reinterpret_cast<const char*>(_components[i].get());
        auto* target = reinterpret_cast<char*>(to._components[i].get());
        for (auto& field : _components[i]->GetClass().Fields())
            field.type->copy(target + field.offset, source + field.offset, copies);
    }
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->copyFields(*to._children[i], copies);
}

Ref<Object> NewObject(std::string name, Ref<Object> parent) {
    return (parent ? parent : World::Top())->Attach(std::make_unique<Object>(std::move(name)));
}

Ref<Object> Spawn(const Object& original, Ref<Object> parent) {
    // The fields are complete before Attach() can make the copy active, so its first hooks find
    // them filled.
    return (parent ? parent : World::Top())->Attach(original.Copy());
}

// ---- The end -------------------------------------------------------------------------------------------------------

void Destroy(Ref<Object> object) {
    // A second call does nothing, nor does one for the top of a tree, which no parent owns.
    if (!object || object->_destroyed || !object->_parent) return;
    object->_destroyed = true;
    object->_parent->childrenChanged();
    World::current->_graves.push_back(TakeOut(object->_parent->_children, object.Get()));
}

void Destroy(Ref<Component> component) {
    if (!component || component->_destroyed) return;
    component->_destroyed = true;
    auto grave = std::make_unique<Object>("Grave");    // a grave holds objects; its owner stays the one it had
    grave->_components.push_back(TakeOut(component->_owner->_components, component.Get()));
    World::current->_graves.push_back(std::move(grave));
}

void DestroyNow(Ref<Object> object) {
    Destroy(object);
    World::current->buryNow(object.Get());
}

void DestroyNow(Ref<Component> component) {
    Destroy(component);
    World::current->buryNow(component.Get());
}

}    // namespace engine
