/*
 * Runs the top screen of the store: it shows how long a campaign still lasts, leads to the ball
 * store, refills BP or GP, and trades balls for card space. The refill and card space routines
 * hold _busy and lock the menus until they end, and each click handler checks IsBusy first, so
 * that a second touch starts nothing meanwhile. Amounts are read from the work data, before and
 * again after the server has replied.
 */
#include "client/store/premium/PBStoreTopBaseObj.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/util/Texts.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using Constants::Menu::Match::CostType;
using MessageDialog::CreateAddItem;
using TextResources::GetText;
using WorkData::Work;
using enum NBDialogHealManager::TYPE_HEAL_SELECT;

STORED(PBStoreTopBaseObj, _campaignRoot, _campaignRestText)
HANDLERS(PBStoreTopBaseObj, OnClickPremiumBallPurchaseButton, OnClickGCRecoverButton, OnClickBTRecoverButton, OnClickBoxExpansionButton, OnClickBackButton)

namespace {

// What the client expects one extension to cost and bring. The request carries no amounts, so the
// preview is right only as long as the server uses the same numbers.
constexpr std::uint32_t BOX_PRICE = 5, BOX_GAIN = 5;

// The callers wait for this dialog to close and ignore which button was pushed.
Answer<int> refuse(const char* titleId, const char* messageId) {
    return DialogManager::Instance()->Ask({.message = GetText(messageId), .title = GetText(titleId), .size = DialogManager::SizeType::Small});
}

// Copies the two numbers that an extension changes, so the old ones can still be shown after the
// reply has altered the work data.
struct Holdings {
    std::int64_t balls, cards;

    static Holdings Now() { return {Work::User().Pb(), Work::User().CardMax()}; }
};

std::string ballName() { return ItemUtil::GetRewardName(CSDEF::REWARD::CATE::EB, 0, 0); }

// Serves both dialogs: the question passes a computed after, the result passes what the work data
// then holds.
std::vector<Ref<Object>> changes(Holdings before, Holdings after) {
    constexpr std::uint32_t SPACE_MSG = 50, SPACE_ITEM = 20;
    return {CreateAddItem(SPACE_MSG), CreateAddItem(ballName(), before.balls, after.balls), CreateAddItem(SPACE_ITEM),
            CreateAddItem(GetText("TXT_ST__00102"), before.cards, after.cards)};
}

}    // namespace

Answer<bool> PBStoreTopBaseObj::Setup() {
    const DateTime now = HxTime::GetNowJST();
    std::optional<DateTime> end;                       // of the campaign that ends first
    // Of the campaigns running now the earliest end wins: ends at 18:00 and 15:00 give 15:00. The
    // first one found is compared with itself. If none is running, end stays empty and the
    // campaign note is hidden.
    for (auto campaign : Work::Mode().PbStore().CampaignDts())
        if (campaign.StartDt() <= now && now < campaign.EndDt()) end = std::min(end.value_or(campaign.EndDt()), DateTime(campaign.EndDt()));
    _campaignRoot->SetActive(end.has_value());
    if (end) _campaignRestText->SetText(Format(GetText("TXT_ST__00104"), Util::GetRestTimeString(now, *end)));
    co_return true;
}

Routine PBStoreTopBaseObj::recoverProc(CostType costType) {
    const auto busy = _busy.Take(), menus = MenuManager::TakeNonInteractable();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const auto user = Work::User();
    const bool isBp = costType == CostType::BP;
    const std::uint32_t limit = isBp ? ExUserWork::GetRecoveryMaxBp(user) : ExUserWork::GetRecoveryMaxGp(user);
    // Only a value above the limit is refused: with a limit of 10, a player at 10 gets through and
    // one at 11 does not.
    if (limit < (isBp ? ExUserWork::GetNowBp(user) : ExUserWork::GetNowGp(user))) {
        co_await refuse(isBp ? "TXT_ST__00004" : "TXT_ST__00003", isBp ? "TXT_ST__00062" : "TXT_ST__00061");
        co_return;
    }
    NBDialogHealManager::HealOptions options{.costType = costType, .costValueMin = 1, .isEnough = true, .isCheckEnableCount = false, .isActiveToStore = false,
                                             .isDispResult = true};
    if (isBp) options.listTypeDisp = {BP_PB_FULL, BP_PB_1, BP_HEAL, BP_HEAL_MINI_1};
    else options.listTypeDisp = {GP_PB, GP_HEAL, GP_HEAL_HALF};
    // BP is bounded by the player's own maximum, GP by one more than the recovery limit, so a GP
    // limit of 4 gives 5.
    options.costValueMax = isBp ? ExUserWork::GetMaxBp(user) : limit + 1;
    co_await NBDialogHealManager::ShowHealDialog(options);
}

Routine PBStoreTopBaseObj::boxExpansionProc() {
    const auto busy = _busy.Take(), menus = MenuManager::TakeNonInteractable();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const Holdings before = Holdings::Now();
    const std::int64_t limit = ExUserWork::GetCardExtensionMax(Work::User());
    // If the box is at its limit and balls are short as well, the message about the limit is the
    // one shown.
    if (before.cards >= limit || before.balls < BOX_PRICE) {
        co_await refuse("TXT_ST__00005", before.cards >= limit ? "TXT_ST__00063" : "TXT_ST__00093");
        co_return;
    }
    // The gain is cut off at the limit: 98 places with a limit of 100 become 100, not 103. The
    // balls cannot fall below zero, as fewer than BOX_PRICE was refused above.
    const Holdings after{before.balls - BOX_PRICE, std::min(before.cards + BOX_GAIN, limit)};
    const std::string question = Format(GetText("TXT_ST__00105"), ballName(), BOX_PRICE, GetText("TXT_ST__00102"), BOX_GAIN);
    // Cancel and the back key both give something other than 1, and then no request is sent.
    if (1 != co_await DialogManager::Instance()->Ask({.message = question, .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_ST__00043"), .backKey = 0,
                                                      .addContents = changes(before, after)})) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Store::ExtendCardBox{});
    if (reply.HasError) co_return;
    // Holdings are read anew here, so the dialog shows the actual result, even where it differs
    // from the preview.
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_ST__00047"), .title = GetText("TXT_ST__00046"), .addContents = changes(before, Holdings::Now())});
}

void PBStoreTopBaseObj::OnClickPremiumBallPurchaseButton() {
    if (IsBusy()) return;                              // a dialog that opens would stay over the next screen
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    go(SceneManager::Action::Ahead, SceneNames::kPBStorePurchase);
}

void PBStoreTopBaseObj::OnClickGCRecoverButton() {
    // The check has to come before Start, as the routine takes _busy without asking whether it is
    // free.
    if (!IsBusy()) Start(recoverProc(CostType::GP));
}

void PBStoreTopBaseObj::OnClickBTRecoverButton() {
    // Same routine as for GP. The cost type alone picks the limits, the texts and the list of
    // remedies.
    if (!IsBusy()) Start(recoverProc(CostType::BP));
}

void PBStoreTopBaseObj::OnClickBoxExpansionButton() {
    if (!IsBusy()) Start(boxExpansionProc());
}

void PBStoreTopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    MainHomeBaseObj::IsShowMenuDefault = true;         // the player came from there
    go(SceneManager::Action::Back);
}
