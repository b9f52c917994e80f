// What the item list does with an item: tells about it, uses it, sells some.
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/store/AmountPopup.h"
#include "client/store/items/ItemListTopBaseObj.h"
#include "client/store/recovery/HealRules.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/User.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"

using namespace Qm;
using CSDEF::ITEM::RECOVERY_PARAM_CAT;
using ItemListCommon::LocalItemData;
using TextResources::GetText;
using WorkData::Work;

namespace {

struct Words { std::string name, desc; };
// Under the reward category ITEM, the item's own category and id serve as the second and third
// key.
Words wordsOf(const LocalItemData& item) {
    constexpr auto ITEM = CSDEF::REWARD::CATE::ITEM;
    return {ItemUtil::GetRewardName(ITEM, std::uint32_t(item.category), item.itemId), ItemUtil::GetRewardDesc(ITEM, std::uint32_t(item.category), item.itemId)};
}

// With the item's picture, if it comes.
Answer<DialogManager::Message> about(LocalItemData item) {
    DialogManager::Message message{.option = MessageDialog::Option::Spaced()};
    // Without a picture the message simply gets no icon and is shown all the same.
    if (auto icon = co_await TextureLoader::ItemIconAgent::Load(item.category, item.itemId)) message.iconInfo.spriteList = {std::move(icon)};
    co_return message;
}

// One line of the question: a name, the amount now and the amount after a yes.
struct Change {
    std::string name;
    std::int64_t before, after;
};

// Shows the item, asks, and says what a yes changes.
Answer<bool> ask(LocalItemData item, std::string titleId, std::string questionId, std::vector<Change> changes) {
    constexpr int DIALOG_WINDOW_HEIGHT = 680;
    const auto words = wordsOf(item);
    auto message = co_await about(item);
    message.title = GetText(titleId);
    message.message = words.name + "\n" + words.desc;
    message.templ = DialogManager::TemplateType::CancelOk;
    // The back key counts as answer 0; only 1, compared at the end, is a yes.
    message.backKey = 0;
    message.height = DIALOG_WINDOW_HEIGHT;
    message.addContents = {MessageDialog::CreateAddItem(50u), MessageDialog::CreateAddItem(Format(GetText(questionId), words.name), Alignment::MIDDLE_CENTER, true),
                           MessageDialog::CreateAddItem(10u)};
    // Selling 3 of 10 at 100 each with 500 in hand gives two lines: 10 to 7 and 500 to 800.
    for (auto& change : changes) {
        message.addContents.push_back(MessageDialog::CreateAddItem(10u));
        message.addContents.push_back(MessageDialog::AlignNaV(MessageDialog::CreateAddItem(change.name, change.before, change.after), MessageDialog::ALIGN_ANCHOR_X));
    }
    co_return co_await DialogManager::Instance()->Ask(std::move(message)) == 1;
}

// Not a coroutine itself: it hands on the dialog's Answer, and the caller waits for that.
Answer<int> tell(std::string titleId, std::string message) {
    return DialogManager::Instance()->Ask({.message = std::move(message), .title = GetText(titleId), .size = DialogManager::SizeType::Small});
}

// The stamina that an item restores.
struct Stamina {
    const char* label;
    std::uint32_t now, limit, after;               // who has more than the limit can't use any
};
// Reads the stamina of the moment, so a result grows old while a dialog is open. For GP the sum
// isn't capped: 80 and 50 more is shown as 130 even if the maximum is 100. BP stops at its
// maximum: 3 and 4 more with a maximum of 5 gives 5. What isn't GP counts as BP, so the caller has
// to turn NONE away first.
Stamina staminaFor(std::uint32_t itemId) {
    const auto user = Work::User();
    if (MasterData::ItemRecovery[itemId].RecoveryParamCat() == RECOVERY_PARAM_CAT::GP) {
        const std::uint32_t now = ExUserWork::GetNowGp(user);
        return {"TXT_NAME__00005", now, ExUserWork::GetRecoveryMaxGp(user), now + NBDialogHealManager::GetItemRecoveryValue(itemId, user.GpMax())};
    }
    const std::uint32_t now = ExUserWork::GetNowBp(user), after = now + NBDialogHealManager::GetItemRecoveryValue(itemId, user.BpMax());
    return {"TXT_NAME__00006", now, ExUserWork::GetRecoveryMaxBp(user), std::min(after, user.BpMax())};
}

}    // namespace

