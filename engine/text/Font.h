#pragma once

#include "engine/asset/Asset.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {

class Texture;

// The letters of one weight, from an OpenType file.
class Font : public Asset {
public:
    explicit Font(std::string file);               // an error if it's none
    ~Font() override;

    static const std::shared_ptr<Font>& Default();    // "Font/Default" of the built-in resources
    static void SetDefault(std::shared_ptr<Font> font);
    static std::string SystemFile(std::string_view weight);    // of the typeface that the game uses

    std::shared_ptr<Font> Bold;                    // what <b> takes; without it letters are thickened

    // Lengths are parts of the font size.
    float Ascent() const;
    float Descent() const;                         // downwards positive

    struct Glyph {
        std::uint32_t id;
        std::uint32_t byte;                        // where its character begins in the text
        float x, y, advance;                       // its place beside the pen, and the pen's way
    };
    std::vector<Glyph> Shape(std::string_view text) const;

    // A letter as it appears at one size: white, and to be placed so many pixels right of the pen and above the line.
    struct Picture {
        std::shared_ptr<Texture> texture;          // none for a blank
        int left = 0, top = 0;
    };
    struct Look {
        std::uint32_t id;
        float pixels;                              // font size
        int quarter = 0;                           // how many quarters of a pixel the pen stands right of a whole one
        bool thickened = false, slanted = false;
        bool operator==(const Look&) const = default;
    };
    const Picture& Draw(const Look& look) const;

private:
    void fillGaps(std::vector<Glyph>& glyphs, std::string_view text) const;

    struct State;
    std::unique_ptr<State> _state;
};

}    // namespace engine
