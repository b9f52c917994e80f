// The flow of a match: it's made of scenes, each from a restart until the ball is out of play.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

using CSDEF::MATCH::SETPLAY;
using DravoAIQueue::OutOfPlay;

// A goal is known only later, while this may still wait.
struct AIParser::InPlayMessage : AIMessage {
    PlayerID Player;
    SETPLAY SetplayType;
    // Both are used while the parser holds the queue: Scored is of use only as long as IsInvoked
    // is false, since Invoke reads it once.
    bool Scored = false, IsInvoked = false;

    InPlayMessage(double time, PlayerID player, SETPLAY setplayType) : AIMessage(time), Player(player), SetplayType(setplayType) {}
    void Invoke(MatchPlaybackManager& man) override {
        IsInvoked = true;
        man.SetInPlay(KeyFrameTime, SetplayType, Player);
        if (auto* ball = Scored ? man.GetBallCtrl() : nullptr) ball->SetGoalNetHitDirection(KeyFrameTime, true);
    }
};

// Its cause comes with the end of the scene.
struct AIParser::OutOfPlayMessage : AIMessage {
    // Holds its default value until sceneEnd writes the real cause, which has to happen before
    // playback invokes the message.
    OutOfPlayCause Cause{};
    bool PlayGoalNetHitSe;

    OutOfPlayMessage(double time, bool playGoalNetHitSe) : AIMessage(time), PlayGoalNetHitSe(playGoalNetHitSe) {}
    void Invoke(MatchPlaybackManager& man) override { man.SetOutOfPlay(KeyFrameTime, Cause, PlayGoalNetHitSe); }
};

void AIParser::matchStart(double aiTime, int frame) {
    tell(aiTime, [frame](double time, auto& man) { man.MatchStart(time, frame); });
}

void AIParser::matchEnd(double aiTime) {
    // There is no frame to give without info, or while skipping, and -1 stands for that.
    const int frame = _info && !_skip ? _info->FrameCount : -1;
    tell(_lastOutOfPlayTime, [](double time, auto& man) { man.SetMatchEndOutOfPlayCause(time); });
    breakMovingAll(aiTime);
    tell(aiTime, [](double time, auto& man) { man.PlayCheer(time, {10}); });
    recordResult(aiTime);
    tell(aiTime, [frame](double time, auto& man) { man.SetFinished(time, frame); });
    // While skipping, closing goes to the end of the log, so it happens after all that was logged
    // before it. Closing directly would overtake those entries.
    if (_skip) _skip->Log.push_back([this] { _queue.Close(); });
    else _queue.Close();
}

