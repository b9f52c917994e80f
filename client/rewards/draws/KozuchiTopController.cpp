#include "client/rewards/draws/KozuchiTopController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/rewards/draws/KozuchiTopBaseObj.h"
#include "engine/render/Sprite.h"

using namespace Qm;

STORED(KozuchiTopController)
MESSAGES(KozuchiTopController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> KozuchiTopController::begin() {
    if (const auto ground = co_await Assets::Load<Sprite>(KozuchiTopBaseObj::BUNDLE_PATH, "Kozuchi_img_bg"))
        BgManager::Instance()->SetBg(ground, true, false, BgManager::Id::Basic);
    else BgManager::Instance()->SetBg(BgManager::Id::Basic);
    if (KozuchiCommon::GetResults().empty()) co_return false;
    _base = co_await ScreenBody<KozuchiTopBaseObj>(_root, KozuchiTopBaseObj::BUNDLE_PATH, "KozuchiTopBaseObj");
    if (_base) co_await _base->Setup();
    co_return bool(_base);
}

void KozuchiTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(false);
    if (_base) _base->OnAppearSceneStart();
}

void KozuchiTopController::OnAppearSceneEnd() {
    if (_base) _base->Start(_base->dispProc());
}
