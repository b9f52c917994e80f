// One sub-scene of a match, such as half time. Its runner, MatchSceneBaseObj, makes it from the layout that its record names, and
// takes it away when it's over:
//
//     class MatchSceneHalfObj : public MatchSceneTimedObj {
//         COMPONENT(MatchSceneHalfObj, MatchSceneTimedObj)
//
//         Routine Init(Config config) override;       // gets ready: nothing of it is seen yet
//         Routine PlayScene() override;               // begins when it's seen; ChangeScene() ends it
//     };
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/match/scene/MatchSceneConfig.h"

namespace MatchScene {

class MatchSceneObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(MatchSceneObj, Component)

    bool _IsClick = false;

public:
    using Config = std::shared_ptr<const MatchSceneConfig>;

    virtual Routine Init(Config config);               // call this one first
    void Play() { Start(PlayScene()); }
    virtual Routine Finish() { co_return; }            // takes its leave; the next one waits for it
    void Close() { _IsClick = true; }                  // it's over, and can't end the next one
    void OnBackKeyRecieved() override {}               // while it's the current one, and neither match nor display had a use for the key

protected:
    Config _SceneConfig;

    virtual Routine PlayScene() { co_return; }

    void SetAlpha(float alpha);                        // 0: it is there, and nobody sees it
    Routine WaitTimeOrTap();                           // its time, or until a tap if this match lets demos be skipped
    bool IsOver() const { return _IsClick; }
    void ChangeScene();                                // once: the next one follows
    void EndByPlayer();                                // with the sound of it; one that is over already only refuses
};

// One that is over after its time. The player may end it sooner, by a tap or the back key, if this match lets demos be skipped.
class MatchSceneTimedObj : public MatchSceneObj {
    COMPONENT(MatchSceneTimedObj, MatchSceneObj)

protected:
    Routine EndInTime();                               // start it when all is seen

public:
    void OnBackKeyRecieved() override;
};

bool MaySkipDemo();                                    // by the match's setting

}    // namespace MatchScene
