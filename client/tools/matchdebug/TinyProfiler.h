// Where code may note what takes how long. Nothing of it is recorded: any arguments do, and there never are records.
#pragma once

#include "client/Client.h"

namespace tiny_profiler {

ENUM(RecordType, Unknown, Begin, End, Marker, Label)

struct ProfileTag {};

struct ProfileRecord {
    RecordType Type = RecordType::Unknown;
    std::int64_t Tick = 0;
    ProfileTag Tag;
    std::string Label;
};

namespace Profiler {

struct SerializeData { std::vector<ProfileRecord> Records; };
struct Nothing { constexpr void operator()(auto&&...) const {} };

inline constexpr Nothing BeginRecording, EndRecording, Label, Begin, End, Marker, Save, Load;
inline ProfileTag CreateTag(auto&&...) { return {}; }
inline std::vector<ProfileRecord> Records() { return {}; }

}    // namespace Profiler

}    // namespace tiny_profiler
