// The states of an Animator, as they are stored. content/README.md tells how people write them.
#pragma once

#include "engine/anim/Ease.h"
#include "engine/asset/Asset.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

class AnimatorStates : public Asset {
public:
    // What moves of an object. All but ACTIVE count from how it's drawn.
    enum class What { POSITION, TURN, SCALE, ALPHA, COLOR, ACTIVE };
    using Amount = std::array<float, 4>;
    static constexpr Amount AsDrawn(What what) {
        if (what == What::ACTIVE) return {-1};         // else it's on or off
        return what == What::POSITION || what == What::TURN ? Amount{} : Amount{1, 1, 1, 1};
    }

    struct Key {
        float at;
        Amount amount;
        Ease ease;                                     // of the way to here
    };
    struct Moved {
        std::string path;
        What what;
        bool operator==(const Moved&) const = default;
    };
    struct Track {
        std::size_t moved;                             // in its layer's list
        std::vector<Key> keys;                         // in the order of their times; never empty
        Amount At(float time, What what) const;
    };
    struct Call {
        float at;
        std::vector<Binding> handlers;
    };
    struct State {
        std::string name;
        float seconds = 0;
        bool loops = false;
        int next = -1;                                 // none: it stays at its end
        std::vector<Track> tracks;
        std::vector<Call> calls;
    };
    struct Condition {
        std::string value;
        char is;                                       // '=', '>' or '<' the number
        float number;
        bool isNot = false;
    };
    struct Change {
        std::string trigger;                           // none: as soon as the conditions hold
        std::vector<Condition> when;
        int from = -1, to = 0;                         // -1: any other state; with a trigger also this one
    };
    struct Layer {
        std::vector<State> states;                     // never empty
        std::vector<Change> changes;
        std::vector<Moved> moved;                      // by any of the states
        int start = 0;
        int Find(std::string_view state) const;        // an error if there is none
    };

    std::vector<Layer> Layers;

    static std::shared_ptr<AnimatorStates> Parse(std::string_view xml);    // an error names the line
};

}    // namespace engine
