// The flow of a match: scenes, halves, the shoot-out, changes.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

using CSDEF::MATCH::FORCE_RESTART, CSDEF::MATCH::HALF;

namespace {

// Frames between the end of a scene and the next one.
constexpr int PAUSE = 3;

// How much players of a kind count for what is usual: only keepers save, and forwards shoot most.
double howOften(EX_PARAM param, Role4 role) {
    using enum EX_PARAM;
    if (param == GK_SENSE || param == PK_SAVING_SENSE) return role == Role4::GK;
    // The comparisons lean on the order of EX_PARAM: each family of shooting values must stay one
    // unbroken run up to its LONG name, or other values would be weighed as shots.
    const bool isShot = (param >= SHOOT_RANGE && param <= LONG_SHOOT_RANGE) || (param >= SHOOT_MIND && param <= LONG_SHOOT_MIND) ||
                        (param >= SHOOT_PRECISION && param <= LONG_SHOOT_PRECISION);
    // A shooting value counts 3 for a forward, 1 for a midfielder and 0 for a defender; other
    // values count 1 for whoever isn't a keeper.
    return role == Role4::GK ? 0 : !isShot ? 1 : role == Role4::FW ? 3 : role == Role4::MF;
}

// How much of himself a player is worth in his place, as his deck says.
double fitOf(const Player& player) {
    constexpr double RATES[]{CSDEF::CARD::POS_APT_RATE_NONE, CSDEF::CARD::POS_APT_RATE_NORMAL, CSDEF::CARD::POS_APT_RATE_GOOD};
    // The place has to be set before this is asked. The clamp keeps an odd aptitude from reading
    // past the three rates, which are percentages.
    return RATES[std::clamp(int(player.card->aeRoleAppropriateness[std::size_t(player.place)]), 0, 2)] / 100;
}

}    // namespace

