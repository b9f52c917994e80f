#include "client/sound/SoundManager.h"

#include "client/sound/AudioManager.h"
#include "client/sound/Neighbours.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"

namespace Qm {

namespace AudioManager = Tonvi::AudioManager;
using namespace engine;
using LoadStatus = Tonvi::AudioDefine::LOAD_XML_STATUS;

STORED(SoundManager)

namespace {

const std::string BGM_BUNDLE = "qm/sound/qm_sound_bgm";
constexpr int MOST_LOADS = 10;

Routine tableIsRead() { return Until([] { return AudioManager::GetLoadXmlStatus() != LoadStatus::LOADING; }); }
Routine isSilent(std::string label) { return Until([label] { return AudioManager::CanRemoveLabel(label); }); }

}    // namespace

bool SoundManager::IsInitialized() { return instance && instance->_isAudioLoaded; }
bool SoundManager::IsPlayBgmLoading() { return instance && !instance->_loadingBgm.empty(); }
bool SoundManager::IsBgmPlaying() { return IsPlayBgmLoading() || (instance && !instance->_currentBgm.empty()); }
bool SoundManager::IsClearedBusy() { return instance && !instance->_clearing.IsFree(); }

void SoundManager::Reset() {
    AudioManager::StopAll();
    StopBgm();
}

void SoundManager::SetVolume() {
    for (auto* master : {"BGM", "SE_SYSTEM", "SE_MATCH", "VOICE"}) {
        const SoundSettings saved;
        AudioManager::SetMasterVolume(master, saved.isMuted ? 0 : saved.volume);
    }
}

void SoundManager::PlayBgm(BGM_TYPE type) {
    if (type == BGM_TYPE::None) return StopBgm();
    const std::string label = getBgmLabel(type);
    if (!instance || label.empty() || label == instance->_currentBgm || label == instance->_loadingBgm) return;
    instance->_loadingBgm = label;
    instance->Start(instance->startBgm(label, instance->_bgmStops));
}

void SoundManager::StopBgm() {
    if (!instance) return;
    instance->_bgmStops++;
    instance->_loadingBgm.clear();
    instance->Start(instance->stopBgm());
}

void SoundManager::ClearBgmLabel() { if (instance) instance->Start(instance->clearBgmLabels()); }

void SoundManager::OnCreated() {
    instance = this;
}

void SoundManager::OnStart() {
    AudioManager::Initialize();
    AudioManager::SetAudioMixer(Resources::Load<AudioMixer>("Sound/Main"));
    Start(setupAudioLabels());
    SetVolume();
}

Routine SoundManager::setupAudioLabels() {
    const auto load = [](const char* table, auto read) {
        if (const auto text = Resources::Load<TextAsset>(table)) read(text->Bytes);
    };
    load("Sound/MasterXML/MasterSettings", [](auto& xml) { AudioManager::LoadMasterXml(xml); });
    load("Sound/CategoryXML/CategorySettings", [](auto& xml) { AudioManager::LoadCategoryXml(xml); });
    load("Sound/LabelXML/SE_SYSTEM", [](auto& xml) { AudioManager::LoadLabelXml(0, xml); });
    co_await tableIsRead();

    std::vector<std::shared_ptr<AudioClip>> loading;
    const auto areFewer = [&](std::size_t most) {
        return Until([&loading, most] {
            std::erase_if(loading, [](auto& clip) { return clip->IsReady(); });
            return loading.size() < most;
        });
    };
    for (auto& name : AudioManager::GetAudioClipNameAll()) {
        const auto clip = Resources::Load<AudioClip>("Sound/AudioClip/SE/" + name);
        if (!clip) continue;
        AudioManager::AddAudioClip(clip);
        loading.push_back(clip);
        co_await areFewer(MOST_LOADS);
    }
    co_await areFewer(1);
    AudioManager::SetAudioClipToLabelAll();
    _isAudioLoaded = true;
}

// Long enough for whoever is busy with the music, but never for ever.
Routine SoundManager::waitForBgm() {
    constexpr double LONGEST = 10;
    const double end = World::Time() + LONGEST;
    co_await Until([=, this] { return _bgmBusy.IsFree() || World::Time() >= end; });
    if (!_bgmBusy.IsFree()) Log("Qm.SoundManager BGM busy timeout");
}

Routine SoundManager::startBgm(std::string label, int stops) {
    const auto isWanted = [=, this] { return stops == _bgmStops; };
    co_await waitForBgm();
    if (_bgmBusy.IsFree() && isWanted()) {
        co_await setupBgmLabels();
        const auto busy = _bgmBusy.Take();
        const auto clip = co_await AsBundleManager::LoadAssetAsync<AudioClip>(BGM_BUNDLE, label);
        if (clip) co_await Until([&] { return clip->IsReady(); });
        if (clip && isWanted()) {
            AudioManager::AddAudioClip(clip);
            AudioManager::SetAudioClipToLabel(label);
            _loadedBgm.insert(label);
            if (AudioManager::Play(label)) _currentBgm = label;
        }
        AsBundleManager::UnloadAssetBundle(BGM_BUNDLE);
    }
    if (_loadingBgm == label && isWanted()) _loadingBgm.clear();
}

Routine SoundManager::stopBgm() {
    if (_currentBgm.empty()) co_return;
    co_await waitForBgm();
    if (!_bgmBusy.IsFree()) co_return;
    const auto busy = _bgmBusy.Take();
    AudioManager::StopLabel(_currentBgm);
    co_await isSilent(_currentBgm);
    _currentBgm.clear();
}

Routine SoundManager::setupBgmLabels() {
    if (_isBgmTableLoaded || !_bgmBusy.IsFree()) co_return;
    const auto busy = _bgmBusy.Take();
    if (const auto table = co_await AsBundleManager::LoadAssetAsync<TextAsset>(BGM_BUNDLE, "BGM.xml")) {
        co_await tableIsRead();    // another one may be under way
        AudioManager::LoadLabelXml(LOADID_BGM, table->Bytes);
        co_await tableIsRead();
        _isBgmTableLoaded = AudioManager::GetLoadXmlStatus() == LoadStatus::FINISH;
    }
    // The table keeps its bundle until all music is cleared.
    if (!_isBgmTableLoaded) AsBundleManager::UnloadAssetBundle(BGM_BUNDLE);
}

Routine SoundManager::clearBgmLabels() {
    if (!_isBgmTableLoaded || !_bgmBusy.IsFree()) co_return;
    const auto clearing = _clearing.Take();
    co_await stopBgm();
    const auto busy = _bgmBusy.Take();
    for (auto& label : _loadedBgm) AudioManager::StopLabel(label);
    for (auto& label : _loadedBgm) co_await isSilent(label);
    AudioManager::RemoveLabelLoadId(LOADID_BGM);
    AsBundleManager::UnloadAssetBundle(BGM_BUNDLE);
    _loadedBgm.clear();
    _isBgmTableLoaded = false;
}

}    // namespace Qm
