// Where players run, stand and look.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

namespace {

// Chooses where the players run, announces it as words for the client, and moves them and a ball
// at somebody's feet frame by frame. giveGoals() takes places from goalOf() as the side itself
// sees them; send() turns them into places on the pitch, sets the speed and calls run(), which
// writes the order and stores the goal that move() then follows. Speed must therefore be set
// before run(). The frame's word list is shared by all, so less important orders are left out once
// it fills up.
constexpr double AGILITY = 9;                      // by how many metres a second the run changes in one second

double speedOf(MoveStyle style) {
    // Styles not listed run at 7.19, and send() takes a speed above 7 for a dash, so the two
    // numbers belong together.
    switch (style) {
        case MoveStyle::WALK: case MoveStyle::KANI: case MoveStyle::GK_MOVE: return 3.16;
        case MoveStyle::RUN: return 5.25;
        default: return 7.19;
    }
}

}    // namespace

std::uint64_t Random::Next() {
    // Unsigned arithmetic wraps at 64 bits by definition, so a seed gives the same sequence on
    // each machine.
    std::uint64_t z = (_state += 0x9E3779B97F4A7C15);
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
    return z ^ (z >> 31);
}

Who MatchAI::keeper(int side) const {
    for (int no = 0; no < DravoDef::MEMBER_MAX; no++)
        if (const Player& player = at({side, no}); player.on && player.role == Role4::GK) return {side, no};
    // Without a keeper on the pitch the number is -1: test the result before giving it to at().
    return {side, -1};
}

Who MatchAI::nearest(int side, Vec place, int except, bool withKeeper) const {
    Who best{side, -1};
    double least = 1e9;
    for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
        const Player& player = at({side, no});
        if (!player.on || no == except || (player.role == Role4::GK && !withKeeper)) continue;
        if (const double way = Length(player.pos - place); way < least) least = way, best.no = no;
    }
    return best;
}

Who MatchAI::nearestOfAll(Vec place, Who except) const {
    // The exception is passed on only to its own side, as both sides use the same numbers. Keepers
    // are not considered.
    const Who home = nearest(0, place, except.side == 0 ? except.no : -1);
    const Who away = nearest(1, place, except.side == 1 ? except.no : -1);
    if (!home || !away) return home ? home : away;
    return Length(at(home).pos - place) < Length(at(away).pos - place) ? home : away;
}

// The second to last of them, the keeper included.
double MatchAI::lastLine(int side) const {
    double last = -1e9, second = -1e9;
    for (const Player& player : _players[std::size_t(side)]) {
        if (!player.on) continue;
        // Turned round, so that a larger x is nearer to this side's own goal. Players at 12, 50
        // and 30 give 30: 50 pushes 12 into second place, then 30 replaces it.
        const double x = -seen(side, player.pos).x;
        if (x > last) second = last, last = x;
        else second = std::max(second, x);
    }
    return second;
}

// Each player gets a new goal every half a second.
void MatchAI::giveGoals() {
    // While nobody has the ball, the side that touched it last still counts as attacking.
    const int attackers = _owner ? _owner.side : _last.side;
    for (int side = 0; side < 2; side++) {
        const bool attacking = side == attackers;
        const Vec ball = seen(side, _ball);
        const auto& shape = _setup.aFormation[std::size_t(side)];
        const double line = attacking ? shape.uOffenseLineHeight : shape.uDefenseLineHeight;
        const double compact = attacking ? shape.uOffenseVCompactness : shape.uDefenseVCompactness;
        // The x of the rearmost line; 5 is the neutral setting of the formation. With the ball at
        // 10 and no plan, attackers get 7 - 17 = -10 and defenders 10 - 23 = -13.
        const double back = std::clamp((attacking ? ball.x * 0.7 - 17 : ball.x - 23) + (line - 5) * 1.5 + (attacking ? plan(side, ACTIVE) * 1.2 : 0),
                                       attacking ? -36.0 : -42.0, attacking ? 5.0 : 6.0);
        const double depth = (attacking ? std::clamp(ball.x + 18 - back, 42.0, 50.0) : 33) - (compact - 5) * 1.2;
        const Who first = nearest(side, _ball), second = nearest(side, _ball, first.no);
        each(side, [&](Who who, Player& player) {
            // The owner and whoever is due at the ball have runs of their own, which a place in
            // the formation would overwrite.
            if (_frame < player.nextGoal || player.busyUntil > _frame || who == _owner || who == _next) return;
            player.nextGoal = _frame + 15;
            if (player.role == Role4::GK) {
                // With the ball on the halfway line he stands about 6.3 m off his line. The limit
                // of 2.6 m sideways keeps him between the posts.
                send(who, {-HALF_LENGTH + std::clamp((ball.x + HALF_LENGTH) * 0.12, 1.0, 9.0), std::clamp(ball.z * 0.12, -2.6, 2.6)},
                     MoveStyle::GK_MOVE);
                return lookAt(who, _ball);
            }
            // There is nothing to win from a keeper who has the ball in his hands.
            if (!attacking && _inHands) return send(who, goalOf(side, who.no, attacking, back, depth), MoveStyle::RUN);
            if (!attacking && who == first) {
                // The chaser is sent anew five times a second instead of twice, since his target
                // moves.
                player.nextGoal = _frame + 6;
                return send(who, ball + Vec{-0.3, 0}, MoveStyle::CHASING);
            }
            if (!attacking && who == second) {                                 // covers him, with an eye on the ball
                const Vec cover = ball + Vec{-5, _ball.z > 0 ? -2.0 : 2.0};
                const bool isThere = Length(seen(side, player.pos) - cover) < 3;
                send(who, cover, isThere ? MoveStyle::KANI : MoveStyle::DASH);
                // Must follow send(), because run() releases the look.
                if (isThere) lookAt(who, _ball);
                return;
            }
            send(who, goalOf(side, who.no, attacking, back, depth), MoveStyle::RUN);
        });
    }
}

