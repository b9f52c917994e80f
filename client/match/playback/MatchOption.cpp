/*
 * Holds the player's switches as flag bits in a working copy, and answers from the match's config
 * what applies now. Load fills the copy from the local save data and sends each choice through
 * Choose, which writes the config; Save takes the copy and the mutes back. The questions at the
 * end read the config and not the flags, so a choice counts in the match only once Choose has
 * written it.
 */
#include "client/match/playback/MatchOption.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/Pitch.h"
#include "client/storage/LocalSaveData.h"

namespace match::MatchOption {

using Qm::LocalSaveData;
using Saved = MatchLocalSaveData;

namespace {

Saved working;

// Sounds are switched off by the same mutes as in the rest of the game.
struct Switch {
    std::uint64_t bit;
    // Which state of the bit means on. The _OFF flags mean on while clear, double speed means on
    // while set.
    bool isOnWhenSet = false;
    HubEvent<> MatchEventMan::*changed = nullptr;
    bool (*loadMute)() = nullptr;
    void (*saveMute)(bool) = nullptr;
};
// The rows must stand in the order of Choice, as its value is the index.
const Switch SWITCHES[]{
    {Saved::F_BGM_OFF, false, &MatchEventMan::OnBGMStateChanged, LocalSaveData::LoadBgmMute, LocalSaveData::SaveBgmMute},
    {Saved::F_SE_OFF, false, &MatchEventMan::OnSEStateChanged, LocalSaveData::LoadSeMute, LocalSaveData::SaveSeMute},
    {Saved::F_STADIUM_SOUND_OFF, false, &MatchEventMan::OnStadiumSoundStateChanged, LocalSaveData::LoadStadiumMute, LocalSaveData::SaveStadiumMute},
    {Saved::F_VOICE_OFF, false, &MatchEventMan::OnVoiceStateChanged, LocalSaveData::LoadVoiceMute, LocalSaveData::SaveVoiceMute},
    {Saved::F_STAMP_OFF},
    {Saved::F_PLAYBACK_DOUBLESPEED, true}};

const Switch& of(Choice choice) { return SWITCHES[std::size_t(choice)]; }
MatchPlaybackConfig* config() { return MatchCommon::Common().Config.get(); }
// Doesn't check for a config, so callers ask config() first.
bool read(bool notDefinedValue, const char* path) { return config()->GetBool(notDefinedValue, path); }

// The player wants it, and the match has it.
bool sounds(const char* option, const char* sound) { return config() && read(false, option) && read(true, sound); }

}    // namespace

// For BGM with its bit clear, false == false gives true: it is chosen.
bool IsChosen(Choice choice) { return bool(working.m_flags & of(choice).bit) == of(choice).isOnWhenSet; }

void Choose(Choice choice, bool on) {
    const auto& [bit, isOnWhenSet, changed, loadMute, saveMute] = of(choice);
    // Switching BGM on clears its bit, as true differs from isOnWhenSet; switching double speed on
    // sets its bit.
    working.m_flags = on == isOnWhenSet ? working.m_flags | bit : working.m_flags & ~bit;
    if (config()) config()->Set(on, {"match", "option", "Enable" + std::string(NameOf(choice))});
    // Comes after the flags and the config are written, so that a listener who asks BGM() or
    // IsChosen at once gets the new answer.
    if (changed) (*MatchEventMan::GetInstance().*changed)();
}

void Load() {
    working = LocalSaveData::Match();
    for (auto& [name, value] : MembersOf<Choice>()) {
        const auto choice = Choice(value);
        // For sounds the saved mute outweighs the saved flag; stamps and double speed have no mute
        // and keep their flag. Choose runs even if nothing changes, because the config has to get
        // the value.
        const auto loadMute = of(choice).loadMute;
        Choose(choice, loadMute ? !loadMute() : IsChosen(choice));
    }
    // Without its panel it can't be switched.
    if (!config()) return;
    // Has to follow the loop, which would write the option again. Only the config is changed: the
    // working copy keeps what the player chose, so Save doesn't lose it.
    if (!read(true, "match/panel/StampSender/enable")) config()->Set(false, "match/option/EnableStamp");
    if (!read(true, "match/panel/SpeedCtrl/enable")) config()->Set(false, "match/option/EnableDoubleSpeedPlayback");
}

void Save() {
    for (auto& [name, value] : MembersOf<Choice>())
        if (const auto saveMute = of(Choice(value)).saveMute) saveMute(!IsChosen(Choice(value)));
    LocalSaveData::SetMatch(working);
}

bool BGM() { return sounds("match/option/EnableBGM", "match/sound/EnableBGM"); }
bool SE() { return config() && read(false, "match/option/EnableSE"); }
bool Voice() { return sounds("match/option/EnableVoice", "match/sound/EnableVoice"); }
bool StadiumSound() { return sounds("match/option/EnableStadiumSound", "match/sound/EnableStadiumSound"); }
bool Cheer() { return config() && read(true, "match/sound/EnableCheer"); }
bool DoubleSpeedPlayback() { return sounds("match/option/EnableDoubleSpeedPlayback", "match/panel/SpeedCtrl/enable"); }
bool StampPanel() { return config() && read(true, "match/panel/StampSender/enable"); }
bool Stamp(defines::Side sender) {
    // The player's switch holds back only stamps from the other side; the rest need just the
    // panel.
    return StampPanel() && (sender != TeamTargetEx::GetSide(defines::TeamTarget::Their) || read(false, "match/option/EnableStamp"));
}
bool ShowStampSenderRole() { return config() && read(false, "match/panel/StampPanel/ShowRole"); }
bool AllowBackKey() { return !config() || read(true, "match/playback/AllowBackKey"); }
bool IsDemoEnabled(Demo demo) { return !config() || config()->GetBool(true, {"match", "demo", NameOf(demo)}); }
int UniformLOD() { return config() ? config()->GetInt(0, "match/graphics/UniformQuality") : 0; }
int PitchLOD() { return config() ? config()->GetInt(0, "match/graphics/PitchQuality") : 0; }

}    // namespace match::MatchOption