MatchAI::MatchAI(const DravoInterface::drvInitData& setup) : _setup(setup), _random(setup.match.uRandSeed) {
    const double minutes = _setup.match.fHalfMatchTime;
    // Play runs at 30 frames a second, so five minutes make 5 * 60 * 30 = 9000 frames. Without a
    // usable time five minutes are taken, and 30 frames are the least.
    _halfFrames = std::max(30, int((minutes > 0 ? minutes : 5) * 60 * 30));
    double shots = 0, shooters = 0, saves = 0;
    // Has to be as long as _meanExtra: one loop below runs over that and writes here, another runs
    // over this and writes there.
    std::array<double, 38> doers{};
    std::array<double, 2> totals{};
    for (int side = 0; side < 2; side++) {
        const auto& formation = _setup.aFormation[std::size_t(side)];
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++) {
            const auto index = std::size_t(DravoInterface::PlayerIndex(side, no));
            Player& player = at({side, no});
            player.card = &_setup.aCardPlayer[index];
            player.role = player.card->eRole4;
            // Spreads the players over 15 frames so that they don't all choose a goal in the same
            // one: number 5 of side 1 starts at 16 % 15 = 1.
            player.nextGoal = (side * 11 + no) % 15;
            const double steady = 0.5 + player.card->auExParam[std::size_t(EX_PARAM::CONDITION_STABILITY)] / 100.0;
            // Steady players vary less from match to match: a stability of 50 gives up to 6%
            // either way, 0 gives 12% and 100 gives 4%.
            player.form = 1 + _random.Between(-0.06, 0.06) / steady;
            auto& stats = _result.aPlayerStats[index];
            stats.nPlayInPlayerNo = stats.nPlayOutPlayerNo = -1;
            // Substitutes stop here. They keep the role of their card until change() gives them a
            // place, and they count in none of the averages below.
            if (no >= DravoDef::PLAYER_MAX) continue;
            player.on = player.wasOn = true;
            stats.uPlayInHalf = CSDEF::MATCH::HALF::FIRST;
            player.place = formation.aeRole[std::size_t(no)];
            player.fit = fitOf(player);
            const int place = int(player.place);
            // From here on the place in the formation decides the role, not the card, so a forward
            // put at the back counts as a defender.
            player.role = place <= 1 ? Role4::GK : place <= 4 ? Role4::DF : place <= 9 ? Role4::MF : Role4::FW;
            _backs[std::size_t(side)] += player.role == Role4::DF;
            player.home = {formation.avPos[std::size_t(no)].x / 100.0, formation.avPos[std::size_t(no)].z / 100.0};
            const auto value = [&](PARAM param) {
                return double(player.card->auParam[std::size_t(param)]) + player.card->auAddParam[std::size_t(param)];
            };
            // _mean is divided as it grows, over the 22 who start; totals stays a plain sum per
            // side, as only the ratio of the two is needed.
            for (int i = 1; i < 7; i++) _mean[std::size_t(i)] += value(PARAM(i)) / 22, totals[std::size_t(side)] += value(PARAM(i));
            for (std::size_t i = 0; i < _meanExtra.size(); i++) {
                const double often = howOften(EX_PARAM(i), player.role);
                _meanExtra[i] += player.card->auExParam[i] * often, doers[i] += often;
            }
            if (player.role == Role4::GK) saves += value(PARAM::DEFENSE) / 2;
            // Offense is in the weight and again in the sum. Two forwards with 80 and 40 weigh 240
            // and 120, which gives 24000 / 360 = 67 and not the plain mean of 60.
            const double often = value(PARAM::OFFENSE) * howOften(EX_PARAM::SHOOT_PRECISION, player.role);
            shots += value(PARAM::OFFENSE) * often, shooters += often;             // the best ones shoot most
        }
        // A formation without a keeper gets number 0 as one. This comes after the sums, so he has
        // been counted there by the role of his place.
        if (!keeper(side)) at({side, 0}).role = Role4::GK;
    }
    // Later lines divide by these, so none may be zero.
    for (double& mean : _mean) mean = std::max(1.0, mean);
    for (std::size_t i = 0; i < doers.size(); i++) _meanExtra[i] /= std::max(1.0, doers[i]);
    // Who shoots is better than the average man, by this factor. shoot() divides by it, so that a
    // usual shooter isn't too strong for a usual keeper.
    _meanShot = std::max(0.1, shots / std::max(1.0, shooters) / _mean[1]);
    _meanKeeper = std::max(0.1, saves / _mean[4]);
    const double help = std::clamp(double(_setup.match.fTeamTotalCorrectRate), 0.0, 1.0);
    // Lifts just the weaker side, by a share of what it lacks: with totals of 1000 against 1200
    // and a rate of 0.5 its factor is 1 + 0.5 * 0.2 = 1.1.
    for (std::size_t side = 0; side < 2; side++)
        if (const double gap = totals[1 - side] / std::max(1.0, totals[side]); gap > 1) _help[side] = 1 + help * (gap - 1);
    _kickOffSide = _random.Chance(0.5);
    _nextLesson = _halfFrames * 2 / 3;
    _result.matchEndEvent.eConditions = _setup.match.matchEndEvent.eConditions;
    _result.matchEndEvent.nNorma = _setup.match.matchEndEvent.nNorma;
}

