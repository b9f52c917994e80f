// A match that is computed: 22 players on a pitch, 30 steps a second, the same for the same seed on every machine.
//
// Nobody fights for the ball. How a flight ends is decided when the ball is kicked, by a duel of strengths, and the
// players run accordingly. Lengths are metres, times frames; a side attacks towards way() and sees the pitch with seen().
//
// Chances may use exp and pow, whose last bit differs between machines. Places must not.
#pragma once

#include "client/match/engine/DravoAIQueue.h"
#include "client/match/engine/DravoResults.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <vector>

namespace matchai {

using CSDEF::MATCH::EP_KIND, CSDEF::MATCH::SETPLAY;
using DravoAIQueue::MoveStyle, DravoAIQueue::Opcode, DravoAIQueue::OutOfPlay;
using DravoDef::MatchupKind, DravoDef::PlayerAction, DravoDef::Role4;
using CSDEF::CARD::EX_PARAM, CSDEF::CARD::PARAM;
using Touch = DravoAIQueue::TrapDirectHeight;

constexpr double HALF_LENGTH = 52.63, HALF_WIDTH = 34.05, HALF_GOAL = 3.67, AREA = 16.5;
constexpr double GROUND = 0.11, KNEE = 0.5, SHOULDER = 1.3, HEAD = 1.8, ABOVE_HEAD = 2.1;      // heights of the ball's centre

struct Vec {
    double x = 0, z = 0;
    friend Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.z + b.z}; }
    friend Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.z - b.z}; }
    friend Vec operator*(Vec a, double k) { return {a.x * k, a.z * k}; }
};
inline double Length(Vec a) { return std::sqrt(a.x * a.x + a.z * a.z); }

class Random {
public:
    explicit Random(std::uint64_t seed) : _state(seed) { _state = Next(); }    // mixed, or neighbours would be alike
    std::uint64_t Next();
    double Unit() { return double(Next() >> 11) * 0x1p-53; }
    bool Chance(double chance) { return Unit() < chance; }
    double Between(double low, double high) { return low + (high - low) * Unit(); }

private:
    std::uint64_t _state;
};

struct Player {
    const DravoInterface::CardPlayer* card = nullptr;
    Vec pos, goal, home, velocity;
    Role4 role{};
    DravoDef::Role place{};
    double fit = 1;                                                            // for the place in which he came on
    double speed = 0, direction = 0, stamina = 100, dribbled = 0;
    MoveStyle style = MoveStyle::ACTIONMOVE;
    int busyUntil = 0, nextGoal = 0, actionEnds = 0, skillEnds = 0;            // 0: nothing that must be ended
    bool on = false, wasOn = false, moving = false, looks = false;             // at a place, whatever his way
    std::array<int, 3> skillRestsUntil{};

    // The card with the form of the day and the senses that work now; the last three in percent.
    double form = 1;
    std::array<double, 7> param{};
    std::array<double, 38> extra{};
    double points = 100, lungs = 100, skills = 100;
};

// A player of one side, or nobody.
struct Who {
    int side = 0, no = -1;
    explicit operator bool() const { return no >= 0; }
    bool operator==(const Who&) const = default;
};

// What commentators are told to speak of: group_cat_2 of MasterSoundVoice, which also has what replays are told with.
enum class Voice {
    MATCH_START = 1, HALF_TIME = 3, KICK_OFF, SHOT, SAVE, MISS, GOAL, OWN_GOAL, OFFSIDE, FOUL, CARD, INJURY, POST, SKILL, CHANGE,
    BUILD_UP, FREE_KICK, PENALTY, CORNER, GOAL_KICK, SHOOT_OUT, SENT_OFF = 25, MATCH_END = 30
};
enum class Cheer { EXCITED, GOAL = 2, GOAL_OF_GUESTS, SIGH = 7, CLAP = 9, JOY, SHOT = 12 };

class MatchAI {
public:
    explicit MatchAI(const DravoInterface::drvInitData& setup);

    bool Run(const DravoInterface::drvData& control);      // one frame; false in the last one, whose words still count
    const std::vector<std::uint16_t>& Words() const { return _words; }
    DravoInterface::drvMatchInfo Info() const;
    const DravoInterface::drvResultData& Result();

    // Plays the first half, and tells whether it has in time what the tutorial waits for: a goal of the home team and a skill, then another
    // goal and a skill that a sense helps.
    bool HasLessons();

    enum { HEAT_BALL = 36, HEAT_TEAM = 37, HEAT_NUM = 39 };
    DravoInterface::drvHeatmapInfo Heatmap(int of) const;  // of a player by his index, the ball, or HEAT_TEAM + side

private:
    enum class Phase { START, DEAD, SETUP, PLAY, SHOOTOUT, OVER };
    enum class End { PASS, CUT, LOOSE, GOAL, CATCH, PUNCH, WIDE, POST, BLOCK, OUT, OFFSIDE };

