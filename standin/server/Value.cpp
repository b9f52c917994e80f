#include "standin/server/Value.h"

#include "engine/data/Json.h"

#include <algorithm>

namespace standin {

namespace {

std::string_view takeName(std::string_view& path) {
    const auto name = path.substr(0, path.find('.'));
    path.remove_prefix(std::min(path.size(), name.size() + 1));
    return name;
}

}    // namespace

Value Value::operator[](std::string_view path) const {
    return Value(_tree, _path.empty() ? std::string(path) : _path + "." + std::string(path));
}

const Data* Value::Find() const {
    const Data* found = &_tree;
    for (std::string_view path = _path; found && !path.empty();) {
        const auto* table = std::get_if<Data::Table>(&found->value);
        found = table ? table->Find(takeName(path)) : nullptr;
    }
    return found && found->value.index() != 0 ? found : nullptr;
}

void Value::set(Data value) const {
    Data* place = &_tree;
    for (std::string_view path = _path; !path.empty();) {
        if (!std::holds_alternative<Data::Table>(place->value)) place->value = Data::Table();
        place = &std::get<Data::Table>(place->value)[takeName(path)];
    }
    *place = std::move(value);
}

void Value::Remove() const {
    if (!Find()) return;
    const auto last = _path.rfind('.');
    const Value parent(_tree, last == _path.npos ? "" : _path.substr(0, last));
    Data::Table left = parent.Table();
    left.Erase({std::string_view(_path).substr(last + 1)});
    parent = left;
}

std::int64_t Value::Number() const { return Find() ? Find()->As<std::int64_t>() : 0; }
std::string Value::Text() const { return Find() ? Find()->As<std::string>() : ""; }
bool Value::Flag() const { return Find() && Find()->As<bool>(); }
Data::Table Value::Table() const { return Find() ? Find()->As<Data::Table>() : Data::Table(); }

std::vector<std::uint64_t> Value::Numbers() const {
    std::vector<std::uint64_t> numbers;
    if (Find()) for (auto& item : Find()->As<Data::List>()) numbers.push_back(std::uint64_t(item.As<std::int64_t>()));
    return numbers;
}

Data::Table Changes(const Data::Table& before, const Data::Table& after) {
    Data::Table changes;
    if (before.begin() == after.begin()) return changes;    // copies that nobody changed
    for (auto& [name, value] : before)
        if (!after.Find(name)) changes.push_back({name, Data::Table{{"_isDelete", true}}});
    for (auto& [name, value] : after) {
        const Data* old = before.Find(name);
        const auto* table = std::get_if<Data::Table>(&value.value);
        const auto* oldTable = old ? std::get_if<Data::Table>(&old->value) : nullptr;
        if (!old || !table || !oldTable) {
            if (!old || engine::ToJson(*old) != engine::ToJson(value)) changes.push_back({name, value});
        } else if (auto inner = Changes(*oldTable, *table); !inner.empty()) {
            changes.push_back({name, std::move(inner)});
        }
    }
    return changes;
}

Data::Table Changed(Data::Table before, const Data::Table& changes) {
    for (auto& [name, change] : changes) {
        const auto* inner = std::get_if<Data::Table>(&change.value);
        if (inner && inner->Find("_isDelete")) {
            before.Erase({name});
            continue;
        }
        Data& place = before[name];
        const auto* known = std::get_if<Data::Table>(&place.value);
        place = inner && known ? Data(Changed(*known, *inner)) : change;
    }
    return before;
}

Data::Table Merged(Data::Table first, const Data::Table& second) {
    for (auto& [name, value] : second) {
        Data& place = first[name];
        const auto* inner = std::get_if<Data::Table>(&value.value);
        const auto* known = std::get_if<Data::Table>(&place.value);
        place = inner && known ? Data(Merged(*known, *inner)) : value;
    }
    return first;
}

}    // namespace standin
