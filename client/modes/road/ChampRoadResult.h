// After a match on the first road that has brought something: stars and plates drop onto the challenges that were met for the first time,
// then come the rewards. A tap hurries it all.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "engine/ui/Pointer.h"

class CMHomeChallengeItemData;
class ChallengeList;

class CRAfterSeasonBaseObj : public Component, public Qm::PlainBody, public PointerUpHandler {
    COMPONENT(CRAfterSeasonBaseObj, Component)

    Ref<ChallengeList> _list;
    Ref<Object> _btnReturn;                            // there at the end
    bool _isStaging = false, _isHurried = false;

    void OnPointerUp(const PointerEvent&) override;
    Routine show();
    Routine drop(Ref<CMHomeChallengeItemData> line);
    Routine giveRewards(bool isComplete);
    Routine pause(double seconds);

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(show()); }
    void OnClickBackButton() override;
};
