// Kicks: how each will end is known when the foot meets the ball, and everybody runs accordingly.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

using CSDEF::SPSKILL::CATEGORY, CSDEF::SPSKILL::GROUP;

namespace {

constexpr double MET = 2.2;                        // so far before his goal a keeper meets a shot: he comes down behind his hands

// Skills without a movement of their own look like an ordinary shot.
PlayerAction shotOf(CATEGORY skill) {
    switch (skill) {
        case CATEGORY::SHOOT_VOLLEY: return PlayerAction::SPSKILL_SHOOT_VOLLEY;
        case CATEGORY::SHOOT_TRICK: return PlayerAction::SPSKILL_SHOOT_OVERHEAD;
        case CATEGORY::SHOOT_TECHNIQUE: return PlayerAction::SPSKILL_SHOOT_LOOP;
        case CATEGORY::SHOOT_STRIKER: return PlayerAction::SPSKILL_SHOOT_SLIDNG;
        default: return PlayerAction::SHOOT;
    }
}

}    // namespace

// Five at the back are a wall and seldom go ahead, three leave room and send others.
double MatchAI::roomFor(int side) const {
    constexpr double LEFT_BY[]{1.15, 1, 0.65}, USED_BY[]{1.2, 1, 0.9};    // three, four, five
    // Fewer than three defenders count as three and more than five as five, which keeps the index
    // within 0 to 2.
    const auto line = [&](int of) { return std::size_t(std::clamp(_backs[std::size_t(of)], 3, 5) - 3); };
    // Three at the back against five get 0.65 * 1.2 = 0.78, and the five going the other way 1.15
    // * 0.9 = 1.035.
    return LEFT_BY[line(1 - side)] * USED_BY[line(side)];
}

