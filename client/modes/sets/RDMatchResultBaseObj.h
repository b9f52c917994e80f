// After each match of a set: what came of it, and once the set is over a film of that, its box and the points. The coach comments on all of
// it. A tap hurries it on.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/sets/RDCommon.h"
#include "client/modes/sets/RDOssanNavigatorObj.h"

namespace engine { class Image; class Text; }
class RDMatchResultPointPageObj;
class RDMatchResultSetsPageObj;
class StageAnimation;
class TapToSkip;
class WindowAction;

class RDMatchResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RDMatchResultBaseObj, Component)

    Ref<RDOssanNavigatorObj> _ossan;
    Ref<RDMatchResultSetsPageObj> _setsPage;
    Ref<RDMatchResultPointPageObj> _pointPage;
    Ref<Object> _animeRoot;                            // darkens the pages for the films
    Ref<StageAnimation> _vanimContent;
    Ref<WindowAction> _rewardWindow;                   // what was in the box
    Ref<Image> _rewardIcon;
    Ref<Text> _rewardText, _sendText;
    Ref<Object> _tapImage, _buttons;
    Ref<TapToSkip> _touchReceiver;

    bool _isNext = false;                              // the player goes on from the buttons
    bool _hasReward = false;                           // the film brings one

    bool isHiyoko() const;                             // the easiest set was won: the coach is dressed for it
    void comment(OssanAction action);
    void onLastResult();
    void onStage(const std::string& stage);
    void openReward();

    Routine directionProc();
    Routine setsPageProc();
    Routine setsAnimeProc();
    Routine pointPageProc();
    void leaveSet();

    void OnClickNextButton();
    Routine OnClickReplayButton();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(directionProc()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;                 // goes on
};
