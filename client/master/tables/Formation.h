// Formations and their mastery.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Team.h"

namespace Qm {

// Describes formations and the mastery that goes with some of them. A formation row spreads eleven
// positions over numbered columns, and the lists turn these into parallel runs in which one place
// means one position. Its nine mastery ids lead on to mastery rows, and a mastery row in turn
// carries one team skill id per level. The rank table stands beside this path and relates a rank
// to an amount of experience. Following the ids is up to the caller, since the lists hand out ids
// and not rows.
struct MasterFormation : MasterBase {
    // Position n is at place n - 1 in each position list: the role of position 4 is the fourth
    // element of GetPosRoles, and its coordinates are the fourth of GetPosZs and of GetPosXs.
    // There are two sets of coordinates that must not be mixed, the pos columns with z and x and
    // the disp columns with x and y. The columns store z before x, but disp stores x before y, so
    // take care when copying lines. The off_ and def_ settings mirror each other, four for each
    // side of play.
    TABLE(MasterFormation)
    COLUMN(bool, "has_initially", HasInitially)
    COLUMN_TEXT("formation_name", FormationName)
    COLUMN_TEXT("desc", Desc)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos1_role", Pos1Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos2_role", Pos2Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos3_role", Pos3Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos4_role", Pos4Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos5_role", Pos5Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos6_role", Pos6Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos7_role", Pos7Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos8_role", Pos8Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos9_role", Pos9Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos10_role", Pos10Role)
    COLUMN_ENUM(CSDEF::CARD::ROLE, "pos11_role", Pos11Role)
    COLUMN(int, "pos1_z", Pos1Z)
    COLUMN(int, "pos1_x", Pos1X)
    COLUMN(int, "pos2_z", Pos2Z)
    COLUMN(int, "pos2_x", Pos2X)
    COLUMN(int, "pos3_z", Pos3Z)
    COLUMN(int, "pos3_x", Pos3X)
    COLUMN(int, "pos4_z", Pos4Z)
    COLUMN(int, "pos4_x", Pos4X)
    COLUMN(int, "pos5_z", Pos5Z)
    COLUMN(int, "pos5_x", Pos5X)
    COLUMN(int, "pos6_z", Pos6Z)
    COLUMN(int, "pos6_x", Pos6X)
    COLUMN(int, "pos7_z", Pos7Z)
    COLUMN(int, "pos7_x", Pos7X)
    COLUMN(int, "pos8_z", Pos8Z)
    COLUMN(int, "pos8_x", Pos8X)
    COLUMN(int, "pos9_z", Pos9Z)
    COLUMN(int, "pos9_x", Pos9X)
    COLUMN(int, "pos10_z", Pos10Z)
    COLUMN(int, "pos10_x", Pos10X)
    COLUMN(int, "pos11_z", Pos11Z)
    COLUMN(int, "pos11_x", Pos11X)
    COLUMN(int, "disp1_x", Disp1X)
    COLUMN(int, "disp1_y", Disp1Y)
    COLUMN(int, "disp2_x", Disp2X)
    COLUMN(int, "disp2_y", Disp2Y)
    COLUMN(int, "disp3_x", Disp3X)
    COLUMN(int, "disp3_y", Disp3Y)
    COLUMN(int, "disp4_x", Disp4X)
    COLUMN(int, "disp4_y", Disp4Y)
    COLUMN(int, "disp5_x", Disp5X)
    COLUMN(int, "disp5_y", Disp5Y)
    COLUMN(int, "disp6_x", Disp6X)
    COLUMN(int, "disp6_y", Disp6Y)
    COLUMN(int, "disp7_x", Disp7X)
    COLUMN(int, "disp7_y", Disp7Y)
    COLUMN(int, "disp8_x", Disp8X)
    COLUMN(int, "disp8_y", Disp8Y)
    COLUMN(int, "disp9_x", Disp9X)
    COLUMN(int, "disp9_y", Disp9Y)
    COLUMN(int, "disp10_x", Disp10X)
    COLUMN(int, "disp10_y", Disp10Y)
    COLUMN(int, "disp11_x", Disp11X)
    COLUMN(int, "disp11_y", Disp11Y)
    COLUMN_ENUM(CSDEF::TEAM::TACTICS, "tactics_id", TacticsId)
    COLUMN(uint, "off_v_compactness", OffVCompactness)
    COLUMN(uint, "off_h_compactness", OffHCompactness)
    COLUMN(uint, "off_line_height", OffLineHeight)
    COLUMN(uint, "off_side_mind", OffSideMind)
    COLUMN(uint, "def_v_compactness", DefVCompactness)
    COLUMN(uint, "def_h_compactness", DefHCompactness)
    COLUMN(uint, "def_line_height", DefLineHeight)
    COLUMN(uint, "def_side_mind", DefSideMind)
    COLUMN(uint, "order_priority", OrderPriority)
    COLUMN(bool, "is_t_formation", IsTFormation)
    COLUMN(uint, "t_formation_mastery_1_id", TFormationMastery1Id)
    COLUMN(uint, "t_formation_mastery_2_id", TFormationMastery2Id)
    COLUMN(uint, "t_formation_mastery_3_id", TFormationMastery3Id)
    COLUMN(uint, "t_formation_mastery_4_id", TFormationMastery4Id)
    COLUMN(uint, "t_formation_mastery_5_id", TFormationMastery5Id)
    COLUMN(uint, "t_formation_mastery_6_id", TFormationMastery6Id)
    COLUMN(uint, "t_formation_mastery_7_id", TFormationMastery7Id)
    COLUMN(uint, "t_formation_mastery_8_id", TFormationMastery8Id)
    COLUMN(uint, "t_formation_mastery_9_id", TFormationMastery9Id)

