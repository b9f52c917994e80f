/*
 * Builds a plain screen for a scene name on demand. OfferScenes hands makeScreen to Scene as the
 * last source; OnCreated reads the scene back from the object's name, and the appear message sets
 * background, fade and bars.
 */
#include "client/framework/scene/DefaultScreen.h"

#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Text.h"

namespace Qm {

STORED(DefaultScreen, _txtName)
HANDLERS(DefaultScreen, OnClickBack)
MESSAGES(DefaultScreen, OnAppearSceneStart)

namespace {

Tree makeScreen(const std::string& name) {
    const auto blueprint = Resources::Load<Blueprint>("UI/DefaultScreen");
    if (!blueprint) return {};
    auto scene = std::make_unique<Object>(name);
    // For "Shop" the scene is "Shop" and the object in it "ShopController", the name SceneManager
    // looks for.
    scene->Attach(blueprint->Top().Copy())->SetName(name + "Controller");
    return scene;
}

}    // namespace

void DefaultScreen::OfferScenes() {
    Scene::SetLastSource(makeScreen);
}

void DefaultScreen::OnCreated() {
    const std::string& name = Owner()->Name();
    // "ShopController" gives the key "TXT_SCREEN__Shop"; without a text for it, "Shop" itself is
    // shown.
    const std::string scene = name.substr(0, name.rfind("Controller")), key = "TXT_SCREEN__" + scene;
    _txtName->SetText(TextResources::IsExistKey(key) ? TextResources::GetText(key) : scene);
}

void DefaultScreen::OnAppearSceneStart() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    FadeManager::FadeIn(0.3);
    MenuManager::Instance()->SetBarsActive(true);
}

void DefaultScreen::OnClickBack() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }

}    // namespace Qm
