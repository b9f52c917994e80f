#include "client/match/hud/challenge/ChallengeDetail.h"

#include "client/match/hud/challenge/SealStamp.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/ui/Text.h"

namespace match::panel {

STORED(MatchPanelChallengeDetailComponent, _ListSealStampComponent, _ObjMask, _ObjClear, _ObjFailed, _TextContent, _reward)

namespace {

data::MatchChallengeData challengeOf(defines::Side owner) {
    const auto& data = *MatchCommon::Common().Data;
    return data.GetChallengeData(data.TeamsData[std::size_t(owner)].ChallengeData.ID);
}

}    // namespace

Ref<MatchPanelChallengeSealStampComponent> MatchPanelChallengeDetailComponent::seal() const {
    const auto found = std::ranges::find(_ListSealStampComponent, challengeOf(_owner).SealID, &SealStampComponent::SealId);
    return found == _ListSealStampComponent.end() ? nullptr : found->SealStamp;
}

void MatchPanelChallengeDetailComponent::SetUp(defines::Side owner) {
    _owner = owner;
    const auto challenge = challengeOf(owner);
    if (const auto mine = seal()) mine->SetUp(challenge.ID);
    SetActiveStamp(false);
    _TextContent->SetText(challenge.Name);
    _reward.Show(owner);
    for (const auto mark : {_ObjMask, _ObjClear, _ObjFailed}) mark->SetActive(false);
}

void MatchPanelChallengeDetailComponent::SetDisable() {
    _ObjMask->SetActive(true);
    _ObjFailed->SetActive(true);
    if (const auto mine = seal()) mine->SetEnableClear(false);
}

void MatchPanelChallengeDetailComponent::SetActiveStamp(bool on) {
    const auto mine = seal();
    for (auto& each : _ListSealStampComponent) if (each.SealStamp) each.SealStamp->Owner()->SetActive(on && each.SealStamp == mine);
}

}    // namespace match::panel
