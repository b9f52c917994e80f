/*
 * Reads the XML of a states file into layers of states, tracks, events and changes, and works out
 * what a track shows at a given time. Parse gives the root and each layer element to layerOf,
 * which reads the states first and then the links between them, because links are written as names
 * and kept as indexes. The tracks of a layer's states share its list of moved properties, which
 * the animator's targets follow in order. Mistakes found here throw std::invalid_argument, and
 * eachIn adds the line.
 */
#include "engine/anim/AnimatorStates.h"

#include "engine/asset/AssetKind.h"
#include "engine/data/Xml.h"

#include <algorithm>
#include <sstream>

namespace engine {

namespace {

using States = AnimatorStates;
using What = States::What;

// Initialising this constant registers the kind, so that asset files of it are read by Parse.
const bool KNOWN = AddAssetKind<States>({"states"}, [](const AssetFile& file) { return States::Parse(file.bytes); });

// ---- As it's written -----------------------------------------------------------------------------------------------

struct KeyElement {
    float at = 0;
    // Optional, to tell what isn't written from what is: addKey adds a key only for the properties
    // that stand there.
    std::optional<std::string> position, turn, scale, alpha, color, active;
    std::string ease;
    RECORD(at, position, turn, scale, alpha, color, active, ease)
};

// What stands on the part itself holds from its beginning.
struct PartElement : KeyElement {
    std::string path;
    RECORD_ON(KeyElement, path)
};

struct EventElement {
    float at = 0;
    std::string call;
    RECORD(at, call)
};

struct StateElement {
    // The next state is only accepted as an attribute here; layerOf looks it up once it knows all
    // the states.
    std::string name, next;
    float seconds = 0;
    bool loop = false;
    RECORD(name, next, seconds, loop)
};

struct OnElement {
    // An empty from means from whatever state is playing, while to has to name a state of the same
    // layer.
    std::string trigger, when, from, to;
    RECORD(trigger, when, from, to)
};

struct LayerElement {
    // The root is read as a layer as well, so this is also the one attribute it may have.
    std::string start;
    RECORD(start)
};

template <class Record>
Record read(const XmlElement& element) {
    Record record;
    Data::Table fields;
    for (auto& [name, value] : element.attributes) {
        // A misspelt attribute fails the file rather than being ignored. One that is left out
        // keeps the record's default.
        if (!HasField<Record>(name)) throw std::invalid_argument(element.name + " has no " + name);
        fields[name] = value;
    }
    Read(record, fields);
    return record;
}

// Does something with each element in it; an error names the line of the innermost one.
void eachIn(const XmlElement& element, auto work) {
    for (auto& child : element.children) {
        try {
            work(child);
        } catch (const std::exception& error) {
            // The innermost eachIn catches first and puts the line in front; the outer ones see
            // the prefix and pass the text on unchanged.
            const std::string what = error.what();
            throw std::invalid_argument(what.starts_with("line ") ? what : "line " + std::to_string(child.line) + ": " + what);
        }
    }
}

[[noreturn]] void failAt(const XmlElement& element) { throw std::invalid_argument(element.name + " has no place here"); }

// ---- What moves ----------------------------------------------------------------------------------------------------

// "30" turns about z, "1.2" scales both ways, and what lies in the plane needs no third number.
States::Amount amountOf(What what, const std::string& text) {
    if (what == What::ACTIVE) return {float(Data(text).Truth())};
    if (what == What::COLOR) {
        const Color color = ToColor(text);
        return {color.r, color.g, color.b, color.a};
    }
    std::array<float, 3> numbers{};
    // Counts the spaces, so numbers have to be parted by exactly one: "1 2" makes two.
    const auto count = std::size_t(1 + std::ranges::count(text, ' '));
    // Has to come before ReadNumbers, as there is room for three numbers only.
    if (count > (what == What::ALPHA ? 1 : 3)) throw std::invalid_argument("too many numbers: " + text);
    ReadNumbers(text, numbers.data(), count);
    const auto [x, y, z] = numbers;
    switch (what) {
    case What::TURN: return count == 1 ? States::Amount{0, 0, x} : States::Amount{x, y, z};
    // "1.2" gives 1.2, 1.2, 1 and "1.2 0.8" gives 1.2, 0.8, 1. The depth defaults to 1, not 0,
    // because the animator multiplies by it.
    case What::SCALE: return count == 1 ? States::Amount{x, x, 1} : States::Amount{x, y, count == 2 ? 1 : z};
    default: return {x, y, z};
    }
}

States::Track& trackOf(States::Layer& layer, States::State& state, const std::string& path, What what) {
    const States::Moved moved{path, what};
    auto found = std::ranges::find(layer.moved, moved);
    // New entries go to the end, so the indexes that earlier tracks hold stay right.
    if (found == layer.moved.end()) found = layer.moved.insert(found, moved);
    const auto index = std::size_t(found - layer.moved.begin());
    const auto track = std::ranges::find(state.tracks, index, &States::Track::moved);
    // The reference holds only until another track is added to this state; addKey uses it up
    // before that.
    return track != state.tracks.end() ? *track : state.tracks.emplace_back(States::Track{index, {}});
}

void addKey(States::Layer& layer, States::State& state, const std::string& path, const KeyElement& key) {
    // Written this way round it refuses NaN, too.
    if (!(key.at >= 0)) throw std::invalid_argument("a time below 0");
    const auto add = [&](What what, const std::optional<std::string>& text) {
        if (!text) return;
        auto& keys = trackOf(layer, state, path, what).keys;
        // Track::At searches by time and needs them sorted. Only keys of the same property are
        // compared, and two at the same time are allowed: the value then jumps.
        if (!keys.empty() && key.at < keys.back().at) throw std::invalid_argument("keys stand in the order of their times");
        // A track gets its first key as soon as it's made, so At never meets an empty one. The
        // ease belongs to the way towards this key.
        keys.push_back({key.at, amountOf(what, *text), FindEase(key.ease)});
    };
    add(What::POSITION, key.position), add(What::TURN, key.turn), add(What::SCALE, key.scale);
    add(What::ALPHA, key.alpha), add(What::COLOR, key.color), add(What::ACTIVE, key.active);
}

States::State stateOf(const XmlElement& element, States::Layer& layer) {
    const auto written = read<StateElement>(element);
    States::State state{.name = written.name, .seconds = written.seconds, .loops = written.loop};
    // The negated test also turns away NaN.
    if (!(state.seconds >= 0 && state.seconds < 1e6f)) throw std::invalid_argument("a state can't take " + std::to_string(state.seconds) + " seconds");
    eachIn(element, [&](const XmlElement& child) {
        if (child.name == "event") {
            const auto event = read<EventElement>(child);
            // A later event would never be told, as the animator leaves or stops a state at its
            // end.
            if (!(event.at >= 0 && event.at <= state.seconds)) throw std::invalid_argument("the state has no time " + std::to_string(event.at));
            // Keeps the events sorted by time, and those of the same time in the order they're
            // written.
            const auto later = std::ranges::upper_bound(state.calls, event.at, {}, &States::Call::at);
            state.calls.insert(later, {event.at, ReadBindings(event.call)});
        } else if (child.name == "part") {
            const auto part = read<PartElement>(child);
            // The part's own attributes make the first key of their tracks, so the key elements
            // inside it can't lie before it.
            addKey(layer, state, part.path, part);
            eachIn(child, [&](const XmlElement& key) {
                if (key.name != "key") failAt(key);
                addKey(layer, state, part.path, read<KeyElement>(key));
            });
        } else {
            failAt(child);
        }
    });
    return state;
}

// ---- What leads where ----------------------------------------------------------------------------------------------

// "state = 3", "rankDiff > 0", "0 > rankDiff", "isNone", "not isNone"
States::Condition conditionOf(const std::string& text) {
    std::istringstream words(text);
    std::vector<std::string> all;
    for (std::string word; words >> word;) all.push_back(word);
    // A lone name holds when its value isn't 0, which is kept as "= 0" turned round; with "not" it
    // is plainly "= 0".
    if (all.size() == 1) return {all[0], '=', 0, true};
    if (all.size() == 2 && all[0] == "not") return {all[1], '=', 0};
    if (all.size() != 3 || (all[1] != "=" && all[1] != ">")) throw std::invalid_argument("\"" + text + "\" is no condition");
    // If the first word doesn't begin with a letter, it's the number: "0 > rankDiff" becomes
    // rankDiff < 0. With "=" the name has to come first.
    const bool isTurned = all[1] == ">" && !std::isalpha(static_cast<unsigned char>(all[0][0]));
    return {all[isTurned ? 2 : 0], isTurned ? '<' : all[1][0], float(Data(all[isTurned ? 0 : 2]).Number())};
}

States::Change changeOf(const XmlElement& element, const States::Layer& layer) {
    const auto written = read<OnElement>(element);
    States::Change change{.trigger = written.trigger, .to = layer.Find(written.to)};
    if (!written.from.empty()) change.from = layer.Find(written.from);
    // An empty text means no conditions and skips the loop. Between semicolons an empty one is an
    // error, also after a closing semicolon.
    for (std::istringstream all(written.when); !all.eof() && !written.when.empty();) {
        std::string one;
        std::getline(all, one, ';');
        change.when.push_back(conditionOf(one));
    }
    // Without either it would hold at once, whatever happens.
    if (change.trigger.empty() && change.when.empty()) throw std::invalid_argument("a change needs a trigger or a condition");
    return change;
}

States::Layer layerOf(const XmlElement& element) {
    States::Layer layer;
    eachIn(element, [&](const XmlElement& child) {
        // Changes wait for the second pass, as they may name states that stand further down. Layer
        // elements are left to Parse.
        if (child.name == "state") layer.states.push_back(stateOf(child, layer));
        else if (child.name != "on" && child.name != "layer") failAt(child);
    });
    // The animator always enters a start state, so a layer needs at least one.
    if (layer.states.empty()) throw std::invalid_argument("there are no states");
    std::size_t index = 0;
    eachIn(element, [&](const XmlElement& child) {
        if (child.name == "on") layer.changes.push_back(changeOf(child, layer));
        if (child.name != "state") return;
        const std::string* next = child.Attribute("next");
        if (next) layer.states[index].next = layer.Find(*next);
        // Counts state elements only, which keeps it in step with layer.states, filled in the same
        // order above.
        ++index;
    });
    const std::string start = read<LayerElement>(element).start;
    if (!start.empty()) layer.start = layer.Find(start);
    return layer;
}

}    // namespace

int AnimatorStates::Layer::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &State::name);
    // Never returns an index for a missing name, but throws. Of two states with the same name the
    // first is found.
    return found != states.end() ? int(found - states.begin()) : throw std::invalid_argument("there is no state " + std::string(state));
}

