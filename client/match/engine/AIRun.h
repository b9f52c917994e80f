// One run of the match AI, from its start to the end of a match or to the moment when this object goes.
#pragma once

#include "client/match/engine/AIMatchInfo.h"

namespace match::ai {

class AIRun {
public:
    static inline std::timed_mutex Turn;           // the library computes one match at a time

    // Waits for its turn, unless it's given.
    AIRun(DravoInterface::drvInitData& setup, std::uint32_t aiVersion, std::unique_lock<std::timed_mutex> turn = std::unique_lock(Turn));
    ~AIRun();
    AIRun(const AIRun&) = delete;

    bool HasStarted() const { return _hasStarted; }
    bool Step(IAIParser* parser);                  // one frame, which the parser reads; false once the match is over
    bool TakePause() { return std::exchange(_mustPause, false); }              // whether the parser asked for one
    int Frame() const { return _frame; }
    AIMatchResult Result();
    DravoInterface::drvHeatmapInfo TeamHeatmap(int side);
    DravoInterface::drvHeatmapInfo PlayerHeatmap(int side, int no);
    DravoInterface::drvHeatmapInfo BallHeatmap();

    DravoInterface::drvData Control;               // may be written between steps

private:
    bool hasWord(DravoAIQueue::Opcode opcode) const;
    DravoInterface::drvHeatmapInfo heatmap(const std::function<void(DravoInterface::drvHeatmapInfo*)>& ask);

    std::unique_lock<std::timed_mutex> _turn;
    std::mutex _lock;                              // for calls into the library: other threads ask for heat maps
    DravoInterface::drvInitData& _setup;
    bool _hasStarted = false, _mustPause = false;
    int _frame = 0;
    AIMatchInfo _info;
};

}    // namespace match::ai
