// How each scene begins: everybody is placed, gets ready, and somebody plays the ball.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

namespace {

// placeAll and makeReady count with it too, so first runs and first looks shift along when it
// changes.
constexpr int SET_UP = 3;                          // frames from the beginning of a scene until play goes on
constexpr double SHOT_FROM = 27, WALL_UNTIL = 34;   // metres from the goal: free kicks that are shots, and those against which a wall stands

}    // namespace

// Needs _setPlay, _spot and the side in _taker beforehand. It leaves the scene in SETUP with
// everybody placed; makeReady fills the frames until _goesOnAt, and restart plays the ball.
void MatchAI::setScene() {
    change(0);
    change(1);
    each([&](Who who, Player&) { refresh(who); });
    // Both are set alike so that Info reports no speed after the jump to the new spot. placeAll
    // reads _ball, so this has to come first.
    _ball = _lastBall = _spot;
    _ballHeight = 0;                               // it's placed, and playback lays it onto the grass
    _flight = {};
    _owner = _next = _assist = {};
    _kickAt = -1;
    _inHands = false;
    // Comes before the taker is chosen, because nearest() goes by where the players stand now.
    placeAll(_setPlay == SETPLAY::KICKOFF);

    // The side is taken from _taker even if it names no player yet; the steps below then find one
    // of that side.
    const int side = _taker.side;
    if (_setPlay == SETPLAY::GK) _taker = keeper(side);
    // A direct free kick asks for the specialist only beyond x = 10 in the taker's view, where x
    // grows towards the goal he attacks. 0 matches nobody and leaves the choice to nearest().
    const std::uint32_t duty = _setPlay == SETPLAY::CK          ? DravoInterface::CardPlayer::CORNER_KICKS
                               : _setPlay == SETPLAY::PK        ? DravoInterface::CardPlayer::PENALTIES
                               : _setPlay == SETPLAY::FK_DIRECT && seen(side, _spot).x > 10 ? DravoInterface::CardPlayer::FREE_KICKS
                                                                : 0;
    // A taker already chosen keeps the ball. If several have the duty, the last one visited gets
    // it.
    if (!_taker) each(side, [&](Who who, Player& player) {
        if (player.card->uTeamRole & duty && player.role != Role4::GK) _taker = who;
    });
    // Also replaces a chosen taker who isn't on the pitch. The keeper is the last resort if nobody
    // is found.
    if (!_taker || !at(_taker).on) _taker = nearest(side, _spot);
    if (!_taker) _taker = keeper(side);

    say(Opcode::SCENE_START, _taker, {int(_setPlay)});
    each([&](Who who, Player& player) { if (player.role == Role4::GK) setStyle(who, MoveStyle::GK_IDLE); });
    if (_setPlay == SETPLAY::THROWIN) setStyle(_taker, MoveStyle::THROWIN_IDLE);
    if (_setPlay == SETPLAY::PK || _setPlay == SETPLAY::PK_MATCH) {            // a penalty taker waits in his own way, but has to be told
        at(_taker).style = MoveStyle::ACTIONMOVE;
        say(Opcode::MOVE_STYLE, _taker, {int(MoveStyle::ACTIONMOVE)});
    }
    // Needs the final taker, since the places, the looks and the side in attack all follow from
    // him.
    placeForSetPlay(_taker);
    _phase = Phase::SETUP;
    _goesOnAt = _frame + SET_UP;
}

// Everybody stands where his formation wants him, moved with the ball.
void MatchAI::placeAll(bool kickOff) {
    // Places are worked out in each team's own view and turned into pitch coordinates by seen(),
    // which serves for both directions.
    each([&](Who who, Player& player) {
        Vec place{-player.home.x, -player.home.z};
        // At a kick-off all stay in their own half, at least 0.6 behind the line.
        if (kickOff) place.x = std::min(place.x, -0.6);
        else if (player.role != Role4::GK) {
            const Vec ball = seen(who.side, _ball);
            // With the ball at x = 15, a man of place -20 moves to -20 + 40 * 0.55 + 8 = 10. The
            // clamp keeps the lines off both ends of the pitch.
            place.x = std::clamp(place.x + (ball.x + 25) * 0.55 + 8, -48.0, 48.0);
            place.z = place.z * 0.85 + ball.z * 0.25;
        }
        player.pos = player.goal = Inside(seen(who.side, place));
        player.speed = 0;
        player.velocity = {};
        player.moving = false;
        player.busyUntil = player.actionEnds = 0;
        // Spreads the first new goals over twelve frames, from 4 to 15 after now, so that not all
        // turn at once. Number 3 of side 1 gets 14 % 12 = 2 and so waits 6 frames.
        player.nextGoal = _frame + SET_UP + 1 + (who.no + who.side * 11) % 12;
        player.wasOn = true;
    });
}

