/*
 * Keeps the records of masters, categories and labels and moves everything on once a frame:
 * ducking and volume fades first, then the live playbacks, and last the stopped ones go back to
 * the pool. Records are tied together by name while they are defined, so masters have to come
 * before their categories and categories before their labels.
 */
#include "client/sound/SoundLibrary.h"

#include "client/sound/Ducking.h"
#include "client/sound/MannerMode.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/device/PhoneSound.h"

namespace Tonvi {

STORED(SoundLibrary)

constexpr int IDLE_PLAYBACKS = 20;    // for categories without a limit

void SoundLibrary::OnCreated() {
    running = this;
    Playbacks.Reserve(IDLE_PLAYBACKS);
    if (auto* phone = engine::PhoneSound::Current()) phone->HeadsetPlug.Add({this, OnHeadsetPlug});
    UpdateMannerMode();
}

void SoundLibrary::OnDestroyed() { running = nullptr; }
void SoundLibrary::OnFocus(bool) { UpdateMannerMode(); }

void SoundLibrary::OnUpdate() {
    UpdateDucking(*this);
    for (auto& [name, master] : Masters) master->programVolume.Step();
    for (auto& [name, category] : Categories) category->programVolume.Step();
    Playbacks.Recount();
    for (auto& playback : Playbacks) {
        playback->Update();
        AudioPlayer& label = *playback->Player;
        // Only the newest playback of a label leaves its position, or an older one would overwrite
        // it. This has to happen before Release below.
        if (label.Settings->isPlayLastSamples && Playbacks.Newest(label) == playback.get())
            label.SaveSample(playback->Source, playback->LastSample());
    }
    Playbacks.Release([](auto& playback) { return playback.GetStatus() == AudioDefine::INSTANCE_STATUS::STOP; });
}

void SoundLibrary::Define(const AudioMasterSettings& settings) {
    auto master = Masters.Find(settings.masterName);
    // Changed in place, because categories that are attached to this record would otherwise stay
    // with the old one.
    if (master) master->volume = settings.volume;
    else Masters.Set(settings.masterName, master = std::make_shared<AudioMasterSettings>(settings));
    master->mute = IsOnMute ? 0 : 1;
    UpdateMannerMode();
}

void SoundLibrary::Define(const AudioCategorySettings& settings) {
    auto category = Categories.Find(settings.categoryName);
    if (category) {
        category->volume = settings.volume;
        category->maxPlaybacksNum = settings.maxPlaybacksNum;
        category->masterName = settings.masterName;
    } else {
        Categories.Set(settings.categoryName, category = std::make_shared<AudioCategorySettings>(settings));
        category->duckingTriggers.reserve(IDLE_PLAYBACKS);
        Playbacks.Reserve(settings.maxPlaybacksNum);
    }
    // An unknown master leaves the category with the one it had.
    if (auto master = Masters.Find(settings.masterName)) category->attachMaster = master;
}

void SoundLibrary::Define(const AudioLabelSettings& settings) {
    auto label = Labels.Find(settings.name);
    if (label) for (auto& playback : Playbacks) if (playback->Player == label.get()) playback->Stop(0);
    const auto category = Categories.Find(settings.categoryName);
    // A label without any category name is fine, but one whose category is missing is removed,
    // even if it was known before.
    if (!category && !settings.categoryName.empty()) return Forget(settings.name);
    const bool isNew = !label;
    if (isNew) Labels.Set(settings.name, label = std::make_shared<AudioPlayer>());
    label->Define(settings);
    label->Settings->attachCategory = category;
    if (isNew) label->FindClip(Clips.Find(settings.clipName));
    if (Mixer && !settings.hostMixerName.empty()) {
        const auto groups = Mixer->FindGroups(settings.hostMixerName);
        if (!groups.empty()) label->Mixer = groups.front();
    }
}

void SoundLibrary::Forget(const std::string& name) {
    const auto label = Labels.Find(name);
    if (!label) return;
    EndDucking(*this, *label);
    // Playbacks point to the label without owning it, so they go before it does.
    Playbacks.Release([&](auto& playback) { return playback.Player == label.get(); });
    Labels.Erase(name);
}

void SoundLibrary::FindRandomSources(AudioPlayer& label) {
    if (!label.Settings->isRandomPlay) return;
    std::vector<const AudioPlayer*> others;
    for (auto& name : label.Settings->randomSource) {
        const auto other = Labels.Find(name);
        // Others that are unknown or have no clip yet are left out, so the choice depends on what
        // is loaded at this moment.
        if (other && other->PlayClip()) others.push_back(other.get());
    }
    label.SetRandomSources(others);
}

}    // namespace Tonvi
