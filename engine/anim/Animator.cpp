/*
 * Plays an AnimatorStates on its owner's objects, with one current state per layer. Each frame
 * stepAll steps the running animators: step takes the changes that now hold, advances the layers
 * still moving, shows their amounts on the objects, and only then calls the events that were
 * passed. Reset enters the start states, and an empty _layers marks an animator that is switched
 * off. Amounts are relative to how an object was drawn, so that has to be read before anything
 * moves it.
 */
#include "engine/anim/Animator.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace engine {

STORED(Animator, _states, _speed, _targets)

namespace {

// An animator stands here once, as Reset looks before it adds. One that was switched off stays
// until the next stepAll drops it.
std::vector<Ref<Animator>> running;

}    // namespace

// Initialising this constant is what registers both functions with the World. The list is emptied
// at the end, so it holds no animators beyond that stage.
const bool Animator::STEPPED = World::At(Stage::ANIMATION, &Animator::stepAll) && World::At(Stage::END, [] { running.clear(); });

void Animator::stepAll() {
    std::erase_if(running, [](auto& each) { return !each || !each->IsRunning(); });
    // Goes by index and holds its own Ref, since a handler may switch on another animator, and the
    // push_back may move the list. One added that way is still stepped in this frame.
    for (std::size_t i = 0; i < running.size(); ++i) {
        const Ref<Animator> each = running[i];
        if (!each || !each->IsRunning()) continue;
        // An error ends the frame for this animator alone; the others still get theirs.
        try { each->step(); } catch (...) { LogError(each, "animator"); }
    }
}

// ---- What it's asked for -------------------------------------------------------------------------------------------

void Animator::SetStates(std::shared_ptr<AnimatorStates> states) {
    // Setting the same states again doesn't restart them.
    if (_states == states) return;
    _states = std::move(states);
    _layers.clear();
    // Puts the parts back before the old targets are dropped: findTargets takes what it sees as
    // drawn, and would otherwise build the new states on a half-finished move.
    for (auto& layer : std::exchange(_targets, {})) for (auto& target : layer) set(target, AnimatorStates::AsDrawn(target.what));
    if (IsRunning()) Reset();
}

void Animator::Reset() {
    _layers.clear();
    _given.clear();
    if (!_states || !IsRunning()) return;
    // Only looked up once per set of states. After switching off and on the parts may still stand
    // where the last state left them, which must not pass for how they're drawn.
    if (_targets.empty()) findTargets();
    _layers.resize(_states->Layers.size());
    for (std::size_t i = 0; i < _layers.size(); ++i) enter(i, _states->Layers[i].start);
    // The size is read anew each time, as showing a layer may switch on something that switches
    // this animator off and so clears _layers.
    for (std::size_t i = 0; i < _layers.size(); ++i) show(i);
    if (std::ranges::find(running, Ref(this)) == running.end()) running.push_back(this);
}

// Of what the original showed, a copy has all but the tints.
void Animator::OnCreated() {
    // set() skips an amount that equals the one shown, so a tint remembered from the original
    // would never reach the copy's graphic.
    for (auto& layer : _targets)
        for (auto& target : layer)
            if (target.what == What::COLOR) target.shown = AnimatorStates::AsDrawn(What::COLOR);
}

// The targets stay known and the parts stay where they are; the next Reset goes on from there.
void Animator::OnDisabled() {
    _layers.clear();
    _given.clear();
}

void Animator::SetTrigger(std::string_view name) {
    // Set twice, a trigger still waits only once, and leads to one change.
    ResetTrigger(name);
    _given.push_back({std::string(name), 1, true});
    _asked = true;
}

void Animator::ResetTrigger(std::string_view name) {
    std::erase_if(_given, [&](auto& each) { return each.isTrigger && each.name == name; });
}

void Animator::SetValue(std::string_view name, float value) {
    // Drops a waiting trigger of this name too, so that Value finds a single entry.
    std::erase_if(_given, [&](auto& each) { return each.name == name; });
    _given.push_back({std::string(name), value, false});
    _asked = true;
}

float Animator::Value(std::string_view name) const {
    const auto found = std::ranges::find(_given, name, &Given::name);
    return found == _given.end() ? 0 : found->value;
}

void Animator::Play(std::string_view state, int layer, float part) {
    if (_layers.empty()) return;
    // An unknown layer or state throws. The new state is shown at once, but changes that lead on
    // from it wait for the next step.
    enter(std::size_t(layer), _states->Layers.at(std::size_t(layer)).Find(state), part);
    show(std::size_t(layer));
}