// Corrects what placeAll has done, step by step; later steps overrule earlier ones, so their order
// matters. Places of both teams are given in the view of the taker's side, whose target goal is at
// +HALF_LENGTH.
void MatchAI::placeForSetPlay(Who taker) {
    const int side = taker.side;
    const Vec spot = seen(side, _spot);
    const bool penalty = _setPlay == SETPLAY::PK || _setPlay == SETPLAY::PK_MATCH;
    const bool crowded = (_setPlay == SETPLAY::CK || _setPlay == SETPLAY::FK_DIRECT) && spot.x > 20;
    if (_setPlay == SETPLAY::PK_MATCH) {                                       // all others wait at the half-way line
        std::array<int, 2> waiting{};
        // Each team has its own counter and makes a row at z = -9, -7.3, -5.6 and so on. The taker
        // and the other keeper are put into the row too and fetched out of it below.
        each([&](Who who, Player& player) { player.pos = seen(side, {who.side ? 2.0 : -2.0, -9 + 1.7 * waiting[std::size_t(who.side)]++}); });
    } else if (penalty) {
        // Everybody but the keepers leaves the strip of 18 before the goal line; who stands
        // further back stays there.
        each([&](Who, Player& player) {
            if (player.role == Role4::GK) return;
            const Vec place = seen(side, player.pos);
            player.pos = seen(side, {std::min(place.x, HALF_LENGTH - 18), place.z});
        });
    } else if (crowded) {                                                      // a crowd before the goal
        std::vector<std::pair<double, int>> order;                             // who is good in the air comes first, full-backs stay behind
        each(side, [&](Who who, Player& player) {
            const bool isWide = std::abs(player.home.z) > 18;
            if (who != taker && player.role != Role4::GK)
                order.push_back({player.role == Role4::FW ? 0 : player.role == Role4::MF ? 2 : isWide ? 3 : 1, who.no});
        });
        // Sorts by rank first, then by number: forwards 0, central defenders 1, midfielders 2,
        // wide defenders 3.
        std::sort(order.begin(), order.end());
        // The first six stand in three depths, 5.5, 7.2 and 8.9 from the goal line, and 2.6 apart
        // across. The seventh waits 21 out for a loose ball, and the rest guard near the half-way
        // line at z = 8 and -8.
        for (int i = 0; i < int(order.size()); i++)
            at({side, order[std::size_t(i)].second}).pos =
                seen(side, i < 6 ? Vec{HALF_LENGTH - 5.5 - 1.7 * (i % 3), -6.0 + 2.6 * i} : i == 6 ? Vec{HALF_LENGTH - 21, 4} : Vec{4, 8.0 * (i % 2 ? 1 : -1)});
        int defenders = 0;
        each(1 - side, [&](Who, Player& player) {
            // Eight defenders at most come back, from z = -7 to 7, a little nearer to the goal
            // than the attackers. Others keep their place from placeAll.
            if (player.role == Role4::GK || defenders > 7) return;
            player.pos = seen(side, {HALF_LENGTH - 4 - 1.9 * (defenders % 3), -7.0 + 2.0 * defenders});
            defenders++;
        });
    }
    // The keeper goes to his line only if the ball is in his half; for a penalty he stands almost
    // on it.
    if (const Who other = keeper(1 - side); other && _setPlay != SETPLAY::KICKOFF && spot.x > 0)
        at(other).pos = seen(side, {HALF_LENGTH - (penalty ? 0.2 : 1.5), 0});

    each(1 - side, [&](Who, Player& player) {                                  // opponents keep away
        // Who is too near is pushed straight away from the ball: at 4.6 the gap is doubled to 9.2.
        // Right on the spot there is no direction to push, so he goes towards his own goal.
        const Vec gap = player.pos - _spot;
        const double length = Length(gap);
        if (length < 9.2) player.pos = Inside(_spot + (length > 0.1 ? gap * (9.2 / length) : Vec{9.2 * way(side), 0}));
    });
    if (_setPlay == SETPLAY::GK) each(1 - side, [&](Who, Player& player) {     // and leave the defenders some room
        const Vec place = seen(side, player.pos);
        player.pos = seen(side, {std::max(place.x, AREA + 11 - HALF_LENGTH), place.z});
    });
    // Follows the step that keeps opponents away, and stands at the same 9.2, so the wall holds
    // its distance without being moved again.
    if (const Vec goal = seen(side, {HALF_LENGTH, 0}), line = goal - _spot; _setPlay == SETPLAY::FK_DIRECT && Length(line) < WALL_UNTIL) {
        const Vec ahead = line * (1 / Length(line)), across{-ahead.z, ahead.x};
        // The same limit decides in restart whether the kick is a shot, so the fourth man comes
        // exactly then.
        const int most = Length(line) < SHOT_FROM ? 4 : 3;
        int number = 0;
        each(1 - side, [&](Who who, Player& player) {
            // Only midfielders and forwards make the wall, so the defenders keep their men.
            if (player.role == Role4::GK || player.role == Role4::DF || number == most) return;
            // Centred on the line to the goal: four men stand at -0.9, -0.3, 0.3 and 0.9 across
            // it.
            player.pos = _spot + ahead * 9.2 + across * (0.6 * number++ - 0.3 * (most - 1));
            setStyle(who, MoveStyle::DF_WALL_IDLE);
        });
    }
    // Opponents must have their final places by now, as lastLine() depends on them. Level with the
    // ball is allowed too: a line at 30 and the ball at 10 give 29.7, but the ball at 35 gives 35.
    const double onside = std::max(lastLine(1 - side) - 0.3, spot.x);
    each(side, [&](Who, Player& player) {
        if (const Vec place = seen(side, player.pos); place.x > onside && _setPlay != SETPLAY::PK_MATCH) player.pos = seen(side, {onside, place.z});
    });
    // Half a metre behind the ball, set after the onside step so that nothing shifts him any more.
    // The next step measures from here.
    at(taker).pos = _spot - Vec{0.5 * way(side), 0};
    if (int near = 0; _setPlay != SETPLAY::KICKOFF && _setPlay != SETPLAY::PK_MATCH)
        each(side, [&](Who who, Player& player) {                              // his mates stand beside him
            constexpr double BODY = 0.9, ROOM = 1.6;
            if (who == taker || Length(player.pos - at(taker).pos) > BODY) return;
            // Towards the middle of the pitch, so nobody is pushed over a near touchline. Each
            // further mate goes another 1.6 aside.
            const double aside = _spot.z > 0 ? -ROOM : ROOM;
            player.pos = Inside(at(taker).pos + Vec{-ROOM * way(side), aside * ++near});
        });
    const Vec mates = seen(side, {std::min(spot.x + 12, HALF_LENGTH - 8), 0});    // where the ball will go, more or less
    // Last of all, because goal must equal the final place; the one from placeAll would make a
    // moved player run back.
    each([&](Who who, Player& player) {
        player.goal = player.pos;
        const Vec looks = (who == taker ? mates : _spot) - player.pos;
        player.direction = std::atan2(looks.z, looks.x);
    });
}

