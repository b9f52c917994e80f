// What happens in a match, and how players and the ball move: the words that messages, playback and display share.
#pragma once

#include "engine/data/Enum.h"

namespace match::playback {

ENUM(OutOfPlayCause, None, Goal, OwnGoal, OurGoallineOut, TheirGoallineOut, TouchlineOut, Foul, Offside, Timeup1stHalf,
     Timeup2ndHalf, MatchEnd, PenaltyShootoutSuccess, PenaltyShootoutMiss)

// What interrupts play to be shown.
ENUM(DemoStage, None, KickOff, Goal, Foul, NoCardFoul, Injury, MemberChange, Offside, Timeup1stHalf, Timeup2ndHalf,
     PenaltyShootout, GoalMiss, OwnGoal, MyGoalLineOut, EnemyGoalLineOut, TouchLineOut, Skill, SceneEnd, BeginResume,
     Resume)

ENUM(BallMoveType, Kick, Dribble, Throw)
ENUM(BallOrbit, Grounder, Fly, Drive, NoRotate, Hook, Slice, Trick)
ENUM(BallActionType, None, Pass, Kick, Shoot, Anonymous, Throw, PuntKick, CatchForward, CatchSide, Punching)
ENUM(BallPlayType, None, Volley, Heading, JumpingHead, Overhead, Loop, Sliding)

ENUM(IdleType, Normal, DefenceWall, OffenseWall, Throwin, GoalKeeper, PKKicker, FKKicker)
ENUM(LookAtTarget, Ball, Forward, Side)
// What the body faces while its player moves.
ENUM(BodyDirTarget, MovingDestination, LookAtPos, LookAtBall, LookAtBallMoveFrom, Fixed)

}    // namespace match::playback
