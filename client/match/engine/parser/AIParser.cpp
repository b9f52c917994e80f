/*
 * Drives each AI frame through a fixed sequence: work left from the last frame, the frame's words
 * in their sorted order, the players' closing work, then what was put off to the end. Handlers
 * share the current frame through _info, which is set only while Parse runs, and send their
 * messages through tell or straight to the queue. While _skip is set, words go another way and
 * tell collects instead of sending. At the end of a normal frame the queue learns up to which time
 * its content is settled.
 */
#include "client/match/engine/parser/AIParser.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"

namespace match::playback::aiparser {

using enum DravoAIQueue::Opcode;

AIParser::AIParser(AIMessageQueue& queue, const MatchResumeData& resumeData, float halfMatchTime,
                   std::shared_ptr<const PlayerAnimationDBCore> motions)
    : _queue(queue), _halfMatchTime(halfMatchTime > 0 ? halfMatchTime : 5), _motions(std::move(motions)) {
    // They must be added in index order, because of() finds a player by his index. Each keeps a
    // callback to this parser, which therefore has to stay where it is.
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i)
        _players.push_back(std::make_unique<PlayerInfo>(PlayerID::OfIndex(i), queue, _motions.get(), [this] { updateAIPos(); }));
    if (!resumeData.Frames_1.empty()) _skip = std::make_unique<SkipInfo>(SkipInfo{resumeData});
}

void AIParser::Parse(ai::AIMatchInfo& info) {
    // Brings the frame's raw time up to date with all delays inserted earlier: after a delay of 2,
    // a frame that arrives with 10.5 is handled at 12.5.
    info.AITime += _aiTimeDelay;
    _info = &info;
    run(_inNextFrame);
    if (_skip) {
        skip();
    } else {
        for (int at : _reorder.Of(info.MessageQueue)) {
            const Word word{info.MessageQueue, at};
            try {
                parseWord(word);
            } catch (...) {
                // A word that fails costs only itself; the rest of the frame is still parsed.
                LogError({}, Format("match frame {0}, word {1}", info.FrameCount, NameOf(word.Opcode())));
            }
        }
        for (auto& player : _players) player->FixFrameEnd(info.AITime);
        setAITarget(info.AITime);
        // Does nothing if the positions were already taken for this time, and catches the frames
        // in which nobody asked for them.
        updateAIPos();
    }
    run(_atEndOfFrame);
    countMatchTime();
    // Read only now, since work at the end of the frame may still insert a delay, and before _info
    // is cleared.
    const double aiTime = info.AITime;
    _info = nullptr;
    if (_skip) return;
    if (const int seconds = std::exchange(_incMatchTime, 0)) tell(aiTime, [seconds](double time, auto& man) { man.TickTack(time, seconds); });
    // The earliest time wins: at 12, with players at 11.4 and 15, the queue is told 11.4. Before
    // the match's zero it is told at most 0.
    double fixed = std::max(aiTime, 0.);
    for (auto& player : _players) fixed = std::min(fixed, player->FixedMoveMessageTime());
    _queue.SetFixedTime(fixed);
}

void AIParser::Fail() {
    // Goes straight to the queue, because tell would only put it into the log while skipping.
    _queue.Insert(std::make_shared<ActionAIMessage>(0, [](double time, auto& man) { man.PlaybackFailed(time); }));
    _queue.Close();                                // or nobody would come to hear it
}

// What it adds is for the next time.
void AIParser::run(std::vector<Later>& work) {
    // The list is emptied before the loop, so callbacks can add to it without disturbing the walk.
    // _info must be set here.
    for (auto& each : std::exchange(work, {}))
        try { each(_info->AITime); } catch (...) { LogError({}, "match frame"); }
}

void AIParser::tell(double aiTime, ActionAIMessage::MessageHandler handler) {
    // Logged messages lose their time and are told at 0. _skip has to be gone by then, or they
    // would land in the log again.
    if (_skip) _skip->Log.push_back([this, handler = std::move(handler)] { tell(0, handler); });
    else _queue.Push(std::make_shared<ActionAIMessage>(aiTime, std::move(handler)));
}

