// The scenes of the journey around the world: the map, and what a match there has brought.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/journey/JourneyTheWorldDataManager.h"
#include "client/sound/Sound.h"

using namespace JourneyTheWorldDataManager;

// The map opens only while the event's matches are on: begin refuses before it touches music or
// ground.
struct JourneyTheWorldTopController : Qm::PlainScreen {
    COMPONENT(JourneyTheWorldTopController, PlainScreen)

    Answer<bool> begin() override {
        if (GetEventState() != EventCommon::State::Event) co_return false;
        Qm::SoundManager::PlayBgm(Qm::SoundManager::BGM_TYPE::MainMenu);
        Qm::BgManager::Instance()->SetBg(Qm::BgManager::Id::Basic);
        co_return co_await show(JOURNEY_THE_WORLD_MAIN_BUNDLE);
    }
    // A void override can't wait, so the check runs in a routine of its own, and the scene is left
    // by the usual way only if IsOnOrLeave answers true.
    void leave() override { Start(leaveOrTell()); }
    Routine leaveOrTell() { if (co_await IsOnOrLeave()) PlainScreen::leave(); }
};

// Unlike the map, this scene opens without asking for the event's state. Leaving it leads to the
// map, whose begin does ask.
struct JourneyTheWorldResultController : Qm::PlainScreen {
    COMPONENT(JourneyTheWorldResultController, PlainScreen)

    Answer<bool> begin() override {
        Qm::SoundManager::PlayBgm(Qm::SoundManager::BGM_TYPE::MainMenu);
        return show(JOURNEY_THE_WORLD_MAIN_BUNDLE);
    }
    void leave() override { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Follow, Qm::SceneNames::kJourneyTheWorldTop); }
};

STORED(JourneyTheWorldTopController)
STORED(JourneyTheWorldResultController)
