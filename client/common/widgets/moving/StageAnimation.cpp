/*
 * Plays one vector animation at a time and lets callers wait for the events it sends. Load
 * replaces the previous one and hooks up onEvent, which collects the names in _reached, where Wait
 * looks for them. Both Play methods empty that set first, so events of an earlier run don't count.
 */
#include "client/common/widgets/moving/StageAnimation.h"

#include "client/assets/VanimEventListner.h"
#include "client/assets/VanimLoader.h"
#include "client/common/widgets/ExtVanimDebug.h"

STORED(StageAnimation)

constexpr double LONGEST_STAGE = 12;                   // seconds

Answer<bool> StageAnimation::Load(std::string bundle, std::string animation, std::string settings) {
    Clear();
    // Copied before the next line moves the name away, as SetPicture needs it later.
    _name = animation;
    _vanim = co_await VanimLoader::Create(Owner(), std::move(bundle), std::move(animation), std::move(settings));
    if (_vanim) ExtVanimDebug::AppendEventCallback(_vanim, {this, &StageAnimation::onEvent});
    co_return bool(_vanim);
}

void StageAnimation::onEvent(Ref<Vanim>, const std::string& event) {
    VanimEventListner::CommonVanimSimpleSeCallAndStop(event);
    _reached.insert(event);
    Reached(event);
}

void StageAnimation::SetPicture(std::string_view place, std::shared_ptr<Texture> picture) {
    if (picture) VanimLoader::ReplaceTexture(_name, place, std::move(picture));
}

Routine StageAnimation::Play(std::string end, int from) {
    _reached.clear();
    if (_vanim) _vanim->Restart();
    if (_vanim && from > 1) _vanim->GoToAndPlay(Vanim::ROOT, from);
    co_await Wait(std::move(end));
}

Routine StageAnimation::Play(int drops, std::string end) {
    if (!_vanim) co_return;
    Rest();
    // With 3 drops this picks the label "fr_item3", before the root starts to play.
    _vanim->GoToAndStop("_root.mc_item", "fr_item" + std::to_string(drops));
    _vanim->GoToAndPlay(Vanim::ROOT, "strt_frame");
    co_await Wait(std::move(end));
}

// A stage reached since the set was last emptied ends this at once. The caller isn't told whether
// the stage came or the time ran out.
Routine StageAnimation::Wait(std::string stage) {
    const double end = World::Time() + LONGEST_STAGE;
    co_await Until([this, &stage, end] { return !_vanim || _reached.contains(stage) || World::Time() > end; });
}

void StageAnimation::ShowFrame(std::string_view clip, VanimClip::Frame frame) {
    if (_vanim) _vanim->GoToAndStop(clip, frame, true);
}

void StageAnimation::PlayFrom(std::string_view label) {
    if (_vanim) _vanim->GoToAndPlay(Vanim::ROOT, label);
}

void StageAnimation::PlayClip(std::string_view clip, std::string_view label) {
    if (_vanim) _vanim->GoToAndPlay(clip, label);
}

void StageAnimation::Rest() {
    _reached.clear();
    if (_vanim) _vanim->GoToAndStop(Vanim::ROOT, 1);
}

void StageAnimation::Clear() {
    _reached.clear();
    // The object that carries the animation goes, not just the component.
    if (_vanim) Destroy(_vanim->Owner());
    _vanim = {};
}
