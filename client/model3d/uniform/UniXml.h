// What is stored about each uniform: how it's cut, its club's colours, where its number stands, and the patterns of one
// that players colour themselves.
#pragma once

#include "client/Client.h"
#include "client/model3d/player/PlayerModelConfig.h"

namespace model3d {

struct UniXmlObj {
    int ShortCollorType = 1, LongCollorType = 1, ShortSleeveType = 1, LongSleeveType = 1, PantsType = 1;
    bool IsKeeper = false;
    std::string PackageID, UniformID;
    int UniformType = 1;
    Color TeamMainColor{0, 0, 0, 0}, TeamSubColor{0, 0, 0, 0};
    float BackNumberPosY = 0, BackNumberScale = 0;
    int BasePattern = 0, MainPattern = 0, SubPattern = 0;      // 0 is none
    bool Bib = false;

    void ApplyTo(PlayerModelConfig& player, bool isShort) const;
    void AddLayersTo(EditUniformConfig& uniform, Color main, Color sub) const;
};

struct UniformKind {
    std::string TournamentName = "def";
    std::uint32_t TeamID = 0, KitType = 1;
    bool IsKeeper = false;
    std::string PackageID;

    static UniformKind Of(std::uint32_t uniformId, bool isKeeper);    // a row of the tables; keepers all wear a first kit
    AssetPlace Place() const;
};

// What is missing or can't be read is as in a plain uniform.
Answer<UniXmlObj> ReadUniXml(UniformKind kind);
void ReadUniXml(UniXmlObj& uniform, std::string_view text);

}    // namespace model3d
