// Who gets the ball, and who takes it from him.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

using CSDEF::SPSKILL::CATEGORY, CSDEF::SPSKILL::GROUP;

// Settles the end of a flight: _flight.how picks the branch, and each one hands on to a stop, a
// new flight, a header or a player who takes the ball. In play, _next is the one who was to reach
// it and _last the one who played it.
void MatchAI::arrive() {
    const Who by = _last;
    const int side = by.side;
    // seen() serves in both directions here. It turns the ball into the view of the side that
    // played it, where the goal under attack lies at +HALF_LENGTH, and it turns targets given in
    // that view back into places on the pitch.
    const Vec ball = seen(side, _ball);
    const Who keeper = this->keeper(1 - side);
    // In a shootout only a goal goes on to the switch below. Every other end is settled here, so
    // nobody plays on with the ball.
    if (_shootout && _flight.how != End::GOAL) {
        const bool isSaved = _flight.how == End::CATCH || _flight.how == End::PUNCH;
        // A caught ball is launched once more with End::OUT and comes back here after its time.
        // Voice and cheer must not come twice for one kick, and as isSaved is false by then, that
        // second arrival is the one that stops play.
        if (_flight.how != End::OUT) {             // as it ends after a save
            commentFor(1 - side, isSaved ? Voice::SAVE : Voice::MISS, by);
            cheer(pleases(side) ? Cheer::SIGH : Cheer::JOY);
        }
        if (!isSaved) return stop(OutOfPlay::ENEMY_GOALLINE_OUT, by, _ball);
        COUNT(keeper, uPKSave);
        constexpr double SEEN = 0.9;               // seconds until the next one shoots
        if (_flight.how == End::CATCH) {
            say(Opcode::BALLCATCH, keeper, {Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z)});
            // 0.9 seconds at 30 frames each are 27 frames, so his action lasts as long as the ball
            // rests.
            at(keeper).actionEnds = _frame + int(SEEN * 30);
            return launch(_ball, _ballHeight, SEEN, End::OUT, true);            // it rests in his hands
        }
        say(Opcode::ANIM_HIT, keeper, {0, Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z), 0});
        say(Opcode::BALLPUNCHING, keeper, {0, 0, 0, 0, 0});
        say(Opcode::ACTION_END, keeper);
        const double aside = _random.Between(5, 9);
        return bounce(seen(side, {HALF_LENGTH + 0.6, ball.z > 0 ? aside : -aside}), 1.5, SEEN, OutOfPlay::MY_GOALLINE_OUT);
    }
    switch (_flight.how) {
        case End::PASS: {
            earn(by, 12, EP_KIND::PASS);
            if (_ballHeight >= HEAD) return header();
            // An opponent blocks the trap only if the receiver is of the passing side, the
            // opponent is free and within 1.3 of the ball, a chance of 30% comes up, and the
            // receiver then loses the duel. The duel stands last, so it's fought only if all the
            // rest holds.
            const Who other = nearest(1 - side, _ball);                        // in front of the receiver, if he's quick
            if (other && _next.side == side && at(other).busyUntil <= _frame && Length(at(other).pos - _ball) < 1.3 && _random.Chance(0.3) &&
                !duel(strength(_next, PARAM::TECHNIQUE, MatchupKind::OFE_PASS) * extra(_next, EX_PARAM::TECHNIQUE),
                      strength(other, PARAM::DEFENSE, MatchupKind::DEF_TRAPBLOCK) * extra(other, EX_PARAM::DEFENSE_SENSE), 0.6)) {
                say(Opcode::MATCHUP_BP_LOSE, _next, {other.no, 0});
                earn(other, 40, EP_KIND::TRAPBLOCK);
                _last = other;
                const double x = _random.Between(-5, 5), z = _random.Between(-5, 5);
                return bounce(Inside(_ball + Vec{x, z}), 0.3, 0.5);
            }
            if (!playOn()) take(_next);
            return;
        }
        case End::CUT:
            COUNT(_next, uPasscut);
            earn(_next, 40, EP_KIND::PASSCUT);
            if (_ballHeight >= HEAD) return header();
            // Within 7 of the touchline, six of ten cut passes run out. _last has to be the one
            // who cut it by then, as the ball went out off him.
            if (std::abs(_ball.z) > HALF_WIDTH - 7 && _random.Chance(0.6)) {
                _last = _next;
                const double along = _random.Between(-3, 3);
                // The time grows with the way to the line: from 4.5 away it's 0.3 + 4.5 / 9 = 0.8
                // seconds.
                return bounce({_ball.x + along, _ball.z > 0 ? HALF_WIDTH + 0.6 : -HALF_WIDTH - 0.6}, 0.3,
                              0.3 + (HALF_WIDTH - std::abs(_ball.z)) / 9, OutOfPlay::TOUCHLINE_OUT);
            }
            return take(_next);
        case End::LOOSE: return take(_next);
        case End::OFFSIDE:
            COUNT(_next, uOffside);
            say(Opcode::BALLHOLD, _next, {Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z)});    // which tells which pass it was
            return stop(OutOfPlay::OFFSIDE, _next, _ball);
        case End::GOAL: return stop(OutOfPlay::GOAL, by, _ball);
        case End::WIDE:
            commentFor(1 - side, Voice::MISS, by);
            cheer(pleases(side) ? Cheer::SIGH : Cheer::CLAP);
            return stop(OutOfPlay::ENEMY_GOALLINE_OUT, by, _ball);
        // Whoever sends the ball out sets _outCause before the flight begins, as header() does.
        case End::OUT: return stop(_outCause, by, _ball);
        case End::CATCH:
            say(Opcode::BALLCATCH, keeper, {Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z)});
            save(keeper);
            // Without a touch, because BALLCATCH has told of it already. take() sets a _decideAt
            // of a few frames, so the longer wait of 50 must be set after it or it would be lost.
            take(keeper, false);
            _inHands = true;
            _decideAt = _frame + 50;
            return;
        case End::PUNCH: {
            say(Opcode::ANIM_HIT, keeper, {0, Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z), 0});      // or his hands come too late
            say(Opcode::BALLPUNCHING, keeper, {0, 0, 0, 0, 0});
            save(keeper);
            // own() compares the next player with _last. With the keeper there, an attacker who
            // gets the rebound starts without an assist.
            _last = keeper;
            const double aside = _random.Between(5, 9), back = _random.Between(6, 14), across = _random.Between(-12, 12);
            if (_random.Chance(0.75))
                return bounce(seen(side, {HALF_LENGTH + 0.6, ball.z > 0 ? aside : -aside}), 1.5, 0.6, OutOfPlay::MY_GOALLINE_OUT);
            return bounce(seen(side, {HALF_LENGTH - back, across}), 1.5, 0.7);
        }
        // _last stays the shooter, so a teammate who gets the rebound has him as the assist.
        case End::POST: {
            const double back = _random.Between(5, 16), across = _random.Between(-12, 12);
            comment(Voice::POST, by);
            cheer(Cheer::SIGH);
            return bounce(seen(side, {HALF_LENGTH - back, across}), 0.8, 0.8);
        }
        case End::BLOCK: {
            _last = _next;
            earn(_next, 60, EP_KIND::SHOOTBLOCK);
            const double aside = _random.Between(5, 14), x = _random.Between(-9, 9), z = _random.Between(-9, 9);
            // Three of four blocked shots go behind the goal line. The own goal is drawn from the
            // remaining quarter: 0.25 * 0.06 makes 1.5% of all blocks, and the other 23.5% stay on
            // the pitch.
            if (_random.Chance(0.75))
                return bounce(seen(side, {HALF_LENGTH + 0.6, ball.z > 0 ? aside : -aside}), 0.8,
                              0.4 + (HALF_LENGTH - ball.x) / 16, OutOfPlay::MY_GOALLINE_OUT);
            // aside is 5 to 14, so aside / 14 puts the ball between about 0.36 and 1 times half
            // the goal's width from its middle.
            if (_random.Chance(0.06))                                          // off him and in
                return bounce(seen(side, {HALF_LENGTH + 0.5, aside / 14 * HALF_GOAL}), 0.8, 0.3 + (HALF_LENGTH - ball.x) / 16, OutOfPlay::OWN_GOAL);
            return bounce(Inside(_ball + Vec{x, z}), 0.5, 0.6);
        }
    }
}

