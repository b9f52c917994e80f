/*
 * Adds up number and value for each kind of money and writes them with the total into the popup's
 * texts. Kinds that didn't drop show 0.
 */
#include "client/rewards/draws/KozuchiResultPopup.h"

#include "engine/ui/Text.h"

STORED(KozuchiResultPopup, _countTexts, _valueTexts, _totalValueText)

void KozuchiResultPopup::Setup(const std::vector<KozuchiCommon::MoneyElm>& moneys) {
    std::uint64_t counts[KozuchiCommon::MAX_MONEY_ICON_NUM]{}, values[KozuchiCommon::MAX_MONEY_ICON_NUM]{}, all = 0;
    for (auto& money : moneys) {
        // None is -1 and would index before the arrays. Such money is missing from the total as
        // well.
        if (money.Icon == KozuchiCommon::MoneyIcon::None) continue;
        ++counts[int(money.Icon)];
        values[int(money.Icon)] += money.Value;
        all += money.Value;
    }
    for (std::size_t kind = 0; kind < std::size(counts); ++kind) {
        _countTexts.at(kind)->SetText(std::to_string(counts[kind]));
        _valueTexts.at(kind)->SetText(std::to_string(values[kind]));
    }
    _totalValueText->SetText(std::to_string(all));
}
