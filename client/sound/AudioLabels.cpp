// Operations on what was loaded: labels and their clips.
#include "client/sound/AudioManager.h"
#include "client/sound/SoundLibrary.h"
#include "engine/audio/AudioClip.h"
#include "engine/device/PhoneSound.h"

namespace Tonvi::AudioManager {

namespace {

SoundLibrary* library() { return SoundLibrary::Running(); }
// Null when the label is unknown or no library runs. A label found here therefore also proves that
// there is a library.
std::shared_ptr<AudioPlayer> findLabel(Name name) { return library() ? library()->Labels.Find(name) : nullptr; }

auto named(Name name) { return [=](const AudioPlayer& label) { return label.Name() == name; }; }
auto loadedAs(int loadId) { return [=](const AudioPlayer& label) { return label.Settings->loadId == loadId; }; }
auto all() { return [](const AudioPlayer&) { return true; }; }

// On a copy of the list, as operations may remove labels.
void each(auto isMeant, auto operation) {
    if (!library()) return;
    // The shared pointers keep each label alive until its operation has returned, even if that
    // removes it from the library.
    std::vector<std::shared_ptr<AudioPlayer>> labels;
    for (auto& [name, label] : library()->Labels) if (isMeant(*label)) labels.push_back(label);
    for (auto& label : labels) operation(*label);
}

// Needs a running library, so callers check for one or hold a label found in it.
bool isLive(const AudioPlayer& label) { return library()->Playbacks.Newest(label); }

// When the library has no clip of that name, the label keeps the one it has.
void findClip(AudioPlayer& label) {
    if (auto clip = library()->Clips.Find(label.Settings->clipName)) label.SetPlayClip(clip);
}
void findRandomSources(AudioPlayer& label) { library()->FindRandomSources(label); }

// Erases the clip from the library's list, not just from this label. Another label that uses the
// same clip name can't find it there afterwards until AddAudioClip brings it back.
void dropClip(AudioPlayer& label) {
    if (label.PlayClip()) library()->Clips.Erase(label.PlayClip()->Name);
}

// False while it's live. Then its sound must stay where it plays, too.
bool unsetClip(AudioPlayer& label, bool isNativeMeant) {
    if (isLive(label)) return false;
    // The phone's copy is only unloaded where the caller wants that and the label is really played
    // there.
    if (isNativeMeant && label.Settings->isAndroidNative && engine::PhoneSound::Current())
        engine::PhoneSound::Current()->Unload(label.Settings->androidSoundId);
    // Must come before the reset, as the name to erase is read from the label's clip.
    dropClip(label);
    label.ResetPlayClip();
    return true;
}

// Refuses while a playback is live. Forget takes the label out of the library, but the caller's
// shared pointer keeps it valid until this returns.
bool remove(AudioPlayer& label) {
    if (isLive(label)) return false;
    dropClip(label);
    library()->Forget(label.Name());
    return true;
}

// Covers the label's sources, which may be several. Those whose clip hasn't been found are passed
// over.
void loadData(AudioPlayer& label) {
    for (auto& source : label.Sources()) if (source.clip) source.clip->LoadData();
}
// Clips marked Preload keep their data.
void unloadData(AudioPlayer& label) {
    for (auto& source : label.Sources()) if (source.clip && !source.clip->Preload) source.clip->UnloadData();
}

// One entry for each label, so a clip that two labels share is listed twice.
Names clipNames(auto isMeant) {
    Names names;
    each(isMeant, [&](auto& label) { names.push_back(label.Settings->clipName); });
    return names;
}

}    // namespace

bool FindLabel(Name name) { return findLabel(name) != nullptr; }
bool FindCategory(Name name) { return library() && library()->Categories.Find(name); }
bool FindMaster(Name name) { return library() && library()->Masters.Find(name); }
int GetLabelNum() { return library() ? library()->Labels.Size() : 0; }
int GetCategoryNum() { return library() ? library()->Categories.Size() : 0; }
int GetMasterNum() { return library() ? library()->Masters.Size() : 0; }
Names GetLabelNameList() { return library() ? library()->Labels.Names() : Names(); }
Names GetCategoryNameList() { return library() ? library()->Categories.Names() : Names(); }
Names GetMasterNameList() { return library() ? library()->Masters.Names() : Names(); }

// Empty for an unknown label as well as for one without a category.
std::string GetCategoryNameSettingOfLabel(Name name) {
    const auto label = findLabel(name);
    return label && label->Settings->attachCategory ? label->Settings->attachCategory->categoryName : "";
}
std::string GetMasterNameSettingOfCategory(Name name) {
    const auto category = library() ? library()->Categories.Find(name) : nullptr;
    return category ? category->masterName : "";
}

// The volume from the settings, whatever its live playbacks are doing. An unknown label gives 0.
float GetLabelVolume(Name name) {
    const auto label = findLabel(name);
    return label ? label->Settings->volume : 0;
}
// Length and sample count stay 0 until the label has been given its clip.
float GetLabelLength(Name name) {
    const auto label = findLabel(name);
    return label && label->PlayClip() ? float(label->PlayClip()->Length()) : 0;
}
int GetLabelSamples(Name name) {
    const auto label = findLabel(name);
    return label && label->PlayClip() ? label->PlayClip()->Samples() : 0;
}

// Only fills the library's list. Labels take the clip up when one of the SetAudioClipToLabel
// functions runs.
void AddAudioClip(const ClipRef& clip) { if (library()) library()->Clips.Set(clip->Name, clip); }
void AddAudioClip(const std::vector<ClipRef>& clips) { for (auto& clip : clips) AddAudioClip(clip); }
bool IsExistAudioClip(Name clip) { return library() && library()->Clips.Find(clip); }
// Labels that already hold the clip aren't touched.
void RemoveAudioClip(Name clip) { if (library()) library()->Clips.Erase(clip); }
void RemoveAudioClipAll() { if (library()) library()->Clips.Clear(); }

void SetAudioClipToLabel(Name name) {
    each(named(name), findClip);
    each(named(name), findRandomSources);
}
void SetAudioClipToLabelLoadId(int loadId) {
    each(loadedAs(loadId), findClip);
    // Refreshes every label, since one from another load may name a label of this load among its
    // random sources.
    UpdateRandomSourceInfoAll();
}
void SetAudioClipToLabelAll() {
    each(all(), findClip);
    UpdateRandomSourceInfoAll();
}
void UpdateRandomSourceInfo(Name name) { each(named(name), findRandomSources); }
void UpdateRandomSourceInfoAll() { each(all(), findRandomSources); }

// True means that nothing stands in the way, so an unknown label counts as done while a library
// runs. False means that the label is live or that there is no library.
bool UnsetAudioClipToLabel(Name name) {
    const auto label = findLabel(name);
    return label ? unsetClip(*label, true) : library() != nullptr;
}
void UnsetAudioClipToLabelLoadId(int loadId) { each(loadedAs(loadId), [](auto& label) { unsetClip(label, true); }); }
// Unlike the other two, this leaves sounds loaded on the phone as they are.
void UnsetAudioClipToLabelAll() { each(all(), [](auto& label) { unsetClip(label, false); }); }

// Loads the file at once and keeps the id, which playing and unloading use later. Without native
// phone sound the id becomes 0.
void SetAndroidNativeToLabel(Name name, Name filePath, Name className, Name funcName) {
    auto* phone = engine::PhoneSound::Current();
    if (auto label = findLabel(name))
        label->Settings->androidSoundId = phone ? phone->Load(className, funcName, filePath) : 0;
}

void LoadAudioData(Name name) { each(named(name), loadData); }
void LoadAudioDataLoadId(int loadId) { each(loadedAs(loadId), loadData); }
void UnloadAudioData(Name name) { each(named(name), unloadData); }
void UnloadAudioDataLoadId(int loadId) { each(loadedAs(loadId), unloadData); }
void UnloadAudioDataAll() { each(all(), unloadData); }

std::string GetAudioClipName(Name name) {
    const auto label = findLabel(name);
    return label ? label->Settings->clipName : "";
}
Names GetAudioClipNameLoadId(int loadId) { return clipNames(loadedAs(loadId)); }
Names GetAudioClipNameAll() { return clipNames(all()); }

// The label's own clip comes first, then those of its random sources. Sources that aren't loaded
// are skipped, and repeated clips stay in the list.
Names GetAudioClipNames(Name name) {
    Names names = clipNames(named(name));
    if (const auto label = findLabel(name); label && label->Settings->isRandomPlay)
        for (auto& source : label->Settings->randomSource)
            if (FindLabel(source)) names.push_back(GetAudioClipName(source));
    return names;
}

// Gives label names, not clips, each once and whether loaded or not. A label "a" with the sources
// a, b, b gives a, b.
Names GetRandomSourceNames(Name name) {
    const auto label = findLabel(name);
    if (!label) return {};
    Names names{label->Name()};
    if (label->Settings->isRandomPlay)
        for (auto& source : label->Settings->randomSource)
            if (!std::ranges::count(names, source)) names.push_back(source);
    return names;
}

// An unknown name can be removed as long as a library runs, matching what RemoveLabel returns for
// it.
bool CanRemoveLabel(Name name) {
    const auto label = findLabel(name);
    return library() && !(label && isLive(*label));
}
bool RemoveLabel(Name name) {
    const auto label = findLabel(name);
    return label ? remove(*label) : library() != nullptr;
}
void RemoveLabelLoadId(int loadId) { each(loadedAs(loadId), remove); }
// A label whose playback is still live after the stop is skipped by remove and needs a later call.
void RemoveLabelAll() {
    StopAll();
    each(all(), remove);
}

// Labels that are still live stay until they are removed again.
void RemoveAll() {
    if (!library()) return;
    // Stops without fades first. The stop inside RemoveLabelAll then finds nothing left to fade
    // out.
    StopAll(0);
    RemoveLabelAll();
    RemoveAudioClipAll();
    library()->Masters.Clear();
    library()->Categories.Clear();
    // Drops only idle playbacks, so it comes after everything has been stopped.
    ClearObjectPool();
}

void ClearObjectPool() { if (library()) library()->Playbacks.DropIdle(); }

}    // namespace Tonvi::AudioManager
