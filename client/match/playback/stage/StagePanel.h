// What the panel of a stage may tell it, besides being shown: which scene it plays, or which part of the match it replays.
#pragma once

#include "client/match/presentation/CutScene.h"

namespace match::stage {

// Without a scene the stage goes on at once; it also does once the panel is switched off.
class ICutSceneSelector {
public:
    virtual ~ICutSceneSelector() = default;
    virtual std::shared_ptr<const cutscene::CutScene> CutScene() const = 0;
    virtual bool IsMirrorLeftRight() const { return false; }
    virtual bool IsMirrorHomeAway() const { return false; }
};

class IReplayTime {
public:
    virtual ~IReplayTime() = default;
    virtual double ReplayStartTime() const = 0;    // of playback, in seconds
    virtual double ReplayEndTime() const = 0;
};

class IReplayOffsideStopTime {
public:
    virtual ~IReplayOffsideStopTime() = default;
    virtual double OffsideStopTime() const = 0;    // for so many seconds the replay stands still at the pass
};

}    // namespace match::stage
