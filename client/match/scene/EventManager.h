// Where the parts of a match's scene hear of one another: sub-scenes, their runner, stamps, dialogs. What happens on the pitch is
// told by match::MatchEventMan. The error of a handler reaches who tells, and the handlers after it hear nothing.
//
//     EventManager::GetInstance()->OnSceneChanged.Add({this, &MatchSceneBaseObj::OnSceneChanged});
//     EventManager::GetInstance()->InvokeSceneChanged();
#pragma once

#include "client/match/playback/HubEvent.h"
#include "client/match/scene/MatchSceneConfig.h"

namespace MatchScene {

ENUM(STEP_TUTORIAL, NONE, MATCH, EP, SKILL)

class EventManager {
public:
    static std::shared_ptr<EventManager> GetInstance();
    static void Reset();                               // nobody listens any more: with each match a new hub begins

#define SCENE_EVENT(EVENT, INVOKE, ...)       \
    match::HubEvent<__VA_ARGS__> On##EVENT;   \
    void Invoke##INVOKE(auto... args) { On##EVENT.TellOrThrow(args...); }

    SCENE_EVENT(SceneChanged, SceneChanged)                            // a sub-scene is over
    SCENE_EVENT(ScenePlayed, ScenePlayed, SCENE)                       // one is seen from now on
    SCENE_EVENT(SceneChanging, SceneChanging, bool /*isChange*/)       // none is, until told otherwise
    SCENE_EVENT(ForceEndNextScene, ForceEndNextScene)                  // the next one is another than the next in the row

    SCENE_EVENT(MatchStartResigned, MatchStartResigned)                // there will be no match
    SCENE_EVENT(MatchEnd, MatchEnd)
    SCENE_EVENT(MatchRetierd, MatchRetired)                            // told before its end

    SCENE_EVENT(SyncCompleted, SyncCompleted)
    SCENE_EVENT(SyncStopped, SyncStopped)
    SCENE_EVENT(SyncFailed, SyncFailed)                                // two don't watch together

    SCENE_EVENT(StampConnectFailed, StampConnectFailed)
    SCENE_EVENT(StampOpened, StampOpened)                              // the list of stamps is asked for
    SCENE_EVENT(StampClosed, StampClosed)                              // it has to go
    SCENE_EVENT(StampTapped, StampTapped, std::uint32_t /*stampId*/)   // one is chosen in it
    SCENE_EVENT(StampEnabledScene, StampEnabledScene, bool /*isEnable*/)

    SCENE_EVENT(TutorialStepChenged, TutorialStepChenged, STEP_TUTORIAL)

    // The plates of both teams, and what is told of their handicap.
    SCENE_EVENT(TeamInfoStart, TeamInfoStart)
    SCENE_EVENT(TeamInfoTeamNameOff, TeamInfoTeamNameOff)
    SCENE_EVENT(TeamInfoEnd, TeamInfoEnd)
    SCENE_EVENT(TeamCorrectInfoStart, TeamCorrectInfoStart)
    SCENE_EVENT(TeamCorrectInfoTeamNameOff, TeamCorrectInfoTeamNameOff)
    SCENE_EVENT(TeamCorrectInfoEnd, TeamCorrectInfoEnd)

    SCENE_EVENT(CloseFormationDialogForPushedBackKey, CloseFormationDialogForPushedBackKey)

#undef SCENE_EVENT

    void InvokeGivenUp() {                             // in this order: the result of a match that was given up doesn't count
        InvokeMatchRetired();
        InvokeMatchEnd();
        InvokeSceneChanged();
    }
};

}    // namespace MatchScene
