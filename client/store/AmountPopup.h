// Asks how many of a thing are to be sold or exchanged, and shows what that costs or brings. It stays open until it's closed,
// so that a choice can be thought over.
//
//     _popup->Open({.cate1 = CATE::ITEM, .cate2 = 2, .cate3 = 1, .most = 5, .coins = money, .coinsEach = 300});
//     const std::uint32_t count = co_await _popup->Choose();
//     co_await _popup->Close();
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/workdata/enums/Reward.h"

namespace engine { class Image; class Text; }
class AmountSelect;
class ButtonAction;
class WindowAction;

class AmountPopup : public PopupBase {
    COMPONENT(AmountPopup, PopupBase)

public:
    struct Content {
        CSDEF::REWARD::CATE cate1{};
        std::uint32_t cate2 = 0, cate3 = 0;
        std::uint32_t most = 0, num = 1;           // how many are possible, and how many it begins with
        std::int64_t coins = 0, coinsEach = 0;     // what the player has, and what one changes
        std::uint32_t thingsEach = 0;              // that one brings
        std::uint32_t storeId = 0;                 // whose coins they are; without one it's money
        std::string note = {};
    };

    void Open(Content content);
    Answer<std::uint32_t> Choose();                // waits for the next choice: how many, or none
    Routine Close();

    void OnOkButtonClicked();
    void OnCancelButtonClicked() { choose(0); }
    void OnBackKeyRecieved() override { choose(0); }

private:
    Ref<Image> _itemIcon, _coinIcon;
    Ref<Text> _itemName, _itemDesc, _haveNumText, _haveAddNumText, _haveCoinText, _coinChangeText, _noteText;
    Ref<Object> _haveRoot;
    Ref<AmountSelect> _amount;
    Ref<ButtonAction> _okButton;
    Ref<WindowAction> _window;
    Content _content;
    std::optional<std::uint32_t> _chosen;

    void showChange();
    void choose(std::uint32_t count);
};
