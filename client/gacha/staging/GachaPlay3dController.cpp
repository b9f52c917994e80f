#include "client/gacha/staging/GachaPlay3dController.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/gacha/show/GachaCommon.h"

using namespace Qm;

STORED(GachaPlay3dController)

Routine GachaPlay3dController::play() {
    co_await SceneManager::Instance()->Arrival(SceneNames::kGachaPlay3d);
    const std::string& after = GachaCommon::GetLocalPlayData().scenePlay2dAfter;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, after.empty() ? SceneNames::kGachaResult : after);
}