    struct Kick {
        PlayerAction action{};
        Opcode orbit{};
        Vec to;
        double height = 0, seconds = 0;
        End end = End::PASS;
        Who next;                                  // who touches the ball then
        int receiver = -1;                         // whom the kicker means, or nobody for shots
        std::optional<Touch> direct = {};          // played on at once, without a first touch
    };
    struct Flight {
        Vec from, to;
        double fromHeight = 0, toHeight = 0;
        int start = 0, end = 0;
        End how = End::PASS;
        bool rolls = false, flying = false;
        double behind = 0;                         // the line, where a throw-in begins: only seen, not played with

        Vec At(int frame) const;
        double HeightAt(int frame) const;
        double part(int frame) const { return (frame - start) / double(std::max(1, end - start)); }
    };
    struct Pass {
        Who to;
        Vec spot;
        bool high = false;
        double worth = -1e9;
    };

    // Flow.cpp
    void stop(OutOfPlay cause, Who who, Vec at);
    void score(Who who, bool own);
    void endHalf(Who who);
    void nextInShootout();
    void change(int side);
    void force(CSDEF::MATCH::FORCE_RESTART scene);

    // Scenes.cpp
    void setScene();
    void placeAll(bool kickOff);
    void placeForSetPlay(Who taker);
    void makeReady();
    void restart();

    // Choices.cpp
    void play();
    void fly();
    void decide();
    Pass bestPass(Who who);
    Kick passTo(const Pass& pass);
    bool cross();
    void clear();
    void carry();
    bool playOn();

    // Kicks.cpp
    double roomFor(int side) const;
    void shoot(double chance, std::optional<Touch> direct = {});
    void begin(Kick kick);
    void contact();
    void announce(const Kick& kick);
    void contest(Kick& kick);
    void dive(Who keeper, Kick& kick);
    void meet(Who who, Vec at, double& seconds);
    void launch(Vec to, double height, double seconds, End how, bool rolls);
    void bounce(Vec to, double height, double seconds, OutOfPlay cause = OutOfPlay::NONE, Who except = {});

    // Touches.cpp
    void arrive();
    void save(Who keeper);
    void header();
    void own(Who who);
    void take(Who who, bool touch = true);
    void challenge();
    void foul(Who by, Who on, int card, int injury);
    void closeGap(Who gone);

    // Players.cpp
    void giveGoals();
    Vec goalOf(int side, int no, bool attacking, double back, double depth);
    void send(Who who, Vec goal, MoveStyle style);
    void run(Who who, Vec goal, double seconds, bool dribbles = false);
    void halt(Who who, int frames);
    bool isHit(Who who, Vec goal, double speed) const;
    void makeWay();
    void move();
    double timeTo(Who who, Vec goal, double speed) const;                      // seconds, with the start and the turn
    void setStyle(Who who, MoveStyle style);
    void lookAt(Who who, Vec place);
    void begin(Who who, PlayerAction action, int frames = 0);
    void endActions();

    // Skills.cpp
    void refresh(Who who);
    bool works(Who who, const DravoInterface::Knack& sense) const;
    template <class Do> void eachSense(Who who, Do what) const;
    double strength(Who who, PARAM param, MatchupKind kind) const;             // 1 for an average player
    double extra(Who who, EX_PARAM param) const {                              // likewise
        return (50 + at(who).extra[std::size_t(param)]) / (50 + _meanExtra[std::size_t(param)]);
    }
    double skill(Who who, CSDEF::SPSKILL::GROUP group, CSDEF::SPSKILL::CATEGORY* used = nullptr);
    double use(Who who, std::size_t index);
    bool isHelped(Who who, const DravoInterface::SpSkill& skill) const;
    int lesson(Who who) const;
    bool duel(double a, double b, double even);
    void earn(Who who, int points, EP_KIND kind);
    void judgeChallenges(bool atEnd);

