/*
 * Keeps two teams apart by their kits. The kits of each team are turned into colours, the checker
 * compares them, and if it asks for a change, the team on the right switches to its other kit in
 * startInfo. The keeper's colour goes by the kits that startInfo holds at that moment, so it has
 * to be asked after the change.
 */
#include "client/match/setup/Kits.h"

#include "client/match/setup/MatchMode.h"
#include "client/profile/UniformColorChecker.h"

namespace MatchDataManager {

using enum CSDEF::UNIFORM::SIDE;

namespace {

Answer<UniformColorChecker::UniformInfo> kitsOf(SIDE side) {
    const TeamInfo team = startInfo.Team(side);    // it may change meanwhile
    UniformColorChecker::UniformInfo info{.worn = team.uniformSide == AWAY};
    for (std::size_t i = 0; i < team.kits.size(); ++i) {
        const Kit& kit = team.kits[i];
        info.uniformIds[i] = kit.uniformId;
        info.colors[i] = co_await UniformColorChecker::GetColorInfo(kit.uniformId, kit.mainColorId, kit.subColorId);
    }
    co_return info;
}

UniformColorChecker::WornKit wornBy(SIDE side) {
    const Kit& kit = startInfo.Team(side).WornKit();
    return {kit.uniformId, kit.mainColorId};
}

}    // namespace

Routine CheckUniformColor() {
    const auto own = co_await kitsOf(startInfo.Left()), rival = co_await kitsOf(startInfo.Right());
    if (!UniformColorChecker::IsChangeUniform(own, rival)) co_return;
    // The reference is taken only after both waits, as startInfo may change during them. A side
    // that isn't AWAY, NONE included, becomes AWAY.
    auto& worn = startInfo.Team(startInfo.Right()).uniformSide;
    worn = worn == AWAY ? HOME : AWAY;
}

Routine CheckUniformColorMatchBefore() {
    if (ModeOf(Current.type).checksKits) co_await CheckUniformColor();
}

Answer<std::uint32_t> GetUniformGK(SIDE side) {
    const SIDE other = side == SIDE::HOME ? SIDE::AWAY : SIDE::HOME;
    co_return co_await UniformColorChecker::GetColorIdCustomGK(wornBy(side), wornBy(other), side == startInfo.Left());
}

}    // namespace MatchDataManager
