#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

namespace {

constexpr double SPEEDS[]{0, 0, 3.16, 5.25, 7.19};         // by MoveStyle up to DASH
constexpr int WALK = 2, RUN = 3, DASH = 4;

}    // namespace

std::uint64_t Random::Next() {
    std::uint64_t z = (_state += 0x9E3779B97F4A7C15);
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
    return z ^ (z >> 31);
}

Who MatchAI::keeper(int side) const {
    for (int no = 0; no < DravoDef::MEMBER_MAX; no++)
        if (const Player& player = at({side, no}); player.on && player.role == Role4::GK) return {side, no};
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
        const double x = -seen(side, player.pos).x;
        if (x > last) second = last, last = x;
        else second = std::max(second, x);
    }
    return second;
}

// 1 for a fresh player of average strength in his best role.
double MatchAI::strength(Who who, PARAM param, MatchupKind kind) const {
    const Player& player = at(who);
    const auto index = std::size_t(param);
    const double value = double(player.card->auParam[index]) + player.card->auAddParam[index];
    const double tired = (1 - player.stamina / 100) * _setup.match.auMatchupHPCorrectRate[std::size_t(kind)] / 100;
    constexpr double FIT[]{0.7, 0.9, 1};
    const auto fit = std::clamp(int(player.card->aeRoleAppropriateness[std::size_t(player.place)]), 0, 2);
    return std::max(0.05, value / _mean[index] * FIT[fit] * std::max(0.4, 1 - 0.3 * tired));
}

double MatchAI::extra(Who who, EX_PARAM param) const {
    return 0.5 + std::min(at(who).card->auExParam[std::size_t(param)], std::uint8_t(150)) / 100.0;
}

bool MatchAI::duel(double a, double b, double even) {
    const double odds = std::pow(a / b, 1.2) * even / (1 - even);
    return _random.Chance(odds / (1 + odds));
}

// A special skill helps in a duel of its kind, now and then, and then rests. Senses of the player help with it.
double MatchAI::skill(Who who, CSDEF::SPSKILL::GROUP group) {
    if (!_setup.match.bSpSkill || !_inPlay) return 1;
    Player& player = at(who);
    for (std::size_t i = 0; i < player.card->aSpSkill.size(); i++) {
        const auto& skill = player.card->aSpSkill[i];
        if (skill.nID < 0 || skill.eGroup != group || !skill.uLevel || _frame < player.skillRestsUntil[i]) continue;
        if (!_random.Chance(skill.uRatio / (_setup.match.bTutorial ? 50.0 : 100.0))) continue;
        player.skillRestsUntil[i] = _frame + skill.uRecoverySec * 30;
        say(Opcode::SPSKILL_EFFECT_START, who, {skill.nID, int(skill.eRank)});
        double help = skill.nEffectivenessOfe + skill.nEffectivenessTec + skill.nEffectivenessDef +
                      skill.nEffectivenessPow + skill.nEffectivenessSpd;

        const int score = team(who.side).uInMatchScore - team(1 - who.side).uInMatchScore;
        const int now = score > 0 ? 2 : score < 0 ? 3 : 1, half = _half ? 4 : 1;
        for (const auto& knack : player.card->aKnack) {
            if (knack.nID < 0 || (int(knack.eSpSkillGroup) && knack.eSpSkillGroup != group)) continue;
            if (knack.uOnMatchCondMatchTime && !(knack.uOnMatchCondMatchTime & unsigned(half))) continue;
            if (int(knack.eOnMatchCondScoreDiff) && int(knack.eOnMatchCondScoreDiff) != now) continue;
            if (int(knack.eOnMatchCondSub) && int(knack.eOnMatchCondSub) != (who.no < 11 ? 1 : 2)) continue;
            say(Opcode::KNACK_EFFECT, who, {knack.nID, 0, 0});
            help += std::clamp(knack.aTargetParam[0].value, 0, 100);
        }
        say(Opcode::SPSKILL_EFFECT_END, who);
        COUNT(who, uSkill);
        switch (skill.eRank) {
            case CSDEF::SPSKILL::RANK::A: COUNT(who, uSkillRankA); break;
            case CSDEF::SPSKILL::RANK::B: COUNT(who, uSkillRankB); break;
            case CSDEF::SPSKILL::RANK::C: COUNT(who, uSkillRankC); break;
            default: COUNT(who, uSkillRankD);
        }
        earn(who, skill.uEP, EP_KIND::SKILL);
        return 1 + std::clamp(help / _mean[1], 0.0, 0.6);
    }
    return 1;
}

void MatchAI::earn(Who who, int points, EP_KIND kind) {
    if (!who || points <= 0) return;
    points = points * at(who).card->uEPLevelRate / 100;
    for (auto* kinds : {&team(who.side).auEpEveryKind, &stats(who).auEpEveryKind})
        (*kinds)[std::size_t(kind)] += std::uint32_t(points);
    team(who.side).uExcitement += std::uint32_t(points);
    stats(who).uExcitement += std::uint32_t(points);
    say(Opcode::EXCITEMENT_ADD, who, {points & 0xFFFF, points >> 16, 0, int(kind)});
}

