// The scenes of Zirizuz: the way to a set, its matches, and what they have brought.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/modes/sets/RDCommon.h"
#include "client/sound/Sound.h"

using Qm::SoundManager;

// Common course of the scenes below: the background is awaited first, then the music is chosen,
// then the page is shown from the shared bundle. A scene that differs does so by overriding
// playMusic().
struct SetsScreen : Qm::PlainScreen {
    COMPONENT(SetsScreen, PlainScreen)

    Answer<bool> begin() override {
        co_await RDCommon::SetBg();
        playMusic();
        co_return co_await show(RDCommon::BUNDLE_PATH);
    }
    // Called by begin() before the page is shown. What stands here holds for each scene that
    // doesn't override it.
    virtual void playMusic() { SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu); }

    // There is no set any more.
    void leave() override { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Follow, Qm::SceneNames::kRDTop); }
};

// Needs nothing beyond the common course; the type is there so that the scene has a component of
// its own.
struct RDTopController : SetsScreen { COMPONENT(RDTopController, SetsScreen) };
struct RDGoGoChanceController : SetsScreen { COMPONENT(RDGoGoChanceController, SetsScreen) };

struct RDDiffSelectController : SetsScreen { COMPONENT(RDDiffSelectController, SetsScreen) };
struct RDMatchBeforeController : SetsScreen { COMPONENT(RDMatchBeforeController, SetsScreen) };

struct RDMiniMatchController : SetsScreen {
    COMPONENT(RDMiniMatchController, SetsScreen)

    void playMusic() override {}                       // that of the screen before goes on
};

// Differs in its music alone; background, bundle and the way out stay those of SetsScreen.
struct RDMatchResultController : SetsScreen {
    COMPONENT(RDMatchResultController, SetsScreen)

    void playMusic() override { SoundManager::PlayBgm(SoundManager::BGM_TYPE::MatchResult); }
};

STORED(SetsScreen)
STORED(RDTopController)
STORED(RDGoGoChanceController)
STORED(RDDiffSelectController)
STORED(RDMatchBeforeController)
STORED(RDMiniMatchController)
STORED(RDMatchResultController)
