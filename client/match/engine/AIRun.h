// One run of the match AI, from its start to the end of a match or to the moment when this object goes.
#pragma once

#include "client/match/engine/AIMatchInfo.h"

namespace match::ai {

// How long the players' motions take, as the match AI wants to know it: five numbers for each action.
struct MatchAIAnimationDB {
    struct Info {
        std::int16_t PosX = 0, PosZ = 0, RotY = 0, TotalFrame = 0, HitFrame = 0;
    };
    std::array<Info, DravoDef::PLAYERACTION_NUM> m_infos;
};

// Fills the times of all actions. Without motions each takes a second and the kick comes at once.
void SetActionTimes(DravoInterface::drvInitData& setup, const MatchAIAnimationDB* motions);

class AIRun {
public:
    AIRun(DravoInterface::drvInitData& setup, std::uint32_t aiVersion);        // waits until no other one runs
    ~AIRun();
    AIRun(const AIRun&) = delete;

    bool HasStarted() const { return _hasStarted; }
    bool Step(IAIParser* parser);                  // one frame, which the parser reads; false once the match is over
    int Frame() const { return _frame; }
    AIMatchResult Result();
    DravoInterface::drvHeatmapInfo TeamHeatmap(int side);
    DravoInterface::drvHeatmapInfo PlayerHeatmap(int side, int no);
    DravoInterface::drvHeatmapInfo BallHeatmap();

    DravoInterface::drvData Control;               // may be written between steps

private:
    std::unique_lock<std::mutex> _ownership;
    std::mutex _lock;                              // for calls into the library: other threads ask for heat maps
    DravoInterface::drvInitData& _setup;
    bool _hasStarted = false;
    int _frame = 0;
    AIMatchInfo _info;
};

}    // namespace match::ai
