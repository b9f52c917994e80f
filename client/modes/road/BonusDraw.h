// After a season its bonuses for event points are drawn for, so many of them for each draw. Who has too few passes it.
#pragma once

#include "client/framework/scene/PlainScreen.h"

struct Road;
namespace Qm::Net { class CommandResult; }
namespace engine { class Text; }
class EventRewardPopup;

class BonusDraw : public Component, public Qm::PlainBody {
    COMPONENT(BonusDraw, Component)

    Ref<Text> _objTextNeedEp, _objTextHaveEpNum, _objTextPlayGachaCnt;
    Ref<EventRewardPopup> _rewards;

    virtual Road& road() const = 0;
    virtual Answer<Qm::Net::CommandResult> request() const = 0;

    Routine draw();
    void onClickGacha();
    void OnClickReward();

public:
    Answer<bool> Setup() override;                     // false: they don't make a draw
    bool HasBars() const override { return false; }
    void OnClickBackButton() override {}               // a draw is never left out
};
