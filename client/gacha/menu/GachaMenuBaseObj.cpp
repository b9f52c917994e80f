/*
 * Builds the menu of lotteries and carries out what is tapped on its plates. Setup takes the open
 * lotteries from groups(), puts the single and the multiple draw of a group on one plate and
 * spreads the plates over tabs if there is a tab bar. A tap on a draw takes a busy hold, waits for
 * the card dialog's NoProblem, compares balance and cost, asks the player, sends the request and,
 * if it succeeds, goes on to the show. The handlers ask IsBusy before they act, and a hold ends
 * with the coroutine that owns it.
 */
#include "client/gacha/menu/GachaMenuBaseObj.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/gacha/menu/GachaTabBarComponent.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/premium/PBStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;
using Action = SceneManager::Action;
using CSDEF::REWARD::CATE;

STORED(GachaMenuBaseObj, _pickupArea, _content, _blueprint, _tabBar)
HANDLERS(GachaMenuBaseObj, OnBackButtonClicked)

namespace {

void play(const char* sound) { Tonvi::AudioManager::Play(sound); }

template <class Period>
bool isOpen(const Period& period, DateTime now) { return period.StartDt() <= now && now < period.EndDt(); }

}    // namespace

void GachaMenuBaseObj::OnCreated() {
    _rootCvg = Owner()->Get<CanvasGroup>();
    // There may be none; IsBusy then leaves the scene's own state out.
    _sceneCvg = Owner()->Topmost()->GetFirstBelow<CanvasGroup>(Among::ALL);
    // Only a pattern for the plates; Setup switches its copies on.
    _blueprint->SetActive(false);
}

// ---- Busy ------------------------------------------------------------------------------------------------------------

bool GachaMenuBaseObj::IsBusy() const {
    return !_isBusy.IsFree() || (_sceneCvg && !_sceneCvg->Interactable()) || WebViewManager::IsWebViewOpen() || _pickupArea->IsBusy();
}

std::shared_ptr<void> GachaMenuBaseObj::TakeBusy() {
    auto hold = _isBusy.Take();
    _rootCvg->SetInteractable(false);
    MenuManager::Instance()->SetInteractable(false);
    // The pointer is null, so the handle tests as false, yet its deleter runs when the last copy
    // goes.
    return {nullptr, [self = Ref(this), hold](void*) mutable {
        // The inner hold goes first, or IsFree would still see it. With several holds only the
        // last one switches the input on again.
        hold = {};
        if (!self || !self->_isBusy.IsFree()) return;
        self->_rootCvg->SetInteractable(true);
        MenuManager::Instance()->SetInteractable(true);
    }};
}

// ---- The plates ------------------------------------------------------------------------------------------------------

std::uint32_t GachaMenuBaseObj::GachaGroupElm::TabId() const {
    // Either draw may be missing from the table. If both are there the single one decides, and
    // with neither the tab is 0.
    for (const std::uint32_t id : {GidSingle, GidMulti})
        if (MasterData::Gacha.Exists(id)) return MasterData::Gacha[id].TabId();
    return 0;
}

void GachaMenuBaseObj::Setup() {
    _pickupArea->Setup(pickupIds(), Work::User().Team().EmblemId());
    for (const auto& group : groups()) {
        // With tabs the plate starts without a parent and is handed to the bar under its group's
        // tab id.
        const auto item = Spawn(*_blueprint, _tabBar ? nullptr : _content);
        item->SetName(Format("GachaMenuPlate_{0}", group.GroupId));
        if (_tabBar) _tabBar->AddItem(group.TabId(), item);
        item->SetActive(true);
        item->Get<GachaMenuPlateItemObj>()->Setup(group.GidSingle, group.GidMulti, Owner());
    }
    // Comes after the loop, when the plates have been handed over.
    if (_tabBar) _tabBar->RestoreCurrentTab();
}

std::vector<std::uint32_t> GachaMenuBaseObj::pickupIds() const {
    std::vector<std::uint32_t> ids;
    for (auto pickup : Work::Mode().Gacha().PickupCards())
        if (isOpen(pickup, HxTime::GetNowJST()))
            for (auto card : pickup.CardIds()) ids.push_back(card.Value());
    return ids;
}

// Of those that are open now and not yet used up, the most important group first.
std::vector<GachaMenuBaseObj::GachaGroupElm> GachaMenuBaseObj::groups() const {
    std::vector<GachaGroupElm> groups;
    for (auto work : Work::Mode().Gacha().Gachas()) {
        const auto row = MasterData::Gacha[work.GachaId()];
        // A MaxPlayCount of 0 sets no limit; 3 plays of 3 leave the lottery out.
        if (!isOpen(work, HxTime::GetNowJST()) || (row.MaxPlayCount() && work.PlayCnt() >= row.MaxPlayCount())) continue;
        // Found again by id, so a lottery for one card and one for more share an entry, each in
        // its own slot.
        auto group = std::ranges::find(groups, row.GachaGroupId(), &GachaGroupElm::GroupId);
        if (group == groups.end()) group = groups.insert(group, {.GroupId = row.GachaGroupId()});
        (row.CardNum() == 1 ? group->GidSingle : group->GidMulti) = work.GachaId();
        // The group stands as high as its most important lottery.
        group->Priority = std::max(group->Priority, work.Priority());
    }
    std::vector<GachaGroupElm> sorted;
    // Equal priorities keep the order in which they were found: 5, 9, 5 become 9, then the first
    // 5, then the second.
    for (auto& group : groups) sorted.insert(std::ranges::upper_bound(sorted, group.Priority, std::greater(), &GachaGroupElm::Priority), group);
    return sorted;
}

