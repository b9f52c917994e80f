#pragma once

#include "engine/ui/Graphic.h"
#include "engine/vanim/VanimClip.h"

#include <map>

namespace engine {

// Plays a vector animation in the middle of its rectangle. Clips are named by their path, "_root" being all of it.
//
//     vanim->Load({.path = "effect/levelup"});
//     vanim->GoToAndPlay("_root.mc_star", "fr_star5");
//     vanim->OnEvent("animeEnd").Add({this, &LevelUp::OnEnd});
class Vanim : public Graphic {
    COMPONENT(Vanim, Graphic)

public:
    Vanim();
    ~Vanim() override;

    static constexpr std::string_view ROOT = "_root";

    bool IsSmooth = true;                  // else it moves only as often as it has frames, which is cheaper
    double Pace = 1;                       // how fast its time goes by; at 0 it rests

    // Without loaders everything comes from the built-in resources, pictures from the folder of the animation.
    struct Source {
        std::string path;
        std::function<std::string(const std::string& path)> data;                          // the animation's bytes
        std::function<std::shared_ptr<Texture>(const std::string& path)> texture;    // "path/picture"; none is left out
        bool additionalColor = false;      // shows the colours that the animation adds
        bool autoUpdate = true;            // else somebody calls Advance
    };
    bool Load(const Source& source);       // false and a log line if there is no such animation
    void Restart();
    bool IsLoaded() const { return _root != nullptr; }
    const std::string& Path() const { return _path; }
    void FitForHeight(int height);         // the height of its stage, in units
    void Advance(double seconds);
    void AdvanceByItself();                // by the time of this frame, unless its source says that somebody else does

    // A clip that isn't there yet does it when it appears; with `always` each time it appears.
    void GoToAndPlay(std::string_view clip, VanimClip::Frame frame, bool always = false) {
        order(clip, frame, true, always);
    }
    void GoToAndStop(std::string_view clip, VanimClip::Frame frame, bool always = false) {
        order(clip, frame, false, always);
    }
    Ref<VanimClip> Find(std::string_view clip) const;

    // All are called while the animation moves on, never from within the calls above.
    Event<Ref<Vanim>, const std::string&>& OnEvent(const std::string& event) { return _onEvent[event]; }
    Event<Ref<VanimClip>>& OnClipLoaded(const std::string& clip) { return _onLoaded[clip]; }      // each time it appears
    Event<Ref<VanimClip>>& OnClipFrame(const std::string& clip) { return _onFrame[clip]; }

    std::vector<std::string> Pictures() const;
    std::vector<std::string> Events() const;
    std::vector<std::string> Clips() const;
    std::vector<std::string> Labels() const;

    // What all animations of that path draw a picture with: its main texture can be exchanged. None if nobody plays one.
    static std::shared_ptr<Material> FindPicture(std::string_view animation, std::string_view picture);

    void Draw(Painter& painter, const Matrix& place, Color color) override;

private:
    struct Order {
        std::string clip;
        int number;
        std::string label;
        bool play, always;
    };
    struct Picture {
        std::shared_ptr<Material> material;
        Vec2 size;                         // of its first texture
    };

    void order(std::string_view clip, VanimClip::Frame frame, bool play, bool always);
    void tell();
    void tell(const VanimClip::Happening& happening);

    std::string _path;
    Timeline _timeline;
    std::unique_ptr<VanimClip> _root;
    std::map<std::string, Picture, std::less<>> _pictures;
    std::vector<Order> _orders;
    VanimClip::Happenings _told;
    std::map<std::string, Event<Ref<Vanim>, const std::string&>, std::less<>> _onEvent;
    std::map<std::string, Event<Ref<VanimClip>>, std::less<>> _onLoaded, _onFrame;
    double _passed = 0;                    // of the frame that is shown
    float _scale = 1;
    bool _additionalColor = false, _autoUpdate = true;
};

}    // namespace engine
