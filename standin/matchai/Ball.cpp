/*
 * Moves the ball and settles what comes of it. decide() picks a shot, cross, pass, clearance or
 * dribble; begin() announces a kick, contact() sends it off as a flight once the foot is there,
 * and play() moves it until arrive() hands the ball to somebody or stops the match. Results are
 * drawn before the ball leaves, and the flight then only acts them out. _owner, _next and _last
 * carry who has the ball, who gets it and who touched it last; while it flies there is no owner.
 */
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

using GROUP = CSDEF::SPSKILL::GROUP;

// Does one thing with the ball for each call: it waits for a foot, lets the ball fly, or lets its
// owner act. A pending kick comes first, so that nobody can challenge or decide in between.
void MatchAI::play() {
    if (_inPlay) {
        if (!_shootout) _clock++;
        if (_owner) _possession[std::size_t(_owner.side)]++;
    }
    if (_kickAt >= 0) {
        if (_frame >= _kickAt) contact();
    } else if (_flight.flying) {
        const double part = double(_frame - _flight.start) / std::max(1, _flight.end - _flight.start);
        if (part >= 1) {
            // Cleared before arrive(), which may start the next flight through bounce(); clearing
            // it afterwards would stop that one.
            _flight.flying = false;
            _ball = _flight.to;
            _ballHeight = 0.11;
            arrive();
        } else {
            const bool rolls = _flight.height < 1;                             // and grows slower
            // A rolling ball starts fast and slows down: half way through the time it has covered
            // .5 * 1.15 = .575 of the way, and at the end exactly all of it.
            _ball = _flight.from + (_flight.to - _flight.from) * (rolls ? part * (1.3 - 0.3 * part) : part);
            // A parabola that is 0 at both ends and reaches the flight's height in the middle, on
            // top of the .11 at which the ball lies.
            _ballHeight = 0.11 + (rolls ? 0 : 4 * _flight.height * part * (1 - part));
        }
    } else if (_owner) {
        challenge();
        // Everything is asked again because challenge() may have stopped play or taken the ball
        // from its owner.
        if (_phase == Phase::PLAY && _owner && _kickAt < 0 && _frame >= _decideAt) decide();
    }
    if (_phase != Phase::PLAY || _shootout) return;

    // The half is over when nothing is about to happen, and at the latest a little later.
    if (!_added && _clock > _halfFrames * 0.95) _added = int(_random.Between(0.005, 0.05) * _halfFrames);
    // Frames past the half and its added time; below 0 there is still time left.
    const int late = _clock - _halfFrames - _added;
    const bool quiet = _owner && _kickAt < 0 && seen(_owner.side, _ball).x < 15;
    // An attack may be finished, but for no longer than 240 frames, which are 8 seconds at 30 a
    // second.
    if (_inPlay && late >= 0 && (quiet || late >= 240)) return endHalf(_owner ? _owner : _last);
    giveGoals();
}

