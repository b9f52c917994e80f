/*
 * Puts the scratch card screen together from the results that were stored beforehand. begin()
 * loads the background and the body and gives the body its first card; play starts later, in
 * OnAppearSceneEnd(), when the scene has appeared. The stored results are dropped as the scene
 * starts to go.
 */
#include "client/rewards/draws/ScratchController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/rewards/draws/ScratchBaseObj.h"
#include "client/sound/Sound.h"
#include "engine/render/Sprite.h"

using namespace Qm;

namespace Scratch {

STORED(ScratchController)
MESSAGES(ScratchController, OnAppearSceneEnd, OnDisappearSceneStart)

constexpr char BUNDLE_PATH_BASE[] = "qm/menu/scratch/menu_scratch", ASSET_BASE[] = "ScratchBaseObj", ASSET_BG[] = "SC_bg_BWN_0003";

Answer<bool> ScratchController::begin() {
    // front() below needs at least one card, so an empty list ends here with false.
    if (DataManager::GetResults().empty()) co_return false;
    if (const auto ground = co_await Assets::Load<Sprite>(BUNDLE_PATH_BASE, ASSET_BG))
        BgManager::Instance()->SetBg(ground, true, false, BgManager::Id::Basic);
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    MenuManager::Instance()->SetBarsActive(false);
    _Base = co_await ScreenBody<ScratchBaseObj>(_root, BUNDLE_PATH_BASE, ASSET_BASE);
    if (_Base) co_await _Base->SetUp(DataManager::GetResults().front());
    co_return bool(_Base);
}

void ScratchController::OnAppearSceneEnd() {
    if (_Base) _Base->Start(_Base->Play());
}

void ScratchController::OnDisappearSceneStart() { DataManager::Clear(); }

}    // namespace Scratch
