// Bosses that have shown up, one after the other, each with its film. The last one can be fought.
//
//     if (co_await _meeting->Play(bosses)) ...            // the player takes it on: it's selected
#pragma once

#include "client/modes/stadium/Stadium.h"
#include "client/workdata/nodes/Rs2.h"

class RisingStadium2BossInfo;
class StageAnimation;
namespace engine { class Text; }

class StadiumMeeting : public Component {
    COMPONENT(StadiumMeeting, Component)

    Ref<StageAnimation> _film;
    Ref<RisingStadium2BossInfo> _boss;                 // appears with the film's event
    Ref<Object> _objButtonTop;
    Ref<Text> _txtBattle;

    Stadium::Boss _met;                                // that is shown
    enum class Choice { NONE, FIGHT, TOP } _choice{};

    void OnCreated() override;
    void onStage(const std::string& stage);
    void showInfo();
    Routine show(Stadium::Boss boss, bool isLast);

public:
    Answer<bool> Play(std::vector<Stadium::Boss> bosses);
    bool IsAppearButtonActive() const { return _objButtonTop->IsOn(); }
    void OnClickBattle();
    void OnClickTop();

    static std::vector<Stadium::Boss> Met(const Stadium::Result& result, bool inMatch);    // those that the screens show
};