// Tries the possible ends in turn: a block, a goal, a save, the post, a miss. The first that comes
// true is written into the kick and handed to begin(). _owner has to be set, as he is the one who
// shoots.
void MatchAI::shoot(double chance, std::optional<Touch> direct) {
    const Who who = _owner, keeper = this->keeper(1 - who.side);
    const int side = who.side;
    const Vec ball = seen(side, _ball);
    const double distance = Length(Vec{HALF_LENGTH, 0} - ball);
    // Headers must stand last in Touch, from HEADING on.
    const bool header = direct && *direct >= Touch::HEADING;
    const bool penalty = _setPlay == SETPLAY::PK || _setPlay == SETPLAY::PK_MATCH;
    const auto kind = _shootout ? MatchupKind::OFE_PKMATCH_SHOOT : penalty ? MatchupKind::OFE_PK_SHOOT : MatchupKind::OFE_SHOOT;
    _shotFrom = _ball;
    if (!_shootout) COUNT(who, uShoot);

    const auto aim = distance < 11   ? EX_PARAM::SHORT_SHOOT_PRECISION
                     : distance < 20 ? EX_PARAM::MIDDLE_SHOOT_PRECISION
                                     : EX_PARAM::LONG_SHOOT_PRECISION;
    // Headers go by power and body; the others by offense against _meanShot, where an ordinary
    // shooter comes out near 1. Away from the penalty spot his general precision and that for the
    // distance count half each.
    double attack = header  ? strength(who, PARAM::POWER, kind) * extra(who, EX_PARAM::PHYSICAL)
                    : penalty ? strength(who, PARAM::OFFENSE, kind) / _meanShot * extra(who, EX_PARAM::PK_KICKER_SENSE)
                              : strength(who, PARAM::OFFENSE, kind) / _meanShot * (extra(who, EX_PARAM::SHOOT_PRECISION) + extra(who, aim)) / 2;
    CATEGORY used{};
    // The power draws everybody towards 1: an attack of 2 becomes 1.32 and one of 0.5 becomes
    // 0.76.
    if (_shootout) attack = std::pow(attack, 0.4);                             // from eleven metres defenders can score, too
    attack *= skill(who, penalty ? GROUP::PK : GROUP::SHOOT, &used);
    // Stands when there is no keeper, so an empty goal can still be missed.
    double save = 0.3;
    if (keeper) {
        // The keeper's kinds lie seven after the shooter's in MatchupKind, so the two rows have to
        // keep the same order.
        save = strength(keeper, PARAM::DEFENSE, MatchupKind(int(kind) + 7)) / _meanKeeper *
               extra(keeper, penalty ? EX_PARAM::PK_SAVING_SENSE : EX_PARAM::GK_SENSE) *
               skill(keeper, penalty ? GROUP::PK : GROUP::GK);
        // The longer it lasts the harder it gets, up to where half of them go in: so it ends soonest.
        if (_shootout) save *= std::min<int>(_setup.match.auPKMatchCorrectRate[std::size_t(std::min((_shootoutKicks - 1) / 2, 10))], 200) / 100.0;
    }

    // Starts as a miss without a receiver, and the code below changes what it needs to. A receiver
    // of -1 marks a shot for contact() and announce(). Time follows from speed: 12 metres take
    // half a second with the foot in play, and a header needs 0.8.
    Kick kick{penalty          ? PlayerAction::RESTART_PENALTYKICK
              : !_inPlay       ? PlayerAction::RESTART_FREEKICK
              : !direct        ? shotOf(used)
              : header         ? PlayerAction::DIRECT_HEADING
              : *direct == Touch::VOLLEY ? PlayerAction::DIRECT_VOLLEY
                                         : PlayerAction::DIRECT_SHOOT,
              distance > 23 ? Opcode::BALLKICK_NOROTATE : Opcode::BALLKICK_DRIVE, {}, 0,
              std::max(0.25, distance / (header ? 15 : penalty || _inPlay ? 24 : 17)), End::WIDE, {}, -1, direct};
    if (!penalty && !header) {
        Who blocker;
        double aside = 1.5;                        // from the ball's way: he has time for a step at most
        each(1 - side, [&](Who other, Player& player) {
            const Vec gap = seen(side, player.pos) - ball;
            // Where the straight way to the middle of the goal passes him. With the ball at z =
            // 10, 20 before the line, and him 5 ahead, it is -10 * 5 / 20 = -2.5 from the ball's
            // z.
            const double lane = -ball.z * gap.x / std::max(1.0, HALF_LENGTH - ball.x), far = std::abs(gap.z - lane);
            if (player.role != Role4::GK && gap.x > 0.5 && gap.x < 12 && far < aside) blocker = other, aside = far;
        });
        // Who stands within 0.6 of the way starts from a chance of 0.9, and who must take a step
        // from 0.42.
        if (blocker && duel(strength(blocker, PARAM::DEFENSE, MatchupKind::DEF_SHOOTBLOCK) * extra(blocker, EX_PARAM::DEFENSE_SENSE),
                            strength(who, PARAM::OFFENSE, kind) / _meanShot, !_inPlay ? 0.15 : aside < 0.6 ? 0.9 : 0.42)) {    // over a wall
            kick.to = at(blocker).pos + Vec{0.5 * way(blocker.side), 0};
            kick.height = 0.4;
            // The way is shorter now, so the time is worked out anew.
            kick.seconds = std::max(0.3, Length(kick.to - _ball) / 24);
            kick.end = End::BLOCK;
            kick.next = blocker;
            return begin(kick);
        }
    }
    const double corner = _random.Chance(0.5) ? 1 : -1;
    // Applies in open play alone: an opponent's plan of 5 raises the chance by 5 * 0.06 = 30%
    // before the formations are counted in.
    if (_inPlay) chance *= (1 + plan(1 - side, ACTIVE) * 0.06) * roomFor(side);    // who attacks with many has few behind
    if (duel(attack, std::max(0.05, save), std::clamp(chance, 0.02, 0.9))) {
        kick.end = End::GOAL;
        kick.to = seen(side, {HALF_LENGTH + 0.5, corner * _random.Between(1.2, 3.3)});
        kick.height = _random.Between(0.2, 2.1);
    } else if (keeper && _random.Chance(penalty ? 0.7 : 0.3)) {
        kick.end = _random.Chance(0.35) ? End::CATCH : End::PUNCH;
        kick.next = keeper;
        // The ball has to end before the line, where his hands are, and not in the goal.
        kick.to = seen(side, {HALF_LENGTH - MET, corner * _random.Between(0.2, 2.8)});
        kick.height = _random.Between(0.2, 2.1);
    } else if (_random.Chance(0.06)) {
        kick.end = End::POST;
        kick.to = seen(side, {HALF_LENGTH - 0.2, corner * HALF_GOAL});
        kick.height = 1;
    } else {
        const bool isOver = _random.Chance(0.35);
        // Both are drawn before it matters which way it misses. A ball over the bar stays within
        // 3.4 of the middle and at least 2.8 high; one that goes past is 4.2 to 9.2 aside.
        const double aside = _random.Between(0, 1), height = _random.Between(0, 1);
        kick.to = seen(side, {HALF_LENGTH + 1, corner * (isOver ? aside * 3.4 : 4.2 + aside * 5)});
        kick.height = isOver ? 2.8 + height * 2 : 0.3 + height * 3;
    }
    // The post and a block don't count as shots on goal.
    if (kick.end == End::GOAL || kick.end == End::CATCH || kick.end == End::PUNCH) {
        if (!_shootout) COUNT(who, uShootInGoalMouth);
    }
    begin(kick);
}

