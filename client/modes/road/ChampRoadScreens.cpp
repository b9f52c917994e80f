// The scenes of the first road: its stages, and the opponents of one of them.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/sound/Sound.h"

using namespace Qm;

struct ChampRoadScreen : PlainScreen {
    COMPONENT(ChampRoadScreen, PlainScreen)

    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        return show("qm/menu/match/cr/cr_main");
    }
};

struct CRSelectLeagueController : ChampRoadScreen {
    COMPONENT(CRSelectLeagueController, ChampRoadScreen)

    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kMatchMenu); }    // there are no stages
};

struct CRHomeController : ChampRoadScreen { COMPONENT(CRHomeController, ChampRoadScreen) };

STORED(ChampRoadScreen)
STORED(CRSelectLeagueController)
STORED(CRHomeController)
