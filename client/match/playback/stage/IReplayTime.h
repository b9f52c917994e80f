// What the panel of a replay may say about it.
#pragma once

namespace match::stage {

class IReplayTime {
public:
    virtual ~IReplayTime() = default;
    virtual double ReplayStartTime() const = 0;        // seconds of playback
    virtual double ReplayEndTime() const = 0;
};

class IReplayOffsideStopTime {
public:
    virtual ~IReplayOffsideStopTime() = default;
    virtual double OffsideStopTime() const = 0;        // how long the picture stands still at the pass
};

}    // namespace match::stage
