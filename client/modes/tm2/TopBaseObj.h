// The cup's own screen: how far it is, how the player stands, and the way to a match. It follows the clock while it stands open.
#pragma once

#include "client/modes/tm2/BaseObj.h"
#include "client/rewards/missions/AcademyCommon.h"

class ButtonAction;
namespace engine { class Text; }

namespace tm2 {

class TopBaseObj : public BaseObj, public AcademyCommon::IEventNotifyOther {
    COMPONENT(TopBaseObj, BaseObj)

    // The longer a rank, the smaller it is: the last entry that it reaches counts.
    struct ScaleDatum {
        int Digit = 0;
        float Scale = 1;
        RECORD(Digit, Scale)
    };

    Ref<Text> _TxtRank, _TxtScore;
    Ref<Object> _RectRank, _ObjRankUnit, _ObjStreak;
    std::vector<ScaleDatum> _DicScaleData;
    Ref<ButtonAction> _reload;
    Ref<Object> _ObjNotice;                        // missions whose rewards can be taken
    Ref<Text> _TxtNoticeNum;
    Counted::Hold _missions;                       // open over this screen

    void showMissions();
    Routine begin();
    Routine stateUpdate();

    void OnClickMatch();
    Routine tellReason();
    void OnClickReload();
    Routine reload();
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
