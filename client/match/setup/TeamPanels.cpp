/*
 * Fills a team's panel from startInfo, which has to hold that team already: the total, the
 * formation icon and both kits.
 */
#include "client/match/setup/TeamPanels.h"

#include "client/match/setup/EpReward.h"

namespace MatchDataManager {

void ShowDeck(Ref<FormationUniformObj> panel, SIDE side, Callback<> openDeck, IconState formation, IconState kit) {
    const auto iconOf = [](const Kit& worn) { return UniformIconObj::Kit{worn.uniformId, worn.mainColorId, worn.subColorId}; };
    const TeamInfo& team = startInfo.Team(side);
    panel->SetDataCommon(GetParamTotal(side), side == startInfo.Left());
    panel->SetDataIconFormation(team.deckId, team.formationId, std::move(openDeck), formation);
    // The sign shows only when a formation is set and can be tapped; a panel without one is
    // skipped.
    if (const auto sign = panel->Owner()->Find("CornerSign")) sign->SetActive(team.formationId && formation == IconState::CLICK_ENABLE);
    panel->SetDataIconUniform(team.uniformSide, kit, iconOf(team.kits[0]), iconOf(team.kits[1]));
}

}    // namespace MatchDataManager
