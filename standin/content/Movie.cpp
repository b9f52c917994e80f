/*
 * Films an animation without a clock: it's moved on by equal steps, each step is drawn into a
 * target and copied into the file, and the sound follows once all pictures are in.
 */
#include "standin/content/Movie.h"

#include "engine/render/RenderTarget.h"
#include "engine/vanim/Vanim.h"
#include "standin/content/MovieFile.h"
#include "standin/content/Sound.h"

namespace content {

void MakeMovie(const std::filesystem::path& path, const Film& film, const Sound& sound) {
    engine::Object stage("Stage");
    const auto vanim = stage.Add<engine::Vanim>();
    const auto texture = [&](const std::string& name) {
        // Only the part after the last slash counts; without a slash, rfind + 1 is 0 and the whole
        // name is used. A picture that isn't there throws.
        return engine::Texture::FromPng(film.pictures.at(name.substr(name.rfind('/') + 1)));
    };
    if (!vanim->Load({.path = "film",
                      .data = [&](auto&) { return film.animation; },
                      .texture = texture,
                      .additionalColor = true}))
        throw std::invalid_argument("can't be played");
    vanim->FitForHeight(film.height);

    MovieFile file(path, film.width, film.height, film.rate);
    engine::RenderTarget target(film.width, film.height);
    const auto middle = engine::Matrix::Of({float(film.width) / 2, float(film.height) / 2}, {}, {1, 1, 1});
    const int pictures = int(film.seconds * film.rate);
    for (int i = 0; i < pictures; ++i) {
        // The step comes before the drawing, so the first picture shows the animation after 1/rate
        // seconds, not at 0.
        vanim->Advance(1. / film.rate);
        target.Draw([&](engine::Painter& painter) { vanim->Draw(painter, middle, {}); }, engine::Color{0, 0, 0});
        file.Add(*target.Copy());
    }
    const auto cut = [&](std::vector<float> side) {    // a song is longer, and fades out
        constexpr std::size_t FADE = Sound::RATE / 2;
        side.resize(std::size_t(film.seconds * Sound::RATE));
        // Goes backwards from the end: the last sample is multiplied by 0, those before it by ever
        // more.
        for (std::size_t i = 0; i < std::min(FADE, side.size()); ++i) side.end()[-1 - long(i)] *= float(i) / FADE;
        return side;
    };
    file.Finish(cut(sound.Left()), cut(sound.Right()));
}

}    // namespace content