AnimatorStates::Amount AnimatorStates::Track::At(float time, What what) const {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::at);
    // Before the first key its amount already holds, and after the last key that one stays.
    if (next == keys.begin()) return next->amount;
    const Key& last = *(next - 1);
    // Being switched on or off can't be mixed, so it changes only when the next key is reached.
    if (next == keys.end() || what == What::ACTIVE) return last.amount;
    // The next key lies after time and the last one doesn't, so this never divides by 0. From 0 at
    // 0 s to 10 at 2 s, time 0.5 gives 0.25, and with an even ease 2.5.
    const auto part = float(next->ease((time - last.at) / (next->at - last.at)));
    Amount amount;
    for (std::size_t i = 0; i < amount.size(); ++i) amount[i] = Mix(last.amount[i], next->amount[i], part);
    return amount;
}

std::shared_ptr<AnimatorStates> AnimatorStates::Parse(std::string_view xml) {
    const XmlElement root = ParseXml(xml);
    auto states = std::make_shared<AnimatorStates>();
    // The root itself is layer 0; the layer elements in it follow from 1 on, in their order.
    states->Layers.push_back(layerOf(root));
    eachIn(root, [&](const XmlElement& child) { if (child.name == "layer") states->Layers.push_back(layerOf(child)); });
    return states;
}

}    // namespace engine