// For catches and punches in play. A save in a shootout counts as uPKSave in arrive() and doesn't
// come here.
void MatchAI::save(Who keeper) {
    say(Opcode::ACTION_END, keeper);
    COUNT(keeper, uSave);
    earn(keeper, 150, EP_KIND::SAVING);
    commentFor(keeper.side, Voice::SAVE, keeper);
    cheer(pleases(keeper.side) ? Cheer::CLAP : Cheer::SIGH);
}

// A high ball before the goal is played on at once: by the attacker at the goal, by the defender away from it.
void MatchAI::header() {
    // This must be known before own(), which overwrites _last and clears _next.
    const bool defends = _next.side != _last.side;
    COUNT(_next, uAirplay);
    if (defends) earn(_next, 40, EP_KIND::AIRBLOCK);
    own(_next);
    const Touch touch = _ballHeight > HEAD ? Touch::JUMPING_HEAD : Touch::HEADING;
    if (!defends) return shoot(0.22, touch);
    const int side = _owner.side;
    if (_random.Chance(0.25)) {                                                // behind, beside his own goal
        const double beside = _random.Between(5, 12);
        // arrive() reads the cause when the flight ends with End::OUT, so it has to stand before
        // begin().
        _outCause = OutOfPlay::MY_GOALLINE_OUT;
        return begin({PlayerAction::DIRECT_HEADING, Opcode::BALLKICK_FLY,
                      seen(side, {-HALF_LENGTH - 0.6, seen(side, _ball).z > 0 ? beside : -beside}), 3, 0.9, End::OUT, {}, 0, touch});
    }
    const double far = _random.Between(12, 22), aside = _random.Between(-12, 12);
    const Vec to = Inside(_ball + seen(side, {far, aside}));
    // The header goes to the teammate nearest to its target, the one who heads it left out. A
    // negative number, for nobody, becomes 0.
    begin({PlayerAction::DIRECT_HEADING, Opcode::BALLKICK_FLY, to, 3, 1.2, End::LOOSE, {}, std::max(0, nearest(side, to, _owner.no).no), touch});
}

