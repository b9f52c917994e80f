// What the player with the ball does with it.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

namespace {

// That a shot from so far is a goal, if nobody stands in its way but an average keeper.
double chanceFrom(double distance) { return 1.95 * std::exp(-distance / 8.5); }

}    // namespace

// Runs one frame. A pending kick comes first, then a ball in flight, then the owner's play, so
// only one of these moves on per call. The clock and possession stand still while the ball is out
// of play and during a shootout.
void MatchAI::play() {
    if (_inPlay && !_shootout) {
        _clock++;
        if (const Who who = _owner ? _owner : _last) _possession[std::size_t(who.side)]++;    // also of a pass on its way
    }
    endActions();
    // A negative _kickAt means no kick is pending. Until its frame comes, nobody challenges and
    // nothing new is decided.
    if (_kickAt >= 0) {
        if (_frame >= _kickAt) contact();
    } else if (_flight.flying) {
        fly();
    } else if (_owner) {
        challenge();
        // Owner and kick are tested again after challenge(), because decide() uses _owner without
        // a check of its own.
        if (_phase == Phase::PLAY && _owner && _kickAt < 0 && _frame >= _decideAt) decide();
    }
    if (_phase != Phase::PLAY || _shootout) return;

    // The crowd is loud while a goal is near for who attacks it. Commentators fill a long silence.
    const double ahead = seen((_owner ? _owner : _last).side, _ball).x;
    // Two thresholds keep the noise from flickering: it starts beyond 34 and stops at 28, so at 31
    // it stays as it was. A ball out of play ends it too.
    if (const bool isLoud = _inPlay && ahead > (_isLoud ? 28 : 34); isLoud != _isLoud) cheer(Cheer::EXCITED, _isLoud = isLoud);
    if (_inPlay && _owner && !_isLoud && isQuietFor(10)) commentFor(_owner.side, Voice::BUILD_UP, _owner);
    // The half is over when nothing is about to happen, and at the latest a little later. So is a match that has reached its goal.
    if (!_added && _clock > _halfFrames * 0.95) _added = int(_random.Between(0.005, 0.05) * _halfFrames);
    // Negative until the added time is used up. With a half of 5000 frames and 100 added, it
    // reaches 0 at clock 5100.
    const int late = _clock - _halfFrames - _added;
    const bool quiet = _owner && _kickAt < 0 && seen(_owner.side, _ball).x < 15;
    const bool isShot = _kick.receiver < 0 && (_flight.flying || _kickAt >= 0);        // nobody whistles before its end
    // From late 0 a quiet moment is enough; from 240, eight seconds on, any moment will do except
    // during a shot.
    if (_inPlay && !isShot && ((quiet && (_mustEnd || late >= 0)) || late >= 240)) return endHalf(_owner ? _owner : _last);
    giveGoals();
}

void MatchAI::fly() {
    // Even a flight of no length lasts one frame. The ball is put exactly on its target and flying
    // is cleared before arrive(), so that arrive() starts from a settled state.
    if (_frame >= std::max(_flight.end, _flight.start + 1)) {
        _flight.flying = false;
        _ball = _flight.to;
        _ballHeight = _flight.toHeight;
        return arrive();
    }
    _ball = _flight.At(_frame);
    _ballHeight = _flight.HeightAt(_frame);
}

// On the ground it grows slower.
Vec MatchAI::Flight::At(int frame) const {
    const double part = this->part(frame);
    // The ball rolls fast at first and slows down: halfway in time it has covered 0.5 * 1.15 =
    // 57.5% of the way, and at part 1 exactly all of it.
    return from + (to - from) * (rolls ? part * (1.3 - 0.3 * part) : part);
}

double MatchAI::Flight::HeightAt(int frame) const {
    const double part = this->part(frame), seconds = (end - start) / 30.0, fall = seconds * seconds * 9.8 / 2;
    // A straight line between both heights plus a parabola that is zero at either end. A flight of
    // 60 frames has a fall of 19.6 and rises 4.9 above that line at its middle.
    return fromHeight + (toHeight - fromHeight) * part + (rolls ? 0 : fall * part * (1 - part));
}

