/*
 * Sets header, footer, background and fade when a developers' scene appears, and turns the way
 * back into a scene request. TestScreen goes through leave, which subclasses can call with another
 * scene; NestedScreen asks for one step back instead.
 */
#include "client/tools/TestScreen.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"

namespace tools {

STORED(TestScreen)
STORED(NestedScreen)
HANDLERS(TestScreen, OnClickBack)
MESSAGES(TestScreen, OnAppearSceneStart)

void TestScreen::OnAppearSceneStart() {
    // hasHeader is virtual, so a subclass gets the header by overriding that alone.
    Qm::MenuManager::Instance()->SetHeaderActive(hasHeader());
    Qm::MenuManager::Instance()->SetFooterActive(false);
    Qm::BgManager::Instance()->SetBg(Qm::BgManager::Id::Basic2);
    Qm::FadeManager::FadeIn(0.3);
}

void TestScreen::leave(const char* scene) { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Reset, scene); }
void TestScreen::OnClickBack() { leave(Qm::SceneNames::kSceneSelecter); }
void NestedScreen::OnClickBack() { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back); }

}    // namespace tools
