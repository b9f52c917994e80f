/*
 * Shows where a road ends for now and offers three ways on: gacha, cards or OK. The common body
 * does the work and the two derived ones differ only in backScene(), which OK asks for. All three
 * buttons go through leave().
 */
#include "client/modes/road/RoadGameOver.h"

#include "client/framework/scene/SceneNames.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/road/Road.h"
#include "client/sound/Sound.h"

using namespace Qm;
using Action = SceneManager::Action;

// OK leads to the opponents on the first road, but to the list of stages on the second.
struct CRGameOverBaseObj : RoadGameOver {
    COMPONENT(CRGameOverBaseObj, RoadGameOver)
    const char* backScene() const override { return SceneNames::kCRHome; }
};

struct CR2GameOverBaseObj : RoadGameOver {
    COMPONENT(CR2GameOverBaseObj, RoadGameOver)
    const char* backScene() const override { return SceneNames::kCR2SelectLeague; }
};

STORED(RoadGameOver, _objVanimBg)
HANDLERS(RoadGameOver, onClickGacha, onClickTraining, onClickOk)
STORED(CRGameOverBaseObj)
STORED(CR2GameOverBaseObj)

// Both roads lie there.
Answer<bool> RoadGameOver::Setup() {
    constexpr int HEIGHT = 1280;
    MatchDataManager::GoOn();
    // Awaited, so that the film has been loaded before it is started on the background.
    co_await _drxCom.loadAnimeVanim(Road::First.Bundle, "Match_ani_road_bg01_vanim", "Match_ani_road_bg01_info");
    _drxCom.startAnimeVanim(_objVanimBg, HEIGHT);
    co_return true;
}

void RoadGameOver::leave(Action action, const char* scene) {
    // Taps are dropped while the screen is busy, before any sound, so a second tap can't request
    // another scene.
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    go(action, scene);
}

// Gacha and cards lead back to the road by themselves.
void RoadGameOver::onClickGacha() { leave(Action::Ahead, SceneNames::kGachaMenu); }
void RoadGameOver::onClickTraining() { leave(Action::Ahead, SceneNames::kCardListTop); }
// The only way that uses Follow; the other two go Ahead.
void RoadGameOver::onClickOk() { leave(Action::Follow, backScene()); }
