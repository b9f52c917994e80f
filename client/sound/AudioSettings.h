// What the sound tables say: labels are played, belong to categories, and those to masters. They know each other by name
// and share one record each, so a change reaches everything that plays.
#pragma once

#include "client/sound/AudioParamUpdater.h"
#include "engine/data/Enum.h"

#include <memory>
#include <string>
#include <vector>

namespace Tonvi {

class AudioPlayer;

struct AudioMasterSettings {
    std::string masterName;
    float volume = 1;
    AudioParamUpdater programVolume;      // the game's
    float mute = 1, manner = 1;           // 0 while everything or the phone is silent

    const std::string& Name() const { return masterName; }
    float VolumeFactor() const { return programVolume.Value() * volume * mute * manner; }
};

struct AudioCategorySettings {
    std::string categoryName;
    int maxPlaybacksNum = 0;              // 0: as many as you like
    float volume = 1;
    std::string masterName;
    std::shared_ptr<AudioMasterSettings> attachMaster;
    AudioParamUpdater programVolume, duckingVolume;
    std::vector<const AudioPlayer*> duckingTriggers;    // labels that let go of the ducking by themselves

    const std::string& Name() const { return categoryName; }
    float VolumeFactor() const;
};

ENUM(BEHAVIOR, STEAL_OLDEST, JUST_FAIL, QUEUE)    // of a label whose category is full

// Times in seconds, pitches in cents, pans from -1 to 1, volumes from 0 to 1.
struct AudioLabelSettings {
    std::string name, clipName;
    bool isLoop = false;
    float volume = 1;
    BEHAVIOR maxPlaybacksBehavior = BEHAVIOR::STEAL_OLDEST;
    int priority = 64;                    // may take the place of equal and larger numbers
    std::string categoryName;
    std::string singleGroup;              // of two labels in one group only the newer plays
    int maxPlaybacksNum = 0;
    bool isStealOldest = true;
    std::string hostMixerName, spatialGroup;
    float playStartDelay = 0, playInterval = 0;
    float pan = 0;
    int pitchShiftCent = 0;
    bool isPlayLastSamples = false;       // a loop goes on where it was last time
    float fadeInTime = 0, fadeOutTime = 0, fadeInTimeOldSamples = 0, fadeOutTimeOnPause = 0, fadeInTimeOffPause = 0;

    // "Inconsecutive": never the same twice in a row. Without a unit any value in the range will do.
    bool isVolumeRandom = false, inconsecutiveVolume = false;
    float volumeRandomMin = 0, volumeRandomMax = 0, volumeRandomUnit = 0;
    bool isPitchRandom = false, inconsecutivePitch = false;
    int pitchRandomMin = 0, pitchRandomMax = 0, pitchRandomUnit = 0;
    bool isPanRandom = false, inconsecutivePan = false;
    float panRandomMin = 0, panRandomMax = 0, panRandomUnit = 0;
    bool isRandomPlay = false, inconsecutiveSource = false;
    std::vector<std::string> randomSource;    // labels whose clips join in

    bool isMovePitch = false;
    int pitchStart = 0, pitchEnd = 0;
    float pitchMoveTime = 0;
    bool isMovePan = false;
    float panStart = 0, panEnd = 0, panMoveTime = 0;

    std::vector<std::string> duckingCategories;    // quieter while the label plays
    float duckingStartTime = 0, duckingEndTime = 0, duckingVolumeFactor = 0;
    bool autoRestoreDucking = true;
    float restoreTime = -1;               // lets go of them so far into the clip; -1: at its end

    bool isAndroidNative = false;         // plays outside the engine on phones that can
    int androidSoundId = 0;
    int loadId = 0;                       // the table it came with
    std::shared_ptr<AudioCategorySettings> attachCategory;

    const std::string& Name() const { return name; }
};

}    // namespace Tonvi
