/*
 * Builds the result body and its background first, and lets the cards move only when the scene has
 * fully appeared. In between the screen is covered in white, and the fade at the end of the
 * appearance uncovers it. The header and footer bars are shared with other screens, so what is
 * changed on entry is set again on leaving.
 */
#include "client/gacha/result/GachaResultController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/gacha/result/GachaResultBaseObj.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/sound/SoundManager.h"
#include "engine/render/Sprite.h"

using namespace Qm;
using GachaCommon::BUNDLE_PATH;

STORED(GachaResultController)
MESSAGES(GachaResultController, OnAppearSceneStart, OnAppearSceneEnd, OnDisappearSceneEnd)

Answer<bool> GachaResultController::begin() {
    _base = co_await ScreenBody<GachaResultBaseObj>(_root, BUNDLE_PATH, "GachaResultBaseObj");
    // Without a body there is nothing to set up, and the false tells the caller so.
    if (!_base) co_return false;
    _base->Setup();
    co_await showGround();
    co_return true;
}

// The screen before has shown a draw that is over.
void GachaResultController::leave() { SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kGachaMenu); }

Routine GachaResultController::showGround() {
    const auto grounds = BgManager::Instance();
    // The tournament ground is an object that has to be spawned, the usual one a plain sprite. If
    // loading fails, SetBg isn't called.
    if (GachaCommon::GetLocalPlayData().modeDisp == GachaCommon::MODE_DISP::TOURNAMENT2) {
        if (const auto ground = co_await Assets::LoadBlueprint("qm/menu/match/tm2/bg/reward/qm_menu_match_tm2_bg_reward_base", "BgRewardObj"))
            grounds->SetBg(Spawn(*ground), true, false, BgManager::Id::Basic);
    } else if (auto ground = co_await Assets::Load<Sprite>(BUNDLE_PATH, GachaCommon::BG_RESULT_ASSET)) {
        grounds->SetBg(std::move(ground), false, false, BgManager::Id::Basic);
    }
}

void GachaResultController::OnAppearSceneStart() {
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    // With a duration of 0 the white is there at once, before the cards can be seen at rest.
    FadeManager::StartFade({1, 1, 1, 1}, 0);
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(false);
}

void GachaResultController::OnAppearSceneEnd() {
    FadeManager::FadeIn(FadeManager::DEFAULT_FADE_SEC);
    if (_base) _base->StartCardDisp();
}

void GachaResultController::OnDisappearSceneEnd() { MenuManager::Instance()->SetBarsActive(true); }
