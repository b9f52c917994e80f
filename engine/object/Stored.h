// Stored fields and named operations of components. For the .cpp file that defines the class:
//
//     STORED(StadiumTop, _txtRank, _objNoBoss, _config)    // what data fills and a copy carries over; may be empty
//     HANDLERS(StadiumTop, OnClickBack, OnClickHelp)       // what widgets may call by name, as stored data tells them
//     MESSAGES(StadiumTop, OnAppearSceneStart)             // what code may call by name: see Send
#pragma once

#include "engine/object/FieldKind.h"
#include "engine/object/Object.h"

#include <optional>
#include <unordered_map>

namespace engine {

// What each original became, by the id of the original.
struct Copies { std::unordered_map<std::uint32_t, Entity*> of; };

// How the values of one type are copied and read.
struct FieldType {
    const FieldKind* kind;
    void (*copy)(void* to, const void* from, const Copies& copies);
    void (*read)(void* to, const Data& data, Object& top);
};

struct Field {
    std::string_view name;
    const FieldType* type;
    std::ptrdiff_t offset;    // from the component
};

// In layouts a field `_lineSpacing` is simply "lineSpacing".
bool IsFieldNamed(std::string_view field, std::string_view stored);

enum class CalledBy { WIDGETS, CODE };    // HANDLERS, MESSAGES

struct Operation {
    std::string_view name;
    void (*call)(Component& component, const Data& argument);
};

// What is known of a component class at run time.
class Class {
public:
    struct Hooks { bool updates, updatesLate; };    // which of them the class has: others are not called each frame

    Class(std::string_view name, const Class* base, std::unique_ptr<Component> (*make)(), Hooks hooks);

    // "client::Text", or just "Text" while there is no other. If there is, that's an error.
    static const Class* Find(std::string_view name);
    static std::vector<const Class*> All();                       // by their short names

    std::string_view Name() const { return _name; }
    const Class* Base() const { return _base; }
    bool Is(const Class& other) const { return this == &other || (_base && _base->Is(other)); }
    std::unique_ptr<Component> Make() const { return _make ? _make() : nullptr; }    // none of an abstract one
    bool Updates() const { return _hooks.updates; }
    bool UpdatesLate() const { return _hooks.updatesLate; }

    // Inherited ones first.
    const std::vector<Field>& Fields() const;
    std::vector<Operation> Operations(CalledBy caller) const;
    static bool AddOperations(const Class& to, CalledBy caller, std::initializer_list<Operation> operations);

private:
    std::string_view _name;
    const Class* _base;
    std::unique_ptr<Component> (*_make)();
    Hooks _hooks;
    mutable std::optional<std::vector<Field>> _fields;
};

// Turns references to originals into references to their copies. Others stay as they are.
void Reaim(AnyRef& reference, const Copies& copies);

template <class T>
void Reaim(T& value, const Copies& copies) {
    if constexpr (std::derived_from<T, AnyRef>) Reaim(static_cast<AnyRef&>(value), copies);
    else if constexpr (IsRecord<T>) value.EachField([&](auto, auto&... fields) { (Reaim(fields, copies), ...); });
    else if constexpr (IsOptional<T>) { if (value) Reaim(*value, copies); }
    else if constexpr (IsMap<T>) for (auto& [key, item] : value) Reaim(item, copies);
    else if constexpr (IsList<T>) for (auto&& item : value) Reaim(item, copies);
}

// The object at the path that the data holds, or its component of that class; an error if there is none.
AnyRef FindTarget(const Data& path, std::string_view className, Object& top);

template <class T>
void Read(Ref<T>& reference, const Data& data, Object& top) {
    static_cast<AnyRef&>(reference) = FindTarget(data, NameOf<T>(), top);
}

template <class T>
inline constexpr FieldType FIELD_TYPE{
    &FIELD_KIND<T>,
    [](void* to, const void* from, const Copies& copies) {
        T& value = *static_cast<T*>(to);
        value = *static_cast<const T*>(from);
        Reaim(value, copies);
    },
    [](void* to, const Data& data, Object& top) { Read(*static_cast<T*>(to), data, top); }};

void AddField(std::vector<Field>& all, const Component* owner, std::string_view name, const void* at, const FieldType&);

template <class... T>
void AddFields(std::vector<Field>& all, const Component* owner, std::string_view names, const T&... fields) {
    (AddField(all, owner, TakeName(names), &fields, FIELD_TYPE<T>), ...);
}

template <class T>
std::unique_ptr<Component> Make() {
    if constexpr (std::is_abstract_v<T>) return nullptr;
    else return std::make_unique<T>();
}

// Calls an operation with no argument or one. If it is a routine, it starts on its component.
template <auto OPERATION>
void CallWith(Component& component, const Data& argument) {
    [&]<class C, class R, class... A>(R (C::*)(A...)) {
        static_assert(sizeof...(A) <= 1, "what is called by name takes no argument or one");
        const auto call = [&](std::decay_t<A>... value) {
            if (argument.value.index() != 0) (Read(value, argument, *component.Owner()), ...);    // T{} if nothing was given
            return (static_cast<C&>(component).*OPERATION)(std::move(value)...);
        };
        if constexpr (std::is_void_v<R>) call(std::decay_t<A>{}...);
        else component.Start(call(std::decay_t<A>{}...));
    }(OPERATION);
}

}    // namespace engine

