/*
 * Lists for masters, categories and labels which member belongs to which JSON key, XML element and
 * place in a binary table. A reader can walk the span and set each member through its pointer,
 * without code for single fields. Only what a table stores is listed; links such as attachMaster
 * and attachCategory are made when SoundLibrary defines the record.
 */
#include "client/sound/SettingsFields.h"

namespace Tonvi {

// The member's own name becomes the JSON key, so renaming a member changes the format.
// FIELD(playInterval, "Interval", 3) becomes {"playInterval", "Interval", &Settings::playInterval,
// 3}; without a third argument __VA_OPT__ drops the comma and since stays 1.
#define FIELD(name, element, ...) {#name, element, &Settings::name __VA_OPT__(, ) __VA_ARGS__}

template <>
std::span<const SettingsField<AudioMasterSettings>> FieldsOf() {
    using Settings = AudioMasterSettings;
    // Static, as the returned span only points to the array and would dangle otherwise.
    static const SettingsField<Settings> FIELDS[] = {
        FIELD(masterName, "MasterName"),
        FIELD(volume, "Volume"),
    };
    return FIELDS;
}

template <>
std::span<const SettingsField<AudioCategorySettings>> FieldsOf() {
    using Settings = AudioCategorySettings;
    static const SettingsField<Settings> FIELDS[] = {
        FIELD(categoryName, "CategoryName"),
        FIELD(volume, "Volume"),
        FIELD(maxPlaybacksNum, "MaxNum"),
        FIELD(masterName, "MasterName"),
    };
    return FIELDS;
}

template <>
std::span<const SettingsField<AudioLabelSettings>> FieldsOf() {
    using Settings = AudioLabelSettings;
    // The order is that of binary tables, and a later field may stand in the middle as long as its
    // since is right: version 1 lacks both playInterval and isAndroidNative, version 2 only
    // playInterval, and version 3 has both.
    static const SettingsField<Settings> FIELDS[] = {
        FIELD(name, "LabelName"),
        FIELD(clipName, "FileName"),
        FIELD(isLoop, "Loop"),
        FIELD(volume, "Volume"),
        FIELD(maxPlaybacksBehavior, "CategoryBehavior"),
        FIELD(priority, "Priority"),
        FIELD(categoryName, "CategoryName"),
        FIELD(singleGroup, "SingleGroup"),
        FIELD(maxPlaybacksNum, "MaxNum"),
        FIELD(isStealOldest, "IsStealOldest"),
        FIELD(hostMixerName, "HostMixerName"),
        FIELD(spatialGroup, "SpatialGroup"),
        FIELD(playStartDelay, "Delay"),
        FIELD(playInterval, "Interval", 3),
        FIELD(pan, "Pan"),
        FIELD(pitchShiftCent, "Pitch"),
        FIELD(isPlayLastSamples, "IsLastSamples"),
        FIELD(fadeInTime, "FadeInTime"),
        FIELD(fadeOutTime, "FadeOutTime"),
        FIELD(fadeInTimeOldSamples, "FadeInOldSample"),
        FIELD(fadeOutTimeOnPause, "FadeOutOnPause"),
        FIELD(fadeInTimeOffPause, "FadeInOffPause"),
        FIELD(isVolumeRandom, "IsVolRnd"),
        FIELD(inconsecutiveVolume, "IncVol"),
        FIELD(volumeRandomMin, "VolRndMin"),
        FIELD(volumeRandomMax, "VolRndMax"),
        FIELD(volumeRandomUnit, "VolRndUnit"),
        FIELD(isPitchRandom, "IsPitchRnd"),
        FIELD(inconsecutivePitch, "IncPitch"),
        FIELD(pitchRandomMin, "PitchRndMin"),
        FIELD(pitchRandomMax, "PitchRndMax"),
        FIELD(pitchRandomUnit, "PitchRndUnit"),
        FIELD(isPanRandom, "IsPanRnd"),
        FIELD(inconsecutivePan, "IncPan"),
        FIELD(panRandomMin, "PanRndMin"),
        FIELD(panRandomMax, "PanRndMax"),
        FIELD(panRandomUnit, "PanRndUnit"),
        FIELD(isRandomPlay, "IsRndSrc"),
        FIELD(inconsecutiveSource, "IncSrc"),
        FIELD(randomSource, "RndSrc"),
        FIELD(isMovePitch, "IsMovePitch"),
        FIELD(pitchStart, "PitchStart"),
        FIELD(pitchEnd, "PitchEnd"),
        FIELD(pitchMoveTime, "PitchMoveTime"),
        FIELD(isMovePan, "IsMovePan"),
        FIELD(panStart, "PanStart"),
        FIELD(panEnd, "PanEnd"),
        FIELD(panMoveTime, "PanMoveTime"),
        FIELD(duckingCategories, "DuckingCategory"),
        FIELD(duckingStartTime, "DuckStart"),
        FIELD(duckingEndTime, "DuckEnd"),
        FIELD(duckingVolumeFactor, "DuckVol"),
        FIELD(autoRestoreDucking, "AutoRestore"),
        FIELD(restoreTime, "RestoreTime"),
        FIELD(isAndroidNative, "IsAndroidNative", 2),
    };
    return FIELDS;
}

}    // namespace Tonvi
