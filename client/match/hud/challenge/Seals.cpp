/*
 * Gives the challenge displays their common steps: asking whether there are challenges, showing a
 * seal and writing the reward. ShowSeal and Show read the match data unchecked, so HasChallenges
 * has to come first.
 */
#include "client/match/hud/challenge/Seals.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/ui/Text.h"

namespace match::panel {

bool HasChallenges() {
    const auto& match = MatchCommon::Common();
    // Without a Config, having match data is enough.
    return match.Data && (!match.Config || match.Config->GetBool(true, "match/panel/Challenge/enable"));
}

void SealDesign::SetLost(bool lost) const {
    if (Moving) Moving->SetActive(!lost);
    if (Still) Still->SetActive(lost);
}

const SealDesign* ShowSeal(const std::vector<SealDesign>& designs, ChallengeID id) {
    const auto challenge = MatchCommon::Common().Data->GetChallengeData(id);
    const SealDesign* shown = nullptr;
    for (auto& design : designs) {
        const bool isIt = design.SealId == challenge.SealID;
        design.Seal->SetActive(isIt);
        // If several designs share the id, all of them are shown and the last is returned. The
        // pointer is good only as long as the list isn't changed.
        if (isIt) shown = &design;
    }
    if (shown && challenge.Image1) {
        MatchPanelMan::Binder().SetTargetImage(challenge.Image1);
        MatchPanelMan::Binder().BindValue(shown->Seal);
    }
    return shown;
}

void ChallengeReward::Show(defines::Side owner) const {
    const auto& challenge = MatchCommon::Common().Data->TeamsData[std::size_t(owner)].ChallengeData;
    const std::string reward = "+" + std::to_string(challenge.GetAp());
    // One text gets the reward and the other is emptied: 3 points without an item give "+3" in
    // TextAp.
    TextAp->SetText(challenge.IsItem() ? "" : reward);
    TextApItem->SetText(challenge.IsItem() ? reward : "");
    Item->SetActive(challenge.IsItem());
}

}    // namespace match::panel
