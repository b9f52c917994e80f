#include "engine/render/Material.h"

#include "engine/render/Drawing.h"

namespace engine {

namespace {

struct Known { std::string_view name; Effect effect; };

constexpr Known SHADERS[]{
    {Material::PLAIN, Effect::NONE},
    {"Image2D/Tex", Effect::NONE},
    {"Image2D/AlphaTex", Effect::NONE},
    {"Image2D/AlphaOnlyTex", Effect::SHAPE},
    {"Image2D/Grey", Effect::GREY},
    {"Particles/Additive", Effect::ADD},
    {"Vanim", Effect::NONE},
};

const Known* find(std::string_view name) {
    const auto* found = std::ranges::find(SHADERS, name, &Known::name);
    return found == std::end(SHADERS) ? nullptr : found;
}

}    // namespace

bool Material::HasShader(std::string_view name) { return find(name); }

Effect Material::Look() const {
    const Known* shader = find(Shader);
    return shader ? shader->effect : Effect::NONE;
}

const Material::Layer& Material::Picture(std::string_view name) const {
    static const Layer none;
    const auto found = Layers.find(name);
    return found == Layers.end() ? none : found->second;
}

}    // namespace engine
