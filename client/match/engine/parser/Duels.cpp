// Duels between the player with the ball and another one.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

// The shoot-out shows its duels itself.
void AIParser::tellMatchUp(double aiTime, ActionAIMessage::MessageHandler handler) {
    if (!_penaltyShootout.Enable) tell(std::max(aiTime, _sceneStartAITime), std::move(handler));
}

void AIParser::setMatchUpResult(double aiTime, PlayerID player, PlayerID target, bool isWinner) {
    of(player).IsMatchUpWin = isWinner;
    of(target).IsLastMatchUpDefenseWin = !isWinner;
    updateAIPos();
    for (auto [each, wins] : {std::pair(player, isWinner), std::pair(target, !isWinner)})
        act(of(each), [&](Action& action) { return action.DoMatchUp(aiTime, wins, _ballPos); });
    tellMatchUp(aiTime - 1, [player, target](double time, auto& man) {
        man.EnterMatchUp(time, player);
        man.EnterMatchUp(time, target);
    });
    tellMatchUp(aiTime, [=](double time, auto& man) { man.SetMatchUpResult(time, player, target, isWinner); });
}

void AIParser::setMatchUpBallPlayer(double aiTime, PlayerID player) {
    tellMatchUp(aiTime - 0.3, [player](double time, auto& man) { man.EnterMatchUp(time, player); });
    tellMatchUp(aiTime, [player](double time, auto& man) { man.SetMatchUpBallPlayer(time, player); });
}

void AIParser::leaveMatchUp(double aiTime, PlayerID player) {
    tellMatchUp(aiTime, [player](double time, auto& man) { man.LeaveMatchUp(time, player); });
}

// His run goes on with a new message, which knows how the duel ended.
void AIParser::syncMoveTarget(double aiTime, PlayerInfo& info) {
    if (info.BreakMoving(aiTime)) info.RestartMove(aiTime);
}

}    // namespace match::playback::aiparser
