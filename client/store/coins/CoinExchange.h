// Coins for goods: how many, whether the player is sure, and what there is afterwards. It stands beside the pop-up that asks.
//
//     _exchange = _selectPopup->Owner()->Add<CoinExchange>();
//
//     const std::uint32_t count = co_await _exchange->Ask(itemId);
//     if (!count) co_return;                         // nothing that can be had, or that the player wants
//     const auto before = _exchange->Held(itemId);
//     ...                                            // sends it
//     co_await _exchange->Tell(itemId, before);
#pragma once

#include "client/Client.h"
#include "client/common/rewards/ItemUtil.h"

namespace engine { class Sprite; }
class AmountPopup;

class CoinExchange : public Component {
    COMPONENT(CoinExchange, Component)

    std::pair<std::uint32_t, std::uint32_t> _lastChoice{0, 1};     // what was last looked at, and how many of it

    Answer<std::uint32_t> choose(std::uint32_t itemId);
    Ref<Object> coinRow(std::uint32_t itemId, std::int64_t before, std::int64_t after) const;

public:
    std::shared_ptr<Sprite> CoinIcon;                  // in place of the coins' name, where there are coins before and after
    std::string ShortageTitle = "TXT_ST__00069", ShortageMessage = "TXT_ST__00070";
    bool NeedsPlaceForDraws = false;                   // of players

    struct Having {
        std::int64_t coins = 0;
        Qm::ItemUtil::Have goods;
    };
    Having Held(std::uint32_t itemId) const;

    Answer<std::uint32_t> Ask(std::uint32_t itemId);
    Routine Tell(std::uint32_t itemId, Having before);
};
