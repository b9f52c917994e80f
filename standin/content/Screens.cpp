/*
 * Turns layouts, scenes and stores into JSON, and adds the assets that they name to a list the
 * caller passes in. Layouts and scenes become Drafts, in which findFor supplies the layouts they
 * use; finish then checks and completes each Draft and searches it for assets. Stores go without
 * Drafts: their records are checked and searched one by one.
 */
#include "standin/content/Screens.h"

#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "engine/object/Stored.h"
#include "standin/content/Completion.h"
#include "standin/content/SourceFile.h"

namespace fs = std::filesystem;

namespace content {

using engine::Data;
using engine::Draft;

namespace {

// The declared type decides what a value is: the name of an asset, a list whose items are searched
// in turn, or a record whose members are matched by name. A value of another form is passed over
// without an error, so the checks have to come before.
void collect(const Data& value, const Classes& classes, const Classes::Type& type, std::vector<NamedAsset>& uses) {
    if (!type.asset.empty()) {
        const auto* name = std::get_if<std::string>(&value.value);
        if (name && !name->empty()) uses.push_back({type.asset, *name});
    } else if (!type.list.empty()) {
        Data::List room;
        for (auto& item : value.Items(room)) collect(item, classes, type.list[0], uses);
    } else if (const auto* members = std::get_if<Data::Table>(&value.value); members && !type.record.empty()) {
        for (auto& [name, item] : *members)
            for (auto& [member, field] : classes.Record(type.record))
                if (engine::IsFieldNamed(member, name)) collect(item, classes, field, uses);
    }
}

void collect(const Draft& layout, const Classes& classes, std::vector<NamedAsset>& uses) {
    for (auto& part : layout.parts)
        if (const auto* type = classes.Find(part.is))
            for (auto& [name, value] : part.with)
                if (const auto* field = type->Field(name)) collect(value, classes, *field, uses);
    for (auto& child : layout.below) collect(child, classes, uses);
}

Draft finish(const Workshop& workshop, Draft layout, std::vector<NamedAsset>& uses) {
    // The order matters: collect has to see the layout as Complete leaves it, or assets named by
    // what was filled in would be absent from uses.
    workshop.classes.Check(layout);
    Complete(layout, workshop.classes, workshop.layouts);
    collect(layout, workshop.classes, uses);
    return layout;
}

// Layouts beside a file come before shared ones.
Draft findFor(const Workshop& workshop, const fs::path& user, const std::string& name) {
    // A use of "Button" in ui/Menu.layout.xml tries ui/Button.layout.xml first. While that one is
    // read it is the user itself, so the names in it are looked up beside it.
    const fs::path file = user.parent_path() / (name + ".layout.xml");
    if (!fs::exists(file)) return workshop.layouts.Get(name);
    return InFile(file, [&] {
        return engine::ReadLayout(engine::ParseXml(ReadSource(file)), [&](auto& used) { return findFor(workshop, file, used); });
    });
}

engine::XmlElement parse(const Workshop& workshop, const fs::path& file) {
    auto xml = engine::ParseXml(ReadSource(file));
    workshop.classes.Check(xml);
    return xml;
}

}    // namespace

std::string MakeStore(const Workshop& workshop, const engine::XmlElement& store, std::vector<NamedAsset>& uses) {
    const Classes& classes = workshop.classes;
    Data::Table records;
    for (auto& element : store.children) {
        try {
            const std::string& type = classes.StoreRecord(element.name);
            const std::string* id = element.Attribute("id");
            if (!id || records.Find(*id)) throw std::invalid_argument(id ? "there is another " + *id : element.name + " needs its id");
            Data::Table fields = engine::ReadFields(element);
            // The id is the key of the record and not one of its members, so it has to go before
            // the members are checked.
            fields.Erase({"id"});
            classes.CheckRecord(type, fields);
            collect(fields, classes, {.record = type}, uses);
            records.push_back({*id, Data::Table{{"is", type}, {"with", fields}}});
        } catch (const std::exception& error) {
            throw std::invalid_argument("line " + std::to_string(element.line) + ": " + error.what());
        }
    }
    return engine::ToJson(records);
}

std::string MakeLayout(const Workshop& workshop, const fs::path& file, std::vector<NamedAsset>& uses) {
    return MakeLayoutOf(workshop, file, parse(workshop, file), uses);
}

std::string MakeLayoutOf(const Workshop& workshop, const fs::path& file, const engine::XmlElement& element, std::vector<NamedAsset>& uses) {
    // The file isn't read here; it just says in which folder to look first for the layouts that
    // the element uses.
    const auto find = [&](auto& name) { return findFor(workshop, file, name); };
    return engine::ToJson(finish(workshop, engine::ReadLayout(element, find), uses).ToData());
}

// All that stands in the outermost element is at the top of the scene.
std::string MakeScene(const Workshop& workshop, const fs::path& file, std::vector<NamedAsset>& uses) {
    const auto find = [&](auto& name) { return findFor(workshop, file, name); };
    const auto xml = parse(workshop, file);
    Data::List tops;
    for (auto& element : xml.children) {
        Draft top = engine::ReadLayout(element, find);
        // The presence of the attribute counts, not its value, and a top that is drawn already
        // stays so.
        top.isDrawn |= xml.Attribute("drawn") != nullptr;
        tops.push_back(finish(workshop, std::move(top), uses).ToData());
    }
    return engine::ToJson(tops);
}

std::string MakeDefaultLayout(const Workshop& workshop, const std::string& name, const std::string& type, std::vector<NamedAsset>& uses) {
    return engine::ToJson(finish(workshop, DefaultLayout(name, type, workshop.classes, workshop.layouts), uses).ToData());
}

std::string MakeDefaultScene(const Workshop& workshop, const std::string& name, const std::string& type, std::vector<NamedAsset>& uses) {
    // A copy, so the shared layout stays as it is. The part joins before finish, so that it is
    // checked, completed and searched like those from a file.
    Draft top = workshop.layouts.Get("default/Screen");
    top.name = name;
    top.parts.push_back({type, {}});
    return engine::ToJson(Data::List{finish(workshop, std::move(top), uses).ToData()});
}

}    // namespace content