// Where the formation wants a player, moved with the ball; seen by his side.
Vec MatchAI::goalOf(int side, int no, bool attacking, double back, double depth) {
    const Who who{side, no};
    const Player& player = at(who);
    const auto& shape = _setup.aFormation[std::size_t(side)];
    const Vec ball = seen(side, _ball);
    // From 0 for a home at x = 40 to 1 at x = 3; 21.5 gives 0.5, the middle of the block.
    const double up = std::clamp((40 - player.home.x) / 37, 0.0, 1.0);
    const double narrow = 1 - ((attacking ? shape.uOffenseHCompactness : shape.uDefenseHCompactness) - 5) * 0.03;
    const double wings = std::abs(player.home.z) > 18 ? (attacking ? shape.uOffenseSideMind : shape.uDefenseSideMind) - 5 : 0;
    const double wide = attacking ? 1.15 : player.role == Role4::MF ? 0.55 : 0.78;    // midfielders close the middle
    Vec goal{back + depth * up + (attacking ? wings : 0),
             -player.home.z * wide * narrow + ball.z * (attacking ? 0.18 : 0.36 + wings * 0.02)};
    if (attacking) {
        // Only midfielders draw a number here. One draw more or less shifts all later ones, and
        // the same seed gives another match.
        const bool supports = player.role == Role4::MF && _random.Chance(0.3 * extra(who, EX_PARAM::SUPPORT_MIND));
        if (player.role == Role4::FW || supports) goal.x += _random.Between(0, 9);
        const bool isNear = goal.z * ball.z > 0;                               // on the side of the ball
        if (player.role == Role4::DF) {
            if (isNear && std::abs(player.home.z) > 18) goal.x += 12;
        } else if (ball.x > 0) {                                               // they come together before the goal
            const bool isWinger = std::abs(player.home.z) > 17;                // he stays out there as long as the ball is on his side
            goal.z *= !isNear ? 0.3 : isWinger ? 0.95 : 0.4;
            if (player.role == Role4::MF) goal.x += 18 * up;
        }
        // An average sense keeps him up to 2.2 m behind the line, twice that sense only 1.1 m. The
        // upper bound of 0.7 lets him stray offside at times.
        const double late = 2.2 / std::max(0.5, extra(who, EX_PARAM::OFFENSE_SENSE));
        const double onside = lastLine(1 - side) + _random.Between(-late, 0.7);
        // Level with the second to last defender or a metre behind the ball, whichever is further
        // forward, and never closer than 6 m to the goal line.
        goal.x = std::min({goal.x, std::max(onside, ball.x - 1), HALF_LENGTH - 6});
    } else if (ball.x < (player.role == Role4::DF ? 8 : -22) && player.role != Role4::FW) {    // close to an opponent, on the side of the goal
        double least = 14;
        // Distances are measured from the place in the formation, as goal itself changes during
        // the search.
        const Vec from = goal;
        each(1 - side, [&](Who, Player& other) {
            const Vec place = seen(side, other.pos);
            const double way = Length(place - from);
            // An opponent is marked only by the field player nearest to him, so two don't leave
            // their places for the same man.
            if (way < least && place.x < -10 && nearest(side, other.pos) == who) least = way, goal = place + Vec{-1.4, place.z > 0 ? -0.8 : 0.8};
        });
    }
    return goal;
}

