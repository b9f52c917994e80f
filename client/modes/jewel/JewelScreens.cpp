// The scenes of the jewel duel: how far the player has come, the rivals, and what a duel has brought.
#include "client/framework/scene/PlainScreen.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/sound/Sound.h"

struct JewelScreen : Qm::PlainScreen {
    COMPONENT(JewelScreen, PlainScreen)

    Answer<bool> begin() override {
        co_await JDCommon::SetBg();
        playMusic();
        co_return co_await show(JDCommon::BUNDLE_PATH);
    }
    virtual void playMusic() { Qm::SoundManager::PlayBgm(Qm::SoundManager::BGM_TYPE::MainMenu); }
};

struct JDTopController : JewelScreen { COMPONENT(JDTopController, JewelScreen) };
struct JDRivalSelectController : JewelScreen { COMPONENT(JDRivalSelectController, JewelScreen) };

// Its films fill the screen below the header, and bring the music along.
struct JDMatchResultController : JewelScreen {
    COMPONENT(JDMatchResultController, JewelScreen)

    void playMusic() override {}
};

STORED(JewelScreen)
STORED(JDTopController)
STORED(JDRivalSelectController)
STORED(JDMatchResultController)
