// The scenes of the camp.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/camp/CPTopBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

struct CampScreen : PlainScreen {
    COMPONENT(CampScreen, PlainScreen)

    Answer<bool> begin() override {
        co_await CPCommon::SetBg();
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_return co_await show(CPCommon::BUNDLE_PATH);
    }
};

// Its matches leave before it does.
struct CPTopController : CampScreen, IScenePreEnd {
    COMPONENT(CPTopController, CampScreen)

    Ref<CPTopBaseObj> body() const { return _root ? _root->GetFirstBelow<CPTopBaseObj>() : nullptr; }

public:
    bool Exec() override { return body() && body()->StartDisappearMatchPlate(); }
    bool IsBusy() override { return body() && body()->IsBusyDisappearMatchPlate(); }
};

struct CampScreenWithoutFooter : CampScreen {
    COMPONENT(CampScreenWithoutFooter, CampScreen)

public:
    void OnAppearSceneStart() {
        MenuManager::Instance()->SetHeaderActive(true);
        MenuManager::Instance()->SetFooterActive(false);
    }
};

struct CPCampMenuController : CampScreenWithoutFooter { COMPONENT(CPCampMenuController, CampScreenWithoutFooter) };
struct CPMatchResultController : CampScreenWithoutFooter { COMPONENT(CPMatchResultController, CampScreenWithoutFooter) };

STORED(CampScreen)
STORED(CPTopController)
STORED(CampScreenWithoutFooter)
MESSAGES(CampScreenWithoutFooter, OnAppearSceneStart)
STORED(CPCampMenuController)
STORED(CPMatchResultController)
