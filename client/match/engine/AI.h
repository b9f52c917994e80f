// Computes a match on a thread of its own, as far ahead of playback as the message queue lets it.
#pragma once

#include "client/match/engine/AIRun.h"
#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/playback/PlayerID.h"

namespace engine { class Worker; }
namespace match::playback::aiparser { class AIMessageQueue; }

namespace match::ai {

class AI {
public:
    AI();
    ~AI();                                         // stops the thread at once and waits for it

    CSDEF::MATCH::FORCE_RESTART ForceRestart{};    // for developers: this happens first

    // The parser and the queue must outlive this object. If the match AI can't start, the parser
    // is told that playback fails.
    void Start(IAIParser& parser, playback::aiparser::AIMessageQueue& queue, const MatchAIAnimationDB* motions,
               DravoInterface::drvInitData setup, std::uint32_t aiVersion);

    void Resume();                                 // after a pause that the parser asked for

    // Where somebody was, during the match and after it; nowhere before.
    DravoInterface::drvHeatmapInfo GetTeamHeatmap(defines::Side side);
    DravoInterface::drvHeatmapInfo GetPlayerHeatmap(PlayerID player);
    DravoInterface::drvHeatmapInfo GetBallHeatmap();

private:
    struct Heatmaps {
        DravoInterface::drvHeatmapInfo ball;
        std::array<DravoInterface::drvHeatmapInfo, 2> teams;
        std::array<std::array<DravoInterface::drvHeatmapInfo, 18>, 2> players;
    };

    void run(engine::Worker& me, IAIParser& parser, std::uint32_t aiVersion);
    template <class Ask, class Kept> DravoInterface::drvHeatmapInfo heatmap(Ask ask, Kept kept);

    DravoInterface::drvInitData _setup;
    std::mutex _lock;                              // of the two below
    AIRun* _run = nullptr;                         // while a match is computed
    Heatmaps _heatmaps;                            // kept from its end on
    playback::aiparser::AIMessageQueue* _queue = nullptr;
    bool _isLinked = false, _isResumed = false;    // the queue knows the thread; a pause is over
    std::unique_ptr<engine::Worker> _worker;
};

}    // namespace match::ai
