/*
 * Counts up the coins that a camp match has brought, then offers the way on. While the count runs,
 * back hurries it; afterwards back does the same as the close button.
 */
#include "client/modes/camp/CPMatchResultBaseObj.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/common/PointCount.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

STORED(CPMatchResultBaseObj, _points, _skip, _closeButton)
HANDLERS(CPMatchResultBaseObj, OnCloseButtonClicked)

Answer<bool> CPMatchResultBaseObj::Setup() {
    _points->Setup(MatchDataManager::reported.after.Result().Mode().Camp().EndMatch().StoreCoinReward().StoreCoins(),
                   int(CoinStoreCommon::GetStoreCoinNum(CPCommon::STORE)));
    _closeButton->SetActive(false);
    co_return true;
}

Routine CPMatchResultBaseObj::settlementProc() {
    // Both are held until the routine ends, so closing stays blocked throughout the count.
    const auto busy = _busy.Take(), untilSeen = Qm::MenuManager::TakeNonInteractable();
    co_await _points->Play(_skip);
    // From here on the back button closes instead of tapping the skip.
    _skip->Allow(false);
    _closeButton->SetActive(true);
}

// Not busy while skipping is allowed, so that back still gets through.
bool CPMatchResultBaseObj::IsBusy() const { return PlainBody::IsBusy() && !_skip->IsAllowed(); }

void CPMatchResultBaseObj::OnClickBackButton() {
    if (_skip->IsAllowed()) _skip->Tap();
    else OnCloseButtonClicked();
}

void CPMatchResultBaseObj::OnCloseButtonClicked() {
    // Asks the base class, because this class's own IsBusy is false during a count that can be
    // skipped.
    if (PlainBody::IsBusy()) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    // The exchange clears the flag, so it works for one result only.
    if (std::exchange(CPCommon::DebugMatchResultBackScene, false)) return go(Qm::SceneManager::Action::Back);
    CPCommon::EnableTopStaging = true;
    go(Qm::SceneManager::Action::Follow, Qm::SceneNames::kCPTop);
}
