#include "client/gacha/staging/GachaPlay3dController.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/MenuManager.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/staging/GachaComponent.h"

using namespace Qm;

STORED(GachaPlay3dController)
MESSAGES(GachaPlay3dController, OnAppearSceneStart)

Routine GachaPlay3dController::begin() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    const auto blueprint = co_await Assets::LoadBlueprint(GachaCommon::STAGING_BUNDLE_PATH, "BundleData/Menu/Gacha/3D/Gacha3D");
    const auto show = blueprint ? Spawn(*blueprint, Owner())->Get<gacha::GachaComponent>() : nullptr;
    if (show) {
        co_await Until([=] { return !show || show->IsReady; });
        co_return;
    }
    co_await SceneManager::Instance()->Arrival(SceneNames::kGachaPlay3d);      // the draw is paid, so it's shown without
    const std::string& after = GachaCommon::GetLocalPlayData().scenePlay2dAfter;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, after.empty() ? SceneNames::kGachaResult : after);
}

void GachaPlay3dController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(false);
    MenuManager::Instance()->SetFooterActive(false);
}