// Who has the ball looks at what he can do and takes what promises most.
void MatchAI::decide() {
    // Choices are tried in order: shot, cross, then clearance, and at last the best pass against
    // keeping the ball. Each one taken returns at once, so exactly one is begun.
    const Who who = _owner;
    const int side = who.side;
    const bool isKeeper = at(who).role == Role4::GK;
    // seen() gives a place as that side sees it, with the goal it attacks at x = HALF_LENGTH. It
    // is its own reverse and is also used to turn such a place back into one on the pitch.
    const Vec ball = seen(side, _ball);
    const double goal = Length(Vec{HALF_LENGTH, 0} - ball);
    const Who opponent = nearest(1 - side, _ball);
    const double press = opponent ? Length(at(opponent).pos - _ball) : 20;

    if (!isKeeper && goal < 27) {
        // 1 straight in front of the goal, falling towards the goal line, but never below .15.
        const double angle = std::max(0.15, (HALF_LENGTH - ball.x) / std::max(1.0, goal));
        // From 18 m the distance gives 14 / 18 = .78, and from 14 m or less the upper limit of
        // .97, before his mind and the angle are counted in.
        const double readiness = std::clamp((32 - goal) / 18, 0.05, 0.97) * extra(who, EX_PARAM::SHOOT_MIND) * angle;
        // The chance handed on falls with distance: about .37 from 13 m straight ahead, with .1
        // more from under 8 m.
        if (_random.Chance(readiness)) return shoot(std::exp(-goal / 13) * angle + (goal < 8 ? 0.1 : 0));
    }
    // cross() returns false when it has begun nothing, and then passes are weighed as usual.
    if (ball.x > HALF_LENGTH - 22 && std::abs(ball.z) > 15 && cross()) return;

    double best = -1e9;
    Who to;
    bool isHigh = false;
    Vec spot;
    const double line = lastLine(1 - side);
    each(side, [&](Who mate, Player& player) {
        if (mate == who || player.role == Role4::GK) return;
        const Vec place = seen(side, player.pos);
        const bool runs = place.x > ball.x + 4 && place.x < HALF_LENGTH - 6 && player.speed > 4;
        // Who runs forward gets the ball 5 m ahead of him, others 1 m.
        const Vec goal = seen(side, place + Vec{runs ? 5.0 : 1.0, 0}), way = goal - _ball;
        const double length = Length(way);
        if (length < 4 || length > 48) return;
        double risk = 0, room = 9;
        each(1 - side, [&](Who, Player& other) {
            const Vec to = other.pos - _ball;
            // The point of the pass's way that is closest to the opponent, as a part from 0 to 1.
            const double part = std::clamp((to.x * way.x + to.z * way.z) / (length * length), 0.0, 1.0);
            // What he can run meanwhile is taken off his distance, at 4 m/s against a ball at 17
            // m/s. Half way along a pass of 17 m that is half a second, or 2 m.
            const double gap = Length(_ball + way * part - other.pos) - 4 * part * length / 17;
            // Opponents next to the passer or behind him don't endanger the pass.
            if (part > 0.1 && gap < 2.2) risk += (2.2 - gap) * 0.25;
            room = std::min(room, Length(other.pos - goal));
        });
        // Long or blocked ways go through the air, which costs a fixed share below instead of the
        // risk on the ground.
        const bool high = length > 27 || risk > 1.1;
        // 10 m forwards are worth .75, and 9 m of free space, the most that counts, .81. Lengths
        // near 15 m lose least.
        double worth = (seen(side, goal).x - ball.x) * 0.075 + room * 0.09 - std::abs(length - 15) * 0.012;
        worth -= high ? 0.35 + length * 0.008 : std::min(risk, 2.5);
        worth += _random.Between(-0.35, 0.35) + (place.x > HALF_LENGTH - 20 ? 0.25 : 0);
        if (place.x > line + 0.2) worth -= 0.8 * extra(who, EX_PARAM::FIELD_OF_VIEW);     // offside, if he sees it
        if (worth > best) best = worth, to = mate, isHigh = high, spot = goal;
    });

    if (!isKeeper && ball.x < -30 && press < 4 && _random.Chance(0.45)) {              // away with it
        const double far = _random.Between(25, 40), aside = _random.Between(-22, 22);
        Vec target = _ball + seen(side, {far, aside});
        const bool out = std::abs(target.z) > HALF_WIDTH - 1;
        // A target near or over the touchline is moved just beyond it. _outCause has to be set
        // then, because arrive() hands it to stop() for a kick that ends OUT.
        if (out) target.z = target.z > 0 ? HALF_WIDTH + 0.5 : -HALF_WIDTH - 0.5;
        _outCause = OutOfPlay::TOUCHLINE_OUT;
        const Who mate = nearest(side, target, who.no);
        // The receiver must not be negative even if nobody was found: contact() would take the
        // kick for a shot.
        return begin({PlayerAction::CLEAR, Opcode::BALLKICK_FLY, target, 6, 1.7, out ? End::OUT : End::LOOSE, mate,
                      std::max(0, mate.no)});
    }
    // What keeping the ball is worth, to be compared with the best pass. A keeper's -5 makes him
    // pass whenever he can. Once 60 frames have gone by since _pressedUntil it drops by .5, so
    // nobody dribbles on for ever.
    const double open = isKeeper ? -5 : press > 6 ? 1 : press > 3 ? 0.45 : 0.05;
    if (!to || open + 0.25 * (extra(who, EX_PARAM::DRIBBLE_MIND) - 1) - (_frame - _pressedUntil > 60 ? 0.5 : 0) > best)
        return carry();

    const double length = Length(spot - _ball);
    // Time follows from the way, at 18 m/s in the air and 16 m/s on the ground: 20 m along the
    // ground take 1.25 s and, being over 18 m, make a through pass.
    Kick kick{isHigh ? PlayerAction::LONGPASS : length > 18 ? PlayerAction::THROUGHPASS : PlayerAction::SHORTPASS,
              isHigh ? Opcode::BALLKICK_FLY : Opcode::BALLKICK_GROUNDER, spot, isHigh ? 2 + length * 0.1 : 0,
              std::max(0.35, length / (isHigh ? 18 : 16)), End::PASS, to, to.no};
    if (isKeeper) kick.action = length > 25 ? PlayerAction::GK_PUNTKICK : PlayerAction::GK_THROW;
    if (!isKeeper && std::abs(spot.z) > 13 && _random.Chance(0.16)) {                  // too far
        kick.end = End::OUT;
        // Only the target's z moves beyond the line. The receiver stays, so it is still announced
        // and counted as a pass.
        kick.to.z = spot.z > 0 ? HALF_WIDTH + 0.6 : -HALF_WIDTH - 0.6;
        _outCause = OutOfPlay::TOUCHLINE_OUT;
    }
    begin(kick);
}

