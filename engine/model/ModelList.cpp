/*
 * Walks the object tree from the top of the world and sorts running components into lists by
 * class. The lists are kept between calls and rebuilt when World::Changes() gives another number,
 * so whoever asks in between shares one walk.
 */
#include "engine/model/ModelList.h"

#include "engine/model/Light.h"
#include "engine/model/MeshRenderer.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

namespace {

void add(ModelList& list, Object& object, bool inCanvas) {
    if (!object.IsActive()) return;
    for (const auto& component : object.Components()) {
        const Class& is = component->GetClass();
        // Tested before IsRunning(), so a canvas that isn't running still keeps the graphics below
        // it out.
        if (is.Is(Canvas::CLASS)) inCanvas = true;
        if (!component->IsRunning()) continue;
        if (is.Is(MeshRenderer::CLASS)) list.meshes.push_back(static_cast<MeshRenderer*>(component.get()));
        else if (is.Is(Light::CLASS)) list.lights.push_back(static_cast<Light*>(component.get()));
        else if (is.Is(Camera::CLASS)) list.cameras.push_back(static_cast<Camera*>(component.get()));
        else if (!inCanvas && is.Is(Graphic::CLASS)) list.graphics.push_back(static_cast<Graphic*>(component.get()));
    }
    object.EachChild([&](Object& child) { add(list, child, inCanvas); });
}

}    // namespace

const ModelList& ModelList::Now() {
    static ModelList list;
    static std::uint32_t madeAt = 0;
    // Stores the new count and compares the old one in one step.
    if (std::exchange(madeAt, World::Changes()) == World::Changes()) return list;
    list = {};
    if (World::Top()) add(list, *World::Top(), false);
    return list;
}

std::vector<Camera*> ModelList::CamerasInOrder() {
    std::vector<Camera*> cameras;
    // upper_bound puts a camera behind those of equal Order, which so stay in tree order: 1, 0, 1
    // becomes 0, 1, 1.
    for (Camera* camera : Now().cameras) cameras.insert(std::ranges::upper_bound(cameras, camera->Order, {}, &Camera::Order), camera);
    return cameras;
}

}    // namespace engine
