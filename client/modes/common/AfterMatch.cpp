/*
 * Shows what a match has brought: coins, other players to support, and rewards. Each part is a
 * routine to be awaited, so the caller sets their order. Coins and supporters each load a
 * blueprint, spawn it on the given screen, wait until the player closes it, and destroy it;
 * rewards go through the dialogs of DialogManager. With nothing to show, most of these end without
 * opening anything.
 */
#include "client/modes/common/AfterMatch.h"

#include "client/assets/Assets.h"
#include "client/common/events/RewardData.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Draws.h"
#include "client/match/setup/ResultInfo.h"
#include "client/profile/supporters/Supporting.h"
#include "client/sound/Sound.h"
#include "client/store/coins/StoreCoinRewardObj.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Pointer.h"

using Qm::SoundManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using Qm::WorkData::WorkUtil::GetDispStr;
using Tonvi::AudioManager::Play;

STORED(AfterMatchBody)

constexpr char MENU_COMMON[] = "qm/menu/menu_common";

// ---- Coins ---------------------------------------------------------------------------------------------------------

class MatchCoinPage : public Component, public PointerDownHandler {
    COMPONENT(MatchCoinPage, Component)

    Ref<StoreCoinRewardObj> _coins;
    Ref<Object> _okButton;
    bool _isClosed = false;

    // A touch on the page skips the count but doesn't close the page; that is left to the OK
    // button.
    void OnPointerDown(const PointerEvent&) override { _coins->Skip(); }
    void OnClickOk() {
        // The count is checked first, so a click during it leaves _isClosed alone. The exchange
        // then lets one click through, and a second one makes no sound.
        if (_coins->IsBusy() || std::exchange(_isClosed, true)) return;
        Play(SoundManager::SE_OK);
    }

public:
    // Waits twice: until the coins are counted, with the button hidden, and then until the player
    // has confirmed. The caller may destroy the page once this ends.
    Routine Count(StoreCoinRewardObj::DataParam data) {
        _okButton->SetActive(false);
        _coins->Open(std::move(data), {this, &MatchCoinPage::OnClickOk});
        co_await Until([this] { return !_coins->IsBusy(); });
        _okButton->SetActive(true);
        co_await Until([this] { return _isClosed; });
    }
};

STORED(MatchCoinPage, _coins, _okButton)
HANDLERS(MatchCoinPage, OnClickOk)

Routine AfterMatch::CountCoins(Ref<Object> screen, Qm::WorkData::Result::Common::StoreCoinRewardWork reward, CoinOptions options) {
    // NONE in the options means the store that the reward itself names.
    const std::uint32_t storeId = options.storeId == CSDEF::COIN_STORE::STORE_ID::NONE ? reward.StoreId() : std::uint32_t(options.storeId);
    // The total starts from the coins held before the match, taken from the stored state, so that
    // the count can add the lines to it. With 100 coins before and a line of 20, it starts at 100.
    StoreCoinRewardObj::DataParam data{.storeId = storeId, .height = options.height, .initTotalValue = int(MatchDataManager::reported.before.User().StoreCoins()[storeId].Coin())};
    // The ordinary lines come first, those of campaigns after them.
    for (const auto& lines : {reward.StoreCoins(), reward.Campaigns()})
        for (const auto line : lines) data.itemList.push_back({.text = GetDispStr(line.DispString()), .value = line.Value()});
    if (data.itemList.empty() && !options.isShownEmpty) co_return;

    const auto blueprint = co_await Qm::Assets::LoadBlueprint(MENU_COMMON, "MatchCoins");
    // The screen may have gone while the blueprint was loading, so it is checked after the wait.
    if (!blueprint || !screen) co_return;
    const auto page = Spawn(*blueprint, screen);
    co_await page->Get<MatchCoinPage>()->Count(std::move(data));
    Destroy(page);
}

// ---- Supporters ----------------------------------------------------------------------------------------------------

class SupportOffer : public Component, public SupportWindowPopup::ISupportWindowNotify {
    COMPONENT(SupportOffer, Component)

    Ref<SupportWindowPopup> _window;
    // Taken while a change of support is under way. The window can't be closed by its button then,
    // as support() still needs it afterwards, and a second plate is not accepted.
    Counted _changing;
    bool _isTournament = false;

