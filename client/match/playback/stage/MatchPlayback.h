// Plays a match back, frame by frame: takes the messages that are due, and lets each take effect at its time. It never runs
// past what the match AI has released, nor past a fence, which a message sets where play has to stop.
#pragma once

#include "client/match/playback/MatchPlaybackManager.h"
#include "client/match/playback/TaskScheduler.h"

#include <deque>

namespace match { class MatchEventMan; }
namespace match::playback::aiparser { class AIMessageQueue; }
namespace match::stats { class MatchStats; }

namespace match::playback {

class MatchPlayback : public MatchPlaybackManager {
public:
    // The context of the match must have its statistics by then.
    explicit MatchPlayback(aiparser::AIMessageQueue& queue);
    ~MatchPlayback() override;

    float Speed = 1, SkipSpeed = 1;
    double UpdateDelta(double seconds);            // one frame; gives back what a fence left over
    bool Skip() const { return _skip; }
    void SetSkip(bool skip);

    DemoStage PopDemoStage();                      // the oldest that was asked for, or None
    bool IsDemoStageRequested() const { return !_demoStages.empty(); }

    double CurrentTime() const { return _currentTime; }
    defines::MatchHalf MatchHalf() const { return _matchHalf; }
    int MatchTime() const { return _matchTime; }   // seconds since the half began
    bool InPlay() const { return _inPlay; }
    bool IsFinished = false;                       // this half is, or the match
    bool IsMatchFinished() const { return _isMatchFinished; }
    bool IsFailed() const { return _isFailed; }
    TaskScheduler& Scheduler() { return _scheduler; }

    // --- Operations for messages
    void MatchStart(double time, int aiFrame) override;
    void StartScene(double time, int aiFrame, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) override;
    void EndScene(double time, int aiFrame, OutOfPlayCause cause) override;
    void SetFinished(double time, int aiFrame) override;
    void PlaybackFailed(double time) override;
    void ResumeRestart(double time) override { PushDemoStage(time, DemoStage::Resume); }
    void PushDemoStage(double time, DemoStage stage) override;
    void SetInPlay(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) override;
    void SetOutOfPlay(double time, OutOfPlayCause cause, bool playGoalNetHitSe) override;
    void SetMatchEndOutOfPlayCause(double time) override;
    void RecordScore(double time, int homeScore, int awayScore) override;
    void TickTack(double time, int incSec) override;
    void SetMatchHalf(double time, defines::MatchHalf matchHalf) override;
    void RecordGoal(double time, PlayerID playerId, defines::Side scoreSide,
                    const std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>& conditions, int minutes, int seconds) override;
    void ShootKicked(double time, PlayerID playerId) override;
    void ShootFailed(double time) override;
    void JudgeOffside(double time, PlayerID attacker, float offsideLine, Vec3 offsidePos, double kickTime) override;
    void WaitSyncMatch(double time, double syncedTime) override;
    void StartPKMatch(double time) override;
    void SetPKMatchKicker(double time, PlayerID kicker) override;
    void SetPKMatchKickResult(double time, PlayerID kicker, bool isSucceeded) override;
    void EnterMatchUp(double time, PlayerID playerId) override;
    void SetMatchUpBallPlayer(double time, PlayerID playerId) override;
    void SetMatchUpResult(double time, PlayerID playerId, PlayerID targetPlayerId, bool isWinner) override;
    void LeaveMatchUp(double time, PlayerID playerId) override;
    void ResetMatchUp(double time) override;
    void StartSkill(double time, PlayerID playerId, SkillID skillId, const std::vector<SenseID>& effectiveSenses) override;
    void EndSkill(double time, PlayerID playerId) override;
    void AddExcitementPoint(double time, PlayerID playerId, int point, int includedAdditionalPercent, CSDEF::MATCH::EP_KIND kind) override;
    void RecordExcitementPointDirect(double time, const Points& excitementPoints) override;
    void ChallengeCompleted(double time, PlayerID playerId, defines::Side side, int challengeId) override;
    void ChangeMember(double time, defines::Side side, int outMemberNo, int inMemberNo, bool isDirect) override;
    void ChangeCaptain(double time, PlayerID playerId) override;
    void JudgeKickedOut(double time, PlayerID playerId, bool isDirect) override;
    void JudgeInjury(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) override;
    void JudgeFoulCard(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) override;
    void JudgeFoulCardDirect(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) override;
    void SetHP(double time, PlayerID playerId, int hp) override;

private:
    double takeMessages(double seconds);
    double fenced(double target);
    void at(double time, std::function<void()> effect, int priority = 0) { _scheduler.AddTask(time, priority, this, std::move(effect)); }
    void fence(double time) { _fences.push_back(time); }

    aiparser::AIMessageQueue& _queue;
    std::shared_ptr<MatchEventMan> _hub;
    std::shared_ptr<stats::MatchStats> _stats;
    TaskScheduler _scheduler;
    std::deque<double> _fences;                    // in the order in which they were set
    std::deque<DemoStage> _demoStages;
    double _currentTime = 0;
    double _nextTime = -1;                         // playback jumps there; none if it has passed
    defines::MatchHalf _matchHalf = defines::MatchHalf::First;
    int _matchTime = 0;
    bool _inPlay = false, _isMatchFinished = false, _isFailed = false, _skip = false;
};

}    // namespace match::playback
