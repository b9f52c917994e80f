// The words in which the match AI tells what happened in a frame: commands, each followed by its operands.
#pragma once

#include "client/match/engine/DravoDef.h"
#include "client/workdata/enums/Match.h"

#include <array>

namespace DravoAIQueue {

// The value of an opcode below OPCODE_NUM is its place in s_anOprandNum, so one that is inserted
// needs its operand count at the same place and OPCODE_NUM raised. OPCODE_END has all ten opcode
// bits set and lies outside the table.
ENUM(Opcode, NONE, MATCH_START, MATCH_END, SCENE_START, SCENE_END, INPLAY, OUTOFPLAY, PKMATCH_START, PKMATCH_END,
     PKMATCH_GOAL, PKMATCH_NEXT_KICKER, HP, INJURY, FOUL_CARD, KICKEDOUT_PLAY, MEMBER_CHANGE, CAPTAIN_CHANGE,
     BP_DRIBBLE_START, BP_DRIBBLE_UPDATE, BP_DRIBBLE_END, BP_DRIBBLE_STOP, BP_PASS, BP_CLEAR, BP_SHOOT, BP_DIRECT_PASS,
     BP_DIRECT_CLEAR, BP_DIRECT_SHOOT, BP_TRAP, MOVE_START, MOVE_UPDATE, MOVE_END, MOVE_STOP, MOVE_STYLE, MOVE_YOROKE,
     MOVE_SLIDING, MOVE_TRAP_LOW, MOVE_TRAP_MID, MOVE_TRAP_HIGH, LOOKAT_LOCK, LOOKAT_UNLOCK, ACTION_BEGIN, ACTION_END,
     GK_HAND, GK_FOOT, GK_THROW, GK_PUNTKICK, BALLKICK_GROUNDER, BALLKICK_FLY, BALLKICK_DRIVE, BALLKICK_NOROTATE,
     BALLKICK_HOOK, BALLKICK_SLICE, BALLKICK_TRICK, BALLHOLD, BALLDIRECT, BALLCATCH, BALLPUNCHING, MATCHUP_BP_WIN,
     MATCHUP_BP_LOSE, MATCHUP_POINT, EXCITEMENT_ADD, SPSKILL_EFFECT_START, SPSKILL_EFFECT_END, KNACK_EFFECT,
     OFFSIDE_LINE, VS_CHALLENGE_COMPLETED, SOUND_CHANT_START, SOUND_CHANT_END, SOUND_COMMENTARY, SOUND_AUDIENCE_START,
     SOUND_AUDIENCE_END, ANIM_BEGIN, ANIM_HIT, ANIM_END, OPCODE_END = 1023)

constexpr int OPCODE_NUM = 74, AIQUEUE_MAX = 160;

// How many operands follow each opcode.
constexpr std::array<std::uint8_t, OPCODE_NUM> s_anOprandNum{
    0, 0, 0, 1, 3, 0, 0, 0, 0, 1, 2, 1, 1, 1, 0, 1, 1, 3, 3, 0, 3, 1, 1, 0, 2, 1, 1, 1, 3, 3, 0, 3, 1, 0, 0, 0, 0,
    0, 2, 0, 1, 0, 5, 5, 1, 1, 5, 5, 5, 5, 5, 5, 5, 3, 3, 3, 5, 2, 2, 5, 4, 2, 0, 3, 1, 2, 1, 1, 2, 1, 1, 5, 5, 5};

// What operands hold.
using SetPlay = CSDEF::MATCH::SETPLAY;
ENUM(OutOfPlay, NONE, GOAL, OWN_GOAL, MY_GOALLINE_OUT, ENEMY_GOALLINE_OUT, TOUCHLINE_OUT, FOUL, OFFSIDE,
     TIMEUP_1ST_HALF, TIMEUP_2ND_HALF)
ENUM(TrapDirectHeight, GROUNDER, VOLLEY, HEADING, JUMPING_HEAD)
ENUM(MoveStyle, ACTIONMOVE, STOP, WALK, RUN, DASH, SKILLDASH, KANI, CUTIN, STRAIGHT_DRIBBLE, CHASING, GK_MOVE, GK_DASH,
     GK_IDLE, THROWIN_IDLE, OF_WALL_IDLE, DF_WALL_IDLE, ANIMMOVE, DELAY)

// A command, or one of its operands.
struct drvAIQueue {
    // From the low end: ten bits of opcode, five of player, one of side. Opcode 5 for player 3 of
    // side 1 is 5 + 3 x 1024 + 32768 = 35845. An operand may fill all 16 bits, so the getters make
    // sense for commands alone.
    std::uint16_t value = 0;

    constexpr drvAIQueue() = default;
    constexpr explicit drvAIQueue(std::uint16_t word) : value(word) {}
    // A player above 31 would spill into the bit of the side.
    constexpr drvAIQueue(Opcode opcode, DravoDef::Side side, int player)
        : value(std::uint16_t(int(opcode) | player << 10 | int(side) << 15)) {}

    constexpr Opcode GetOpcode() const { return Opcode(value & 0x3FF); }
    constexpr int GetPlayer() const { return value >> 10 & 0x1F; }
    constexpr DravoDef::Side GetSide() const { return DravoDef::Side(value >> 15); }
    // Numbers outside the table, OPCODE_END among them, count as having no operands instead of
    // being looked up past its end. Readers step on by one more than this, or they would take
    // operands for commands.
    constexpr int GetOprandNum() const { return (value & 0x3FF) < OPCODE_NUM ? s_anOprandNum[value & 0x3FF] : 0; }
};

// The words of one frame. The last command is OPCODE_END.
struct drvAIQueueArray {
    // 160 words of 2 bytes and a num of 4 make the 324 below.
    std::array<drvAIQueue, AIQUEUE_MAX> aique;
    std::uint32_t num = 0;
};
static_assert(sizeof(drvAIQueueArray) == 324);

}    // namespace DravoAIQueue