    LIST(CSDEF::CARD::ROLE, GetPosRoles, Pos1Role(), Pos2Role(), Pos3Role(), Pos4Role(), Pos5Role(), Pos6Role(),
         Pos7Role(), Pos8Role(), Pos9Role(), Pos10Role(), Pos11Role())
    LIST(int, GetPosZs, Pos1Z(), Pos2Z(), Pos3Z(), Pos4Z(), Pos5Z(), Pos6Z(), Pos7Z(), Pos8Z(), Pos9Z(), Pos10Z(),
         Pos11Z())
    LIST(int, GetPosXs, Pos1X(), Pos2X(), Pos3X(), Pos4X(), Pos5X(), Pos6X(), Pos7X(), Pos8X(), Pos9X(), Pos10X(),
         Pos11X())
    LIST(int, GetDispXs, Disp1X(), Disp2X(), Disp3X(), Disp4X(), Disp5X(), Disp6X(), Disp7X(), Disp8X(), Disp9X(),
         Disp10X(), Disp11X())
    LIST(int, GetDispYs, Disp1Y(), Disp2Y(), Disp3Y(), Disp4Y(), Disp5Y(), Disp6Y(), Disp7Y(), Disp8Y(), Disp9Y(),
         Disp10Y(), Disp11Y())
    LIST(uint, GetTFormationMasterys, TFormationMastery1Id(), TFormationMastery2Id(), TFormationMastery3Id(),
         TFormationMastery4Id(), TFormationMastery5Id(), TFormationMastery6Id(), TFormationMastery7Id(),
         TFormationMastery8Id(), TFormationMastery9Id())
};

// One mastery that a formation can name in its nine t_formation_mastery columns. It does not hold
// the effect itself but points to a team skill for each of five levels, so a change of level means
// a change of team skill id.
struct MasterTFormationMastery : MasterBase {
    // Levels start at 1 and places at 0, so level 3 reads the third element of GetTeamSkillIds, at
    // index 2. A level of 0 has no element, and subtracting 1 from an unsigned 0 wraps to a huge
    // index, so test for it first.
    TABLE(MasterTFormationMastery)
    COLUMN_TEXT("name", Name)
    COLUMN(uint, "lv_1_team_skill_id", Lv1TeamSkillId)
    COLUMN(uint, "lv_2_team_skill_id", Lv2TeamSkillId)
    COLUMN(uint, "lv_3_team_skill_id", Lv3TeamSkillId)
    COLUMN(uint, "lv_4_team_skill_id", Lv4TeamSkillId)
    COLUMN(uint, "lv_5_team_skill_id", Lv5TeamSkillId)
    COLUMN_TEXT("desc", Desc)
    COLUMN(text, "plate_name", PlateName)
    COLUMN(text, "role_name", RoleName)
    COLUMN(text, "param_name", ParamName)

    LIST(uint, GetTeamSkillIds, Lv1TeamSkillId(), Lv2TeamSkillId(), Lv3TeamSkillId(), Lv4TeamSkillId(),
         Lv5TeamSkillId())
};

// Sets a formation rank against the experience it requires. The rank is a column of its own, so do
// not take the id of the row for the rank.
struct MasterTFormationRank : MasterBase {
    // Both columns are uint. When working out what is still lacking, compare first and subtract
    // afterwards: 80 required minus 100 held wraps round instead of giving -20.
    TABLE(MasterTFormationRank)
    COLUMN(uint, "t_formation_rank", TFormationRank)
    COLUMN(uint, "req_t_formation_exp", ReqTFormationExp)
};

}    // namespace Qm
