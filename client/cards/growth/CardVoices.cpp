/*
 * Loads a table of sound labels and the voice clips of one language, and takes both away again
 * when the component is destroyed. Setup fetches the table, gathers the labels and hands them to
 * LoadVoice, which loads the clips side by side through loadClip. The labels of clips that did
 * arrive are kept in _clips, and UnloadVoice works from that list.
 */
#include "client/cards/growth/CardVoices.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/Agent.h"
#include "client/framework/task/TaskSet.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/sound/AudioManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"

using Qm::SoundManager;
namespace Audio = Tonvi::AudioManager;

STORED(CardListMountVoice)
STORED(CardVoices)

std::string CardVoices::OneOf(const Pair& labels) { return labels[std::size_t(Random::Shared().Next(0, 2))]; }

Routine CardVoices::Setup() {
    if (_isSetUp) co_return;
    const auto table = co_await Qm::Assets::Load<TextAsset>("qm/sound/qm_sound_cardlist", "VOICE.xml");
    if (table) _isSetUp = co_await SoundManager::LoadLabels(SoundManager::LOADID_CARDLIST, table->Bytes);
    // Seven pairs and the single label make 15 clips to load.
    std::vector<std::string> labels{BONUS_SENSE_GET};
    for (auto& pair : {TR_NORMAL, TR_GREAT, TR_ULTRA, MAX_LEVEL, SENSE_GET_A, SENSE_GET_B, SENSE_GET_C})
        labels.insert(labels.end(), pair.begin(), pair.end());
    co_await LoadVoice(Qm::WorkData::Work::User().Option().LanguageVoiceId(), labels);
}

void CardVoices::OnDestroyed() {
    // The base class goes first, so the clips are taken off their labels before the labels
    // themselves are removed.
    Super::OnDestroyed();
    if (!_isSetUp) return;
    SoundManager::RemoveLabels(SoundManager::LOADID_CARDLIST);
    Audio::UnloadAudioDataLoadId(SoundManager::LOADID_CARDLIST);
}

Routine CardListMountVoice::LoadVoice(std::uint32_t voiceLanguageId, std::vector<std::string> labels) {
    // Leaves before UnloadVoice, so an unknown language keeps the clips that are loaded.
    if (!voiceLanguageId || !Qm::MasterData::SoundVoiceAnnouncer.Exists(voiceLanguageId)) co_return;
    const auto row = Qm::MasterData::SoundVoiceAnnouncer[voiceLanguageId];
    const std::string bundle = Qm::TextureLoader::InLowerCase(Format("qm/sound/qm_sound_cardlist_vo{0}_{1}", row.Announcer(), row.Variant()));
    UnloadVoice();                                 // another language may have been chosen since
    Qm::TaskSet loading(this);
    // loadClip takes its strings by value, so each routine has its own copy while the others run.
    for (auto& label : labels) loading.StartTask(loadClip(bundle, label));
    co_await loading.Wait();
}

Routine CardListMountVoice::loadClip(std::string bundle, std::string label) {
    const auto clip = co_await Qm::Assets::Load<AudioClip>(bundle, label);
    // A missing clip is skipped and the others go on; it never enters _clips, so nothing is undone
    // for it later.
    if (!clip) co_return;
    Audio::AddAudioClip(clip);
    Audio::SetAudioClipToLabel(label);
    _clips.push_back(label);
}

void CardListMountVoice::UnloadVoice() {
    // The list is emptied before the work starts, so a second call finds nothing to do. Label and
    // clip are released in the reverse order of loadClip.
    for (auto& clip : std::exchange(_clips, {})) {
        Audio::UnsetAudioClipToLabel(clip);
        Audio::RemoveAudioClip(clip);
    }
}
