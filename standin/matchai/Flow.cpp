#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

using CSDEF::MATCH::FORCE_RESTART, CSDEF::MATCH::HALF;

namespace {

// Frames between the end of a scene and the next one, and until play goes on in it.
constexpr int PAUSE = 3, SET_UP = 3;

}    // namespace

MatchAI::MatchAI(const DravoInterface::drvInitData& setup) : _setup(setup), _random(setup.match.uRandSeed) {
    _halfFrames = std::max(30, int(_setup.match.fHalfMatchTime * 60 * 30));
    double shots = 0, shooters = 0, saves = 0, reflexes = 0;
    for (int side = 0; side < 2; side++) {
        const auto& formation = _setup.aFormation[std::size_t(side)];
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
            const auto index = std::size_t(DravoInterface::PlayerIndex(side, no));
            Player& player = at({side, no});
            player.card = &_setup.aCardPlayer[index];
            player.role = player.card->eRole4;
            player.nextGoal = (side * 11 + no) % 15;
            auto& stats = _result.aPlayerStats[index];
            stats.nPlayInPlayerNo = stats.nPlayOutPlayerNo = -1;
            if (no >= DravoDef::PLAYER_MAX) continue;
            player.on = player.wasOn = true;
            player.place = formation.aeRole[std::size_t(no)];
            const int place = int(player.place);
            player.role = place <= 1 ? Role4::GK : place <= 4 ? Role4::DF : place <= 9 ? Role4::MF : Role4::FW;
            player.home = {formation.avPos[std::size_t(no)].x / 100.0, formation.avPos[std::size_t(no)].z / 100.0};
            const auto value = [&](PARAM param) {
                return double(player.card->auParam[std::size_t(param)]) + player.card->auAddParam[std::size_t(param)];
            };
            for (int i = 1; i < 7; i++) _mean[std::size_t(i)] += value(PARAM(i)) / 22;
            if (player.role == Role4::GK) saves += value(PARAM::DEFENSE) / 2, reflexes += extra({side, no}, EX_PARAM::GK_SENSE) / 2;
            if (player.role == Role4::FW || player.role == Role4::MF) shots += value(PARAM::OFFENSE), shooters++;
        }
        if (!keeper(side)) at({side, 0}).role = Role4::GK;
    }
    for (double& mean : _mean) mean = std::max(1.0, mean);
    _meanShot = std::max(0.1, shots / std::max(1.0, shooters) / _mean[1]);
    _meanKeeper = std::max(0.1, saves / _mean[4]);
    _meanReflex = std::max(0.1, reflexes);
    _kickOffSide = _random.Chance(0.5);
    _result.matchEndEvent.eConditions = _setup.match.matchEndEvent.eConditions;
    _result.matchEndEvent.nNorma = _setup.match.matchEndEvent.nNorma;
}

bool MatchAI::Run(const DravoInterface::drvData& control) {
    _words.clear();
    _lastBall = _ball;
    bool goesOn = true;
    switch (_phase) {
        case Phase::START:
            say(Opcode::MATCH_START);
            _phase = Phase::DEAD;
            _goesOnAt = _frame + PAUSE;
            _taker = {_kickOffSide, -1};
            placeAll(true);
            break;
        case Phase::DEAD:
            if (_frame >= _goesOnAt) setScene();
            break;
        case Phase::SETUP:
            if (_frame >= _goesOnAt) restart();
            break;
        case Phase::PLAY:
            if (int(control.eForceRestart) && _inPlay && !_shootout) force(control.eForceRestart);
            else play();
            break;
        case Phase::SHOOTOUT:
            if (_frame >= _goesOnAt) nextInShootout();
            break;
        case Phase::OVER:
            if (_frame < _goesOnAt) break;
            say(Opcode::MATCH_END);
            goesOn = false;
    }
    if (_phase == Phase::PLAY || _phase == Phase::SETUP) move();
    if (_inPlay && _frame % 15 == 0) {
        const auto mark = [&](int of, Vec place) {
            const int x = std::clamp(int((place.x / HALF_LENGTH + 1) / 2 * 19), 0, 18);
            const int z = std::clamp(int((place.z / HALF_WIDTH + 1) / 2 * 13), 0, 12);
            _heat[std::size_t(of)][std::size_t(x + z * 19)]++;
        };
        for (int side = 0; side < 2; side++) each(side, [&](Who who, Player& player) {
            mark(DravoInterface::PlayerIndex(side, who.no), player.pos);
            mark(HEAT_TEAM + side, player.pos);
        });
        mark(HEAT_BALL, _ball);
    }
    _words.push_back(std::uint16_t(Opcode::OPCODE_END));
    _frame++;
    return goesOn;
}

