// Goals, how players take it when the ball is out, and the penalty shoot-out.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

using CSDEF::MATCH3D::GOALDEMO_CONDITION;

// Who is doing something else goes on with it, and reacts after it unless the scene is still running then.
void AIParser::reactWith(double aiTime, double movingTime, std::function<ActionPlayerAIMessage::MessageHandler(Side)> reaction) {
    for (auto& each : _players) {
        PlayerInfo& info = *each;
        const auto handler = reaction(info.PlayerID.Side);
        // An empty handler means that this side doesn't react, and its players go on as they were.
        if (!handler) continue;
        const auto tell = [&info, movingTime, handler](double time) {
            info.BreakMoving(time);
            info.SetMoveStopState();
            // The length counts from when the reaction really begins, so a player who is late
            // because of his action still gets all of it.
            info.Ask(time, AIMessage::NO_KEY_FRAME, time + movingTime, handler);
        };
        // Those who only stood ready for a restart are cut off and react at once, like those
        // without any action.
        if (!info.Action() || info.Does<SetplayKick>() || info.Does<Throwin>()) {
            info.SetAction(aiTime, nullptr);
            tell(aiTime);
        } else {
            info.OnPostAction.push_back([this, tell](double time) { if (!_sceneStarted) tell(time); });
        }
    }
}

void AIParser::react(double aiTime, double movingTime, std::function<std::optional<Reaction>(Side)> reaction) {
    reactWith(aiTime, movingTime, [&](Side side) -> ActionPlayerAIMessage::MessageHandler {
        const auto type = reaction(side);
        if (!type) return nullptr;
        return [type = *type](auto& times, auto& player, auto&) { player.SetOutOfPlay(times.StartTime, type); };
    });
}

void AIParser::walkAway(double aiTime, double movingTime) {
    setBallFree(aiTime);
    reactWith(aiTime, movingTime, [](Side) {
        // If no time is left between start and end, the player isn't sent walking.
        return [](auto& times, auto& player, auto&) { if (times.StartTime < times.EndTime) player.WalkAway(times.StartTime, times.EndTime); };
    });
}

void AIParser::winLose(double aiTime, double movingTime) {
    setBallFree(aiTime);
    // Match and shoot-out are added up: 2:2 and then 4:3 make 6:5, so the first side is the
    // winner. With equal totals both sides just move.
    const auto total = [this](Side side) { return _info->MatchInfo.auScore[std::size_t(side)] + _penaltyShootout.Scores[std::size_t(side)]; };
    react(aiTime, movingTime, [&](Side side) {
        const int ahead = total(side) - total(SideEx::Reverse(side));
        return std::optional(ahead > 0 ? Reaction::Winner : ahead < 0 ? Reaction::Miss : Reaction::Move);
    });
}

void AIParser::fixGoalDemoConditions(double aiTime, const PlayerInfo& scorer) {
    constexpr double ALLOW_TIME = 60;
    _goalDemoConditions.clear();
    // For a goal at 150, a skill at 100 counts, as 50 is below 60, but one at 90 doesn't. The
    // second condition also needs the last kick to be a free kick.
    if (aiTime - scorer.LastSensedSkillAInvokeTime < ALLOW_TIME) _goalDemoConditions.push_back(GOALDEMO_CONDITION::SENSED_SKILL_A_INVOKED);
    if (aiTime - scorer.LastSkillInvokeTime < ALLOW_TIME && _isFreeKick) _goalDemoConditions.push_back(GOALDEMO_CONDITION::SKILL_INVOKED_FREEKICK);
}

bool AIParser::isShootFailed() const {
    // The ball must still be flying from a kick, so one that was held, caught or thrown doesn't
    // count. The shot may be untouched, or have failed on the way, for instance off a post.
    return !_penaltyShootout.Enable && _ballState == BallState::Kick && (_shootStarted || _shootFailed);
}

void AIParser::recordScore(double aiTime) {
    tell(aiTime, [score = _info->MatchInfo.auScore](double time, auto& man) { man.RecordScore(time, score[0], score[1]); });
}

