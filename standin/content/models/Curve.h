/*
 * Interpolates between key frames with cubic Hermite pieces, whose slopes at a key come from its
 * two neighbours. Frames must ascend and match the values in number, and a loop needs a length
 * above 0.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

namespace content {

// A smooth way through key frames, which begins again after `length` frames if it loops.
struct Curve {
    std::vector<float> frames, values;
    float length = 0;
    bool loops = false;

    float At(float frame) const {
        if (values.empty()) return 0;
        // The second fmod brings negative frames into range: with length 30, -3 becomes 27.
        if (loops) frame = std::fmod(std::fmod(frame, length) + length, length);
        int i = int(std::ranges::upper_bound(frames, frame) - frames.begin()) - 1;
        const auto [t0, a] = key(i - 1);
        const auto [t1, b] = key(i);
        const auto [t2, c] = key(i + 1);
        const auto [t3, d] = key(i + 2);
        // Without a loop, key gives the same end key twice before the first and after the last, so
        // the value there is held.
        if (t2 <= t1) return b;
        const float span = t2 - t1, t = std::clamp((frame - t1) / span, 0.f, 1.f), tt = t * t, ttt = tt * t;
        const float in = t2 > t0 ? (c - a) / (t2 - t0) * span : 0, out = t3 > t1 ? (d - b) / (t3 - t1) * span : 0;
        return b * (2 * ttt - 3 * tt + 1) + in * (ttt - 2 * tt + t) + c * (3 * tt - 2 * ttt) + out * (ttt - tt);
    }

private:
    // With 4 keys and length 30 in a loop, key -1 is the last one 30 frames earlier, and key 4 the
    // first one 30 frames later.
    std::pair<float, float> key(int i) const {
        const int count = int(values.size());
        if (!loops) i = std::clamp(i, 0, count - 1);
        const int lap = i < 0 ? -1 : i / count, at = i - lap * count;
        return {frames[std::size_t(at)] + float(lap) * length, values[std::size_t(at)]};
    }
};

}    // namespace content