void MatchAI::say(Opcode opcode, Who who, std::initializer_list<int> operands) {
    _words.push_back(DravoAIQueue::drvAIQueue(opcode, DravoDef::Side(who.side), std::max(0, who.no)).value);
    for (const int operand : operands) _words.push_back(std::uint16_t(operand));
}

std::uint16_t MatchAI::minutes() const {
    const int seconds = std::min(int(std::int64_t(_clock) * 45 * 60 / _halfFrames), 59 * 60);
    return std::uint16_t(seconds / 60 | (seconds % 60) << 8);
}

// Everybody stands where his formation wants him, moved with the ball.
void MatchAI::placeAll(bool kickOff) {
    for (int side = 0; side < 2; side++) each(side, [&](Who who, Player& player) {
        Vec place{-player.home.x, -player.home.z};
        if (kickOff) place.x = std::min(place.x, -0.6);
        else if (player.role != Role4::GK) {
            const Vec ball = seen(side, _ball);
            place.x = std::clamp(place.x + (ball.x + 25) * 0.55 + 8, -48.0, 48.0);
            place.z = place.z * 0.85 + ball.z * 0.25;
        }
        player.pos = player.goal = Inside(seen(side, place));
        player.speed = 0;
        player.style = -1;
        player.moving = false;
        player.busyUntil = 0;
        player.nextGoal = _frame + SET_UP + 1 + (who.no + side * 11) % 12;
        player.wasOn = true;
    });
}

void MatchAI::placeForSetPlay(Who taker) {
    const int side = taker.side;
    const Vec spot = seen(side, _spot);
    const bool penalty = _setPlay == SETPLAY::PK || _setPlay == SETPLAY::PK_MATCH;
    if (_setPlay == SETPLAY::PK_MATCH) {                                       // all others wait at the half-way line
        for (int s = 0; s < 2; s++)
            each(s, [&](Who who, Player& player) { player.pos = seen(side, {s ? 2.0 : -2.0, -9 + 1.7 * (who.no % 11)}); });
    } else if (penalty) {
        for (int s = 0; s < 2; s++) each(s, [&](Who, Player& player) {
            if (player.role == Role4::GK) return;
            const Vec place = seen(side, player.pos);
            player.pos = seen(side, {std::min(place.x, HALF_LENGTH - 18), place.z});
        });
    } else if ((_setPlay == SETPLAY::CK || _setPlay == SETPLAY::FK_DIRECT) && spot.x > 20) {   // a crowd before the goal
        int attackers = 0, defenders = 0;
        each(side, [&](Who who, Player& player) {
            if (who == taker || player.role == Role4::GK || attackers > 5 || seen(side, player.pos).x < -5) return;
            player.pos = seen(side, {HALF_LENGTH - 5.5 - 1.7 * (attackers % 3), -6.0 + 2.6 * attackers});
            attackers++;
        });
        each(1 - side, [&](Who, Player& player) {
            if (player.role == Role4::GK || defenders > 7) return;
            player.pos = seen(side, {HALF_LENGTH - 4 - 1.9 * (defenders % 3), -7.0 + 2.0 * defenders});
            defenders++;
        });
    }
    if (const Who other = keeper(1 - side); other && _setPlay != SETPLAY::KICKOFF && spot.x > 0)
        at(other).pos = seen(side, {HALF_LENGTH - (penalty ? 0.2 : 1.5), 0});

    each(1 - side, [&](Who, Player& player) {                                  // opponents keep away
        const Vec gap = player.pos - _spot;
        const double length = Length(gap);
        if (length < 9) player.pos = Inside(_spot + (length > 0.1 ? gap * (9 / length) : Vec{9 * way(side), 0}));
    });
    at(taker).pos = _spot - Vec{0.5 * way(side), 0};
    for (int s = 0; s < 2; s++) each(s, [&](Who, Player& player) { player.goal = player.pos; });
}