// Who has the ball looks at what he can do and takes what promises most.
void MatchAI::decide() {
    // The choices are tried in a fixed order, and the first one taken ends the method: shot,
    // cross, clearance, carrying on, pass.
    const Who who = _owner;
    const bool isKeeper = at(who).role == Role4::GK;
    const Vec ball = seen(who.side, _ball);
    const double goal = Length(Vec{HALF_LENGTH, 0} - ball);
    const Who opponent = nearest(1 - who.side, _ball);
    const double press = opponent ? Length(at(opponent).pos - _ball) : 20;

    const double range = 30 * (0.7 + 0.3 * extra(who, EX_PARAM::SHOOT_RANGE));
    if (!isKeeper && goal < range) {
        // 1 straight in front of goal and smaller towards the goal line: 10 ahead and 10 aside
        // gives 0.71. The lower bound of 1 on the distance avoids a division by zero.
        const double angle = std::max(0.15, (HALF_LENGTH - ball.x) / std::max(1.0, goal));
        const auto mind = goal < 11 ? EX_PARAM::SHORT_SHOOT_MIND : goal < 20 ? EX_PARAM::MIDDLE_SHOOT_MIND : EX_PARAM::LONG_SHOOT_MIND;
        // With a range of 30, the first factor is 0.55 from 28 metres and capped at 0.97 from 20.
        // An opponent within 2 metres halves the result; from 4 metres on he doesn't matter.
        const double readiness = std::clamp((range + 4 - goal) / 11, 0.03, 0.97) * (extra(who, EX_PARAM::SHOOT_MIND) + extra(who, mind)) / 2 *
                                 angle * std::clamp(press / 4, 0.5, 1.0) * (1 + plan(who.side, ACTIVE) * 0.04);
        const int lesson = this->lesson(who);
        // A negative lesson means there is none, so it has to be tested before it is used as an
        // index.
        const bool mustShoot = lesson >= 0 && at(who).card->aSpSkill[std::size_t(lesson)].eGroup == CSDEF::SPSKILL::GROUP::SHOOT;
        if (mustShoot || _random.Chance(readiness)) return shoot(chanceFrom(goal) * angle);
    }
    // cross() may decline, and then the choice goes on below.
    if (ball.x > HALF_LENGTH - 28 && std::abs(ball.z) > 15 && cross()) return;

    const Pass pass = bestPass(who);
    if (!isKeeper && ball.x < -30 && press < 4 && _random.Chance(0.45)) return clear();
    // What keeping the ball is worth, on the same scale as Pass::worth. With nobody within 6
    // metres it starts at 1.05 and is down to 0.75 after 10 frames, so even a free player passes
    // in time. The keeper's -5 makes him carry hardly ever unless there is no pass at all.
    const double open = isKeeper ? -5 : (press > 6 ? 1.05 : press > 3 ? 0.6 : 0.15) - 0.03 * (_frame - _heldSince);
    if (!pass.to || open + 0.25 * (extra(who, EX_PARAM::DRIBBLE_MIND) - 1) - (_frame - _pressedUntil > 60 ? 0.5 : 0) > pass.worth)
        return carry();

    Kick kick = passTo(pass);
    if (isKeeper && _inHands) kick.action = Length(pass.spot - _ball) > 25 ? PlayerAction::GK_PUNTKICK : PlayerAction::GK_THROW;
    if (!isKeeper && std::abs(pass.spot.z) > 13 && _random.Chance(0.12)) {             // too far
        kick.end = End::OUT;
        kick.to.z = pass.spot.z > 0 ? HALF_WIDTH + 0.6 : -HALF_WIDTH - 0.6;
        // Moving the target lengthens the way, so the time grows with it to keep the ball at 20
        // metres a second or less.
        kick.seconds = std::max(kick.seconds, Length(kick.to - _ball) / 20);
        _outCause = OutOfPlay::TOUCHLINE_OUT;
    }
    begin(kick);
}

