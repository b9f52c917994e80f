// The scenes of both roads.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/Seasons.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/RoadToGlory.h"

using namespace Qm;

// The second road's begin with "CR2".
struct RoadScreen : PlainScreen {
    COMPONENT(RoadScreen, PlainScreen)

protected:
    Road& road() const { return GetClass().Name().starts_with(Road::Second.Name) ? Road::Second : Road::First; }
    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
        return showBody();
    }
    Answer<bool> showBody() {
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        return show(road().Bundle);
    }
};

// There are no stages, or the event's has ended.
struct RoadListScreen : RoadScreen {
    COMPONENT(RoadListScreen, RoadScreen)

protected:
    Answer<bool> begin() override {
        MatchDataManager::GoOn();
        return RoadScreen::begin();
    }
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

// Who is in a season goes on there.
struct CR2SelectLeagueController : RoadListScreen {
    COMPONENT(CR2SelectLeagueController, RoadListScreen)

    Answer<bool> begin() override {
        co_await SceneManager::Instance()->Arrival(SceneNames::kCR2SelectLeague);    // its options are there from then on
        if (SceneManager::Instance()->ContainsActiveSceneOption(OptionNames::kFromEventShortcut)) {
            Log("イベントショートカットからきた");
            Road::Second.EventFlag = true;
        }
        co_return !Road::Second.CurrentStage().StageId() && co_await RoadListScreen::begin();
    }
    void leave() override {
        if (Road::Second.CurrentStage().StageId()) SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kCR2Home);
        else RoadListScreen::leave();
    }
};

// A rival who is waiting comes first.
struct CR2HomeController : RoadListScreen {
    COMPONENT(CR2HomeController, RoadListScreen)

    Answer<bool> begin() override { co_return !RivalMatchDataManager::IsRivalWaiting() && RoadSeasons::IsUnderWay() && co_await RoadListScreen::begin(); }
    void leave() override {
        if (RivalMatchDataManager::IsRivalWaiting()) return SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, RivalMatchDataManager::SceneOfWaitingRival());
        Road::Second.ScrollSec[Road::Second.EventFlag] = false;
        RoadListScreen::leave();
    }
};

// Without its body the result leads to the stages.
struct CRSeasonResultController : RoadScreen {
    COMPONENT(CRSeasonResultController, RoadScreen)
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kCRSelectLeague); }
};
struct CR2SeasonResultController : RoadScreen {
    COMPONENT(CR2SeasonResultController, RoadScreen)
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kCR2SelectLeague); }
};

// The table alone. No other screen leads there; developers choose it from the list of all screens.
struct CRRankingController : RoadScreen { COMPONENT(CRRankingController, RoadScreen) };
struct CR2RankingController : RoadScreen { COMPONENT(CR2RankingController, RoadScreen) };

struct CRGameOverController : RoadScreen { COMPONENT(CRGameOverController, RoadScreen) };
struct CR2GameOverController : RoadScreen { COMPONENT(CR2GameOverController, RoadScreen) };

// The event's boxes, as long as there are draws. Only its own button leads back.
struct CR2BoxGachaController : RoadListScreen {
    COMPONENT(CR2BoxGachaController, RoadListScreen)
    bool Enable() override { return false; }
};

// Who has nothing to draw for passes it. For a season of an event it's drawn on the event's own ground.
struct RoadBonusScreen : RoadScreen {
    COMPONENT(RoadBonusScreen, RoadScreen)

    Answer<bool> begin() override {
        if (!road().EventFlag) co_return co_await RoadScreen::begin();
        co_await BgManager::Instance()->ShowPicture(road().Bundle, "Match_img_rtgl_bg_event", true);
        co_return co_await showBody();
    }
    void leave() override { road().LeaveSeason(); }
};

struct CRAfterAddTotalEPController : RoadBonusScreen { COMPONENT(CRAfterAddTotalEPController, RoadBonusScreen) };
struct CR2AfterAddTotalEPController : RoadBonusScreen { COMPONENT(CR2AfterAddTotalEPController, RoadBonusScreen) };
struct CRGachaResultController : RoadBonusScreen { COMPONENT(CRGachaResultController, RoadBonusScreen) };
struct CR2GachaResultController : RoadBonusScreen { COMPONENT(CR2GachaResultController, RoadBonusScreen) };

STORED(RoadScreen)
STORED(RoadListScreen)
STORED(RoadAfterMatchScreen)
STORED(CRSelectLeagueController)
STORED(CRHomeController)
STORED(CRAfterSeasonController)
STORED(CR2AfterSeasonController)
STORED(CR2SelectLeagueController)
STORED(CR2HomeController)
STORED(CRSeasonResultController)
STORED(CR2SeasonResultController)
STORED(CRRankingController)
STORED(CR2RankingController)
STORED(CRGameOverController)
STORED(CR2GameOverController)
STORED(CR2BoxGachaController)
STORED(RoadBonusScreen)
STORED(CRAfterAddTotalEPController)
STORED(CR2AfterAddTotalEPController)
STORED(CRGachaResultController)
STORED(CR2GachaResultController)
