/*
 * Runs a stamp card of thirty days on two pages and remembers, in memory only, what the player has
 * seen of it. CanExecuteLoginStamp tells whether the card is new. Setup marks it as seen, starts
 * loading the rewards and shows the rest days as they were before today's stamp. Once the scene
 * has appeared, dispProc waits for the loading and lets productionProc drop the stamp, unless the
 * viewer mode is on. A busy hold locks the input from Setup until then.
 */
#include "client/rewards/login/LongLoginBonusHomeBaseObj.h"

#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/ObjectSelecter.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/platform/Platform.h"
#include "client/rewards/login/LongLoginBonusImageSelecter.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using EventCommon::RewardData, TextResources::GetText, WorkData::Work;

STORED(LongLoginBonusImageSelecter)
STORED(LongLoginBonusHomeBaseObj, _rewardElms, _pageRoot, _baloonRoot, _tabs, _baloons, _spRewardIconImage, _spRewardNameText,
       _restDayNumText, _spRewardStampImage, _restEffect, _closeButton)
HANDLERS(LongLoginBonusHomeBaseObj, OnTabButtonClicked, OnBaloonClicked, OnCloseButtonClicked)

namespace {

constexpr int MAX_PAGE_NUM = 2, MAX_PAGE_REWARD_NUM = 15, MAX_ALL_REWARD_NUM = MAX_PAGE_NUM * MAX_PAGE_REWARD_NUM;
constexpr int LAST_REWARD_INDEX = MAX_ALL_REWARD_NUM - 1, NO_BALOON = -1;
constexpr double PRODUCTION_START_DELAY_SEC = 0.5, PRODUCTION_REST_DAY_UPDATE_AFTER_SEC = 0.2;
constexpr std::uint32_t DEBUG_REWARD_GROUP = 40000;

using LoginStampParams = LongLoginBonusHomeBaseObj::LoginStampParams;

LoginStampParams _shown, _emulated;
std::uint64_t _shownTo = 0;

}    // namespace

// ---- What the player has seen ----------------------------------------------------------------------------------------

LoginStampParams LongLoginBonusHomeBaseObj::getLoginStampParams() {
    const auto bonus = Work::User().LoginBonus();
    if (Device::IsDevelopmentBuild && bonus.LoginStampNo() == 0 && _emulated.stampNo != 0) return _emulated;
    return {bonus.LoginStampNo(), bonus.LoginStampRewardGroupId(), bonus.LoginStampProgress(), bonus.LoginStampStartIndex()};
}

void LongLoginBonusHomeBaseObj::setLoginStampParams(const LoginStampParams& shown) {
    _shownTo = Work::User().UserId();
    _shown = shown;
}

bool LongLoginBonusHomeBaseObj::CanExecuteLoginStamp() {
    // After a change of player the mark of the one before is emptied, or an equal card would be
    // held back.
    if (_shownTo != Work::User().UserId()) setLoginStampParams({});
    const auto stamp = getLoginStampParams();
    // All four values are compared, so progress from 5 to 6 brings the same card up again.
    return stamp.rewardGroupId != 0 && stamp != _shown;
}

void LongLoginBonusHomeBaseObj::SetDebugParams(std::uint32_t stampNo, std::uint32_t progress, std::uint32_t startIndex) {
    if (Device::IsDevelopmentBuild) _emulated = {stampNo, DEBUG_REWARD_GROUP, progress, startIndex};
}

// ---- The card --------------------------------------------------------------------------------------------------------

Answer<bool> LongLoginBonusHomeBaseObj::Setup() {
    // Kept until dispProc ends. It also stops the back key, which setInteractable doesn't reach.
    _appearing = _busy.Take();
    setInteractable(false);
    _viewerMode = std::exchange(ViewerMode, false);
    _stamp = getLoginStampParams();
    // Marked before the rewards are looked up, so a card without any returns false below and isn't
    // offered again.
    setLoginStampParams(_stamp);
    for (auto picture : Owner()->GetBelow<LongLoginBonusImageSelecter>()) picture->SetStampNo(_stamp.stampNo);

    auto rewards = RewardData::AllOf(RewardGroups::Of(_stamp.rewardGroupId));
    if (rewards.empty()) co_return false;
    _loading = Start(setupRewards(std::move(rewards)));

    const int progress = int(std::min<std::uint32_t>(_stamp.progress, MAX_ALL_REWARD_NUM));
    const bool isStampDue = progress > 0 && !_viewerMode;
    // On day 10 this shows 21 while the stamp is due, and productionProc takes it to 20. The
    // viewer mode shows 20 at once.
    setRestDays(MAX_ALL_REWARD_NUM - progress + (isStampDue ? 1 : 0));
    // Finds the page of today's stamp: 15 days give page 0, 16 give page 1.
    const int page = progress == 0 ? 0 : (progress - 1) / MAX_PAGE_REWARD_NUM;
    _tabs[std::size_t(page)]->SetOn(true);
    setPage(page);
    co_return true;
}

