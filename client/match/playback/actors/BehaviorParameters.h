// What a player's next motion is chosen by: small numbers that describe his situation, one record for each kind of
// behaviour. The program of that kind reads them by their places.
#pragma once

#include "client/match/playback/MatchUtil.h"
#include "client/workdata/enums/Card.h"

#include <array>
#include <stdexcept>

namespace match::playback::behavior {

// A kind's value is its index in the table of selectors, and that table is sized from WinMove.
// WinMove must therefore stay last: a kind put after it would index past the end.
ENUM(Kind, CatchForward, CatchSide, CatchSideRiseUp, Dribble, Feint, FixedAction, FixedFeint, FreeMove, Head, Idle, KeeperMove,
     Kick, LoseDribble, LoseMove, OutOfPlay, Punching, PuntKick, Sliding, Tackle, Throw, Throwin, Trap, Tumble, Turn, WallJump, WinMove)

#define SLOT(TYPE, NAME, PLACE)                                            \
    TYPE NAME() const { return TYPE(_slots[PLACE]); }                      \
    void Set##NAME(TYPE value) { _slots[PLACE] = int(value); }

class Parameters {
public:
    // SLOT turns this into Special() and SetSpecial(). The place, not the name, is what a program
    // refers to, so moving a slot changes what existing programs read. Places 0 to 4 are the same
    // for every kind. Enums and bools are kept as int.
    SLOT(int, Special, 0)                          // of a run: the class of speed that brings him there in time
    SLOT(CSDEF::CARD::FOOT, Foot, 1)
    SLOT(int, CurrentSpeed, 2)                     // the class in which the last motion ended
    SLOT(int, NextSpeed, 3)
    SLOT(int, BodyDir, 4)                          // eighths of a turn to the right of his heading; -1 is none

    int GetParameter(int place) const {
        // The limit is the size of the kind, not the 15 places of the array. A Dribble record has
        // 13, so place 12 gives its Action and place 13 throws, though the array has room for it.
        // The places come from program words, which can name up to 4095.
        if (place < 0 || place >= _size) throw std::out_of_range("no such parameter of a behaviour");
        // A place that the kind gives no name to still reads as 0, as place 7 does in the records
        // below.
        return _slots[std::size_t(place)];
    }

    // The motion's id in the match's table of them. Each thread has its own chance.
    int SelectAnimation(Util::RndType chance = Util::RndType::Motion) const;
    // Inside the class this method hides the enum of the same name, which is why the type is
    // written as behavior::Kind.
    behavior::Kind Kind() const { return _kind; }

protected:
    // Slots start at 0, but for BodyDir 0 is a real direction, straight ahead, so "none" has to be
    // set by hand. The size must not exceed the 15 slots, since GetParameter checks against the
    // size alone.
    Parameters(behavior::Kind kind, int size) : _kind(kind), _size(size) { _slots[4] = -1; }
    std::array<int, 15> _slots{};

private:
    // It picks the program, and for KeeperMove also permits a cast to
    // MovingAnimationParametersBase, so it must agree with the record's real type.
    behavior::Kind _kind;
    int _size;
};

// Running, dribbling, and what keepers do between their saves.
struct MovingAnimationParametersBase : Parameters {
    // Place 5 has this name in moving records only; in the others it stays 0, not -1.
    SLOT(int, MoveDir, 5)
    bool IsStopImportant = false, Continuous = false;    // not for programs

protected:
    // The Parameters constructor has run by now, so both directions begin as -1.
    MovingAnimationParametersBase(behavior::Kind kind, int size) : Parameters(kind, size) { _slots[5] = -1; }
};

// Heights are classes of 22 cm from 0 to 9.
#define BEHAVIOR(KIND, BASE, SIZE, ...)                                    \
    struct KIND##Parameters : BASE {                                       \
        KIND##Parameters() : BASE(behavior::Kind::KIND, SIZE) {}           \
        __VA_ARGS__                                                        \
    };

// The size is one more than the highest place in use: Forward is at 8, so 9. Kinds without slots
// of their own also have 9, and their places 5 to 8 read as 0.
BEHAVIOR(CatchForward, Parameters, 9, SLOT(int, Height, 6) SLOT(int, Forward, 8))
BEHAVIOR(CatchSide, Parameters, 9, SLOT(int, Height, 6) SLOT(int, Side, 8))
BEHAVIOR(CatchSideRiseUp, Parameters, 10, SLOT(int, Height, 6) SLOT(int, Side, 8) SLOT(bool, Fumble, 9))
BEHAVIOR(Dribble, MovingAnimationParametersBase, 13,
    enum class FootWorkType { Default, In, Avoid, Out, Sole };
    enum class ActionType { Normal, KickNear, KickFar, CP };
    SLOT(FootWorkType, FootWork, 8) SLOT(bool, Accele, 11) SLOT(ActionType, Action, 12))