// Each player gets a new goal every half a second.
void MatchAI::giveGoals() {
    const int attackers = _owner ? _owner.side : _last.side;
    for (int side = 0; side < 2; side++) {
        const bool attacking = side == attackers;
        const double ball = seen(side, _ball).x;
        const auto& shape = _setup.aFormation[std::size_t(side)];
        const double line = attacking ? shape.uOffenseLineHeight : shape.uDefenseLineHeight;
        const double compact = attacking ? shape.uOffenseVCompactness : shape.uDefenseVCompactness;
        const double back = std::clamp((attacking ? ball * 0.7 - 17 : ball - 23) + (line - 5) * 1.5,
                                       attacking ? -36.0 : -42.0, attacking ? 5.0 : 6.0);
        const double depth = (attacking ? std::clamp(ball + 18 - back, 42.0, 50.0) : 33) - (compact - 5) * 1.2;
        const Who first = nearest(side, _ball), second = nearest(side, _ball, first.no);
        each(side, [&](Who who, Player& player) {
            if (_frame < player.nextGoal || player.busyUntil > _frame || who == _owner || who == _next) return;
            player.nextGoal = _frame + 15;
            if (player.role == Role4::GK) {
                const Vec b = seen(side, _ball);
                return send(side, who.no, {-HALF_LENGTH + std::clamp((b.x + HALF_LENGTH) * 0.12, 1.0, 9.0),
                                           std::clamp(b.z * 0.12, -2.6, 2.6)}, WALK);
            }
            if (!attacking && who == first) {
                player.nextGoal = _frame + 6;
                return send(side, who.no, seen(side, _ball) + Vec{-0.3, 0}, DASH);
            }
            if (!attacking && who == second)
                return send(side, who.no, seen(side, _ball) + Vec{-5, _ball.z > 0 ? -2.0 : 2.0}, DASH);
            send(side, who.no, goalOf(side, who.no, attacking, back, depth), RUN);
        });
    }
}

// Where the formation wants a player, moved with the ball; seen by his side.
Vec MatchAI::goalOf(int side, int no, bool attacking, double back, double depth) {
    const Who who{side, no};
    const Player& player = at(who);
    const Vec ball = seen(side, _ball);
    const double up = std::clamp((40 - player.home.x) / 37, 0.0, 1.0);
    Vec goal{back + depth * up, -player.home.z * (attacking ? 1.15 : 0.78) + ball.z * (attacking ? 0.18 : 0.36)};
    if (attacking) {
        const bool supports = player.role == Role4::MF && _random.Chance(0.3 * extra(who, EX_PARAM::SUPPORT_MIND));
        if (player.role == Role4::FW || supports) goal.x += _random.Between(0, 9);
        const double onside = lastLine(1 - side) + _random.Between(-2.2, 0.9);
        goal.x = std::min({goal.x, std::max(onside, ball.x - 1), HALF_LENGTH - 6});
    } else if (ball.x < -22 && player.role != Role4::FW) {         // close to an opponent, on the side of the goal
        double least = 14;
        const Vec from = goal;
        each(1 - side, [&](Who, Player& other) {
            const Vec place = seen(side, other.pos);
            const double way = Length(place - from);
            if (way < least && place.x < -20) least = way, goal = place + Vec{-1.4, place.z > 0 ? -0.8 : 0.8};
        });
    }
    return goal;
}

void MatchAI::send(int side, int no, Vec goal, int style) {
    const Who who{side, no};
    Player& player = at(who);
    const Vec to = Inside(seen(side, goal));
    const double way = Length(to - player.pos);
    if (way < 0.7 || _words.size() > 120) return;
    if (way > 12) style = DASH;
    player.goal = to;
    player.speed = SPEEDS[style] * (0.92 + 0.08 * std::min(1.5, strength(who, PARAM::SPEED, MatchupKind::DEF_TACKLE)));
    if (player.style != style) say(Opcode::MOVE_STYLE, who, {player.role == Role4::GK ? 10 : style});
    player.style = style;
    say(player.moving ? Opcode::MOVE_UPDATE : Opcode::MOVE_START, who,
        {Cm(to.x), Cm(to.z), std::clamp(int(way / player.speed * 1000), 100, 9000)});
    player.moving = true;
}

void MatchAI::move() {
    for (int side = 0; side < 2; side++) each(side, [&](Who who, Player& player) {
        const Vec way = player.goal - player.pos;
        const double length = Length(way), step = player.speed / 30;
        if (length < 1e-6 || (player.busyUntil > _frame && player.role != Role4::GK)) return;
        player.direction = std::atan2(way.z, way.x);
        if (length > step) player.pos = player.pos + way * (step / length);
        else {
            player.pos = player.goal;
            if (player.moving && who != _owner && _words.size() < 140) {
                say(Opcode::MOVE_END, who);
                player.moving = false;
            }
        }
        stats(who).uRunningDist += std::uint32_t(std::min(length, step) * 100);
        const double lungs = double(player.card->auParam[3] + player.card->auAddParam[3]) / _mean[3];
        if (_inPlay) player.stamina = std::max(20.0, player.stamina - step * 0.065 / (0.5 + 0.5 * lungs));
    });
    if (!_owner || _kickAt >= 0) return;
    // The ball comes to the feet, and doesn't jump there.
    const Vec feet = at(_owner).pos + Vec{0.5 * way(_owner.side), 0}, gap = feet - _ball;
    const double length = Length(gap), step = at(_owner).speed / 30 + 0.12;
    _ball = length > step ? _ball + gap * (step / length) : feet;
}

}    // namespace matchai
