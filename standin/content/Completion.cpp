#include "standin/content/Completion.h"

#include "engine/object/Stored.h"
#include "standin/content/Classes.h"
#include "standin/content/SharedLayouts.h"

#include <algorithm>
#include <set>

namespace content {

using engine::Data;
using engine::Draft;

namespace {

constexpr int ENTRIES = 3;                     // in a list that may have any number
constexpr int DEEPEST = 4;                     // components in components
constexpr std::string_view OBJECT = "engine::Object";

bool isUpper(char c) { return std::isupper(static_cast<unsigned char>(c)); }

std::string join(const std::string& path, const std::string& name) { return path.empty() ? name : path + "/" + name; }

// "_txtRankPoint" and "OnClickRankPoint" are both "Rank Point".
std::string inWords(std::string_view name) {
    for (std::string_view prefix : {"m_", "_", "m", "txt", "obj", "btn", "img", "tgl", "On", "Click"})
        if (name.size() > prefix.size() && name.starts_with(prefix) && (prefix.back() == '_' || isUpper(name[prefix.size()])))
            name.remove_prefix(prefix.size());
    std::string words;
    for (char c : name) {
        if (words.empty()) c = char(std::toupper(static_cast<unsigned char>(c)));
        else if (isUpper(c) && !isUpper(words.back()) && words.back() != ' ') words += ' ';
        words += c;
    }
    return words;
}

// The first one below that is wanted, parents first, and the way to it. What was made for others is not looked at.
struct Found {
    Draft* layout = nullptr;
    std::string path;
};

Found find(Draft& top, const auto& isWanted, const std::string& path = "") {
    for (auto& child : top.below) {
        if (child.isMade) continue;
        const std::string at = join(path, child.name);
        if (isWanted(child)) return {&child, at};
        if (auto found = find(child, isWanted, at); found.layout) return found;
    }
    return {};
}

Found findNamed(Draft& top, std::string_view name) {
    return top.name == name ? Found{&top, ""} : find(top, [&](auto& each) { return each.name == name; });
}

template <class L>
auto* findPart(L& object, std::string_view type, const Classes& classes) {
    const auto part = std::ranges::find_if(object.parts, [&](auto& each) {
        const auto* found = classes.Find(each.is);
        return found && found->Is(type);
    });
    return part == object.parts.end() ? nullptr : &*part;
}

class Completer {
public:
    Completer(const Classes& classes, const SharedLayouts& shared, const Draft& top) : _classes(classes), _shared(shared) {
        collectWords(top.ToData());
    }

    void Complete(Draft& object) {
        if (object.isDrawn) return;
        _around.push_back(&object);
        const bool isEmpty = object.below.empty();
        for (std::size_t i = 0; i < object.below.size(); ++i) Complete(object.below[i]);
        for (std::size_t i = 0; i < object.parts.size(); ++i)
            if (const auto* type = _classes.Find(object.parts[i].is); type && isGames(type->name)) completePart(object, i, *type);
        for (auto& child : object.below) child.isMade |= isEmpty;
        _around.pop_back();
    }

private:
    static bool isGames(std::string_view type) { return !type.starts_with("engine::"); }

    // All texts in a layout: among them are the names of the handlers that widgets call.
    void collectWords(const Data& data) {
        if (auto* text = std::get_if<std::string>(&data.value)) {
            for (std::size_t at = 0; at < text->size();) {
                const auto end = std::min(text->find_first_of(" ;:", at), text->size());
                _drawn.insert(text->substr(at, end - at));
                at = end + 1;
            }
        } else if (auto* items = std::get_if<Data::List>(&data.value)) {
            for (auto& item : *items) collectWords(item);
        } else if (auto* members = std::get_if<Data::Table>(&data.value)) {
            for (auto& [name, item] : *members) collectWords(item);
        }
    }

    // One component while it is completed: what it lacks becomes rows, which will stand at that path below its object.
    struct Part {
        Draft& object;
        const Classes::Class& type;
        std::string path;
        std::vector<Draft> rows;
        std::set<std::string> called;          // handlers that have a widget among the rows
    };

    void completePart(Draft& object, std::size_t index, const Classes::Class& type) {
        if (type.fields.empty() && type.handlers.empty()) return;
        const auto before = object.below;
        const auto rest = makeRest(object);
        if (!rest) return;
        Part part{object, type, *rest, {}, {}};
        Data::Table missing;
        for (auto& [name, field] : type.fields) {
            const auto isIt = [&name](auto& each) { return engine::IsFieldNamed(name, each.name); };
            if (std::ranges::any_of(object.parts[index].with, isIt)) continue;
            if (auto value = valueFor(part, name, field)) missing[name] = *value;
        }
        for (auto& handler : type.handlers)
            if (!isCalled(part, handler)) addRow(part, handler, "engine::Button");

        if (part.rows.empty()) object.below = before;
        else std::ranges::move(part.rows, std::back_inserter(findAt(object, part.path).below));
        for (auto& [name, value] : missing) object.parts[index].with[name] = value;
    }

    // Where the layout says that the rest goes: a place with nothing in it becomes a list. Of an object in which nothing is
    // drawn, all of it is the rest. Other layouts are left as they are.
    std::optional<std::string> makeRest(Draft& object) const {
        auto rest = find(object, [](auto& each) { return each.isRest; });
        if (!rest.layout && !object.below.empty()) return {};
        if (!rest.layout) rest = {&object.below.emplace_back(), "Rest"};
        if (!rest.layout->parts.empty()) return rest.path;
        const Draft drawn = std::exchange(*rest.layout, _shared.Get("default/List"));
        rest.layout->name = rest.path.substr(rest.path.rfind('/') + 1);
        if (!drawn.place.empty()) rest.layout->place = drawn.place;
        return join(rest.path, find(*rest.layout, [](auto& each) { return each.isRest; }).path);
    }