// Plays one frame. The phase takes its step first, then players move, and the words of the frame
// are closed last. False comes with the frame that says MATCH_END, and the caller should stop
// there.
bool MatchAI::Run(const DravoInterface::drvData& control) {
    _words.clear();
    _lastBall = _ball;
    bool goesOn = true;
    switch (_phase) {
        case Phase::START:
            say(Opcode::MATCH_START);
            comment(Voice::MATCH_START, {0, 0});
            _phase = Phase::DEAD;
            _goesOnAt = _frame + PAUSE;
            // A number of -1 means that the side is known but not yet the man.
            _taker = {_kickOffSide, -1};
            each([&](Who who, Player&) { refresh(who); });
            placeAll(true);
            break;
        case Phase::DEAD:
            // The exchange empties _hurt, so an injury is told once, in the first frame of the
            // pause.
            if (const Who hurt = std::exchange(_hurt, {})) {
                say(Opcode::INJURY, hurt, {int(stats(hurt).eInjury)});
                comment(Voice::INJURY, hurt);
            }
            if (_frame >= _goesOnAt) setScene();
            else if (_frame == _goesOnAt - 1) {                                // is heard when play goes on
                const bool isFree = _setPlay == SETPLAY::FK_DIRECT || _setPlay == SETPLAY::FK_INDIRECT;
                const bool isChance = isFree && seen(_taker.side, _spot).x > 15;    // what commentators say of a free kick
                // The man may still be -1 here, so number 0 stands for his side.
                const Who taker{_taker.side, 0};
                if (isChance || _setPlay == SETPLAY::CK) commentFor(taker.side, isChance ? Voice::FREE_KICK : Voice::CORNER, taker);
                else if (_setPlay == SETPLAY::KICKOFF || _setPlay == SETPLAY::GK) comment(_setPlay == SETPLAY::GK ? Voice::GOAL_KICK : Voice::KICK_OFF, taker);
            }
            break;
        case Phase::SETUP:
            if (_frame >= _goesOnAt) restart();
            else makeReady();
            break;
        case Phase::PLAY:
            // _forced remembers the last request, so one that is held for many frames acts once. A
            // request that comes while the ball is dead waits until it is in play.
            if (control.eForceRestart != _forced && _inPlay && !_shootout) force(_forced = control.eForceRestart);
            else play();
            break;
        case Phase::SHOOTOUT:
            if (_frame >= _goesOnAt) nextInShootout();
            break;
        case Phase::OVER: {
            if (_frame < _goesOnAt) break;
            // Positive when side 0 won, negative when side 1 did. The shoot-out counts if the
            // match itself was level; without one both its tallies are 0 and it is a draw.
            const int won = lead(0) ? lead(0) : _shootoutGoals[0] - _shootoutGoals[1];
            if (won) commentFor(won < 0, Voice::MATCH_END, {won < 0, 0});
            else comment(Voice::MATCH_END, {0, 0}, 3);
            say(Opcode::MATCH_END);
            goesOn = false;
        }
    }
    if (_phase == Phase::PLAY || _phase == Phase::SETUP) move();
    // Zero means that no skill is running, so the reset keeps the end from being said again in the
    // next frame.
    each([&](Who who, Player& player) { if (player.skillEnds && _frame >= player.skillEnds) player.skillEnds = 0, say(Opcode::SPSKILL_EFFECT_END, who); });
    // Twice a second is enough for the heat maps and for judging challenges.
    if (_inPlay && _frame % 15 == 0) {
        const auto mark = [&](int of, Vec place) {
            // The pitch is cut into 19 by 13 cells, row after row. The centre spot falls into x =
            // 9 and z = 6, cell 9 + 6 * 19 = 123. The clamp takes in whoever stands on or beyond a
            // line.
            const int x = std::clamp(int((place.x / HALF_LENGTH + 1) / 2 * 19), 0, 18);
            const int z = std::clamp(int((place.z / HALF_WIDTH + 1) / 2 * 13), 0, 12);
            _heat[std::size_t(of)][std::size_t(x + z * 19)]++;
        };
        each([&](Who who, Player& player) {
            mark(DravoInterface::PlayerIndex(who.side, who.no), player.pos);
            mark(HEAT_TEAM + who.side, player.pos);
        });
        mark(HEAT_BALL, _ball);
        if (!_shootout) judgeChallenges(false);
    }
    _words.push_back(std::uint16_t(Opcode::OPCODE_END));
    _frame++;
    return goesOn;
}

// One word names the opcode, side and player, and the operands follow as 16 bits each. A negative
// operand wraps, so -1 goes out as 65535, while a player number of -1 is sent as 0.
void MatchAI::say(Opcode opcode, Who who, std::initializer_list<int> operands) {
    _words.push_back(DravoAIQueue::drvAIQueue(opcode, DravoDef::Side(who.side), std::max(0, who.no)).value);
    for (const int operand : operands) _words.push_back(std::uint16_t(operand));
}

// Plays on with empty controls until the first half is over or the match ends, so the object is
// used up by it: don't ask this of a match that is to be shown from its start.
bool MatchAI::HasLessons() {
    while (!_half && Run({})) {}
    return !std::ranges::count(_lessons, false);
}

std::uint16_t MatchAI::minutes() const {
    // Scales a half of any length to 45 minutes and stops at 59:00. The product is taken in 64
    // bits because a long clock times 2700 could overflow an int.
    const int seconds = std::min(int(std::int64_t(_clock) * 45 * 60 / _halfFrames), 59 * 60);
    // Minutes are in the low byte and seconds in the high one: halfway through a half it is 22:30,
    // so 22 + 30 * 256 = 7702.
    return std::uint16_t(seconds / 60 | (seconds % 60) << 8);
}

