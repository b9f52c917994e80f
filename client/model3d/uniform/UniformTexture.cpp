/*
 * Puts a player's uniform together in one picture, with the kit in the upper three quarters and
 * skin in the lowest. The first uniform is copied in, further ones are laid over it, and each may
 * add a captain's mark and a number. Only one picture is in the making at a time, across all waits
 * for loading. Shirts made of patterns are drawn apart and kept under their signature and level
 * for the next player.
 */
#include "client/model3d/uniform/UniformTexture.h"

#include "client/model3d/mount/ResidentResourceMan.h"
#include "client/model3d/uniform/Image2D.h"
#include "engine/text/Format.h"

namespace model3d {

namespace Resident = resident_man::ResidentResourceMan;
using mount_man::MountMan::Load;

namespace {

constexpr int WIDTH = 256, HEIGHT = 512, KIT_HEIGHT = 384;

// Units are shares of the whole picture, not pixels, so the same layouts fit at each level of
// detail.
constexpr Layout KIT{0, 0, WIDTH, KIT_HEIGHT, Mapping::Nop, WIDTH, KIT_HEIGHT}, KIT_PLACE{0, 0, WIDTH, KIT_HEIGHT, Mapping::Nop, WIDTH, HEIGHT};
// Takes the lowest quarter of the skin picture, rows 192 to 256, and puts it in rows 384 to 512.
constexpr Layout SKIN{0, 192, 256, 64, Mapping::Nop, 256, 256}, SKIN_PLACE{0, KIT_HEIGHT, WIDTH, HEIGHT - KIT_HEIGHT, Mapping::Nop, WIDTH, HEIGHT};
constexpr Layout MARK{0, 0, 64, 24, Mapping::Nop, WIDTH, KIT_HEIGHT};
// Sizes are those before the turn: the first covers x 191 to 205 and y 30 to 116.
constexpr Layout MARK_PLACES[] = {{191, 30, 86, 14, Mapping::CW270, WIDTH, HEIGHT}, {183, 135, 86, 14, Mapping::CW270, WIDTH, HEIGHT}};    // long, short sleeve

void addCaptainMark(Image2D& image, const std::shared_ptr<Texture>& source, Layout mark) {
    // Both places are painted, so one picture serves either sleeve length.
    for (auto& place : MARK_PLACES) image.AddLayer(source, {}, mark, place);
}

// The back stands on its head, so the last digit comes first.
void addBackNumber(Image2D& image, const UniformConfig& uniform, const std::shared_ptr<Texture>& digits, Color color) {
    // The limit of 99 also protects the unsigned 2 - number.size() below, which would wrap round
    // with three digits.
    if (!digits || uniform.UniformNumber < 0 || uniform.UniformNumber > 99) return;
    constexpr int MARGIN = 2;
    constexpr float DIGIT_WIDTH = 20, DIGIT_HEIGHT = 32;
    const float wide = 2 * DIGIT_WIDTH * uniform.BackNumberScale, high = DIGIT_HEIGHT * uniform.BackNumberScale;
    // At scale 1 and position 0, wide is 40, high is 32, left is 108 and top is 80.
    const float left = float(WIDTH) / 2 - wide / 2, top = uniform.BackNumberPosY * KIT_HEIGHT / 8 + 48 + high;
    // Drawn before the digits so that it lies under them. With the numbers above it is a square of
    // 40 from x 108, y 76.
    if (uniform.EditUniform && uniform.EditUniform->BibColor.a > 0)
        image.AddLayer(Texture::White(), uniform.EditUniform->BibColor, {}, {left, wide > high ? top - (wide - high) / 2 : top, wide, std::max(wide, high), Mapping::Nop, WIDTH, HEIGHT});

    const std::string number = std::to_string(uniform.UniformNumber);
    const int band = digits->Height() / 10;
    // A single digit is moved by half its width to stay in the middle: it starts at 118, two
    // digits at 108, each 20 wide.
    Layout place{left + wide / 4 * float(2 - number.size()), top - high / 2, wide / 2, high * 1.5f, Mapping::CW180, WIDTH, HEIGHT};
    for (auto digit = number.rbegin(); digit != number.rend(); ++digit, place.X += place.Width) {
        // The digits lie below each other from 0 down. Rounding up keeps the digit before out:
        // with a height of 128, the 3 starts at 38.4, so at row 39.
        const int from = (digits->Height() * (*digit - '0') + 9) / 10;
        image.AddLayer(digits, color, {float(MARGIN), float(from), float(digits->Width() - 2 * MARGIN), float(band), Mapping::Nop, digits->Width(), digits->Height()}, place);
    }
}

// A made-up shirt is painted once for all who wear it, but again if a pattern was missing.
Answer<std::shared_ptr<Texture>> drawEditUniform(EditUniformConfig config, int level, mount_man::Priority priority) {
    const std::string key = Format("texture:/{0}{1}", config.Signature(), level);
    if (const auto drawn = std::dynamic_pointer_cast<Texture>(Resident::GetResource(key))) co_return drawn;

    Image2D image(std::max(1, WIDTH >> level), std::max(1, KIT_HEIGHT >> level));
    bool isWhole = true;
    for (auto& layer : config.Layers) {
        const auto [bundle, asset] = config.PatternPlace(layer);
        const auto pattern = co_await Load<Texture>(bundle, asset, priority);
        isWhole = isWhole && pattern;
        // All zeros keeps the pattern's own colours. A colour with alpha 0 that isn't black counts
        // as opaque, so (1, 0, 0, 0) paints full red.
        const bool isPlain = layer.EditColor.a == 0 && layer.EditColor.r + layer.EditColor.g + layer.EditColor.b == 0;
        image.AddLayer(pattern, isPlain ? Color() : layer.EditColor.a == 0 ? layer.EditColor.WithAlpha(1) : layer.EditColor);
    }
    if (isWhole) Resident::RegisterResource(key, image.Picture());
    co_return image.Picture();
}

}    // namespace

Answer<std::shared_ptr<Texture>> CreateUniformTexture(PlayerModelConfig player, mount_man::Priority priority) {
    static Counted working;
    while (!working.IsFree()) co_await NextFrame;
    // Held until the coroutine ends. A second player in the same made-up shirt therefore waits,
    // and then finds it finished if no pattern was missing.
    const auto turn = working.Take();

    // At most 8, where 256 >> 8 is still 1 and the picture has at least one pixel each way.
    const int level = std::clamp(player.Uniform.LODLevel, 0, 8);
    Image2D image(WIDTH >> level, HEIGHT >> level);
    std::vector<UniformConfig> layers{player.Uniform};
    layers.insert(layers.end(), player.LayeredUniform.begin(), player.LayeredUniform.end());
    for (std::size_t i = 0; i < layers.size(); ++i) {
        const UniformConfig& uniform = layers[i];
        const auto& edit = uniform.EditUniform;
        const AssetPlace kitPlace = player.KitPlace(uniform), skinPlace = player.SkinPlace(uniform);
        const auto kit = edit ? co_await drawEditUniform(*edit, level, priority) : co_await Load<Texture>(kitPlace.bundle, kitPlace.asset, priority);
        if (i == 0) image.Copy(kit, KIT, KIT_PLACE);
        else image.AddLayer(kit, {}, KIT, KIT_PLACE);
        // The mark is taken from the upper left corner of the kit picture itself.
        if (uniform.IsCaptain) addCaptainMark(image, kit, MARK);
        if (i == 0) image.AddLayer(co_await Load<Texture>(skinPlace.bundle, skinPlace.asset, priority), {}, SKIN, SKIN_PLACE);
        // Referees have no number, and a made-up shirt has none if its number colour has alpha 0.
        // Skips only the number, which is the last step of a layer.
        if (player.IsReferee || (edit && edit->BackNumberColor.a == 0)) continue;
        const AssetPlace digits = edit ? edit->NumberPlace() : player.NumberPlace(uniform);
        addBackNumber(image, uniform, co_await Load<Texture>(digits.bundle, digits.asset, priority), edit ? edit->BackNumberColor : Color());
    }
    co_await NextFrame;    // one shirt a frame, or a match would begin with long ones
    co_return image.Picture();
}

std::shared_ptr<Texture> WithCaptainMark(const std::shared_ptr<Texture>& uniform) {
    if (!uniform) return nullptr;
    Image2D image(uniform->Width(), uniform->Height());
    image.Copy(uniform);
    // The kit lies unscaled at the top of the finished picture, so the mark has the same units
    // there, now out of 512 rows instead of 384.
    addCaptainMark(image, uniform, {MARK.X, MARK.Y, MARK.Width, MARK.Height, Mapping::Nop, WIDTH, HEIGHT});
    return image.Picture();
}

}    // namespace model3d