// Announces a kick; the ball leaves when the foot reaches it. What is played on at once needs no run-up.
void MatchAI::begin(Kick kick) {
    // Kept because contact() needs it when _kickAt comes, some frames later; with a first touch
    // that is at once.
    _kick = kick;
    if (kick.direct) return contact();
    Player& kicker = at(_owner);
    if (kicker.moving && _inPlay) say(Opcode::BP_DRIBBLE_END, _owner);
    kicker.moving = false;
    // He stops where he is, or he would run away from the ball during his run-up.
    kicker.goal = kicker.pos;
    begin(_owner, kick.action);
    // The timing is in milliseconds: 400 make 400 * 30 / 1000 = 12 frames. It stays between 2 and
    // 45, whatever the setup says.
    _kickAt = _frame + std::clamp(_setup.aAction[std::size_t(kick.action)].uKickTiming * 30 / 1000, 2, 45);
}

void MatchAI::contact() {
    const Who who = _owner, keeper = this->keeper(1 - who.side);
    Kick& kick = _kick;
    // Has to be asked before _inPlay changes below, since afterwards a free kick looks like any
    // other shot.
    const bool wall = !_inPlay && kick.receiver < 0 && _setPlay == SETPLAY::FK_DIRECT;
    if (!_inPlay) say(Opcode::INPLAY, who);
    // The exchange puts the ball into play and tells whether it was already; only the throw itself
    // finds it dead.
    const bool isThrown = !std::exchange(_inPlay, true) && _setPlay == SETPLAY::THROWIN;
    _kickAt = -1;
    _inHands = false;
    // Comes before contest(), which may turn the pass into a cut or an offside: what is told is
    // the pass as it was meant.
    announce(kick);
    if (kick.end == End::PASS) contest(kick);
    if (kick.end == End::LOOSE) kick.next = nearestOfAll(kick.to, who);
    if (wall) each(1 - who.side, [&](Who other, Player& player) {
        if (player.style == MoveStyle::DF_WALL_IDLE) begin(other, PlayerAction::RESTART_WALLJUMP_DF, 30), player.busyUntil = _frame + 30;
    });

    const bool isClose = std::abs(kick.to.z) < 6 && kick.height < 3.5;         // he can't know that it will miss
    const bool dives = kick.end == End::GOAL || kick.end == End::CATCH || kick.end == End::PUNCH || kick.end == End::POST ||
                       (kick.end == End::WIDE && (isClose || _shootout));
    // Both may lengthen kick.seconds so that the runner gets there in time. So they must come
    // before the orbit is said and the ball launched, or the two would disagree.
    if (keeper && dives) dive(keeper, kick);
    else if (kick.next && kick.end != End::OUT) meet(kick.next, kick.to, kick.seconds);
    const bool arrives = kick.end == End::PASS || kick.end == End::CUT, rolls = kick.orbit == Opcode::BALLKICK_GROUNDER;
    const bool isHeader = kick.height > 1.5 && arrives && isBeforeGoal(who.side, kick.to);
    // The height at which the ball arrives, while kick.height is that of its orbit. Shots end at
    // their own height, high balls before the goal at or above the head, and other passes at the
    // knee or on the ground.
    const double height = kick.receiver < 0 ? kick.height : isHeader ? kick.height > 4 ? ABOVE_HEAD : HEAD : arrives && !rolls ? KNEE : GROUND;
    say(kick.orbit, who, {Cm(kick.to.x), Cm(height), Cm(kick.to.z), Cm(kick.height), int(kick.seconds * 1000)});
    say(Opcode::ACTION_END, who);
    at(who).actionEnds = 0;
    // Measured before launch() and cut to whole metres, so 18.7 counts as 18.
    const double length = Length(kick.to - _ball);
    (kick.receiver < 0 ? stats(who).uShootDist : stats(who).uPassDist) += std::uint16_t(length);

    // launch() takes _ballHeight as the start of the flight, so it has to be right by then.
    if (isThrown) _ballHeight = HEAD;
    else if (kick.action == PlayerAction::GK_THROW) _ballHeight = SHOULDER;
    _last = who;
    _next = kick.next;
    launch(kick.to, height, kick.seconds, kick.end, rolls);
    // Comes after launch(), which writes the whole of _flight anew.
    if (isThrown) _flight.behind = _ball.z > 0 ? 0.8 : -0.8;
    // A shot keeps the kind of its set play, because score() lists it with the goal. Once a free
    // kick or corner has been passed, it is ordinary play.
    if (_setPlay != SETPLAY::PK_MATCH && kick.receiver >= 0 && _setPlay != SETPLAY::THROWIN) _setPlay = SETPLAY::INPLAY;
    at(who).nextGoal = _frame + 2;
}

