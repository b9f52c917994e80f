// Plays a computed match: the one place that messages of the match AI speak to.
#pragma once

#include "client/match/playback/PlaybackTypes.h"
#include "client/match/playback/PlayerID.h"
#include "client/match/playback/actors/BehaviorParameters.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Match3d.h"
#include "client/workdata/enums/Player.h"

#include <array>
#include <vector>

namespace match::sound {

// A cheer of the crowd; a group of things that the commentators may say.
struct MatchCheerID {
    int ID = -1;
    bool operator==(const MatchCheerID&) const = default;
};
struct MatchVoiceGroupID {
    int CategoryID = 0, ConditionID = 0;
    bool operator==(const MatchVoiceGroupID&) const = default;
    bool IsValid() const { return CategoryID != 0; }
};

}    // namespace match::sound

namespace match::replay { class ReplayData; }
namespace DravoInterface { struct drvResultData; }

namespace match::playback {

class BallController;
class PlayerController;

class MatchPlaybackManager {
public:
    virtual ~MatchPlaybackManager() = default;

    virtual PlayerController* GetPlayerCtrl(PlayerID) { return nullptr; }    // none once he has left
    virtual BallController* GetBallCtrl() { return nullptr; }
    virtual bool IsPlayerExists(PlayerID id) { return GetPlayerCtrl(id) != nullptr; }
    virtual replay::ReplayData* ReplayData() { return nullptr; }             // where what was played is kept

    virtual bool InPlay() const { return false; }

    // How those stand who have nothing else to do, by the set play.
    using StanceType = behavior::IdleParameters::IdleType;
    StanceType BallOwnerKeeperIdleType{}, KeeperIdleType{}, BallOwnerIdleType{}, PlayerIdleType{};

    // Operations for messages. They come ahead of playback: each takes effect when playback reaches the given time, in
    // seconds of the match AI. An AI frame below 0 is none to go on from.

    // The flow of the match
    virtual void MatchStart(double time, int aiFrame) {}
    virtual void StartScene(double time, int aiFrame, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {}
    virtual void EndScene(double time, int aiFrame, OutOfPlayCause outOfPlayCause) {}
    virtual void SetFinished(double time, int aiFrame) {}
    virtual void PlaybackFailed(double time) {}
    virtual void ResumeRestart(double time) {}
    virtual void ResetCamera(double time) {}
    virtual void PushDemoStage(double time, DemoStage stage) {}
    virtual void SetInPlay(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {}
    virtual void SetOutOfPlay(double time, OutOfPlayCause cause, bool playGoalNetHitSe) {}
    virtual void SetMatchEndOutOfPlayCause(double time) {}
    virtual void RecordScore(double time, int homeScore, int awayScore) {}
    virtual void RecordResult(double time, std::shared_ptr<const DravoInterface::drvResultData> result) {}
    virtual void TickTack(double time, int incSec) {}
    virtual void SetMatchHalf(double time, defines::MatchHalf matchHalf) {}
    virtual void RecordGoal(double time, PlayerID playerId, defines::Side scoreSide,
                            const std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>& conditions, int minutes, int seconds) {}
    virtual void ShootKicked(double time, PlayerID playerId) {}
    virtual void ShootFailed(double time) {}

    // Offside
    virtual void RecordOffsideLine(double time, PlayerID attacker) {}
    virtual void JudgeOffside(double time, PlayerID attacker, float offsideLine, Vec3 offsidePos, double kickTime) {}

    // Two who watch one match
    virtual void StartSyncMatch(double time) {}
    virtual void WaitSyncMatch(double time, double syncedTime) {}

    // The penalty shoot-out
    virtual void StartPKMatch(double time) {}
    virtual void SetPKMatchKicker(double time, PlayerID kicker) {}
    virtual void SetPKMatchKickResult(double time, PlayerID kicker, bool isSucceeded) {}
    virtual void StartPKMatchUp(double time, PlayerID kicker) {}
    virtual void SetPKMatchUpResult(double time, PlayerID kicker, bool isWinner) {}

    // Duels, skills, excitement points, challenges
    virtual void EnterMatchUp(double time, PlayerID playerId) {}
    virtual void SetMatchUpBallPlayer(double time, PlayerID playerId) {}
    virtual void SetMatchUpResult(double time, PlayerID playerId, PlayerID targetPlayerId, bool isWinner) {}
    virtual void LeaveMatchUp(double time, PlayerID playerId) {}
    virtual void ResetMatchUp(double time) {}
    virtual void StartSkill(double time, PlayerID playerId, SkillID skillId, const std::vector<SenseID>& effectiveSenses) {}
    virtual void EndSkill(double time, PlayerID playerId) {}
    virtual void AddExcitementPoint(double time, PlayerID playerId, int point, int includedAdditionalPercent,
                                    CSDEF::MATCH::EP_KIND kind) {}
    using Points = std::array<std::array<std::uint32_t, defines::MEMBER_NUM>, defines::SIDE_NUM>;
    virtual void RecordExcitementPointDirect(double time, const Points& excitementPoints) {}
    virtual void ChallengeCompleted(double time, PlayerID playerId, defines::Side side, int challengeId) {}

    // Players and referees
    virtual void ChangeMember(double time, defines::Side side, int outMemberNo, int inMemberNo, bool isDirect) {}
    virtual void ChangeCaptain(double time, PlayerID playerId) {}
    virtual void JudgeKickedOut(double time, PlayerID playerId, bool isDirect) {}
    virtual void JudgeInjury(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) {}
    virtual void JudgeInjuryDirect(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) {}
    virtual void JudgeFoulCard(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) {}
    virtual void JudgeFoulCardDirect(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) {}
    virtual void SetHP(double time, PlayerID playerId, int hp) {}

    // Sound
    virtual void PlayCheer(double time, sound::MatchCheerID cheerId) {}
    virtual void PlayCheerIfOur(double time, defines::Side side, sound::MatchCheerID cheerId) {}
    virtual void PlayCheerIfTheir(double time, defines::Side side, sound::MatchCheerID cheerId) {}
    virtual void StopCheer(double time, sound::MatchCheerID cheerId) {}
    virtual void PlayVoice(double time, sound::MatchVoiceGroupID voiceId, defines::Side side, bool isHighPriority) {}
    virtual void PlaySE(double time, const std::string& seLabel, bool isHighPriority) {}
    // Which one is asked for when it is time.
    virtual void PlayWhistle(double time, std::function<std::string()> seLabelFunc, bool isHighPriority) {}
};

}    // namespace match::playback
