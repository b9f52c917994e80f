/*
 * Leads through the rewards after a match. Setup gives the result to the gauge and hides the list;
 * Play then lets the gauge fill, which calls addRewardList with the number of each reward as it
 * comes. The OK button answers only after Play has set _isComplete, and not while a card is being
 * looked at, which _looking tells.
 */
#include "client/modes/ep/EPRewardLotteryBaseObj.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/ep/EPRewardItem.h"
#include "client/modes/ep/EpGauge.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(EPRewardLotteryBaseObj, _gauge, _rewardBase, _okButton, _noReward, _where, _rewardList, _rewardTemplate)
HANDLERS(EPRewardLotteryBaseObj, OnOkButton)

using namespace Qm;

void EPRewardLotteryBaseObj::Setup(StrongBoxes::Result data) {
    const auto isLeftOver = [](auto& drawn) { return drawn.reward.Cat1 == CSDEF::REWARD::CATE::MONEY && drawn.reward.IsMail; };
    // One such reward is enough for the text. This has to be read before the data is moved into
    // the gauge below.
    if (std::ranges::any_of(data.rewards, isLeftOver)) _where->SetText(TextResources::GetText("TXT_EP__NO_ROOM"));
    _gauge->Setup(std::move(data));
    _noReward->SetActive(false);
    setInteractable(false);
    _rewardBase->SetActive(false);
}

void EPRewardLotteryBaseObj::setInteractable(bool on) {
    _okButton->SetActive(on);
    _rewardList->SetVertical(on);
}

Routine EPRewardLotteryBaseObj::Play() {
    constexpr double BEFORE = 0.2;
    co_await Seconds(BEFORE);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _rewardBase->SetActive(true);
    co_await _gauge->Fill({this, &EPRewardLotteryBaseObj::addRewardList});
    // An empty list is announced only after the filling, so the outcome isn't given away early.
    _noReward->SetActive(_gauge->Data().rewards.empty());
    setInteractable(true);
    // Hiding the button doesn't stop the back key, which calls OnOkButton too, so that method
    // needs this flag.
    _isComplete = true;
}

void EPRewardLotteryBaseObj::addRewardList(std::size_t number) {
    const auto& reward = _gauge->Data().rewards[number];
    const auto item = Spawn(*_rewardTemplate->Owner(), _rewardList->Content());
    item->SetActive(true);
    // The newest stands on top: after rewards 0, 1 and 2 the list reads 2, 1, 0.
    item->SetSiblingIndex(0);
    item->Get<EPRewardItem>()->Setup(reward.reward, reward.card);
    const auto touch = item->Get<TouchEx>();
    // Only cards have details to show; a CardId of 0 means the reward is something else. Long
    // touches are sent to this object and arrive in OnLongTouched.
    touch->SetEnabled(reward.card.CardId() != 0);
    touch->Longtouch().Enable = true;
    touch->NotifyTarget = Owner();
}

void EPRewardLotteryBaseObj::OnLongTouched(Ref<Object> sender) {
    const auto item = sender->Get<EPRewardItem>();
    if (!item || !item->Card().CardId() || !_looking.IsFree() || _isEndScene) return;
    Log(Format("RewardItemが長押しされた CardId={0}", item->Card().CardId()));
    Start(dispCardDetailProc(item->Card()));
}

Routine EPRewardLotteryBaseObj::dispCardDetailProc(WorkData::Common::CardWork card) {
    // Held until this coroutine ends, so that neither a second long touch nor the OK button gets
    // through, even while it still waits for another dialog to close.
    const auto looking = _looking.Take();
    const auto dialogs = DialogManager::Instance();
    co_await Until([=] { return !dialogs->IsActiveAnyDialog(); });
    co_await dialogs->ShowUserCard(card, {}, DialogManager::EditMode::None);
}

void EPRewardLotteryBaseObj::OnOkButton() {
    if (!_isComplete || _isEndScene || !_looking.IsFree()) return void(Tonvi::AudioManager::Play(SoundManager::SE_NG));
    _isEndScene = true;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // The option is emptied as it is read, so it decides one exit only. Without one,
    // MatchDataManager names the next scene.
    const auto option = std::exchange(EPRewardLottery::Option, {});
    const auto next = option ? *option : MatchDataManager::GetNextSceneFromEPReward();
    SceneManager::Instance()->RequestScene(next.Action, next.Name);
}
