/*
 * Plays the sounds of the current match through free functions that share one Sounds object. Begin
 * makes it, loads labels and clips, and hands the only lasting ownership to its caller; the
 * functions reach it through the weak pointer current and mostly do nothing once it is gone.
 * Sounds follows the option events to set volumes, feeds the commentary, and cleans up in its
 * destructor.
 */
#include "client/match/presentation/MatchSoundMan.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/presentation/Commentary.h"
#include "client/model3d/mount/MountMan.h"
#include "client/sound/AudioManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"

namespace match::sound {

namespace Audio = Tonvi::AudioManager;
using mount_man::MountPoint, mount_man::Priority;
using Qm::LocalSaveData, Qm::SoundManager;

namespace {

// The index is the cheer's ID: 3 is "se_cheer_goal_01". Slot 0 is empty and means no cheer.
constexpr std::array<const char*, 16> CHEERS{
    "", "se_cheer_excite_01", "se_cheer_base_01", "se_cheer_goal_01", "se_cheer_goal_02", "se_cheer_victory_01", "se_cheer_boo_01", "se_cheer_boo_02",
    "se_cheer_disappoint_01", "se_cheer_disappoint_02", "se_cheer_clap_01", "se_cheer_joy_01", "se_cheer_disappoint_03", "se_cheer_excite_02",
    "se_cheer_excite_03", "se_s_cheer_01_lp"};

// Zero, negative and too large IDs (16 and up) all give an empty label, which callers treat as
// nothing to play.
std::string_view labelOf(MatchCheerID cheer) { return cheer.ID > 0 && std::size_t(cheer.ID) < CHEERS.size() ? CHEERS[std::size_t(cheer.ID)] : ""; }

// Uses up one pending member change, and says false when there is none, so the count can't fall
// below zero.
bool takeMemberChange() {
    auto& stats = MatchCommon::Common().Stats;
    if (!stats || stats->MemberChangeInvoked <= 0) return false;
    stats->MemberChangeInvoked--;
    return true;
}

// The sounds of one match. Those of the next one may be loaded already when it goes.
class Sounds {
public:
    Sounds() : commentary(MatchCommon::Common().MatchConfig->VoiceData.Voices, {.Play = [](auto& label) { return Audio::Play(label); },
                                         .IsPlaying = [](auto& label) { return Audio::IsPlayingLabel(label); },
                                         .Stop = [](int playback) { Audio::Stop(playback); },
                                         .Random = [](int below) { return Util::Rnd(Util::RndType::Sound, below); },
                                         .TakeMemberChange = takeMemberChange}) {
        const auto hub = MatchEventMan::GetInstance();
        // The listeners capture this, so their handles are kept in _heard. As the last member it
        // is destroyed first, before the commentary and the other fields.
        _heard = {hub->OnSkipStateChanged.Listen([this](bool on) { isSkipping = on; }), hub->OnVoiceStateChanged.Listen([this] { setVolumes(); }),
                  hub->OnBGMStateChanged.Listen([this] { setVolumes(); }), hub->OnSEStateChanged.Listen([this] { setVolumes(); }),
                  hub->OnStadiumSoundStateChanged.Listen([this] { setVolumes(); })};
        setVolumes();
        // Counted at the very end: a constructor that throws gets no destructor call, so the count
        // stays right.
        alive++;
    }
    ~Sounds() {
        // Reads the match's own volumes, so it must come before SetVolume. What is audible fades
        // out; what is muted stops at once.
        for (const char* master : {"SE_MATCH", "VOICE"}) Audio::StopMaster(master, Audio::GetMasterVolume(master) > 0 ? Audio::DEFAULT_FADE : 0);
        SoundManager::SetVolume();                     // what was off in the match isn't heard after it either
        // When the next match has already begun, alive goes from 2 to 1 here and the labels stay,
        // since both matches use LOADID_MATCH3D.
        if (--alive) return;
        SoundManager::RemoveLabels(SoundManager::LOADID_MATCH3D);
        for (auto& clip : _clips) Audio::RemoveAudioClip(clip);
    }

    // A missing bank adds nothing, and assets that don't load as an AudioClip are passed over.
    // Names are noted for removal in the destructor.
    void AddClips(const std::shared_ptr<Pack>& bank) {
        if (!bank) return;
        for (auto& name : bank->AssetNames())
            if (const auto clip = bank->Load<AudioClip>(name)) {
                Audio::AddAudioClip(clip);
                _clips.push_back(clip->Name);
            }
    }

    Commentary commentary;
    MatchCheerID background{0};
    SoundManager::BGM_TYPE bgm{};
    std::string seBgm;                                 // is heard in its place
    bool isSkipping = false, hasCheers = true;

private:
    // An option that is off sets the master to 0 and leaves the saved volume untouched. hasCheers
    // is refreshed only here, so a changed cheer option counts from the next of these events.
    void setVolumes() {
        const auto set = [](const char* master, bool on, float volume) { Audio::SetMasterVolume(master, on ? volume : 0); };
        set("VOICE", MatchOption::Voice(), LocalSaveData::LoadVoiceVolume());
        set("BGM", MatchOption::BGM(), LocalSaveData::LoadBgmVolume());
        set("SE_SYSTEM", MatchOption::SE(), LocalSaveData::LoadSeVolume());
        set("SE_MATCH", MatchOption::StadiumSound(), LocalSaveData::LoadStadiumVolume());
        hasCheers = MatchOption::Cheer();
    }