BEHAVIOR(Feint, Parameters, 9, enum class FeintType { DoubleTouch, Scissors, Roulette }; SLOT(FeintType, Type, 8))
BEHAVIOR(FixedAction, Parameters, 9,
    enum class ActionType { None, SkillOverhead, SkillVolleyShoot, SkillLoopShoot, SkillSlidingShoot, SkillPassCut, SkillHeadingShoot };
    SLOT(int, Height, 6) SLOT(ActionType, Type, 8))
BEHAVIOR(FixedFeint, Parameters, 9,
    enum class FeintType { None, SkillDoubleTouch, SkillScissors, SkillRoulette, SkillElastico };
    SLOT(FeintType, Type, 8))
BEHAVIOR(FreeMove, MovingAnimationParametersBase, 15, SLOT(bool, Jockey, 8) SLOT(bool, Feint, 9) SLOT(bool, Parallel, 10)
    SLOT(bool, Delay, 11) SLOT(bool, Near, 12) SLOT(bool, TurnLocked, 13) SLOT(bool, Hurry, 14))
BEHAVIOR(Head, Parameters, 9, SLOT(int, Height, 6) SLOT(bool, Far, 8))
BEHAVIOR(Idle, Parameters, 12,
    enum class IdleType { Idle, Feint, FreeKick, GoalKick, GoalKeeper, Kickoff, KickoffKicker, PKGoalKeeper, PKEnclose = 9,
                          // PKGoalKeeper is 7 and PKEnclose 9, so 8 is left out and Throwin comes
                          // to 16. Programs compare these numbers, so a new stance belongs at the
                          // end.
                          PKKicker, Stand, Wall, GoalKeeperCoaching, Jockey, Dribble, Throwin };
    SLOT(IdleType, Type, 8) SLOT(bool, Around, 9) SLOT(bool, Ball, 10) SLOT(bool, Mirror, 11))
BEHAVIOR(KeeperMove, MovingAnimationParametersBase, 10, enum class PostureType { High, Mid, Low };
    SLOT(bool, Ball, 8) SLOT(PostureType, Posture, 9))
BEHAVIOR(Kick, Parameters, 11,
    enum class ImpactType { InFront, InSide, InStep, OutSide, Heel };
    enum class RangeType { Mid, Short, Long, Far };
    enum class SpinType { Normal, TopSpin, NoSpin, Curve };
    SLOT(int, Height, 6) SLOT(ImpactType, Impact, 8) SLOT(RangeType, Range, 9) SLOT(SpinType, Spin, 10))
BEHAVIOR(LoseDribble, Parameters, 9)
BEHAVIOR(LoseMove, Parameters, 9)
BEHAVIOR(OutOfPlay, Parameters, 10, enum class ActionType { Move, Goal, Miss, Winner, PKKickSuccess, PKKickFailed, PKWin };
    SLOT(ActionType, Type, 8) SLOT(bool, IsKeeper, 9))
BEHAVIOR(Punching, Parameters, 9, SLOT(int, Height, 6) SLOT(int, Forward, 8))
BEHAVIOR(PuntKick, Parameters, 9)
BEHAVIOR(Sliding, Parameters, 10, SLOT(bool, Keep, 8) SLOT(bool, Keeper, 9))
BEHAVIOR(Tackle, Parameters, 9)
BEHAVIOR(Throw, Parameters, 9, SLOT(bool, Near, 8))
BEHAVIOR(Throwin, Parameters, 10, SLOT(bool, Release, 8) SLOT(KickParameters::RangeType, Range, 9))
BEHAVIOR(Trap, Parameters, 10, enum class PositionType { In = 1, Out, Sole, Heel, Breast, Head };
    SLOT(int, Height, 6) SLOT(bool, Back, 8) SLOT(PositionType, Position, 9))
BEHAVIOR(Tumble, Parameters, 9)
BEHAVIOR(Turn, Parameters, 9, enum class MoveType { FreeMove, Dribble, GoalKeeper, BallHold }; SLOT(MoveType, Type, 8))
BEHAVIOR(WallJump, Parameters, 10, SLOT(bool, IsDefense, 8) SLOT(bool, Hit, 9))
BEHAVIOR(WinMove, Parameters, 9)

#undef BEHAVIOR
#undef SLOT

}    // namespace match::playback::behavior
