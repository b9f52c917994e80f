/*
 * Gives the road's scenes their common ground: background, music and a body loaded from one
 * bundle, under the name that the derived scene supplies. The body does the actual work, and the
 * back key is passed on to it.
 */
#include "client/modes/road/ChampRoadControllers.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/road/ChampRoadLists.h"
#include "client/sound/Sound.h"

STORED(ChampRoadScreen)
MESSAGES(ChampRoadScreen, OnAppearSceneStart)
STORED(CRSelectLeagueController)
STORED(CRHomeController)

using namespace Qm;

Answer<bool> ChampRoadScreen::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    _base = co_await ScreenBody<ChampRoadList>(_root, "qm/menu/match/cr/cr_main", body());
    co_return _base && _base->Setup();
}

void ChampRoadScreen::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(true); }

void ChampRoadScreen::OnBackKeyRecieved() {
    // The key can come while the body is still loading, or after that has failed; then it does
    // nothing.
    if (_base) _base->onClickBackScene();
}

void CRSelectLeagueController::leave() { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kMatchMenu); }