    static inline int alive = 0;
    std::vector<std::string> _clips;
    std::vector<std::shared_ptr<const void>> _heard;
};

// Weak, so that the match's owner alone decides when the sounds end. A later Begin points it at
// the new match.
std::weak_ptr<Sounds> current;

// Forgets the song played in place of the music too, so a later StopSEBGM won't restart music over
// the new choice.
void setMusic(SoundManager::BGM_TYPE type) {
    const auto sounds = current.lock();
    if (!sounds) return;
    sounds->bgm = type;
    sounds->seBgm.clear();
}

// Takes the pack by value, which keeps it alive in the coroutine across the waits.
Routine loadLabels(std::shared_ptr<Pack> base) {
    constexpr char FOLDER[] = "BundleData/Sound/Match/Base/Table/";
    for (const char* table : {"SE_MATCH.xml", "VOICE.xml"})
        if (const auto text = base->Load<TextAsset>(std::string(FOLDER) + table)) co_await SoundManager::LoadLabels(SoundManager::LOADID_MATCH3D, text->Bytes);
}

}    // namespace

namespace MatchSoundMan {

// The result is a shared_ptr<void>, but it still runs ~Sounds when the last owner lets go.
Answer<std::shared_ptr<void>> Begin() {
    const auto sounds = std::make_shared<Sounds>();
    // Set before loading, so volume, music and skip state are already followed while the banks
    // arrive.
    current = sounds;
    const MountPoint base("qm/ma/maso", Priority::Normal), voices("qm/ma/mavo_" + MatchCommon::Common().MatchConfig->VoiceData.Variant, Priority::Normal);
    co_await mount_man::MountMan::WaitFor({base, voices});
    if (base.Bundle()) co_await loadLabels(base.Bundle());
    else Log("this match is silent: there are no sounds");
    sounds->AddClips(base.Bundle());
    // Spreads the adding of the two banks over separate frames.
    co_await NextFrame;
    sounds->AddClips(voices.Bundle());
    Audio::SetAudioClipToLabelLoadId(SoundManager::LOADID_MATCH3D);
    co_return sounds;
}

void UpdateDelta(double seconds) {
    if (const auto sounds = current.lock()) sounds->commentary.Step(seconds);
}

void PlaySE(std::string_view label, bool isHighPriority) {
    const auto sounds = current.lock();
    if (sounds && !label.empty() && (isHighPriority || !sounds->isSkipping)) Audio::Play(label);
}
void PlaySystemSE(std::string_view label) { if (!label.empty()) Audio::Play(label); }
bool IsSEPlaying(std::string_view label) { return !label.empty() && Audio::IsPlayingLabel(label); }

void PlaySEBGM(const std::string& label) {
    // Notes the label as it is passed on, for StopSEBGM to know that a song is on.
    if (const auto sounds = current.lock(); sounds && !label.empty()) SoundManager::PlayBgm(sounds->seBgm = label);
}
void StopSEBGM() {
    // The exchange empties seBgm and tests its old value, so a second call doesn't start the music
    // again.
    if (const auto sounds = current.lock(); sounds && !std::exchange(sounds->seBgm, {}).empty()) SoundManager::PlayBgm(sounds->bgm);
}

void PlayBGM(SoundManager::BGM_TYPE type) {
    // None doesn't stop what is playing; that takes StopBGM.
    if (type == SoundManager::BGM_TYPE::None) return;
    setMusic(type);
    SoundManager::PlayBgm(type);
}
void StopBGM() {
    setMusic(SoundManager::BGM_TYPE::None);
    SoundManager::StopBgm();
}

void PlayCheer(MatchCheerID cheer) {
    if (const auto sounds = current.lock(); sounds && sounds->hasCheers && !labelOf(cheer).empty()) Audio::Play(labelOf(cheer));
}
void PlayBGCheer(MatchCheerID cheer) {
    const auto sounds = current.lock();
    // A cheer that is already heard isn't started over, and the background mark stays as it was.
    if (!sounds || !sounds->hasCheers || IsSEPlaying(labelOf(cheer))) return;
    PlayCheer(cheer);
    sounds->background = cheer;
}
void StopCheer(MatchCheerID cheer) {
    // Drops the mark as well, so that StopCheer() no longer spares this cheer.
    if (const auto sounds = current.lock(); sounds && sounds->background == cheer) sounds->background = {0};
    if (!labelOf(cheer).empty()) Audio::StopLabel(labelOf(cheer));
}
void StopCheer() {
    const auto sounds = current.lock();
    // Starts at 1 because slot 0 has no label. With background 2, all but "se_cheer_base_01" are
    // stopped; without a match all 15 are.
    for (int id = 1; id < int(CHEERS.size()); ++id)
        if (!sounds || !(sounds->background == MatchCheerID{id})) Audio::StopLabel(CHEERS[std::size_t(id)]);
}

void PlayVoice(MatchVoiceGroupID voice, defines::Side, bool isHighPriority) {
    const auto sounds = current.lock();
    if (!sounds) return;
    if (!sounds->isSkipping || isHighPriority) sounds->commentary.Add(voice);
    else if (voice.CategoryID == MEMBER_CHANGE) takeMemberChange();
}

}    // namespace MatchSoundMan

}    // namespace match::sound
