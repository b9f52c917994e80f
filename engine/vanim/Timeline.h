// What a vector animation is made of, as its file holds it. content/README.md tells how they are written.
#pragma once

#include "engine/anim/Ease.h"
#include "engine/data/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Timeline {
    // How a part looks at a frame. Between two keys it changes along the curve of the second.
    struct Key {
        int frame = 1;
        Vec2 at, scale{1, 1};
        float turn = 0;                            // degrees, counter-clockwise
        Color color, added{0, 0, 0};
        std::string ease;
        RECORD(frame, at, scale, turn, color, added, ease)

        Ease curve = nullptr;
    };

    // A picture, another clip, or a plain rectangle, from one frame to another.
    struct Part {
        std::string name, picture, clip;
        Vec2 size, pivot{0.5f, 0.5f};              // no size: that of the picture
        bool shines = false;                       // adds its light to what lies below
        int from = 1, to = 0;                      // 0: to the end
        std::vector<Key> keys;
        RECORD(name, picture, clip, size, pivot, shines, from, to, keys)
    };

    // A label, an event, or where a clip goes on: at a label, or nowhere.
    struct Mark {
        int frame = 1;
        std::string name;
        RECORD(frame, name)
    };

    struct Clip {
        std::string name;
        int frames = 1;
        std::vector<Part> parts;                   // later ones cover earlier ones
        std::vector<Mark> labels, events, jumps;
        RECORD(name, frames, parts, labels, events, jumps)

        int FrameOf(std::string_view label) const; // 0 if there is none
    };

    float rate = 30;                               // frames a second
    Vec2 size;                                     // of the stage, whose middle is 0 0
    std::vector<Clip> clips;                       // the first one is the root
    RECORD(rate, size, clips)

    static Timeline Parse(std::string_view file);  // an error says what is wrong with it
    const Clip& Find(std::string_view clip) const;
};

}    // namespace engine
