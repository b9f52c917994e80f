// What all displays of challenges share.
#pragma once

#include "client/match/playback/PlayerID.h"

namespace engine { class Text; }

namespace match::panel {

bool HasChallenges();                                  // this match has

// Challenges have seals of several designs. A picture named "_Image" in one shows which challenge it is.
struct SealDesign {
    int SealId = 0;
    Ref<Object> Seal;
    Ref<Object> Moving, Still;                         // as long as it can be done, and when it's lost; may be missing
    RECORD(SealId, Seal, Moving, Still)

    void SetLost(bool lost) const;
};

// Shows the one of that challenge, if it has been designed, and hides all others.
const SealDesign* ShowSeal(const std::vector<SealDesign>& designs, ChallengeID id);

// What a challenge brings, in one of two colours: an item may raise it.
struct ChallengeReward {
    Ref<Text> TextAp, TextApItem;
    Ref<Object> Item;
    RECORD(TextAp, TextApItem, Item)

    void Show(defines::Side owner) const;
};

}    // namespace match::panel
