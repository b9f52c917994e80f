/*
 * Lets a new rival appear: Setup loads his film, play runs it once the scene is there, and only
 * then does the button come that leads to the top screen.
 */
#include "client/modes/rival/RivalMatchEncountRivalBaseObj.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/rival/RivalFilms.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"

STORED(RivalMatchEncountRivalBaseObj, _rival, _objButtonOk)
HANDLERS(RivalMatchEncountRivalBaseObj, OnClickBackButton)

using namespace Qm;

Answer<bool> RivalMatchEncountRivalBaseObj::Setup() {
    // The id is cleared as it is read, so SceneOfWaitingRival doesn't lead here a second time for
    // him.
    const auto enemy = WorkData::Work::Mode().RivalMatch().Enemys()[std::exchange(RivalMatchDataManager::EncountRivalId, 0)];
    _objButtonOk->SetActive(false);
    co_await _rival->Load(enemy.StageId());
    co_return true;
}

Routine RivalMatchEncountRivalBaseObj::play() {
    {
        // Both are held just for this block, so input is free again when the button shows.
        const auto busy = _busy.Take(), untilSeen = MenuManager::TakeNonInteractable();
        co_await _rival->Play();
    }
    _objButtonOk->SetActive(true);
}

void RivalMatchEncountRivalBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    go(SceneManager::Action::Follow, SceneNames::kRivalMatchTop);
}