// Returns true if a kick has begun. A false leaves the match as it was, but for the random numbers
// drawn.
bool MatchAI::cross() {
    const Who who = _owner;
    const int side = who.side;
    if (!_random.Chance(0.6 * extra(who, EX_PARAM::CROSS_MIND))) return false;
    const Who mate = nearest(side, seen(side, {HALF_LENGTH - 8, 0}), who.no);
    // Nobody within 24 m of the goal line means there is no one to cross to.
    if (!mate || seen(side, at(mate).pos).x < HALF_LENGTH - 24) return false;
    COUNT(who, uCross);
    earn(who, 40, EP_KIND::CROSS);
    const double before = _random.Between(5, 10), aside = _random.Between(-5, 5);
    const Vec to = seen(side, {HALF_LENGTH - before, aside});
    if (_random.Chance(0.12)) {
        // About one cross in eight goes over the goal line on the far side: from z 20 it leaves at
        // -8.
        _outCause = OutOfPlay::ENEMY_GOALLINE_OUT;
        begin({PlayerAction::CENTERING, Opcode::BALLKICK_FLY, seen(side, {HALF_LENGTH + 1, -seen(side, _ball).z * 0.4}), 4,
               1.3, End::OUT, mate, mate.no});
    } else {
        begin({PlayerAction::CENTERING, Opcode::BALLKICK_FLY, to, 4, std::max(0.7, Length(to - _ball) / 19), End::PASS,
               mate, mate.no});
    }
    return true;
}

// On with the ball at his feet.
void MatchAI::carry() {
    Player& player = at(_owner);
    const Vec ball = seen(_owner.side, _ball);
    // Up to 9 m on, but no nearer than 5 m to the goal line. Beyond x 25 he turns inwards: from
    // 30, 20 he heads for 39, 14.4.
    const Vec goal = seen(_owner.side, {std::min(ball.x + 9, HALF_LENGTH - 5), ball.z * (ball.x > 25 ? 0.72 : 0.97)});
    player.goal = goal;
    player.speed = 6 * (0.9 + 0.1 * std::min(1.5, strength(_owner, PARAM::SPEED, MatchupKind::OFE_DRIBBLE)));
    const double way = Length(goal - player.pos);
    say(player.moving ? Opcode::BP_DRIBBLE_UPDATE : Opcode::BP_DRIBBLE_START, _owner,
        {Cm(goal.x), Cm(goal.z), int(way / player.speed * 1000) + 100});
    player.moving = true;
    // He keeps this goal for 16 to 30 frames; then decide() weighs everything anew.
    _decideAt = _frame + int(_random.Between(16, 30));
    COUNT(_owner, uDribble);
}

// How a shot ends is known before the foot moves.
void MatchAI::shoot(double chance, bool header) {
    // Draws in order: a block, a goal, a save, the post, and what is left goes wide. The order
    // matters, as each later chance applies only to what the earlier ones left over.
    const Who who = _owner, keeper = this->keeper(1 - who.side);
    const int side = who.side;
    const Vec ball = seen(side, _ball);
    const double distance = Length(Vec{HALF_LENGTH, 0} - ball);
    const bool penalty = _setPlay == SETPLAY::PK || _setPlay == SETPLAY::PK_MATCH;
    const auto kind = _shootout ? MatchupKind::OFE_PKMATCH_SHOOT : penalty ? MatchupKind::OFE_PK_SHOOT : MatchupKind::OFE_SHOOT;
    if (!_shootout) COUNT(who, uShoot);

    double attack = header ? strength(who, PARAM::POWER, kind) * extra(who, EX_PARAM::PHYSICAL)
                           : strength(who, PARAM::OFFENSE, kind) / _meanShot *
                                 extra(who, penalty ? EX_PARAM::PK_KICKER_SENSE : EX_PARAM::SHOOT_PRECISION);
    attack *= skill(who, penalty ? GROUP::PK : GROUP::SHOOT);
    double save = 0.3;
    if (keeper) {
        // The keeper's kind is reached by adding 7 to the shooter's, so the order of MatchupKind
        // must not change without this line.
        save = strength(keeper, PARAM::DEFENSE, MatchupKind(int(kind) + 7)) / _meanKeeper * extra(keeper, EX_PARAM::GK_SENSE) /
               _meanReflex * skill(keeper, GROUP::GK);
        // One rate, in percent, for each pair of kicks: kicks 0 and 1 use the first. From the
        // eleventh pair on the entry at 10 is kept.
        if (_shootout) save *= _setup.match.auPKMatchCorrectRate[std::size_t(std::min(_shootoutKicks / 2, 10))] / 100.0;
    }

    // Starts as a wide shot without a receiver; -1 is how contact() tells shots from passes.
    Kick kick{header ? PlayerAction::DIRECT_HEADING : penalty ? PlayerAction::RESTART_PENALTYKICK : PlayerAction::SHOOT,
              Opcode::BALLKICK_DRIVE, {}, 0, std::max(0.25, distance / (header ? 15 : 24)), End::WIDE, {}, -1};
    if (!penalty && !header && _random.Chance(0.42)) {
        Who blocker;
        each(1 - side, [&](Who other, Player& player) {
            const Vec gap = seen(side, player.pos) - ball;
            // Where the straight line to the goal's centre passes at the defender's depth: for a
            // ball at z 10 and 20 m out, a defender 4 m ahead has to be within 1.1 of -2 from the
            // ball.
            const double lane = -ball.z * gap.x / std::max(1.0, HALF_LENGTH - ball.x);
            if (player.role != Role4::GK && gap.x > 0.5 && gap.x < 7 && std::abs(gap.z - lane) < 1.1) blocker = other;
        });
        if (blocker) {
            kick.to = at(blocker).pos + Vec{0.5 * way(blocker.side), 0};
            kick.height = 0.4;
            kick.seconds = 0.3;
            kick.end = End::BLOCK;
            kick.next = blocker;
            return begin(kick);
        }
    }
    const double corner = _random.Chance(0.5) ? 1 : -1;
    // True means that the first one wins, here the shooter; his chance is kept between .02 and .9
    // whatever the distance says.
    if (duel(attack, std::max(0.05, save), std::clamp(chance, 0.02, 0.9))) {
        kick.end = End::GOAL;
        kick.to = seen(side, {HALF_LENGTH + 0.5, corner * _random.Between(1.2, 3.3)});
        kick.height = _random.Between(0.2, 2.1);
    } else if (keeper && _random.Chance(penalty ? 0.7 : 0.45)) {
        kick.end = _random.Chance(0.45) ? End::CATCH : End::PUNCH;
        kick.next = keeper;
        kick.to = seen(side, {HALF_LENGTH - 0.8, corner * _random.Between(0.2, 2.8)});
        kick.height = _random.Between(0.2, 2.1);
    } else if (_random.Chance(0.06)) {
        kick.end = End::POST;
        kick.to = seen(side, {HALF_LENGTH - 0.2, corner * HALF_GOAL});
        kick.height = 1;
    } else {
        kick.to = seen(side, {HALF_LENGTH + 1, corner * _random.Between(4.2, 9)});
        kick.height = _random.Between(0.3, 3.5);
    }
    // Goals and saved shots were on target; blocked ones have returned already, and the post
    // doesn't count.
    if (kick.end == End::GOAL || kick.end == End::CATCH || kick.end == End::PUNCH) {
        if (!_shootout) COUNT(who, uShootInGoalMouth);
    }
    begin(kick);
}

