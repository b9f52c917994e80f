/*
 * Decides in two steps whether a label may sound: Prepare checks its interval, makes room by
 * fading out older playbacks and fills in a playback from the pool, and Start sets it going. The
 * label's own limit is asked first, and the category's limit only when that one has nothing to
 * say. Room is made by Prepare already, while other labels of the same single group go on until
 * Start.
 */
#include "client/sound/PlayRequest.h"

#include "client/sound/Ducking.h"
#include "client/sound/SoundLibrary.h"

namespace Tonvi {

namespace {

using Status = AudioDefine::INSTANCE_STATUS;

// What is only prepared stays: whoever prepared it still wants to start it.
void fadeOut(AudioInstance& playback) {
    if (playback.GetStatus() != Status::PREPARE) playback.Stop(AudioDefine::DEFAULT_FADE);
}

enum class Room { UNKNOWN, FREE, NONE };    // unknown: the category decides

// Stopping playbacks no longer count here. With a limit of 2 and two playing, a third request
// fades out the oldest if isStealOldest is set and gets NONE otherwise; with one playing the
// category decides.
Room makeRoomInLabel(SoundLibrary& library, const AudioPlayer& label) {
    const AudioLabelSettings& settings = *label.Settings;
    if (settings.maxPlaybacksNum <= 0) return Room::UNKNOWN;
    if (library.Playbacks.CountPlaying(label) < settings.maxPlaybacksNum) return Room::UNKNOWN;
    if (!settings.isStealOldest) return Room::NONE;
    for (auto& playback : library.Playbacks) {
        if (playback->Player != &label || playback->IsStopping() || playback->GetStatus() == Status::PREPARE) continue;
        fadeOut(*playback);
        break;
    }
    return Room::FREE;
}

bool makeRoomInCategory(SoundLibrary& library, const AudioLabelSettings& settings, float& delay) {
    const auto& category = settings.attachCategory;
    if (!category || category->maxPlaybacksNum <= 0) return true;
    // Playbacks that are fading out give up their place first, or they would be counted against
    // the limit.
    library.Playbacks.Recount();
    int count = 0;
    AudioInstance *inGroup = nullptr, *lower = nullptr;    // the oldest of each
    for (auto& playback : library.Playbacks) {
        const AudioLabelSettings& other = *playback->Player->Settings;
        if (!playback->IsCounted || other.attachCategory != category) continue;
        count++;
        if (!inGroup && !settings.singleGroup.empty() && other.singleGroup == settings.singleGroup) inGroup = playback.get();
        // A larger number gives way to a smaller or equal one: a new sound of priority 2 can
        // displace 2 or 5, but not 1.
        if (!lower && other.priority >= settings.priority) lower = playback.get();
    }
    if (count < category->maxPlaybacksNum) return true;
    if (settings.maxPlaybacksBehavior == BEHAVIOR::JUST_FAIL) return false;
    if (inGroup) {
        fadeOut(*inGroup);
    } else if (lower) {
        fadeOut(*lower);
        // The new sound waits as long as the old label's fadeOutTime, so 0.5 there replaces
        // whatever delay the caller passed.
        if (settings.maxPlaybacksBehavior == BEHAVIOR::QUEUE) delay = lower->Player->Settings->fadeOutTime;
    }
    return inGroup || lower;
}

void stopSingleGroup(SoundLibrary& library, const AudioLabelSettings& settings) {
    if (settings.singleGroup.empty()) return;
    for (auto& playback : library.Playbacks) {
        const AudioLabelSettings& other = *playback->Player->Settings;
        // Playbacks of the same label are spared, among them the one that is about to start.
        if (other.name != settings.name && other.singleGroup == settings.singleGroup) fadeOut(*playback);
    }
}

}    // namespace

AudioInstance* Prepare(SoundLibrary& library, std::string_view name, AudioInstance::Request request, float& delay) {
    const auto label = library.Labels.Find(name);
    if (!label || !label->IsPlayInterval()) return nullptr;
    if (const auto clip = label->IsSetClip() ? nullptr : library.Clips.Find(label->Settings->clipName)) {
        label->SetPlayClip(clip);
        library.FindRandomSources(*label);
    }
    if (!label->SpatialSettings) label->SpatialSettings = library.SpatialGroups.Find(label->Settings->spatialGroup);

    const Room room = makeRoomInLabel(library, *label);
    if (room == Room::NONE) return nullptr;
    if (room == Room::UNKNOWN && !makeRoomInCategory(library, *label->Settings, delay)) return nullptr;

    const int source = label->PickSource();
    const auto& own = label->Sources().front();
    const auto& picked = label->Sources()[source].clip ? label->Sources()[source] : own;
    // Checked before Take, which would already put the playback among the live ones.
    if (!picked.clip) return nullptr;

    AudioInstance& playback = library.Playbacks.Take(*label);
    playback.Setting = picked.info;
    playback.Source = source;
    playback.IsCounted = true;
    playback.Voice().Clip = picked.clip;
    playback.Voice().Loop = picked.info->isLoop;
    playback.Voice().Group = label->Mixer;
    if (!request.isForce2D) playback.Voice().Space = label->SpatialSettings;
    label->Randomise(request, *picked.info);
    playback.Prepare(request, label->SavedSample(source));
    return &playback;
}

void Start(SoundLibrary& library, AudioInstance& playback, float delay) {
    AudioPlayer& label = *playback.Player;
    stopSingleGroup(library, *label.Settings);
    StartDucking(library, label);
    playback.Play(delay);
    label.SetInterval();
}

}    // namespace Tonvi
