/*
 * Runs the tweens of a stored list and chains them. tween picks the entries to start, and begin
 * makes each one a motion of the engine or leaves it to change, which handles colours, alphas,
 * texts and sizes. When a tween with followers ends, a message brings their numbers to
 * OnCompleteCallback, which sends them through tween again. The ids gather in _running, where
 * ended ones stay until CheckMoving or Run clears them.
 */
#include "client/common/widgets/moving/TweenManager.h"

#include "client/common/widgets/TreeColors.h"
#include "client/sound/Sound.h"
#include "engine/anim/Motion.h"
#include "engine/effect/SpriteRenderer.h"
#include "engine/text/Characters.h"
#include "engine/text/Number.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(TweenManager, ProgramTrigger, ProgramCallback, tweenDatas)
MESSAGES(TweenManager, OnCompleteCallback)

namespace {

template <class T>
T toNumber(const std::string& text) {
    if (const auto number = ReadNumber<T>(text)) return *number;
    throw std::invalid_argument("a tween's \"" + text + "\" is no number");
}

// Leaves the default to the caller: 1 second for Time, 0 for Delay, the present size for a size
// tween.
std::optional<float> given(const std::string& text) {
    return text.empty() ? std::nullopt : std::optional(toNumber<float>(text));
}

bool isAlphaFade(const TweenData& data) {
    return data.TweenType == tweenType::AlphaFade || data.TweenType == tweenType::AlphaFade2;
}

// Which of the engine's motions a kind is. Those of one family stand together.
struct Motion {
    int (*move)(Ref<Object>, Way, Goal, Tween, Callback<>);
    Way way;
};
// The sums rest on the order of tweenType, so a kind put in between would shift the rest. RotateBy
// is 8: 8 / 5 picks Rotate and 8 % 5 picks BY. PunchRotation is 4 after ShakePosition: 4 % 3 picks
// Rotate, and as 4 isn't below 3 it's a PUNCH. Other kinds give nothing and go to change.
std::optional<Motion> motionOf(tweenType type) {
    constexpr decltype(Motion::move) FAMILIES[] = {Move, Rotate, Scale};
    constexpr Way WAYS[] = {Way::TO, Way::FROM, Way::ADD, Way::BY, Way::UPDATE};
    const int number = int(type);
    if (number < 0) return {};
    const int shake = number - int(tweenType::ShakePosition);
    if (type < tweenType::ColorFade) return Motion{FAMILIES[number / 5], WAYS[number % 5]};
    if (shake >= 0 && shake < 6) return Motion{FAMILIES[shake % 3], shake < 3 ? Way::SHAKE : Way::PUNCH};
    return {};
}

Goal goalOf(const TweenData& data) {
    const auto& place = data.TargetObject->Place();
    if (!data.Position.empty()) {
        // The difference of the two positions takes local points into the world: for a target at
        // local x 10 and world x 110, a point at 5 becomes 105.
        const Vec3 start = data.UseRelativePosition ? place.WorldPosition() - place.Position() : Vec3();
        Goal goal{.inWorld = true};
        for (const Vec3 point : data.Position) goal.path.push_back(start + point);
        if (goal.path.size() == 1) {
            goal.x = goal.path[0].x, goal.y = goal.path[0].y, goal.z = goal.path[0].z;
            goal.path.clear();
        }
        return goal;
    }
    Goal goal{.x = given(data.X), .y = given(data.Y), .z = given(data.Z), .inWorld = !data.UseRelativePosition};
    if (data.UseRelativePosition) {
        const Vec3 start = place.Position();
        if (goal.x) *goal.x += start.x;
        if (goal.y) *goal.y += start.y;
        if (goal.z) *goal.z += start.z;
    }
    return goal;
}

}    // namespace

void TweenManager::OnStart() {
    if (!ProgramTrigger) {
        if (!CheckMoving()) tween({});    // who has shown it may have run it, too
        return;
    }
    // Nothing starts here before Run is called. Each entry gets an original, even one without a
    // target, because init pairs the two lists by index.
    for (auto& data : tweenDatas) {
        const auto target = data.TargetObject;
        Original original;
        if (target) {
            original.scale = target->Place().Scale();
            if (const auto image = target->Get<Image>()) original.image = image->GetColor();
            if (const auto sprite = target->Get<SpriteRenderer>()) original.image = sprite->GetColor();
            if (const auto text = target->Get<Text>()) original.text = text->GetColor();
            const bool hasGroup(target->Get<CanvasGroup>());
            // AlphaFade2 spares a group that is already there until its tween is begun.
            if (isAlphaFade(data) && (data.TweenType == tweenType::AlphaFade || !hasGroup))
                GetOrAdd<CanvasGroup>(target)->SetAlpha(data.AlphaFadeStartValue);
        }
        _originals.push_back(original);
    }
}

void TweenManager::Run(bool initOrg, bool colorReset) {
    // The old tweens must end before init, or they could write over what it brings back.
    for (const int id : std::exchange(_running, {})) StopTween(id);
    init(initOrg, colorReset);
    tween({});
}

// A true initOrg leaves the scales alone. Without ProgramTrigger there are no originals, and
// nothing is reset.
void TweenManager::init(bool initOrg, bool colorReset) {
    for (std::size_t i = 0; i < std::min(_originals.size(), tweenDatas.size()); ++i) {
        const auto target = tweenDatas[i].TargetObject;
        if (!target) continue;
        if (!initOrg) target->Place().SetScale(_originals[i].scale);
        if (colorReset && tweenDatas[i].TweenType == tweenType::ColorFade)
            SetTreeColors(target, _originals[i].image, _originals[i].text);
    }
}

