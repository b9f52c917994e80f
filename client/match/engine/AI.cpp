/*
 * Runs the match AI on a worker thread and answers where players and ball have been. Start
 * prepares the setup, links the thread with the message queue and lets it go; run then steps the
 * match until it is over or the thread must end. Heatmaps come from the live run while _run is set
 * and from kept copies afterwards, with _lock guarding the change from one to the other.
 */
#include "client/match/engine/AI.h"

#include "client/match/MatchDataManager.h"
#include "client/match/engine/AIMessageQueue.h"
#include "engine/routine/Worker.h"

namespace match::ai {

AI::AI() = default;

AI::~AI() {
    _worker.reset();                               // first: a thread that the queue lets go would compute the match to its end
    if (!_queue) return;
    _queue->SetWorker(nullptr);
    _queue->Halt();
}

void AI::Start(IAIParser& parser, playback::aiparser::AIMessageQueue& queue, const MatchAIAnimationDB* motions,
               DravoInterface::drvInitData setup, std::uint32_t aiVersion) {
    _setup = std::move(setup);
    // Before the debug hook, so that it is handed the same setup as the run.
    SetActionTimes(_setup, motions);
    if (MatchDataManager::SetDebugMatchInitData) MatchDataManager::SetDebugMatchInitData(_setup, true);
    _queue = &queue;
    _worker = std::make_unique<engine::Worker>([this, &parser, aiVersion](engine::Worker& me) {
        // The thread waits until the queue knows it; otherwise it could push messages before
        // SetWorker was called.
        if (!me.RestUntil([this] { return _isLinked; })) return;
        try {
            run(me, parser, aiVersion);
        } catch (...) {
            engine::LogError({}, "match AI");
            parser.Fail();
        }
    });
    queue.SetWorker(_worker.get());
    _worker->Change([this] { _isLinked = true; });
}

void AI::Resume() {
    // The flag stays set until a pause takes it, so a Resume that comes just before the thread
    // rests isn't lost.
    if (_worker) _worker->Change([this] { _isResumed = true; });
}

void AI::run(engine::Worker& me, IAIParser& parser, std::uint32_t aiVersion) {
    std::unique_lock turn(AIRun::Turn, std::defer_lock);
    // Tried instead of locked, so that a thread still waiting for another run's turn can be ended.
    if (!me.RestUntil([&] { return turn.try_lock(); })) return;                // asked again whenever playback moves
    AIRun run(_setup, aiVersion, std::move(turn));
    if (!run.HasStarted()) throw std::runtime_error("can't start");
    {
        std::lock_guard hold(_lock);
        _run = &run;
    }
    parser.GetAIMatchResult = [&] { return run.Result(); };
    std::exception_ptr error;
    try {
        constexpr int SOME_PLAY = 5 * FPS;
        while (run.Step(&parser) && !me.MustEnd()) {
            // Reached after 5 * 30 = 150 frames.
            if (run.Frame() == SOME_PLAY) run.Control.eForceRestart = ForceRestart;
            if (run.TakePause()) me.RestUntil([this] { return std::exchange(_isResumed, false); });
        }
    } catch (...) {
        // Held back until the handler and _run are cleared, since both refer to the local run.
        error = std::current_exception();
    }
    parser.GetAIMatchResult = nullptr;

    std::lock_guard hold(_lock);
    _run = nullptr;                                // before anything can fail: the next match must be able to start
    if (error) std::rethrow_exception(error);
    // Copied because the run ends with this function, also when it was stopped early.
    _heatmaps.ball = run.BallHeatmap();
    for (int side = 0; side < 2; side++) {
        _heatmaps.teams[std::size_t(side)] = run.TeamHeatmap(side);
        for (int no = 0; no < 18; no++) _heatmaps.players[std::size_t(side)][std::size_t(no)] = run.PlayerHeatmap(side, no);
    }
}

template <class Ask, class Kept> DravoInterface::drvHeatmapInfo AI::heatmap(Ask ask, Kept kept) {
    // Held while the run is asked: run() can't clear _run and destroy its object in the meantime.
    std::lock_guard hold(_lock);
    return _run ? ask(*_run) : kept(_heatmaps);
}

DravoInterface::drvHeatmapInfo AI::GetTeamHeatmap(defines::Side side) {
    return heatmap([&](AIRun& run) { return run.TeamHeatmap(int(side)); },
                   [&](Heatmaps& kept) { return kept.teams.at(std::size_t(side)); });
}

DravoInterface::drvHeatmapInfo AI::GetPlayerHeatmap(PlayerID player) {
    return heatmap([&](AIRun& run) { return run.PlayerHeatmap(int(player.Side), player.No); },
                   [&](Heatmaps& kept) { return kept.players.at(std::size_t(player.Side)).at(std::size_t(player.No)); });
}

DravoInterface::drvHeatmapInfo AI::GetBallHeatmap() {
    return heatmap([](AIRun& run) { return run.BallHeatmap(); }, [](Heatmaps& kept) { return kept.ball; });
}

}    // namespace match::ai