// All look at the ball, and tell how much strength they have left.
void MatchAI::makeReady() {
    // With a scene set at frame 100 play goes on at 103, so this is frame 101. Later frames tell
    // the strength instead, except in a shootout.
    const bool isFirst = _frame == _goesOnAt - SET_UP + 1;
    each([&](Who who, Player& player) {
        // The taker is left out: placeForSetPlay has turned him towards his mates, not the ball.
        if (isFirst && who != _taker) lookAt(who, _ball);
        else if (!isFirst && !_shootout) say(Opcode::HP, who, {int(player.stamina)});
    });
}

// Ends the setup: the taker becomes owner and last player on the ball, then exactly one pass or
// shot begins, chosen by _setPlay. Needs the taker from setScene.
void MatchAI::restart() {
    const Who who = _owner = _last = _taker;
    const int side = who.side;
    _phase = Phase::PLAY;
    _ballHeight = GROUND;
    _pressedUntil = _frame;
    _decideAt = 0;
    const Vec spot = seen(side, _ball);
    // The point is only a wish: the ball goes to where the mate nearest to it stands, the taker
    // himself excluded. The time is distance by speed, but at least 0.35: 24 at speed 12 takes 2,
    // while 3 would take 0.25 and gets 0.35.
    const auto pass = [&](Vec near, PlayerAction action, double height, double speed) {
        Who mate = nearest(side, near, who.no);
        if (!mate) mate = keeper(side);
        const Vec to = at(mate).pos;
        begin({action, height > 1 ? Opcode::BALLKICK_FLY : Opcode::BALLKICK_GROUNDER, to, height,
               std::max(0.35, Length(to - _ball) / speed), End::PASS, mate, mate.no});
    };
    // Drawn before the switch, so each restart uses up this random number, needed or not.
    const double along = _random.Between(-8, 8);
    switch (_setPlay) {
        case SETPLAY::KICKOFF: return pass(seen(side, {-9, 4}), PlayerAction::RESTART_KICKOFF, 0, 12);
        case SETPLAY::THROWIN: {
            const bool isFar = _random.Chance(0.25);
            // seen() only turns signs here, so it serves for an offset as well as for a place:
            // forward, and 5 in from the touchline.
            return pass(_ball + seen(side, {isFar ? 14.0 : 5.0, spot.z > 0 ? -5.0 : 5.0}),
                        isFar ? PlayerAction::RESTART_THROWIN_MID : PlayerAction::RESTART_THROWIN_NEAR, 1.2, 11);
        }
        case SETPLAY::GK: {
            double room = 10;                      // a short one goes to the freest defender
            Vec free = seen(side, {5, along * 2});
            bool isFar = true;
            // In 55 of 100 cases it looks for a mate deeper than x = -20 with more than 10 to the
            // next opponent. room grows with each find, so the freest one remains; if there is
            // none, the long ball prepared above is played.
            if (_random.Chance(0.55)) each(side, [&](Who mate, Player& player) {
                const Who other = nearest(1 - side, player.pos);
                const double gap = other ? Length(at(other).pos - player.pos) : 50;
                if (mate != who && seen(side, player.pos).x < -20 && gap > room) room = gap, free = player.pos, isFar = false;
            });
            return pass(free, PlayerAction::RESTART_GOALKICK, isFar ? 7 : 0, 19);
        }
        case SETPLAY::CK:
            COUNT(who, uCK);
            COUNT(who, uCross);
            earn(who, 20, EP_KIND::CK);
            return pass(seen(side, {HALF_LENGTH - 7, along / 2}), PlayerAction::RESTART_CORNERKICK, 4.5, 19);
        case SETPLAY::PK: COUNT(who, uPK); return shoot(0.78);
        case SETPLAY::PK_MATCH: return shoot(0.74);
        default:
            COUNT(who, uFK);
            // The cases from here on go from near to far: a shot within 27 of the goal, then a
            // high ball before it, and the short pass only if neither end is close.
            if (_setPlay == SETPLAY::FK_DIRECT && Length(Vec{HALF_LENGTH, 0} - spot) < SHOT_FROM) return shoot(0.12);
            if (_setPlay == SETPLAY::FK_INDIRECT) earn(who, 20, EP_KIND::INDIRECT_FK);
            if (spot.x > 20) return pass(seen(side, {HALF_LENGTH - 8, along}), PlayerAction::RESTART_FREEKICK, 4, 16);
            if (spot.x < AREA + 11 - HALF_LENGTH) return pass(seen(side, {5, along * 2}), PlayerAction::RESTART_FREEKICK, 7, 19);    // away from his own goal
            return pass(_ball + seen(side, {14, along}), PlayerAction::RESTART_FREEKICK, 0, 14);
    }
}

}    // namespace matchai
