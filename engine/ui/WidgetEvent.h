#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Stored.h"

namespace engine {

// A named handler that stored data bound to a widget. Without an object it is the nearest one around the widget that has it.
struct Binding {
    Ref<Object> object;
    std::string handler;
    std::optional<Data> value;                     // in place of the event's own
    bool isOn = true;

    RECORD(object, handler, value, isOn)
};

// In a layout: "OnClickBack", "OnClickTab 3" with a fixed value, "Canvas/Root:OnClickBack" of the object at that path;
// more than one are parted by ";".
std::vector<Binding> ReadBindings(const Data& data, Object& top);
std::vector<Binding> ReadBindings(std::string_view text, Object* top = nullptr);    // none: objects can't be named
void CallBindings(const std::vector<Binding>& bindings, Ref<Component> from, const Data& value);

inline Data ToValue() { return {}; }
template <class T> Data ToValue(const T& value) { return Write(value); }
Data ToValue(Vec2 value);

// What a widget calls when it was used: stored bindings first, then what code added. A copy takes the first only.
template <class... Args>
class WidgetEvent {
public:
    WidgetEvent() = default;
    WidgetEvent& operator=(const WidgetEvent& other) {
        _bindings = other._bindings;
        return *this;
    }

    void Add(Callback<Args...> callback) { _added.Add(std::move(callback)); }
    void Remove(const Callback<Args...>& callback) { _added.Remove(callback); }
    void RemoveAll() { _added = {}; }              // that code added

    int BindingCount() const { return int(_bindings.size()); }
    bool IsBindingOn(int index) const { return _bindings.at(std::size_t(index)).isOn; }
    void SwitchBinding(int index, bool on) { _bindings.at(std::size_t(index)).isOn = on; }
    void Bind(Binding binding) { _bindings.push_back(std::move(binding)); }

    void Call(Ref<Component> from, Args... args) const {
        CallBindings(std::vector(_bindings), from, ToValue(args...));
        _added(args...);
    }

    friend void Read(WidgetEvent& event, const Data& data, Object& top) { event._bindings = ReadBindings(data, top); }
    friend void Reaim(WidgetEvent& event, const Copies& copies) { engine::Reaim(event._bindings, copies); }

private:
    std::vector<Binding> _bindings;
    Event<Args...> _added;
};

}    // namespace engine