    void say(Opcode opcode, Who who, std::initializer_list<int> operands = {});
    void say(Opcode opcode) { say(opcode, {0, 0}); }
    // Commentators and crowd are on the player's side: what is good for `side` is told as the first kind if that is his, else as the second.
    bool pleases(int side) const { return side == _setup.match.uUserSide; }
    void comment(Voice what, Who who, int kind = 1) {
        _saidAt = _frame;
        if (_setup.match.bCommentary) say(Opcode::SOUND_COMMENTARY, who, {int(what), kind});
    }
    void commentFor(int side, Voice what, Who who) { comment(what, who, pleases(side) ? 1 : 2); }
    void cheer(Cheer what, bool begins = true) {
        if (_setup.match.bAudience) say(begins ? Opcode::SOUND_AUDIENCE_START : Opcode::SOUND_AUDIENCE_END, {0, 0}, {int(what)});
    }
    bool isQuietFor(int seconds) const { return _frame - _saidAt > seconds * 30; }
    void cheerGoal(int side) {
        cheer(pleases(side) ? Cheer::GOAL : Cheer::GOAL_OF_GUESTS);
        if (!pleases(side)) cheer(Cheer::SIGH);
    }
    double way(int side) const { return (side == 0) == (_half == 0) ? -1 : 1; }
    Vec seen(int side, Vec at) const { return at * way(side); }                // by the side itself, and back
    bool isBeforeGoal(int side, Vec at) const { return seen(side, at).x > HALF_LENGTH - 12 && std::abs(at.z) < 14; }    // the goal that it shoots at, within reach of a header
    Player& at(Who who) { return _players[std::size_t(who.side)][std::size_t(who.no)]; }
    const Player& at(Who who) const { return _players[std::size_t(who.side)][std::size_t(who.no)]; }
    Who keeper(int side) const;
    Who nearest(int side, Vec at, int except = -1, bool withKeeper = false) const;
    Who nearestOfAll(Vec at, Who except = {}) const;
    double lastLine(int side) const;               // of its defenders, seen by the others
    DravoInterface::TeamStats& team(int side) { return _result.aTeamStats[std::size_t(side)]; }
    const DravoInterface::TeamStats& team(int side) const { return _result.aTeamStats[std::size_t(side)]; }
    // What a side has planned, from -5 to 5: whether its changes help the defence or the attack, and how active it plays.
    enum Plan { CHANGE, ACTIVE };
    int plan(int side, Plan which) const {
        const int value = _setup.match.auMemberChangePlan[std::size_t(side * 2 + which)], planned = value > 10 ? 0 : value - 5;    // developers' matches have none
        const bool isLate = _half && _clock > _halfFrames * 0.7;               // who is behind attacks then, whatever comes of it
        return which == ACTIVE && isLate && lead(side) < 0 ? std::min(planned + 3, 5) : planned;
    }
    int lead(int side) const { return team(side).uInMatchScore - team(1 - side).uInMatchScore; }
    DravoInterface::PlayerStats& stats(Who who) {
        return _result.aPlayerStats[std::size_t(DravoInterface::PlayerIndex(who.side, who.no))];
    }
    std::uint16_t minutes() const;
    bool isBetween(int from, int to) const { return !_half && from < (minutes() & 0xFF) && (minutes() & 0xFF) < to; }
    template <class Do> void each(int side, Do what) {
        for (int no = 0; no < DravoDef::MEMBER_MAX; no++)
            if (Player& player = at({side, no}); player.on) what(Who{side, no}, player);
    }
    template <class Do> void each(Do what) { each(0, what), each(1, what); }

    DravoInterface::drvInitData _setup;
    Random _random;
    std::array<std::array<Player, DravoDef::MEMBER_MAX>, 2> _players;
    std::array<double, 2> _help{1, 1};             // for the weaker team, if the server wants that
    std::array<double, 7> _mean{};                 // of all who start, by PARAM
    std::array<double, 38> _meanExtra{};
    double _meanShot = 1, _meanKeeper = 1;
    std::array<int, 2> _backs{};                   // that its formation has
    std::vector<std::uint16_t> _words;
    DravoInterface::drvResultData _result;
    std::array<std::array<std::uint32_t, 247>, HEAT_NUM> _heat{};

    Phase _phase = Phase::START;
    int _frame = 0, _saidAt = 0, _halfBegan = 0, _goesOnAt = 0, _half = 0, _clock = 0, _halfFrames = 0, _added = 0, _kickOffSide = 0;
    bool _inPlay = false, _shootout = false, _mustEnd = false, _isLoud = false;
    int _shootoutKicks = 0, _nextLesson = 0;
    std::array<bool, 4> _lessons{};                // which ones came in time: see HasLessons()
    std::array<int, 2> _changesLeft{3, 3}, _shootoutGoals{}, _possession{}, _farGoals{}, _goalsFromBehind{};
    std::array<std::array<bool, 2>, 2> _challengesDone{};    // of each team, by each of them

    CSDEF::MATCH::FORCE_RESTART _forced{};         // what was asked for last
    SETPLAY _setPlay = SETPLAY::KICKOFF;           // that comes next, or that play began with until the second touch
    Who _taker;
    Vec _spot;
    Who _hurt;                                     // in the foul that has stopped play; told after it, or nobody would see that

    Vec _ball, _lastBall, _shotFrom;
    double _ballHeight = GROUND;
    Who _owner, _last, _next, _assist;             // has the ball, touched it last, will touch it, passed before the last
    bool _inHands = false;
    Who _slider;                                   // has just won the ball, and where
    Vec _slidAt;
    Kick _kick;
    Flight _flight;
    int _kickAt = -1, _decideAt = 0, _pressedUntil = 0, _heldSince = 0;
    OutOfPlay _outCause{};
};

inline int Cm(double metres) { return int(std::lround(metres * 100)); }
inline Vec Inside(Vec a) { return {std::fmin(std::fmax(a.x, -52), 52), std::fmin(std::fmax(a.z, -33.5), 33.5)}; }

// Counts for the team and for the player.
#define COUNT(WHO, NAME) (team((WHO).side).NAME++, stats(WHO).NAME++)

}    // namespace matchai
