// What messages ask of playback. Each operation only notes what is to happen: it takes effect when playback gets there.
#include "client/match/MatchResume.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/common/BallPlayback.h"
#include "client/match/playback/common/CameraController.h"
#include "client/match/playback/record/ReplayData.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/model3d/player/PlayerModel.h"

namespace match::playback {

using defines::Side;
using replay::EventType;

// Throws where there is no match, so that an operation which needs the board stops at once instead
// of working on nothing.
stats::MatchStats& MatchPlayback::board() {
    const auto& stats = MatchCommon::Common().Stats;
    if (!stats) throw std::logic_error("there is no match");
    return *stats;
}

// ---- The flow of the match -----------------------------------------------------------------------------------------

void MatchPlayback::MatchStart(double time, int aiFrame) {
    // A negative aiFrame means that there is nothing to record; the fence is set all the same.
    // EndScene and SetFinished keep the same rule.
    fence(time);
    at(time, [=] {
        if (aiFrame < 0) return;
        MatchResume::BeginRecord(aiFrame);
        MatchResume::Save();
    });
}

void MatchPlayback::StartScene(double time, int aiFrame, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {
    // 1/240 s is a quarter of a frame at 60 a second: a scene that starts at 12 s has its fence at
    // about 11.996 s.
    fence(time - 1 / 240.0);                       // the frame before ends just short of it
    at(time, [=, this] { startScene(time, setplayType, playerId); }, -1);
}

void MatchPlayback::startScene(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {
    // The exchange empties the list before the first one is sent off, so nobody is sent off again
    // at the next scene.
    for (auto& left : std::exchange(board().KickedOutMembers, {})) kickOut(left.PlayerID);
    if (_replayData) _replayData->Clear();
    // Also ends the stop of recording that WaitSyncMatch makes, so a replay holds nothing of the
    // time that was jumped over.
    _enableReplayRecording = true;
    _hub->InvokeMatchUpReset();
    // PlaybackStage answers this one with the fade-in. Without it the screen would stay dark after
    // the demos of the scene before.
    _demoStages.push_back(DemoStage::KickOff);
    if (_ball) _ball->Reset();
    if (auto* ball = GetBallCtrl()) ball->SetBallOwner(time, playerId);
    // Stances come before the players are reset, so that a reset that looks at them finds those of
    // the new scene.
    setStances(setplayType);
    for (auto& slot : _players) if (slot.ctrl) slot.ctrl->Reset(time, -1);
    _hub->InvokeSetplayStarted(playerId, setplayType);
    SetHUDVisible(true);
    // Takes off the entry that SetOutOfPlay put in for the scene that is over. The first scene has
    // none before it, hence the check.
    if (!_sceneEnds.empty()) _sceneEnds.pop_front();
}

// How players stand until the ball is in play, and who has nothing else to do after that.
void MatchPlayback::setStances(CSDEF::MATCH::SETPLAY setplayType) {
    using enum StanceType;
    // The order is keeper with the ball, other keeper, player with the ball, all others; a case
    // that mixes them up still compiles.
    const auto set = [this](StanceType keeperWithBall, StanceType keeper, StanceType withBall, StanceType others) {
        BallOwnerKeeperIdleType = keeperWithBall, KeeperIdleType = keeper, BallOwnerIdleType = withBall, PlayerIdleType = others;
    };
    switch (setplayType) {
        using enum CSDEF::MATCH::SETPLAY;
        case KICKOFF:
            // The time is 0 only until the first TickTack of a half, which tells the opening
            // kick-off from one after a goal: at 20 minutes _matchTime is 1200, and the players
            // just stand.
            if (_matchTime == 0) set(Kickoff, Kickoff, KickoffKicker, Kickoff);
            else set(PKGoalKeeper, PKGoalKeeper, Stand, Stand);
            break;
        case THROWIN: set(Throwin, GoalKeeper, Throwin, Stand); break;
        case GK: set(GoalKick, GoalKick, Stand, Stand); break;
        case PK: case PK_MATCH: set(PKGoalKeeper, PKGoalKeeper, PKKicker, PKEnclose); break;
        case MATCHEND: set(Idle, Idle, Idle, Idle); break;
        // INPLAY comes here too, as SetInPlay passes it on, and so does each set play without a
        // case of its own.
        default: set(PKGoalKeeper, PKGoalKeeper, Stand, Stand);
    }
}

void MatchPlayback::EndScene(double time, int aiFrame, OutOfPlayCause cause) {
    fence(time);
    at(time, [=, this] {
        SetHUDVisible(false);
        if (aiFrame >= 0) {
            MatchResume::Record(aiFrame, _matchHalf);
            // The frame that ends the first half is recorded a second time, under the second half,
            // so that the saved record already has an entry for it. Both must be in before Save.
            if (cause == OutOfPlayCause::Timeup1stHalf) MatchResume::Record(aiFrame, defines::MatchHalf::Second);
            MatchResume::Save();
        }
        // Ends the skills before the demo is asked for, so that none reaches into the next scene.
        skill::MatchSkillMan::EndAllSkills();
        _demoStages.push_back(DemoStage::SceneEnd);
    });
}

void MatchPlayback::SetFinished(double time, int aiFrame) {
    fence(time);
    at(time, [=, this] {
        // Two flags with different lives: PlaybackStage clears IsFinished when a half begins, but
        // the other stays, and keeps a further PlaybackStage from playing anything.
        IsFinished = _isMatchFinished = true;
        removeHUD();
        if (aiFrame < 0) return;
        MatchResume::EndRecord(aiFrame);
        MatchResume::Save();
    });
}

// Ends play as SetFinished does, but throws the resume record away instead of closing and saving
// it. PlaybackStage sees the failure after its loop and aborts the match.
void MatchPlayback::PlaybackFailed(double time) {
    fence(time);
    at(time, [this] {
        IsFinished = _isFailed = true;
        removeHUD();
        MatchResume::Clear();
    });
}

// Isn't queued with at: the controller gets the time itself, at once. Without a controller nothing
// happens.
void MatchPlayback::ResetCamera(double time) { if (_cameraCtrl) _cameraCtrl->Reset(time); }

void MatchPlayback::PushDemoStage(double time, DemoStage stage) {
    fence(time);
    at(time, [=, this] { _demoStages.push_back(stage); });
}

void MatchPlayback::SetInPlay(double time, CSDEF::MATCH::SETPLAY setplayType, PlayerID playerId) {
    at(time, [=, this] {
        // From here on EndSkill may take back an override camera, so the flag has to follow the
        // ball and not the start of the scene.
        _inPlay = true;
        _hub->InvokeInplayStarted(playerId, setplayType);
        setStances(CSDEF::MATCH::SETPLAY::INPLAY);
    });
}

void MatchPlayback::SetOutOfPlay(double time, OutOfPlayCause cause, bool playGoalNetHitSe) {
    // Noted when the message comes, not when playback gets there, so playback can know of the end
    // beforehand. startScene takes off one entry for each scene, from the front, so entries must
    // come in the order of the scenes. The flag is true for a goal and for offside.
    _sceneEnds.push_back({time, cause == OutOfPlayCause::Goal || cause == OutOfPlayCause::Offside});
    at(time, [=, this] {
        _inPlay = false;
        if (_ball) {
            _ball->SetGoalNetHitEnable(playGoalNetHitSe);
            _ball->SetAITargetEnable(false);
        }
        _hub->InvokeOutOfPlayStarted(cause);
    });
}

// Tells listeners only. Unlike SetOutOfPlay it leaves _inPlay and the list of scene ends as they
// are.
void MatchPlayback::SetMatchEndOutOfPlayCause(double time) {
    at(time, [this] { _hub->InvokeOutOfPlayStarted(OutOfPlayCause::MatchEnd); });
}

void MatchPlayback::RecordResult(double time, std::shared_ptr<const DravoInterface::drvResultData> result) {
    // The shared pointer keeps the result alive until playback gets there; then its contents are
    // copied to the board.
    at(time, [result] { MatchCommon::Common().Stats->Stats = *result; });
}

void MatchPlayback::RecordScore(double time, int homeScore, int awayScore) {
    at(time, [=, this] {
        _hub->InvokeScoreChanged(Side::Home, homeScore);
        _hub->InvokeScoreChanged(Side::Away, awayScore);
    });
}

void MatchPlayback::TickTack(double time, int incSec) {
    // Adds first and tells the sum: at 1200 with an incSec of 60 listeners hear 1260.
    at(time, [=, this] { _hub->InvokeTimeChanged(_matchHalf, _matchTime += incSec); });
}

void MatchPlayback::SetMatchHalf(double time, defines::MatchHalf matchHalf) {
    at(time, [=, this] {
        _matchHalf = matchHalf;
        // Each half counts from 0, and listeners get the new half together with the 0. setStances
        // relies on this to know the first kick-off of a half.
        _hub->InvokeTimeChanged(matchHalf, _matchTime = 0);
    });
}

void MatchPlayback::RecordGoal(double time, PlayerID playerId, Side scoreSide,
                               const std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>& conditions, int minutes, int seconds) {
    // The board keeps seconds: 12 minutes and 30 seconds become 750. The half is the one that
    // playback is in at that moment.
    at(time, [=, this] { board().AddScoreInfo(_matchHalf, minutes * 60 + seconds, playerId, scoreSide, conditions); });
}

void MatchPlayback::ShootKicked(double time, PlayerID playerId) {
    at(time, [=, this] {
        _hub->InvokeShootKicked(playerId);
        // The replay gets the message's own time, not the time of the step that carries it out.
        if (_replayData) _replayData->SetEvent(time, EventType::ShootKicked, playerId);
    });
}
void MatchPlayback::ShootFailed(double time) {
    at(time, [=, this] {
        _hub->InvokeShootFailed();
        if (_replayData) _replayData->SetEvent(time, EventType::ShootFailed);
    });
}

// ---- Offside -------------------------------------------------------------------------------------------------------

// The last defender but the keeper, as he stands when the pass is played. Measured towards where the defenders attack.
void MatchPlayback::RecordOffsideLine(double time, PlayerID attacker) {
    at(time, [=, this] {
        const Side defenders = SideEx::Reverse(attacker.Side);
        // Starts at the end that the defenders attack, so any active defender lowers it. If there
        // is none but the keeper it stays there, and in JudgeOffside the line of the match AI then
        // wins as the smaller one.
        float line = GOAL_LINE;
        for (int no = 0; no < defines::MEMBER_NUM; no++) {
            const Slot& slot = slotOf({defenders, no});
            // The factor turns both directions into one: defenders at x 30 and 35 who attack
            // towards negative x give -30 and -35, and the smaller, -35, is the one nearest to his
            // own goal.
            if (slot.isActive && !slot.ctrl->IsKeeper()) line = std::min(line, slot.ctrl->CurrentPos().x * SideEx::OffenseDir(defenders).x);
        }
        // Kept with the attacker, as several passes may be noted before one is judged.
        slotOf(attacker).offsideLine = line;
    });
}

void MatchPlayback::JudgeOffside(double time, PlayerID attacker, float offsideLine, Vec3 offsidePos, double kickTime) {
    fence(time);
    at(time, [=, this] {
        // The last moment that was kept, where nobody knows which pass it was.
        const double last = _replayData && _replayData->FrameCount() ? _replayData->GetFrameData(_replayData->FrameCount() - 1).Time : kickTime;
        // The kick must not lie after the last frame of the replay, or the demo would look for a
        // moment that was not kept: with a kick at 50.2 and a last frame at 50.1 it becomes 50.1.
        board().OffsideKickTime = std::min(kickTime, last);
        // The deeper one: where playback shows the defender, or where the match AI had him.
        const float way = SideEx::OffenseDir(SideEx::Reverse(attacker.Side)).x;
        // Compares along the defenders' direction and then turns back to pitch coordinates. With
        // way -1, a noted line of -30 and an AI line at x 32, the smaller of -30 and -32 is -32,
        // and the board gets 32.
        board().OffsideLineX = std::min(slotOf(attacker).offsideLine, offsideLine * way) * way;
        board().OffsidePosZ = offsidePos.z;
        board().OffsidePlayer = attacker;
        _demoStages.push_back(DemoStage::Offside);
        // Marked at the time of the kick and not of the judgement, so it needs the board's value
        // from above.
        if (_replayData) _replayData->SetEvent(board().OffsideKickTime, EventType::OffsideKick);
    });
}

// ---- Two who watch one match ---------------------------------------------------------------------------------------

void MatchPlayback::StartSyncMatch(double time) {
    at(time, [this] { _isWaitingForSync = true; });
}

void MatchPlayback::WaitSyncMatch(double time, double syncedTime) {
    // Whoever is already at or past the common time has nothing to jump over.
    if (time >= syncedTime) return;
    fence(syncedTime);
    at(time, [=, this] {
        // Playback goes straight to syncedTime: from 100 to 104, say. Recording stays off until
        // startScene turns it on, so the gap gets into no replay.
        _enableReplayRecording = false;
        _nextTime = syncedTime;
    });
}

// ---- The penalty shoot-out -----------------------------------------------------------------------------------------

void MatchPlayback::StartPKMatch(double time) {
    fence(time);
    at(time, [this] {
        _demoStages.push_back(DemoStage::PenaltyShootout);
        // Forgets a keeper of an earlier round without giving him his role back; that is done only
        // when the kicker changes.
        _keeperWhoKicks = {};
    });
}

// A keeper who kicks is none until the next one's turn.
void MatchPlayback::SetPKMatchKicker(double time, PlayerID kicker) {
    at(time, [=, this] {
        // Has to come before the new kicker is looked at. If the same keeper kicks twice in a row,
        // he is made a keeper again first, and so passes the check below; otherwise he would be
        // taken for a field player and forgotten.
        if (auto* keeper = GetPlayerCtrl(std::exchange(_keeperWhoKicks, {}))) keeper->SetKeeper(time, true);
        _hub->InvokePenaltyShootoutKickerChanged(kicker);
        auto* player = GetPlayerCtrl(kicker);
        // A field player needs no change of role, and _keeperWhoKicks stays empty.
        if (!player || !player->IsKeeper()) return;
        _keeperWhoKicks = kicker;
        player->SetKeeper(time, false);
    });
}
void MatchPlayback::StartPKMatchUp(double time, PlayerID kicker) {
    // A penalty is told as a duel between kicker and keeper. The keeper is looked up when playback
    // gets there, not when the message comes.
    at(time, [=, this] {
        _hub->InvokeMatchUpEnterPlayer(kicker);
        _hub->InvokeMatchUpEnterPlayer(keeperAgainst(kicker));
    });
}
void MatchPlayback::SetPKMatchUpResult(double time, PlayerID kicker, bool isWinner) {
    at(time, [=, this] {
        const PlayerID keeper = keeperAgainst(kicker);
        // The winner goes first, so a kicker who loses is named second. SetMatchUpResult keeps the
        // same order.
        if (isWinner) _hub->InvokeMatchUpFinished(kicker, keeper);
        else _hub->InvokeMatchUpFinished(keeper, kicker);
    });
}
void MatchPlayback::SetPKMatchKickResult(double time, PlayerID kicker, bool isSucceeded) {
    at(time, [=, this] { _hub->InvokePenaltyShootoutKicked(kicker, isSucceeded); });
}

// ---- Duels, skills, excitement points, challenges ------------------------------------------------------------------

void MatchPlayback::EnterMatchUp(double time, PlayerID playerId) {
    at(time, [=, this] { _hub->InvokeMatchUpEnterPlayer(playerId); });
}
void MatchPlayback::SetMatchUpBallPlayer(double time, PlayerID playerId) {
    // Only the side of the player counts here.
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
    // The lambda copies the list of senses, so the caller's may be gone by the time this runs.
    at(time, [=, this] {
        _hub->InvokeSkillInvoked(playerId, skillId, effectiveSenses);
        if (_replayData) _replayData->SetEvent(time, EventType::SkillStart, playerId, skillId.ID);
        // PlaybackStage has no case for this one: play stops and goes on without a fade or a
        // stage.
        _demoStages.push_back(DemoStage::Skill);
    });
}
void MatchPlayback::EndSkill(double time, PlayerID playerId) {
    at(time, [=, this] {
        // Without a camera controller the end of the skill is still told and noted.
        if (_cameraCtrl) {
            if (_inPlay) _cameraCtrl->DisableOverrideCamera();     // until then it's that of a corner or a free kick
            _cameraCtrl->DisableOverrideCameraLookAtTarget();
        }
        _hub->InvokeSkillFinished(playerId);
        if (_replayData) _replayData->SetEvent(time, EventType::SkillEnd, playerId);
    });
}

void MatchPlayback::AddExcitementPoint(double time, PlayerID playerId, int point, int includedAdditionalPercent,
                                       CSDEF::MATCH::EP_KIND kind) {
    at(time, [=, this] { _hub->InvokeExcitementPointGet(playerId, point, includedAdditionalPercent, kind); });
}

void MatchPlayback::RecordExcitementPointDirect(double time, const Points& excitementPoints) {
    at(time, [=, this] {
        // The points of all players are set at once, so effects are off meanwhile, or each of them
        // would show one. They must be turned on again after the loop.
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

// ---- Players and referees ------------------------------------------------------------------------------------------

void MatchPlayback::ChangeCaptain(double time, PlayerID playerId) {
    at(time, [=, this] {
        // If the player's object or his model isn't there, only the mark on the model is left out;
        // listeners still hear of the new captain.
        const auto player = board().FindNamedObject(Util::PlayerName(playerId));
        if (const auto model = player ? player->Get<model3d::PlayerModel>() : nullptr) model->SetCaptainMark();
        _hub->InvokeCaptainChanged(playerId);
    });
}

void MatchPlayback::JudgeInjury(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) {
    fence(time);
    at(time, [=, this] {
        // The entry has to be on the board when the demo is shown; PlaybackStage clears the list
        // after it.
        board().InjuryMembers.push_back({playerId, level});
        _demoStages.push_back(DemoStage::Injury);
        _hub->InvokeJudgeInjury(playerId, level);
    });
}

// Tells listeners and nothing more: no fence, no entry on the board and no demo.
// JudgeFoulCardDirect does the same for cards.
void MatchPlayback::JudgeInjuryDirect(double time, PlayerID playerId, CSDEF::PLAYER::INJURY level) {
    at(time, [=, this] { _hub->InvokeJudgeInjury(playerId, level); });
}

void MatchPlayback::JudgeFoulCard(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) {
    fence(time);
    at(time, [=, this] {
        const bool isCard = cardType != CSDEF::PLAYER::WARNING::NONE;
        // A foul without a card leaves no entry and asks for the demo that has no stage, but
        // listeners hear of it all the same.
        if (isCard) board().FoulCards.push_back({playerId, cardType});
        _demoStages.push_back(isCard ? DemoStage::Foul : DemoStage::NoCardFoul);
        _hub->InvokeJudgeFoulCard(playerId, cardType);
    });
}
void MatchPlayback::JudgeFoulCardDirect(double time, PlayerID playerId, CSDEF::PLAYER::WARNING cardType) {
    at(time, [=, this] { _hub->InvokeJudgeFoulCard(playerId, cardType); });
}

void MatchPlayback::SetHP(double time, PlayerID playerId, int hp) {
    // Sets the value itself, not a difference, and tells nobody.
    at(time, [=] { board().GetPlayerStats(playerId).HitPoint = hp; });
}

// ---- Sound ---------------------------------------------------------------------------------------------------------

void MatchPlayback::PlayCheer(double time, sound::MatchCheerID cheerId) { at(time, [=] { sound::MatchSoundMan::PlayCheer(cheerId); }); }
void MatchPlayback::PlayCheerIfOur(double time, Side side, sound::MatchCheerID cheerId) {
    // Which side is ours is asked when playback gets there.
    at(time, [=] { if (side == TeamTargetEx::GetSide(defines::TeamTarget::Our)) sound::MatchSoundMan::PlayCheer(cheerId); });
}
// Turning the side round is enough: if ours is Home, a call with Away asks about Home, and the
// cheer is played.
void MatchPlayback::PlayCheerIfTheir(double time, Side side, sound::MatchCheerID cheerId) { PlayCheerIfOur(time, SideEx::Reverse(side), cheerId); }
void MatchPlayback::StopCheer(double time, sound::MatchCheerID cheerId) { at(time, [=] { sound::MatchSoundMan::StopCheer(cheerId); }); }
void MatchPlayback::PlayVoice(double time, sound::MatchVoiceGroupID voiceId, Side side, bool isHighPriority) {
    at(time, [=] { sound::MatchSoundMan::PlayVoice(voiceId, side, isHighPriority); });
}
void MatchPlayback::PlaySE(double time, const std::string& seLabel, bool isHighPriority) {
    at(time, [=] { sound::MatchSoundMan::PlaySE(seLabel, isHighPriority); });
}
// The function is called when playback gets there, so the label can depend on what holds then.
// What it refers to has to live that long.
void MatchPlayback::PlayWhistle(double time, std::function<std::string()> seLabelFunc, bool isHighPriority) {
    at(time, [=] { sound::MatchSoundMan::PlaySE(seLabelFunc(), isHighPriority); });
}

}    // namespace match::playback
