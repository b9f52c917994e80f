#pragma once

#include "client/match/hud/challenge/Seals.h"

namespace match::panel {

class MatchPanelChallengeSealStampComponent;

// One team's challenge in words, with its reward, its seal, and whether we have done or lost it.
class MatchPanelChallengeDetailComponent : public Component {
    COMPONENT(MatchPanelChallengeDetailComponent, Component)

public:
    struct SealStampComponent {                        // a design
        int SealId = 0;
        Ref<MatchPanelChallengeSealStampComponent> SealStamp;
        RECORD(SealId, SealStamp)
    };

    void SetUp(defines::Side owner);
    void SetClear() { _ObjClear->SetActive(true); }
    void SetDisable();
    void SetActiveStamp(bool on);

private:
    std::vector<SealStampComponent> _ListSealStampComponent;
    Ref<Object> _ObjMask, _ObjClear, _ObjFailed;
    Ref<Text> _TextContent;
    ChallengeReward _reward;

    Ref<MatchPanelChallengeSealStampComponent> seal() const;    // none if nobody has designed it

    defines::Side _owner{};
};

}    // namespace match::panel
