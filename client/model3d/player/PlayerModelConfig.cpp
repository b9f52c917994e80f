/*
 * Works out, from the words and numbers of a description, the bundle and the path of each piece.
 * It loads nothing: every place is text put together by fixed patterns, so a changed prefix or
 * digit count points to another asset. GetRequiredAssets gathers the places that a description
 * calls for, and GetRequiredAssetBundlePaths reduces them to their bundles. Heads made of parts
 * have to pass through Normalise before their hair is named.
 */
#include "client/model3d/player/PlayerModelConfig.h"

#include "engine/text/Characters.h"
#include "engine/text/Format.h"

namespace model3d {

namespace {

constexpr char EDIT_BUNDLE[] = "qm/3d/3dte", FACES_BUNDLE[] = "qm/3d/3dft", HAIR_BUNDLE[] = "qm/3d/3dht";

std::string blueprint(const std::string& folder, const std::string& name) { return "BundleData/3d/" + folder + "/Blueprints/" + name + ".blueprint"; }

// Fractions are cut off: 1, 0.5, 0, 1 gives ":255:127:0:255/". The separators keep neighbouring
// numbers from running together.
std::string bytesOf(Color color) {
    return Format(":{0}:{1}:{2}:{3}/", int(color.r * 255), int(color.g * 255), int(color.b * 255), int(color.a * 255));
}

// Which of the seven common colours of hair is nearest, from 1; 0 without a shape.
int hairColorIndex(const EditHeadConfig& head) {
    if (head.Shape.empty()) return 0;
    constexpr int BRIGHTEST = 63;
    constexpr std::array<std::array<int, 3>, 7> COLORS{{{11, 7, 4}, {14, 10, 7}, {18, 14, 10}, {30, 25, 21}, {33, 28, 21}, {5, 4, 3}, {8, 5, 3}}};
    const std::array hair{int(head.HairColor.r * BRIGHTEST), int(head.HairColor.g * BRIGHTEST), int(head.HairColor.b * BRIGHTEST)};
    // Nearest means the smallest sum of squared differences. Hair of 12, 8, 5 is 3 away from the
    // first colour and 12 from the second, so the result is 1. On a tie the earlier colour wins.
    const auto nearest = std::ranges::min_element(COLORS, {}, [&](auto& color) {
        int distance = 0;
        for (std::size_t i = 0; i < 3; ++i) distance += (color[i] - hair[i]) * (color[i] - hair[i]);
        return distance;
    });
    return int(nearest - COLORS.begin()) + 1;
}

}    // namespace

// The result views either a literal or the caller's own text, so that text must outlive it.
// "00000005" gives "00000002"; packages not named here come back unchanged.
std::string_view GetCommonPackageID(std::string_view package) {
    if (package == "00000001") return "00000000";
    if (package == "00000004" || package == "00000005") return "00000002";
    return package;
}

// ---- Uniforms ------------------------------------------------------------------------------------------------------

AssetPlace EditUniformConfig::PatternPlace(const Layer& layer) const {
    // In the order of EditUniformPartsKind, whose value is the index; both must change together. A
    // Shirt layer with PartsNo 7 is "sh_007", with 0 "sh_base".
    constexpr const char* PREFIXES[] = {"ca", "pa", "sh", "so", "uc"};
    const std::string number = layer.PartsNo < 1 ? "base" : Format("{0:000}", layer.PartsNo);
    return {EDIT_BUNDLE, Format("BundleData/3d/uniform/edit/uni/image/{0}_{1}.png", PREFIXES[std::size_t(layer.PartsKind)], number)};
}

AssetPlace EditUniformConfig::NumberPlace() const {
    return {EDIT_BUNDLE, Format("BundleData/3d/uniform/edit/font/image/nb{0:00}a.png", NumberFont)};
}

// Layers are written in their order, so the same patterns stacked differently give another text.
// Shirt pattern 7 in opaque white adds "2:7:255:255:255:255/".
std::string EditUniformConfig::Signature() const {
    std::string signature = bytesOf(BibColor);
    for (auto& layer : Layers) signature += Format("{0}:{1}", int(layer.PartsKind), layer.PartsNo) + bytesOf(layer.EditColor);
    return signature;
}

std::string UniformConfig::UniformTexture(bool isKeeper, bool isReferee) const {
    // Comes first, so a referee's name ignores keeper, half type and UniformID. A keeper's second
    // kit with half type 1 is "u0123g2_half1".
    if (isReferee) return Format("referee_{0}", UniformType);
    const std::string half = UniformHalfType ? Format("_half{0}", UniformHalfType) : "";
    return UniformID + (isKeeper ? "g" : "p") + std::to_string(UniformType) + half;
}

AssetPlace PlayerModelConfig::KitPlace(const UniformConfig& uniform) const {
    const std::string name = uniform.UniformTexture(IsKeeper, IsReferee);
    if (IsReferee) return {COMMON_BUNDLE, "BundleData/3d/uniform/referee/image/" + name + ".png"};
    return {Format("qm/3d/{0}/3dut{0}_{1}", uniform.PackageID, uniform.UniformID),
            Format("BundleData/3d/uniform/texture/{0}/uni/image/{1}.png", uniform.PackageID, name)};
}

AssetPlace PlayerModelConfig::NumberPlace(const UniformConfig& uniform) const {
    // The number's picture lies in the same bundle as the kit's, so KitPlace decides the bundle
    // here too.
    return {KitPlace(uniform).bundle, Format("BundleData/3d/uniform/texture/{0}/font/image/{1}_back.png", uniform.PackageID,
                                             uniform.UniformTexture(IsKeeper, IsReferee))};
}

AssetPlace PlayerModelConfig::SkinPlace(const UniformConfig& uniform) const {
    const auto package = GetCommonPackageID(uniform.PackageID);
    return {Format("qm/3d/{0}/3d3d{0}", package), Format("BundleData/3d/uniform/common/{0}/skin/image/skin{1}.png", package, SkinID)};
}

// ---- Bodies, boots, what they carry --------------------------------------------------------------------------------

AssetPlace PlayerModelConfig::BodysetPlace() const {
    // Collar 1, sleeves 1 and pants 1 of a field player give "001a01p". Sleeve types count from 1,
    // which is "a"; 4 is "d".
    const std::string name = Format("{0:000}{1}{2:00}{3}", Bodyset.CollorType, std::string(1, char('a' + Bodyset.SleeveType - 1)),
                                    Bodyset.PantsType, IsKeeper ? "g" : "p");
    const auto package = GetCommonPackageID(Bodyset.PackageID);
    return {Format("qm/3d/{0}/3dum{0}_{1}", package, name), blueprint(Format("uniform/common/{0}/bodyset/model", package), name)};
}

AssetPlace PlayerModelConfig::LODBodysetPlace() const {
    constexpr const char* SLEEVES[] = {"short", "long", "long", "inner"};
    // Clamping keeps the index inside SLEEVES for any number: 0 becomes "short", 9 becomes
    // "inner". Types 2 and 3 share one far body.
    const auto sleeve = std::size_t(std::clamp(Bodyset.SleeveType, 1, int(std::size(SLEEVES)))) - 1;
    const std::string name = Format("c_{0}_sleeve_{1}", SLEEVES[sleeve], IsKeeper ? "gk" : "p");
    const auto package = GetCommonPackageID(Bodyset.PackageID);
    return {Format("qm/3d/{0}/3dum{0}_{1}", package, name), blueprint(Format("uniform/common/{0}/lod/model", package), name)};
}

AssetPlace PlayerModelConfig::SpikePlace() const {
    return {Format("qm/3d/{0}/3dsp{0}_{1}", Spike.PackageID, Spike.SpikeID), blueprint(Format("spike/{0}/model/{1}", Spike.PackageID, Spike.SpikeID), Spike.SpikeID)};
}

AssetPlace PlayerModelConfig::FarMaterialPlace(std::string_view part) {
    return {COMMON_BUNDLE, Format("BundleData/3d/{0}/lod/Materials/{1}.mat", part == "spike" ? "spike" : "head", part)};
}

AssetPlace PropPlace(const PropModelConfig& prop) { return {"qm/3d/pr/3dpr_" + prop.PropID, blueprint("prop/" + prop.PropID, prop.PropID)}; }

// ---- Heads ---------------------------------------------------------------------------------------------------------

AssetPlace PlayerModelConfig::HeadPlace() const {
    // Referees share one head whatever HeadID says, though the package is still read from Head.
    const std::string head = IsReferee ? "referee001" : std::to_string(Head.HeadID);
    return {Format("qm/3d/{0}/3dhe{0}_{1}", Head.PackageID, head), blueprint(Format("head/real/{0}/model/{1}", Head.PackageID, head), head)};
}

// Only "sh" is touched. With no shape or "nr" the shape is emptied, and GetHairModelName then
// gives "sh_nm" for forehead "NM"; with another shape the length becomes "vs". A second call
// changes nothing.
void EditHeadConfig::Normalise() {
    if (Length != "sh") return;
    if (Shape.empty() || Shape == "nr") Shape.clear();
    else Length = "vs";
}

std::string EditHeadConfig::GetHairModelName() const {
    if (Shape == "sp") return "sp_" + SpecialType;
    const std::string forehead = ToLower(ForeheadWidth);
    if (Shape.empty()) return "sh_" + forehead;
    // These shapes have no parting in their names: the defaults give "lg_af_bk_nm". Other shapes
    // carry it in two digits, as "02" before the forehead.
    for (const char* simple : {"mh", "af", "dd", "cr"}) if (Shape == simple) return Format("{0}_{1}_{2}_{3}", Length, Shape, BangsShape, forehead);
    return Format("{0}_{1}_{2}_{3:00}_{4}", Length, Shape, BangsShape, Parting, forehead);
}

AssetPlace EditHeadConfig::FacePlace() const {
    const std::string name = "mon" + ToLower(Montage);
    return {"qm/3d/3dfa_" + name, blueprint("head/edit/face/model/" + name, name)};
}

AssetPlace EditHeadConfig::HairPlace() const {
    const std::string name = GetHairModelName();
    return {"qm/3d/3dha_" + name, blueprint("head/edit/hair/model/" + name, name)};
}

AssetPlace EditHeadConfig::FaceTexturePlace(int skin) const {
    // A face of its own has one picture, for which skin and hair colour don't matter.
    if (!HeadID) return CommonFaceTexturePlace(skin);
    return {Format("qm/3d/{0}/3dft{0}", HeadPackageID), Format("BundleData/3d/head/edit/face/{0}/Textures/{1}.png", HeadPackageID, HeadID)};
}

AssetPlace EditHeadConfig::CommonFaceTexturePlace(int skin) const {
    return {FACES_BUNDLE, Format("BundleData/3d/head/edit/face/Textures/face_{0}_{1}.png", skin, hairColorIndex(*this))};
}

std::optional<AssetPlace> EditHeadConfig::HairTexturePlace() const {
    // Special hair is named by SpecialType alone; other hair needs a SideShape, and without one
    // there is no place to return.
    if (Shape != "sp" && SideShape.empty()) return {};
    return AssetPlace{HAIR_BUNDLE, "BundleData/3d/head/edit/hair/Textures/" + (Shape == "sp" ? "sp_" + SpecialType : HairType + "_" + SideShape) + ".png"};
}

// ---- All of it -----------------------------------------------------------------------------------------------------

std::vector<AssetPlace> PlayerModelConfig::GetRequiredAssets() const {
    std::vector<AssetPlace> places;
    std::vector<UniformConfig> uniforms{Uniform};
    uniforms.insert(uniforms.end(), LayeredUniform.begin(), LayeredUniform.end());
    for (auto& uniform : uniforms) {
        // The patterns of a made-up shirt share the bundle of its number, so this one place brings
        // in their bundle as well.
        places.push_back(uniform.EditUniform ? uniform.EditUniform->NumberPlace() : KitPlace(uniform));
        places.push_back(SkinPlace(uniform));
    }
    if (!Bodyset.PackageID.empty()) {
        places.push_back(BodysetPlace());
        if (UseLOD) places.push_back(LODBodysetPlace());
    }
    if (!Spike.PackageID.empty()) places.push_back(SpikePlace());
    if (HasEditHead()) {
        // A copy, because Normalise changes the head and this method must leave the description as
        // it is.
        EditHeadConfig head = *Head.EditHead;
        head.Normalise();
        for (auto& place : {head.FacePlace(), head.HairPlace(), head.FaceTexturePlace(SkinID)}) places.push_back(place);
    } else if (!Head.PackageID.empty()) {
        places.push_back(HeadPlace());
    }
    for (auto& prop : Props) if (!prop.Blueprint && !prop.PropID.empty()) places.push_back(PropPlace(prop));
    return places;
}

std::vector<std::string> PlayerModelConfig::GetRequiredAssetBundlePaths() const {
    // The common bundle is always in the list, which also covers the far materials that
    // GetRequiredAssets doesn't name.
    std::vector<std::string> paths{COMMON_BUNDLE};
    for (auto& place : GetRequiredAssets()) if (std::ranges::find(paths, place.bundle) == paths.end()) paths.push_back(place.bundle);
    return paths;
}

}    // namespace model3d
