#pragma once

#include "engine/object/Object.h"

namespace engine {

class Camera;
class Graphic;
class Light;
class MeshRenderer;

// Whatever runs in the world and isn't part of a canvas. The pointers are good until objects come or go.
struct ModelList {
    std::vector<MeshRenderer*> meshes;
    std::vector<Graphic*> graphics;
    std::vector<Light*> lights;
    std::vector<Camera*> cameras;

    static const ModelList& Now();                 // made anew only if something came or went
    static std::vector<Camera*> CamerasInOrder();  // lower ones first
};

}    // namespace engine