// Announces a kick; the ball leaves when the foot reaches it. A header needs no run-up.
void MatchAI::begin(Kick kick) {
    _kick = kick;
    Player& kicker = at(_owner);
    // _kick has to be stored before this, as contact() reads it from there. The header is played
    // in the same frame and is never announced with ACTION_BEGIN.
    if (kick.action == PlayerAction::DIRECT_HEADING) return contact();
    if (kicker.moving && _inPlay) say(Opcode::BP_DRIBBLE_END, _owner);
    kicker.moving = false;
    kicker.goal = kicker.pos;
    say(Opcode::ACTION_BEGIN, _owner, {int(kick.action)});
    // The timing is in milliseconds, so 500 become 15 frames. The limits keep play() from waiting
    // less than 2 frames or more than 45.
    _kickAt = _frame + std::clamp(_setup.aAction[std::size_t(kick.action)].uKickTiming * 30 / 1000, 2, 45);
}

void MatchAI::contact() {
    const Who who = _owner, keeper = this->keeper(1 - who.side);
    Kick& kick = _kick;
    const bool direct = kick.action == PlayerAction::DIRECT_HEADING;
    constexpr int HEADING = int(DravoAIQueue::TrapDirectHeight::HEADING);
    // The first touch after a restart sets play going, and from here on the clock runs.
    if (!_inPlay) say(Opcode::INPLAY, who);
    _inPlay = true;
    _kickAt = -1;

    if (kick.receiver < 0) {
        if (direct) say(Opcode::BP_DIRECT_SHOOT, who, {HEADING});
        else say(Opcode::BP_SHOOT, who);
        if (!_shootout) earn(who, 60, EP_KIND::SHOOT);
    } else if (kick.end == End::LOOSE || kick.action == PlayerAction::CLEAR) {
        if (direct) say(Opcode::BP_DIRECT_CLEAR, who, {HEADING});
        else say(Opcode::BP_CLEAR, who, {kick.receiver});
    } else {
        say(Opcode::BP_PASS, who, {kick.receiver});
        COUNT(who, uPass);
    }
    if (direct) say(Opcode::BALLDIRECT, who, {Cm(_ball.x), 180, Cm(_ball.z)});
    // contest() may change the kick's end, target, time and next player, so it comes before the
    // messages and the flight that are made from them.
    if (kick.end == End::PASS) contest(kick);
    if (kick.end == End::LOOSE) kick.next = nearestOfAll(kick.to, who);

    const bool saves = keeper && (kick.end == End::GOAL || kick.end == End::CATCH || kick.end == End::PUNCH);
    if (saves) {                                                               // he dives, even if in vain
        Player& player = at(keeper);
        const Vec way = kick.to - player.pos;
        const double length = Length(way);
        // A saved ball is slowed until the keeper can get there at 9 m/s. A goal isn't slowed; he
        // then covers at most .8 of the way and comes too late.
        if (kick.end != End::GOAL) kick.seconds = std::max(kick.seconds, length / 9);
        player.goal = kick.end == End::GOAL ? player.pos + way * std::min(0.8, kick.seconds * 6 / std::max(0.1, length)) : kick.to;
        // The small addition keeps his speed above zero when he already stands in the right place.
        player.speed = Length(player.goal - player.pos) / kick.seconds + 0.01;
        player.busyUntil = _frame + int(kick.seconds * 30) + 20;
        const int ms = int(kick.seconds * 1000);
        say(Opcode::ACTION_BEGIN, keeper, {int(kick.end == End::PUNCH ? PlayerAction::GK_PUNCHING_FAR_LOW
                                                                      : PlayerAction::GK_CATCHING_SIDE_NEAR_LOW)});
        say(player.moving ? Opcode::MOVE_UPDATE : Opcode::MOVE_START, keeper, {Cm(player.goal.x), Cm(player.goal.z), ms});
        say(Opcode::GK_HAND, keeper, {0, Cm(player.goal.x), Cm(kick.height), Cm(player.goal.z), ms});
        player.moving = true;
    } else if (kick.next && kick.end != End::OUT) {
        // Takes the time by reference and may lengthen it, so it has to run before the kick is
        // sent and the flight is made.
        meet(kick.next, kick.to, kick.seconds);
    }
    say(kick.orbit, who, {Cm(kick.to.x), Cm(saves ? kick.height : 0.11), Cm(kick.to.z), Cm(kick.height), int(kick.seconds * 1000)});
    say(Opcode::ACTION_END, who);
    const double length = Length(kick.to - _ball);
    (kick.receiver < 0 ? stats(who).uShootDist : stats(who).uPassDist) += std::uint16_t(length);

    // High balls that come down within 17 m of the goal line are headed on arrival instead of
    // being taken.
    const bool heading = kick.height > 1.5 && (kick.end == End::PASS || kick.end == End::CUT) &&
                         seen(who.side, kick.to).x > HALF_LENGTH - 17;
    // Rounded up to whole frames, at least 3: 1.25 s become 38.
    _flight = {_ball, kick.to, kick.height, _frame, _frame + std::max(3, int(std::ceil(kick.seconds * 30))), kick.end,
               heading, true};
    _last = who;
    _next = kick.next;
    _owner = {};
    // Comes after contest(), which still needs to know what kind of restart it was. A shot keeps
    // the set play for now; take() and header() reset it.
    if (_setPlay != SETPLAY::PK_MATCH && kick.receiver >= 0) _setPlay = SETPLAY::INPLAY;
    at(who).nextGoal = _frame + 2;
}

