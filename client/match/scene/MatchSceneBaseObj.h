// The body of a match's scene: plays the row of sub-scenes that the match's setting names, one after the other, and tells the server
// how the match ended. Sub-scenes and stages speak to it on the scene's EventManager.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/match/scene/MatchReport.h"
#include "client/match/scene/MatchSceneObj.h"

namespace MatchScene {

class MatchSceneBaseObj : public Component {
    COMPONENT(MatchSceneBaseObj, Component)

    struct Part {
        Ref<MatchSceneObj> scene;
        bool stays;                                    // when its sub-scene is over
    };
    struct SubScene {
        MatchSceneObj::Config config;
        std::vector<Part> parts;
        Ref<MatchSceneObj> lead;                       // the first in its record ends it; without that one it's over at once
        bool isLoaded = false, isReady = false;
    };

    std::vector<SubScene> _row;
    std::vector<Ref<Object>> _over;                    // what the last one showed
    std::size_t _SceneIndex = 0;
    SCENE _SceneResume{};                              // with which an interrupted match goes on, after the first one
    bool _IsPlay = false, _isSeen = false, _isStageOver = false;               // of the current one
    bool _isLeaving = false;                           // for the screen to which an error leads
    bool _IsMatchStartResigned = false, _IsMatchEnd = false, _IsForceEndNextScene = false;
    MatchEnding _ending;
    std::shared_ptr<const void> _heard;

    Routine load(std::size_t index);
    Routine loadSceneObj(std::size_t index, std::size_t part);
    Routine prepare(std::size_t index);
    Routine setStage(std::size_t index);
    Routine playSubScene(std::size_t index);
    Routine finish(std::size_t index);
    void letGo();
    std::size_t next();
    void onMatchFailed();
    void onMatchEnd();

public:
    Answer<bool> Init(int sequenceId);                 // false: there is no such row
    void SetSceneResume(SCENE scene) { _SceneResume = scene; }
    Routine Play();
    void OnBackKeyRecieved();
};

}    // namespace MatchScene
