// The scenes of both roads.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/road/Road.h"
#include "client/sound/Sound.h"

using namespace Qm;

// The second road's begin with "CR2".
struct RoadScreen : PlainScreen {
    COMPONENT(RoadScreen, PlainScreen)

    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        return show(GetClass().Name().starts_with(Road::Second.Name) ? Road::Second.Bundle : Road::First.Bundle);
    }
};

// There are no stages, or the event's has ended.
struct RoadListScreen : RoadScreen {
    COMPONENT(RoadListScreen, RoadScreen)
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kMatchMenu); }
};

// Nobody leaves it by the back key.
struct RoadAfterMatchScreen : RoadScreen {
    COMPONENT(RoadAfterMatchScreen, RoadScreen)
    bool Enable() override { return false; }
};

struct CRSelectLeagueController : RoadListScreen { COMPONENT(CRSelectLeagueController, RoadListScreen) };
struct CRHomeController : RoadListScreen { COMPONENT(CRHomeController, RoadListScreen) };
struct CRAfterSeasonController : RoadAfterMatchScreen {
    COMPONENT(CRAfterSeasonController, RoadAfterMatchScreen)
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kCRHome); }    // there was no match
};
struct CR2AfterSeasonController : RoadAfterMatchScreen { COMPONENT(CR2AfterSeasonController, RoadAfterMatchScreen) };
struct CRGameOverController : RoadScreen { COMPONENT(CRGameOverController, RoadScreen) };
struct CR2GameOverController : RoadScreen { COMPONENT(CR2GameOverController, RoadScreen) };

STORED(RoadScreen)
STORED(RoadListScreen)
STORED(RoadAfterMatchScreen)
STORED(CRSelectLeagueController)
STORED(CRHomeController)
STORED(CRAfterSeasonController)
STORED(CR2AfterSeasonController)
STORED(CRGameOverController)
STORED(CR2GameOverController)
