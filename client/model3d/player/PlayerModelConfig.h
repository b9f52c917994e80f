// What a player looks like, in words and numbers, and where each piece of him is stored.
#pragma once

#include "client/Client.h"
#include "engine/asset/Blueprint.h"

namespace model3d {

struct AssetPlace { std::string bundle, asset; };

// Packages of the game's content that share their bodies and skins.
std::string_view GetCommonPackageID(std::string_view package);

// What a pattern of a made-up shirt lies on.
ENUM(EditUniformPartsKind, CaptainMark, Pants, Shirt, Socks, UserCustom)

// A shirt out of patterns, each in its colour.
struct EditUniformConfig {
    struct Layer {
        EditUniformPartsKind PartsKind{};
        int PartsNo = 0;                               // below 1: what all patterns of its kind begin with
        Color EditColor{0, 0, 0, 0};                   // without any: the pattern's own
    };

    std::vector<Layer> Layers;                         // from below
    int NumberFont = 1;
    Color BackNumberColor{0, 0, 0, 0}, BibColor{0, 0, 0, 0};    // the bib is a plate behind the number; none without alpha

    AssetPlace PatternPlace(const Layer& layer) const;
    AssetPlace NumberPlace() const;
    std::string Signature() const;                     // the same for the same picture
};

struct UniformConfig {
    std::string PackageID = "00000000", UniformID = "u0052";
    int UniformType = 1;                               // first or second kit; of a referee the colour
    int UniformHalfType = 0;                           // another kind of the same kit; 0 is none
    int LODLevel = 0;                                  // each halves the picture's sides
    int UniformNumber = 0;
    float BackNumberPosY = 0.455f, BackNumberScale = 0.89f;
    std::optional<EditUniformConfig> EditUniform;      // in place of the kit's picture
    bool IsCaptain = false;

    std::string UniformTexture(bool isKeeper, bool isReferee) const;    // "u0123p1"
};

// A head out of a face and hair.
struct EditHeadConfig {
    std::string Montage = "111111";
    std::string Length = "lg", Shape = "af", BangsShape = "bk", ForeheadWidth = "NM", SpecialType, HairType, SideShape;
    int Parting = 0;
    Color HairColor{1, 0, 0, 1};
    std::uint32_t HeadID = 0;                          // of a face of its own; 0 is one of the common ones
    std::string HeadPackageID;

    void Normalise();                                  // what some lengths make of the shape
    std::string GetHairModelName() const;              // all of these of a normalised one
    AssetPlace FacePlace() const;
    AssetPlace HairPlace() const;
    AssetPlace FaceTexturePlace(int skin) const;
    AssetPlace CommonFaceTexturePlace(int skin) const;
    std::optional<AssetPlace> HairTexturePlace() const;
};

struct BodysetModelConfig {
    int CollorType = 1, SleeveType = 1, PantsType = 1; // sleeves: short, long, long, short with long ones below
    std::string PackageID = "00000000";                // without one there is no body
};

struct HeadModelConfig {
    std::string PackageID = "00000000";                // without one there is no head, unless it's made of parts
    std::uint32_t HeadID = 0;
    std::optional<EditHeadConfig> EditHead;
};

struct SpikeModelConfig {
    std::string PackageID = "00000000", SpikeID = "k0064";
};

// Something that he carries. The first one with UseBone is what he hangs on, in place of his body.
struct PropModelConfig {
    std::string PropID;
    std::shared_ptr<engine::Blueprint> Blueprint;      // nothing is loaded then
    bool UseBone = false, UseUniTex = false, RebindBone = false;
};

struct PlayerModelConfig {
    static constexpr int DefaultHeight = 180;

    int SkinID = 2, Height = DefaultHeight;
    bool IsKeeper = false, IsReferee = false;
    bool UseLOD = false;                               // also has a plainer body, for afar
    UniformConfig Uniform;
    std::vector<UniformConfig> LayeredUniform;         // over the first one
    BodysetModelConfig Bodyset;
    SpikeModelConfig Spike;
    HeadModelConfig Head;
    std::vector<PropModelConfig> Props;

    AssetPlace BodysetPlace() const;
    AssetPlace LODBodysetPlace() const;
    AssetPlace HeadPlace() const;                      // of a head that isn't made of parts
    AssetPlace SpikePlace() const;
    static AssetPlace FarMaterialPlace(std::string_view part);     // how a "face", "hair" or "spike" is painted from afar
    AssetPlace KitPlace(const UniformConfig& uniform) const;
    AssetPlace NumberPlace(const UniformConfig& uniform) const;
    AssetPlace SkinPlace(const UniformConfig& uniform) const;
    bool HasEditHead() const { return Head.EditHead && !IsReferee; }

    std::vector<AssetPlace> GetRequiredAssets() const;
    std::vector<std::string> GetRequiredAssetBundlePaths() const;    // each once
};

AssetPlace PropPlace(const PropModelConfig& prop);

constexpr char COMMON_BUNDLE[] = "qm/ma/mama";

}    // namespace model3d
