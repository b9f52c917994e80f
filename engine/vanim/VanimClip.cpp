/*
 * Runs one clip's frames and those of the clips within it, and works out how each part looks. goTo
 * only sets the target; the next move arrives there, adds and drops children and notes what
 * happened for the player to tell. Drawing changes nothing here: it walks the parts, hands down
 * place and colour, and gives each picture or rectangle to a callback.
 */
#include "engine/vanim/VanimClip.h"

namespace engine {

VanimClip::VanimClip(const Timeline& timeline, const Timeline::Clip& clip, std::string path)
    : _timeline(timeline), _clip(clip), _path(std::move(path)) {}

std::string_view VanimClip::CurrentLabel() const {
    const Timeline::Mark* last = nullptr;
    for (const auto& label : _clip.labels) if (label.frame <= _frame && (!last || label.frame >= last->frame)) last = &label;
    return last ? last->name : std::string_view();
}

Ref<VanimClip> VanimClip::Find(std::string_view name) const {
    for (const auto& [part, clip] : _children) if (_clip.parts[part].name == name) return clip.get();
    return nullptr;
}

bool VanimClip::goTo(Frame frame, bool play) {
    const int number = frame.number ? std::min(frame.number, _clip.frames) : _clip.FrameOf(frame.label);
    if (!number) return false;
    // Sent from frame 10 to 5 and then to 20 before it moves, it still shows everything anew: the
    // first order went back, and the flag stays until it arrives.
    _restarts = _restarts || number <= _frame;
    _frame = number;
    _playing = play;
    _arrived = false;
    return true;
}

// A frame on, unless it was sent somewhere and has yet to arrive. Then everything within moves.
void VanimClip::move(bool on, Happenings& told) {
    if (on && _playing && _arrived) {
        const auto jump = std::ranges::find(_clip.jumps, _frame, &Timeline::Mark::frame);
        const int next = jump == _clip.jumps.end() ? _frame % _clip.frames + 1 : _clip.FrameOf(jump->name);
        // A clip that stays on its frame, having only one, doesn't arrive again and so doesn't
        // repeat its events.
        _arrived = next == _frame;
        _frame = next;
    }
    if (!_arrived) arrive(told);
    // New ones wait until the player has told of them, so that an order can send them on before
    // frame 1 happens.
    for (auto& [part, clip] : _children) if (!clip->_new) clip->move(on, told);
}

// Clips within that were here before go on, except after an order to go back: that shows everything anew.
void VanimClip::arrive(Happenings& told) {
    _arrived = true;
    const auto isHere = [this](const Timeline::Part& part) { return part.from <= _frame && _frame <= part.to; };
    std::erase_if(_children, [&](const Child& child) { return _restarts || !isHere(_clip.parts[child.part]); });
    _restarts = false;
    for (std::size_t i = 0; i < _clip.parts.size(); ++i) {
        const auto& part = _clip.parts[i];
        // Children are known by the index of their part, so two parts that show the same clip each
        // have their own.
        if (part.clip.empty() || !isHere(part) || std::ranges::find(_children, i, &Child::part) != _children.end()) continue;
        _children.push_back({i, std::unique_ptr<VanimClip>(
                                    new VanimClip(_timeline, _timeline.Find(part.clip), _path + "." + part.name))});
        told.push_back({Happening::APPEARED, _children.back().clip.get()});
    }
    told.push_back({Happening::FRAME, this});
    for (const auto& event : _clip.events) if (event.frame == _frame) told.push_back({Happening::EVENT, this, event.name});
    for (const auto& jump : _clip.jumps) if (jump.frame == _frame && jump.name.empty()) _playing = false;
}

namespace {

Timeline::Key keyAt(const std::vector<Timeline::Key>& keys, float frame) {
    // With keys at 1 and 11, frame 6 is (6 - 1) / (11 - 1) = 0.5 of the way. The key found lies
    // after the frame and the one before it doesn't, so the division never meets 0.
    const auto next = std::ranges::find_if(keys, [=](const Timeline::Key& key) { return float(key.frame) > frame; });
    if (next == keys.begin()) return keys.front();
    if (next == keys.end()) return keys.back();
    const auto &a = *(next - 1), &b = *next;
    const float t = float(b.curve((frame - float(a.frame)) / float(b.frame - a.frame)));
    return {.at = Mix(a.at, b.at, t), .scale = Mix(a.scale, b.scale, t), .turn = Mix(a.turn, b.turn, t),
            .color = Mix(a.color, b.color, t), .added = Mix(a.added, b.added, t)};
}

}    // namespace

// Between two frames by the part of a frame that has passed, so that motion is as smooth as the display.
void VanimClip::draw(const Look& look) const {
    if (!Visible) return;
    const float frame = float(_frame) + (_playing ? look.passed : 0);
    for (std::size_t i = 0; i < _clip.parts.size(); ++i) {
        const auto& part = _clip.parts[i];
        if (part.from > _frame || part.to < _frame) continue;
        // In its last frame a part stands still: if that is 10, then 10.4 is cut to 10, though a
        // key may lie beyond.
        const auto key = keyAt(part.keys, std::min(frame, float(part.to)));
        const Look inner = look.Within(part, key);
        if (inner.color.a <= 0) continue;
        if (part.clip.empty()) {
            inner.draw(part, inner);
            continue;
        }
        const auto child = std::ranges::find(_children, i, &Child::part);
        if (child != _children.end()) child->clip->draw(inner);
    }
}

VanimClip::Look VanimClip::Look::Within(const Timeline::Part& part, const Timeline::Key& key) const {
    Look inner = *this;
    inner.place = place * Matrix::Of(key.at, Quaternion::Euler({0, 0, key.turn}), {key.scale.x, key.scale.y, 1});
    inner.color = key.color * color;
    // The outer colour tints the light added within: 0.4 at a colour of 0.5, with 0.1 from
    // outside, gives 0.3.
    inner.added = {key.added.r * color.r + added.r, key.added.g * color.g + added.g, key.added.b * color.b + added.b, 0};
    inner.shines = shines || part.shines;
    return inner;
}

}    // namespace engine
