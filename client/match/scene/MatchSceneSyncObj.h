// The first sub-scene: loads the match while the player looks at the line-ups and at how strong both teams are, and lets two who watch
// it together begin at the same time.
#pragma once

#include "client/match/scene/MatchSceneObj.h"
#include "client/match/setup/StartInfo.h"

namespace engine { class Text; }
class SnapScrollRect;

namespace MatchScene {

class MatchSceneSyncBuffDebuffObj;
class MatchSceneSyncFormationObj;
class MatchSceneSyncTotalObj;

class MatchSceneSyncObj : public MatchSceneObj {
    COMPONENT(MatchSceneSyncObj, MatchSceneObj)

    enum DISP_SIDE { LEFT, RIGHT };

    std::vector<Ref<MatchSceneSyncFormationObj>> _Formations;      // left and right
    Ref<SnapScrollRect> _Snap;                         // with a page for each
    Ref<Object> _ObjButton;                            // leads to the other page
    Ref<Text> _TextTimer, _TextTimerIntro;             // how long a friend is waited for
    Ref<MatchSceneSyncBuffDebuffObj> _BuffDebuff;
    Ref<MatchSceneSyncTotalObj> _Total;
    Ref<Object> _Kickoff;                              // plays by itself

    DISP_SIDE _DispSide = LEFT;
    bool _AutoDispSide = true;                         // the other page follows, unless the player has turned it himself

    Routine PlayScene() override;
    Routine PlayFormation();
    Routine PlayBuffDebuff();
    Routine PlayKickoff();
    Routine SetUpStampChat();
    Routine ShowLoading(Running lineups);
    Routine CheckSetUpTime();
    Routine open(DISP_SIDE side, bool isFast = false);
    void hidePages();
    void OnClickChenge();

public:
    Routine Init(Config config) override;
    Routine Finish() override;
    void OnBackKeyRecieved() override;
};

}    // namespace MatchScene
