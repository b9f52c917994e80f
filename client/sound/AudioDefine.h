// What the parts of the sound library and its callers agree on.
#pragma once

#include <cmath>

namespace Tonvi::AudioDefine {

constexpr int DEFAULT_SAMPLE_RATE = 44100;
constexpr int INSTANCE_ID_ERROR = 0;    // no playback has it: nothing was started

// For whatever a caller leaves to the label.
constexpr float DEFAULT_VOLUME = -2000, DEFAULT_PAN = -2000, DEFAULT_FADE = -1;
constexpr int DEFAULT_PITCH = -2000;

constexpr float VOLUME_MIN = 0, VOLUME_MAX = 1;
constexpr float PAN_LEFT = -1, PAN_CENTER = 0, PAN_RIGHT = 1;
constexpr int PITCH_MIN = -1200, PITCH_NORMAL = 0, PITCH_MAX = 1200;    // cents

enum class INSTANCE_STATUS { STOP, STOP_SOON, PREPARE, PLAY, PAUSE, PAUSE_SOON };    // SOON: it fades out first
enum class LOAD_XML_STATUS { STANDBY, LOADING, FINISH, ERROR };
using LOAD_JSON_STATUS = LOAD_XML_STATUS;

// How much faster a sound plays for so many cents.
inline float PitchRatio(int cents) { return cents < PITCH_MIN || cents > PITCH_MAX ? 1 : std::exp2(cents / 1200.f); }

}    // namespace Tonvi::AudioDefine
