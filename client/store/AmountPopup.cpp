/*
 * Shows a thing, what the player has of it and of the coins, and turns a press into the answer of
 * a waiting coroutine. Open() fills the texts and sets up AmountSelect, which calls showChange()
 * whenever the number changes. Choose() then waits until choose() has stored a number: the
 * selected one for OK, 0 for cancel and the back key. An answer doesn't close the window, so
 * Choose() can be awaited again until the caller runs Close().
 */
#include "client/store/AmountPopup.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/sound/Sound.h"
#include "client/store/AmountSelect.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::REWARD::CATE;

STORED(AmountPopup, _itemIcon, _coinIcon, _itemName, _itemDesc, _haveNumText, _haveAddNumText, _haveCoinText, _coinChangeText, _noteText, _haveRoot, _amount,
       _okButton, _window)
HANDLERS(AmountPopup, OnOkButtonClicked, OnCancelButtonClicked)

void AmountPopup::Open(Content content) {
    // A second call while the popup is on is ignored, and the content already shown stays.
    if (Owner()->IsOn()) return;
    _content = std::move(content);
    const auto [cate1, cate2, cate3] = std::tuple(_content.cate1, _content.cate2, _content.cate3);
    ShowPicture(_itemIcon, TextureLoader::IconAgent::Load(cate1, cate2, cate3));
    ShowPicture(_coinIcon, TextureLoader::IconAgent::Load(_content.storeId ? CATE::STORE_COIN : CATE::MONEY, _content.storeId));
    _itemName->SetText(ItemUtil::GetRewardName(cate1, cate2, cate3));
    _itemDesc->SetText(ItemUtil::GetRewardDesc(cate1, cate2, cate3));
    const auto have = ItemUtil::GetRewardHaveNum(cate1, cate2, cate3);
    _haveRoot->SetActive(have.isCounted);
    _haveNumText->SetText(std::to_string(have.num));
    _haveCoinText->SetText(std::to_string(_content.coins));
    _noteText->SetText(_content.note);

    _window->Owner()->SetActive(false);            // else it counts as open
    Owner()->SetActive(true);
    Owner()->SetAsLast();
    // Setup() calls showChange() at once, which reads _content, so that must have been set by now.
    _amount->Setup(_content.most, _content.num, {this, &AmountPopup::showChange});
    _window->Open();
}

void AmountPopup::showChange() {
    // The count is widened to 64 bits before it is multiplied. 3 things at 300 each show "+900";
    // at -300 they show "-900", where the minus comes from the number itself.
    const std::int64_t count = _amount->Num(), change = count * _content.coinsEach, things = count * _content.thingsEach;
    _coinChangeText->SetText((change > 0 ? "+" : "") + std::to_string(change));
    _haveAddNumText->SetText(things ? Format("(+{0})", things) : "");
    // 0 is the answer for cancel, so OK must not be able to give it.
    _okButton->SetEnableRepeat(count > 0);
}

Answer<std::uint32_t> AmountPopup::Choose() {
    // Drops the previous answer, else the wait would end at once with it.
    _chosen.reset();
    co_await Until([this] { return _chosen.has_value(); });
    co_return *_chosen;
}

void AmountPopup::choose(std::uint32_t count) {
    // The first press wins: until Choose() is called again further ones do nothing, nor do presses
    // while the window isn't open.
    if (_chosen || !_window->IsOpen()) return;
    Tonvi::AudioManager::Play(count ? SoundManager::SE_OK : SoundManager::SE_CANCEL);
    _chosen = count;
}

void AmountPopup::OnOkButtonClicked() { choose(_amount->Num()); }

Routine AmountPopup::Close() {
    // Lets a movement that is still under way finish before the window is told to close; the
    // second wait keeps the object on until the closing is done too.
    co_await Until([this] { return !_window->IsBusy(); });
    _window->Close();
    co_await Until([this] { return !_window->IsBusy(); });
    Owner()->SetActive(false);
}
