// How many coins the player has, and what a purchase changes about that: below 0 it costs.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

class CostCoinPanel : public Component {
    COMPONENT(CostCoinPanel, Component)

    Ref<Text> _totalCoinText, _costCoinText;
    std::int32_t _totalCoin = 0, _costCoin = 0;

    std::int64_t after() const { return std::int64_t(_totalCoin) + _costCoin; }

public:
    static constexpr std::int32_t MaxTotalNum = 99999999;

    std::int32_t TotalCoinNum() const { return _totalCoin; }
    void SetTotalCoinNum(std::int32_t total) { SetCoinNum(_costCoin, total); }
    std::int32_t CostCoinNum() const { return _costCoin; }
    void SetCostCoinNum(std::int32_t cost) { SetCoinNum(cost, _totalCoin); }
    void SetCoinNum(std::int32_t cost, std::int32_t total);

    bool IsCoinShortage() const { return _costCoin < 0 && after() < 0; }
    bool IsCoinCounterStop() const { return _costCoin >= 0 && after() >= MaxTotalNum; }    // no more fit
};
