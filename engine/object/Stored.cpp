/*
 * Finds component classes, their fields and operations, and the targets of stored references by
 * name. Classes and operations enter their tables at start-up; a class lists its fields when first
 * asked. Fill matches stored names to those fields and reads the values in at their offsets, with
 * FindTarget resolving references; Call and Send look operations up and run them. An error in one
 * value or operation is logged and the others go on.
 */
#include "engine/object/Stored.h"

#include "engine/object/Log.h"
#include "engine/object/Message.h"

#include <algorithm>
#include <map>

namespace engine {

namespace {

// "client::Text" gives "Text". Without a colon rfind gives npos, and npos + 1 is 0: the whole
// name.
std::string_view shortName(std::string_view name) { return name.substr(name.rfind(':') + 1); }

// Classes register before main, in any order; a function-local table is there in time.
auto& classes() { static std::multimap<std::string_view, const Class*> byShortName; return byShortName; }
auto& operations() { static std::map<std::pair<const Class*, CalledBy>, std::vector<Operation>> all; return all; }

// Calls the operation of that name. An error is logged and ends only that.
bool callByName(Component& component, CalledBy caller, std::string_view name, const Data& argument) {
    const auto all = component.GetClass().Operations(caller);
    // From the back, where the most derived class stands, so its operation hides one of the same
    // name in a base.
    const auto found = std::find_if(all.rbegin(), all.rend(), [&](auto& each) { return each.name == name; });
    if (found == all.rend()) return false;
    const AtWork atWork(&component, name);
    try { found->call(component, argument); } catch (...) { LogError(&component, name); }
    // True also after an error: it tells that the operation exists.
    return true;
}

}    // namespace

// ---- Classes -------------------------------------------------------------------------------------------------------

Class::Class(std::string_view name, const Class* base, std::unique_ptr<Component> (*make)(), Hooks hooks)
    : _name(name), _base(base), _make(make), _hooks(hooks) {
    for (auto [each, end] = classes().equal_range(shortName(name)); each != end; ++each)
        if (each->second->_name == name) LogAs(Severity::WARNING, "two component classes are named " + std::string(name));
    // Just views of the name are kept, so its text has to outlive the class.
    classes().emplace(shortName(name), this);
}

const Class* Class::Find(std::string_view name) {
    const Class *found = nullptr, *other = nullptr;
    for (auto [each, end] = classes().equal_range(shortName(name)); each != end; ++each) {
        const Class* candidate = each->second;
        if (candidate->_name == name) return candidate;
        // Not decided yet, as a full match may still follow. "Text" with a::Text and b::Text fills
        // both and ends in the error.
        if (candidate->_name.ends_with("::" + std::string(name))) other = std::exchange(found, candidate);
    }
    if (!other) return found;
    throw std::invalid_argument(std::string(name) + " may be " + std::string(other->_name) + " or " +
                                std::string(found->_name));
}

std::vector<const Class*> Class::All() {
    std::vector<const Class*> all;
    for (auto& [name, type] : classes()) all.push_back(type);
    return all;
}

const std::vector<Field>& Class::Fields() const {
    // An instance made just for this lists its fields; the offsets then hold for all of the class.
    if (!_fields) Make()->listFields(_fields.emplace());
    return *_fields;
}

std::vector<Operation> Class::Operations(CalledBy caller) const {
    auto all = _base ? _base->Operations(caller) : std::vector<Operation>();
    const auto& own = operations()[{this, caller}];
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

bool Class::AddOperations(const Class& to, CalledBy caller, std::initializer_list<Operation> all) {
    // Just the address of the class is used, so it need not be constructed yet. A second call for
    // the same class and caller replaces the list.
    operations()[{&to, caller}] = all;
    return true;
}

// ---- Fields --------------------------------------------------------------------------------------------------------

void AddField(std::vector<Field>& all, const Component* owner, std::string_view name, const void* at,
              const FieldType& type) {
    // Counted from the Component part, as Fill adds it to a Component pointer.
    all.push_back({name, &type, static_cast<const char*>(at) - reinterpret_cast<const char*>(owner)});
}

void Reaim(AnyRef& reference, const Copies& copies) {
    const Entity* target = reference.Target();
    const auto copy = target ? copies.of.find(target->Id()) : copies.of.end();
    // What was not copied along, or reads none, keeps its reference.
    if (copy != copies.of.end()) reference = copy->second;
}

namespace {

// By a path from here, or by a name alone: the nearest object of that name, below first, then around.
Object* findNear(Object& from, const std::string& path) {
    if (path.empty() || path == ".") return &from;
    for (Object* around = &from; around; around = around->Parent().Get()) {
        // At each step up: the path, then any depth below, then the object itself.
        if (auto* found = around->Find(path).Get()) return found;
        if (auto* found = around->FindBelow(path).Get()) return found;
        if (around->Name() == path) return around;
    }
    return nullptr;
}

}    // namespace

AnyRef FindTarget(const Data& data, std::string_view className, Object& top) {
    const auto* live = std::get_if<Live>(&data.value);
    // Empty for a live reference too, so the error at the end is for written paths: a live one of
    // the wrong class reads none.
    const std::string path = live ? "" : data.As<std::string>();
    Entity* target = live ? AnyRef(*live).Target() : findNear(top, path);
    AnyRef found;
    if (auto* object = dynamic_cast<Object*>(target)) {
        found = className == NameOf<Object>() ? AnyRef(object) : object->Get(className);
    } else if (const auto* component = dynamic_cast<Component*>(target)) {
        const Class* wanted = Class::Find(className);
        if (wanted && component->GetClass().Is(*wanted)) found = component;
    }
    if (!found && !path.empty()) throw std::invalid_argument("there is no " + std::string(className) + " at " + path);
    return found;
}

bool IsFieldNamed(std::string_view field, std::string_view stored) {
    if (field == stored) return true;
    // Skips one character for true, none for false: just the field's own underscore is dropped,
    // then letter case is ignored.
    const auto name = field.substr(field.starts_with('_'));
    return std::ranges::equal(name, stored, [](char a, char b) { return std::tolower(a) == std::tolower(b); });
}

void Component::Fill(const Data& fields, Object& top) {
    const auto& known = GetClass().Fields();
    for (auto& [name, value] : fields.As<Data::Table>()) {
        try {
            // Goes through its setter, not into memory at an offset as fields do.
            if (name == "enabled") {
                SetEnabled(value.Truth());
                continue;
            }
            // The first match counts, and inherited fields come first.
            const auto field = std::ranges::find_if(known, [&](const Field& each) { return IsFieldNamed(each.name, name); });
            if (field == known.end()) throw std::invalid_argument("stored, but no field");
            field->type->read(reinterpret_cast<char*>(this) + field->offset, value, top);
        } catch (...) {
            LogError(this, name);
        }
    }
}

// ---- What is asked for by name -------------------------------------------------------------------------------------

Ref<Component> Object::Get(std::string_view className) const {
    // An unknown name finds nothing; a short one that fits two classes throws.
    const Class* wanted = Class::Find(className);
    for (auto& component : _components) if (wanted && component->GetClass().Is(*wanted)) return component.get();
    return {};
}

bool Component::Call(std::string_view handler, const Data& argument) {
    return callByName(*this, CalledBy::WIDGETS, handler, argument);
}

void Send(Ref<Object> to, std::string_view message, const Data& argument) {
    // A component without such an operation is passed over.
    for (Component* component : Receivers(to, false)) callByName(*component, CalledBy::CODE, message, argument);
}

}    // namespace engine
