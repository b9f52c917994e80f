/*
 * Plays the closing show of a duel out of the reply to the match's end. Setup takes what it needs
 * from the reply and hides the parts; once the scene has appeared, directionProc brings them on
 * one after the other and offers the OK button last. The films, the points and the drum share one
 * skip object, and whether it is allowed also decides what the back button does.
 */
#include "client/modes/jewel/JDMatchResultBaseObj.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/PointCount.h"
#include "client/modes/jewel/JDRankDrumPlateObj.h"
#include "client/modes/jewel/JewelFilms.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

STORED(JDMatchResultBaseObj, _resultRoot, _films, _skip, _points, _rankPlateObj, _okButton)
HANDLERS(JDMatchResultBaseObj, OnCloseButtonClicked)

using namespace Qm;
using Tonvi::AudioManager::Play;

namespace {

auto reply() { return MatchDataManager::reported.after.Result().Mode().Jd().EndMatch(); }

}    // namespace

Answer<bool> JDMatchResultBaseObj::Setup() {
    // JDRivalSelectBaseObj::showTreasure reads this flag: while it is set, the box is left out and
    // the marks alone appear.
    LocalSaveData::SaveJDDataPlayedTreasureAnim(false);    // there is a new list of rivals
    _gain = JDCommon::JewelGain::Of(reply().JewelReward());
    _points->Setup(reply().PtRewards(), int(MatchDataManager::reported.after.Mode().Jd().User().Pt()));
    for (auto& hidden : {_resultRoot, _films->Owner(), _rankPlateObj->Owner(), _okButton}) hidden->SetActive(false);
    co_return true;
}

Routine JDMatchResultBaseObj::directionProc() {
    {
        // Both are held to the end of the inner block and let go before the OK button appears,
        // since OnCloseButtonClicked does nothing while the screen is busy.
        const auto busy = _busy.Take(), untilSeen = MenuManager::TakeNonInteractable();
        // A negative number means that no jewel was won, and then the music and the panels are
        // left out.
        if (_gain.jewel >= 0) {
            SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
            const auto complete = reply().JewelReward().JewelCompleteReward();
            // The && looks up the RewardProb row only for a completed set.
            co_await _films->PlayPanels(_gain, EventCommon::RewardData::Of(complete.Reward(), _gain.isComplete && MasterData::RewardProb[complete.RewardProbId()].IsHighlight()),
                                        int(complete.Pt()), _skip);
        }
        const auto treasure = EventCommon::RewardData::Of(reply().JewelReward().TreasureReward().Reward());
        if (treasure.Cat1 != EventCommon::CATE::NONE) co_await _films->PlayTreasure(treasure, _skip);
        co_await pointSettlementProc();
        co_await EventCommon::ShowRewardPopupsProc(reply().TotalPtRewardPopups());
        co_await EventCommon::ShowRewardPopupsProc(reply().DailyRewardPopups());
    }
    _okButton->SetActive(true);
}

// ---- The points ----------------------------------------------------------------------------------------------------

Routine JDMatchResultBaseObj::pointSettlementProc() {
    constexpr double AFTER_ALL = 0.5;
    _resultRoot->SetActive(true);
    co_await _points->Play(_skip);
    co_await _rankPlateObj->Play(MatchDataManager::reported.after.Mode().Jd().User().Rank(), _skip);
    // From here on a back press is no tap any more, and IsBusy holds again through the pause and
    // the popups.
    _skip->Allow(false);
    co_await Seconds(AFTER_ALL);
}

// ---- On ------------------------------------------------------------------------------------------------------------

bool JDMatchResultBaseObj::IsBusy() const { return PlainBody::IsBusy() && !_skip->IsAllowed(); }

// While a skip is allowed, back counts as a tap on the running part; otherwise it does the same as
// the OK button.
void JDMatchResultBaseObj::OnClickBackButton() {
    if (_skip->IsAllowed()) _skip->Tap();
    else OnCloseButtonClicked();
}

// Asks the base's IsBusy, because the override turns false while a skip is allowed and would let
// the screen close in the middle of the show.
void JDMatchResultBaseObj::OnCloseButtonClicked() {
    if (PlainBody::IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(SceneManager::Action::Follow, SceneNames::kJDTop);
}
