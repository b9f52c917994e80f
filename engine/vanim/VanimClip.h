#pragma once

#include "engine/object/Ref.h"
#include "engine/vanim/Timeline.h"

#include <functional>

namespace engine {

// A clip of a vector animation while it's on its stage: a timeline of its own, which can be sent to any frame. Clips come
// and go with the frames of the one above them, so keep a Ref, never a pointer.
class VanimClip : public Entity {
public:
    // A frame's number, counted from 1 (lower ones mean the first), or its label.
    struct Frame {
        int number = 0;
        std::string_view label;
        Frame(int number) : number(std::max(1, number)) {}
        Frame(std::string_view label) : label(label) {}
        Frame(const std::string& label) : label(label) {}
        Frame(const char* label) : label(label) {}
    };

    const std::string& Path() const { return _path; }        // "_root.mc_scene.card"
    int CurrentFrame() const { return _frame; }
    std::string_view CurrentLabel() const;                   // of this frame, or the last one before it
    bool IsPlaying() const { return _playing; }

    bool GoToAndPlay(Frame frame) { return goTo(frame, true); }     // false if there is no such label
    bool GoToAndStop(Frame frame) { return goTo(frame, false); }
    void Play() { _playing = true; }
    void Stop() { _playing = false; }

    bool Visible = true;
    Ref<VanimClip> Find(std::string_view name) const;        // right within this one

private:
    friend class Vanim;

    // What happened, for the player to tell once the whole stage has moved.
    struct Happening {
        enum Kind { APPEARED, FRAME, EVENT } kind;
        Ref<VanimClip> clip;
        std::string_view event;
    };
    using Happenings = std::vector<Happening>;

    // How everything within a part is drawn.
    struct Look {
        const std::function<void(const Timeline::Part&, const Look&)>& draw;
        float passed;                                        // of this frame
        Matrix place;
        Color color, added{0, 0, 0, 0};
        bool shines = false;
        Look Within(const Timeline::Part& part, const Timeline::Key& key) const;
    };

    struct Child {
        std::size_t part;
        std::unique_ptr<VanimClip> clip;
    };

    VanimClip(const Timeline& timeline, const Timeline::Clip& clip, std::string path);

    bool goTo(Frame frame, bool play);
    void move(bool on, Happenings& told);
    void arrive(Happenings& told);
    void draw(const Look& look) const;

    const Timeline& _timeline;
    const Timeline::Clip& _clip;
    std::string _path;
    int _frame = 1;
    bool _playing = true, _arrived = false, _restarts = false;
    bool _new = true;                                        // until others could send it elsewhere than to frame 1
    std::vector<Child> _children;
};

}    // namespace engine