// Gives each field player of the side a worth and keeps the highest. If none qualifies, the result
// has no receiver, so callers must test pass.to. The random part means a second call can choose
// differently.
MatchAI::Pass MatchAI::bestPass(Who who) {
    const int side = who.side;
    const Vec ball = seen(side, _ball);
    const double line = lastLine(1 - side), farthest = 48 * (0.8 + 0.2 * extra(who, EX_PARAM::FEED_RANGE));
    const double highFrom = 27 * (0.8 + 0.2 * extra(who, EX_PARAM::PASS_RANGE));
    Pass best;
    each(side, [&](Who mate, Player& player) {
        if (mate == who || player.role == Role4::GK) return;
        const Vec place = seen(side, player.pos);
        const bool runs = place.x > ball.x + 4 && place.x < HALF_LENGTH - 6 && player.speed > 4;
        // seen() serves in both directions here: place is in the side's own view, and a second
        // seen() turns it back to the pitch, where _ball is.
        const Vec goal = seen(side, place + Vec{runs ? 5.0 : 1.0, 0}), way = goal - _ball;
        const double length = Length(way);
        // The lower limit also keeps the divisions by length below away from zero.
        if (length < 4 || length > farthest) return;
        double risk = 0, room = 9;
        each(1 - side, [&](Who, Player& other) {
            const Vec to = other.pos - _ball;
            const double part = std::clamp((to.x * way.x + to.z * way.z) / (length * length), 0.0, 1.0);
            // The opponent's distance from the nearest point of the pass, less what he can run
            // while the ball gets there. Halfway along a pass of 17 metres and 3 metres aside he
            // has a gap of 3 - 2 = 1, which adds 0.3 to the risk.
            const double gap = Length(_ball + way * part - other.pos) - 4 * part * length / 17;
            if (part > 0.1 && gap < 2.2) risk += (2.2 - gap) * 0.25;
            room = std::min(room, Length(other.pos - goal));
        });
        const auto isInWay = [&](double from, double until) {                  // somebody, so many metres from here
            bool isThere = false;
            each([&](Who other, Player& body) {
                const Vec to = body.pos - _ball;
                const double far = (to.x * way.x + to.z * way.z) / length, aside = std::abs(to.x * way.z - to.z * way.x) / length;
                isThere |= other != who && other != mate && far > from && far < until && aside < 1;
            });
            return isThere;
        };
        if (isInWay(0.3, length - 1)) risk += 1;
        // A body in the way adds 1, which alone isn't enough to lift the ball; an opponent close
        // to the line usually adds the rest.
        const bool high = length > highFrom || risk > 1.1;
        if (high && (isInWay(0.3, 5) || isInWay(length - 4, length - 1))) return;          // it isn't high there yet, or no longer
        // 10 metres forward to a mate with 5 metres of room, over a length of 15 and with a plan
        // of 0, is worth 0.75 + 0.8 = 1.55.
        double worth = std::min(seen(side, goal).x - ball.x, 14.0) * (0.075 + plan(side, ACTIVE) * 0.002) + std::min(room, 5.0) * 0.16 -
                       std::abs(length - 15) * 0.012;
        worth -= high ? 0.9 + length * 0.008 : std::min(risk, 2.5);
        worth += 0.5 * (std::min(1.0, std::abs(place.z) / 20) - 0.5);                     // there is more room at the sides
        worth += 0.2 * (extra(who, high ? EX_PARAM::FEED_MIND : EX_PARAM::PASS_MIND) - 1);
        worth += _random.Between(-0.35, 0.35) + (place.x > HALF_LENGTH - 20 ? 0.25 : 0);
        // Measured where the mate stands now, not where the ball will meet him. Being offside only
        // lowers the worth, and it also rules out the 4 for a lesson, which would outweigh nearly
        // everything else.
        if (place.x > line + 0.2) worth -= 0.4 * extra(who, EX_PARAM::FIELD_OF_VIEW);     // offside, if he sees it
        else if (lesson(mate) >= 0) worth += 4;
        if (worth > best.worth) best = {mate, goal, high, worth};
    });
    return best;
}

MatchAI::Kick MatchAI::passTo(const Pass& pass) {
    const double length = Length(pass.spot - _ball);
    // Only describes the kick, so callers can still change it before begin(). A low pass of 24
    // metres takes 1.5 seconds; very short ones take at least 0.35.
    return {pass.high ? PlayerAction::LONGPASS : length > 18 ? PlayerAction::THROUGHPASS : PlayerAction::SHORTPASS,
            pass.high ? Opcode::BALLKICK_FLY : Opcode::BALLKICK_GROUNDER, pass.spot, pass.high ? 2 + length * 0.1 : 0,
            std::max(0.35, length / (pass.high ? 18 : 16)), End::PASS, pass.to, pass.to.no};
}

