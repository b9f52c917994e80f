#include "standin/content/Animation.h"

#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "engine/vanim/Timeline.h"

#include <set>

namespace content {

using engine::Data;
using engine::Timeline;
using engine::XmlElement;

namespace {

template <class Record>
bool hasField(std::string_view name) {
    bool found = false;
    Record().EachField([&](std::string_view names, auto&&... fields) {
        for (std::size_t i = 0; i < sizeof...(fields); ++i) found |= engine::TakeName(names) == name;
    });
    return found;
}

// Where scale="2" means both ways, and alpha="0.5" a colour.
void setKey(Data::Table& key, const std::string& name, const std::string& value) {
    if (name == "scale" && value.find(' ') == value.npos) key[name] = value + " " + value;
    else if (name != "alpha") key[name] = value;
    else {
        char color[10];
        std::snprintf(color, sizeof color, "#ffffff%02x", int(std::lround(255 * std::clamp(Data(value).Number(), 0., 1.))));
        key["color"] = std::string(color);
    }
}

bool isOfKey(std::string_view name) { return name == "alpha" || hasField<Timeline::Key>(name); }

[[noreturn]] void fail(const XmlElement& element, const std::string& what) {
    throw std::invalid_argument("line " + std::to_string(element.line) + ": " + element.name + " " + what);
}

// The attributes of an element that become fields of the record. A part may have what all of its keys have in common.
template <class Record>
Data::Table fieldsOf(const XmlElement& element) {
    Data::Table fields, key;
    for (const auto& [name, value] : element.attributes) {
        if constexpr (std::same_as<Record, Timeline::Key>) {
            if (!isOfKey(name)) fail(element, "has no " + name);
            setKey(fields, name, value);
        } else if (hasField<Record>(name)) {
            fields[name] = value;
        } else if (std::same_as<Record, Timeline::Part> && isOfKey(name)) {
            setKey(key, name, value);
        } else {
            fail(element, "has no " + name);
        }
    }
    if (!key.empty()) fields["keys"] = Data::List{key};
    return fields;
}

Data readPart(const XmlElement& element) {
    Data::Table part = fieldsOf<Timeline::Part>(element);
    Data::List keys;
    for (const auto& key : element.children) {
        if (key.name != "key") fail(key, "stands in a part");
        Data::Table all;
        if (const Data* common = part.Find("keys")) all = common->As<Data::List>()[0].As<Data::Table>();
        for (const auto& [name, value] : fieldsOf<Timeline::Key>(key)) all[name] = value;
        keys.push_back(all);
    }
    if (!keys.empty()) part["keys"] = keys;
    return part;
}

Data readClip(const XmlElement& element) {
    if (element.name != "clip") fail(element, "stands outside of clips");
    Data::List parts, labels, events, jumps;
    for (const auto& child : element.children) {
        if (child.name == "part") parts.push_back(readPart(child));
        else if (child.name == "label") labels.push_back(fieldsOf<Timeline::Mark>(child));
        else if (child.name == "event") events.push_back(fieldsOf<Timeline::Mark>(child));
        else if (child.name == "jump" || child.name == "stop") jumps.push_back(fieldsOf<Timeline::Mark>(child));
        else fail(child, "stands in a clip");
    }
    Data::Table clip = fieldsOf<Timeline::Clip>(element);
    clip["parts"] = parts, clip["labels"] = labels, clip["events"] = events, clip["jumps"] = jumps;
    return clip;
}

}    // namespace

Animation MakeAnimation(const std::string& xml) {
    const XmlElement root = engine::ParseXml(xml);
    Data::Table table = fieldsOf<Timeline>(root);
    Data::List clips;
    for (const auto& clip : root.children) clips.push_back(readClip(clip));
    table["clips"] = clips;

    const std::string data = engine::ToJson(table);
    const Timeline timeline = Timeline::Parse(data);
    std::set<std::string> pictures;
    bool adds = false;
    for (const auto& clip : timeline.clips)
        for (const auto& part : clip.parts) {
            if (!part.picture.empty()) pictures.insert(part.picture);
            for (const auto& key : part.keys) adds |= key.added.r + key.added.g + key.added.b > 0;
        }
    std::string info = adds ? "add\n" : "add=off\n";
    for (const auto& picture : pictures) info += picture + "\n";
    return {data, info};
}

}    // namespace content
