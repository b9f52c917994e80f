// What players are worth: parameters, senses and special skills; and what they earn.
#include "standin/matchai/MatchAI.h"

#include <algorithm>

namespace matchai {

using CSDEF::SPSKILL::CATEGORY, CSDEF::SPSKILL::GROUP, CSDEF::SPSKILL::RANK;
using DravoInterface::Knack;

namespace {

// Rates are in tenths of a percent.
double changed(double value, const Knack::TargetParam& target, int scoreDifference) {
    using enum CSDEF::KNACK::TARGET_PARAM_VALUE_CAT;
    // Kinds that go by score count once per goal of difference, whoever leads; at a draw they
    // change nothing.
    const double much = target.valuecat == FIXED_VALUE_BY_SCORE_DIFF || target.valuecat == RATE_BY_SCORE_DIFF ? std::abs(scoreDifference) : 1;
    const bool isRate = target.valuecat == RATE || target.valuecat == RATE_BY_SCORE_DIFF;
    // A rate of 50 at two goals' difference turns 80 into 80 * 1.1 = 88; a fixed 5 turns it into
    // 85. The result doesn't fall below zero.
    return std::max(0., isRate ? value * (1 + target.value * much / 1000) : value + target.value * much);
}

// A group or rank of 0 asks for nothing, so a sense with neither fits any skill.
bool fits(const Knack& sense, const DravoInterface::SpSkill& skill) {
    return (!int(sense.eSpSkillGroup) || sense.eSpSkillGroup == skill.eGroup) &&
           (!int(sense.eSpSkillRank) || sense.eSpSkillRank == skill.eRank);
}

}    // namespace

// A condition of 0 is no condition; all the others must hold at this moment. The answer can change
// with clock and score, so it is asked anew each time.
bool MatchAI::works(Who who, const Knack& sense) const {
    using enum CSDEF::KNACK::SCORE_DIFF;
    if (sense.nID < 0 || !sense.bBeforeMatchEnable) return false;
    // One bit for each part of the match: 1 and 2 for the first half and its added time, 4 and 8
    // for the second. A shootout has its own bit, whatever the clock says.
    const unsigned now = _shootout ? CSDEF::KNACK::MATCH_TIME_PK_MATCH : (_half ? 4U : 1U) << (_clock > _halfFrames);
    if (sense.uOnMatchCondMatchTime && !(sense.uOnMatchCondMatchTime & now)) return false;
    const int lead = this->lead(who.side);
    if (int(sense.eOnMatchCondScoreDiff) && sense.eOnMatchCondScoreDiff != (lead > 0 ? LEAD : lead < 0 ? BEHIND : EVEN)) return false;
    // Numbers below PLAYER_MAX belong to the starting team, higher ones to substitutes.
    const auto came = who.no < DravoDef::PLAYER_MAX ? CSDEF::KNACK::SUB::START_MEMBER : CSDEF::KNACK::SUB::SUB_MEMBER;
    return !int(sense.eOnMatchCondSub) || sense.eOnMatchCondSub == came;
}

// Visits the senses of the card first, then the additional ones of the same slot. The order
// matters where changes build on each other: a fixed 10 and then a rate of 10 percent give more
// than the reverse.
template <class Do> void MatchAI::eachSense(Who who, Do what) const {
    const auto tell = [&](const Knack& sense) { if (works(who, sense)) what(sense); };
    for (const Knack& sense : at(who).card->aKnack) tell(sense);
    for (const Knack& sense : _setup.aAdditionalKnack[std::size_t(DravoInterface::PlayerIndex(who.side, who.no))].aKnack) tell(sense);
}

// Between two scenes nothing changes what works. Senses for a kind of skill wait for such a skill.
void MatchAI::refresh(Who who) {
    Player& player = at(who);
    // Starts again from the card at every call, so the effects of earlier scenes don't pile up.
    for (std::size_t i = 0; i < player.param.size(); i++)
        player.param[i] = (double(player.card->auParam[i]) + player.card->auAddParam[i]) * player.form * _help[std::size_t(who.side)];
    for (std::size_t i = 0; i < player.extra.size(); i++) player.extra[i] = player.card->auExParam[i];
    player.points = player.card->uEPLevelRate;
    // Percentages that senses may change: skills scales the chance in skill(), and points, set
    // above from the card, scales what earn() gives.
    player.lungs = player.skills = 100;
    eachSense(who, [&](const Knack& sense) {
        // These are left for use(), which adds them when a fitting skill is played. Counting them
        // here as well would help twice.
        if (int(sense.eSpSkillGroup) || int(sense.eSpSkillRank)) return;
        for (const auto& target : sense.aTargetParam) {
            using enum CSDEF::KNACK::TARGET_PARAM_CAT_1;
            // cat2 comes from the card's data and is checked against the size before it becomes an
            // index. A target of another kind yields nullptr and is passed over.
            double* value = target.cat1 == CARD_PARAM && target.cat2 < player.param.size()           ? &player.param[target.cat2]
                            : target.cat1 == CARD_HIDDEN_PARAM && target.cat2 < player.extra.size() ? &player.extra[target.cat2]
                            : target.cat1 == STAMINA                                                ? &player.lungs
                            : target.cat1 == EP                                                     ? &player.points
                            : target.cat1 == SPSKILL                                                ? &player.skills
                                                                                                    : nullptr;
            if (value) *value = changed(*value, target, lead(who.side));
        }
    });
    // The limit comes after all senses, so that a later one can't lift a value over it again.
    for (double& value : player.extra) value = std::min(value, 150.);
}

// Measured against the mean of that parameter, so 1 is an average player. With param 120, mean
// 100, fit 1, stamina 50 and a rate of 100, tired is 0.5 and the result 1.2 * 0.65 = 0.78.
// Tiredness takes 60 percent at most, and the floor of 0.05 keeps a duel from dividing by zero.
double MatchAI::strength(Who who, PARAM param, MatchupKind kind) const {
    const Player& player = at(who);
    const auto index = std::size_t(param);
    const double tired = (1 - player.stamina / 100) * _setup.match.auMatchupHPCorrectRate[std::size_t(kind)] / 100;
    return std::max(0.05, player.param[index] / _mean[index] * player.fit * std::max(0.4, 1 - 0.7 * tired));
}

// even is the chance of a when both are equally strong, and must lie below 1. With even 0.5, equal
// strengths give odds of 1 and so 0.5; twice the strength gives odds of 2.83 and about 0.74.
bool MatchAI::duel(double a, double b, double even) {
    const double odds = std::pow(a / b, 1.5) * even / (1 - even);
    return _random.Chance(odds / (1 + odds));
}

// A special skill helps in a duel of its kind, now and then, and then rests.
double MatchAI::skill(Who who, GROUP group, CATEGORY* used) {
    // Gives the factor for the duel, 1 if no skill comes. The first slot that fires ends the
    // search, so at most one is used; the caller's used stays untouched otherwise.
    const Player& player = at(who);
    if (!_setup.match.bSpSkill || _phase != Phase::PLAY) return 1;
    for (std::size_t i = 0; i < player.card->aSpSkill.size(); i++) {
        const auto& skill = player.card->aSpSkill[i];
        if (skill.nID < 0 || skill.eGroup != group || !skill.uLevel || _frame < player.skillRestsUntil[i]) continue;
        // A due lesson goes off without a draw. Else a ratio of 20 at 100 percent gives a chance
        // of 0.2, and 0.4 in the tutorial.
        if (lesson(who) != int(i) && !_random.Chance(skill.uRatio * player.skills / (_setup.match.bTutorial ? 5000 : 10000))) continue;
        if (used) *used = skill.eCategory;
        return use(who, i);
    }
    return 1;
}

double MatchAI::use(Who who, std::size_t index) {
    Player& player = at(who);
    const auto& skill = player.card->aSpSkill[index];
    // 30 frames make a second, so 10 seconds are 300 frames; the tutorial halves the rest.
    player.skillRestsUntil[index] = _frame + skill.uRecoverySec * (_setup.match.bTutorial ? 15 : 30);
    say(Opcode::SPSKILL_EFFECT_START, who, {skill.nID, int(skill.eRank)});
    double help = skill.nEffectivenessOfe + skill.nEffectivenessTec + skill.nEffectivenessDef + skill.nEffectivenessPow +
                  skill.nEffectivenessSpd;
    // All fitting senses are announced, but only those bound to a group or rank add to the help
    // here.
    eachSense(who, [&](const Knack& sense) {
        if (!fits(sense, skill)) return;
        say(Opcode::KNACK_EFFECT, who, {sense.nID, 0, 0});
        if (!int(sense.eSpSkillGroup) && !int(sense.eSpSkillRank)) return;     // has helped all along
        // Only the gain over the mean counts: with a mean of 60, a rate of 100 adds 66 - 60 = 6.
        for (const auto& target : sense.aTargetParam)
            if (int(target.cat1)) help += changed(_mean[1], target, lead(who.side)) - _mean[1];
    });
    // A helped skill puts off the next lesson by at least a quarter of a half, even if it came by
    // chance.
    if (isHelped(who, skill)) _lessons[3] |= isBetween(30, 45), _nextLesson = std::max(_nextLesson, _frame + _halfFrames / 4);
    else _lessons[2] |= isBetween(20, 30);
    player.skillEnds = _frame + 45;                                            // long enough to be seen
    const bool isOfShot = skill.eGroup == GROUP::SHOOT || skill.eGroup == GROUP::GK || skill.eGroup == GROUP::PK;    // which has words of its own
    if (!isOfShot && isQuietFor(4)) comment(Voice::SKILL, who);
    COUNT(who, uSkill);
    switch (skill.eRank) {
        case RANK::A: COUNT(who, uSkillRankA); break;
        case RANK::B: COUNT(who, uSkillRankB); break;
        case RANK::C: COUNT(who, uSkillRankC); break;
        default: COUNT(who, uSkillRankD);
    }
    earn(who, skill.uEP, EP_KIND::SKILL);
    // The help becomes a factor between 1 and 1.6, so a skill can't harm its owner: a help of 30
    // at a mean of 60 gives 1.5.
    return 1 + std::clamp(help / _mean[1], 0.0, 0.6);
}

// The tutorial explains a skill of rank A that a sense of rank A helps.
bool MatchAI::isHelped(Who who, const DravoInterface::SpSkill& skill) const {
    bool isHelped = false;
    // Goes through works(), so the same skill may be helped at one moment and not at another, as
    // clock and score change.
    if (skill.eRank == RANK::A) eachSense(who, [&](const Knack& sense) { isHelped |= fits(sense, skill) && sense.uCardKnackRank == std::uint32_t(CSDEF::KNACK::RANK::A); });
    return isHelped;
}

// Which one of his that is, or -1. From time to time who has one gets the ball and uses it: the player may not have come so far yet.
int MatchAI::lesson(Who who) const {
    // _nextLesson, moved on by use(), keeps the lessons apart. Outside the tutorial no skill is
    // forced.
    if (!_setup.match.bTutorial || !_setup.match.bSpSkill || _frame < _nextLesson) return -1;
    for (int i = 0; i < 3; i++) {
        const auto& skill = at(who).card->aSpSkill[std::size_t(i)];
        // Only a skill that could be played now is named. It still waits in skill() until a duel
        // of its group comes.
        if (skill.nID >= 0 && skill.uLevel && _frame >= at(who).skillRestsUntil[std::size_t(i)] && isHelped(who, skill)) return i;
    }
    return -1;
}

void MatchAI::earn(Who who, int points, EP_KIND kind) {
    if (!who || points <= 0) return;
    // The player's percentage is applied first, so totals and message agree: 20 points at 150
    // count as 30.
    points = int(points * at(who).points / 100);
    // Team and player are raised together, both by kind and in total, so the sums stay equal.
    for (auto* kinds : {&team(who.side).auEpEveryKind, &stats(who).auEpEveryKind})
        (*kinds)[std::size_t(kind)] += std::uint32_t(points);
    team(who.side).uExcitement += std::uint32_t(points);
    stats(who).uExcitement += std::uint32_t(points);
    // The points are sent in two parts, the low 16 bits and the rest: 70000 becomes 4464 and 1.
    say(Opcode::EXCITEMENT_ADD, who, {points & 0xFFFF, points >> 16, 0, int(kind)});
}

// Each team brings a challenge, and both try both of them. Some can only be told at the end.
void MatchAI::judgeChallenges(bool atEnd) {
    // The owner of a challenge is judged before his opponent. If only the faster one wins and both
    // get there in the same call, it is his.
    for (const int owner : {0, 1})
        for (const int side : {owner, 1 - owner}) {
            const auto& challenge = _setup.match.vsChallenge[std::size_t(owner)];
            auto& done = _challengesDone[std::size_t(owner)];
            bool& isDone = done[std::size_t(side)];
            // What is done stays done, even if a lead is lost later. An empty challenge has a
            // negative nID.
            if (challenge.nID < 0 || isDone || (challenge.bIsFasterWin && done[std::size_t(1 - side)])) continue;
            const auto &mine = team(side), &theirs = team(1 - side);
            const int norm = challenge.nNorma;
            int most = 0;
            for (int no = 0; no < DravoDef::MEMBER_MAX; no++) most = std::max<int>(most, stats({side, no}).uScore);
            switch (challenge.eCategory) {
                using enum CSDEF::VS::CHALLENGE_CAT;
                // At least one goal, or a norm of 0 would be met at 0:0.
                case LEAD_SCORE: isDone = lead(side) >= std::max(1, norm); break;
                case HAT_TRICK: isDone = most >= std::max(3, norm); break;
                case SCORED_MFDFGK: isDone = _goalsFromBehind[std::size_t(side)] >= norm; break;
                case SHOOT_COUNT: isDone = mine.uShoot >= norm; break;
                case GOALED_ON_OUTSIDE_PA: isDone = _farGoals[std::size_t(side)] >= norm; break;
                case SP_SKILL_COUNT: isDone = mine.uSkill >= norm; break;
                case SCORED_COUNT: isDone = mine.uInMatchScore >= norm; break;
                case GOAL_DIFF_WIN: isDone = atEnd && lead(side) >= std::max(1, norm); break;
                case YELLOW_CARD_NUM: isDone = atEnd && mine.uYellowCard <= norm; break;
                case NO_LOST_POINT: isDone = atEnd && !theirs.uInMatchScore; break;
                case LOST_POINT_NUM: isDone = atEnd && theirs.uInMatchScore <= norm; break;
                // Multiplied out instead of divided, so an opponent without points is no special
                // case. With a norm of 120, 600 against 500 just suffices.
                case EP_RATE_ON_FINISHED: isDone = atEnd && mine.uExcitement * 100.0 >= double(norm) * theirs.uExcitement; break;
            }
            // The message needs a player of the side that made it: the last one on the ball if he
            // is theirs, else their keeper.
            const Who by = _last.side == side && _last ? _last : keeper(side);
            // Reached only while the challenge was still open above, so each success is told once.
            if (isDone) say(Opcode::VS_CHALLENGE_COMPLETED, by, {challenge.nID, owner});
        }
}

}    // namespace matchai