void AIParser::recordGoal(double aiTime, PlayerID scorer, Side goalSide) {
    const int goal = _goalCount[std::size_t(goalSide)]++;
    DravoInterface::ScoredPlayer record;
    // Goals beyond SCORE_MAX have no record to ask for, so they're told with the values of an
    // empty one.
    if (goal < DravoInterface::SCORE_MAX) record = result().GetScoredPlayer(int(goalSide), goal);
    using enum CSDEF::MATCH::HALF;
    const bool isSecond = record.uHalf == SECOND || record.uHalf == SECOND_ADDITIONAL;
    // The time is packed with the minutes in the lowest byte and the seconds above it: 7730 is 30
    // * 256 + 50, so minute 50 and 30 seconds. In the second half 45 is taken off, which leaves
    // minute 5.
    tell(aiTime, [=, conditions = _goalDemoConditions, minutes = record.uMinutes % 256 - (isSecond ? 45 : 0), seconds = record.uMinutes / 256](double time, auto& man) {
        man.RecordGoal(time, scorer, goalSide, conditions, minutes, seconds);
    });
}

// --- The shoot-out. Its state is kept also on the way back into a match.

std::optional<defines::Side> AIParser::PenaltyShootoutInfo::WinnerSide() const {
    constexpr int KICKS = 5;
    const auto& [home, away] = Scores;
    // Before both have had five kicks, it's over when one side can't catch up: at 4:1 after 4 and
    // 3 kicks, the second can reach only 1 + 5 - 3 = 3. From then on it's decided only after equal
    // numbers of kicks.
    const bool isOver = KickCount[0] >= KICKS && KickCount[1] >= KICKS ? KickCount[0] == KickCount[1]
        : home + KICKS - KickCount[0] < away || away + KICKS - KickCount[1] < home;
    if (!isOver || home == away) return std::nullopt;
    return home > away ? Side::Home : Side::Away;
}

void AIParser::startPKMatch(double aiTime) {
    // IsSucceeded starts as true, so a ball out of play before the first kicker is named isn't
    // told as a miss.
    _penaltyShootout.Enable = _penaltyShootout.IsSucceeded = true;
    tell(aiTime, [](double time, auto& man) { man.StartPKMatch(time); });
}

void AIParser::setPKMatchKicker(double aiTime, PlayerID kicker) {
    _penaltyShootout.Kicker = kicker;
    // Every kick counts as missed until a score arrives. It's also counted as taken from here on,
    // which WinnerSide relies on.
    _penaltyShootout.IsSucceeded = false;
    ++_penaltyShootout.KickCount[std::size_t(kicker.Side)];
    tell(aiTime, [kicker](double time, auto& man) { man.SetPKMatchKicker(time, kicker); });
}

void AIParser::setPKMatchScore(double aiTime, Side side, int score) {
    _penaltyShootout.Scores[std::size_t(side)] = score;
    // Keeps outOfPlay from telling the same kick as a miss afterwards.
    _penaltyShootout.IsSucceeded = true;
    tellPKMatchResult(aiTime, true);
}

void AIParser::tellPKMatchResult(double aiTime, bool isSucceeded) {
    tell(aiTime, [isSucceeded, kicker = _penaltyShootout.Kicker](double time, auto& man) {
        man.SetPKMatchKickResult(time, kicker, isSucceeded);
        man.SetPKMatchUpResult(time, kicker, isSucceeded);
    });
}

void AIParser::pkKickWinLose(double aiTime, double movingTime) {
    setBallFree(aiTime);
    const auto winner = _penaltyShootout.WinnerSide();
    const auto others = _penaltyShootout.IsSucceeded ? Reaction::PKKickSuccess : Reaction::PKKickFailed;
    // Without a winner the comparison is false for both sides, and both react to the kick alone.
    // With one, the losing side still gets the reaction to the kick.
    react(aiTime, movingTime, [&](Side side) { return std::optional(side == winner ? Reaction::PKWin : others); });
}

void AIParser::endPKMatch(double aiTime) {
    winLose(aiTime, 4);
    recordResult(aiTime);
    pushStage(aiTime, DemoStage::Timeup2ndHalf);
}

}    // namespace match::playback::aiparser
