/*
 * Loads the sound tables and clips at the start and plays background music, in routines that wait
 * without blocking the game. Each routine that starts, stops, prepares or clears music takes
 * _bgmBusy first, so they run one after another. PlayBgm only notes its wish in _loadingBgm, and
 * startBgm compares that wish again after waiting, since a later call may have changed it.
 * _currentBgm is set once the song really plays and cleared once it is silent.
 */
#include "client/sound/SoundManager.h"

#include "client/assets/AsBundleManager.h"
#include "client/assets/Assets.h"
#include "client/framework/StartingOver.h"
#include "client/sound/AudioManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"

namespace Qm {

namespace AudioManager = Tonvi::AudioManager;
using LoadStatus = Tonvi::AudioDefine::LOAD_XML_STATUS;

STORED(SoundManager)

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] { SoundManager::Reset(), SoundManager::SetVolume(); });

namespace {

const std::string BGM_BUNDLE = "qm/sound/qm_sound_bgm";

Routine tableIsRead() { return Until([] { return AudioManager::GetLoadXmlStatus() != LoadStatus::LOADING; }); }
std::shared_ptr<AudioClip> residentClip(const std::string& name) { return Resources::Load<AudioClip>("Sound/AudioClip/SE/" + name); }
Routine isSilent(std::string label) { return Until([label] { return AudioManager::CanRemoveLabel(label); }); }

}    // namespace

bool SoundManager::IsInitialized() { return Instance() && Instance()->_isAudioLoaded; }
bool SoundManager::IsPlayBgmLoading() { return Instance() && !Instance()->_loadingBgm.empty(); }
bool SoundManager::IsBgmPlaying() { return IsPlayBgmLoading() || (Instance() && !Instance()->_currentBgm.empty()); }
bool SoundManager::IsClearedBusy() { return Instance() && !Instance()->_clearing.IsFree(); }

void SoundManager::Reset() {
    AudioManager::StopAll();
    StopBgm();
}

// The load status is shared by all tables, so another one has to be read to its end first; then
// the status after the second wait is taken for this table's.
Answer<bool> SoundManager::LoadLabels(int loadId, std::string table) {
    co_await tableIsRead();
    // A pending removeSilent of this id notices the new count and gives up.
    if (const auto self = Instance()) ++self->_labelLoads[loadId];
    AudioManager::LoadLabelXml(loadId, table);
    co_await tableIsRead();
    for (auto& name : AudioManager::GetAudioClipNameLoadId(loadId))    // removed labels took away what they shared with others
        if (const auto clip = AudioManager::IsExistAudioClip(name) ? nullptr : residentClip(name)) AudioManager::AddAudioClip(clip);
    co_return AudioManager::GetLoadXmlStatus() == LoadStatus::FINISH;
}

void SoundManager::RemoveLabels(int loadId) {
    AudioManager::RemoveLabelLoadId(loadId);
    if (const auto self = Instance(); self && self->IsRunning()) self->Start(self->removeSilent(loadId));    // not when the game ends
}

// A sound holds its label until the frame after its end, and a table that is still being read brings more of them. Once somebody
// else loads the same labels they are his.
Routine SoundManager::removeSilent(int loadId) {
    // If the count is 1 here and the labels are loaded again, it becomes 2, and the next check
    // ends the routine before it removes anything.
    const int loads = _labelLoads[loadId];
    co_await Until([=, this] {
        if (loads != _labelLoads[loadId]) return true;
        AudioManager::RemoveLabelLoadId(loadId);
        return AudioManager::GetLoadXmlStatus() != LoadStatus::LOADING && AudioManager::GetAudioClipNameLoadId(loadId).empty();
    });
}

// A mute sets the master to 0 and leaves the saved volume as it is, so it comes back when the mute
// is lifted.
void SoundManager::SetVolume() {
    using Saved = LocalSaveData;
    AudioManager::SetMasterVolume("BGM", Saved::LoadBgmMute() ? 0 : Saved::LoadBgmVolume());
    AudioManager::SetMasterVolume("SE_SYSTEM", Saved::LoadSeMute() ? 0 : Saved::LoadSeVolume());
    AudioManager::SetMasterVolume("SE_MATCH", Saved::LoadStadiumMute() ? 0 : Saved::LoadStadiumVolume());
    AudioManager::SetMasterVolume("VOICE", Saved::LoadVoiceMute() ? 0 : Saved::LoadVoiceVolume());
}

void SoundManager::PlayBgm(BGM_TYPE type) {
    if (type == BGM_TYPE::None) StopBgm();
    else PlayBgm(getBgmLabel(type));
}

void SoundManager::PlayBgm(std::string label) {
    const auto self = Instance();
    if (!self || label.empty() || label == self->_loadingBgm) return;
    // A song that is being stopped still counts as the current one, so asking for it then has to
    // start it again. Otherwise it just goes on, and only a different song still loading is
    // dropped.
    if (label == self->_currentBgm && self->_bgmStopping.IsFree()) return self->cancelLoadingBgm();
    self->_loadingBgm = label;
    self->Start(self->startBgm(label, self->_bgmStops));
}

void SoundManager::StopBgm() {
    const auto self = Instance();
    if (!self) return;
    self->cancelLoadingBgm();
    self->Start(self->stopBgm());
}

void SoundManager::cancelLoadingBgm() {
    // Tells requests for the same song apart: one begun at 4 is no longer wanted at 5, even if the
    // same label has been asked for again meanwhile.
    ++_bgmStops;
    _loadingBgm.clear();
}

