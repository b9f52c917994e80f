// Constants and small types that the client and the match AI share. Plain C++ but for the names of fields.
//
// The match AI measures in centimetres, and its z runs the other way round than that of the scene.
#pragma once

#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Team.h"
#include "engine/data/Data.h"

#include <string>

namespace DravoDef {

constexpr int SIDE_NUM = 2, PLAYER_MAX = 11, MEMBER_MAX = 18, ROLE4_MAX = 5, ROLE_MAX = 14, BALLMODE_NUM = 4,
              PLAYERACTION_NUM = 56, MATCHUP_KIND_NUM = 14, CARDPLAYER_ADDITIONAL_KNACK_NUM = 16;

using Side = CSDEF::TEAM::SIDE;
using Role4 = CSDEF::CARD::ROLE4;
using Role = CSDEF::CARD::ROLE;

ENUM(BallMode, KEEP, PASS, SHOOT, FREE)

// What two players meet in.
ENUM(MatchupKind, OFE_SHOOT, OFE_PK_SHOOT, OFE_PKMATCH_SHOOT, OFE_DRIBBLE, OFE_PASS, OFE_CROSS, OFE_DIRECTPLAY,
     DEF_SAVING, DEF_PK_SAVING, DEF_PKMATCH_SAVING, DEF_TACKLE, DEF_PASSCUT, DEF_TRAPBLOCK, DEF_SHOOTBLOCK)

// Why the match AI refused what it was given.
ENUM(ErrorType, NONE, INVALID_DEBUGDATA, INVALID_MATCHDATA, INVALID_AIDATA, INVALID_CARDPLAYERDATA,
     INVALID_FORAMTIONDATA, FAILED_INIT_DEBUGDATA, FAILED_INIT_MATCHDATA, FAILED_INIT_FORAMTIONDATA,
     FAILED_INIT_CARDPLAYERDATA, FAILED_INIT_AIDATA, FAILED_INIT_SYSTEM, FAILED_INIT_FIELDOBJECT, FAILED_INIT_AI)

// Actions that take as long as their motion.
ENUM(PlayerAction, BP_TUMBLE, BP_YOROKE, BP_TRAP, DF_YOROKE, DF_SLIDING, DF_SLIDING_STOP, DF_SLIDING_DASH, DF_TRAPBLOCK,
     SHORTPASS, LONGPASS, THROUGHPASS, FEED, CENTERING, CLEAR, SHOOT, DIRECT_PASS, DIRECT_SHOOT, DIRECT_VOLLEY,
     DIRECT_HEADING, GK_CATCHING_CENTER_LOW, GK_CATCHING_CENTER_HIGH, GK_CATCHING_SIDE_NEAR_LOW,
     GK_CATCHING_SIDE_NEAR_HIGH, GK_CATCHING_SIDE_FAR_LOW, GK_CATCHING_SIDE_FAR_HIGH, GK_CATCHING_FRONT_LOW,
     GK_CATCHING_FRONT_HIGH, GK_PUNCHING_NEAR_LOW, GK_PUNCHING_NEAR_MIDDLE, GK_PUNCHING_NEAR_HIGH,
     GK_PUNCHING_MIDDLE_LOW, GK_PUNCHING_MIDDLE_MIDDLE, GK_PUNCHING_MIDDLE_HIGH, GK_PUNCHING_FAR_LOW,
     GK_PUNCHING_FAR_MIDDLE, GK_PUNCHING_FAR_HIGH, GK_THROW, GK_PUNTKICK, RESTART_KICKOFF, RESTART_GOALKICK,
     RESTART_CORNERKICK, RESTART_FREEKICK, RESTART_PENALTYKICK, RESTART_THROWIN_NEAR, RESTART_THROWIN_MID,
     RESTART_THROWIN_FAR, RESTART_WALLJUMP_OF, RESTART_WALLJUMP_DF, SPSKILL_DRIBBLE_DOUBLETOUCH,
     SPSKILL_DRIBBLE_SCISSORS, SPSKILL_DRIBBLE_ROULETTE, SPSKILL_SHOOT_OVERHEAD, SPSKILL_SHOOT_VOLLEY,
     SPSKILL_SHOOT_LOOP, SPSKILL_SHOOT_SLIDNG, SPSKILL_DRIBBLE_ELASTICO)

struct Vec2 {
    std::int16_t x = 0, z = 0;
    RECORD(x, z)
    bool operator==(const Vec2&) const = default;
};

struct Vec3 {
    std::int16_t x = 0, y = 0, z = 0, _padding = 0;
    bool operator==(const Vec3&) const = default;
};

struct Player {
    std::int32_t bExist = 0;                       // 0, or anything else for true
    Side side = Side::HOME;
    std::int32_t no = 0;
};

// As logs and developer views write them.
inline std::string ToText(Vec2 v) { return "(" + std::to_string(v.x) + ", " + std::to_string(v.z) + ")"; }
inline std::string ToText(Vec3 v) {
    return "(" + std::to_string(v.x) + ", " + std::to_string(v.y) + ", " + std::to_string(v.z) + ")";
}
inline std::string ToText(Player player) {
    return std::string("(") + (player.bExist ? "True" : "False") + ", side=" +
           (player.side == Side::HOME ? "HOME" : "AWAY") + ", no=" + std::to_string(player.no) + ")";
}

}    // namespace DravoDef
