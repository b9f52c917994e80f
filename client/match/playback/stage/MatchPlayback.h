// Plays a match back, frame by frame: takes the messages that are due, lets each take effect at its time, and moves
// footballers, ball and camera. It never runs past what the match AI has released, nor past a fence, which a message sets
// where play has to stop.
#pragma once

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchPlaybackManager.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/TaskScheduler.h"

#include <deque>

namespace engine {
class Animator;
class Camera;
}
namespace texanim3d { class TexAnim3DComponent; }

namespace match { class MatchEventMan; }
namespace match::camera {
class MatchCameraMan;
struct MatchCameraManConfig;
}
namespace match::playback::aiparser { class AIMessageQueue; }
namespace match::stats { class MatchStats; }

namespace match::playback {

class BallPlayback;
class CameraController;
enum class UpdateMode;

class MatchPlayback : public MatchPlaybackManager {
public:
    explicit MatchPlayback(aiparser::AIMessageQueue& queue);
    ~MatchPlayback() override;

    // --- What it plays with: objects below the match's root, in any order. Without them it tells of the match all the same.
    void CreatePlayer(PlayerID id, Ref<Object> object, bool isKeeper);         // from number 11 on he waits until he comes on
    void CreateBall(Ref<Object> object);
    void CreateStadium(Ref<Object> object);
    void CreateCamera(std::shared_ptr<const camera::MatchCameraManConfig> config, Ref<Camera> camera);
    void SetReplayDataSize(int frames, int events);
    bool IsDelaySetupFinished();                   // else play can't go on yet

    // --- Its display
    void CreateHUD(const std::vector<std::string>& panels, const std::vector<panel::PanelLayer>& layers);    // hidden at first
    void AddHUD(const std::vector<std::string>& panels, const std::vector<panel::PanelLayer>& layers);
    void SetHUDVisible(bool visible);              // the layers that were named

    // --- Frames
    float Speed = 1, SkipSpeed = 1;
    double UpdateDelta(double seconds);            // one frame; gives back what a fence left over
    bool Skip() const { return _skip; }
    void SetSkip(bool skip);

    DemoStage PopDemoStage();                      // the oldest that was asked for, or None
    bool IsDemoStageRequested() const { return !_demoStages.empty(); }
    double TexAnimTime = 0;                        // of what moves in the stadium, such as its boards
    void UpdateDeltaTexAnim(double seconds);

    // --- Who is there
    PlayerController* GetPlayerCtrl(PlayerID id) override;
    bool IsPlayerExists(PlayerID id) override;     // on the pitch: those on the bench have a controller, too
    BallController* GetBallCtrl() override;
    CameraController* GetCameraCtrl() { return _cameraCtrl.get(); }
    std::shared_ptr<const camera::MatchCameraManConfig> CameraConfig() const { return _cameraConfig; }
    replay::ReplayData* ReplayData() override { return _replayData.get(); }
    Vec3 GetPlayerPos(PlayerID id);
    Vec3 GetBallPos() const;
    void ResetCamera();
    void ReplaceCamera(const std::string& id);
    void RestoreSceneObjectVisibility();           // after a cut scene: those who play, the ball and the stadium
    bool IsChangeMembersReady();                   // the substitutes' models are there
    bool ChangeMembers();                          // lets substitutes come on, once they are ready

    double CurrentTime() const { return _currentTime; }
    defines::MatchHalf MatchHalf() const { return _matchHalf; }
    int MatchTime() const { return _matchTime; }   // seconds since the half began
    bool InPlay() const override { return _inPlay; }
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
    void ResetCamera(double time) override;
    void PushDemoStage(double time, DemoStage stage) override;
    void SetInPlay(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) override;
    void SetOutOfPlay(double time, OutOfPlayCause cause, bool playGoalNetHitSe) override;
    void SetMatchEndOutOfPlayCause(double time) override;
    void RecordScore(double time, int homeScore, int awayScore) override;
    void RecordResult(double time, std::shared_ptr<const DravoInterface::drvResultData> result) override;
    void TickTack(double time, int incSec) override;
    void SetMatchHalf(double time, defines::MatchHalf matchHalf) override;
    void RecordGoal(double time, PlayerID playerId, defines::Side scoreSide,
                    const std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>& conditions, int minutes, int seconds) override;
    void ShootKicked(double time, PlayerID playerId) override;
    void ShootFailed(double time) override;
    void RecordOffsideLine(double time, PlayerID attacker) override;
    void JudgeOffside(double time, PlayerID attacker, float offsideLine, Vec3 offsidePos, double kickTime) override;
    void StartSyncMatch(double time) override;
    void WaitSyncMatch(double time, double syncedTime) override;
    void StartPKMatch(double time) override;
    void SetPKMatchKicker(double time, PlayerID kicker) override;
    void SetPKMatchKickResult(double time, PlayerID kicker, bool isSucceeded) override;
    void StartPKMatchUp(double time, PlayerID kicker) override;
    void SetPKMatchUpResult(double time, PlayerID kicker, bool isWinner) override;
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
    void JudgeInjuryDirect(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) override;
    void JudgeFoulCard(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) override;
    void JudgeFoulCardDirect(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) override;
    void SetHP(double time, PlayerID playerId, int hp) override;

