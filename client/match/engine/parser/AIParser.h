// Turns the words of the match AI into messages for playback, frame by frame, on the AI's thread. Its handlers stand in
// files of their own: the flow of a match, goals, referees, the ball, duels, sounds and skills, and going on with a match.
#pragma once

#include "client/match/engine/parser/AIMessageReorder.h"
#include "client/match/engine/parser/Action.h"
#include "client/match/engine/parser/Word.h"
#include "client/match/playback/MatchResumeData.h"
#include "client/match/playback/Pitch.h"
#include "engine/text/Format.h"

namespace match::playback::aiparser {

class AIParser : public ai::IAIParser {
public:
    // With points to go on from, it says nothing until the match has come to the last of them.
    AIParser(AIMessageQueue& queue, const MatchResumeData& resumeData, float halfMatchTime,
             std::shared_ptr<const PlayerAnimationDBCore> motions = nullptr);

    void Parse(ai::AIMatchInfo& info) override;
    void Abort(double aiTime) override { matchEnd(aiTime); }
    void Fail() override;

private:
    using Side = defines::Side;
    using Later = std::function<void(double aiTime)>;
    enum class BallState { None, Kick, Throw, Catch };

    // --- AIParser.cpp: frames, words, and what all handlers use
    AIMessageQueue& _queue;
    const double _halfMatchTime;                   // minutes
    ai::AIMatchInfo* _info = nullptr;              // only in Parse
    double _aiTimeDelay = 0;
    AIMessageReorder _reorder;
    std::vector<Later> _atEndOfFrame, _inNextFrame;
    std::shared_ptr<const PlayerAnimationDBCore> _motions;
    std::vector<std::unique_ptr<PlayerInfo>> _players;
    double _lastUpdateAIPosTime = -1;
    Vec3 _ballPos, _prevBallPos;
    double _matchTimeFrameCount = 0;
    int _incMatchTime = 0;

    void parseWord(const Word& word);
    void parseMove(const Word& word);
    void parseAction(const Word& word);
    void parseBall(const Word& word);
    void parseCue(const Word& word);
    void run(std::vector<Later>& work);
    PlayerInfo& of(PlayerID player) { return *_players.at(std::size_t(player.Index())); }
    double insertDelayTime(double delay);
    void countMatchTime();
    void updateAIPos();
    void setAITarget(double aiTime);
    DravoInterface::drvResultData result() const;
    void recordResult(double aiTime);

    // On the way back into a match all of it is told at once, at the end of that way.
    void tell(double aiTime, ActionAIMessage::MessageHandler handler);
    void tellBall(double aiTime, ActionBallAIMessage::MessageHandler handler) { _queue.Push(std::make_shared<ActionBallAIMessage>(aiTime, std::move(handler))); }
    // Calls the running action, if there is one, and again after the frame's words if it wants that.
    template <class Call> void act(PlayerInfo& info, Call call) {
        const auto action = info.Action();
        if (action && call(*action) == Action::Result::YieldLast) _atEndOfFrame.push_back([action](double aiTime) { action->DoFix(aiTime); });
    }

    // --- Moves.cpp
    bool _playerMoveEnable = false;
    void moveStart(double aiTime, PlayerInfo& info, Vec3 targetPos, double duration, bool isDribble);
    void moveUpdate(double aiTime, PlayerInfo& info, Vec3 targetPos, double duration, bool isDribble);
    void startMoving(double aiTime, PlayerInfo& info, Vec3 targetPos, double duration, bool isDribble);
    void moveEnd(double aiTime, PlayerInfo& info);
    IdleType setMoveStyle(PlayerInfo& info, DravoAIQueue::MoveStyle style);
    void setIdleType(double aiTime, PlayerInfo& info, IdleType type);
    void actionBegin(double aiTime, PlayerInfo& info, DravoDef::PlayerAction action);
    template <class T, class... Args> T& begin(double aiTime, PlayerInfo& info, Args&&... args) {
        const auto action = std::make_shared<T>(info, aiTime, std::forward<Args>(args)...);
        info.SetAction(aiTime, action);
        return *action;
    }

    // --- Ball.cpp
    struct PassRecord {
        double Time = 0;
        PlayerID Sender, Receiver;
        std::optional<Vec3> Position = {};         // where it arrived
    };
    std::vector<PassRecord> _passes;
    BallState _ballState = BallState::None;
    bool _isLargeBallSE = false, _shootStarted = false, _shootFailed = false, _isPunched = false, _isNextKickFreeKick = false, _isFreeKick = false;
    PlayerID _ballOwner;
    void actionKick(double aiTime, PlayerInfo& info, Kick::ActionType type = {});
    void kickBall(double aiTime, PlayerID player, const Action::Flight& kick);
    void ballKicked(double aiTime, const Action::Flight& kick, BallActionType action, PlayerInfo::RangeType range, BallPlayType play);
    std::string anonymousSound();
    void checkShootResult(double aiTime);
    void recordPass(double aiTime, PlayerID sender, int receiverNo);
    void recordTrap(PlayerInfo& info);
    void holdBall(double aiTime, PlayerInfo& info, Vec3 pos);
    void stumble(double aiTime, PlayerInfo& info);
    void catchBall(double aiTime, PlayerInfo& info, Vec3 pos);
    void takeBall(double aiTime, PlayerID player);
    void setBallFree(double aiTime) { tellBall(aiTime, [](double time, BallController& ball) { ball.SetBallFree(time); }); }

