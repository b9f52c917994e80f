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

// Whose kit stays: the player's own. Two who watch from both sides see the same.
SIDE first() { return CurrentMode().hasRoomKits ? SIDE::HOME : startInfo.Left(); }
SIDE opponentOf(SIDE side) { return side == SIDE::HOME ? SIDE::AWAY : SIDE::HOME; }

}    // namespace

Routine CheckUniformColor() {
    const SIDE side = first();
    const auto own = co_await kitsOf(side), rival = co_await kitsOf(opponentOf(side));
    if (CurrentMode().hasRoomKits && UniformColorChecker::AreShirtsClear(own.colors[own.worn], rival.colors[rival.worn])) co_return;
    if (!UniformColorChecker::IsChangeUniform(own, rival)) co_return;
    auto& worn = startInfo.Team(opponentOf(side)).uniformSide;
    worn = worn == AWAY ? HOME : AWAY;
}

Routine CheckUniformColorMatchBefore() {
    if (ModeOf(Current.type).checksKits) co_await CheckUniformColor();
}

Answer<std::uint32_t> GetUniformGK(SIDE side) {
    co_return co_await UniformColorChecker::GetColorIdCustomGK(wornBy(side), wornBy(opponentOf(side)), side == first());
}

}    // namespace MatchDataManager
