#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace content {

// A sound that is put together from notes. The same notes give the same file.
class Sound {
public:
    static constexpr int RATE = 44100;

    struct Note {
        std::string_view wave;        // "sine", "soft", "bright", "noise"
        double at, length;            // seconds
        double from, to;              // hertz; of noise the middle of what is heard
        double attack = 0.003;        // seconds until it's there
        double fall = 60;             // decibels by its end
        double volume = 1, pan = 0;
        double shake = 0;             // hertz of a trill
    };

    Sound(double seconds, bool isLoop);    // what rings on after a loop's end is heard at its beginning

    void Add(const Note& note);
    void AddRoom(double share);            // echoes of a hall
    void Finish(double peak);              // its end, and how loud it is: 1 at most

    enum class Format { EXACT, SMALL };    // the second for what is long: a tenth of the size
    std::string File(Format format = Format::EXACT) const;

    const std::vector<float>& Left() const { return _left; }
    const std::vector<float>& Right() const { return _right; }

private:
    std::vector<float> _left, _right;
    bool _isLoop;
};

}    // namespace content
