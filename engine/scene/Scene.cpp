/*
 * Keeps scenes as children of the world's top object, marked by _holdsRoots, without a list of
 * their own: finding one means walking those children. Load waits for a frame, asks the sources
 * for a tree and hands it to Add, which attaches it.
 */
#include "engine/scene/Scene.h"

#include "engine/object/Log.h"

#include <algorithm>

namespace engine {

namespace {

auto& sources() { static std::vector<Scene::Source> all; return all; }
Scene::Source lastSource;

Tree make(const std::string& name) {
    for (auto& source : sources())
        if (Tree tree = source(name)) return tree;
    return lastSource ? lastSource(name) : Tree();
}

}    // namespace

void Scene::AddSource(Source source) { sources().push_back(std::move(source)); }
void Scene::SetLastSource(Source source) { lastSource = std::move(source); }

// The name is taken by value, as the coroutine goes on after the call has returned.
Routine Scene::Load(std::string name, Others others) {
    co_await NextFrame;
    Tree tree = make(name);
    if (!tree) {
        LogAs(Severity::WARNING, "there is no scene " + name);
        co_return;
    }
    // Only now, with the new tree made, do the old scenes go: an unknown name leaves them loaded.
    if (others == Others::GO)
        for (auto& scene : All()) DestroyNow(scene._holder);
    Add(std::move(name), std::move(tree));
}

Scene Scene::Add(std::string name, Tree tree) {
    tree->SetName(std::move(name));
    tree->_holdsRoots = true;
    return Scene(World::Top()->Attach(std::move(tree)));
}

void Scene::Unload(std::string_view name) {
    // Ends at the first match, so a second scene of the same name stays.
    for (auto& scene : All())
        if (scene.Name() == name) return DestroyNow(scene._holder);
}

bool Scene::IsLoaded(std::string_view name) {
    return std::ranges::any_of(All(), [&](auto& scene) { return scene.Name() == name; });
}

std::vector<Scene> Scene::All() {
    std::vector<Scene> all;
    if (const auto top = World::Top())
        top->EachChild([&](Object& child) { if (child._holdsRoots) all.push_back(Scene(&child)); });
    return all;
}

Scene Scene::Of(Ref<Object> object) {
    const auto holder = object->Topmost()->_parent;
    return Scene(holder == World::Top() ? nullptr : holder);
}

}    // namespace engine
