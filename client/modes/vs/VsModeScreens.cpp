// The scenes of the ladder: its top, and what comes after a match.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/vs/Vs.h"
#include "client/sound/Sound.h"

using namespace Qm;

struct VsModeScreen : PlainScreen {
    COMPONENT(VsModeScreen, PlainScreen)

    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        return show(VsModeDataManager::VS_MODE_MAIN_BUNDLE);
    }
};

struct VsModeTopController : VsModeScreen { COMPONENT(VsModeTopController, VsModeScreen) };

struct VsModeResultController : VsModeScreen {
    COMPONENT(VsModeResultController, VsModeScreen)

    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kVsModeTop); }
};

STORED(VsModeScreen)
STORED(VsModeTopController)
STORED(VsModeResultController)