// The ball is out, or the referee whistles. `who` touched it last, scored, fouled or stood offside.
void MatchAI::stop(OutOfPlay cause, Who who, Vec place) {
    const int side = who.side, other = 1 - side;
    const bool isGoal = cause == OutOfPlay::GOAL || cause == OutOfPlay::OWN_GOAL;
    // The assignment is also the argument: it ends the excitement and clears the flag in one go.
    if (_isLoud) cheer(Cheer::EXCITED, _isLoud = false);
    // In the shoot-out a stop ends one kick: neither the clock nor a set play matters, and
    // nextInShootout() decides how it goes on.
    if (_shootout) {
        if (isGoal) {
            const int goals = ++_shootoutGoals[std::size_t(side)];
            COUNT(who, uPKMatchScore);
            COUNT(who, uScore);
            say(Opcode::PKMATCH_GOAL, who, {goals});
            commentFor(side, Voice::GOAL, who);
            cheerGoal(side);
        }
        say(Opcode::OUTOFPLAY, who);
        say(Opcode::SCENE_END, who, {int(OutOfPlay::TIMEUP_2ND_HALF), 0, 0});
        _inPlay = false;
        _phase = Phase::SHOOTOUT;
        _goesOnAt = _frame + PAUSE;
        return;
    }
    // Time isn't checked after a goal or a foul, so a kick-off, free kick or penalty is still
    // taken when the half is up. The half then ends at the next stop of another kind.
    if (isGoal) score(who, cause == OutOfPlay::OWN_GOAL);
    else if (cause != OutOfPlay::FOUL && (_mustEnd || _clock >= _halfFrames + std::max(_added, 1))) return endHalf(who);

    say(Opcode::OUTOFPLAY, who);
    _inPlay = false;
    // The side that let the goal in kicks off. After an own goal that is the side of the one who
    // scored it; in the other cases the ball goes to those who didn't touch it last.
    _taker = {cause == OutOfPlay::OWN_GOAL ? side : other, -1};
    _spot = Inside(place);
    switch (cause) {
        case OutOfPlay::GOAL:
        case OutOfPlay::OWN_GOAL: _setPlay = SETPLAY::KICKOFF, _spot = {}; break;
        case OutOfPlay::TOUCHLINE_OUT:
            _setPlay = SETPLAY::THROWIN;
            _spot = {std::clamp(place.x, -51.0, 51.0), place.z > 0 ? HALF_WIDTH : -HALF_WIDTH};
            break;
        case OutOfPlay::ENEMY_GOALLINE_OUT:
            _setPlay = SETPLAY::GK;
            // The ball went over the line that the last side attacks, so the spot is near that
            // goal, seen from the attackers.
            _spot = seen(side, {HALF_LENGTH - 5.5, place.z > 0 ? 6.0 : -6.0});
            break;
        case OutOfPlay::MY_GOALLINE_OUT:
            _setPlay = SETPLAY::CK;
            _spot = {way(other) * (HALF_LENGTH - 0.3), (place.z > 0 ? 1 : -1) * (HALF_WIDTH - 0.3)};
            break;
        case OutOfPlay::OFFSIDE:
            _setPlay = SETPLAY::FK_INDIRECT;
            comment(Voice::OFFSIDE, who);
            break;
        default: {
            // Turned to the view of the fouled side, so its opponent's goal lies at positive x and
            // one test serves both directions.
            const Vec spot = seen(other, _spot);
            const bool area = spot.x > HALF_LENGTH - AREA && std::abs(spot.z) < 20.2;
            _setPlay = area ? SETPLAY::PK : SETPLAY::FK_DIRECT;
            if (area) _spot = seen(other, {HALF_LENGTH - 11, 0});
            if (area) commentFor(other, Voice::PENALTY, who);
            else comment(Voice::FOUL, who);
        }
    }
    say(Opcode::SCENE_END, who, {int(cause), Cm(_spot.x), Cm(_spot.z)});
    _phase = Phase::DEAD;
    _goesOnAt = _frame + PAUSE;
}

