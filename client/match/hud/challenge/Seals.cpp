#include "client/match/hud/challenge/Seals.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::panel {

bool HasChallenges() {
    const auto& config = MatchCommon::Common().Config;
    return !config || config->GetBool(true, "match/panel/Challenge/enable");
}

void ShowPicture(Ref<Image> image, const std::shared_ptr<Sprite>& picture) { if (picture) image->SetSprite(picture); }

void ChallengeReward::Show(defines::Side owner) const {
    const auto& challenge = MatchCommon::Common().Data->TeamsData[std::size_t(owner)].ChallengeData;
    const std::string reward = "+" + std::to_string(challenge.GetAp());
    TextAp->SetText(challenge.IsItem() ? "" : reward);
    TextApItem->SetText(challenge.IsItem() ? reward : "");
    Item->SetActive(challenge.IsItem());
}

}    // namespace match::panel
