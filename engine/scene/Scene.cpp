#include "engine/scene/Scene.h"

#include <algorithm>

namespace engine {

namespace {

auto& sources() { static std::vector<Scene::Source> all; return all; }

}    // namespace

void Scene::AddSource(Source source) { sources().push_back(std::move(source)); }

Routine Scene::Load(std::string name) {
    co_await NextFrame;
    for (auto& source : std::vector(sources())) {
        const auto found = source(name);
        if (!found) continue;
        Add(name, *found);
        co_return;
    }
    Log("there is no scene " + name);
}

void Scene::Add(const std::string& name, const Template& roots) {
    auto holder = std::make_unique<Object>(name);
    holder->_holdsRoots = true;
    for (auto& root : roots) {
        auto copy = root->Copy();
        copy->SetName(root->Name());
        holder->Attach(std::move(copy));
    }
    World::Top()->Attach(std::move(holder));
}

void Scene::Unload(std::string_view name) {
    for (auto& scene : All())
        if (scene.Name() == name) return DestroyNow(scene._holder);
}

bool Scene::IsLoaded(std::string_view name) {
    return std::ranges::any_of(All(), [&](auto& scene) { return scene.Name() == name; });
}

std::vector<Scene> Scene::All() {
    std::vector<Scene> all;
    if (const auto top = World::Top())
        for (auto child : top->Children())
            if (child->_holdsRoots) all.push_back(Scene(child));
    return all;
}

std::optional<Scene> Scene::Of(Ref<Object> object) {
    const auto holder = object->Topmost()->_parent;
    if (!holder || holder == World::Top()) return {};
    return Scene(holder);
}

}    // namespace engine
