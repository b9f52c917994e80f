// What the match AI's thread hands to whoever reads a match, frame by frame.
#pragma once

#include "client/match/engine/DravoAIQueue.h"
#include "client/match/engine/DravoResults.h"

namespace match::ai {

constexpr int FPS = 30;
constexpr double Frame2Second = 1.0 / FPS;

// One frame. It's the same object each time: keep nothing of it.
struct AIMatchInfo {
    int FrameCount = 0;
    double AITime = 0;
    DravoInterface::drvMatchInfo MatchInfo;
    DravoAIQueue::drvAIQueueArray MessageQueue;
    std::uint32_t MessageQueueSize = 0;
};

struct AIMatchResult {
    DravoInterface::drvResultData ResultData;
};
using GetAIMatchResultHandler = std::function<AIMatchResult()>;

// Thrown out of Parse: the match AI begins the match again, or rests until AI::Resume.
struct NeedRestartAI {};
struct NeedPauseAI {};

class IAIParser {
public:
    virtual ~IAIParser() = default;
    virtual void Parse(AIMatchInfo& info) = 0;
    virtual void Abort(double aiTime) = 0;         // the match ends here
    virtual void Fail() { Abort(0); }              // there is no match to be read

    GetAIMatchResultHandler GetAIMatchResult;      // there while a match is computed
};

}    // namespace match::ai
