// Fouls, injuries, offsides and changes.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

using CSDEF::PLAYER::WARNING;

// The injury is told here, but the foul whistle is only put into _atEndOfFrame.
void AIParser::judgeInjury(double aiTime, PlayerID player, CSDEF::PLAYER::INJURY level) {
    _atEndOfFrame.push_back([this](double) { makeFoulWhistle(); });
    tell(aiTime, [player, level](double time, auto& man) {
        man.JudgeInjury(time, player, level);
        man.PlayCheerIfOur(time, player.Side, {8});
    });
    _needWhistle = true;
}

// The card is kept in _judges, not told: its time is known only when the entry is run and gets it
// as an argument.
void AIParser::judgeFoulCard(PlayerID player, WARNING card) {
    _foulCardJudged = true;
    _judges.push_back([this, player, card](double aiTime) {
        tell(aiTime, [player, card](double time, auto& man) {
            man.JudgeFoulCard(time, player, card);
            // A foul without a card is still judged, but nobody cheers.
            if (card == WARNING::NONE) return;
            man.PlayCheerIfOur(time, player.Side, {8});
            man.PlayCheerIfTheir(time, player.Side, {card == WARNING::RED ? 7 : 6});
        });
    });
}

// Setting _memberChanged is what lets the next fixStatusChange() announce the change.
void AIParser::changeMember(double aiTime, PlayerID out, int in) {
    tell(aiTime, [out, in](double time, auto& man) { man.ChangeMember(time, out.Side, out.No, in, false); });
    _memberChanged = _needWhistle = true;
}

// A new captain waits for the next change of players.
void AIParser::fixStatusChange(double aiTime) {
    // Clears the flag as it's read, so that one announcement covers the changes made since the
    // last.
    if (!std::exchange(_memberChanged, false)) return;
    pushStage(aiTime, DemoStage::MemberChange);
    for (auto side : {Side::Home, Side::Away}) {
        // Takes the number and leaves -1, so that a later change doesn't name the same captain
        // again.
        const PlayerID captain{side, std::exchange(_newCaptain[std::size_t(side)], -1)};
        if (captain.IsValid()) tell(aiTime, [captain](double time, auto& man) { man.ChangeCaptain(time, captain); });
    }
}

// The pass was the one that reached him nearest to where play goes on; the latest of equal ones.
void AIParser::judgeOffside(double aiTime, Vec3 restart) {
    updateAIPos();
    // Stays the kick time if no pass to him with a known position is found.
    double kickTime = aiTime;
    float nearest = std::numeric_limits<float>::infinity();
    for (auto pass = _passes.rbegin(); pass != _passes.rend(); ++pass) {
        if (pass->Receiver != _offsidePlayer || pass->Sender == _offsidePlayer || !pass->Position) continue;
        const float distance = (restart - *pass->Position).Length();
        // Passes at 10, 12 and 15 that came within 3, 1 and 1 of the restart are seen from the
        // back: 15 is taken, 12 is no nearer, 10 is farther.
        if (distance >= nearest) continue;
        nearest = distance;
        kickTime = pass->Time;
    }
    // Told at the time of the kick, with aiTime as the time of the judgement. Player, line and
    // position are copied now, as the members may change before the message runs.
    tell(kickTime, [=, player = _offsidePlayer, line = _lastOffsideLine, pos = of(_offsidePlayer).Pos()](double, auto& man) {
        man.JudgeOffside(aiTime, player, line, pos, kickTime);
    });
}

}    // namespace match::playback::aiparser
