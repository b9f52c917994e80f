// The scenes of the rival match: a rival appears, he waits, and what the match has brought.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/sound/Sound.h"

struct RivalScreen : Qm::PlainScreen {
    COMPONENT(RivalScreen, PlainScreen)

protected:
    Answer<bool> begin() override {
        Qm::BgManager::Instance()->SetBg(Qm::BgManager::Id::Basic);
        Qm::SoundManager::PlayBgm(Qm::SoundManager::BGM_TYPE::MainMenu);
        return show(RivalMatchDataManager::RIVAL_MATCH_MAIN_BUNDLE);
    }

    // A screen that can't be shown has nothing behind it but the match.
    void leave() override { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Follow, Qm::SceneNames::kRivalMatchTop); }
};

struct RivalMatchEncountRivalController : RivalScreen { COMPONENT(RivalMatchEncountRivalController, RivalScreen) };
struct RivalMatchResultController : RivalScreen { COMPONENT(RivalMatchResultController, RivalScreen) };

struct RivalMatchTopController : RivalScreen {
    COMPONENT(RivalMatchTopController, RivalScreen)

    Answer<bool> begin() override { co_return RivalMatchDataManager::GetEventState() == EventCommon::State::Event && co_await RivalScreen::begin(); }
    void leave() override { Start(leaveEvent()); }
    // Not back: the road may have led here, and does so again as long as the rival waits.
    Routine leaveEvent() {
        if (co_await RivalMatchDataManager::IsOnOrLeave()) Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Follow, Qm::SceneNames::kMatchMenu);
    }
};

STORED(RivalScreen)
STORED(RivalMatchEncountRivalController)
STORED(RivalMatchResultController)
STORED(RivalMatchTopController)
