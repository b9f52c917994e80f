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
    if (!Id()) return;
    leave();
    for (auto& component : _components) component->leave();
    for (auto& child : _children) child->leaveAll();
}

std::vector<Ref<Object>> Object::Children() const {
    const auto all = Pointers(_children);
    return {all.begin(), all.end()};
}

Ref<Object> Object::Find(std::string_view path) {
    if (path.empty()) return this;
    const auto name = path.substr(0, path.find('/'));
    const auto child = std::ranges::find(_children, name, [](auto& each) { return std::string_view(each->_name); });
    if (child == _children.end()) return {};
    return (*child)->Find(path.substr(std::min(path.size(), name.size() + 1)));
}

void Object::SetActive(bool on) {
    _on = on;
    refresh();
}

Ref<Object> Object::Attach(Tree tree) {
    Object* child = tree.get();
    child->_parent = this;
    _children.push_back(std::move(tree));
    child->refresh();
    return child;
}

Ref<Component> Object::add(std::unique_ptr<Component> component) {
    Component* added = component.get();
    added->_owner = this;
    _components.push_back(std::move(component));
    added->refresh();
    return added;
}

// The top of a tree stays as it is: the world is always active, a template never.
void Object::refresh() {
    const bool active = !_destroyed && (_parent ? _on && _parent->_active : _active);
    if (active == _active) return;
    _active = active;
    for (Component* component : Pointers(_components)) component->refresh();
    if (!active) for (Component* component : Pointers(_components)) component->endRoutines();
    for (Object* child : Pointers(_children)) child->refresh();
}

void Object::finish() {
    refresh();
    for (Component* component : Pointers(_components)) component->finish();
    for (Object* child : Pointers(_children)) child->finish();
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
    copies.of[Id()] = copy.get();
    for (auto& component : _components) {
        copy->add(component->GetClass().Make())->_on = component->_on;
        copies.of[component->Id()] = copy->_components.back().get();
    }
    for (auto& child : _children) copy->Attach(child->copyInto(copies));
    return copy;
}

void Object::copyFields(Object& to, const Copies& copies) const {
    for (std::size_t i = 0; i < _components.size(); ++i) {
        const auto* source = reinterpret_cast<const char*>(_components[i].get());
        auto* target = reinterpret_cast<char*>(to._components[i].get());
        for (auto& field : _components[i]->GetClass().Fields())
            field.type->copy(target + field.offset, source + field.offset, copies);
    }
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->copyFields(*to._children[i], copies);
}

void Destroy(Ref<Object> object) {
    if (!object || object->_destroyed || !object->_parent) return;
    object->_destroyed = true;
    World::current->_graves.push_back(TakeOut(object->_parent->_children, object.Get()));
}

void Destroy(Ref<Component> component) {
    if (!component || component->_destroyed) return;
    component->_destroyed = true;
    auto grave = std::make_unique<Object>("Grave");    // a grave holds objects; its owner stays the one it had
    grave->_components.push_back(TakeOut(component->_owner->_components, component.Get()));
    World::current->_graves.push_back(std::move(grave));
}

}    // namespace engine
