/*
 * Fills the display of both teams once in Init; after that only its alpha changes, when the hub's
 * start and end events come.
 */
#include "client/match/scene/teams/MatchSceneTeamInfoObj.h"

#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchInfoObj.h"

namespace MatchScene {

STORED(MatchSceneTeamInfoObj, _Teams)

Routine MatchSceneTeamInfoObj::Init(Config config) {
    co_await MatchSceneObj::Init(config);
    _Teams->ShowVersus(MatchDataManager::startInfo.matchName, true);
    const auto hub = EventManager::GetInstance();
    hub->OnTeamInfoStart.Add({this, [this] { SetAlpha(1); }});
    hub->OnTeamInfoEnd.Add({this, [this] { SetAlpha(0); }});
}

Routine MatchSceneTeamInfoObj::PlayScene() {
    // Nothing is waited for here: the two handlers added in Init decide when it is seen.
    SetAlpha(0);
    co_return;
}

}    // namespace MatchScene