const AnimatorStates::State& Animator::stateOf(int layer) const {
    static const AnimatorStates::State NOTHING;
    if (_layers.empty()) return NOTHING;
    return _states->Layers.at(std::size_t(layer)).states[std::size_t(_layers[std::size_t(layer)].state)];
}

float Animator::Part(int layer) const {
    if (_layers.empty()) return 0;
    const Layer& playing = _layers.at(std::size_t(layer));
    const float seconds = stateOf(layer).seconds;
    // Two full laps and 1 second of a 2 second loop give 2 + 1 / 2 = 2.5. A state without length
    // counts as ended.
    return float(playing.laps) + (seconds > 0 ? playing.time / seconds : 1);
}

Animator::Saved Animator::Save() const {
    Saved saved{.layers = {}, .given = _given};
    for (int i = 0; i < LayerCount(); ++i) saved.layers.emplace_back(State(i), Part(i));
    return saved;
}

// Call it when the animator is on: switched off there are no layers to play, and the Reset on
// switching on forgets the given values.
void Animator::Restore(const Saved& saved) {
    _given = saved.given;
    _asked = true;
    for (std::size_t i = 0; i < std::min(saved.layers.size(), _layers.size()); ++i)
        Play(saved.layers[i].first, int(i), saved.layers[i].second);
}

// ---- A frame -------------------------------------------------------------------------------------------------------

void Animator::step() {
    // Keeps the states alive through this step, even if something switched on by show calls
    // SetStates.
    const auto states = _states;
    // The flag is cleared before change() runs, because enter sets it again; a chain of changes
    // thus moves on by one state a frame.
    if (std::exchange(_asked, false)) change();
    const float seconds = float(World::Delta()) * _speed;
    std::vector<Binding> calls;
    std::vector<std::size_t> moved;
    for (std::size_t i = 0; i < _layers.size(); ++i)
        if (!_layers[i].isStill) advance(i, seconds, calls), moved.push_back(i);
    // Showing one layer may clear them all, hence the check.
    for (auto layer : moved) if (layer < _layers.size()) show(layer);
    if (!calls.empty()) CallBindings(calls, this, {});
}

// One change a layer. A trigger may serve several layers, and is used up then.
void Animator::change() {
    // The names point into _states, not into _given, so they outlast the erasing in ResetTrigger.
    std::vector<std::string_view> used;
    for (std::size_t i = 0; i < _layers.size(); ++i)
        for (auto& change : _states->Layers[i].changes) {
            if (!holds(change, _layers[i].state)) continue;
            if (!change.trigger.empty()) used.push_back(change.trigger);
            enter(i, change.to);
            // The first change that holds wins, so their order in the file is their priority.
            break;
        }
    for (auto trigger : used) ResetTrigger(trigger);
}

bool Animator::holds(const AnimatorStates::Change& change, int state) const {
    // Without a trigger, a change from anywhere doesn't hold in the state it leads to, or it would
    // start that state over and over. With a trigger it may restart it.
    if (change.from >= 0 ? change.from != state : change.trigger.empty() && change.to == state) return false;
    if (!change.trigger.empty() && Value(change.trigger) == 0) return false;
    return std::ranges::all_of(change.when, [&](auto& condition) {
        const float value = Value(condition.value);
        const bool is = condition.is == '=' ? value == condition.number : condition.is == '>' ? value > condition.number : value < condition.number;
        return is != condition.isNot;
    });
}

void Animator::enter(std::size_t layer, int state, float part) {
    Layer& playing = _layers[layer] = {.state = state};
    const auto& now = _states->Layers[layer].states[std::size_t(state)];
    // In a loop 2.5 becomes 2 laps and part 0.5; a state that doesn't loop stops at its end, 1.
    if (now.loops) playing.laps = int(part), part -= float(playing.laps);
    playing.time = now.seconds * std::clamp(part, 0.f, 1.f);
    // Events before the entry point count as told. From the very beginning called stays -1, so
    // that an event at 0 is still due.
    if (part > 0) playing.called = playing.time;
    _asked = true;                                     // from here other changes may hold
}

