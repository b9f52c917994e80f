/*
 * Reads the description of the component classes from JSON, and holds layouts, records and
 * bindings against it. The constructor fills the tables, and nothing here changes them afterwards.
 * The checks go down from objects to components, fields and values, and report by throwing
 * std::invalid_argument. The outer Check functions catch that and put the line or the name of the
 * object in front.
 */
#include "standin/content/Classes.h"

#include "engine/asset/Draft.h"
#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "engine/object/Stored.h"
#include "standin/content/Rows.h"

#include <algorithm>
#include <sstream>

namespace content {

using engine::Data;

namespace {

// The result refers into the table or to the static empty value, so it is valid for as long as the
// table is.
const Data& member(const Data& table, std::string_view name) {
    static const Data none;
    const Data* found = table.As<Data::Table>().Find(name);
    return found ? *found : none;
}

std::vector<std::string> texts(const Data& list) {
    std::vector<std::string> all;
    engine::Read(all, list);
    return all;
}

// Elements that are not components: Check looks at what is in them, but not at their own
// attributes.
bool isPlain(const std::string& element) { return element == "Object" || element == "Use" || element == "At" || element == "Rest" || element == "Sets"; }

}    // namespace

Classes::Classes(const std::string& description) {
    const Data all = engine::ParseJson(description);
    for (auto& [name, data] : member(all, "records").As<Data::Table>()) _records[name] = readMembers(data);
    _stores = texts(member(all, "stores"));
    for (auto& [name, data] : member(all, "classes").As<Data::Table>()) {
        // Elements of a std::map stay where they are when others are added, so _byShortName can
        // keep pointers to them.
        const Class& added = _all[name] = {name, texts(member(data, "is")), texts(member(data, "handlers")), readMembers(member(data, "fields"))};
        // "Qm::Title" is filed under "Title". Without a colon, rfind gives npos, and adding 1
        // wraps to 0, which takes the whole name.
        _byShortName.emplace(name.substr(name.rfind(':') + 1), &added);
        _handlers.insert(added.handlers.begin(), added.handlers.end());
    }
}

// Calls itself for the items of a list, so lists of lists work. Kinds that it doesn't know are
// passed over.
Classes::Type Classes::readType(const Data& data) {
    Type type;
    for (auto& [kind, value] : data.As<Data::Table>()) {
        if (kind == "value") type.value = value.As<std::string>();
        else if (kind == "names") type.names = value.As<std::string>();
        else if (kind == "reference") type.reference = value.As<std::string>();
        else if (kind == "asset") type.asset = value.As<std::string>();
        else if (kind == "record") type.record = value.As<std::string>();
        else if (kind == "list") type.list.push_back(readType(value));
        else if (kind == "count") type.count = int(value.Whole());
    }
    return type;
}

Classes::Members Classes::readMembers(const Data& data) {
    Members members;
    for (auto& [name, type] : data.As<Data::Table>()) members.emplace_back(name, readType(type));
    return members;
}

// Looks only at the list of this class, not at the bases of its bases, so the description has to
// list all ancestors there.
bool Classes::Class::Is(std::string_view other) const { return name == other || std::ranges::find(bases, other) != bases.end(); }

const Classes::Type* Classes::Class::Field(std::string_view stored) const {
    const auto found = std::ranges::find_if(fields, [&](auto& field) { return engine::IsFieldNamed(field.first, stored); });
    return found == fields.end() ? nullptr : &found->second;
}

const Classes::Class* Classes::Find(std::string_view name) const {
    if (const auto found = _all.find(name); found != _all.end()) return &found->second;
    // Classes with the same last part may be in several namespaces, so the whole given name must
    // match the end after "::". "Title" finds "Qm::Title", but "Other::Title" does not. If several
    // match, the one added first is taken.
    const auto [first, end] = _byShortName.equal_range(name.substr(name.rfind(':') + 1));
    const auto found = std::find_if(first, end, [&](auto& each) { return each.second->name.ends_with("::" + std::string(name)); });
    return found == end ? nullptr : found->second;
}

const std::string& Classes::StoreRecord(std::string_view name) const {
    const auto found = std::ranges::find_if(_stores, [&](auto& each) { return each == name || each.ends_with("::" + std::string(name)); });
    return found != _stores.end() ? *found : throw std::invalid_argument("there is no record " + std::string(name));
}

void Classes::Check(const engine::XmlElement& element) const {
    for (auto& child : element.children) {
        if (isPlain(child.name)) {
            // Outside of the try below, so that an error from further down gets its line only
            // once.
            Check(child);
            continue;
        }
        try {
            checkComponent(child);
        } catch (const std::exception& error) {
            throw std::invalid_argument("line " + std::to_string(child.line) + ": " + error.what());
        }
    }
}

void Classes::checkComponent(const engine::XmlElement& component) const {
    if (!Find(component.name)) throw std::invalid_argument("there is no component " + component.name);
    for (auto& [name, value] : component.attributes) checkField(component.name, name, value);
    // A field may also be written as an element. The empty value means that only its name is
    // checked.
    for (auto& field : component.children) checkField(component.name, field.name, "");
}

void Classes::Check(const engine::Draft& layout) const {
    try {
        for (auto& part : layout.parts)
            for (auto& [name, value] : part.with)
                if (const auto* text = std::get_if<std::string>(&value.value)) checkField(part.is, name, *text);
    } catch (const std::exception& error) {
        throw std::invalid_argument(layout.name + ": " + error.what());
    }
    for (auto& child : layout.below) Check(child);
}

void Classes::checkField(const std::string& component, const std::string& name, const std::string& value) const {
    const Class* type = Find(component);
    const Type* field = type ? type->Field(name) : nullptr;
    if (field) checkValue(*field, value);
    else if (name != "enabled") throw std::invalid_argument(component + " has no " + name);
}

void Classes::checkValue(const Type& type, const std::string& value) const {
    if (value.empty()) return;
    // The enumerator itself isn't needed, so the result is dropped: the call is there for its
    // error.
    if (!type.names.empty()) engine::ReadMember(engine::ReadMembers(type.names), value);
    if (type.value.starts_with("engine::WidgetEvent")) CheckCalls(value);
}

void Classes::CheckRecord(const std::string& type, const Data& fields) const {
    // The lambda gets itself as an argument so that it can call itself for the items of a list.
    // Records go back through CheckRecord, whatever the depth. A member that isn't given is no
    // error, an unknown one is.
    const auto check = [&](auto& check, const Type& type, const Data& value) -> void {
        if (!type.record.empty()) return CheckRecord(type.record, value);
        Data::List room;
        if (!type.list.empty()) for (auto& item : value.Items(room)) check(check, type.list[0], item);
        else if (const auto* text = std::get_if<std::string>(&value.value)) checkValue(type, *text);
    };
    const Members& members = Record(type);
    for (auto& [name, value] : fields.As<Data::Table>()) {
        const auto member = std::ranges::find(members, name, &Members::value_type::first);
        if (member == members.end()) throw std::invalid_argument(type + " has no " + name);
        check(check, member->second, value);
    }
}

void Classes::CheckCalls(const std::string& bindings) const {
    for (auto& binding : Split(bindings, ';')) {
        std::string handler;
        // "OnClickTab 3; Popup:OnClickClose" gives "OnClickTab" and "OnClickClose": what stands
        // before the colon is cut off, and >> skips leading spaces and stops before the argument.
        // It is enough that any class has the handler, not the one that is meant.
        std::istringstream(binding.substr(binding.find(':') + 1)) >> handler;
        if (!_handlers.contains(handler)) throw std::invalid_argument("there is no handler " + handler);
    }
}

}    // namespace content