// Whether a pass arrives: the opponent who can reach it most surely tries, and who starts too early is offside.
void MatchAI::contest(Kick& kick) {
    // A pass that nobody can reach, or that wins the duel, goes on unchanged to the offside
    // question. A cut returns first, so an intercepted pass is never offside.
    const Who who = _owner;
    const int side = who.side;
    if (_setPlay == SETPLAY::THROWIN) return;
    const bool high = kick.height > 1, area = high && seen(side, kick.to).x > HALF_LENGTH - 17;
    const Vec way = kick.to - _ball;
    double best = 0, when = 1;
    Who cutter;
    each(1 - side, [&](Who other, Player& player) {
        for (const double part : {0.3, 0.45, 0.6, 0.75, 0.9, 1.0}) {
            if (high && part < 0.9) continue;
            // How far he gets by then: for a pass of 1 s at its part .6 that is .9 + .75 * 4.6 =
            // 4.35 m. High balls can be reached only near their end.
            const double reach = 0.9 + (0.15 + kick.seconds * part) * (player.role == Role4::GK ? 4 : 4.6);
            const double gap = reach - Length(_ball + way * part - player.pos);
            if (gap > best && (!area || player.role != Role4::GK)) best = gap, cutter = other, when = part;
        }
    });
    if (cutter) {
        const double pass = area ? strength(kick.next, PARAM::POWER, MatchupKind::OFE_DIRECTPLAY) * extra(kick.next, EX_PARAM::PHYSICAL)
                                 : strength(who, PARAM::TECHNIQUE, MatchupKind::OFE_PASS) *
                                       extra(who, high ? EX_PARAM::CROSS_PRECISION : EX_PARAM::PASS_PRECISION);
        const double cut = strength(cutter, area ? PARAM::POWER : PARAM::DEFENSE, MatchupKind::DEF_PASSCUT) *
                           extra(cutter, EX_PARAM::DEFENSE_SENSE);
        // The better he reaches it, the smaller the passer's chance: 5 m to spare leave .775 for a
        // low pass and .485 for a high one, and never less than .4.
        const double even = area ? 0.5 : std::clamp(0.985 - best * (high ? 0.10 : 0.042), 0.4, 0.985);
        const double help = skill(who, GROUP::PASS), stop = skill(cutter, GROUP::DEFENSE);
        if (!duel(pass * help, cut * stop, even)) {
            kick.end = End::CUT;
            kick.next = cutter;
            // The way and the time are cut by the same part, so the ball keeps its speed up to the
            // opponent.
            kick.to = _ball + way * when;
            kick.seconds *= when;
            return;
        }
    }
    // There is no offside from a corner or a goal kick.
    if (_setPlay == SETPLAY::CK || _setPlay == SETPLAY::GK) return;
    const double x = seen(side, at(kick.next).pos).x, line = lastLine(1 - side);
    // Onside in his own half, behind the ball, or up to .3 m beyond the last line.
    if (x <= 0 || x <= seen(side, _ball).x || x <= line + 0.3) return;
    kick.end = End::OFFSIDE;
    // `line` is as the side sees it; way() turns it back to the pitch.
    say(Opcode::OFFSIDE_LINE, kick.next, {Cm(line * this->way(side))});
}

