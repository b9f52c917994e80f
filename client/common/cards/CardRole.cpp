/*
 * Sorts positions into goalkeeper, defence, midfield and attack, and picks a frame colour from
 * that kind and the aptitude.
 */
#include "client/common/cards/CardRole.h"

namespace Qm::CardUtil {

using enum CSDEF::CARD::ROLE4;
using CSDEF::CARD::ROLE;
using CSDEF::CARD::ROLE4;
using CSDEF::CARD::ROLE_APPROPRIATENESS;

ROLE4 TransRoleToRole4(ROLE role) {
    // The comparisons lean on the order of ROLE: GK, defenders up to LSB, midfielders up to OMF,
    // forwards up to CF. A value outside that range gives NONE, which GetBaseColor draws
    // invisible.
    if (role < ROLE::GK || role > ROLE::CF) return NONE;
    return role == ROLE::GK ? GK : role <= ROLE::LSB ? DF : role <= ROLE::OMF ? MF : FW;
}

Color GetBaseColor(ROLE4 role, ROLE_APPROPRIATENESS aptitude, bool inFormation) {
    static constexpr Color INVISIBLE{0, 0, 0, 0};
    if (aptitude == ROLE_APPROPRIATENESS::NONE) return INVISIBLE;
    const bool isNormal = aptitude == ROLE_APPROPRIATENESS::NORMAL;
    // In a formation the frame lets a little of the background through, 220 of 255.
    const int alpha = inFormation ? 220 : 255;
    switch (role) {
        case GK: return isNormal ? Color::Bytes(151, 111, 10, alpha) : Color::Bytes(219, 161, 16, alpha);
        case DF: return isNormal ? Color::Bytes(41, 80, 143, alpha) : Color::Bytes(0, 132, 255, alpha);
        case MF: return isNormal ? Color::Bytes(57, 122, 32, alpha) : Color::Bytes(122, 205, 15, alpha);
        case FW: return isNormal ? Color::Bytes(160, 20, 20, alpha) : Color::Bytes(225, 35, 35, alpha);
        default: return INVISIBLE;
    }
}

}    // namespace Qm::CardUtil