// Without a number the entries marked FirstStart begin, with one just that entry, marked or not. A
// number outside the list starts nothing.
void TweenManager::tween(std::optional<int> only) {
    _unreported = true;
    for (int i = 0; i < int(tweenDatas.size()); ++i) {
        TweenData data = tweenDatas[std::size_t(i)];
        if (only ? *only != i : !data.FirstStart) continue;
        if (!data.TargetObject) continue;

        Callback<> onEnd;
        const auto& next = data.CompleteCallbackElementNumber;
        // The message carries this manager, since others on the same object may get it too.
        if (ProgramCallback || !next.empty())
            onEnd = MessageTo(Owner(), "OnCompleteCallback",
                              Data::Table{{"manager", AnyRef(this)}, {"index", Write(i)}, {"numbers", Write(next)}});
        _running.push_back(begin(data, onEnd));
    }
}

int TweenManager::begin(TweenData& data, Callback<> onEnd) {
    const Tween tween{.seconds = given(data.Time).value_or(1),
                      .ease = data.EaseType == easeType::none ? "" : NameOf(data.EaseType),
                      .delay = given(data.Delay).value_or(0),
                      .loop = Loop(data.LoopType)};
    if (!data.SoundLabel.empty()) {
        const auto playSe = [this, label = data.SoundLabel, delay = data.SoundDelay] { return PlaySe(label, delay); };
        // A tween of 0 seconds serves as a timer. SoundDelay counts on top of the tween's own
        // delay: 0.5 and 0.2 make 0.7 seconds.
        TweenValue(data.TargetObject, {.seconds = 0, .delay = tween.delay}, {}, {this, playSe});
    }
    if (const auto motion = motionOf(data.TweenType))
        return motion->move(data.TargetObject, motion->way, goalOf(data), tween, onEnd);
    return change(data, tween, onEnd);
}

// Colours, alphas, texts and sizes.
int TweenManager::change(TweenData& data, Tween tween, Callback<> onEnd) {
    const auto target = data.TargetObject;
    if (data.TweenType == tweenType::ColorFade) {
        const auto set = [=](Color color) { SetTreeColors(target, color, color); };
        return TweenBetween<Color>(target, tween, data.FromColor, data.ToColor, {target, set}, onEnd);
    }
    if (isAlphaFade(data)) {
        const auto group = GetOrAdd<CanvasGroup>(target);
        group->SetAlpha(data.AlphaFadeStartValue);
        return TweenBetween<float>(target, tween, data.FromColor.a, data.ToColor.a, {group, &CanvasGroup::SetAlpha}, onEnd);
    }
    if (data.TweenType == tweenType::TextAnim) {
        const auto text = target->Get<Text>();
        const std::string all = text ? text->GetText() : "";
        // The count loses its fraction, so 2.7 of "Hello" shows "He". The whole text was read
        // beforehand, as each step overwrites it.
        const auto set = [=](float count) {
            text->SetText(std::string(FirstCharacters(all, std::size_t(std::max(count, 0.f)))));
        };
        return TweenBetween<float>(Owner(), tween, 0, float(CountCharacters(all)), {text, set}, onEnd);
    }
    auto& place = target->Place();
    const Vec2 current = place.Size(), goal{given(data.X).value_or(current.x), given(data.Y).value_or(current.y)};
    // For a target 100 wide and X "300", SizeTo grows from 100 to 300, while SizeFrom jumps to 300
    // and returns to 100. An axis not given stands still.
    const bool grows = data.TweenType == tweenType::SizeTo;
    const Vec2 from = grows ? current : goal, to = grows ? goal : current;
    const auto set = [=](Vec2 size) { target->Place().SetSize(size); };
    set(from);
    return TweenBetween<Vec2>(target, tween, from, to, {target, set}, onEnd);
}

void TweenManager::OnCompleteCallback(Data report) {
    AnyRef manager;
    std::vector<std::string> numbers;
    for (auto& [name, value] : report.As<Data::Table>()) {
        if (name == "manager") manager = AnyRef(value.As<Live>());
        if (name == "numbers") Read(numbers, value);
    }
    if (manager != AnyRef(this)) return;    // of another one on the same object
    for (auto& number : numbers) tween(toNumber<int>(number));
    // This has to follow the loop, because tween sets the flag again.
    _unreported = false;
}

Routine TweenManager::PlaySe(std::string label, std::string delay) {
    const float seconds = toNumber<float>(delay);
    if (seconds > 0) co_await Seconds(seconds);
    Tonvi::AudioManager::Play(label);
}

bool TweenManager::CheckMoving() const {
    std::erase_if(_running, [](int id) { return !HasTween(id); });
    return !_running.empty();
}

// Goes by object, where Run stops just the ids in _running. The owner is included because text
// tweens are tied to it and not to their target.
void TweenManager::Stop() {
    StopTweens(Owner());
    for (auto& data : tweenDatas) StopTweens(data.TargetObject);
}

void TweenManager::pause(bool paused) {
    PauseTweens(Owner(), paused);
    for (auto& data : tweenDatas) PauseTweens(data.TargetObject, paused);
}