// Whoever touches the ball next runs there, and the ball takes as long as he needs.
void MatchAI::meet(Who who, Vec place, double& seconds) {
    Player& player = at(who);
    player.goal = place - Vec{0.5 * way(who.side), 0};
    const double length = Length(player.goal - player.pos);
    // He runs at 8.2 m/s at most, and the caller's time grows if that isn't enough: 12.3 m need
    // 1.54 s. With time to spare he runs slower and arrives together with the ball.
    seconds = std::max(seconds, length / 8.2 + 0.04);
    player.speed = length / seconds;
    player.busyUntil = 0;
    player.style = -1;
    say(player.moving ? Opcode::MOVE_UPDATE : Opcode::MOVE_START, who,
        {Cm(player.goal.x), Cm(player.goal.z), int(seconds * 1000) + 40});
    player.moving = true;
}

// The ball comes off somebody or something: over a line, or to the one who is there first.
void MatchAI::bounce(Vec to, double height, double seconds, OutOfPlay cause) {
    // A cause means that the ball goes out, and then nobody runs for it. Callers set _last
    // beforehand if somebody touched it, since arrive() names that player to stop().
    const bool out = cause != OutOfPlay::NONE;
    _outCause = cause;
    _next = out ? Who{} : nearestOfAll(to);
    // May lengthen `seconds`, so the message and the flight have to come after it.
    if (_next) meet(_next, to, seconds);
    say(height > 1 ? Opcode::BALLKICK_FLY : Opcode::BALLKICK_GROUNDER, {0, DravoDef::MEMBER_MAX},
        {Cm(to.x), 11, Cm(to.z), Cm(height), int(seconds * 1000)});
    _flight = {_ball, to, height, _frame, _frame + std::max(3, int(std::ceil(seconds * 30))), out ? End::OUT : End::LOOSE,
               false, true};
    _owner = {};
    _kickAt = -1;
}