    // --- Duels.cpp
    void setMatchUpResult(double aiTime, PlayerID player, PlayerID target, bool isWinner);
    void setMatchUpBallPlayer(double aiTime, PlayerID player);
    void tellMatchUp(double aiTime, ActionAIMessage::MessageHandler handler);
    void leaveMatchUp(double aiTime, PlayerID player);
    void syncMoveTarget(double aiTime, PlayerInfo& info);

    // --- Flow.cpp
    struct InPlayMessage;
    struct OutOfPlayMessage;
    std::shared_ptr<InPlayMessage> _inPlayMessage;
    std::shared_ptr<OutOfPlayMessage> _outOfPlayMessage;
    OutOfPlayCause _outOfPlayCause{};
    CSDEF::MATCH::SETPLAY _setplayType{};
    double _sceneStartAITime = 0, _inPlayAITime = 0, _lastOutOfPlayTime = 0;
    bool _isInPlay = false, _recordPlayerPos = false, _sendAITarget = false, _sceneStarted = false, _needWhistle = false,
         _nextThrowin = false, _isKickOff = false, _isNextKickOffIs2ndHalfStart = false;
    void matchStart(double aiTime, int frame);
    void matchEnd(double aiTime);
    void sceneStart(PlayerID player, CSDEF::MATCH::SETPLAY cause);
    void sceneEnd(PlayerID player, DravoAIQueue::OutOfPlay cause, Vec3 restart);
    void inPlay(double aiTime, PlayerID player);
    void outOfPlay(double aiTime, PlayerID player);
    void syncToAI(double aiTime, PlayerID ballOwner, bool isFirst);
    void breakMovingAll(double aiTime) { for (auto& info : _players) info->Break(aiTime); }
    void pushStage(double aiTime, DemoStage stage) { tell(aiTime, [stage](double time, auto& man) { man.PushDemoStage(time, stage); }); }

    // --- Goals.cpp: how players take it, scores, and the shoot-out
    using Reaction = behavior::OutOfPlayParameters::ActionType;
    struct PenaltyShootoutInfo {
        bool Enable = false, IsSucceeded = false;
        PlayerID Kicker;
        std::array<int, 2> Scores{}, KickCount{};
        std::optional<Side> WinnerSide() const;    // none while it's open
    } _penaltyShootout;
    std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION> _goalDemoConditions;
    std::array<int, 2> _goalCount{};
    void react(double aiTime, double movingTime, std::function<std::optional<Reaction>(Side)> reaction);
    void reactWith(double aiTime, double movingTime, std::function<ActionPlayerAIMessage::MessageHandler(Side)> reaction);
    void walkAway(double aiTime, double movingTime);
    void winLose(double aiTime, double movingTime);
    void pkKickWinLose(double aiTime, double movingTime);
    void fixGoalDemoConditions(double aiTime, const PlayerInfo& scorer);
    bool isShootFailed() const;
    void recordScore(double aiTime);
    void recordGoal(double aiTime, PlayerID scorer, Side goalSide);
    void setGoalNetDirection();
    void startPKMatch(double aiTime);
    void setPKMatchKicker(double aiTime, PlayerID kicker);
    void setPKMatchScore(double aiTime, Side side, int score);
    void tellPKMatchResult(double aiTime, bool isSucceeded);
    void endPKMatch(double aiTime);

    // --- Referee.cpp
    std::vector<Later> _judges;                    // cards, which are shown when the scene is over
    bool _foulCardJudged = false, _memberChanged = false;
    std::array<int, 2> _newCaptain{-1, -1};
    float _lastOffsideLine = 0;
    PlayerID _offsidePlayer;
    void judgeInjury(double aiTime, PlayerID player, CSDEF::PLAYER::INJURY level);
    void judgeFoulCard(PlayerID player, CSDEF::PLAYER::WARNING card);
    void judgeOffside(double aiTime, Vec3 restart);
    void changeMember(double aiTime, PlayerID out, int in);
    void fixStatusChange(double aiTime);

    // --- Cues.cpp
    using Label = std::atomic<const char*>;        // of a whistle; it may change until that is heard
    std::shared_ptr<Label> _lastWhistle;
    struct SkillMessage;
    std::shared_ptr<SkillMessage> _lastStartSkillMessage;
    std::function<void(double aiTime)> _pendingVoice;
    void playWhistle(double aiTime, const char* label, bool isHighPriority = false);
    void makeFoulWhistle() { if (_lastWhistle) *_lastWhistle = "se_m_whistle_02_foul"; }
    void playVoice(double aiTime, sound::MatchVoiceGroupID group, Side side);
    void startSkill(double aiTime, PlayerInfo& info, int skillId, CSDEF::SPSKILL::RANK rank);
    void addEffectiveSense(double aiTime, int senseId);
    void addExcitementPoint(double aiTime, const Word& word);

    // --- Skip.cpp: while a match comes back to where it was left
    struct SkipInfo {
        MatchResumeData Resume;
        std::vector<std::function<void()>> Log;    // what to tell at the end of it
        int EndCount = 0;
        bool Finished = false, Failed = false;
    };
    std::unique_ptr<SkipInfo> _skip;
    void skip();
    int skipWords();
    int skipWord(const Word& word);
    void resume();
    void skipFailed();
};

}    // namespace match::playback::aiparser
