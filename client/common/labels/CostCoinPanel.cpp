/*
 * Keeps both amounts and redraws both texts whenever either changes.
 */
#include "client/common/labels/CostCoinPanel.h"

#include "client/common/Constants.h"
#include "engine/text/Number.h"
#include "engine/ui/Text.h"

STORED(CostCoinPanel, _totalCoinText, _costCoinText)

void CostCoinPanel::SetCoinNum(std::int32_t cost, std::int32_t total) {
    _costCoin = cost;
    _totalCoin = total;
    _totalCoinText->SetText(std::to_string(total));
    _costCoinText->SetText(FormatNumber(std::int64_t(cost), "+#;-#;0"));
    // Reads the fields set above: with 100 coins, -300 leaves -200 and takes the minus colour.
    _costCoinText->SetColor(IsCoinShortage() ? Constants::Menu::Common::DEFAULT_MINUS_VALUE_COLOR : Color());
}
