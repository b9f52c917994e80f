/*
 * Reads an animation from JSON and refuses one that couldn't be played. Parse checks rate, frames,
 * keys and jumps, fills in what the file may leave out, and finally counts the clips that the
 * first one shows, directly or through others. Drawing leans on this: each part has at least one
 * key, and its keys are in order.
 */
#include "engine/vanim/Timeline.h"

#include "engine/data/Json.h"

#include <map>

namespace engine {

namespace {

void expect(bool good, std::string_view what, const Timeline::Clip& clip) {
    if (!good) throw std::invalid_argument("clip " + clip.name + ": " + std::string(what));
}

constexpr int MOST_CLIPS = 10000;

// A clip and all that stand within it, which it never does itself. Those that are being counted have 0.
int countClips(const Timeline& timeline, const Timeline::Clip& clip, std::map<const Timeline::Clip*, int>& counted) {
    const auto [found, isNew] = counted.emplace(&clip, 0);
    // A map keeps its entries in place, so this reference outlives the calls below that add more.
    int& count = found->second;
    expect(isNew || count, "stands within itself", clip);
    if (!isNew) return count;
    // A clip with two parts that both show a childless clip counts 1 + 1 + 1 = 3.
    int all = 1;
    for (const auto& part : clip.parts) {
        if (!part.clip.empty()) all += countClips(timeline, timeline.Find(part.clip), counted);
        expect(all <= MOST_CLIPS, "shows too many others", clip);
    }
    return count = all;
}

}    // namespace

int Timeline::Clip::FrameOf(std::string_view label) const {
    const auto found = std::ranges::find(labels, label, &Mark::name);
    return found == labels.end() ? 0 : found->frame;
}

const Timeline::Clip& Timeline::Find(std::string_view clip) const {
    const auto found = std::ranges::find(clips, clip, &Clip::name);
    if (found == clips.end()) throw std::invalid_argument("no clip " + std::string(clip));
    return *found;
}

Timeline Timeline::Parse(std::string_view file) {
    Timeline timeline;
    Read(timeline, ParseJson(file));
    if (timeline.clips.empty() || !(timeline.rate >= 1 && timeline.rate <= 240)) throw std::invalid_argument("no animation");
    for (Clip& clip : timeline.clips) {
        expect(clip.frames >= 1 && clip.frames <= 100000, "has no frames", clip);
        for (Part& part : clip.parts) {
            // Comes before the check, which would refuse an end of 0.
            if (part.to == 0) part.to = clip.frames;
            expect(part.from >= 1 && part.from <= part.to, "has a part without frames", clip);
            // One key with the defaults, so that keys[0] below has something to refer to.
            if (part.keys.empty()) part.keys.push_back({.frame = part.from});
            expect(part.keys[0].frame >= 1 && std::ranges::is_sorted(part.keys, {}, &Key::frame), "has keys out of order", clip);
            for (Key& key : part.keys) key.curve = FindEase(key.ease);
        }
        for (const Mark& jump : clip.jumps)
            expect(jump.name.empty() || clip.FrameOf(jump.name), "goes to a label it doesn't have", clip);
    }
    std::map<const Clip*, int> counted;
    countClips(timeline, timeline.clips[0], counted);
    return timeline;
}

}    // namespace engine
