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
    // Where stored scenes come from. A source makes a new tree whose children are the top objects of the scene of that
    // name, or gives none if it has no such scene. Sources are asked in the order in which they were added.
    using Source = std::function<Tree(const std::string& name)>;
    static void AddSource(Source source);
    static void SetLastSource(Source source);            // asked when no other has the scene

    // Ends when the objects are there and created. An unknown name ends it too, with a word in the log and no scene.
    enum class Others { STAY, GO };
    static Routine Load(std::string name, Others others = Others::STAY);
    static Scene Add(std::string name, Tree tree);       // one that is there already, in the call
    static void Unload(std::string_view name);           // in the call, with the last hooks
    static bool IsLoaded(std::string_view name);

    static std::vector<Scene> All();                     // in the order in which they were loaded
    static Scene Of(Ref<Object> object);                 // none for what outlives all scenes

    explicit operator bool() const { return bool(_holder); }    // false once it is unloaded
    const std::string& Name() const { return _holder->Name(); }
    std::vector<Ref<Object>> Roots() const { return _holder->Children(); }
    bool operator==(const Scene&) const = default;

private:
    explicit Scene(Ref<Object> holder) : _holder(holder) {}

    Ref<Object> _holder;
};

}    // namespace engine
