/*
 * Fills the entry screens with coins and first meeting rewards, and sends the player on from their
 * buttons. Setup reads the state of the meetings once and uses it for the labels, the icon and the
 * rows of the reward dialog. Plain ways on go through goAhead, which drops taps while the screen
 * is busy, plays the sound and changes the scene. The handlers that wait for a dialog or the
 * server hold _busy themselves until they are done.
 */
#include "client/modes/friends/FriendEntry.h"

#include "client/common/events/EventRewards.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/workdata/enums/ModeFm.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using CoinStoreCommon::STORE_ID;

STORED(FriendEntry, _ObjMask, _ObjItemNext, _TextCoinNum, _TextItemNum, _TextBonusNum, _imgCoin, _imgItem, _DialogReward)
HANDLERS(FriendEntry, OnClickButtonCoinStore, OnClickButtonReward, OnClickBackButton)

Answer<bool> FriendEntry::Setup() {
    using EventCommon::RewardRow;
    const auto meetings = FBDataManager::GetFirstMeetings();
    const std::string count = Format("{0}/{1}", meetings.had, meetings.most);
    _TextCoinNum->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(STORE_ID::FRIEND)));
    RewardLabel::ShowIcon(_imgCoin, {.Cat1 = CSDEF::REWARD::CATE::STORE_COIN, .Cat2 = std::uint32_t(STORE_ID::FRIEND)});
    _TextBonusNum->SetText(count);
    // The mask and the next item exclude each other: exactly one of them is active.
    _ObjMask->SetActive(!meetings.next);
    _ObjItemNext->SetActive(meetings.next.has_value());
    if (meetings.next) {
        _TextItemNum->SetText(std::to_string(meetings.next->Num));
        RewardLabel::ShowIcon(_imgItem, *meetings.next);
    }

    std::vector<RewardRow> rows;
    for (const auto& reward : FBDataManager::GetRewards()) {
        // With 3 had, next is 4: the row 1-3 is got, 4-6 is the next one, and 7-10 is neither.
        // Both ends belong to a range.
        const std::uint32_t start = reward.RewardRangeStart(), end = reward.RewardRangeEnd(), next = meetings.had + 1;
        rows.push_back({.kind = RewardRow::Kind::POINT, .caption = Format(TextResources::GetText("TXT_FB__00063"), start, end),
                        .rewards = {EventCommon::RewardData::Of(reward)}, .isGot = end < next, .isNext = start <= next && next <= end});
    }
    // The dialog gets its rows here already, so OnClickButtonReward only has to show it.
    _DialogReward->Setup({{.tab = TextResources::GetText("TXT_FB__FIRST_MEETING_TITLE"), .rows = std::move(rows), .note = count}});
    co_return true;
}

void FriendEntry::OnAppearSceneEnd() { FirstExplainManager::Explain(this, FBDataManager::FIRST_EXPLAIN_ID, _busy); }

void FriendEntry::OnClickBackButton() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    go(Back);
}

void FriendEntry::goAhead(const char* scene) {
    // The test comes before the sound, so a tap that is dropped is silent too.
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    go(Ahead, scene);
}

void FriendEntry::OnClickButtonCoinStore() {
    // This comes before the change of scene, so that the store is chosen when its screen is asked
    // for.
    CoinStoreCommon::ActiveStoreId = STORE_ID::FRIEND;
    goAhead(SceneNames::kCoinStorePurchase);
}

Routine FriendEntry::OnClickButtonReward() {
    if (IsBusy()) co_return;
    // The hold lives as long as the coroutine, so other buttons that test IsBusy do nothing until
    // the dialog is closed.
    const auto busy = _busy.Take();
    co_await _DialogReward->Show();
}

// ---- All ways ------------------------------------------------------------------------------------------------------

STORED(FBTopBaseObj)
HANDLERS(FBTopBaseObj, OnClickMatching, OnClickFollowMatch)

void FBTopBaseObj::OnClickMatching() { goAhead(SceneNames::kFBHome); }
void FBTopBaseObj::OnClickFollowMatch() { goAhead(SceneNames::kFBFollowMatch); }

// ---- Rooms ---------------------------------------------------------------------------------------------------------

STORED(FBHomeBaseObj)
HANDLERS(FBHomeBaseObj, OnClickButtonInvite, OnClickButtonEntry, OnClickButtonSearch)

// Who has no stamina for the match can get some before he invites anybody.
Routine FBHomeBaseObj::OnClickButtonInvite() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // False ends it here, before a room has been created on the server.
    if (!co_await NBDialogHealManager::ShowHealDialog(NBDialogHealManager::CostType::BP, CSDEF::MODE_FM::CONSUME_BP, false)) co_return;
    // It calls go itself, since goAhead tests IsBusy and this coroutine still holds _busy. If no
    // room was created, the player stays here.
    if (co_await FBDataManager::CreateRoom()) go(Ahead, SceneNames::kFBMatchBefore);
}

void FBHomeBaseObj::OnClickButtonEntry() { goAhead(SceneNames::kFBInputCode); }
void FBHomeBaseObj::OnClickButtonSearch() { goAhead(SceneNames::kFBRoomList); }
