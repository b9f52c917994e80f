/*
 * Builds match data for two equally strong teams from the records' defaults, fixed numbers and
 * each player's number; aAction stays all zero, so motions have to come from AddPlayerAction.
 */
#include "client/match/engine/DravoRecords.h"

namespace DravoInterface {

drvInitData drvInitData::GetDummyData() {
    using enum DravoDef::Role;
    drvInitData data;
    data.debug.bPlayerHasAllSpSkills = true;
    data.ball = {0.43F, 0.11F, 0.1F, 15, 0.4F, -9.80665F, 0.15F};
    for (int side = 0; side < SIDE_NUM; side++) {
        for (int no = 0; no < MEMBER_MAX; no++) {
            auto& player = data.aCardPlayer[std::size_t(PlayerIndex(side, no))];
            // Side 1, number 3 gets 2003, so no ID occurs twice.
            player.uCardID = std::uint32_t(1000 * (side + 1) + no);
            player.uLevel = 70;
            player.uHeight = 180;
            player.uStrongerLeg = 1;
            // Split at 1, 5 and 8, so all reserves are FW.
            player.eRole4 = no < 1   ? DravoDef::Role4::GK
                            : no < 5 ? DravoDef::Role4::DF
                            : no < 8 ? DravoDef::Role4::MF
                                     : DravoDef::Role4::FW;
            player.aeRoleAppropriateness.fill(CSDEF::CARD::ROLE_APPROPRIATENESS::GOOD);
            player.auParam.fill(1000);
            player.auExParam.fill(50);
        }
        auto& formation = data.aFormation[std::size_t(side)];
        formation.nID = 5;
        // Roles and positions go together by index. Both sides get the same positions, since each
        // is seen from its own goal.
        formation.aeRole = {GK, CB, CB, LSB, RSB, DMF, OMF, OMF, LWG, LWG, CF};
        formation.avPos = {{{4800, 0}, {4000, 1200}, {4000, -1200}, {3400, 2500}, {3400, -2500}, {2500, 0},
                            {1700, 1500}, {1700, -1500}, {700, 2200}, {700, -2200}, {500, 0}}};
    }
    return data;
}

}    // namespace DravoInterface
