// Everything the sound library can do for the game. Sound.h has the few operations that most callers need.
//
// Without a running library all of it does nothing and answers with nothing. Names are matched exactly. Times are seconds
// that no pause of the game stops; a negative one means the label's own, 0 at once. Whatever else is out of range leaves
// the choice to the label, too.
#pragma once

#include "client/sound/AudioDefine.h"
#include "client/sound/Sound.h"
#include "engine/audio/Spectrum.h"
#include "engine/data/Geometry.h"

namespace engine {
class AudioClip;
class AudioMixer;
}    // namespace engine

namespace Tonvi {
struct Audio3DSettings;
}

namespace Tonvi::AudioManager {

using AudioDefine::DEFAULT_FADE;
using Name = std::string_view;
using Names = std::vector<std::string>;
using ClipRef = std::shared_ptr<engine::AudioClip>;

void Initialize(int defaultSampleRate = 0);    // negative: the one there is
bool IsInitialized();
void Terminate();

// Starting. What is prepared waits for PlayInstance.
int PlayOption(Name label, float volume, float fadeTime, float pan, int pitch, float delay = -1);
int Prepare(Name label);
int PrepareOption(Name label, float volume, float fadeTime, float pan, int pitch);
void PlayInstance(int playback, float delay = -1);
int Play2D(Name label, float delay = -1);
int Play3D(Name label, engine::Vec3 position, float delay = -1);
int Play3D(Name label, engine::Ref<engine::Object> target, float delay = -1);    // follows it

// Stopping and pausing: one playback, a label, a category, a master, or all.
void StopCategory(Name category, float fadeTime = DEFAULT_FADE);
void StopMaster(Name master, float fadeTime = DEFAULT_FADE);
void OnPause(int playback, float fadeTime = DEFAULT_FADE);
void OnPauseLabel(Name label, float fadeTime = DEFAULT_FADE);
void OnPauseCategory(Name category, float fadeTime = DEFAULT_FADE);
void OnPauseMaster(Name master, float fadeTime = DEFAULT_FADE);
void OnPauseAll(float fadeTime = DEFAULT_FADE);
void OffPause(int playback, float fadeTime = DEFAULT_FADE);
void OffPauseLabel(Name label, float fadeTime = DEFAULT_FADE);
void OffPauseCategory(Name category, float fadeTime = DEFAULT_FADE);
void OffPauseMaster(Name master, float fadeTime = DEFAULT_FADE);
void OffPauseAll(float fadeTime = DEFAULT_FADE);

// While it plays. Pitches in cents, pans from -1 (left) to 1.
void SetVolume(int playback, float volume, float moveTime = 0);
void SetVolume(Name label, float volume, float moveTime = 0);
void SetPitch(int playback, int pitch, float moveTime = 0);
void SetPitch(Name label, int pitch, float moveTime = 0);
void SetPan(int playback, float pan, float moveTime = 0);
void SetPan(Name label, float pan, float moveTime = 0);
void SetPosition(int playback, engine::Vec3 position);
void SetPosition(Name label, engine::Vec3 position);
void SetTrackingObject(int playback, engine::Ref<engine::Object> target);
void SetTime(int playback, float seconds);
void SetTimeSamples(int playback, int sample);
void ResetPlayPosition(Name label);            // it starts from the beginning next time
void ResetPlayPositionAll();

AudioDefine::INSTANCE_STATUS GetInstanceStatus(int playback);
float GetPlayTime(int playback);               // -1 if there is none
int GetPlaySamples(int playback);
float GetInstanceVolume(int playback);         // the game's
float GetInstanceCalcVolume(int playback);     // what is heard
bool GetSpectrumData(int playback, std::span<float> strengths, int channel, engine::SpectrumWindow window);

// Groups.
void SetMasterVolume(Name master, float volume, float moveTime = 0);
float GetMasterVolume(Name master);
void SetCategoryVolume(Name category, float volume, float moveTime = 0);
float GetCategoryVolume(Name category);
void SetMute(bool onMute);
bool GetMuteStatus();

void SetDucking(Name category, float targetVolumeFactor, float fadeTime);
void ResetDucking(Name category, float fadeTime);
void ResetDuckingAll(float fadeTime);
void ForceResetDucking(Name category, float fadeTime);    // forgets which labels hold it, too
void ForceResetDuckingAll(float fadeTime);

void SetAudioMixer(std::shared_ptr<engine::AudioMixer> mixer);    // before the labels that it's for
void UnsetAudioMixer();
void SetSnapshot(Name snapshot, float seconds);
void SetAudioMixerExposedParam(Name parameter, float value);
void SetAudio3DSettings(std::shared_ptr<const Audio3DSettings> settings);    // raises an error for a known name
void SetAudio3DSettings(const std::vector<std::shared_ptr<const Audio3DSettings>>& settings);
void SetAudio3DSettingsFromJson(Name json);

// Tables: masters first, then categories, then labels. The load id is the key under which labels are dropped together.
bool LoadBinaryTable(Name table, int loadId);             // false if it's damaged: then nothing was loaded
bool LoadMasterXml(const std::string& xml, Name schema = {});    // a table that breaks its XML schema isn't loaded
bool LoadCategoryXml(const std::string& xml, Name schema = {});
bool LoadLabelXml(int loadId, const std::string& xml, Name schema = {});    // goes on over the next frames
bool LoadJson(std::string table, int loadId);
AudioDefine::LOAD_XML_STATUS GetLoadXmlStatus();
AudioDefine::LOAD_JSON_STATUS GetLoadJsonStatus();

bool FindLabel(Name label);
bool FindCategory(Name category);
bool FindMaster(Name master);
int GetLabelNum();
int GetCategoryNum();
int GetMasterNum();
Names GetLabelNameList();
Names GetCategoryNameList();
Names GetMasterNameList();
std::string GetCategoryNameSettingOfLabel(Name label);
std::string GetMasterNameSettingOfCategory(Name category);
float GetLabelVolume(Name label);
float GetLabelLength(Name label);
int GetLabelSamples(Name label);

// Clips are registered by their names, and labels find them when they are told to, or first play.
void AddAudioClip(const ClipRef& clip);
void AddAudioClip(const std::vector<ClipRef>& clips);
bool IsExistAudioClip(Name clip);
void RemoveAudioClip(Name clip);
void RemoveAudioClipAll();
void SetAudioClipToLabel(Name label);
void SetAudioClipToLabelLoadId(int loadId);
void SetAudioClipToLabelAll();
bool UnsetAudioClipToLabel(Name label);        // false while it's live
void UnsetAudioClipToLabelLoadId(int loadId);
void UnsetAudioClipToLabelAll();
void SetAndroidNativeToLabel(Name label, Name filePath, Name className, Name funcName);
void LoadAudioData(Name label);
void LoadAudioDataLoadId(int loadId);
void UnloadAudioData(Name label);
void UnloadAudioDataLoadId(int loadId);
void UnloadAudioDataAll();
std::string GetAudioClipName(Name label);
Names GetAudioClipNames(Name label);           // with those of its random sources
Names GetAudioClipNameLoadId(int loadId);
Names GetAudioClipNameAll();
Names GetRandomSourceNames(Name label);
void UpdateRandomSourceInfo(Name label);
void UpdateRandomSourceInfoAll();

// Labels go when nothing of them is live. A stopped playback is live until the next frame.
bool CanRemoveLabel(Name label);
bool RemoveLabel(Name label);
void RemoveLabelLoadId(int loadId);
void RemoveLabelAll();
void RemoveAll();
void ClearObjectPool();

}    // namespace Tonvi::AudioManager
