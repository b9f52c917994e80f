/*
 * Puts the tutorial's page on the screen and passes the back key on to it. begin() starts the
 * music, loads the background, builds the page and then waits for its init, which gets the same
 * sprite. From then on the page is found in _TutorialMainBase.
 */
#include "client/options/tutorial/TutorialMainController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/options/tutorial/TutorialMainBaseObj.h"
#include "client/platform/Platform.h"
#include "client/sound/SoundManager.h"
#include "engine/render/Sprite.h"

using namespace Qm;

STORED(TutorialMainController)
MESSAGES(TutorialMainController, OnAppearSceneStart)

Answer<bool> TutorialMainController::begin() {
    constexpr char TUTORIAL_MAIN_BUNDLE[] = "qm/tutorial/tutorial_main", TUTORIAL_MAIN_BG_IMG_ASSET[] = "Tutorial_bg_BWN_0001_etc",
                   TUTORIAL_MAIN_BLUEPRINT_ASSET[] = "TutorialMainBaseObj";
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    const auto ground = co_await Assets::Load<Sprite>(TUTORIAL_MAIN_BUNDLE, TUTORIAL_MAIN_BG_IMG_ASSET);
    // A missing picture doesn't stop the tutorial: the background isn't touched, and init gets an
    // empty pointer.
    if (ground) BgManager::Instance()->SetBg(ground, true, true, BgManager::Id::Basic);
    _TutorialMainBase = co_await ScreenBody<TutorialMainBaseObj>(_root, TUTORIAL_MAIN_BUNDLE, TUTORIAL_MAIN_BLUEPRINT_ASSET);
    // This check must come before init, which needs the page.
    if (!_TutorialMainBase) co_return false;
    co_await _TutorialMainBase->init(ground);
    co_return true;
}

// Nothing lies before the tutorial but the title.
void TutorialMainController::leave() { SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kTitle); }

void TutorialMainController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(false); }

void TutorialMainController::OnBackKeyRecieved() {
    // The key may come while begin is still loading; without a page it does nothing.
    if (_TutorialMainBase) _TutorialMainBase->OnClickPrev();
}

// Outside development builds the Ref is empty, so callers must check it.
Ref<TutorialMainBaseObj> TutorialMainController::getTutorialMainObject() const {
    return Device::IsDevelopmentBuild ? _TutorialMainBase : Ref<TutorialMainBaseObj>();
}