void SoundManager::SetupBgmLabel() {
    if (const auto self = Instance()) self->Start(self->prepareBgm());
}

void SoundManager::ClearBgmLabel() {
    if (const auto self = Instance()) self->Start(self->clearBgmLabels());
}

void SoundManager::OnCreated() { SetupUniqueComponent(); }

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
    // In this order, as categories look up their master and labels their category when they are
    // defined.
    load("Sound/MasterXML/MasterSettings", [](auto& xml) { AudioManager::LoadMasterXml(xml); });
    load("Sound/CategoryXML/CategorySettings", [](auto& xml) { AudioManager::LoadCategoryXml(xml); });
    load("Sound/LabelXML/SE_SYSTEM", [](auto& xml) { AudioManager::LoadLabelXml(0, xml); });
    co_await tableIsRead();

    constexpr std::size_t MOST_AT_ONCE = 10;
    std::vector<std::shared_ptr<AudioClip>> loading;
    const auto areFewerThan = [&loading](std::size_t count) {
        return Until([&loading, count] {
            // Clips that are ready leave the list, so after the tenth unfinished one the loop
            // waits until fewer than ten are left, and areFewerThan(1) waits for all.
            std::erase_if(loading, [](auto& clip) { return clip->IsReady(); });
            return loading.size() < count;
        });
    };
    for (auto& name : AudioManager::GetAudioClipNameAll()) {
        const auto clip = residentClip(name);
        if (!clip) continue;
        AudioManager::AddAudioClip(clip);
        loading.push_back(clip);
        co_await areFewerThan(MOST_AT_ONCE);
    }
    co_await areFewerThan(1);
    AudioManager::SetAudioClipToLabelAll();
    _isAudioLoaded = true;
}

// Long enough for whoever is busy with the music, but never for ever.
Routine SoundManager::waitForBgm() {
    constexpr double LONGEST = 10;
    const double end = World::Time() + LONGEST;
    // It ends either way, so each caller has to test IsFree itself before it takes the music.
    co_await Until([=, this] { return _bgmBusy.IsFree() || World::Time() >= end; });
    if (!_bgmBusy.IsFree()) Log("Qm.SoundManager BGM busy timeout");
}

Routine SoundManager::startBgm(std::string label, int stops) {
    const auto isWanted = [=, this] { return stops == _bgmStops && label == _loadingBgm; };      // still, and nothing else since
    co_await waitForBgm();
    // No wait lies between this test and Take, so no other routine can get in between.
    if (_bgmBusy.IsFree() && isWanted()) {
        const auto busy = _bgmBusy.Take();
        co_await setupBgmLabels();
        const auto clip = co_await Assets::Load<AudioClip>(BGM_BUNDLE, label);
        if (clip) co_await Until([&clip] { return clip->IsReady(); });
        if (clip && isWanted()) {
            AudioManager::AddAudioClip(clip);
            AudioManager::SetAudioClipToLabel(label);
            _loadedBgm.insert(label);
            if (AudioManager::Play(label)) _currentBgm = label;
        }
    }
    // If the wish has changed, _loadingBgm belongs to a newer request and stays.
    if (isWanted()) _loadingBgm.clear();
}

Routine SoundManager::stopBgm() {
    if (_currentBgm.empty() || !_bgmStopping.IsFree()) co_return;      // a second one would stop what is asked for next
    const auto stopping = _bgmStopping.Take();
    co_await waitForBgm();
    if (!_bgmBusy.IsFree()) co_return;
    const auto busy = _bgmBusy.Take();
    AudioManager::StopLabel(_currentBgm);
    // Held busy until the song is silent, so the next one starts only after its fade.
    co_await isSilent(_currentBgm);
    _currentBgm.clear();
}

Routine SoundManager::prepareBgm() {
    co_await waitForBgm();
    if (!_bgmBusy.IsFree()) co_return;
    const auto busy = _bgmBusy.Take();
    co_await setupBgmLabels();
}

// Both callers hold _bgmBusy, so the table isn't loaded twice at once. After a failure the bundle
// is closed and the flag stays false, and the next call tries again.
Routine SoundManager::setupBgmLabels() {
    if (_isBgmTableLoaded) co_return;
    AsBundleManager::LoadBundleAsync(BGM_BUNDLE);    // open for all songs, until they are cleared
    const auto table = co_await Assets::Load<TextAsset>(BGM_BUNDLE, "BGM.xml");
    if (table) _isBgmTableLoaded = co_await LoadLabels(LOADID_BGM, table->Bytes);
    if (!_isBgmTableLoaded) AsBundleManager::UnloadAssetBundle(BGM_BUNDLE);
}

// Not while somebody is busy with the music: whoever clears it has stopped it before.
Routine SoundManager::clearBgmLabels() {
    if (!_isBgmTableLoaded || !_bgmBusy.IsFree()) co_return;
    const auto clearing = _clearing.Take(), busy = _bgmBusy.Take();
    // All are told to stop before the first wait, so their fades overlap instead of adding up.
    // _loadedBgm can't grow meanwhile, because startBgm needs _bgmBusy.
    for (auto& label : _loadedBgm) AudioManager::StopLabel(label);
    for (auto& label : _loadedBgm) co_await isSilent(label);
    AudioManager::RemoveLabelLoadId(LOADID_BGM);
    _currentBgm.clear();
    _loadedBgm.clear();
    AsBundleManager::UnloadAssetBundle(BGM_BUNDLE);
    _isBgmTableLoaded = false;
}

}    // namespace Qm
