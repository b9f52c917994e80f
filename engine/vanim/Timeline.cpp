#include "engine/vanim/Timeline.h"

#include "engine/data/Json.h"

namespace engine {

namespace {

void expect(bool good, std::string_view what, const Timeline::Clip& clip) {
    if (!good) throw std::invalid_argument("clip " + clip.name + ": " + std::string(what));
}

// Clips stand within clips, but none within itself.
void checkNesting(const Timeline& timeline, const Timeline::Clip& clip, std::vector<const Timeline::Clip*>& above,
                  std::vector<const Timeline::Clip*>& checked) {
    expect(std::ranges::find(above, &clip) == above.end(), "stands within itself", clip);
    if (std::ranges::find(checked, &clip) != checked.end()) return;
    above.push_back(&clip);
    for (const auto& part : clip.parts)
        if (!part.clip.empty()) checkNesting(timeline, timeline.Find(part.clip), above, checked);
    above.pop_back();
    checked.push_back(&clip);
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
            if (part.to == 0) part.to = clip.frames;
            expect(part.from >= 1 && part.from <= part.to, "has a part without frames", clip);
            if (part.keys.empty()) part.keys.push_back({.frame = part.from});
            expect(std::ranges::is_sorted(part.keys, {}, &Key::frame), "has keys out of order", clip);
            for (Key& key : part.keys) key.curve = FindEase(key.ease);
        }
        for (const Mark& jump : clip.jumps)
            expect(jump.name.empty() || clip.FrameOf(jump.name), "goes to a label it doesn't have", clip);
    }
    std::vector<const Clip*> above, checked;
    checkNesting(timeline, timeline.clips[0], above, checked);
    return timeline;
}

}    // namespace engine