void MatchAI::send(Who who, Vec goal, MoveStyle style) {
    Player& player = at(who);
    // seen() is its own inverse, so it also leads from the side's view back to the pitch.
    const Vec to = Inside(seen(who.side, goal));
    const double way = Length(to - player.pos);
    // Tiny corrections aren't worth an order, and a full frame needs its room for the ball. He
    // then keeps his old goal.
    if (way < 1.2 || _words.size() > 110) return;
    if (way > 7) style = player.role == Role4::GK ? MoveStyle::GK_DASH : MoveStyle::DASH;
    player.speed = speedOf(style) * (0.92 + 0.08 * std::min(1.5, strength(who, PARAM::SPEED, MatchupKind::DEF_TACKLE)));
    if (speedOf(style) > 7) player.speed *= 0.94 + 0.06 * extra(who, EX_PARAM::DASH_SPEED);
    if (isHit(who, to, player.speed)) return;
    setStyle(who, style);
    run(who, to, std::clamp(timeTo(who, to, player.speed), 0.1, 9.0));
}

// By the ball on its way, if he runs there now.
bool MatchAI::isHit(Who who, Vec goal, double speed) const {
    constexpr double BODY = 0.8;
    if (!_flight.flying || who == _next || who == _last) return false;
    const Vec from = at(who).pos, way = goal - from;
    const double length = std::max(Length(way), 1e-6);
    // The first frames and the last ones are left out, as the ball is then still with the kicker
    // or already with its receiver.
    for (int frame = std::max(_frame, _flight.start + 4); frame < _flight.end - 2; frame++)
        if (_flight.HeightAt(frame) < HEAD && Length(from + way * std::min(1.0, speed * (frame - _frame) / 30 / length) - _flight.At(frame)) < BODY) return true;
    return false;
}

// Who would run into the ball lets it pass.
void MatchAI::makeWay() {
    each([&](Who who, Player& player) {
        if (player.role == Role4::GK || player.style == MoveStyle::DF_WALL_IDLE || player.busyUntil > _frame || !isHit(who, player.goal, player.speed)) return;
        player.nextGoal = _frame + 8;
        // Asked with speed 0, isHit() tells whether he is also in the way standing still; if not,
        // stopping is enough.
        if (!isHit(who, player.pos, 0)) return halt(who, 0);
        const Vec way = _flight.to - _flight.from, gap = player.pos - _flight.from;
        // The sign of the cross product tells on which side of the path he is, and he steps
        // further to that side. For a path of (10, 0) and a gap of (5, 0.3) it is 3, so he moves
        // 1.4 m towards positive z.
        const double side = way.x * gap.z - way.z * gap.x > 0 ? 1.4 : -1.4, length = std::max(Length(way), 1e-6);
        player.speed = speedOf(MoveStyle::RUN);
        player.velocity = Vec{-way.z, way.x} * (player.speed * (side > 0 ? 1 : -1) / length);     // one step is quick
        run(who, Inside(player.pos + Vec{-way.z, way.x} * (side / length)), 0.3);
    });
}

void MatchAI::run(Who who, Vec goal, double seconds, bool dribbles) {
    Player& player = at(who);
    player.goal = goal;
    if (player.looks) say(Opcode::LOOKAT_UNLOCK, who);
    player.looks = false;
    // moving holds what has been announced: a run under way is updated, not started again. Places
    // go out in centimetres, times in milliseconds.
    say(dribbles ? player.moving ? Opcode::BP_DRIBBLE_UPDATE : Opcode::BP_DRIBBLE_START
                 : player.moving ? Opcode::MOVE_UPDATE : Opcode::MOVE_START,
        who, {Cm(goal.x), Cm(goal.z), int(seconds * 1000)});
    player.moving = true;
}

void MatchAI::setStyle(Who who, MoveStyle style) {
    if (at(who).style != style) say(Opcode::MOVE_STYLE, who, {int(style)});
    at(who).style = style;
}

void MatchAI::lookAt(Who who, Vec place) {
    if (_words.size() > 120) return;
    say(Opcode::LOOKAT_LOCK, who, {Cm(place.x), Cm(place.z)});
    at(who).looks = true;
}