// Carries out what was settled when the ball left, by the flight's `how`. Each case ends by
// stopping play, giving the ball to somebody or starting another flight.
void MatchAI::arrive() {
    const Who by = _last;
    const int side = by.side;
    const Vec ball = seen(side, _ball);
    const Who keeper = this->keeper(1 - side);
    // In a shootout a kick that is no goal is over at once; there are no rebounds to play.
    if (_shootout && _flight.how != End::GOAL) {
        if (_flight.how == End::CATCH || _flight.how == End::PUNCH) {
            say(Opcode::BALLCATCH, keeper, {Cm(_ball.x), Cm(_flight.height), Cm(_ball.z)});
            say(Opcode::ACTION_END, keeper);
            COUNT(keeper, uPKSave);
        }
        return stop(OutOfPlay::ENEMY_GOALLINE_OUT, by, _ball);
    }
    switch (_flight.how) {
        case End::PASS:
            earn(by, 12, EP_KIND::PASS);
            return _flight.heading ? header() : take(_next);
        case End::CUT:
            COUNT(_next, uPasscut);
            earn(_next, 40, EP_KIND::PASSCUT);
            if (_flight.heading) return header();
            if (std::abs(_ball.z) > HALF_WIDTH - 7 && _random.Chance(0.6)) {
                // The ball went out off the one who cut it, so he has to be the last before
                // bounce().
                _last = _next;
                const double along = _random.Between(-3, 3);
                return bounce({_ball.x + along, _ball.z > 0 ? HALF_WIDTH + 0.6 : -HALF_WIDTH - 0.6}, 0.3,
                              0.3 + (HALF_WIDTH - std::abs(_ball.z)) / 9, OutOfPlay::TOUCHLINE_OUT);
            }
            return take(_next);
        case End::LOOSE: return take(_next);
        case End::OFFSIDE:
            COUNT(_next, uOffside);
            return stop(OutOfPlay::OFFSIDE, _next, _ball);
        case End::GOAL: return stop(OutOfPlay::GOAL, by, _ball);
        case End::WIDE: return stop(OutOfPlay::ENEMY_GOALLINE_OUT, by, _ball);
        case End::OUT: return stop(_outCause, by, _ball);
        case End::CATCH:
            COUNT(keeper, uSave);
            earn(keeper, 150, EP_KIND::SAVING);
            say(Opcode::BALLCATCH, keeper, {Cm(_ball.x), Cm(_flight.height), Cm(_ball.z)});
            say(Opcode::ACTION_END, keeper);
            // Without a touch, because BALLCATCH has told of it already. His longer wait is set
            // after take(), which would overwrite it with 5 to 12 frames.
            take(keeper, false);
            _decideAt = _frame + 50;
            return;
        case End::PUNCH: {
            COUNT(keeper, uSave);
            earn(keeper, 150, EP_KIND::SAVING);
            say(Opcode::BALLPUNCHING, keeper, {0, 0, 0, 0, 0});
            say(Opcode::ACTION_END, keeper);
            // Set first, so that a ball that goes over the goal line counts as last touched by the
            // keeper.
            _last = keeper;
            const double aside = _random.Between(5, 9), back = _random.Between(6, 14), across = _random.Between(-12, 12);
            if (_random.Chance(0.75))
                return bounce(seen(side, {HALF_LENGTH + 0.6, ball.z > 0 ? aside : -aside}), 1.5, 0.6, OutOfPlay::MY_GOALLINE_OUT);
            return bounce(seen(side, {HALF_LENGTH - back, across}), 1.5, 0.7);
        }
        case End::POST: {
            const double back = _random.Between(5, 16), across = _random.Between(-12, 12);
            // _last stays the shooter, as nobody else has touched the ball.
            return bounce(seen(side, {HALF_LENGTH - back, across}), 0.8, 0.8);
        }
        case End::BLOCK: {
            _last = _next;
            earn(_next, 60, EP_KIND::SHOOTBLOCK);
            const double aside = _random.Between(5, 14), x = _random.Between(-9, 9), z = _random.Between(-9, 9);
            if (_random.Chance(0.5))
                return bounce(seen(side, {HALF_LENGTH + 0.6, ball.z > 0 ? aside : -aside}), 0.8,
                              0.4 + (HALF_LENGTH - ball.x) / 16, OutOfPlay::MY_GOALLINE_OUT);
            // Drawn anywhere around the block, so it is brought back inside the pitch.
            return bounce(Inside(_ball + Vec{x, z}), 0.5, 0.6);
        }
    }
}

// A high ball before the goal is played on at once: by the attacker at the goal, by the defender away from it.
void MatchAI::header() {
    const bool defends = _next.side != _last.side;
    COUNT(_next, uAirplay);
    if (defends) earn(_next, 40, EP_KIND::AIRBLOCK);
    _assist = defends ? Who{} : _last;
    // shoot() and begin() act for _owner, who was emptied when the ball left. The set play is
    // reset as well, or a header could be judged by it.
    _owner = _next;
    _setPlay = SETPLAY::INPLAY;
    if (!defends) return shoot(0.13, true);
    const int side = _owner.side;
    const double far = _random.Between(12, 22), aside = _random.Between(-12, 12);
    const Vec to = Inside(_ball + seen(side, {far, aside}));
    // The receiver is only for the message: as the kick ends LOOSE, contact() picks who is
    // nearest. It is kept from being negative, which would mean a shot.
    begin({PlayerAction::DIRECT_HEADING, Opcode::BALLKICK_FLY, to, 3, 1.2, End::LOOSE, {}, std::max(0, nearest(side, to, _owner.no).no)});
}

void MatchAI::take(Who who, bool touch) {
    if (touch) say(Opcode::BALLHOLD, who, {Cm(_ball.x), 11, Cm(_ball.z)});
    // Compared before _last is overwritten: a change of side clears the assist, another player of
    // the same side makes the last one the assistant, and who takes his own ball again changes
    // nothing.
    if (who.side != _last.side) _assist = {};
    else if (who != _last) _assist = _last;
    _owner = _last = who;
    _next = {};
    _setPlay = SETPLAY::INPLAY;
    Player& player = at(who);
    player.busyUntil = player.nextGoal = 0;
    player.goal = player.pos;
    _decideAt = _frame + int(_random.Between(5, 12));
    // Gives him 12 frames before anyone may challenge him.
    _pressedUntil = _frame + 12;
}