void Animator::advance(std::size_t layer, float seconds, std::vector<Binding>& calls) {
    constexpr int LAPS_AT_ONCE = 100;
    Layer& playing = _layers[layer];
    if (!std::exchange(playing.isFresh, false)) playing.time += seconds;    // the first frame shows how it begins
    // Time left over at the end of a lap or state carries on into the next. From its start, a 0.5
    // second loop given 1.2 seconds ends with 2 laps and 0.2 seconds. The limit also ends a circle
    // of states that take no time; what is left waits for the next frame.
    for (int lap = 0;; ++lap) {
        const auto& state = _states->Layers[layer].states[std::size_t(playing.state)];
        // After called and up to time, so an event is told once a lap, and one at the very end is
        // told before the state is left.
        for (auto& call : state.calls)
            if (call.at > playing.called && call.at <= playing.time) calls.insert(calls.end(), call.handlers.begin(), call.handlers.end());
        playing.called = playing.time;
        if (playing.time < state.seconds || lap == LAPS_AT_ONCE) return;

        const float rest = playing.time - state.seconds;
        if (state.loops && state.seconds > 0) {
            ++playing.laps;
        } else if (!state.loops && state.next >= 0) {
            enter(layer, state.next);
            // Its time already starts with the rest of this frame, so the next one must count in
            // full.
            playing.isFresh = false;
        } else {
            // The end of a state that leads nowhere, or of a loop without length. The layer is
            // still shown this once, then left alone until another state is entered.
            playing.time = state.seconds;
            playing.isStill = true;
            return;
        }
        playing.time = rest;
        playing.called = -1;
    }
}

// ---- What it moves -------------------------------------------------------------------------------------------------

void Animator::findTargets() {
    for (auto& layer : _states->Layers) {
        auto& targets = _targets.emplace_back();
        for (auto& [path, what] : layer.moved) {
            const auto object = Owner()->Find(path);
            if (!object) Log(Owner()->Name() + " has no " + path + " to move");
            // Added even without an object, since tracks refer to targets by index; set() passes
            // over the empty ones.
            Target& target = targets.emplace_back(Target{object, what, {}, {}, AnimatorStates::AsDrawn(what)});
            if (!object) continue;
            const Placement& place = object->Place();
            if (what == What::POSITION) target.drawn = place.IsRect() ? Vec3(place.AnchoredPosition()) : place.Position();
            if (what == What::SCALE) target.drawn = place.Scale();
            // Adds the CanvasGroup now, so set() can rely on it.
            if (what == What::ALPHA) target.drawn.x = GetOrAdd<CanvasGroup>(object)->Alpha();
            if (what == What::ACTIVE) target.drawn.x = object->IsOn();
            target.turn = place.Rotation();
        }
    }
}

// What this state doesn't move goes back to how it's drawn.
void Animator::show(std::size_t layer) {
    Layer& playing = _layers[layer];
    const auto& state = _states->Layers[layer].states[std::size_t(playing.state)];
    auto& targets = _targets[layer];
    std::vector<std::pair<Target, Amount>> switched;   // last, as what is switched on may do anything to this animator
    const auto show = [&](Target& target, const Amount& amount) {
        // Queues a copy with the old amount, so that set() sees a difference, and marks the target
        // itself right away, as it may be gone once the switching begins.
        if (target.what == What::ACTIVE && target.shown != amount) switched.emplace_back(target, amount), target.shown = amount;
        else set(target, amount);
    };
    // Needed only once after entering, as this state won't move those parts later.
    if (!std::exchange(playing.isShown, true))
        for (std::size_t i = 0; i < targets.size(); ++i)
            if (std::ranges::find(state.tracks, i, &AnimatorStates::Track::moved) == state.tracks.end())
                show(targets[i], AnimatorStates::AsDrawn(targets[i].what));
    for (auto& track : state.tracks) show(targets[track.moved], track.At(playing.time, targets[track.moved].what));
    for (auto& [target, amount] : switched) set(target, amount);
}

void Animator::set(Target& target, const Amount& amount) {
    // As long as the amount stays the same, the object isn't touched, and what other code did to
    // it remains.
    if (!target.object || target.shown == amount) return;
    target.shown = amount;
    const auto [x, y, z, w] = amount;
    Placement& place = target.object->Place();
    switch (target.what) {
    case What::POSITION:
        if (place.IsRect() && z == 0) place.SetAnchoredPosition(target.drawn + Vec3(x, y));
        else place.SetPosition(target.drawn + Vec3(x, y, z));
        break;
    case What::TURN: place.SetRotation(target.turn * Quaternion::Euler({x, y, z})); break;
    case What::SCALE: place.SetScale(target.drawn * Vec3(x, y, z)); break;
    // Multiplies: drawn at 0.5, an amount of 0.5 shows 0.25.
    case What::ALPHA: target.object->Get<CanvasGroup>()->SetAlpha(target.drawn.x * x); break;
    case What::COLOR: if (const auto graphic = target.object->Get<Graphic>()) graphic->TintTo({x, y, z, w}, 0); break;
    // Below 0 means as drawn: on if it was on when the targets were found.
    case What::ACTIVE: target.object->SetActive(x < 0 ? target.drawn.x > 0 : x > 0); break;
    }
}

}    // namespace engine