// What kind of kick it is. One without a first touch says so before and after.
void MatchAI::announce(const Kick& kick) {
    const Who who = _owner;
    const bool isShot = kick.receiver < 0;
    const bool isClear = kick.end == End::LOOSE || kick.action == PlayerAction::CLEAR || (kick.direct && kick.end == End::OUT);
    // The skill shots have to stay in one run in PlayerAction.
    const bool isSkill = kick.action >= PlayerAction::SPSKILL_SHOOT_OVERHEAD && kick.action <= PlayerAction::SPSKILL_SHOOT_SLIDNG;
    if (kick.direct) {
        const int touch = int(*kick.direct);
        if (isShot) say(Opcode::BP_DIRECT_SHOOT, who, {touch});
        else if (isClear) say(Opcode::BP_DIRECT_CLEAR, who, {touch});
        else say(Opcode::BP_DIRECT_PASS, who, {touch, kick.receiver});
    } else if (isShot) {
        say(Opcode::BP_SHOOT, who);
    } else if (isClear) {
        say(Opcode::BP_CLEAR, who, {kick.receiver});
    }
    if (kick.direct || isSkill) say(Opcode::BALLDIRECT, who, {Cm(_ball.x), Cm(_ballHeight), Cm(_ball.z)});
    if (isShot) {
        // Penalties of the shoot-out bring neither the usual comment and cheer nor points for the
        // shot.
        if (_shootout) return;
        commentFor(who.side, Voice::SHOT, who);
        cheer(Cheer::SHOT);
        earn(who, 60, EP_KIND::SHOOT);
    } else if (!isClear) {
        say(Opcode::BP_PASS, who, {kick.receiver});
        COUNT(who, uPass);
    }
}