// He can't run for a while.
void MatchAI::halt(Who who, int frames) {
    Player& player = at(who);
    if (player.moving) say(Opcode::MOVE_STOP, who, {Cm(_ball.x), Cm(_ball.z), 0});
    // Must be read before moving is cleared: the stop order names the ball's place, and the next
    // run has to release that look.
    player.looks |= player.moving;
    player.moving = false;
    // With the goal where he stands, move() finds no way left and clears his velocity.
    player.goal = player.pos;
    player.busyUntil = _frame + frames;
}

// A new action ends the one before.
void MatchAI::begin(Who who, PlayerAction action, int frames) {
    say(Opcode::ACTION_BEGIN, who, {int(action)});
    // 0 means that endActions() writes no end for this action.
    at(who).actionEnds = frames ? _frame + frames : 0;
}

void MatchAI::endActions() {
    // The exchange empties _slider, so the hit is told once.
    if (_slider) say(Opcode::ANIM_HIT, std::exchange(_slider, {}), {0, Cm(_slidAt.x), Cm(GROUND), Cm(_slidAt.z), 0});       // once the action has begun
    each([&](Who who, Player& player) {
        if (!player.actionEnds || _frame < player.actionEnds) return;
        player.actionEnds = 0;
        say(Opcode::ACTION_END, who);
    });
}

double MatchAI::timeTo(Who who, Vec goal, double speed) const {
    const Player& player = at(who);
    const Vec way = goal - player.pos;
    const double length = Length(way);
    if (length < 1e-6) return 0;
    // What he lacks of full speed in the direction of the goal; running away from it makes this
    // greater than the speed itself.
    const double missing = speed - (way.x * player.velocity.x + way.z * player.velocity.z) / length;
    // Gaining the missing speed costs its square / (2 * AGILITY) in metres. From a stand at 7.19,
    // 10 m count as 12.87 and take 1.79 s. The cap is for short ways: 1 m counts as 2.3 at most.
    return (length + std::min(missing * missing / (2 * AGILITY), 1.3 * length)) / speed;
}

// Nobody starts or turns at once, but who is due at the ball will be there.
void MatchAI::move() {
    each([&](Who who, Player& player) {
        const Vec way = player.goal - player.pos;
        const double length = Length(way);
        if (length < 1e-6 || (player.busyUntil > _frame && player.role != Role4::GK)) {
            player.velocity = {};
            return;
        }
        const Vec wanted = way * (player.speed / length), change = wanted - player.velocity;
        const double much = Length(change), most = AGILITY / 30;
        // The limit is 0.3 m/s a frame, so a dash from a stand needs 24 frames. It is lifted in
        // the last metre, where he would otherwise circle round his goal.
        const bool isFree = who != _next && player.role != Role4::GK && much > most && length > 1;
        player.velocity = isFree ? player.velocity + change * (most / much) : wanted;
        const double step = Length(player.velocity) / 30;
        player.direction = std::atan2(player.velocity.z, player.velocity.x);
        if (length > step) player.pos = player.pos + player.velocity * (1 / 30.0);
        else {
            player.pos = player.goal;
            // If there is no room for the word, moving stays set, and his next run goes out as an
            // update.
            if (player.moving && who != _owner && _words.size() < 140) {
                say(Opcode::MOVE_END, who);
                player.moving = false;
            }
        }
        stats(who).uRunningDist += std::uint32_t(std::min(length, step) * 100);
        if (who == _owner) player.dribbled += std::min(length, step);
        const double lungs = player.param[std::size_t(PARAM::STAMINA)] / _mean[std::size_t(PARAM::STAMINA)] * player.lungs / 100;
        // With average lungs a metre costs 0.08 points, with twice as good ones 0.053. It never
        // falls below 20.
        if (_inPlay) player.stamina = std::max(20.0, player.stamina - step * 0.08 / (0.5 + 0.5 * lungs));
    });
    if (_owner && !_inHands) _ballHeight = std::max(GROUND, _ballHeight - 0.1);
    // While a kick is pending the ball stays where it is.
    if (!_owner || _kickAt >= 0) return;
    // The ball comes to the feet, and doesn't jump there.
    const Vec feet = at(_owner).pos + Vec{0.5 * way(_owner.side), 0}, gap = feet - _ball;
    // The ball may go 12 cm a frame further than its owner at his set speed, so it catches up with
    // him.
    const double length = Length(gap), step = at(_owner).speed / 30 + 0.12;
    _ball = length > step ? _ball + gap * (step / length) : feet;
}

}    // namespace matchai
