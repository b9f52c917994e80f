#pragma once

#include "engine/data/Enum.h"
#include "engine/render/Material.h"

namespace engine {

ENUM(AmbientMode, SKYBOX, TRILIGHT, FLAT, CUSTOM)
ENUM(FogMode, LINEAR, EXPONENTIAL, EXPONENTIAL_SQUARED)
ENUM(ReflectionMode, SKYBOX, CUSTOM)

// How the scene is lit apart from its lights. It's read and written whole. The colours of the surroundings, fog and sky
// can be seen, the rest is kept for those who store it.
struct Lighting {
    Color AmbientEquatorColor{0.62f, 0.66f, 0.705f}, AmbientGroundColor{0.4f, 0.44f, 0.44f};
    float AmbientIntensity = 1;
    Color AmbientLight{0.84f, 0.88f, 0.97f};           // from everywhere, if the mode is FLAT
    engine::AmbientMode AmbientMode = engine::AmbientMode::TRILIGHT;
    std::array<float, 27> AmbientProbe{};
    Color AmbientSkyColor{0.84f, 0.88f, 0.97f};
    std::shared_ptr<Texture> CustomReflection;
    ReflectionMode DefaultReflectionMode = ReflectionMode::SKYBOX;
    int DefaultReflectionResolution = 128;
    float FlareFadeSpeed = 3, FlareStrength = 1;
    bool Fog = false;
    Color FogColor{0.5f, 0.5f, 0.5f};
    float FogDensity = 0.01f, FogEndDistance = 300;
    engine::FogMode FogMode = engine::FogMode::EXPONENTIAL_SQUARED;
    float FogStartDistance = 0, HaloStrength = 0.5f;
    int ReflectionBounces = 1;
    float ReflectionIntensity = 1;
    std::shared_ptr<Material> Skybox;
    RECORD(AmbientEquatorColor, AmbientGroundColor, AmbientIntensity, AmbientLight, AmbientMode, AmbientProbe, AmbientSkyColor,
           CustomReflection, DefaultReflectionMode, DefaultReflectionResolution, FlareFadeSpeed, FlareStrength, Fog, FogColor,
           FogDensity, FogEndDistance, FogMode, FogStartDistance, HaloStrength, ReflectionBounces, ReflectionIntensity, Skybox)

    static const Lighting& OfScene();
    static void SetOfScene(Lighting lighting);
};

}    // namespace engine