// Whether a pass arrives: the opponent who can reach it most surely tries, and who starts too early is offside.
void MatchAI::contest(Kick& kick) {
    const Who who = _owner;
    const int side = who.side;
    if (_setPlay == SETPLAY::THROWIN) return;
    const bool high = kick.height > 1, area = high && isBeforeGoal(side, kick.to);
    const Vec way = kick.to - _ball;
    double best = 0, when = 1;
    Who cutter;
    each(1 - side, [&](Who other, Player& player) {
        // Looks at six points of the way. A high ball can be reached near its end only, so the
        // earlier ones are left out for it.
        for (const double part : {0.3, 0.45, 0.6, 0.75, 0.9, 1.0}) {
            if (high && part < 0.9) continue;
            // How far he gets until the ball is there. At 0.6 of a pass of one second that is 0.9
            // + 0.75 * 4.6 = 4.35, so from 3 away he has 1.35 to spare.
            const double reach = 0.9 + (0.15 + kick.seconds * part) * (player.role == Role4::GK ? 4 : 4.6);
            const double gap = reach - Length(_ball + way * part - player.pos);
            if (gap > best && (!area || player.role != Role4::GK)) best = gap, cutter = other, when = part;
        }
    });
    if (cutter) {
        const bool isCross = kick.action == PlayerAction::CENTERING || kick.action == PlayerAction::RESTART_CORNERKICK;
        double pass = strength(who, PARAM::TECHNIQUE, isCross ? MatchupKind::OFE_CROSS : MatchupKind::OFE_PASS) *
                      extra(who, isCross ? EX_PARAM::CROSS_PRECISION : high ? EX_PARAM::FEED_PRECISION : EX_PARAM::PASS_PRECISION);
        // In the air before the goal it also takes a strong receiver, so he counts for half.
        if (area) pass = (pass + strength(kick.next, PARAM::POWER, MatchupKind::OFE_DIRECTPLAY) * extra(kick.next, EX_PARAM::PHYSICAL)) / 2;
        const double cut = (area ? strength(cutter, PARAM::POWER, MatchupKind::DEF_PASSCUT)
                                 : strength(cutter, PARAM::DEFENSE, MatchupKind::DEF_PASSCUT) * 0.6 +
                                       strength(cutter, PARAM::SPEED, MatchupKind::DEF_PASSCUT) * 0.4) *    // he has to be there first
                           extra(cutter, EX_PARAM::DEFENSE_SENSE);
        // The more he has to spare, the less sure the pass: 1.35 gives 0.985 - 1.35 * 0.042 = 0.93
        // for a low ball and 0.85 for a high one. It doesn't fall below 0.4.
        const double even = area ? 0.5 : std::clamp(0.985 - best * (high ? 0.10 : 0.042), 0.4, 0.985);
        const double help = skill(who, GROUP::PASS) * skill(kick.next, GROUP::OFFENCE), stop = skill(cutter, GROUP::DEFENSE);
        if (!duel(pass * help, cut * stop, even)) {
            kick.end = End::CUT;
            kick.next = cutter;
            kick.to = _ball + way * when;
            // The ball keeps its speed, so a shorter way takes the same share of the time. A pass
            // that is cut returns here and isn't checked for offside.
            kick.seconds *= when;
            return;
        }
    }
    // There is no offside from a corner or a goal kick; throw-ins have left at the top.
    if (_setPlay == SETPLAY::CK || _setPlay == SETPLAY::GK) return;
    const double x = seen(side, at(kick.next).pos).x, line = lastLine(1 - side);
    // Offside needs all three: beyond the halfway line, ahead of the ball and more than 0.3 behind
    // the last line.
    if (x <= 0 || x <= seen(side, _ball).x || x <= line + 0.3) return;
    kick.end = End::OFFSIDE;
    // The local way hides the method of that name, hence this->.
    say(Opcode::OFFSIDE_LINE, kick.next, {Cm(line * this->way(side))});
}

