// The cup's own screen: how far it is, how the player stands, and the way to a match. It follows the clock while it stands open.
#pragma once

#include "client/modes/tm2/BaseObj.h"
#include "client/modes/tm2/Tournament.h"
#include "client/rewards/missions/AcademyCommon.h"

class ButtonAction;
namespace engine { class Text; }

namespace tm2 {

class RankTextObj;

class TopBaseObj : public BaseObj, public AcademyCommon::IEventNotifyOther {
    COMPONENT(TopBaseObj, BaseObj)

    Ref<RankTextObj> _TxtRank;
    Ref<Text> _TxtScore;
    Ref<Object> _ObjStreak, _flash;                // two victories or more in a row; a period begins
    Ref<ButtonAction> _reload;
    Ref<Object> _ObjNotice;                        // missions whose rewards can be taken
    Ref<Text> _TxtNoticeNum;
    Counted::Hold _missions;                       // open over this screen
    std::pair<STATE, std::uint32_t> _seen;         // the state and period that are shown

    void showMissions();
    Routine begin();
    Routine stateUpdate();

    void OnClickMatch();
    Routine tellReason();
    void OnClickReload();
    Routine reload();
    void OnClickSpecial();
    Routine showSpecial();
    void OnClickMissions();
    Routine tellBeginner();
    void OnClickCoinStore();

public:
    Answer<bool> Setup() override;
    void Refresh() override;
    void OnAppearSceneEnd() override;
    void OnRefleshMissionInfo() override;
};

}    // namespace tm2