// ---- A draw ----------------------------------------------------------------------------------------------------------

void GachaMenuBaseObj::OnClickGachaButton(Plate plate, ButtonType type) {
    if (IsBusy()) return;
    play(SoundManager::SE_OK);
    // The hold is taken before the routine starts, so a second tap is already refused.
    Start(gachaExecProc(plate, type, TakeBusy()));
}

Routine GachaMenuBaseObj::gachaExecProc(Plate plate, ButtonType type, std::shared_ptr<void> busy) {
    using enum DialogManager::CARDOVER_RESULT;
    // Shared with the dialog's callback, so a late answer still has a place to be written to.
    // Without an answer it stays None, and the draw ends.
    const auto room = std::make_shared<DialogManager::CARDOVER_RESULT>(None);
    co_await DialogManager::Instance()->ShowCardOverDialog({this, [room](DialogManager::CARDOVER_RESULT result) { *room = result; }}, true);
    if (*room != NoProblem || !co_await confirm(plate, type)) co_return;

    // The counters, which decide over captions, go on with the draw.
    const std::uint32_t id = plate->GetGachaId(type);
    const auto lotteryIds = GachaCommon::GetGachaLotteryIds(Work::Mode().Gacha().Gachas()[id]);
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Gacha::DoGacha{.GachaId = id, .UseGachaTicket = type == ButtonType::Ticket});
    const auto drawn = Work::Result().Mode().Gacha().DoGacha();
    // An early end drops the busy hold with the routine, which frees the menu again. The music is
    // stopped only after this, once there is a draw to show.
    if (reply.HasError || !drawn.Exists()) co_return;
    SoundManager::StopBgm();
    co_await GachaCommon::SetupLocalData(drawn.GachaDisp(), lotteryIds);
    SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kGachaPlay3d);
}

// Tells what the player has now and will have then. Who has too little may go to the store.
Answer<bool> GachaMenuBaseObj::confirm(Plate plate, ButtonType type) {
    const auto user = Work::User();
    const bool isPaid = plate->IsPaidOnly();
    // A ticket draw looks at tickets alone; otherwise a paid-only plate counts PaidPb and the rest
    // count Pb.
    const std::uint32_t cost = plate->GetCost(type), balance = type == ButtonType::Ticket ? user.GachaTicket() : isPaid ? user.PaidPb() : user.Pb();
    // Also keeps the unsigned difference in the message below from wrapping: 300 against a cost of
    // 250 leaves 50.
    if (balance < cost) {
        // Even a visit to the store ends this draw; it must be tapped again.
        if (co_await PBStoreCommon::AskToBuy()) SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kPBStorePurchase);
        co_return false;
    }
    constexpr int OK = 1;
    const std::string currency = type == ButtonType::Ticket ? ItemUtil::GetRewardName(CATE::GACHA_TICKET, 0, 0) : ItemUtil::GetRewardName(CATE::EB, 0, 0, isPaid);
    co_return OK == co_await DialogManager::Instance()->Ask(
                        {.message = Format(GetText("TXT_PD__00009"), currency, cost) + "\n\n" + Format(GetText("TXT_PD__00010"), balance, balance - cost),
                         .templ = DialogManager::TemplateType::CancelOk,
                         .title = GetText("TXT_PD__00008")});
}

// ---- Other ways ------------------------------------------------------------------------------------------------------

void GachaMenuBaseObj::OnClickHelpButton(Plate plate) {
    if (IsBusy()) return;
    play(SoundManager::SE_OK);
    WebViewManager::OpenWebViewSite(GachaCommon::GetHelpUrl(plate->GetGachaId()));
}

void GachaMenuBaseObj::OnPickupDetailInfo(std::uint32_t pickupId) {
    // An id of 0 is passed over without a sound.
    if (!pickupId || IsBusy()) return;
    play(SoundManager::SE_OK);
    Start(pickupExecProc(pickupId));
}

Routine GachaMenuBaseObj::pickupExecProc(std::uint32_t cardId) {
    const auto busy = TakeBusy();
    co_await DialogManager::Instance()->ShowMasterCard(cardId, true, false, {});
}

void GachaMenuBaseObj::OnBackKeyRecieved() {
    if (IsBusy()) play(SoundManager::SE_NG);
    else OnBackButtonClicked();
}

// A road that has ended leads on to the choice of the next one.
void GachaMenuBaseObj::OnBackButtonClicked() {
    // Asked here too because the button calls this directly, without the key's check.
    if (IsBusy()) return;
    const auto scenes = SceneManager::Instance();
    const std::string before = scenes->GetPrevScene();
    if (before == SceneNames::kCRGameOver) scenes->RequestScene(Action::Ahead, SceneNames::kCRSelectLeague);
    else if (before == SceneNames::kCR2GameOver) scenes->RequestScene(Action::Ahead, SceneNames::kCR2SelectLeague);
    else scenes->RequestScene(Action::Back);
}