// Today's stamp is still to fall. A short group begins again.
Routine LongLoginBonusHomeBaseObj::setupRewards(std::vector<RewardData> rewards) {
    // Days below past are over. With progress 10 that is 9, so day 9, counted from 0, waits for
    // its stamp; the viewer mode gets 10 and marks day 10 as next. With startIndex 3 the days 0 to
    // 2 are masked but have no stamp.
    const int past = int(_stamp.progress) - (_viewerMode ? 0 : 1);
    TaskSet icons(this);
    for (int day = 0; day < int(_rewardElms.size()); ++day)
        icons.StartTask(_rewardElms[std::size_t(day)]->Setup(
            rewards[std::size_t(day) % rewards.size()],
            {.stamped = day < past && day >= int(_stamp.startIndex), .masked = day < past, .nexted = _viewerMode && day == past}));
    // A group of 7 gives 29 % 7 = 1, so its second reward stands as the last. Setup has turned
    // empty groups away, or this would divide by zero.
    const RewardData& last = rewards[std::size_t(LAST_REWARD_INDEX) % rewards.size()];
    RewardLabel::ShowIcon(_spRewardIconImage, last);
    _spRewardNameText->SetText(last.GetRewardName(last.Num > 1));
    _spRewardStampImage->SetActive(_viewerMode && past == MAX_ALL_REWARD_NUM);
    co_await icons.Wait();
}

void LongLoginBonusHomeBaseObj::setRestDays(int days) {
    _restDayNum = days;
    _restDayNumText->SetText(std::to_string(days));
}

Routine LongLoginBonusHomeBaseObj::dispProc() {
    co_await _loading;
    if (!_viewerMode) co_await productionProc();
    setInteractable(true);
    _appearing = {};
}

void LongLoginBonusHomeBaseObj::setInteractable(bool on) {
    _closeButton->SetInteractable(on);
    for (auto tab : _tabs) tab->SetInteractable(on);
}

Routine LongLoginBonusHomeBaseObj::productionProc() {
    const int today = int(_stamp.progress) - 1;
    // Progress 0 gives -1, and more than thirty days would go past the elements, so no stamp
    // falls.
    if (today < 0 || today > LAST_REWARD_INDEX) co_return;
    const auto day = _rewardElms[std::size_t(today)];
    co_await Seconds(PRODUCTION_START_DELAY_SEC);
    Tonvi::AudioManager::Play(SoundManager::SE_RM_CHALLENGE_CLEAR);
    co_await day->ExecStamp();
    if (_restDayNum > 0) {
        setRestDays(_restDayNum - 1);
        Tonvi::AudioManager::Play(SoundManager::SE_RTG_RANK_FLASH01);
        if (_restEffect) _restEffect->Play();
        co_await Seconds(PRODUCTION_REST_DAY_UPDATE_AFTER_SEC);
    }
    RewardData received = day->Reward;
    received.IsMail = false;
    co_await DialogManager::Instance()->ShowItemGet({received}, day->Reward.GetRewardName(true) + "\n\n" + GetText("TXT_LR__00002"),
                                                    Format(GetText("TXT_LR__00013"), _stamp.progress));
    // Day 29 has no element after it, so the stamp of the last reward is shown instead.
    if (today == LAST_REWARD_INDEX) _spRewardStampImage->SetActive(true);
    else _rewardElms[std::size_t(today) + 1]->SetNexted(true);
}

// ---- What is touched -------------------------------------------------------------------------------------------------

void LongLoginBonusHomeBaseObj::setPage(int page) {
    if (page == _pageRoot->Value()) return;
    _baloonRoot->SetValue(NO_BALOON);
    setBaloonText(page);
    _pageRoot->SetValue(page);
}

void LongLoginBonusHomeBaseObj::setBaloonText(int page) {
    // Balloon 2 of page 1 names the reward of element 17, so there may be no more balloons than
    // days on a page.
    for (std::size_t i = 0; i < _baloons.size(); ++i)
        _baloons[i]->SetText(_rewardElms[std::size_t(page) * MAX_PAGE_REWARD_NUM + i]->Reward.GetRewardName(false));
}

void LongLoginBonusHomeBaseObj::OnTabButtonClicked(int page) {
    if (IsBusy() || !_tabs[std::size_t(page)]->IsOn()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    setPage(page);
}

void LongLoginBonusHomeBaseObj::OnBaloonClicked(int baloon) {
    if (IsBusy()) return;
    const int before = _baloonRoot->Value();
    // A touch on the open balloon closes it, and one on another moves there. With none open and
    // none asked for, no sound is played.
    const int now = baloon == before ? NO_BALOON : baloon;
    if (now != NO_BALOON) Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    else if (before != NO_BALOON) Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    _baloonRoot->SetValue(now);
}

void LongLoginBonusHomeBaseObj::OnCloseButtonClicked() {
    if (IsBusy()) return;
    // The hold isn't given back here, so a second touch can't leave twice.
    _leaving = _busy.Take();
    Leave();
}

// Back to where the next bonus is chosen, which must not be this one again. Named by its scene, the way there is open also when a new day has begun.
void LongLoginBonusHomeBaseObj::Leave() {
    setLoginStampParams(getLoginStampParams());
    // Without the flag ChooseNext goes straight home and the daily bonus is passed over.
    LocalSaveData::SaveLoginBonusFlag(true);
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    const auto scenes = SceneManager::Instance();
    scenes->RequestScene(SceneManager::Action::Follow, scenes->GetPrevScene());
}