// 45 minutes pass in each half.
void AIParser::countMatchTime() {
    if (!_isInPlay || _penaltyShootout.Enable) return;
    // With halves of 5 minutes each frame adds 9, so ai::FPS frames make 9 match seconds, and 300
    // real seconds make 2700, which is 45 minutes. What is left below a full second stays for the
    // next frame.
    _matchTimeFrameCount += 45 / _halfMatchTime;
    for (; _matchTimeFrameCount >= ai::FPS; _matchTimeFrameCount -= ai::FPS) ++_incMatchTime;
}

double AIParser::insertDelayTime(double delay) {
    // The rest of this frame moves at once, later frames through _aiTimeDelay. A time that a
    // caller read before is out of date, hence the new one is returned.
    _info->AITime += delay;
    _aiTimeDelay += delay;
    _queue.PushShiftTime(_info->AITime, delay);
    return _info->AITime;
}

void AIParser::updateAIPos() {
    // Players call this too, perhaps outside Parse. A second pass at the same time would make the
    // previous ball position equal to the current one and the speed zero.
    if (!_info || _info->AITime <= _lastUpdateAIPosTime) return;
    _lastUpdateAIPosTime = _info->AITime;
    if (!_recordPlayerPos) return;
    _prevBallPos = _ballPos;
    _ballPos = ToPos(_info->MatchInfo.ballInfo.vPos);
    for (std::size_t i = 0; i < _players.size(); ++i) {
        const auto& player = _info->MatchInfo.aPlayerInfo[i];
        _players[i]->SetAIPos(ToPos(player.vPos), ToDeg(player.fDirection));
    }
}

void AIParser::setAITarget(double aiTime) {
    if (!_sendAITarget) return;
    updateAIPos();
    // The way between the last two recorded positions, times frames per second, gives the speed
    // per second.
    tellBall(aiTime, [pos = _ballPos, velocity = (_ballPos - _prevBallPos) * float(ai::FPS)](double time, auto& ball) {
        ball.SetAITarget(time, pos, velocity);
    });
}

DravoInterface::drvResultData AIParser::result() const {
    return GetAIMatchResult ? GetAIMatchResult().ResultData : DravoInterface::drvResultData();
}

void AIParser::recordResult(double aiTime) {
    // The result is fetched now, not when the message is heard, so later changes don't get into
    // it.
    tell(aiTime, [result = std::make_shared<const DravoInterface::drvResultData>(result())](double time, auto& man) { man.RecordResult(time, result); });
}