void MatchAI::score(Who who, bool own) {
    const int side = own ? 1 - who.side : who.side;
    auto& score = team(side).uInMatchScore;
    // No assist if the last helper is of the other side or is the scorer himself, nor for an own
    // goal.
    if (_assist.side != side || _assist == who || own) _assist = {};
    const bool isAdded = _clock >= _halfFrames;
    const HALF half = _half ? isAdded ? HALF::SECOND_ADDITIONAL : HALF::SECOND : isAdded ? HALF::FIRST_ADDITIONAL : HALF::FIRST;
    // Each side has SCORE_MAX places in the list, side 1 behind side 0; further goals count but
    // aren't listed. Adding 45 to the packed time is fine, as 59 + 45 = 104 still fits into the
    // low byte.
    if (score < DravoInterface::SCORE_MAX)
        _result.aScoredPlayers[std::size_t(side * DravoInterface::SCORE_MAX + score)] = {
            _setPlay, half, std::uint16_t(minutes() + _half * 45), std::int16_t(own ? -1 : who.no),
            std::int16_t(_assist ? _assist.no : -1)};
    score++;
    team(side).uScore++;
    commentFor(side, own ? Voice::OWN_GOAL : Voice::GOAL, who);
    cheerGoal(side);
    if (!own) {
        if (!side) _lessons[0] |= isBetween(20, 30), _lessons[1] |= isBetween(30, 45);
        stats(who).uScore++;
        earn(who, 1000, EP_KIND::GOAL);
        if (at(who).role != Role4::FW) _goalsFromBehind[std::size_t(side)]++;
        // Goes by _shotFrom, which shoot() notes before the ball leaves.
        if (seen(side, _shotFrom).x < HALF_LENGTH - AREA || std::abs(_shotFrom.z) > 20.2) _farGoals[std::size_t(side)]++;
    }
    if (_assist) {
        COUNT(_assist, uAssist);
        earn(_assist, 300, EP_KIND::ASSIST);
    }
    judgeChallenges(false);
    auto& end = _result.matchEndEvent;
    if (end.eConditions == CSDEF::MATCH::MATCH_END_COND::SELF_SCORE && side == _setup.match.uUserSide && score >= end.nNorma) {
        end.bMatchEndReq = end.bAchieved = 1;
        // Unpacks minutes() again and adds 45 minutes for the second half: 10:30 there gives 2700
        // + 600 + 30 = 3330 seconds.
        end.uMatchEndReqSecond = std::uint32_t(_half * 2700 + (minutes() & 0xFF) * 60 + (minutes() >> 8));
        // Play isn't cut off here: stop() sees the flag at the next stop that is neither a goal
        // nor a foul, and endHalf() then takes the half for the last.
        _mustEnd = true;
    }
}

void MatchAI::endHalf(Who who) {
    const bool last = _half || _setup.match.bHalfMatch || _mustEnd;
    if (last) judgeChallenges(true);
    if (_isLoud) cheer(Cheer::EXCITED, _isLoud = false);
    say(Opcode::OUTOFPLAY, who);
    if (!last) comment(Voice::HALF_TIME, {0, 0});
    say(Opcode::SCENE_END, who, {int(last ? OutOfPlay::TIMEUP_2ND_HALF : OutOfPlay::TIMEUP_1ST_HALF), 0, 0});
    _inPlay = false;
    _goesOnAt = _frame + PAUSE;
    if (last) {
        // Needs a level score as well as the wish for a shoot-out in the setup.
        _phase = _setup.match.bPKMatch && !lead(0) ? Phase::SHOOTOUT : Phase::OVER;
        if (lead(_setup.match.uUserSide) > 0) cheer(Cheer::JOY);
        return;
    }
    _phase = Phase::DEAD;
    _half = 1;
    _clock = _added = 0;
    _halfBegan = _frame + 1;
    _setPlay = SETPLAY::KICKOFF;
    _taker = {1 - _kickOffSide, -1};
    _spot = {};
    // The bench rests as well, and nobody gets above 100.
    for (auto& side : _players)
        for (Player& player : side) player.stamina = std::min(100.0, player.stamina + int(CSDEF::PLAYER::HP::RECOVERY_HALFTIME));
}

