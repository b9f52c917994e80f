// What messages ask of playback. Each operation only notes what is to happen: it takes effect when playback gets there.
#include "client/match/MatchResume.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/common/BallController.h"
#include "client/match/playback/stage/MatchPlayback.h"

namespace match::playback {

using defines::Side;

void MatchPlayback::MatchStart(double time, int aiFrame) {
    fence(time);
    at(time, [=] {
        if (aiFrame < 0) return;
        MatchResume::BeginRecord(aiFrame);
        MatchResume::Save();
    });
}

void MatchPlayback::StartScene(double time, int aiFrame, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {
    fence(time - 1 / 240.0);                       // the frame before ends just short of it
    at(time, [=, this] {
        _stats->KickedOutMembers.clear();
        _hub->InvokeMatchUpReset();
        _demoStages.push_back(DemoStage::KickOff);
        if (BallController* ball = GetBallCtrl()) ball->SetBallOwner(time, playerId);
        _hub->InvokeSetplayStarted(playerId, setplayType);
        _hub->InvokeHUDVisibleChanged(true);
    }, -1);
}

void MatchPlayback::EndScene(double time, int aiFrame, OutOfPlayCause cause) {
    fence(time);
    at(time, [=, this] {
        _hub->InvokeHUDVisibleChanged(false);
        if (aiFrame >= 0) {
            MatchResume::Record(aiFrame, _matchHalf);
            if (cause == OutOfPlayCause::Timeup1stHalf) MatchResume::Record(aiFrame, defines::MatchHalf::Second);
            MatchResume::Save();
        }
        _demoStages.push_back(DemoStage::SceneEnd);
    });
}

void MatchPlayback::SetFinished(double time, int aiFrame) {
    fence(time);
    at(time, [=, this] {
        IsFinished = _isMatchFinished = true;
        if (aiFrame < 0) return;
        MatchResume::EndRecord(aiFrame);
        MatchResume::Save();
    });
}

void MatchPlayback::PlaybackFailed(double time) {
    fence(time);
    at(time, [this] {
        IsFinished = _isFailed = true;
        MatchResume::Clear();
    });
}

void MatchPlayback::PushDemoStage(double time, DemoStage stage) {
    fence(time);
    at(time, [=, this] { _demoStages.push_back(stage); });
}

void MatchPlayback::SetInPlay(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {
    at(time, [=, this] {
        _inPlay = true;
        _hub->InvokeInplayStarted(playerId, setplayType);
    });
}

void MatchPlayback::SetOutOfPlay(double time, OutOfPlayCause cause, bool playGoalNetHitSe) {
    at(time, [=, this] {
        _inPlay = false;
        _hub->InvokeOutOfPlayStarted(cause);
    });
}

void MatchPlayback::SetMatchEndOutOfPlayCause(double time) {
    at(time, [this] { _hub->InvokeOutOfPlayStarted(OutOfPlayCause::MatchEnd); });
}

void MatchPlayback::RecordScore(double time, int homeScore, int awayScore) {
    at(time, [=, this] {
        _hub->InvokeScoreChanged(Side::Home, homeScore);
        _hub->InvokeScoreChanged(Side::Away, awayScore);
    });
}

void MatchPlayback::TickTack(double time, int incSec) {
    at(time, [=, this] { _hub->InvokeTimeChanged(_matchHalf, _matchTime += incSec); });
}

void MatchPlayback::SetMatchHalf(double time, defines::MatchHalf matchHalf) {
    at(time, [=, this] {
        _matchHalf = matchHalf;
        _hub->InvokeTimeChanged(matchHalf, _matchTime = 0);
    });
}

void MatchPlayback::RecordGoal(double time, PlayerID playerId, Side scoreSide,
                               const std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>& conditions, int minutes, int seconds) {
    at(time, [=, this] { _stats->AddScoreInfo(_matchHalf, minutes * 60 + seconds, playerId, scoreSide, conditions); });
}

void MatchPlayback::ShootKicked(double time, PlayerID playerId) { at(time, [=, this] { _hub->InvokeShootKicked(playerId); }); }
void MatchPlayback::ShootFailed(double time) { at(time, [this] { _hub->InvokeShootFailed(); }); }

void MatchPlayback::JudgeOffside(double time, PlayerID attacker, float offsideLine, Vec3 offsidePos, double kickTime) {
    fence(time);
    at(time, [=, this] {
        _stats->OffsideKickTime = kickTime;
        _stats->OffsideLineX = offsideLine;
        _stats->OffsidePosZ = offsidePos.z;
        _stats->OffsidePlayer = attacker;
        _demoStages.push_back(DemoStage::Offside);
    });
}

void MatchPlayback::WaitSyncMatch(double time, double syncedTime) {
    if (time >= syncedTime) return;
    fence(syncedTime);
    at(time, [=, this] { _nextTime = syncedTime; });
}

void MatchPlayback::StartPKMatch(double time) { PushDemoStage(time, DemoStage::PenaltyShootout); }
void MatchPlayback::SetPKMatchKicker(double time, PlayerID kicker) {
    at(time, [=, this] { _hub->InvokePenaltyShootoutKickerChanged(kicker); });
}
void MatchPlayback::SetPKMatchKickResult(double time, PlayerID kicker, bool isSucceeded) {
    at(time, [=, this] { _hub->InvokePenaltyShootoutKicked(kicker, isSucceeded); });
}

void MatchPlayback::EnterMatchUp(double time, PlayerID playerId) {
    at(time, [=, this] { _hub->InvokeMatchUpEnterPlayer(playerId); });
}
void MatchPlayback::SetMatchUpBallPlayer(double time, PlayerID playerId) {
    at(time, [=, this] { _hub->InvokeMatchUpEnterBall(playerId.Side); });
}
void MatchPlayback::SetMatchUpResult(double time, PlayerID playerId, PlayerID targetPlayerId, bool isWinner) {
    at(time, [=, this] {
        if (isWinner) _hub->InvokeMatchUpFinished(playerId, targetPlayerId);
        else _hub->InvokeMatchUpFinished(targetPlayerId, playerId);
    });
}
void MatchPlayback::LeaveMatchUp(double time, PlayerID playerId) {
    at(time, [=, this] {
        _hub->InvokeMatchUpLeavePlayer(playerId);
        _hub->InvokeMatchUpLeaveBall();
    });
}
void MatchPlayback::ResetMatchUp(double time) { at(time, [this] { _hub->InvokeMatchUpReset(); }); }

void MatchPlayback::StartSkill(double time, PlayerID playerId, SkillID skillId, const std::vector<SenseID>& effectiveSenses) {
    fence(time);
    at(time, [=, this] {
        _hub->InvokeSkillInvoked(playerId, skillId, effectiveSenses);
        _demoStages.push_back(DemoStage::Skill);
    });
}
void MatchPlayback::EndSkill(double time, PlayerID playerId) { at(time, [=, this] { _hub->InvokeSkillFinished(playerId); }); }

void MatchPlayback::AddExcitementPoint(double time, PlayerID playerId, int point, int includedAdditionalPercent,
                                       CSDEF::MATCH::EP_KIND kind) {
    at(time, [=, this] { _hub->InvokeExcitementPointGet(playerId, point, includedAdditionalPercent, kind); });
}

void MatchPlayback::RecordExcitementPointDirect(double time, const Points& excitementPoints) {
    at(time, [=, this] {
        _hub->InvokeExcitementPointEffectEnableChanged(false);
        for (const Side side : {Side::Home, Side::Away})
            for (int no = 0; no < defines::MEMBER_NUM; no++)
                _hub->InvokeExcitementPointGet(PlayerID{side, no}, int(excitementPoints[std::size_t(side)][std::size_t(no)]), 0,
                                               CSDEF::MATCH::EP_KIND::OTHER);
        _hub->InvokeExcitementPointEffectEnableChanged(true);
    });
}

void MatchPlayback::ChallengeCompleted(double time, PlayerID playerId, Side side, int challengeId) {
    at(time, [=, this] { _hub->InvokeChallengeCompleted(playerId, side, challengeId); });
}

void MatchPlayback::ChangeMember(double time, Side side, int outMemberNo, int inMemberNo, bool isDirect) {
    fence(time);
    at(time, [=, this] {
        _stats->MemberChanges.push_back({side, inMemberNo, outMemberNo});
        _hub->InvokePlayerChanged(side, inMemberNo, outMemberNo);
    });
}
void MatchPlayback::ChangeCaptain(double time, PlayerID playerId) { at(time, [=, this] { _hub->InvokeCaptainChanged(playerId); }); }
void MatchPlayback::JudgeKickedOut(double time, PlayerID playerId, bool isDirect) {
    at(time, [=, this] { _stats->KickedOutMembers.push_back({playerId}); });
}

void MatchPlayback::JudgeInjury(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) {
    fence(time);
    at(time, [=, this] {
        _stats->InjuryMembers.push_back({playerId, level});
        _demoStages.push_back(DemoStage::Injury);
        _hub->InvokeJudgeInjury(playerId, level);
    });
}

void MatchPlayback::JudgeFoulCard(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) {
    fence(time);
    at(time, [=, this] {
        const bool isCard = cardType != CSDEF::PLAYER::WARNING::NONE;
        if (isCard) _stats->FoulCards.push_back({playerId, cardType});
        _demoStages.push_back(isCard ? DemoStage::Foul : DemoStage::NoCardFoul);
        _hub->InvokeJudgeFoulCard(playerId, cardType);
    });
}
void MatchPlayback::JudgeFoulCardDirect(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) {
    at(time, [=, this] { _hub->InvokeJudgeFoulCard(playerId, cardType); });
}

void MatchPlayback::SetHP(double time, PlayerID playerId, int hp) {
    at(time, [=, this] { _stats->GetPlayerStats(playerId).HitPoint = hp; });
}

}    // namespace match::playback