void AIParser::parseWord(const Word& word) {
    const double t = _info->AITime;
    switch (word.Opcode()) {
        case MATCH_START:
            matchStart(t, _info->FrameCount);
            _isKickOff = true;
            break;
        case MATCH_END: matchEnd(t); break;
        // Only the low four bits name the set play: 35 gives 3.
        case SCENE_START: sceneStart(word.Player(), CSDEF::MATCH::SETPLAY(word.U(1) & 15)); break;
        case SCENE_END: sceneEnd(word.Player(), word.As<DravoAIQueue::OutOfPlay>(1), word.Place(2, 3)); break;
        case INPLAY: inPlay(t, word.Player()); break;
        case OUTOFPLAY: outOfPlay(t, word.Anybody()); break;

        case PKMATCH_START: startPKMatch(t); break;
        case PKMATCH_END: endPKMatch(t); break;
        case PKMATCH_GOAL:
            setPKMatchScore(t, word.Side(), word.S(1));
            setGoalNetDirection();
            break;
        case PKMATCH_NEXT_KICKER: setPKMatchKicker(t, word.Player()); break;

        case HP:
            // Stores the new value and compares it with the old one in one go, so playback hears
            // only of changes.
            if (std::exchange(of(word.Player()).HP, word.U(1)) != word.U(1))
                tell(t, [player = word.Player(), hp = word.U(1)](double time, auto& man) { man.SetHP(time, player, hp); });
            break;
        case INJURY: judgeInjury(t, word.Player(), word.As<CSDEF::PLAYER::INJURY>(1)); break;
        case FOUL_CARD:
            judgeFoulCard(word.Player(), word.As<CSDEF::PLAYER::WARNING>(1));
            _needWhistle = true;
            break;
        case KICKEDOUT_PLAY:
            tell(t, [player = word.Player()](double time, auto& man) { man.JudgeKickedOut(time, player, false); });
            _needWhistle = true;
            break;
        case MEMBER_CHANGE: changeMember(t, word.Player(), word.Mate(1).No); break;
        case CAPTAIN_CHANGE: _newCaptain[std::size_t(word.Side())] = word.Mate(1).No; break;
        case OFFSIDE_LINE:
            // Comes in hundredths: 1650 is 16.5.
            _lastOffsideLine = float(word.S(1)) / 100;
            _offsidePlayer = word.Player();
            break;

        case BP_DRIBBLE_START: case BP_DRIBBLE_UPDATE: case BP_DRIBBLE_END: case BP_DRIBBLE_STOP:
        case MOVE_START: case MOVE_UPDATE: case MOVE_END: case MOVE_STOP: case MOVE_STYLE: case LOOKAT_LOCK: case LOOKAT_UNLOCK:
            parseMove(word);
            break;
        case MOVE_SLIDING: case MOVE_TRAP_LOW: case MOVE_TRAP_MID: case MOVE_TRAP_HIGH: case ACTION_BEGIN: case ACTION_END:
        case GK_HAND: case GK_FOOT: case ANIM_BEGIN: case ANIM_HIT: case ANIM_END:
            parseAction(word);
            break;
        case BP_PASS: case BP_SHOOT: case BP_DIRECT_PASS: case BP_DIRECT_CLEAR: case BP_DIRECT_SHOOT: case BP_TRAP:
        case BALLKICK_GROUNDER: case BALLKICK_FLY: case BALLKICK_DRIVE: case BALLKICK_NOROTATE: case BALLKICK_HOOK:
        case BALLKICK_SLICE: case BALLKICK_TRICK: case BALLHOLD: case BALLDIRECT: case BALLCATCH: case BALLPUNCHING:
            parseBall(word);
            break;
        case MATCHUP_BP_LOSE: case MATCHUP_BP_WIN: {
            const bool isWinner = word.Opcode() == MATCHUP_BP_WIN;
            // The word gives only the opponent's number; his side is the reverse of the player's.
            const PlayerID player = word.Player(), target = Word::Member(word.S(1), SideEx::Reverse(word.Side()));
            // A shot whose duel is lost counts as a plain kick from here on. This comes before the
            // result is handed on.
            if (!isWinner && of(player).BallActionType == BallActionType::Shoot) of(player).BallActionType = BallActionType::Kick;
            setMatchUpResult(t, player, target, isWinner);
            for (auto each : {player, target}) syncMoveTarget(t, of(each));
            break;
        }
        case EXCITEMENT_ADD: case SPSKILL_EFFECT_START: case SPSKILL_EFFECT_END: case KNACK_EFFECT: case VS_CHALLENGE_COMPLETED:
        case SOUND_COMMENTARY: case SOUND_AUDIENCE_START: case SOUND_AUDIENCE_END:
            parseCue(word);
            break;

        // Known words that need no answer. They are listed so that they don't reach the default
        // and fill the log.
        case NONE: case BP_CLEAR: case MOVE_YOROKE: case GK_THROW: case GK_PUNTKICK: case MATCHUP_POINT: case SOUND_CHANT_START:
        case SOUND_CHANT_END: case OPCODE_END:
            break;
        // Caught in Parse, which logs the word and goes on with the next.
        default: throw std::out_of_range("unknown word of the match AI");
    }
}

}    // namespace match::playback::aiparser