// The first call just opens the shoot-out. Later ones either end it or send the next kicker, and
// stop() leads back here after his kick.
void MatchAI::nextInShootout() {
    if (!_shootout) {
        _shootout = true;
        comment(Voice::SHOOT_OUT, {0, 0});
        say(Opcode::PKMATCH_START);
        _goesOnAt = _frame + PAUSE;
        return;
    }
    // Kicks alternate, beginning with the side that kicked off. After three kicks that side has
    // taken 2 and the other 1, whichever of them it is.
    const int taken[]{(_shootoutKicks + 1 - _kickOffSide) / 2, (_shootoutKicks + _kickOffSide) / 2};
    const auto [home, away] = _shootoutGoals;
    // Up to five each it ends as soon as a side can't catch up: at 0 to 3 after three each, 0 + 5
    // - 3 = 2 is less than 3. After that an equal number of kicks and a difference decide.
    const bool allTaken = taken[0] >= 5 && taken[1] >= 5;
    if (allTaken ? taken[0] == taken[1] && home != away
                 : home + 5 - std::min(taken[0], 5) < away || away + 5 - std::min(taken[1], 5) < home) {
        say(Opcode::PKMATCH_END);
        _phase = Phase::OVER;
        _goesOnAt = _frame + PAUSE;
        return;
    }
    const int side = (_shootoutKicks + _kickOffSide) % 2;
    std::vector<std::pair<double, int>> kickers;                               // who is there for penalties, then the best, and last the keeper
    each(side, [&](Who who, Player& player) {
        const auto& card = *player.card;
        const double best = card.auParam[std::size_t(PARAM::OFFENSE)] * (50.0 + card.auExParam[std::size_t(EX_PARAM::PK_KICKER_SENSE)]);
        // The smallest key kicks first: -1e9 for those marked for penalties, then for instance
        // -7700 for 70 * (50 + 60), and 1 for the keeper, even if he is marked. Equal keys go by
        // number.
        kickers.push_back({player.role == Role4::GK ? 1 : card.uTeamRole & DravoInterface::CardPlayer::PENALTIES ? -1e9 : -best, who.no});
    });
    std::sort(kickers.begin(), kickers.end());
    // Two kicks make a round, so halving gives the place in the row. When all have had their turn
    // it starts again with the first.
    _taker = {side, kickers[std::size_t(_shootoutKicks / 2) % kickers.size()].second};
    _shootoutKicks++;
    _setPlay = SETPLAY::PK_MATCH;
    _spot = seen(side, {HALF_LENGTH - 11, 0});
    say(Opcode::PKMATCH_NEXT_KICKER, _taker, {0, 0});
    setScene();
}

// A tired or hurt player goes off while play rests: the sooner, the more active his side is. Forwards are refreshed before
// defenders, unless its plan says otherwise. Somebody comes on whom the place suits, and of several the one whom the plan wants.
void MatchAI::change(int side) {
    if (!_setup.match.bMemberChange || _shootout || _changesLeft[std::size_t(side)] <= 0) return;
    const auto& match = _setup.match;
    const int active = match.auMemberChangePlan[std::size_t(side * 2 + ACTIVE)], attack = plan(side, CHANGE);
    const double wish = match.auMemberChangePlanRate[std::size_t(std::clamp(active, 1, 10) - 1)] / 100.0;
    const bool isEarly = !_half || _clock < _halfFrames * 0.2;
    Who out, in;
    double most = 0;
    each(side, [&](Who who, Player& player) {
        const bool isFresh = who.no >= DravoDef::PLAYER_MAX && stats(who).eInjury == CSDEF::PLAYER::INJURY::NONE;
        if (player.role == Role4::GK || isFresh) return;
        const double rate = wish * match.auMemberChangeHPRate[std::size_t(player.stamina / 10)] / 100;
        // Midfielders get 0, and forwards and defenders the same amount with opposite signs. With
        // a plan of -5 the difference is gone, and below that it turns round.
        const double sooner = (20 + 4 * attack) * (int(player.role) - int(Role4::MF));
        // How far his stamina is below the limit. A midfielder at 40 with a rate of 10 has 54 - 40
        // = 14 late in the match, but 25 - 40 = -15 in the first half, so he stays.
        const double tired = (isEarly ? 25 : std::min(44 + rate, 65.0) + sooner) - player.stamina;
        if (tired <= most) return;
        const auto find = [&](bool isAnyRight) {
            Who best;
            double suits = -1e9;
            for (int no = DravoDef::PLAYER_MAX; no < DravoDef::MEMBER_MAX; no++) {
                const Player& fresh = at({side, no});
                const auto& params = fresh.card->auParam;
                const int suitsPlace = int(fresh.card->aeRoleAppropriateness[std::size_t(player.place)]);          // 2: well
                const bool isAlike = fresh.card->eRole4 == player.role;
                const bool fits = fresh.card->eRole4 != Role4::GK && (suitsPlace > 1 || (suitsPlace && isAlike) || isAnyRight);
                // The place outweighs the plan by far: well suited and alike gives 5e6, well
                // suited alone 4e6, fairly suited and alike 3e6. What the plan adds decides among
                // equals.
                const double value = 1e6 * (2 * suitsPlace + isAlike) +
                                     attack * (double(params[std::size_t(PARAM::OFFENSE)]) - params[std::size_t(PARAM::DEFENSE)]);
                // wasOn bars those who have already been taken off, and a card without an ID is an
                // empty seat.
                if (!fresh.on && !fresh.wasOn && fresh.card->uCardID && fits && value > suits) suits = value, best = {side, no};
            }
            return best;
        };
        Who fresh = find(false);
        if (!fresh && stats(who).eInjury == CSDEF::PLAYER::INJURY::HEAVY) fresh = find(true);      // he can't stay
        // Noted when a substitute was found, so a very tired man nobody can replace doesn't block
        // the change of another.
        if (fresh) most = tired, out = who, in = fresh;
    });
    if (!out) return;
    Player &fresh = at(in), &tired = at(out);
    _changesLeft[std::size_t(side)]--;
    say(Opcode::MEMBER_CHANGE, out, {in.no});
    if (tired.card->uTeamRole & DravoInterface::CardPlayer::CAPTAIN) say(Opcode::CAPTAIN_CHANGE, out, {in.no});
    comment(Voice::CHANGE, out);
    fresh.on = fresh.wasOn = true;
    fresh.home = tired.home;
    fresh.role = tired.role;
    fresh.place = tired.place;
    // Has to come after the place is handed over, because fitOf() reads it.
    fresh.fit = fitOf(fresh);
    tired.on = false;
    const HALF half = _half ? HALF::SECOND : HALF::FIRST;
    stats(in).uPlayInHalf = stats(out).uPlayOutHalf = half;
    stats(in).uPlayInMinutes = stats(out).uPlayOutMinutes = minutes();
    stats(in).nPlayInPlayerNo = std::int16_t(out.no);
    stats(out).nPlayOutPlayerNo = std::int16_t(in.no);
}

