// The scenes of the camp.
#include "client/framework/scene/PlainScreen.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/camp/CPTopBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

// What the camp scenes share: the background is awaited first, then the music starts and the
// contents of the camp bundle are shown. The result of show() is passed on as that of begin().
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
    // False when the body is missing or has no plates on screen; otherwise the slide has been
    // started, and IsBusy below tells when it has ended.
    bool Exec() override { return body() && body()->StartDisappearMatchPlate(); }
    bool IsBusy() override { return body() && body()->IsBusyDisappearMatchPlate(); }
};

struct CPCampMenuController : CampScreen { COMPONENT(CPCampMenuController, CampScreen) };
struct CPMatchResultController : CampScreen { COMPONENT(CPMatchResultController, CampScreen) };

STORED(CampScreen)
STORED(CPTopController)
STORED(CPCampMenuController)
STORED(CPMatchResultController)