    void OnWindowButtonClickedNotify() override {
        if (!_changing.IsFree()) return void(Play(SoundManager::SE_NG));
        Play(SoundManager::SE_OK);
        _window->Close();
    }
    void OnPlateButtonClickedNotify(std::uint64_t userId) override {
        if (!_changing.IsFree()) return;
        Play(SoundManager::SE_OK);
        Start(support(userId));
    }
    Routine support(std::uint64_t userId) {
        const auto changing = _changing.Take();
        // The plate is drawn anew only if the change has been made; otherwise it goes on showing
        // the old state.
        if (co_await Qm::Supporting::Change(_window->getUserDataParam(userId), true, false, _isTournament)) _window->RefleshPlate(userId);
    }

public:
    Routine Offer(SupportWindowPopup::DataParam data, bool isTournament) {
        _window = Owner()->Get<SupportWindowPopup>();
        // Set before the window opens, since a touch on a plate passes it on to the change.
        _isTournament = isTournament;
        _window->Open(Owner(), std::move(data), isTournament);
        co_await Until([this] { return !_window->IsOpened(); });
    }
};

STORED(SupportOffer)

Routine AfterMatch::OfferSupport(Ref<Object> screen, std::vector<OtherUserWork> users, SupportOptions options) {
    if (users.empty()) co_return;
    for (auto& user : users) user = Qm::WorkData::DeepCopy(user);    // other replies may come meanwhile
    const auto blueprint = co_await Qm::Assets::LoadBlueprint(MENU_COMMON, "SupportWindowPopup");
    if (!blueprint || !screen) co_return;
    const auto window = Spawn(*blueprint, screen);
    // The component that hears the window's buttons is added to the spawned object here, and Offer
    // finds the window on that same object.
    co_await window->Add<SupportOffer>()->Offer({.windowSize = options.size, .windowTitleLabel = GetText(options.titleId), .windowButtonLabel = GetText("TXT_SYS__OK"),
                                                 .otherUsersList = std::move(users)}, options.isTournament);
    Destroy(window);
}

std::vector<AfterMatch::OtherUserWork> AfterMatch::NotSupported(std::vector<OtherUserWork> users) {
    using namespace Qm::Supporting;
    // Drops the player's own entry and everyone already supported. Either the state in the list or
    // the one known to Supporting is enough, as the two may differ.
    std::erase_if(users, [](auto& user) { return user.UserId() == Work::User().UserId() || IsSupport(user.SupporterState()) || IsSupport(StateOf(user.UserId())); });
    return users;
}

std::vector<AfterMatch::OtherUserWork> AfterMatch::NotSupported(Qm::WorkData::WorkNodeDic<OtherUserWork> users) {
    std::vector<OtherUserWork> all;
    for (const auto user : users) all.push_back(user);
    return NotSupported(std::move(all));
}

// ---- Rewards -------------------------------------------------------------------------------------------------------

static Routine showRewards(std::vector<EventCommon::RewardData> rewards, std::string message, std::string title, bool isEachAlone, bool isTournament) {
    constexpr int AT_ONCE = 3;
    // Alone, each reward gets its own dialog and equal ones are not added up. Otherwise they are
    // summed first and then shown by threes: 7 sums make dialogs of 3, 3 and 1.
    const auto dialogs = isEachAlone ? Qm::Util::TakePer(rewards, 1) : Qm::Util::TakePer(EventCommon::RewardData::Summed(rewards), AT_ONCE);
    for (auto& each : dialogs) co_await Qm::DialogManager::Instance()->ShowItemGet(each, message, title, {}, isTournament);
}

Routine AfterMatch::ShowRewards(RewardPopupWork popup, bool isEachAlone, bool isTournament) {
    return showRewards(EventCommon::RewardData::AllOf(popup.Rewards()), GetDispStr(popup.Message()), GetDispStr(popup.Title()), isEachAlone, isTournament);
}

// Here message and title are used as they come, without GetDispStr, and the dialogs are never
// those of a tournament.
Routine AfterMatch::ShowRewards(CommonRewardPopupWork popup, bool isEachAlone) {
    return showRewards(EventCommon::RewardData::AllOf(popup.Rewards()), popup.Message(), popup.Title(), isEachAlone, false);
}

Routine AfterMatch::ShowRewards(Qm::WorkData::WorkNodeDic<RewardPopupWork> popups, bool isEachAlone, bool isTournament) {
    const auto kept = DeepCopy(popups);                // other replies may come meanwhile
    // Each popup is awaited, so the next one opens only after all dialogs of the one before.
    for (const auto popup : kept) co_await ShowRewards(popup, isEachAlone, isTournament);
}