Routine ItemListTopBaseObj::showInfo(LocalItemData item) {
    // Taken before the first wait, so a second tap can't open another dialog while the picture
    // loads.
    const auto busy = _busy.Take();
    auto message = co_await about(item);
    const auto words = wordsOf(item);
    message.title = words.name;
    message.message = words.desc;
    message.option.leftalign = true;
    co_await DialogManager::Instance()->Ask(std::move(message));
}

Routine ItemListTopBaseObj::useItemProc(LocalItemData item) {
    const auto busy = _busy.Take();
    // An item that has run out comes with itemNum 0; ending here also keeps itemNum - 1 below from
    // wrapping round.
    if (!item.itemNum || MasterData::ItemRecovery[item.itemId].RecoveryParamCat() == RECOVERY_PARAM_CAT::NONE) co_return;
    // Asks staminaFor anew at each call. Being exactly at the limit is still allowed.
    const auto isPossible = [&] { const auto stamina = staminaFor(item.itemId); return stamina.now <= stamina.limit; };
    // Stays false in three cases that share one message: over the limit at the start, over it
    // after the question, or a reply without recovery. A no and a failed request end the routine
    // without that message.
    bool isUsed = false;
    if (isPossible()) {
        const Stamina stamina = staminaFor(item.itemId);
        if (!co_await ask(item, "TXT_IL__00013", "TXT_IL__00014", {{GetText("TXT_IL__00025"), item.itemNum, item.itemNum - 1}, {GetText(stamina.label), stamina.now, stamina.after}})) co_return;
        if (isPossible()) {                        // time has gone by
            const Net::CommandResult reply = co_await Net::Request(Net::User::UseRecoveryItem{.ItemId = item.itemId, .ItemNum = 0});
            if (reply.HasError) co_return;
            isUsed = Work::Result().User().UseRecoveryItem().IsRecovery();
        }
    }
    if (!isUsed) {
        co_await tell("TXT_IL__00027", GetText("TXT_IL__00028"));
        co_return;
    }
    Tonvi::AudioManager::Play(SoundManager::SE_RECOVER);
    co_await tell("TXT_IL__00016", Format(GetText("TXT_IL__00017"), wordsOf(item).name));
    // The list is read again, so the panel shows the new number, or goes if the last one was used.
    createPanelItems();
}

Routine ItemListTopBaseObj::sellItemProc(LocalItemData item) {
    const auto busy = _busy.Take();
    const std::int64_t money = Work::User().Money();
    // MostToSell bounds the choice: it's 0 when the money is full already or the item has no
    // price.
    _sellPopup->Open({.cate1 = CSDEF::REWARD::CATE::ITEM, .cate2 = std::uint32_t(item.category), .cate3 = item.itemId, .most = ItemListCommon::MostToSell(item, money),
                      .coins = money, .coinsEach = item.price});
    std::uint32_t count = 0;
    bool isSure = false;
    // A no to the question leads back to choosing, with the popup still open. A count of 0 leaves
    // the loop, and nothing is sold.
    do {
        count = co_await _sellPopup->Choose();
        if (!count) break;
        // Widened before multiplying: 50,000 pieces at 100,000 each make 5,000,000,000, more than
        // 32 bits hold. The cap is needed because the last piece sold may bring more than there is
        // room for.
        const std::int64_t after = std::min<std::int64_t>(money + std::int64_t(count) * item.price, CSDEF::USER::MONEY_MAX);
        isSure = co_await ask(item, "TXT_IL__00022", "TXT_IL__00023", {{GetText("TXT_IL__00025"), item.itemNum, item.itemNum - count}, {GetText("TXT_NAME__00002"), money, after}});
    } while (!isSure);
    // Reached after a yes as well as after giving up, so the popup is closed either way before a
    // sale is requested.
    co_await _sellPopup->Close();
    if (!count) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::User::SellItem{.ItemCat = std::uint32_t(item.category), .ItemId = item.itemId, .ItemNum = count});
    if (reply.HasError) co_return;
    co_await tell("TXT_IL__00020", Format(GetText("TXT_IL__00021"), wordsOf(item).name));
    createPanelItems();
}
