#pragma once

#include "client/match/hud/challenge/Seals.h"

namespace match::panel {

// One team's challenge in words, with its reward, its seal, and whether we have done or lost it.
class MatchPanelChallengeDetailComponent : public Component {
    COMPONENT(MatchPanelChallengeDetailComponent, Component)

    std::vector<SealDesign> _seals;
    Ref<Object> _ObjMask, _ObjClear, _ObjFailed;
    Ref<Text> _TextContent;
    ChallengeReward _reward;

    const SealDesign* _seal = nullptr;                 // of the list; none if nobody has designed it

public:
    void SetUp(defines::Side owner);
    void SetClear() { _ObjClear->SetActive(true); }
    void SetDisable();
};

}    // namespace match::panel
