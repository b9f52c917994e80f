/*
 * Plays and stops a draw's sounds by name, from a configuration chosen once, at construction, by
 * the number of cards. Each entry that was played keeps its audio instances in a map, which both
 * blocks a second play and tells what to stop. Voices are loaded separately, under the label id
 * that Dispose removes.
 */
#include "client/gacha/staging/GachaSound.h"

#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/model3d/mount/MountMan.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SoundManager.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Random.h"

namespace gacha {

namespace Audio = Tonvi::AudioManager;

namespace {

bool isMulti() {
    // An id of 0 counts as no draw: the table isn't asked, and the sounds for one card are taken.
    const std::uint32_t id = GachaCommon::GetLocalPlayData().gachaId;
    return id && Qm::MasterData::Gacha[id].CardNum() > 1;
}

}    // namespace

GachaSound::GachaSound() : _config(isMulti() ? GachaCommon::GetConfig().MultiSoundConfig : GachaCommon::GetConfig().SingleSoundConfig) {}

void GachaSound::Dispose() {
    Audio::StopMaster("VOICE", 0);
    Qm::SoundManager::RemoveLabels(Qm::SoundManager::LOADID_GACHA3D);
}

Routine GachaSound::LoadVoices() {
    using namespace mount_man;
    const MountPoint labels("qm/menu/gacha/3d/sound", Priority::Normal), clips("qm/menu/gacha/3d/vo" + GachaCommon::GetLocalPlayData().VoiceVariant, Priority::Normal);
    co_await MountMan::WaitFor({labels, clips});
    const auto table = labels.Bundle() ? labels.Bundle()->Load<TextAsset>("BundleData/Menu/Gacha/3D/Sound/VOICE.xml") : nullptr;
    if (!table || !clips.Bundle()) co_return Log("there are no voices for draws");
    co_await Qm::SoundManager::LoadLabels(Qm::SoundManager::LOADID_GACHA3D, table->Bytes);
    for (auto& name : clips.Bundle()->AssetNames()) {
        if (const auto clip = clips.Bundle()->Load<AudioClip>(name)) Audio::AddAudioClip(clip);
        // One clip a frame, so that a long list doesn't hold up a single one.
        co_await NextFrame;
    }
    Audio::SetAudioClipToLabelLoadId(Qm::SoundManager::LOADID_GACHA3D);
}

const GachaSound::Config* GachaSound::find(std::string_view name) const {
    const auto found = std::ranges::find(_config.Configs, name, &Config::Name);
    return _enabled && found != _config.Configs.end() ? &*found : nullptr;
}

void GachaSound::PlayByName(std::string_view name) {
    const Config* config = find(name);
    if (!config || _soundsPlayed.contains(config)) return;
    // The entry is made before anything plays, so a name without labels counts as played too.
    auto& instances = _soundsPlayed[config];
    for (auto& [labels] : config->Labels)
        if (!labels.empty()) instances.push_back(Audio::Play(labels[std::size_t(Random::Shared().Next(0, int(labels.size())))]));
}

void GachaSound::StopByName(std::string_view name) {
    // Null, for an unknown name or while sounds are off, is never a key. A stopped sound keeps its
    // entry, so it stays blocked until LoadSoundsPlayed restores a state without it.
    const auto played = _soundsPlayed.find(find(name));
    if (played != _soundsPlayed.end()) for (const int instance : played->second) Audio::Stop(instance);
}

}    // namespace gacha