void MatchAI::setScene() {
    change(0);
    change(1);
    _ball = _lastBall = _spot;
    _ballHeight = 0.11;
    _flight = {};
    _owner = _next = _assist = {};
    _kickAt = -1;
    placeAll(_setPlay == SETPLAY::KICKOFF);

    const int side = _taker.side;
    if (_setPlay == SETPLAY::GK) _taker = keeper(side);
    const std::uint32_t duty = _setPlay == SETPLAY::CK          ? DravoInterface::CardPlayer::CORNER_KICKS
                               : _setPlay == SETPLAY::PK        ? DravoInterface::CardPlayer::PENALTIES
                               : _setPlay == SETPLAY::FK_DIRECT ? DravoInterface::CardPlayer::FREE_KICKS
                                                                : 0;
    if (!_taker) each(side, [&](Who who, Player& player) {
        if (player.card->uTeamRole & duty && player.role != Role4::GK) _taker = who;
    });
    if (!_taker || !at(_taker).on) _taker = nearest(side, _spot);
    if (!_taker) _taker = keeper(side);
    placeForSetPlay(_taker);

    say(Opcode::SCENE_START, _taker, {int(_setPlay)});
    if (!_shootout) for (int s = 0; s < 2; s++)
        each(s, [&](Who who, Player& player) { say(Opcode::HP, who, {int(player.stamina)}); });
    _phase = Phase::SETUP;
    _goesOnAt = _frame + SET_UP;
}

void MatchAI::restart() {
    const Who who = _owner = _last = _taker;
    const int side = who.side;
    _phase = Phase::PLAY;
    _pressedUntil = _frame;
    _decideAt = 0;
    const Vec spot = seen(side, _ball);
    const auto pass = [&](Vec near, PlayerAction action, double height, double speed) {
        Who mate = nearest(side, near, who.no);
        if (!mate) mate = keeper(side);
        const Vec to = at(mate).pos;
        begin({action, height > 1 ? Opcode::BALLKICK_FLY : Opcode::BALLKICK_GROUNDER, to, height,
               std::max(0.35, Length(to - _ball) / speed), End::PASS, mate, mate.no});
    };
    const double along = _random.Between(-8, 8);
    switch (_setPlay) {
        case SETPLAY::KICKOFF: return pass(seen(side, {-9, 4}), PlayerAction::RESTART_KICKOFF, 0, 12);
        case SETPLAY::THROWIN:
            return pass(_ball + seen(side, {5, spot.z > 0 ? -5.0 : 5.0}), PlayerAction::RESTART_THROWIN_NEAR, 1.2, 11);
        case SETPLAY::GK: {
            const bool far = _random.Chance(0.5);
            return pass(seen(side, {far ? 5.0 : -35.0, along * 2}), PlayerAction::RESTART_GOALKICK, far ? 7 : 0, 19);
        }
        case SETPLAY::CK:
            COUNT(who, uCK);
            COUNT(who, uCross);
            return pass(seen(side, {HALF_LENGTH - 7, along / 2}), PlayerAction::RESTART_CORNERKICK, 4.5, 19);
        case SETPLAY::PK: COUNT(who, uPK); return shoot(0.78);
        case SETPLAY::PK_MATCH: return shoot(0.74);
        default:
            COUNT(who, uFK);
            if (_setPlay == SETPLAY::FK_DIRECT && Length(Vec{HALF_LENGTH, 0} - spot) < 27) return shoot(0.12);
            if (spot.x > 20) return pass(seen(side, {HALF_LENGTH - 8, along}), PlayerAction::RESTART_FREEKICK, 4, 19);
            return pass(_ball + seen(side, {14, along}), PlayerAction::RESTART_FREEKICK, 0, 14);
    }
}