// Makes him the owner and keeps the assist up to date, which needs the old _last. A touch by the
// other side clears it, a teammate's pass sets it, and a second touch by the same player leaves
// it: if 7 passes to 9 and 9 touches it twice, it's still 7.
void MatchAI::own(Who who) {
    if (who.side != _last.side) _assist = {};
    else if (who != _last) _assist = _last;
    _owner = _last = who;
    _heldSince = _frame;
    _next = {};
    _setPlay = SETPLAY::INPLAY;
}

// Gives him the ball and lets him stand where he is: his goal becomes his own position and he is
// no longer busy. He decides after 5 to 12 frames, and callers who want another time set _decideAt
// afterwards.
void MatchAI::take(Who who, bool touch) {
    if (touch) say(Opcode::BALLHOLD, who, {Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z)});
    own(who);
    Player& player = at(who);
    player.busyUntil = player.nextGoal = 0;
    player.goal = player.pos;
    _decideAt = _frame + int(_random.Between(5, 12));
    // challenge() does nothing before this frame, so he can't lose the ball in the moment he gets
    // it.
    _pressedUntil = _frame + 8;
}

// The nearest opponent in reach tries to win the ball.
void MatchAI::challenge() {
    const Who who = _owner, other = nearest(1 - who.side, _ball);
    if (_kickAt >= 0 || at(who).role == Role4::GK || _frame < _pressedUntil || !other) return;
    if (at(other).busyUntil > _frame || Length(at(other).pos - _ball) > 2.6) return;
    // Set before the outcome is known, so whatever comes of it, the next try is at least 18 frames
    // away.
    _pressedUntil = _frame + 18;
    COUNT(other, uChasing);

    if (_random.Chance(_setup.match.fFoulRate)) {
        // A red card needs both draws: 0.2 * 0.03 makes 0.6% of fouls, and 19.4% bring a yellow
        // one. Without bRedCard there are no cards at all.
        const bool card = _random.Chance(0.2), red = _random.Chance(0.03);
        const bool hurt = _random.Chance(_setup.match.fInjuryRate * 0.08 / extra(who, EX_PARAM::INJURY_RESIST)), badly = _random.Chance(0.2);
        return foul(other, who, !_setup.match.bRedCard || !card ? 0 : red ? 3 : 1, _setup.match.bInjury && hurt ? 1 + badly : 0);
    }
    CATEGORY used{};
    // Both sides of the duel are built alike: two parameters whose weights add up to 1, times an
    // extra parameter, times a skill.
    const double keep = (strength(who, PARAM::TECHNIQUE, MatchupKind::OFE_DRIBBLE) * 0.6 +
                         strength(who, PARAM::SPEED, MatchupKind::OFE_DRIBBLE) * 0.4) *
                        extra(who, EX_PARAM::DRIBBLE_PRECISION) * skill(who, GROUP::DRIBBLE, &used);
    const double win = (strength(other, PARAM::DEFENSE, MatchupKind::DEF_TACKLE) * 0.7 +
                        strength(other, PARAM::POWER, MatchupKind::DEF_TACKLE) * 0.3) *
                       extra(other, EX_PARAM::DEFENSE_SENSE) * skill(other, GROUP::DEFENSE);
    if (duel(keep, win, 0.52)) {
        COUNT(who, uMatchupWin);
        COUNT(who, uDribbleMatchupWin);
        COUNT(other, uMatchupLose);
        say(Opcode::MATCHUP_BP_WIN, who, {other.no, 0});
        earn(who, 30, at(who).moving ? EP_KIND::DRIBBLE : EP_KIND::MATCHUPWIN);
        halt(other, 22);
        if (int(used)) {                                                       // a feint, and only then the next thing
            // The category picks the feint by its remainder: 5 % 4 is 1, the scissors.
            constexpr PlayerAction FEINTS[]{PlayerAction::SPSKILL_DRIBBLE_DOUBLETOUCH, PlayerAction::SPSKILL_DRIBBLE_SCISSORS,
                                            PlayerAction::SPSKILL_DRIBBLE_ROULETTE, PlayerAction::SPSKILL_DRIBBLE_ELASTICO};
            begin(who, FEINTS[int(used) % 4], 15);
            _decideAt = _frame + 18;
        }
        else _decideAt = std::min(_decideAt, _frame + 8);
        return;
    }
    COUNT(other, uMatchupWin);
    COUNT(other, uTackle);
    COUNT(who, uMatchupLose);
    say(Opcode::MATCHUP_BP_LOSE, who, {other.no, 0});
    earn(other, 40, EP_KIND::PRESS);
    halt(who, 25);

    const double x = _random.Between(-6, 6), z = _random.Between(-8, 8);
    const Vec to = _ball + Vec{x, z};
    // Asked of the target as drawn, before Inside() would bring it back onto the pitch.
    const bool isOut = std::abs(to.z) > HALF_WIDTH;
    if (isOut || _random.Chance(0.2)) {                                        // he slides, and the ball runs away from both
        // The slider is held up for 40 frames and the one he tackled for 25, so neither simply
        // walks on with the ball.
        halt(other, 40);
        begin(other, PlayerAction::DF_SLIDING, 25);
        _slider = other, _slidAt = _ball;
        // A ball that stays in play was last touched by the slider. One that goes out is his in
        // seven of ten cases, otherwise _last stays with the player who had it.
        if (!isOut || _random.Chance(0.7)) _last = other;
        if (!isOut) return bounce(Inside(to), 0.3, 0.7, OutOfPlay::NONE, other);
        return bounce({to.x, to.z > 0 ? HALF_WIDTH + 0.6 : -HALF_WIDTH - 0.6}, 0.3, 0.7, OutOfPlay::TOUCHLINE_OUT);
    }
    // The ball lies where it was until the winner gets to it.
    double seconds = 0.5;
    meet(other, _ball, seconds);
    // The ball is launched to where it lies, and when that time is over arrive() gives it to _next
    // by End::LOOSE.
    _next = other;
    launch(_ball, GROUND, seconds, End::LOOSE, true);
}

