// The way back into a match that was interrupted. It's computed again from its start, and says nothing until it comes to
// the last point that was reached. On the way it must pass all points in the same frames as before.
#include "client/match/engine/parser/AIParser.h"

#include "client/match/MatchResume.h"

namespace match::playback::aiparser {

using enum DravoAIQueue::Opcode;
using DravoAIQueue::OutOfPlay;

// Checks one recomputed frame against the stored ones. Frames_1 counts from 1, so an entry of 101
// must be passed in frame 100; each point passed uses up the front entry. Nothing here may touch
// frames after resume() or skipFailed(), as both may clear _skip, to which it refers.
void AIParser::skip() {
    if (_skip->Failed) return;
    auto& frames = _skip->Resume.Frames_1;
    const int frame = _info->FrameCount;
    int passed = skipWords();
    // No point was passed and the next one is due later, as in most frames. If it was due by now,
    // it has been missed.
    if (passed == 0 && frames.front() - 1 > frame) return;
    if (passed == 0) return skipFailed();

    _skip->EndCount += passed;
    for (; passed > 0 && !frames.empty() && frames.front() - 1 <= frame; --passed) {
        // The entry belongs to an earlier frame, so this point came later than before.
        if (frames.front() - 1 < frame) return skipFailed();
        frames.erase(frames.begin());
    }
    // EndCount also includes points for which no entry was left, so the total has to agree as well
    // as the list. A match that ends with entries left over has failed too.
    if (frames.empty() && _skip->EndCount == _skip->Resume.TotalCount) resume();
    else if (frames.empty() || _skip->Finished) skipFailed();
}

int AIParser::skipWords() {
    const auto& words = _info->MessageQueue;
    int passed = 0;
    // An opcode is followed by its operands in the same array: one with 2 operands at index 0 puts
    // the next at 3.
    for (int at = 0, size = int(words.aique.size()); at < size; at += 1 + words.aique[std::size_t(at)].GetOprandNum()) {
        const Word word{words, at};
        if (word.Opcode() == OPCODE_END) break;
        // Word throws on a player or value that doesn't exist. Such a word is logged and adds no
        // points, and the walk goes on with the next one.
        try {
            passed += skipWord(word);
        } catch (...) {
            LogError({}, Format("match frame {0}, word {1}", _info->FrameCount, NameOf(word.Opcode())));
        }
    }
    return passed;
}

// Keeps the state up to date; what it tells is kept for the end. How many points were passed.
int AIParser::skipWord(const Word& word) {
    const double t = _info->AITime;
    switch (word.Opcode()) {
        case MATCH_START:
            matchStart(t, -1);
            _isKickOff = true;
            return 1;
        case MATCH_END:
            matchEnd(t);
            _skip->Finished = true;
            return 1;
        case SCENE_START: _isNextKickOffIs2ndHalfStart = false; return 0;
        case SCENE_END: {
            // Read before any state is changed, so an unknown cause leaves everything as it was.
            const auto cause = word.As<OutOfPlay>(1);
            const bool isHalf = cause == OutOfPlay::TIMEUP_1ST_HALF;
            if (isHalf || cause == OutOfPlay::TIMEUP_2ND_HALF) recordResult(t);
            if (isHalf) {
                _incMatchTime = 0;
                _isNextKickOffIs2ndHalfStart = true;
                tell(t, [](double time, auto& man) { man.SetMatchHalf(time, defines::MatchHalf::Second); });
            }
            recordScore(t);
            _nextThrowin = cause == OutOfPlay::TOUCHLINE_OUT;
            _isKickOff = isHalf || cause == OutOfPlay::GOAL || cause == OutOfPlay::OWN_GOAL;
            // The end of the first half counts as two points, so its frame must stand in the list
            // twice.
            return isHalf ? 2 : 1;
        }
        case INPLAY: _isInPlay = true; return 0;
        case OUTOFPLAY:
            // A shootout kick that hasn't succeeded by the time the ball is out of play is told as
            // missed.
            if (_penaltyShootout.Enable && !_penaltyShootout.IsSucceeded) tellPKMatchResult(t, false);
            _isInPlay = false;
            return 0;
        case PKMATCH_START: startPKMatch(t); return 0;
        case PKMATCH_END: recordResult(t); return 0;
        case PKMATCH_GOAL: setPKMatchScore(t, word.Side(), word.S(1)); return 0;
        case PKMATCH_NEXT_KICKER: setPKMatchKicker(t, word.Player()); return 0;
        case INJURY:
            // Unlike judgeInjury() and judgeFoulCard(), the Direct calls here and below come
            // without a whistle or cheers, and wait for no later step.
            tell(t, [player = word.Player(), level = word.As<CSDEF::PLAYER::INJURY>(1)](double time, auto& man) { man.JudgeInjuryDirect(time, player, level); });
            return 0;
        case FOUL_CARD:
            tell(t, [player = word.Player(), card = word.As<CSDEF::PLAYER::WARNING>(1)](double time, auto& man) { man.JudgeFoulCardDirect(time, player, card); });
            return 0;
        case KICKEDOUT_PLAY: tell(t, [player = word.Player()](double time, auto& man) { man.JudgeKickedOut(time, player, true); }); return 0;
        case MEMBER_CHANGE:
            tell(t, [out = word.Player(), in = word.Mate(1).No](double time, auto& man) { man.ChangeMember(time, out.Side, out.No, in, true); });
            return 0;
        case CAPTAIN_CHANGE: tell(t, [captain = word.Mate(1)](double time, auto& man) { man.ChangeCaptain(time, captain); }); return 0;
        case MOVE_STYLE: {
            PlayerInfo& info = of(word.Player());
            // Only the last idle type of a player matters: it's stored with him, and resume() sets
            // it once.
            info.SkippedIdleType = setMoveStyle(info, DravoAIQueue::MoveStyle(word.U(1)));
            return 0;
        }
        case VS_CHALLENGE_COMPLETED: parseCue(word); return 0;
        default: return 0;
    }
}

void AIParser::resume() {
    // Takes the log out and clears _skip first, so the entries run in the order they were kept and
    // with skipping already over.
    const auto log = std::exchange(_skip, nullptr)->Log;
    for (auto& each : log) each();

    const auto now = result();
    MatchPlaybackManager::Points points;
    for (auto& info : _players)
        points[std::size_t(info->PlayerID.Side)][std::size_t(info->PlayerID.No)] =
            now.GetPlayerStats(int(info->PlayerID.Side), info->PlayerID.No).uExcitement;
    // The log has to be run before this, so that the points and scores taken from the recomputed
    // match come on top of it.
    tell(0, [points](double time, auto& man) { man.RecordExcitementPointDirect(time, points); });
    _goalCount = {_info->MatchInfo.auScore[0], _info->MatchInfo.auScore[1]};
    for (auto& info : _players) setIdleType(0, *info, info->SkippedIdleType);
    tell(0, [](double time, auto& man) { man.ResumeRestart(time); });
    // The delay turns negative once more than a second of AI time has passed: at 90 it's 1 - 90 =
    // -89.
    insertDelayTime(1 - _info->AITime);
    _lastUpdateAIPosTime = -1;
}

// It comes out differently than before. In the first half it's played again from its start; later that would be too much.
void AIParser::skipFailed() {
    // After the first half there's no restart: Failed makes skip() return at once in the frames
    // that follow.
    if (_skip->Resume.MatchHalf != defines::MatchHalf::First) {
        _skip->Failed = true;
        Fail();
        return;
    }
    // What skipWord() has built up is cleared by hand before the restart, or the new run would
    // begin with the old half, delay and shootout.
    _skip = nullptr;
    _info = nullptr;
    _aiTimeDelay = _matchTimeFrameCount = 0;
    _lastUpdateAIPosTime = -1;
    _incMatchTime = 0;
    _isInPlay = _nextThrowin = _isNextKickOffIs2ndHalfStart = false;
    _penaltyShootout = {};
    _queue.ClearShiftTimes();
    tell(0, [](double, auto&) {
        MatchResume::Reset();
        MatchResume::EndResume();
    });
    // Must be thrown outside skipWords(), whose catch would swallow it.
    throw ai::NeedRestartAI();
}

}    // namespace match::playback::aiparser
