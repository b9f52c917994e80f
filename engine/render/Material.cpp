/*
 * Reads materials from JSON and tells how their shader names are drawn. Loading sorts each field
 * into layers, colours or numbers by the form of its value. When something is drawn, the shader's
 * name is looked up in one fixed table, which gives an Effect for canvases and a Look for models.
 */
#include "engine/render/Material.h"

#include "engine/asset/AssetKind.h"
#include "engine/model/Look.h"
#include "engine/render/Drawing.h"

namespace engine {

namespace {

constexpr int LAST_SOLID = 2500;

struct Known { std::string_view name; Effect effect; Look look; };

// Each row serves canvases and models alike. The first has the same values that OnCanvas and
// OnModels use for a name that isn't found, so the two must change together.
constexpr Known SHADERS[]{
    {Material::PLAIN, Effect::NONE, {}},
    {"Basic/Lit", Effect::NONE, {Surface::LIT}},
    {"Basic/VertexLit", Effect::NONE, {Surface::LIT}},
    {"Basic/Fade", Effect::NONE, {Surface::BRIGHT, Mixing::FADES}},
    {"Match/Hair", Effect::NONE, {Surface::LIT}},
    {"Match/Grass", Effect::NONE, {Surface::GRASS}},
    {"Match/PlainGrass", Effect::NONE, {Surface::PLAIN_GRASS}},
    {"Match/Net", Effect::NONE, {Surface::NET, Mixing::FADES}},
    {"Match/Shadow", Effect::NONE, {Surface::SHADOW, Mixing::FADES}},
    {"Match/SunShadow", Effect::NONE, {Surface::SUN_SHADOW, Mixing::FADES}},
    {"Image2D/Tex", Effect::NONE, {Surface::BRIGHT, Mixing::REPLACES}},
    {"Image2D/AlphaTex", Effect::NONE, {Surface::BRIGHT, Mixing::FADES}},
    {"Image2D/AlphaOnlyTex", Effect::SHAPE, {Surface::BRIGHT, Mixing::FADES}},
    {"Image2D/Grey", Effect::GREY, {}},
    {"Particles/Additive", Effect::ADD, {Surface::BRIGHT, Mixing::ADDS}},
    {"Vanim", Effect::NONE, {Surface::BRIGHT, Mixing::FADES}},
};

const Known* find(std::string_view name) {
    const auto* found = std::ranges::find(SHADERS, name, &Known::name);
    return found == std::end(SHADERS) ? nullptr : found;
}

template <class Map>
typename Map::mapped_type valueOf(const Map& values, std::string_view name, typename Map::mapped_type missing) {
    const auto found = values.find(name);
    return found == values.end() ? missing : found->second;
}

// What kind of value it is can be seen from how it's written.
void read(Material& material, const std::string& name, const Data& value) {
    // The three fixed names are tested first, then the form decides: a table is a whole layer,
    // "#a03010" a colour, other text such as "hair_01" a layer's texture with offset and scale
    // left alone, and the rest a number. The test for '#' must come before the one for text, or
    // colours would be read as textures.
    const auto* text = std::get_if<std::string>(&value.value);
    if (name == "shader") Read(material.Shader, value);
    else if (name == "queue") Read(material.Queue, value);
    else if (name == "keywords") for (const auto& keyword : value.As<Data::List>()) material.Keywords.insert(keyword.As<std::string>());
    else if (std::holds_alternative<Data::Table>(value.value)) Read(material.Layers[name], value);
    else if (text && text->starts_with('#')) Read(material.Colors[name], value);
    else if (text) Read(material.Layers[name].texture, value);
    else Read(material.Numbers[name], value);
}

// The kind is registered while this constant is initialized; nothing needs to read its value.
[[maybe_unused]] const bool KNOWN = AddAssetKind<Material>({"mat"}, [](const AssetFile& file) {
    auto material = std::make_shared<Material>();
    const Data fields = ParseJson(file.bytes);
    for (const auto& [name, value] : fields.As<Data::Table>()) read(*material, name, value);
    return material;
});

}    // namespace

bool Material::HasShader(std::string_view name) { return find(name); }

Effect Material::OnCanvas() const {
    const Known* shader = find(Shader);
    return shader ? shader->effect : Effect::NONE;
}

Look Material::OnModels() const {
    const Known* shader = find(Shader);
    Look look = shader ? shader->look : Look();
    // A queue of 2501 turns a solid look into a fading one; 2500 or the default -1 leaves it.
    // Looks that already mix in another way keep theirs.
    if (Queue > LAST_SOLID && look.mixing == Mixing::SOLID) look.mixing = Mixing::FADES;
    return look;
}

Color MaterialValues::GetColor(std::string_view name, Color missing) const { return valueOf(Colors, name, missing); }
float MaterialValues::Number(std::string_view name, float missing) const { return valueOf(Numbers, name, missing); }

const MaterialValues::Layer& MaterialValues::Picture(std::string_view name) const {
    // Static, because the caller gets a reference that must stay valid after the return.
    static const Layer none;
    const auto found = Layers.find(name);
    return found == Layers.end() ? none : found->second;
}

}    // namespace engine