    void PlayCheer(double time, sound::MatchCheerID cheerId) override;
    void PlayCheerIfOur(double time, defines::Side side, sound::MatchCheerID cheerId) override;
    void PlayCheerIfTheir(double time, defines::Side side, sound::MatchCheerID cheerId) override;
    void StopCheer(double time, sound::MatchCheerID cheerId) override;
    void PlayVoice(double time, sound::MatchVoiceGroupID voiceId, defines::Side side, bool isHighPriority) override;
    void PlaySE(double time, const std::string& seLabel, bool isHighPriority) override;
    void PlayWhistle(double time, std::function<std::string()> seLabelFunc, bool isHighPriority) override;

private:
    struct Slot {
        std::unique_ptr<PlayerController> ctrl;
        Ref<Object> object;
        bool isActive = false;                     // he is on the pitch
        bool isDelayedActivation = false;          // his model is ready, or he was sent on: with the other one he's there
        float offsideLine = GOAL_LINE;
        Vec3 place;                                // where he was in the last step
        Vec3 aside, asideVelocity;                 // so far he has stepped out of somebody's way
    };
    struct SceneEnd {
        double time = 0;
        bool playsReplay = false;
    };

    // --- Frames: MatchPlayback.cpp
    double takeMessages(double seconds);
    double fenced(double target);
    bool isInReplayWindow(double end) const;
    void step(double time, bool records, UpdateMode mode);
    void record(double time);
    void jump();
    void at(double time, std::function<void()> effect, int priority = 0) { _scheduler.AddTask(time, priority, this, std::move(effect)); }
    void fence(double time) { _fences.push_back(time); }
    static stats::MatchStats& board();             // of this match

    // --- Players: Players.cpp
    Slot& slotOf(PlayerID id) { return _players.at(std::size_t(id.Index())); }
    PlayerID keeperAgainst(PlayerID kicker);
    void changePlayer(defines::Side side, int outNo, int inNo);
    void activate(PlayerID id);
    void kickOut(PlayerID id);
    void makeWay(float seconds);
    void setUpModel(PlayerID id);
    void removeHUD() { _huds.clear(); }

    // --- Operations.cpp
    void startScene(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId);
    void setStances(CSDEF::MATCH::SETPLAY setplayType);

    aiparser::AIMessageQueue& _queue;
    std::shared_ptr<MatchEventMan> _hub;
    std::shared_ptr<const void> _cameraSwitched;
    TaskScheduler _scheduler;
    std::deque<double> _fences;                    // in the order in which they were set
    std::deque<DemoStage> _demoStages;
    std::deque<SceneEnd> _sceneEnds{{}};           // the first scene takes one away
    double _currentTime = 0;
    double _nextTime = -1;                         // playback jumps there; none if it has passed
    defines::MatchHalf _matchHalf = defines::MatchHalf::First;
    int _matchTime = 0;
    bool _inPlay = false, _isMatchFinished = false, _isFailed = false, _skip = false;

    std::array<Slot, std::size_t(defines::SIDE_NUM * defines::MEMBER_NUM)> _players;
    std::unique_ptr<BallPlayback> _ball;
    Ref<Object> _ballObject, _stadium;
    std::vector<Ref<Animator>> _animators;         // of the stadium
    std::vector<Ref<texanim3d::TexAnim3DComponent>> _boards;
    std::shared_ptr<const camera::MatchCameraManConfig> _cameraConfig;
    std::unique_ptr<camera::MatchCameraMan> _camera;
    std::unique_ptr<CameraController> _cameraCtrl;
    int _cameraNo = 0;
    std::vector<std::function<bool()>> _modelSetups;   // of substitutes; each is asked until it's finished
    bool _isWaitingForSync = false;
    PlayerID _keeperWhoKicks;                      // in the shoot-out

    std::unique_ptr<replay::ReplayData> _replayData;
    double _lastReplayRecordTime = 0;
    bool _enableReplayRecording = false;

    std::vector<std::unique_ptr<panel::IPanel>> _huds;
    std::vector<panel::PanelLayer> _visibleCtrlLayers;
};

// What this match's settings say.
float DefaultPlaybackSpeed();                      // normal speed; the fast one is below
float DefaultPlaybackSpeedMax();
bool SkipDemo();                                   // demos may be tapped away
bool WatchMode();
int SyncMode();

}    // namespace match::playback
