#include "standin/content/Classes.h"

#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "engine/object/Stored.h"

#include <algorithm>

namespace content {

using engine::Data;

namespace {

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

bool isPlain(const std::string& element) { return element == "Object" || element == "Use" || element == "At" || element == "Rest"; }

}    // namespace

Classes::Classes(const std::string& description) {
    const Data all = engine::ParseJson(description);
    for (auto& [name, data] : member(all, "records").As<Data::Table>()) _records[name] = readMembers(data);
    for (auto& [name, data] : member(all, "classes").As<Data::Table>()) {
        const Class& added = _all[name] = {name, texts(member(data, "is")), texts(member(data, "handlers")), readMembers(member(data, "fields"))};
        _byShortName.emplace(name.substr(name.rfind(':') + 1), &added);
    }
}

Classes::Type Classes::readType(const Data& data) {
    Type type;
    for (auto& [kind, value] : data.As<Data::Table>()) {
        if (kind == "reference") type.reference = value.As<std::string>();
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

bool Classes::Class::Is(std::string_view other) const { return name == other || std::ranges::find(bases, other) != bases.end(); }

const Classes::Type* Classes::Class::Field(std::string_view stored) const {
    const auto found = std::ranges::find_if(fields, [&](auto& field) { return engine::IsFieldNamed(field.first, stored); });
    return found == fields.end() ? nullptr : &found->second;
}

const Classes::Class* Classes::Find(std::string_view name) const {
    if (const auto found = _all.find(name); found != _all.end()) return &found->second;
    const auto [first, end] = _byShortName.equal_range(name.substr(name.rfind(':') + 1));
    const auto found = std::find_if(first, end, [&](auto& each) { return each.second->name.ends_with("::" + std::string(name)); });
    return found == end ? nullptr : found->second;
}

void Classes::Check(const engine::XmlElement& element) const {
    for (auto& child : element.children) {
        if (isPlain(child.name)) {
            Check(child);
            continue;
        }
        const auto fail = [&](const std::string& what) { throw std::invalid_argument("line " + std::to_string(child.line) + ": " + what); };
        const Class* type = Find(child.name);
        if (!type) fail("there is no component " + child.name);
        const auto check = [&](const std::string& field) {
            if (field != "enabled" && !type->Field(field)) fail(child.name + " has no " + field);
        };
        for (auto& [name, value] : child.attributes) check(name);
        for (auto& field : child.children) check(field.name);
    }
}

}    // namespace content
