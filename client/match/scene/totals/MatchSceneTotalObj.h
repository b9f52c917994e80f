// After a match: its score, who has scored, and the numbers of both teams. The player goes on when he has seen enough.
#pragma once

#include "client/match/scene/MatchSceneObj.h"

class ButtonSpriteChanger;
class MatchInfoObj;
class TweenManager;

namespace MatchScene {

class MatchNumbersObj;

class MatchSceneTotalObj : public MatchSceneObj {
    COMPONENT(MatchSceneTotalObj, MatchSceneObj)

    void OnClickButtonOK() { if (!IsOver()) EndByPlayer(); }

protected:
    Ref<MatchInfoObj> _MatchInfo;
    Ref<MatchNumbersObj> _Numbers;
    Ref<ButtonSpriteChanger> _ObjButtonOK;
    Ref<TweenManager> _TweenManager;

    void fill();
    Routine PlayScene() override;

public:
    void OnBackKeyRecieved() override;
};

// The same of a match that had a goal of its own: it says whether that was reached.
class MatchSceneTotalMissionObj : public MatchSceneTotalObj {
    COMPONENT(MatchSceneTotalMissionObj, MatchSceneTotalObj)

    Ref<TweenManager> _TweenManagerClear, _TweenManagerFailed;

    Routine PlayScene() override;
};

}    // namespace MatchScene