// Somebody from the line before him takes the place of a player who was sent off, and another one that of him: forwards are missed least.
// They play there as well as where they began.
void MatchAI::closeGap(Who gone) {
    // The order of the lines matters. After a defender goes, a midfielder swaps with him, so the
    // gap is now in midfield and a forward fills it in the second round. If there are fewer than
    // two midfielders, a forward takes the defender's place directly. For a forward nothing is
    // done.
    for (const Role4 line : {Role4::MF, Role4::FW}) {
        Player& gap = at(gone);
        if (gap.role >= line) continue;
        Who next;
        double least = 1e9;
        int number = 0;
        each(gone.side, [&](Who who, Player& player) {
            if (player.role != line) return;
            number++;
            if (const double way = Length(player.home - gap.home); way < least) least = way, next = who;
        });
        if (number < 2) continue;                                              // nobody is left alone
        Player& player = at(next);
        // The player who was sent off gets the other's place and role. The next round reads its
        // gap from there.
        std::swap(player.home, gap.home), std::swap(player.place, gap.place), std::swap(player.role, gap.role);
    }
}

// card is 0 for none, 1 for yellow, 2 for a second yellow and 3 for a straight red. injury is 0
// for none, 2 for a bad one.
void MatchAI::foul(Who by, Who on, int card, int injury) {
    COUNT(by, uFoul);
    Player& player = at(by);
    if (card) {
        auto& warned = stats(by).eWarning;
        if (card == 1 && warned == CSDEF::PLAYER::WARNING::YELLOW) card = 2;
        // After the step from 1 to 2, so that a keeper who has been warned before stays on too.
        if (player.role == Role4::GK) card = 1;                                // somebody has to keep the goal
        warned = CSDEF::PLAYER::WARNING(card);
        say(Opcode::FOUL_CARD, by, {card});
        commentFor(1 - by.side, card > 1 ? Voice::SENT_OFF : Voice::CARD, by);
        // A second yellow counts as a yellow and a red card, a straight red only as a red one.
        if (card != 3) COUNT(by, uYellowCard);
        if (card > 1) {
            COUNT(by, uRedCard);
            say(Opcode::KICKEDOUT_PLAY, by);
            player.on = false;
            closeGap(by);
        }
    }
    if (injury) {
        stats(on).eInjury = CSDEF::PLAYER::INJURY(injury);
        at(on).stamina *= injury > 1 ? 0.2 : 0.6;
        _hurt = on;
    }
    begin(by, PlayerAction::DF_SLIDING);
    begin(on, PlayerAction::BP_TUMBLE);
    // He slides into him, wherever he has started. Playback follows players only until play ends, unless it has to know where one looks.
    constexpr double LEG = 0.8;
    // The gap keeps its direction and shrinks to 0.8: (3, 4) has length 5, times 0.16 gives (0.48,
    // 0.64). Shorter gaps stay, which also keeps a length of 0 out of the division.
    if (const Vec gap = player.pos - at(on).pos; Length(gap) > LEG) player.pos = at(on).pos + gap * (LEG / Length(gap));
    lookAt(by, _ball);
    stop(OutOfPlay::FOUL, by, _ball);
}

}    // namespace matchai
