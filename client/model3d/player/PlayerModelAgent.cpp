/*
 * Builds a PlayerModelConfig from table rows and the uniform's own description. GetModel takes the
 * body, boots, head and number from the card, then lays the uniform over them, because the uniform
 * needs to know the sleeve length that the card gave. Layers in the chosen colours are added last,
 * and only for custom uniforms. GetAssetBundleList expects the finished description, since it asks
 * that for the rest of the bundles.
 */
#include "client/model3d/player/PlayerModelAgent.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/model3d/uniform/UniXml.h"

namespace model3d::PlayerModelAgent {

using Qm::MasterData;

namespace {

constexpr int LONG_SLEEVES = 2;

// The table's hair colours run up to 63, so 63 becomes 1 and 21 a third. hairColorIndex multiplies
// by 63 again to compare on the same scale.
EditHeadConfig headOf(const Qm::MasterCardAppearance& look) {
    constexpr float BRIGHTEST = 63;
    return {.Montage = std::string(look.Montage()), .Length = std::string(look.HairLength()), .Shape = std::string(look.HairShape()),
            .BangsShape = std::string(look.HairShapeFront()), .ForeheadWidth = std::string(look.Hairline()), .SpecialType = std::string(look.HairNo()),
            .HairType = std::string(look.HairKind()), .SideShape = std::string(look.HairShapeSide()), .Parting = look.HairParting(),
            .HairColor = {float(look.HairR()) / BRIGHTEST, float(look.HairG()) / BRIGHTEST, float(look.HairB()) / BRIGHTEST},
            .HeadID = look.ZorPlayerId(), .HeadPackageID = std::string(look.FacePkg())};
}

// Says whether his sleeves are short.
bool dress(PlayerModelConfig& player, std::uint32_t cardId) {
    const auto card = MasterData::Card[cardId];
    player.Height = int(card.CardHeight());
    player.Uniform.UniformNumber = int(card.CardNumber());
    const auto look = MasterData::CardAppearance[cardId];
    player.SkinID = look.Skin();
    player.Spike = {std::string(look.SpikePkg()), std::string(look.SpikeId())};
    player.Head.PackageID = std::string(look.FacePkg());
    player.Head.HeadID = look.ZorPlayerId();
    // Package and id of the head are filled either way; without the flag EditHead stays empty and
    // HeadPlace uses them.
    if (look.UseEditFace()) player.Head.EditHead = headOf(look);
    return look.Sleeve() != LONG_SLEEVES;
}

struct Colors { Color main, sub, font; };

// A uniform that players colour: his shirt and his socks lie over each other. Where nobody is in it, a keeper's is white.
Answer<EditUniformConfig> color(UniXmlObj shirt, PlayerLook look, Colors colors) {
    EditUniformConfig uniform{.BackNumberColor = colors.font};
    // A keeper without a card gets Color() for both colours, and his socks are never read.
    const bool isWhite = !look.CardId && look.IsKeeper;
    shirt.AddLayersTo(uniform, isWhite ? Color() : colors.main, isWhite ? Color() : colors.sub);
    if (isWhite) co_return uniform;
    const UniXmlObj socks = co_await ReadUniXml(UniformKind::Of(look.SocksUniformId, false));
    socks.AddLayersTo(uniform, colors.main, colors.sub);
    co_return uniform;
}

// The number's colour comes with the main colour's row; the font colour in the sub colour's row
// isn't used.
Colors colorsOf(const PlayerLook& look) {
    const auto main = MasterData::UniformColor[look.MainColorId], sub = MasterData::UniformColor[look.SubColorId];
    const auto of = [](auto red, auto green, auto blue, auto alpha) { return Color::Bytes(int(red), int(green), int(blue), int(alpha)); };
    return {of(main.ColorR(), main.ColorG(), main.ColorB(), main.ColorA()), of(sub.ColorR(), sub.ColorG(), sub.ColorB(), sub.ColorA()),
            of(main.FontColorR(), main.FontColorG(), main.FontColorB(), main.FontColorA())};
}

}    // namespace

Answer<PlayerModelConfig> GetModel(PlayerLook look) {
    PlayerModelConfig player;
    const bool isKnown = MasterData::Card.Exists(look.CardId) && MasterData::CardAppearance.Exists(look.CardId);
    // Without both rows dress isn't called, so the defaults of PlayerModelConfig stay and the
    // sleeves count as short.
    const bool isShort = !isKnown || dress(player, look.CardId);
    // Must follow dress, which writes the card's number; 0 keeps that one.
    if (look.UniformNumber) player.Uniform.UniformNumber = int(look.UniformNumber);
    player.Uniform.IsCaptain = look.IsCaptain;

    const bool isCustom = MasterData::Uniform[look.UniformId].IsCustomUniform();
    // A custom uniform is read as a field player's even for a keeper.
    const UniXmlObj uniform = co_await ReadUniXml(UniformKind::Of(look.UniformId, look.IsKeeper && !isCustom));
    uniform.ApplyTo(player, isShort);
    player.IsKeeper = look.IsKeeper;
    if (isCustom) player.Uniform.EditUniform = co_await color(uniform, look, colorsOf(look));
    co_return player;
}

std::vector<std::string> GetAssetBundleList(const PlayerLook& look, const PlayerModelConfig& model) {
    std::vector<std::string> bundles{UniformKind::Of(look.UniformId, look.IsKeeper).Place().bundle};
    if (model.Uniform.EditUniform) bundles.push_back(UniformKind::Of(look.SocksUniformId, false).Place().bundle);
    // Bundles of the model that are already in the list are skipped, so the uniform's stays first.
    for (auto& bundle : model.GetRequiredAssetBundlePaths()) if (std::ranges::find(bundles, bundle) == bundles.end()) bundles.push_back(bundle);
    return bundles;
}

}    // namespace model3d::PlayerModelAgent
