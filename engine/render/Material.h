#pragma once

#include "engine/render/Texture.h"

#include <map>
#include <set>
#include <string>

namespace engine {

enum class Effect : std::uint8_t;
struct Look;

// What a shader works with, by the names that it knows. Others are kept and do no harm.
struct MaterialValues {
    struct Layer {
        std::shared_ptr<Texture> texture;
        Vec2 offset, scale{1, 1};              // of what is drawn, over the texture
        RECORD(texture, offset, scale)
    };

    std::map<std::string, Layer, std::less<>> Layers;
    std::map<std::string, Color, std::less<>> Colors;
    std::map<std::string, float, std::less<>> Numbers;

    const Layer& Picture(std::string_view name) const;                    // an empty one if there is none
    Color GetColor(std::string_view name, Color missing = {}) const;
    float Number(std::string_view name, float missing = 0) const;
};

// How a widget, an animation or a model is drawn when its texture and colour alone don't say it: a shader by name, with
// values. Stored as NAME.mat:
//
//     {"shader": "Match/Hair", "_MainTexture": "hair_01", "_Color": "#a03010", "_Gloss": 0.4, "queue": 3000,
//      "keywords": ["_ALPHA_TEST"], "_Glitter": {"texture": "stars", "scale": "4 4"}}
class Material : public Asset, public MaterialValues {
public:
    static constexpr std::string_view MAIN = "_MainTexture", COLOR = "_Color", GLOSS = "_Gloss", GLITTER = "_Glitter";
    static constexpr std::string_view SUB = "_SubTex", MASK_COLOR = "_MaskColor";          // on canvases: light on the main texture, and its colour
    static constexpr std::string_view PLAIN = "Basic/Diffuse";

    explicit Material(std::string shader = std::string(PLAIN)) : Shader(std::move(shader)) {}

    static bool HasShader(std::string_view name);

    std::string Shader;                        // an unknown one draws as PLAIN does
    int Queue = -1;                            // lower ones first; see-through from 2501 on; below 0 the shader's own
    std::set<std::string, std::less<>> Keywords;
    std::map<std::string, std::string, std::less<>> Tags;

    Effect OnCanvas() const;
    Look OnModels() const;
};

}    // namespace engine