// The ball is out, or the referee whistles. `who` touched it last, scored, fouled or stood offside.
void MatchAI::stop(OutOfPlay cause, Who who, Vec place) {
    const int side = who.side, other = 1 - side;
    if (_shootout) {
        if (cause == OutOfPlay::GOAL) {
            const int goals = ++_shootoutGoals[std::size_t(side)];
            COUNT(who, uPKMatchScore);
            team(side).uScore++;
            say(Opcode::PKMATCH_GOAL, who, {goals});
        }
        say(Opcode::OUTOFPLAY, who);
        say(Opcode::SCENE_END, who, {int(OutOfPlay::TIMEUP_2ND_HALF), 0, 0});
        _inPlay = false;
        _phase = Phase::SHOOTOUT;
        _goesOnAt = _frame + PAUSE;
        return;
    }
    if (cause == OutOfPlay::GOAL) {
        auto& score = team(side).uInMatchScore;
        if (score < DravoInterface::SCORE_MAX)
            _result.aScoredPlayers[std::size_t(side * DravoInterface::SCORE_MAX + score)] = {
                _setPlay, _half ? HALF::SECOND : HALF::FIRST, std::uint16_t(minutes() + _half * 45), std::int16_t(who.no),
                std::int16_t(_assist && _assist != who ? _assist.no : -1)};
        score++;
        COUNT(who, uScore);
        earn(who, 1000, EP_KIND::GOAL);
        if (_assist && _assist != who) {
            COUNT(_assist, uAssist);
            earn(_assist, 300, EP_KIND::ASSIST);
        }
        auto& end = _result.matchEndEvent;
        if (end.eConditions == CSDEF::MATCH::MATCH_END_COND::SELF_SCORE && side == _setup.match.uUserSide && score >= end.nNorma) {
            end.bMatchEndReq = end.bAchieved = 1;
            end.uMatchEndReqSecond = std::uint32_t(_half * 2700 + (minutes() & 0xFF) * 60 + (minutes() >> 8));
            _mustEnd = true;
        }
    } else if (cause != OutOfPlay::FOUL && (_mustEnd || _clock >= _halfFrames + std::max(_added, 1))) {
        return endHalf(who);
    }

    say(Opcode::OUTOFPLAY, who);
    _inPlay = false;
    _taker = {other, -1};
    _spot = Inside(place);
    switch (cause) {
        case OutOfPlay::GOAL: _setPlay = SETPLAY::KICKOFF, _spot = {}; break;
        case OutOfPlay::TOUCHLINE_OUT:
            _setPlay = SETPLAY::THROWIN;
            _spot = {std::clamp(place.x, -51.0, 51.0), place.z > 0 ? HALF_WIDTH : -HALF_WIDTH};
            break;
        case OutOfPlay::ENEMY_GOALLINE_OUT:
            _setPlay = SETPLAY::GK;
            _spot = seen(side, {HALF_LENGTH - 5.5, place.z > 0 ? 6.0 : -6.0});
            break;
        case OutOfPlay::MY_GOALLINE_OUT:
            _setPlay = SETPLAY::CK;
            _spot = {way(other) * (HALF_LENGTH - 0.3), (place.z > 0 ? 1 : -1) * (HALF_WIDTH - 0.3)};
            break;
        case OutOfPlay::OFFSIDE: _setPlay = SETPLAY::FK_INDIRECT; break;
        default: {
            const Vec spot = seen(other, _spot);
            const bool area = spot.x > HALF_LENGTH - 16.5 && std::abs(spot.z) < 20.2;
            _setPlay = area ? SETPLAY::PK : SETPLAY::FK_DIRECT;
            if (area) _spot = seen(other, {HALF_LENGTH - 11, 0});
        }
    }
    say(Opcode::SCENE_END, who, {int(cause), Cm(_spot.x), Cm(_spot.z)});
    _phase = Phase::DEAD;
    _goesOnAt = _frame + PAUSE;
}

void MatchAI::endHalf(Who who) {
    const bool last = _half || _setup.match.bHalfMatch || _mustEnd;
    say(Opcode::OUTOFPLAY, who);
    say(Opcode::SCENE_END, who, {int(last ? OutOfPlay::TIMEUP_2ND_HALF : OutOfPlay::TIMEUP_1ST_HALF), 0, 0});
    _inPlay = false;
    _goesOnAt = _frame + PAUSE;
    if (last) {
        const bool draw = team(0).uInMatchScore == team(1).uInMatchScore;
        _phase = _setup.match.bPKMatch && draw ? Phase::SHOOTOUT : Phase::OVER;
        return;
    }
    _phase = Phase::DEAD;
    _half = 1;
    _clock = _added = 0;
    _setPlay = SETPLAY::KICKOFF;
    _taker = {1 - _kickOffSide, -1};
    _spot = {};
    for (auto& side : _players)
        for (Player& player : side) player.stamina = std::min(100.0, player.stamina + int(CSDEF::PLAYER::HP::RECOVERY_HALFTIME));
}

