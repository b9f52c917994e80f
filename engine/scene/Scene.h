// Screens are scenes: trees of objects that are loaded beside those already there, and unloaded at once with all that is
// in them.
//
//     co_await Scene::Load("Title");
//     Scene::Unload("Title");
#pragma once

#include "engine/object/World.h"

namespace engine {

class Scene {
public:
    // Where stored scenes come from: the roots of the scene of that name, each a template, or nothing if there is none.
    using Template = std::vector<std::shared_ptr<Object>>;
    using Source = std::function<std::optional<Template>(const std::string& name)>;
    static void AddSource(Source source);

    // Ends when the objects are there and created; an unknown name ends it too, with a word in the log.
    static Routine Load(std::string name);
    static void Add(const std::string& name, const Template& roots);
    static void Unload(std::string_view name);
    static bool IsLoaded(std::string_view name);

    static std::vector<Scene> All();                     // in the order in which they were loaded
    static std::optional<Scene> Of(Ref<Object> object);  // none for what outlives all scenes

    const std::string& Name() const { return _holder->Name(); }
    std::vector<Ref<Object>> Roots() const { return _holder->Children(); }

private:
    explicit Scene(Ref<Object> holder) : _holder(holder) {}

    Ref<Object> _holder;
};

}    // namespace engine
