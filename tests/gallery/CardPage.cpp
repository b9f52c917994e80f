/*
 * Looks up each widget by its name below the page's own object and gives it fixed values, all in
 * OnStart. The names have to match those in the page's layout.
 */
#include "tests/gallery/CardPage.h"

#include "client/common/cards/parts/OverSeaIcon.h"
#include "client/common/cards/parts/PosAptitudeGraph.h"
#include "client/common/cards/parts/Preferred.h"
#include "client/common/cards/parts/RadarChartScript.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/common/labels/CostCoinPanel.h"

STORED(CardPage)

void CardPage::OnStart() {
    const auto find = [this](const char* name) { return Owner()->FindBelow(name); };
    find("Web")->Get<RadarChartScript>()->setChartData({1, 1, 1, 1, 1, 1}, 1);
    find("Chart")->Get<RadarChartScript>()->setChartData({90, 70, 55, 35, 60, 85}, 100);

    using ROLE = CSDEF::CARD::ROLE;
    using enum CSDEF::CARD::ROLE_APPROPRIATENESS;
    // Roles 3, 6, 9 and 12 become NORMAL and the other nine GOOD, so both looks appear on one
    // pitch.
    for (int role = 1; role <= 13; ++role)
        find("Pitch")->Get<PosAptitudeGraph>()->SetAppropriateness(ROLE(role), role % 3 ? GOOD : NORMAL);

    find("Stars")->Get<RarityStar>()->SetDirectRarity(3, false);
    find("Shining")->Get<RarityStar>()->SetDirectRarity(5, true);
    // The same price of 300 is set against 1200 coins and then against 100, for a purse that can
    // pay and one that can't.
    find("Enough")->Get<CostCoinPanel>()->SetCoinNum(-300, 1200);
    find("Short")->Get<CostCoinPanel>()->SetCoinNum(-300, 100);
    find("Badge")->Get<PreferredBadge>()->SetText("おすすめ");
    find("Foreign")->Get<OverSeaIcon>()->SetDisp(OverSeaIcon::GLOBAL_TYPE::GLOBAL);
    find("Asian")->Get<OverSeaIcon>()->SetDisp(OverSeaIcon::GLOBAL_TYPE::ASIA);
}