// Begins a scene at a restart. First the status changes are settled, then the scene is told, then
// everybody is placed, and only then come the waiting voice and the whistle. Players may move
// after one more delay.
void AIParser::sceneStart(PlayerID player, SETPLAY cause) {
    constexpr double A_BIT = 1 / 120.;             // keeps what belongs together in its order
    _setplayType = cause;
    _recordPlayerPos = true;
    _passes.clear();
    // The two delays put the status changes 1/120 ahead of the scene, so that they don't share one
    // time and can't change places.
    fixStatusChange(insertDelayTime(A_BIT));
    const double t = insertDelayTime(A_BIT);

    if (cause == SETPLAY::FK_DIRECT || cause == SETPLAY::FK_INDIRECT) {
        // The kicker's own flag marks him, while _isNextKickFreeKick waits for whichever kick
        // comes first and is used up there.
        of(player).IsFKKicker = _isNextKickFreeKick = true;
        setIdleType(t, of(player), IdleType::FKKicker);
    } else if (cause == SETPLAY::PK || cause == SETPLAY::PK_MATCH) {
        of(player).IsPKKicker = true;
    }

    // From here on commentary about restarts is said at once, and reactions still waiting for an
    // action to end are dropped.
    _sendAITarget = _sceneStarted = true;
    // Messages about duels are moved up to this time if they are dated earlier, as when a player
    // enters one 0.3 before he gets the ball.
    _sceneStartAITime = t;
    const auto kicker = _penaltyShootout.Enable ? _penaltyShootout.Kicker : PlayerID();
    tell(t, [frame = _info->FrameCount, cause, player, kicker](double time, auto& man) {
        man.StartScene(time, frame, cause, player);
        if (auto* ball = man.GetBallCtrl()) ball->SetBallFree(time);
        if (kicker.IsValid()) man.StartPKMatchUp(time, kicker);
    });
    _shootStarted = _shootFailed = false;
    syncToAI(t, player, true);
    // The second pass uses the same t as the first, not the time of the next frame, so that both
    // describe the start of the scene.
    _inNextFrame.push_back([this, t, player](double) { syncToAI(t, player, false); });
    // The voice is taken out before it's called, and is said at the scene's time instead of when
    // it was parsed.
    if (const auto voice = std::exchange(_pendingVoice, nullptr)) voice(t);

    // The flag is looked at only for a kick-off, so a scene that starts in another way leaves it
    // set.
    const bool isSecondHalf = cause == SETPLAY::KICKOFF && std::exchange(_isNextKickOffIs2ndHalfStart, false);
    if (cause == SETPLAY::PK) makeFoulWhistle();
    // Throw-ins, corners and goal kicks get no whistle unless something has asked for one before.
    if (cause != SETPLAY::THROWIN && cause != SETPLAY::CK && cause != SETPLAY::GK) _needWhistle = true;
    if (std::exchange(_needWhistle, false)) playWhistle(t + 0.8, "se_m_whistle_03_long", isSecondHalf);
    insertDelayTime(1);
    _playerMoveEnable = true;
}

// Everybody stands where the match AI has him: in the scene's first frame, and again in the next one, as some begin
// something at once.
void AIParser::syncToAI(double aiTime, PlayerID ballOwner, bool isFirst) {
    _ballOwner = ballOwner;
    _ballState = BallState::None;
    const Vec3 ball = ToPos(_info->MatchInfo.ballInfo.vPos) + Vec3(0, 0.11F, 0);
    tellBall(aiTime, [ball](double time, auto& controller) {
        controller.SetPosition(time, ball, {});
        controller.SetAITarget(time, ball, {});
    });
    for (auto& info : _players) {
        const auto& player = _info->MatchInfo.aPlayerInfo[std::size_t(info->PlayerID.Index())];
        // The first pass resets everybody. The second leaves alone those who have begun an action
        // since, and places the rest anew.
        if (isFirst) info->Reset(aiTime);
        else if (info->Action()) continue;
        const bool isOwner = info->PlayerID == ballOwner;
        Vec3 pos = ToPos(player.vPos);
        // The thrower is moved out to the touchline on his own side: z = -33 becomes -35.05, and 0
        // counts as the positive side. This must come before _nextThrowin is used up below.
        if (isOwner && _nextThrowin) pos.z = pos.z >= 0 ? 35.05F : -35.05F;
        if (const auto action = info->Action()) action->CorrectStartTime(aiTime);
        info->BreakMoving(aiTime);
        info->SetMoveStopState();
        info->Ask(aiTime, aiTime, aiTime, [pos, rotY = ToDeg(player.fDirection)](auto& times, auto& controller, auto&) {
            controller.SetPosition(times.KeyFrameTime, pos, rotY);
        });
        info->SetBallActionType(BallActionType::None);
        info->SetBallPlayType(BallPlayType::None);
        if (!isOwner) continue;
        // Used up by the owner in the first pass. In the second he has his Throwin action and is
        // passed over, so he isn't given a SetplayKick on top.
        if (std::exchange(_nextThrowin, false)) {
            begin<Throwin>(aiTime, *info, PlayerInfo::RangeType::Mid).ThrowinIdle(aiTime);
            _queue.Push(AttachBall(aiTime, ballOwner));
        } else {
            if (!info->Does<PlayMotion>()) begin<SetplayKick>(aiTime, *info, _isKickOff);
            _isKickOff = false;
        }
    }
    setAITarget(aiTime);
    tell(aiTime, [](double time, auto& man) { man.ResetCamera(time); });
}