// What developers want to see happens now, once. What isn't a scene lets play go on.
void MatchAI::force(FORCE_RESTART scene) {
    const Who who = _owner ? _owner : _last;
    if (scene == FORCE_RESTART::ADD_EP) earn(who, 1000, EP_KIND::OTHER);
    // What isn't a scene has to come last in FORCE_RESTART, from ADD_EP on. This frame still needs
    // its play().
    if (scene == FORCE_RESTART::INPLAY || scene >= FORCE_RESTART::ADD_EP) return play();
    const int side = who.side;
    const Who other = nearest(1 - side, _ball);
    // The ball in the air and a kick already begun are dropped, or they would end in the middle of
    // the next scene.
    _flight = {};
    _kickAt = -1;
    switch (scene) {
        case FORCE_RESTART::KICKOFF: return stop(OutOfPlay::GOAL, who, _ball);
        case FORCE_RESTART::ADD_SCORE: return stop(OutOfPlay::GOAL, nearest(_setup.match.uUserSide, _ball), _ball);    // what the player needs
        // stop() gives the ball to the side that didn't touch it last, so naming the opponent here
        // gives the throw-in to the side that has the ball.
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
        // The ball is moved first because stop() tells a penalty from a free kick by the place of
        // the foul.
        case FORCE_RESTART::PK: _ball = seen(side, {HALF_LENGTH - 9, 3}); return foul(other, who, 0, 0);
        case FORCE_RESTART::FK_DIRECT: _ball = seen(side, {HALF_LENGTH - 24, 4}); return foul(other, who, 0, 0);
        // The last two numbers are the card (1 yellow, 2 second yellow, 3 red) and the injury (1
        // light, 2 heavy).
        case FORCE_RESTART::YELLOW_CARD: return foul(other, who, 1, 0);
        case FORCE_RESTART::YELLOW_CARD2: return foul(other, who, 2, 0);
        case FORCE_RESTART::RED_CARD: return foul(other, who, 3, 0);
        case FORCE_RESTART::LIGHT_INJURY: return foul(other, who, 0, 1);
        case FORCE_RESTART::HEAVY_INJURY: return foul(other, who, 0, 2);
        case FORCE_RESTART::PK_MATCH:
        case FORCE_RESTART::MATCHEND:
            // Set before endHalf(), which otherwise would take the first half for one with a
            // second to follow.
            _mustEnd = true;
            endHalf(who);
            // Overrules endHalf(), which goes to OVER when one side leads.
            if (scene == FORCE_RESTART::PK_MATCH) _phase = Phase::SHOOTOUT;
            return;
        default: return;
    }
}

}    // namespace matchai
