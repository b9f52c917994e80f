#pragma once

#include "engine/render/Texture.h"

#include <map>
#include <string>

namespace engine {

enum class Effect : std::uint8_t;

// How a widget or an animation is drawn when its texture and colour alone don't say it: a shader by name, with values.
class Material : public Asset {
public:
    struct Layer {
        std::shared_ptr<Texture> texture;
        Vec2 offset, scale{1, 1};              // of what is drawn, over the texture
    };
    static constexpr std::string_view MAIN = "_MainTexture";
    static constexpr std::string_view PLAIN = "Basic/Diffuse";

    explicit Material(std::string shader = std::string(PLAIN)) : Shader(std::move(shader)) {}

    static bool HasShader(std::string_view name);

    std::string Shader;                        // an unknown one draws as PLAIN does
    Color Tint;
    std::map<std::string, Layer, std::less<>> Layers;
    std::map<std::string, Color, std::less<>> Colors;
    std::map<std::string, float, std::less<>> Numbers;

    const Layer& Picture(std::string_view name) const;    // an empty one if there is none
    Effect Look() const;
};

}    // namespace engine
