/*
 * Builds the messages shown before cards are used up and works out what a sale of cards yields.
 * Campaign and alert texts come back empty when there is nothing to tell, and the joining step
 * relies on that to leave out a needless gap. Nothing is kept between calls: names, rates and
 * balances are read from master and work data each time.
 */
#include "client/cards/growth/GrowthTexts.h"

#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Texts.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"

using Qm::MasterData;
using Qm::TextResources::GetText;

namespace GrowthTexts {

std::string OfAlerts(const std::vector<Qm::CardUtil::ALERT>& alerts) {
    using enum Qm::CardUtil::ALERT;
    const std::map<Qm::CardUtil::ALERT, const char*> TEXTS{
        {Kira_Card, "TXT_PC__00051"},    {Level_2Over, "TXT_PC__00052"},       {Sense_LimitBreaked, "TXT_PC__00055"},
        {Sense_RankB, "TXT_PC__00054"},  {Sense_RankA, "TXT_PC__00053"},       {SpSkill_Unlocked, "TXT_PC__00056"},
        {Training_SameName, "TXT_PC__00072"}, {Grade_Upper_55, "TXT_PC__00050"}, {Grade_Upper_70, "TXT_PC__00049"},
        {Grade_Upper_85, "TXT_PC__00048"}, {Grade_Upper, "TXT_PC__00084"}};
    std::string lines;
    // Lines follow the order of the alerts. One without an entry in TEXTS is skipped and leaves no
    // empty line.
    for (const auto alert : alerts)
        if (const auto text = TEXTS.find(alert); text != TEXTS.end()) lines += (lines.empty() ? "" : "\n") + GetText(text->second);
    return lines.empty() ? "" : "<color=#ff8a8e>" + lines + "</color>";
}

std::string OfCampaigns(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork>& campaigns) {
    constexpr char BULLET[] = "\n    ";
    std::string lines;
    // ComparePeriod gives 0 while the present time in Japan lies within the campaign's period.
    for (auto each : campaigns)
        if (Qm::Util::ComparePeriod(Qm::HxTime::GetNowJST(), each.StartDt(), each.EndDt()) == 0)
            lines += BULLET + std::string(MasterData::Campaign[each.CampaignId()].CampaignName());
    // The texts around the list depend on it, since a heading alone would no longer count as empty
    // in Joined.
    return lines.empty() ? "" : GetText("TXT_PC__CAMPAIGN_S") + GetText("TXT_ST__00103") + lines + GetText("TXT_PC__CAMPAIGN_E");
}

std::string Joined(const std::string& campaigns, const std::string& alerts) {
    return campaigns + (campaigns.empty() || alerts.empty() ? "" : "\n\n") + alerts;
}

std::uint32_t RarePtOf(const Qm::WorkData::User::UserWork& user) { return user.StoreCoins()[CSDEF::COIN_STORE::STORE_ID::TRADE].Coin(); }

std::pair<std::int32_t, std::int32_t> SaleOf(const std::vector<std::uint64_t>& cards) {
    std::int32_t coins = 0, rarePt = 0;
    for (const auto id : cards) {
        const auto card = Qm::CardUtil::GetUserCard(id);
        const auto row = MasterData::Card[card.CardId()];
        const auto rarity = row.CardRarityId(), series = row.CardSeriesId(), grade = row.CardGrade();
        // Without a level row the rate counts as 0: the card brings no coins but still gives rare
        // points.
        const auto level = Qm::CardUtil::GetMasterCardLevel(rarity, series, card.Level());
        // At level 10, a base price of 200 and a rate of 150 make 200 * 10 * 150 / 100 = 3000.
        // Fractions are cut off for each card, not on the total.
        coins += std::int32_t(ExMasterCardRarity::Get(rarity, series).BaseSellMoney() * card.Level() * (level ? level->SellMoneyRate() : 0) / 100);
        // Tested from the highest grade down, so cards of grade 90, 70 and 54 bring 2000 + 400 + 1
        // = 2401.
        rarePt += grade >= 85 ? 2000 : grade >= 70 ? 400 : grade >= 55 ? 100 : 1;
    }
    return {coins, rarePt};
}

}    // namespace GrowthTexts