    static Draft& findAt(Draft& object, std::string_view path) {
        const auto name = path.substr(0, path.find('/'));
        if (name.empty()) return object;
        return findAt(*std::ranges::find(object.below, name, &Draft::name), path.substr(std::min(path.size(), name.size() + 1)));
    }

    // ---- Fields ----------------------------------------------------------------------------------------------------

    // What a field refers to; nothing for fields that hold plain values or assets.
    std::optional<Data> valueFor(Part& part, const std::string& name, const Classes::Type& type) {
        if (!type.reference.empty()) return referTo(part, name, type.reference);
        if (!type.record.empty()) return recordFor(part, name, type.record);
        if (type.list.empty()) return {};
        Data::List all;
        for (int i = 1; i <= (type.count ? type.count : ENTRIES); ++i)
            if (auto value = valueFor(part, name + " " + std::to_string(i), type.list[0])) all.push_back(*value);
        return all.empty() ? std::nullopt : std::optional<Data>(all);
    }

    std::optional<Data> recordFor(Part& part, const std::string& name, const std::string& type) {
        if (!_records.insert(type).second) return {};    // it holds others of its kind
        Data::Table record;
        for (auto& [member, field] : _classes.Record(type))
            if (auto value = valueFor(part, name + " " + member, field)) record[member] = *value;
        _records.erase(type);
        return record.empty() ? std::nullopt : std::optional<Data>(record);
    }

    std::optional<Data> referTo(Part& part, const std::string& name, const std::string& type) {
        // One that is there already: below by its name, or around by its class.
        const auto named = find(part.object, [&](auto& each) { return engine::IsFieldNamed(name, each.name) && has(each, type); });
        if (named.layout) return named.path;
        if (type != OBJECT && isGames(type))
            for (auto around = _around.rbegin(); around != _around.rend(); ++around)
                if (has(**around, type)) return *around == &part.object ? "." : (*around)->name;
        if ((type != OBJECT && !_classes.Find(type)) || _depth == DEEPEST) return {};    // anything might have an interface
        return addRow(part, name, type);
    }

    bool has(const Draft& object, const std::string& type) const { return type == OBJECT || findPart(object, type, _classes); }

    // ---- Rows ------------------------------------------------------------------------------------------------------

    // For a field or a handler. Gives the way to what the row is about.
    std::string addRow(Part& part, const std::string& name, const std::string& type) {
        Draft row = DefaultLayout(name, type, _classes, _shared);
        if (isGames(type)) collectWords(row.ToData());
        const auto value = findNamed(row, name);
        bind(part, *value.layout, name);
        if (isGames(type)) {
            ++_depth;
            Complete(row);
            --_depth;
        }
        row.isMade = true;
        part.rows.push_back(std::move(row));
        return join(join(part.path, part.rows.back().name), value.path);
    }

    // A widget calls the handler of its name: the button "_btnEasy" calls "OnClickEasy".
    void bind(Part& part, Draft& object, const std::string& name) const {
        for (auto& handler : part.type.handlers) {
            if (inWords(handler) != inWords(name) || isCalled(part, handler)) continue;
            for (auto& [widget, event] : {std::pair("engine::Button", "clicked"), {"engine::Toggle", "changed"}, {"engine::Slider", "changed"},
                                          {"engine::Dropdown", "changed"}, {"engine::InputField", "ended"}}) {
                if (!has(object, widget)) continue;
                findPart(object, widget, _classes)->with[event] = handler;
                part.called.insert(handler);
                return;
            }
        }
    }

    bool isCalled(const Part& part, const std::string& handler) const { return _drawn.contains(handler) || part.called.contains(handler); }

    const Classes& _classes;
    const SharedLayouts& _shared;
    std::set<std::string> _drawn;                  // all texts in the layout: what may be a handler that a widget calls
    std::set<std::string> _records;                // being completed
    std::vector<const Draft*> _around;             // the objects being completed, from the outermost one
    int _depth = 0;
};

}    // namespace

Draft DefaultLayout(const std::string& name, const std::string& type, const Classes& classes, const SharedLayouts& shared) {
    const auto pathOf = [](const std::string& base) { return "default/" + base.substr(base.rfind(':') + 1); };
    const auto* known = classes.Find(type);
    std::string drawn = type;
    for (std::size_t i = 0; drawn != "Component" && !shared.Find(pathOf(drawn)); ++i) drawn = known && i < known->bases.size() ? known->bases[i] : "Component";

    Draft layout = shared.Get(pathOf(drawn));
    find(layout, [&](Draft& each) {    // its label, if nobody has written it
        auto* text = each.name == "Label" ? findPart(each, "engine::Text", classes) : nullptr;
        if (!text || text->with.Find("text")) return false;
        text->with["text"] = inWords(name);
        return true;
    });
    auto value = findNamed(layout, "Value").layout;
    if (value) layout.name = name + " Row";
    else value = &layout;
    value->name = name;
    if (type == OBJECT) return layout;
    const auto part = std::ranges::find_if(value->parts, [&](auto& each) { return classes.Find(each.is) && classes.Find(each.is)->name == drawn; });
    if (part != value->parts.end()) part->is = type;
    else value->parts.push_back({type, {}});
    return layout;
}

void Complete(Draft& layout, const Classes& classes, const SharedLayouts& shared) { Completer(classes, shared, layout).Complete(layout); }

}    // namespace content
