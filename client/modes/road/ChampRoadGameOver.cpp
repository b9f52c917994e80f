/*
 * Offers three ways on after a defeat, over a moving background. The buttons share one helper,
 * which plays the sound and requests the scene, and the back key does the same as OK. The
 * controller loads the body first and then waits for its Setup, which loads the background's film.
 */
#include "client/modes/road/ChampRoadGameOver.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"

STORED(CRGameOverBaseObj, _objVanimBg)
HANDLERS(CRGameOverBaseObj, onClickGacha, onClickTraining, onClickOk)
STORED(CRGameOverController)
MESSAGES(CRGameOverController, OnAppearSceneStart)

using namespace Qm;
using Action = SceneManager::Action;

namespace {

constexpr char BUNDLE[] = "qm/menu/match/cr/cr_main";

void go(Action action, const char* scene) {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    SceneManager::Instance()->RequestScene(action, scene);
}

}    // namespace

Routine CRGameOverBaseObj::Setup() {
    constexpr int HEIGHT = 1280;
    // The film has to be loaded before it can be started, so the start waits for it.
    co_await _drxCom.loadAnimeVanim(BUNDLE, "Match_ani_road_bg01_vanim", "Match_ani_road_bg01_info");
    _drxCom.startAnimeVanim(_objVanimBg, HEIGHT);
}

// Both lead back to the road by themselves.
void CRGameOverBaseObj::onClickGacha() { go(Action::Ahead, SceneNames::kGachaMenu); }
void CRGameOverBaseObj::onClickTraining() { go(Action::Ahead, SceneNames::kCardListTop); }
void CRGameOverBaseObj::onClickOk() { go(Action::Follow, SceneNames::kCRHome); }

Answer<bool> CRGameOverController::begin() {
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    _base = co_await ScreenBody<CRGameOverBaseObj>(_root, BUNDLE, "CRGameOverBaseObj");
    if (_base) co_await _base->Setup();
    // Only a missing body makes this fail; the result of the background's loading isn't asked for.
    co_return bool(_base);
}

void CRGameOverController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(false); }

void CRGameOverController::OnBackKeyRecieved() {
    // Before the body is there, the key has no effect.
    if (_base) _base->onClickOk();
}