void MatchAI::nextInShootout() {
    if (!_shootout) {
        _shootout = true;
        say(Opcode::PKMATCH_START);
        _goesOnAt = _frame + PAUSE;
        return;
    }
    const int taken[]{(_shootoutKicks + 1 - _kickOffSide) / 2, (_shootoutKicks + _kickOffSide) / 2};
    const auto [home, away] = _shootoutGoals;
    const bool allTaken = taken[0] >= 5 && taken[1] >= 5;
    if (allTaken ? taken[0] == taken[1] && home != away
                 : home + 5 - std::min(taken[0], 5) < away || away + 5 - std::min(taken[1], 5) < home) {
        say(Opcode::PKMATCH_END);
        _phase = Phase::OVER;
        _goesOnAt = _frame + PAUSE;
        return;
    }
    const int side = (_shootoutKicks + _kickOffSide) % 2;
    std::vector<int> kickers;
    each(side, [&](Who who, Player&) { kickers.push_back(who.no); });
    _taker = {side, kickers[kickers.size() - 1 - std::size_t(_shootoutKicks / 2) % kickers.size()]};
    _shootoutKicks++;
    _setPlay = SETPLAY::PK_MATCH;
    _spot = seen(side, {HALF_LENGTH - 11, 0});
    say(Opcode::PKMATCH_NEXT_KICKER, _taker, {0, 0});
    setScene();
}

// A tired or hurt player goes off while play rests.
void MatchAI::change(int side) {
    if (!_setup.match.bMemberChange || _shootout || _changesLeft[std::size_t(side)] <= 0) return;
    Who out;
    double least = !_half || _clock < _halfFrames * 0.2 ? 25 : 55;
    each(side, [&](Who who, Player& player) {
        if (player.role != Role4::GK && player.stamina < least) least = player.stamina, out = who;
    });
    if (!out) return;
    for (int no = DravoDef::PLAYER_MAX; no < DravoDef::MEMBER_MAX; no++) {
        const Who in{side, no};
        Player &fresh = at(in), &tired = at(out);
        if (fresh.on || fresh.wasOn || !fresh.card->uCardID || fresh.card->eRole4 != tired.role) continue;
        _changesLeft[std::size_t(side)]--;
        say(Opcode::MEMBER_CHANGE, out, {no});
        if (tired.card->uTeamRole & DravoInterface::CardPlayer::CAPTAIN) say(Opcode::CAPTAIN_CHANGE, out, {no});
        fresh.on = fresh.wasOn = true;
        fresh.home = tired.home;
        fresh.role = tired.role;
        fresh.place = tired.place;
        tired.on = false;
        const HALF half = _half ? HALF::SECOND : HALF::FIRST;
        stats(in).uPlayInHalf = stats(out).uPlayOutHalf = half;
        stats(in).uPlayInMinutes = stats(out).uPlayOutMinutes = minutes();
        stats(in).nPlayInPlayerNo = std::int16_t(out.no);
        stats(out).nPlayOutPlayerNo = std::int16_t(no);
        return;
    }
}

// What developers want to see happens now.
void MatchAI::force(FORCE_RESTART scene) {
    const Who who = _owner ? _owner : _last;
    const int side = who.side;
    const Who other = nearest(1 - side, _ball);
    _flight = {};
    _kickAt = -1;
    switch (scene) {
        case FORCE_RESTART::KICKOFF:
        case FORCE_RESTART::ADD_SCORE: return stop(OutOfPlay::GOAL, who, _ball);
        case FORCE_RESTART::THROWIN: return stop(OutOfPlay::TOUCHLINE_OUT, other, _ball);
        case FORCE_RESTART::CK: return stop(OutOfPlay::MY_GOALLINE_OUT, other, _ball);
        case FORCE_RESTART::GK: return stop(OutOfPlay::ENEMY_GOALLINE_OUT, who, _ball);
        case FORCE_RESTART::FK_INDIRECT:
        case FORCE_RESTART::OFFSIDE: {
            const Who mate = nearest(side, _ball, who.no);
            say(Opcode::BP_PASS, who, {mate.no});
            say(Opcode::OFFSIDE_LINE, mate, {Cm(lastLine(1 - side) * way(side))});
            COUNT(mate, uOffside);
            return stop(OutOfPlay::OFFSIDE, mate, at(mate).pos);
        }
        case FORCE_RESTART::PK: _ball = seen(side, {HALF_LENGTH - 9, 3}); return foul(other, who, 0, 0);
        case FORCE_RESTART::FK_DIRECT: _ball = seen(side, {HALF_LENGTH - 24, 4}); return foul(other, who, 0, 0);
        case FORCE_RESTART::YELLOW_CARD: return foul(other, who, 1, 0);
        case FORCE_RESTART::YELLOW_CARD2: return foul(other, who, 2, 0);
        case FORCE_RESTART::RED_CARD: return foul(other, who, 3, 0);
        case FORCE_RESTART::LIGHT_INJURY: return foul(other, who, 0, 1);
        case FORCE_RESTART::HEAVY_INJURY: return foul(other, who, 0, 2);
        case FORCE_RESTART::PK_MATCH:
        case FORCE_RESTART::MATCHEND:
            _mustEnd = true;
            endHalf(who);
            if (scene == FORCE_RESTART::PK_MATCH) _phase = Phase::SHOOTOUT;
            return;
        case FORCE_RESTART::ADD_EP: earn(who, 1000, EP_KIND::OTHER); break;
        default: break;
    }
    take(who);
}

