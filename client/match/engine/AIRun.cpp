/*
 * Drives the match AI frame by frame and hands what each frame gave to a parser. The constructor
 * holds the turn and starts the library, Step runs it and the destructor ends it; by throwing, a
 * parser can make Step start the match over or note a pause. Calls for the result or heat maps
 * share _lock with Step, so they fall between frames.
 */
#include "client/match/engine/AIRun.h"

#include "client/match/engine/DravoInterface.h"

namespace match::ai {

using DravoInterface::drvEngine;

AIRun::AIRun(DravoInterface::drvInitData& setup, std::uint32_t aiVersion, std::unique_lock<std::timed_mutex> turn)
    : _turn(std::move(turn)), _setup(setup) {
    // Set first, since drvInit picks the library by it.
    DravoAIVersion::AIVersion = aiVersion;
    _hasStarted = DravoInterface::drvInit(setup);
}

// The turn is given back after this, when the members are destroyed, so no other run starts before
// the library is closed.
AIRun::~AIRun() { DravoInterface::drvTerm(); }

bool AIRun::Step(IAIParser* parser) {
    bool goesOn;
    {
        std::lock_guard hold(_lock);
        goesOn = drvEngine().Run(&Control);
        drvEngine().Render();
        drvEngine().GetMatch(&_info.MatchInfo);
        _info.MessageQueueSize = drvEngine().GetAIQueue(&_info.MessageQueue);
    }
    if (hasWord(DravoAIQueue::Opcode::SCENE_END)) Control.eForceRestart = {};      // it has happened
    _info.FrameCount = _frame;
    _info.AITime = _frame * Frame2Second;
    _frame++;
    if (!parser) return goesOn;
    try {
        parser->Parse(_info);
    } catch (const NeedRestartAI&) {
        // Under the lock, as a heat map asked for meanwhile would call functions that drvTerm has
        // cleared. Frames count from 0 again, and the answer is true even if the old run was over.
        std::lock_guard hold(_lock);
        DravoInterface::drvTerm();
        _hasStarted = DravoInterface::drvInit(_setup);
        if (!_hasStarted) throw std::runtime_error("the match AI can't begin again");
        Control = {};
        _frame = 0;
        return true;
    } catch (const NeedPauseAI&) {
        _mustPause = true;
    } catch (...) {
        engine::LogError({}, "match frame " + std::to_string(_info.FrameCount));
    }
    return goesOn;
}

bool AIRun::hasWord(DravoAIQueue::Opcode opcode) const {
    const auto& words = _info.MessageQueue.aique;
    // Operands are stepped over, as one may look like the opcode that is sought.
    for (std::size_t at = 0; at < words.size() && words[at].GetOpcode() != DravoAIQueue::Opcode::OPCODE_END;
         at += 1 + std::size_t(words[at].GetOprandNum()))
        if (words[at].GetOpcode() == opcode) return true;
    return false;
}

AIMatchResult AIRun::Result() {
    std::lock_guard hold(_lock);
    AIMatchResult result;
    drvEngine().GetResult(&result.ResultData);
    return result;
}

// Nothing if the match couldn't begin again: other threads may still ask then.
DravoInterface::drvHeatmapInfo AIRun::heatmap(const std::function<void(DravoInterface::drvHeatmapInfo*)>& ask) {
    std::lock_guard hold(_lock);
    DravoInterface::drvHeatmapInfo info;
    if (_hasStarted) ask(&info);
    return info;
}

DravoInterface::drvHeatmapInfo AIRun::TeamHeatmap(int side) {
    return heatmap([=](auto* info) { drvEngine().GetTeamHeatmap(info, side); });
}

DravoInterface::drvHeatmapInfo AIRun::PlayerHeatmap(int side, int no) {
    return heatmap([=](auto* info) { drvEngine().GetPlayerHeatmap(info, side, no); });
}

DravoInterface::drvHeatmapInfo AIRun::BallHeatmap() {
    return heatmap([](auto* info) { drvEngine().GetBallHeatmap(info); });
}

}    // namespace match::ai