void AIParser::inPlay(double aiTime, PlayerID player) {
    _isInPlay = true;
    _inPlayAITime = aiTime;
    // Both the message and its time are kept, because a goal has to reach back to this moment.
    _inPlayMessage = _queue.Push(std::make_shared<InPlayMessage>(aiTime, player, _setplayType));
}

// The net moves outwards from the moment when the ball came into play.
void AIParser::setGoalNetDirection() {
    // Holding the queue keeps playback from invoking the message between the check and the change.
    const auto hold = _queue.Hold();
    if (_inPlayMessage && !_inPlayMessage->IsInvoked) _inPlayMessage->Scored = true;
    else _queue.Insert(std::make_shared<ActionBallAIMessage>(_inPlayAITime, [](double time, auto& ball) { ball.SetGoalNetHitDirection(time, true); }));
}

void AIParser::outOfPlay(double aiTime, PlayerID) {
    _recordPlayerPos = _playerMoveEnable = false;
    breakMovingAll(aiTime);
    _sendAITarget = _isInPlay = false;
    // The net can be heard only if the ball was kicked, thrown or caught last. With None somebody
    // was holding it, or it was just punched.
    _outOfPlayMessage = _queue.Push(std::make_shared<OutOfPlayMessage>(aiTime, _ballState != BallState::None));
    // In the shoot-out a goal has set IsSucceeded by now. If it's still false since the kicker was
    // named, the kick is told as a miss.
    if (_penaltyShootout.Enable && !_penaltyShootout.IsSucceeded) tellPKMatchResult(aiTime, false);
    tell(aiTime, [](double time, auto& man) { man.StartSyncMatch(time); });
    _lastOutOfPlayTime = aiTime;
}

