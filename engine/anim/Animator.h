#pragma once

#include "engine/anim/AnimatorStates.h"

namespace engine {

// Moves its object and what stands below it, from state to state: by triggers and values that code sets, or as one state
// ends. content/README.md tells how states are written.
//
//     _card->SetTrigger("EnterLeft");
//     _logo->SetValue("division", 2);
//
// It runs on game time, together with the tweens. Switched off it forgets its state, triggers and values, unless somebody
// saved them.
class Animator : public Component {
    COMPONENT(Animator, Component)

    // One property of an object, as it was drawn.
    struct Target {
        Ref<Object> object;
        AnimatorStates::What what;
        Vec3 drawn;
        Quaternion turn;
        AnimatorStates::Amount shown;
        RECORD(object, what, drawn, turn, shown)
    };

    std::shared_ptr<AnimatorStates> _states;
    float _speed = 1;
    std::vector<std::vector<Target>> _targets;         // of each layer, as its states list them. A copy knows them, too

public:
    const std::shared_ptr<AnimatorStates>& GetStates() const { return _states; }
    void SetStates(std::shared_ptr<AnimatorStates> states);    // begins anew
    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = std::max(0.f, speed); }    // 0: it stands still, but triggers still work

    void SetTrigger(std::string_view name);            // waits until it leads to another state
    void ResetTrigger(std::string_view name);
    void SetValue(std::string_view name, float value); // a number, or a switch: 0 and 1
    float Value(std::string_view name) const;          // 0 if nobody set it; of a trigger, whether it waits

    // At once. So much of the state's time has gone: 1 is its end, and 2.5 the middle of the third lap.
    void Play(std::string_view state, int layer = 0, float part = 0);
    void Reset();                                      // as if it was just switched on

    int LayerCount() const { return int(_layers.size()); }    // 0 while it's switched off
    const std::string& State(int layer = 0) const { return stateOf(layer).name; }
    float Seconds(int layer = 0) const { return stateOf(layer).seconds; }
    float Part(int layer = 0) const;                   // as in Play

    struct Given {
        std::string name;
        float value;
        bool isTrigger;
    };
    struct Saved {
        std::vector<std::pair<std::string, float>> layers;    // state and part
        std::vector<Given> given;
    };
    Saved Save() const;
    void Restore(const Saved& saved);                  // at once

protected:
    void OnCreated() override;
    void OnEnabled() override { Reset(); }
    void OnDisabled() override;

private:
    using What = AnimatorStates::What;
    using Amount = AnimatorStates::Amount;

    struct Layer {
        int state = 0, laps = 0;
        float time = 0;
        float called = -1;                             // events up to here were told
        bool isFresh = true, isStill = false;          // it just began; nothing of it will move any more
        bool isShown = false;
    };

    const AnimatorStates::State& stateOf(int layer) const;
    void findTargets();
    void enter(std::size_t layer, int state, float part = 0);
    bool holds(const AnimatorStates::Change& change, int state) const;
    void change();
    void advance(std::size_t layer, float seconds, std::vector<Binding>& calls);
    void show(std::size_t layer);
    void step();
    static void set(Target& target, const Amount& amount);
    static void stepAll();
    [[maybe_unused]] static const bool STEPPED;

    std::vector<Given> _given;
    std::vector<Layer> _layers;
    bool _asked = false;                               // something was given since the changes were last looked at
};

}    // namespace engine
