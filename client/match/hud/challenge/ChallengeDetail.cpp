/*
 * Fills in one team's challenge and switches its marks. SetUp must come first, as it remembers the
 * seal that SetDisable later turns to its lost look.
 */
#include "client/match/hud/challenge/ChallengeDetail.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/ui/Text.h"

namespace match::panel {

STORED(MatchPanelChallengeDetailComponent, _seals, _ObjMask, _ObjClear, _ObjFailed, _TextContent, _reward)

void MatchPanelChallengeDetailComponent::SetUp(defines::Side owner) {
    const auto& data = *MatchCommon::Common().Data;
    const auto id = data.TeamsData[std::size_t(owner)].ChallengeData.ID;
    // Points into _seals, so that list mustn't change afterwards. It's null if no design has this
    // challenge's SealID.
    _seal = ShowSeal(_seals, id);
    if (_seal) _seal->SetLost(false);
    _TextContent->SetText(data.GetChallengeData(id).Name);
    _reward.Show(owner);
    for (const auto mark : {_ObjMask, _ObjClear, _ObjFailed}) mark->SetActive(false);
}

void MatchPanelChallengeDetailComponent::SetDisable() {
    _ObjMask->SetActive(true);
    _ObjFailed->SetActive(true);
    if (_seal) _seal->SetLost(true);
}

}    // namespace match::panel