// Away with it.
void MatchAI::clear() {
    const Who who = _owner;
    const double far = _random.Between(25, 40), aside = _random.Between(-22, 22);
    Vec target = _ball + seen(who.side, {far, aside});
    // A target within a metre of the touchline counts as out and is moved just beyond it.
    const bool out = std::abs(target.z) > HALF_WIDTH - 1;
    if (out) target.z = target.z > 0 ? HALF_WIDTH + 0.5 : -HALF_WIDTH - 0.5;
    _outCause = OutOfPlay::TOUCHLINE_OUT;
    const Who mate = nearest(who.side, target, who.no);
    // Without a mate the number becomes 0, since play() takes a negative receiver for a shot.
    begin({PlayerAction::CLEAR, Opcode::BALLKICK_FLY, target, 6, 1.7, out ? End::OUT : End::LOOSE, mate, std::max(0, mate.no)});
}

bool MatchAI::cross() {
    const Who who = _owner;
    const int side = who.side;
    // Every refusal comes before the counting and begin(), so after false the caller can still
    // choose something else.
    if (!_random.Chance(0.85 * extra(who, EX_PARAM::CROSS_MIND))) return false;
    const double before = _random.Between(5, 11), aside = _random.Between(-8, 8);
    const Vec to = seen(side, {HALF_LENGTH - before, aside});
    const Who mate = nearest(side, to, who.no);
    if (!mate || Length(at(mate).pos - to) > 20) return false;
    COUNT(who, uCross);
    earn(who, 40, EP_KIND::CROSS);
    // 12% go too far at a range value of 1, and at most 24% because of the lower bound.
    if (_random.Chance(0.12 / std::max(0.5, extra(who, EX_PARAM::CROSS_RANGE)))) {
        _outCause = OutOfPlay::ENEMY_GOALLINE_OUT;
        // Lands a metre behind the goal line on the far side: from 20 metres aside it goes to 8
        // metres on the other.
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
    // Near goal he turns inside: from 20 ahead and 10 aside he heads for 29 and 6. The target
    // stays 5 metres short of the goal line.
    const Vec goal = seen(_owner.side, {std::min(ball.x + 9, HALF_LENGTH - 5), ball.z * (ball.x > 10 && std::abs(ball.z) < 15 ? 0.6 : 0.97)});
    player.speed = 6 * (0.9 + 0.1 * std::min(1.5, strength(_owner, PARAM::SPEED, MatchupKind::OFE_DRIBBLE))) *
                   (0.95 + 0.05 * extra(_owner, EX_PARAM::DRIBBLE_SPEED));
    run(_owner, goal, Length(goal - player.pos) / player.speed + 0.1, true);
    // play() doesn't let him decide again before this frame, about half a second to a second away.
    _decideAt = _frame + int(_random.Between(16, 30));
    COUNT(_owner, uDribble);
}

// Some balls aren't stopped first: there is a shot in them, or a mate is free.
bool MatchAI::playOn() {
    const Who who = _next;
    const Vec ball = seen(who.side, _ball);
    const double goal = Length(Vec{HALF_LENGTH, 0} - ball);
    if (at(who).role == Role4::GK || _setPlay == SETPLAY::THROWIN || lesson(who) >= 0) return false;
    const Who opponent = nearest(1 - who.side, _ball);
    const bool isPressed = opponent && Length(at(opponent).pos - _ball) < 3;
    // Under pressure within 18 metres of goal this is 0.3 * 1.6 = 0.48 at a mind of 1.
    if (!_random.Chance((goal < 18 ? 0.3 : 0.2) * (isPressed ? 1.6 : 1) * extra(who, EX_PARAM::DIRECTPLAY_MIND))) return false;

    const Touch touch = _flight.rolls ? Touch::GROUNDER : Touch::VOLLEY;
    if (const double angle = (HALF_LENGTH - ball.x) / std::max(1.0, goal); goal < 18 && angle > 0.4) {
        // He becomes the owner only once the shot or pass is certain, so false leaves the ball's
        // ownership as it was.
        own(who);
        shoot(chanceFrom(goal) * angle * 0.9 * extra(who, EX_PARAM::TECHNIQUE), touch);
        return true;
    }
    const Pass pass = bestPass(who);
    // Stricter than decide(): a first touch is played on only low and only if the pass is worth at
    // least 0.4.
    if (!pass.to || pass.worth < 0.4 || pass.high) return false;
    own(who);
    Kick kick = passTo(pass);
    kick.action = PlayerAction::DIRECT_PASS;
    kick.direct = touch;
    begin(kick);
    return true;
}

}    // namespace matchai
