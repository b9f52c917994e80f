/*
 * Turns the XML of a vector animation into the JSON that Timeline reads, and a short text about
 * it. MakeAnimation goes down from the root through clips and parts to keys, and each element
 * becomes a table of its attributes. Their names are held against the fields of the Timeline
 * records, so one that fits nowhere ends in an error with its line. The JSON is then parsed as a
 * Timeline, and the pictures and added colours are gathered from that.
 */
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

// scale="2" means both ways, and alpha goes into the colour.
Data::Table finished(Data::Table key) {
    if (Data* scale = key.Find("scale") ? &key["scale"] : nullptr) {
        const auto& text = scale->As<std::string>();
        if (text.find(' ') == text.npos) *scale = text + " " + text;
    }
    if (const Data* alpha = key.Find("alpha")) {
        const Data* given = key.Find("color");
        const engine::Color color = given ? engine::ToColor(given->As<std::string>()) : engine::Color{};
        // Clamping keeps each part within two hex digits, so the text fills its 10 chars exactly:
        // "#", eight digits and the final zero. An alpha of 0.5 gives 127.5, is rounded to 128 and
        // ends as "80".
        const auto byte = [](double part) { return int(std::lround(255 * std::clamp(part, 0., 1.))); };
        char text[10];
        std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", byte(color.r), byte(color.g), byte(color.b),
                      byte(alpha->Number()));
        key["color"] = std::string(text);
        key.Erase({"alpha"});
    }
    return key;
}

bool isOfKey(std::string_view name) { return name == "alpha" || engine::HasField<Timeline::Key>(name); }

[[noreturn]] void fail(const XmlElement& element, const std::string& what) {
    throw std::invalid_argument("line " + std::to_string(element.line) + ": " + element.name + " " + what);
}

// The attributes of an element that become fields of the record, and those left over.
template <class Record>
Data::Table fieldsOf(const XmlElement& element, Data::Table* others = nullptr) {
    Data::Table fields;
    // A name that both the record and a key know goes to the record.
    for (const auto& [name, value] : element.attributes) {
        if (engine::HasField<Record>(name)) fields[name] = value;
        else if (others && isOfKey(name)) (*others)[name] = value;
        else fail(element, "has no " + name);
    }
    return fields;
}

// A part may have itself what all of its keys have in common.
Data readPart(const XmlElement& element) {
    Data::Table common;
    Data::Table part = fieldsOf<Timeline::Part>(element, &common);
    Data::List keys;
    for (const auto& child : element.children) {
        if (child.name != "key") fail(child, "stands in a part");
        // The key starts as a copy of the common fields, and its own attributes overwrite them.
        // finished() has to come after that, so that an alpha on the part meets a colour on the
        // key.
        Data::Table key = common;
        for (const auto& [name, value] : fieldsOf<Timeline::Key>(child, &key)) key[name] = value;
        keys.push_back(finished(key));
    }
    // Without key elements, the common fields alone make one key. With neither, "keys" is left
    // out.
    if (keys.empty() && !common.empty()) keys.push_back(finished(common));
    if (!keys.empty()) part["keys"] = keys;
    return part;
}

Data readClip(const XmlElement& element) {
    if (element.name != "clip") fail(element, "stands outside of clips");
    Data::List parts, labels, events, jumps;
    // The name of an element isn't kept: a jump and a stop share one list and differ only by their
    // attributes.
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
    // A set, so that a picture used by several parts is listed once, in sorted order.
    std::set<std::string> pictures;
    bool adds = false;
    for (const auto& clip : timeline.clips)
        for (const auto& part : clip.parts) {
            if (!part.picture.empty()) pictures.insert(part.picture);
            for (const auto& key : part.keys) adds |= key.added.r + key.added.g + key.added.b > 0;
        }
    std::string info = adds ? "add\n" : "add=off\n";
    for (const auto& picture : pictures) info += picture + "\n";
    return {data, info, {pictures.begin(), pictures.end()}};
}

}    // namespace content