DravoInterface::drvMatchInfo MatchAI::Info() const {
    const auto vec2 = [](Vec a) { return DravoDef::Vec2{std::int16_t(Cm(a.x)), std::int16_t(Cm(a.z))}; };
    DravoInterface::drvMatchInfo info;
    info.uFrameCount = std::uint32_t(_frame);
    const Vec speed = (_ball - _lastBall) * 30;
    auto& ball = info.ballInfo;
    ball.vPos = {vec2(_ball).x, std::int16_t(Cm(_ballHeight)), vec2(_ball).z};
    ball.vVelocity = {vec2(speed).x, 0, vec2(speed).z};
    if (const double length = Length(speed); length > 0.01)
        ball.vDirection = {vec2(speed * (1 / length)).x, 0, vec2(speed * (1 / length)).z};
    ball.ballMode = _owner              ? DravoDef::BallMode::KEEP
                    : !_flight.flying   ? DravoDef::BallMode::FREE
                    : _kick.receiver < 0 ? DravoDef::BallMode::SHOOT
                                         : DravoDef::BallMode::PASS;
    ball.ballPlayer = {bool(_owner), DravoDef::Side(_owner.side), std::max(0, _owner.no)};
    for (int side = 0; side < 2; side++) {
        info.auScore[std::size_t(side)] = _result.aTeamStats[std::size_t(side)].uInMatchScore;
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
            const Player& player = at({side, no});
            info.aPlayerInfo[std::size_t(DravoInterface::PlayerIndex(side, no))] = {
                vec2(player.pos), vec2(player.goal), float(player.direction), float(player.speed * 100),
                float(player.speed > 0 ? Length(player.goal - player.pos) / player.speed : 0)};
        }
    }
    return info;
}

const DravoInterface::drvResultData& MatchAI::Result() {
    const int all = std::max(1, _possession[0] + _possession[1]);
    for (int side = 0; side < 2; side++) {
        auto& mine = team(side);
        mine.uPossession = std::uint16_t(side ? 100 - _possession[0] * 100 / all : _possession[0] * 100 / all);
        mine.uRunningDist = mine.uShootDist = mine.uPassDist = mine.uDribbleDist = 0;
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
            auto& player = stats({side, no});
            mine.uRunningDist += player.uRunningDist;
            mine.uShootDist += player.uShootDist;
            mine.uPassDist += player.uPassDist;
            const int worth = int(player.uScore) * 3 + player.uAssist * 2 + player.uSave + player.uMatchupWin / 2 - player.uMatchupLose / 3 -
                              player.uFoul - player.uRedCard * 3;
            player.eRank = CSDEF::PLAYER::RANK(std::clamp(worth / 2 + 2, 0, 4));
        }
        mine.uCipherExcitement = mine.uExcitement ^ 0x5A5AA5A5;
        mine.uCipherScore = std::uint16_t(mine.uScore ^ 0x5AA5);
    }
    return _result;
}

DravoInterface::drvHeatmapInfo MatchAI::Heatmap(int of) const {
    const auto& heat = _heat[std::size_t(of)];
    const auto most = std::max(1U, *std::max_element(heat.begin(), heat.end()));
    DravoInterface::drvHeatmapInfo info;
    for (std::size_t i = 0; i < heat.size(); i++) info.auValue[i] = std::uint8_t(heat[i] * 63 / most);
    info.uMaxValue = *std::max_element(info.auValue.begin(), info.auValue.end());
    return info;
}

}    // namespace matchai