// The keeper goes for a shot, even if in vain.
void MatchAI::dive(Who keeper, Kick& kick) {
    Player& player = at(keeper);
    const bool isVain = kick.end != End::CATCH && kick.end != End::PUNCH;
    const Vec way = Vec{kick.to.x, std::clamp(kick.to.z, -HALF_GOAL, HALF_GOAL)} - player.pos;       // he stays in his goal
    const double length = Length(way), aside = std::abs(way.z);
    // A ball that he saves waits for him: at 6.5 metres a second he needs half a second for 3.25.
    if (!isVain) kick.seconds = std::max(kick.seconds, length / 6.5);
    // In vain he covers what he can at 6 metres a second, at most 0.8 of the way: with 3 to go and
    // 0.3 seconds it is 0.6 of it. If he saves, he stops half a metre short.
    player.goal = isVain ? player.pos + way * std::min(0.8, kick.seconds * 6 / std::max(0.1, length))
                         : kick.to - way * std::min(1.0, 0.5 / std::max(0.1, length));         // his arms do the rest
    const Vec hand = isVain ? player.goal : kick.to;
    player.speed = Length(player.goal - player.pos) / kick.seconds + 0.01;
    player.busyUntil = _frame + int(kick.seconds * 30) + 20;
    const int far = aside < 0.7 ? 0 : aside < 1.8 ? 1 : 2;                     // each way has its heights in a row
    // Counts on from the first movement of a row, three heights for punching and two for catching,
    // so the order in PlayerAction matters. A ball 1 aside and 1 high is 3 + 1 = 4 on for a punch
    // and 2 for a catch.
    const int action = kick.end == End::PUNCH
                           ? int(PlayerAction::GK_PUNCHING_NEAR_LOW) + 3 * far + (kick.height < 0.7 ? 0 : kick.height < 1.5 ? 1 : 2)
                           : int(PlayerAction::GK_CATCHING_CENTER_LOW) + 2 * far + (kick.height > 1);
    begin(keeper, PlayerAction(action), isVain ? player.busyUntil - _frame : 0);
    run(keeper, player.goal, kick.seconds);
    say(Opcode::GK_HAND, keeper, {0, Cm(hand.x), Cm(std::min(kick.height, 2.2)), Cm(hand.z), int(kick.seconds * 1000)});
}

// Whoever touches the ball next runs there, and the ball takes as long as he needs.
void MatchAI::meet(Who who, Vec place, double& seconds) {
    Player& player = at(who);
    // He stops half a metre behind the ball, on the side of his own goal.
    const Vec goal = place - Vec{0.5 * way(who.side), 0};
    const double length = Length(goal - player.pos);
    // The time can grow but not shrink, and the caller sees it. His speed is worked out
    // afterwards, so that he and the ball arrive together.
    seconds = std::max(seconds, timeTo(who, goal, 7.8) + 0.04);
    player.speed = length / seconds;
    player.busyUntil = 0;
    player.style = MoveStyle::ACTIONMOVE;
    run(who, goal, seconds + 0.04);
}

// The ball comes off somebody or something: over a line, or to the one who is there first.
void MatchAI::bounce(Vec to, double height, double seconds, OutOfPlay cause, Who except) {
    const bool out = cause != OutOfPlay::NONE;
    _outCause = cause;
    // Nobody runs after a ball that goes out.
    _next = out ? Who{} : nearestOfAll(to, except);
    if (_next) meet(_next, to, seconds);
    // A number past the last player says that nobody kicked it.
    say(height > 1 ? Opcode::BALLKICK_FLY : Opcode::BALLKICK_GROUNDER, {0, DravoDef::MEMBER_MAX},
        {Cm(to.x), Cm(GROUND), Cm(to.z), Cm(height), int(seconds * 1000)});
    launch(to, GROUND, seconds, out ? End::OUT : End::LOOSE, height <= 1);
    _kickAt = -1;
}

void MatchAI::launch(Vec to, double height, double seconds, End how, bool rolls) {
    // Starts from where the ball is now. Time is rounded up to whole frames, so 0.51 seconds take
    // 16, and a flight lasts at least 3.
    _flight = {_ball, to, _ballHeight, height, _frame, _frame + std::max(3, int(std::ceil(seconds * 30))), how, rolls, true};
    // In the air the ball belongs to nobody, so callers that still need the kicker must have
    // copied him before.
    _owner = {};
    makeWay();
}

}    // namespace matchai