// Works in two halves around a long gap: first the cause, the whistle and the players' reactions
// at the current time, then the end of the scene, the records and the demos at the time after the
// gap.
void AIParser::sceneEnd(PlayerID player, OutOfPlay word, Vec3 restart) {
    using enum OutOfPlayCause;
    constexpr double DEMOS = 600;                  // playback jumps over it, and shows what it likes meanwhile
    // A plain cast, so the queue's numbers must agree with those of OutOfPlayCause. The shoot-out
    // causes aren't sent for a kick: they replace Timeup2ndHalf here.
    auto cause = OutOfPlayCause(int(word));
    if (cause == Timeup1stHalf) _isNextKickOffIs2ndHalfStart = true;
    if (cause == Timeup2ndHalf && _penaltyShootout.Enable) cause = _penaltyShootout.IsSucceeded ? PenaltyShootoutSuccess : PenaltyShootoutMiss;
    _outOfPlayCause = cause;
    if (_outOfPlayMessage) {
        // The message is in the queue since outOfPlay, so its cause is changed only while the
        // queue is held.
        const auto hold = _queue.Hold();
        _outOfPlayMessage->Cause = cause;
    }

    // How players take it, and for how long.
    double t = _info->AITime, pause = 1;
    // Whistles are dated back to when the ball went out, which can be earlier than this word.
    const auto whistle = [&](const char* label, bool isHighPriority = false) { playWhistle(_lastOutOfPlayTime, label, isHighPriority); };
    const auto everybody = [&](Reaction ofHis, Reaction ofOthers) {
        react(t, pause, [=](Side side) { return std::optional(side == player.Side ? ofHis : ofOthers); });
    };
    const auto resetMatchUp = [&] { tellMatchUp(t, [](double time, auto& man) { man.ResetMatchUp(time); }); };
    switch (cause) {
        case Goal:
            // This has to be done before the gap. Measured at synced, which is 600 later, no skill
            // would be within the 60 that are allowed.
            fixGoalDemoConditions(t, of(player));
            everybody(Reaction::Goal, Reaction::Miss);
            break;
        case OwnGoal:
            fixGoalDemoConditions(t, of(player));
            everybody(Reaction::Miss, Reaction::Move);
            break;
        case OurGoallineOut: case TheirGoallineOut:
            // After a failed shot only the shooting side reacts. Otherwise both sides just move,
            // as for a throw-in.
            if (isShootFailed()) {
                setBallFree(t);
                react(t, pause, [=](Side side) { return side == player.Side ? std::optional(Reaction::Miss) : std::nullopt; });
                break;
            }
            [[fallthrough]];
        case TouchlineOut: everybody(Reaction::Move, Reaction::Move); break;
        case Foul:
            pause = 0.5;
            whistle("se_m_whistle_01_short");
            everybody(Reaction::Move, Reaction::Move);
            break;
        case Offside:
            pause = 2;
            whistle("se_m_whistle_03_long");
            everybody(Reaction::Move, Reaction::Move);
            break;
        case Timeup1stHalf:
            pause = 4;
            whistle("se_m_whistle_04_half", true);
            walkAway(t, pause);
            resetMatchUp();
            break;
        case Timeup2ndHalf:
            pause = 4;
            whistle("se_m_whistle_05_end", true);
            winLose(t, pause);
            resetMatchUp();
            break;
        case PenaltyShootoutSuccess: case PenaltyShootoutMiss:
            pause = 2;
            pkKickWinLose(t, pause);
            break;
        default: break;
    }
    t = insertDelayTime(pause);
    breakMovingAll(t);
    // The gap starts where the reactions end. Playback is told both ends of it, and what follows
    // is dated at its far end.
    const double synced = insertDelayTime(DEMOS);
    tell(t, [t, synced](double, auto& man) { man.WaitSyncMatch(t, synced); });
    // Cleared after the reactions were handed out: an action that ends later may now be followed
    // by its reaction, and commentary on the next restart begins to wait.
    _sceneStarted = false;
    tell(synced, [frame = _info->FrameCount, cause](double time, auto& man) { man.EndScene(time, frame, cause); });
    recordScore(synced);
    // Read when the next scene places its players, so the restart knows that it is a throw-in.
    _nextThrowin = cause == TouchlineOut;

    // What is shown of it.
    switch (cause) {
        case Goal: case OwnGoal:
            // For an own goal the scorer stays the same, but the goal counts for the other side.
            recordGoal(synced, player, cause == Goal ? player.Side : SideEx::Reverse(player.Side));
            setGoalNetDirection();
            pushStage(synced, cause == Goal ? DemoStage::Goal : DemoStage::OwnGoal);
            _isKickOff = true;
            break;
        case OurGoallineOut: pushStage(synced, isShootFailed() ? DemoStage::GoalMiss : DemoStage::MyGoalLineOut); break;
        case TheirGoallineOut: pushStage(synced, isShootFailed() ? DemoStage::GoalMiss : DemoStage::EnemyGoalLineOut); break;
        case TouchlineOut: pushStage(synced, DemoStage::TouchLineOut); break;
        case Foul:
            // A card may have been judged before the scene ended. If not, the foul is judged
            // without a warning, so there is one judgement either way.
            if (!std::exchange(_foulCardJudged, false)) judgeFoulCard(player, CSDEF::PLAYER::WARNING::NONE);
            _foulCardJudged = false;
            break;
        case Offside: judgeOffside(synced, restart); break;
        case Timeup1stHalf:
            recordResult(synced);
            tell(synced, [](double time, auto& man) { man.SetMatchHalf(time, defines::MatchHalf::Second); });
            pushStage(synced, DemoStage::Timeup1stHalf);
            _isKickOff = true;
            break;
        case Timeup2ndHalf:
            recordResult(synced);
            pushStage(synced, DemoStage::Timeup2ndHalf);
            break;
        case PenaltyShootoutSuccess: case PenaltyShootoutMiss: recordResult(synced); break;
        default: break;
    }
    // The list is emptied before the judges run, so one that adds another doesn't disturb the
    // loop, and the new one waits for the next scene's end.
    for (auto& judge : std::exchange(_judges, {})) judge(synced);
}

}    // namespace match::playback::aiparser
