/*
 * Turns the text of stored bindings into records and calls the handlers they name. Text is cut at
 * semicolons, each piece into object path, handler and fixed value; a call then looks for the
 * handler on the named object, or else from the widget's owner upwards through its parents. A
 * handler that nobody takes gives a warning, and the remaining bindings still have their turn.
 */
#include "engine/ui/WidgetEvent.h"

#include "engine/object/Log.h"
#include "engine/object/Message.h"

#include <charconv>

namespace engine {

namespace {

// Cuts off the front of the text and the end mark with it: "a;b" gives "a" and leaves "b". Without
// the mark it takes everything and leaves nothing, which is what ends the loop in ReadBindings.
std::string_view takeUpTo(std::string_view& text, char end) {
    const auto part = text.substr(0, text.find(end));
    text.remove_prefix(std::min(text.size(), part.size() + 1));
    return part;
}

std::string_view trimmed(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

Data fixedValue(std::string_view text) {
    if (text == "true" || text == "false") return text == "true";
    const auto number = [&]<class T>(T value) -> std::optional<Data> {
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        // The whole text must be used up: for "3.5" the integer stops at the point and is refused,
        // so the double takes it, while "3x" stays a string.
        if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
        return Data(value);
    };
    if (auto whole = number(std::int64_t())) return *whole;
    if (auto real = number(double())) return *real;
    return std::string(text);
}

Binding readBinding(std::string_view text, Object* top) {
    Binding binding;
    if (text.find(':') != text.npos) {
        if (!top) throw std::invalid_argument("no object can be named here: " + std::string(text));
        Read(binding.object, std::string(trimmed(takeUpTo(text, ':'))), *top);
    }
    text = trimmed(text);
    binding.handler = takeUpTo(text, ' ');
    if (!text.empty()) binding.value = fixedValue(trimmed(text));
    return binding;
}

bool callOn(Ref<Object> object, const std::string& handler, const Data& value) {
    return std::ranges::any_of(Receivers(object, false), [&](Component* component) { return component->Call(handler, value); });
}

}    // namespace

Data ToValue(Vec2 value) { return std::to_string(value.x) + " " + std::to_string(value.y); }

std::vector<Binding> ReadBindings(const Data& data, Object& top) { return ReadBindings(data.As<std::string>(), &top); }

std::vector<Binding> ReadBindings(std::string_view text, Object* top) {
    std::vector<Binding> all;
    while (!text.empty())
        if (const auto one = trimmed(takeUpTo(text, ';')); !one.empty()) all.push_back(readBinding(one, top));
    return all;
}

void CallBindings(const std::vector<Binding>& bindings, Ref<Component> from, const Data& value) {
    const Ref<Object> owner = from->Owner();
    for (const Binding& binding : bindings) {
        if (!binding.isOn) continue;
        const Data& given = binding.value ? *binding.value : value;
        bool found = binding.object && callOn(binding.object, binding.handler, given);
        // The nearest object wins: once one has taken the call, its parents aren't asked.
        if (!binding.object)
            for (Ref<Object> object = owner; object && !found; object = object->Parent()) found = callOn(object, binding.handler, given);
        if (!found) LogAs(Severity::WARNING, (owner ? owner->Name() : "a widget") + " finds no " + binding.handler);
    }
}

}    // namespace engine