// The nearest opponent in reach tries to win the ball.
void MatchAI::challenge() {
    const Who who = _owner, other = nearest(1 - who.side, _ball);
    // Keepers are left alone, and so is an owner during the pause after the last attempt.
    if (_kickAt >= 0 || at(who).role == Role4::GK || _frame < _pressedUntil || !other) return;
    if (at(other).busyUntil > _frame || Length(at(other).pos - _ball) > 1.8) return;
    // Set before the outcome is drawn, so whatever comes of it there is one attempt in 18 frames
    // at most.
    _pressedUntil = _frame + 18;

    if (_random.Chance(_setup.match.fFoulRate * 1.5)) {
        const Vec ball = seen(who.side, _ball);
        const bool area = ball.x > HALF_LENGTH - 16.5 && std::abs(ball.z) < 20;
        // In the penalty area only 4 in 10 fouls are given; the others go on as an ordinary duel.
        if (!area || _random.Chance(0.4)) {
            const bool card = _random.Chance(0.15), red = _random.Chance(0.03), hurt = _random.Chance(_setup.match.fInjuryRate * 0.08);
            // Card 1 is yellow and 3 a straight red; 2, a second yellow, is worked out in foul().
            return foul(other, who, !_setup.match.bRedCard || !card ? 0 : red ? 3 : 1, _setup.match.bInjury && hurt ? 1 : 0);
        }
    }
    const double keep = (strength(who, PARAM::TECHNIQUE, MatchupKind::OFE_DRIBBLE) * 0.6 +
                         strength(who, PARAM::SPEED, MatchupKind::OFE_DRIBBLE) * 0.4) *
                        extra(who, EX_PARAM::DRIBBLE_PRECISION) * skill(who, GROUP::DRIBBLE);
    const double win = (strength(other, PARAM::DEFENSE, MatchupKind::DEF_TACKLE) * 0.7 +
                        strength(other, PARAM::POWER, MatchupKind::DEF_TACKLE) * 0.3) *
                       extra(other, EX_PARAM::DEFENSE_SENSE) * skill(other, GROUP::DEFENSE);
    // The owner is slightly favoured. If he wins, the opponent is out of it for 22 frames and the
    // owner decides within 8.
    if (duel(keep, win, 0.52)) {
        COUNT(who, uMatchupWin);
        COUNT(who, uDribbleMatchupWin);
        COUNT(other, uMatchupLose);
        say(Opcode::MATCHUP_BP_WIN, who, {other.no, 0});
        earn(who, 30, EP_KIND::MATCHUPWIN);
        at(other).busyUntil = _frame + 22;
        _decideAt = std::min(_decideAt, _frame + 8);
        return;
    }
    COUNT(other, uMatchupWin);
    COUNT(other, uTackle);
    COUNT(who, uMatchupLose);
    say(Opcode::MATCHUP_BP_LOSE, who, {other.no, 0});
    earn(other, 40, EP_KIND::PRESS);
    if (at(who).moving) say(Opcode::BP_DRIBBLE_END, who);
    at(who).moving = false;
    at(who).busyUntil = _frame + 25;

    const double x = _random.Between(-6, 6), z = _random.Between(-8, 8);
    if (const Vec to = _ball + Vec{x, z}; std::abs(to.z) > HALF_WIDTH) {
        // Otherwise _last stays the one who lost the ball, and the throw-in is judged by him.
        if (_random.Chance(0.7)) _last = other;
        return bounce({to.x, to.z > 0 ? HALF_WIDTH + 0.6 : -HALF_WIDTH - 0.6}, 0.3, 0.7, OutOfPlay::TOUCHLINE_OUT);
    }
    // The ball lies where it was until the winner gets to it.
    double seconds = 0.1;
    // The .1 s is only a minimum; meet() raises it to what the winner needs to get there.
    meet(other, _ball, seconds);
    // A flight from the ball's place to the same place serves as waiting time. Its LOOSE end then
    // makes arrive() give the ball to _next.
    _flight = {_ball, _ball, 0, _frame, _frame + std::max(3, int(std::ceil(seconds * 30))), End::LOOSE, false, true};
    _next = other;
    _owner = {};
}

void MatchAI::foul(Who by, Who on, int card, int injury) {
    COUNT(by, uFoul);
    Player& player = at(by);
    if (card) {
        auto& warned = stats(by).eWarning;
        // A second yellow turns into 2, which counts below as both a yellow and a red card.
        if (card == 1 && warned == CSDEF::PLAYER::WARNING::YELLOW) card = 2;
        // Comes after the second yellow is found, so a keeper gets no more than a yellow card each
        // time and is never sent off.
        if (player.role == Role4::GK) card = 1;                                // somebody has to keep the goal
        warned = CSDEF::PLAYER::WARNING(card);
        say(Opcode::FOUL_CARD, by, {card});
        if (card != 3) COUNT(by, uYellowCard);
        if (card > 1) {
            COUNT(by, uRedCard);
            say(Opcode::KICKEDOUT_PLAY, by);
            // Takes him out of the match before stop() arranges what follows.
            player.on = false;
        }
    }
    if (injury) {
        say(Opcode::INJURY, on, {injury});
        stats(on).eInjury = CSDEF::PLAYER::INJURY(injury);
        at(on).stamina *= injury > 1 ? 0.2 : 0.6;
    }
    // Last, so that cards and injuries are settled and told before play stops.
    stop(OutOfPlay::FOUL, by, _ball);
}

}    // namespace matchai
