/*
 * Spawns the staging's blueprint below this screen's owner and holds the start back until the show
 * in it is ready; without a blueprint or a show in it, the start fails.
 */
#include "client/gacha/staging/GachaPlay3dController.h"

#include "client/framework/ui/MenuManager.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/staging/GachaComponent.h"

using namespace Qm;

STORED(GachaPlay3dController)
MESSAGES(GachaPlay3dController, OnAppearSceneStart)

Answer<bool> GachaPlay3dController::begin() {
    const auto blueprint = co_await Assets::LoadBlueprint(GachaCommon::STAGING_BUNDLE_PATH, "BundleData/Menu/Gacha/3D/Gacha3D");
    const auto show = blueprint ? Spawn(*blueprint, Owner())->Get<gacha::GachaComponent>() : nullptr;
    if (!show) co_return false;
    // The show may be destroyed before it is ready, so a dead reference ends the wait too.
    co_await Until([=] { return !show || show->IsReady; });
    co_return true;
}

// The draw is paid, so it goes on without a show.
void GachaPlay3dController::leave() { GachaCommon::LeaveShow(); }

void GachaPlay3dController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(false); }