// Whether a class or one of its bases has a hook of its own. One that is private to a base can't be named here.
#define ENGINE_HAS_HOOK(Name, hook)                                                                    \
    []<class T>(T*) {                                                                                  \
        if constexpr (requires { &T::hook; }) return !std::same_as<decltype(&T::hook), void (engine::Component::*)()>; \
        else return true;                                                                              \
    }(static_cast<Name*>(nullptr))

#define STORED(Name, ...)                                                                              \
    const engine::Class Name::CLASS{engine::NameOf<Name>(), &Super::CLASS, engine::Make<Name>,         \
                                    {ENGINE_HAS_HOOK(Name, OnUpdate), ENGINE_HAS_HOOK(Name, OnLateUpdate)}}; \
    void Name::listFields(std::vector<engine::Field>& all) {                                           \
        Super::listFields(all);                                                                        \
        engine::AddFields(all, this, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__);                         \
    }

#define HANDLERS(Name, ...)                                                                            \
    const bool Name::HANDLERS_ADDED = engine::Class::AddOperations(                                    \
        Name::CLASS, engine::CalledBy::WIDGETS, {ENGINE_EXPAND(ENGINE_OPERATION(Name, __VA_ARGS__))});

#define MESSAGES(Name, ...)                                                                            \
    const bool Name::MESSAGES_ADDED = engine::Class::AddOperations(                                    \
        Name::CLASS, engine::CalledBy::CODE, {ENGINE_EXPAND(ENGINE_OPERATION(Name, __VA_ARGS__))});

// One table entry for each name; the preprocessor repeats a macro only when told to look again, here up to 64 times.
#define ENGINE_OPERATION(Name, first, ...) \
    {#first, engine::CallWith<&Name::first>}, __VA_OPT__(ENGINE_AGAIN ENGINE_NOTHING()()(Name, __VA_ARGS__))
#define ENGINE_AGAIN() ENGINE_OPERATION
#define ENGINE_NOTHING()
#define ENGINE_EXPAND(...) ENGINE_4(ENGINE_4(ENGINE_4(ENGINE_4(__VA_ARGS__))))
#define ENGINE_4(...) ENGINE_16(ENGINE_16(ENGINE_16(ENGINE_16(__VA_ARGS__))))
#define ENGINE_16(...) ENGINE_64(ENGINE_64(ENGINE_64(ENGINE_64(__VA_ARGS__))))
#define ENGINE_64(...) __VA_ARGS__
