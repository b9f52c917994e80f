/*
 * Lays out money icons in rows and shows as many of them as SetDispNum says. The icons are kept
 * from one Setup to the next, and more are made when a mallet brings more.
 */
#include "client/rewards/draws/KozuchiMoneyGauge.h"

#include "client/framework/ui/ShowSprite.h"

STORED(KozuchiMoneyGauge, _moneySprites)

constexpr int ICON_SIZE = 48;

void KozuchiMoneyGauge::Setup(const std::vector<KozuchiCommon::MoneyElm>& moneys) {
    // The icons' centres start on the left edge, hence one more: a width of 480 takes 11, from 0
    // to 480.
    const int perRow = int(Owner()->Place().Size().x) / ICON_SIZE + 1;
    while (_iconList.size() < moneys.size()) {
        const int number = int(_iconList.size());
        const auto icon = NewObject("MoneyIcon", Owner());
        icon->Place().SetAnchors({0, 0}, {0, 0});
        icon->Place().SetPivot({0.5f, 0});
        icon->Place().SetSize({ICON_SIZE, ICON_SIZE});
        icon->Place().SetAnchoredPosition({float(number % perRow * ICON_SIZE), float(number / perRow * ICON_SIZE)});
        _iconList.push_back(icon->Add<Image>());
        _iconList.back()->SetCatchesTouches(false);
    }
    std::size_t count = 0;
    // Skipped money leaves no gap, so the first icons are those of the money that's shown.
    for (auto& money : moneys)
        if (money.Icon != KozuchiCommon::MoneyIcon::None) Qm::ShowSprite(_iconList[count++], _moneySprites.at(std::size_t(money.Icon)));
    SetDispNum(0);
}

void KozuchiMoneyGauge::SetDispNum(int count) {
    _dispNum = count;
    for (int i = 0; i < int(_iconList.size()); ++i) _iconList[std::size_t(i)]->Owner()->SetActive(i < count);
}
