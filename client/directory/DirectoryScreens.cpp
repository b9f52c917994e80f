// The directory of cards, and the editor of stamps.
#include "client/directory/DTDataManager.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/ui/BgManager.h"
#include "client/sound/Sound.h"

using namespace Qm;

// The two screens below differ just in what begin() shows. One that overrides OnCreated has to
// call this version too, or it sets neither background nor music.
struct DirectoryScreen : PlainScreen {
    COMPONENT(DirectoryScreen, PlainScreen)

    void OnCreated() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    }
};

// Names the object to show as well as its bundle; SCTopController names the bundle alone.
struct DTTopController : DirectoryScreen {
    COMPONENT(DTTopController, DirectoryScreen)
    Answer<bool> begin() override { return show(DTDataManager::BUNDLE_PATH_DT_BASE, "DTTopBaseObj2"); }
};

struct SCTopController : DirectoryScreen {
    COMPONENT(SCTopController, DirectoryScreen)
    Answer<bool> begin() override { return show("qm/menu/stamp/menu_stamp"); }
};

STORED(DirectoryScreen)
STORED(DTTopController)
STORED(SCTopController)
