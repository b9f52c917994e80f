// A card breaks its limit with another one, with an item in a card's place, or with items; then the player chooses which senses it keeps.
#include "client/cards/growth/GrowthTexts.h"
#include "client/cards/growth/LimitBreakStage.h"
#include "client/cards/growth/SenseSelect.h"
#include "client/cards/list/CardListTopBaseObj.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/FusionUtil.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/text/TextResources.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/Store.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using MessageDialog::CreateAddItem;
using TextResources::GetText;
using WorkData::Work;

namespace {

// SENSE_ITEMS is the filter group where items stop giving points and give senses instead.
constexpr std::uint32_t SENSES = CSDEF::CARD::KNACK_BONUS_BASE, SENSE_ITEMS = std::uint32_t(CSDEF::ITEM::EXP_ADD_KNACK_BORDER);

// The rarity of the card that an item stands for.
std::uint32_t rarityOf(std::uint32_t gloryItemId) { return 6 - gloryItemId; }

std::uint32_t groupOf(Ref<ItemListItemObj> item) { return MasterData::ItemCardExp[item->ItemId()].CardFilterGroupId(); }

}    // namespace

// ---- What it would bring ---------------------------------------------------------------------------------------------

LimitBreakMaterial CardListTopBaseObj::limitBreakMaterial() const {
    // A chosen cell goes before items: item counts are then ignored, here and in limitBreakCoin.
    // An item in a card's place gives one sense and neither points nor limit breaks.
    if (const auto cell = _grid->FirstChosen())
        return cell->CardType() == CardViewType::CARD
                   ? LimitBreakMaterial::OfCard(CardUtil::GetUserCard(_baseUserCardId), CardUtil::GetUserCard(cell->UserCardId()))
                   : LimitBreakMaterial{.senses = 1};
    LimitBreakMaterial sum;
    // Groups below SENSE_ITEMS add points, so 3 items with a BaseExp of 500 add 1500. The group
    // equal to it adds senses, and higher groups add nothing.
    for (const auto item : items()) {
        if (groupOf(item) < SENSE_ITEMS) sum.points += item->SelectItemNum() * MasterData::ItemCardExp[item->ItemId()].BaseExp();
        else if (groupOf(item) == SENSE_ITEMS) sum.senses += item->SelectItemNum();
    }
    return sum;
}

// The result is a change to the player's coins, so a price of 500 comes back as -500.
std::int32_t CardListTopBaseObj::limitBreakCoin() const {
    namespace Cost = ExMasterCardLimitBreakCost;
    const auto base = CardUtil::GetUserCard(_baseUserCardId);
    const auto row = MasterData::Card[base.CardId()];
    if (const auto cell = _grid->FirstChosen()) {
        if (cell->CardType() != CardViewType::CARD) return -std::int32_t(Cost::GetCostForGlory(row.CardRarityId(), rarityOf(std::uint32_t(cell->UserCardId()))));
        const auto trainer = CardUtil::GetUserCard(cell->UserCardId());
        const auto rarity = MasterData::Card[trainer.CardId()].CardRarityId();
        // A trainer that brings just a sense is priced by the same table as an item in a card's
        // place, whatever limits it has broken itself.
        if (FusionUtil::IsKnackOnly(FusionUtil::GetFusionType(_baseUserCardId, cell->UserCardId()))) return -std::int32_t(Cost::GetCostForGlory(row.CardRarityId(), rarity));
        const std::uint32_t inherited = CardListCommon::IsLimitBreakInheritable() ? trainer.LbCnt() : 0;
        // The price depends on the limit count reached, not on the number gained: a base at 1 with
        // a trainer at 2 is charged for 4 if limit breaks are inherited, and for 2 if not, up to
        // LB_NUM_MAX. LimitBreakMaterial::OfCard uses the same inherited + 1, so change both
        // together.
        return -std::int32_t(Cost::GetCost(row.CardRarityId(), rarity, std::min(base.LbCnt() + inherited + 1, CardUtil::LB_NUM_MAX)));
    }
    const std::uint64_t money = ExMasterCardRarity::Get(row.CardRarityId(), row.CardSeriesId()).BaseTrainingMoney();
    std::int32_t price = 0;
    // Each 10'000 of BaseExp adds 10 percent to the training money. With 1000 as that money, two
    // items of 20'000 cost 2 * (1000 * 120 / 100) = 2400.
    for (const auto item : items())
        price += std::int32_t(item->SelectItemNum() * (money * (MasterData::ItemCardExp[item->ItemId()].BaseExp() / 10'000 * 10 + 100) / 100));
    return -price;
}

// Has to run after the choice changes, because confirmLimitBreak and limitBreakExecProc read
// _meter as it stands and don't work it out again.
void CardListTopBaseObj::showLimitBreakMeter() {
    const auto base = CardUtil::GetUserCard(_baseUserCardId);
    _meter = LimitBreakMeter(base, limitBreakMaterial());
    _selectInfo->ShowGauge(_meter.gauge, _meter.gaugeSize);
    _fusionInfo->Show(base, _meter);
    _cardInfo->ShowLimitBreaks(_meter.lbCnt, _meter.gauge);
    for (const auto item : items())                    // one sense at a time, and no points for a full card
        item->SetDisablePlus(groupOf(item) >= SENSE_ITEMS ? _meter.senses != 0 : _meter.lbCnt >= CardUtil::LB_NUM_MAX);
}

// ---- Doing it --------------------------------------------------------------------------------------------------------

Answer<bool> CardListTopBaseObj::confirmLimitBreak() {
    const auto base = CardUtil::GetUserCard(_baseUserCardId);
    const auto cell = _grid->FirstChosen();
    const auto row = MasterData::Card[base.CardId()];
    Message question{.message = GetText("TXT_PC__00020"), .title = GetText("TXT_PC__00019")};
    auto& rows = question.addContents;
    rows.push_back(CreateAddItem(10u));
    // Points that don't fill the gauge leave the count as it was, and then the question has no row
    // for the level or the team skill.
    if (_meter.lbCnt > base.LbCnt()) {
        rows.push_back(CreateAddItem(GetText("TXT_PC__00078"), std::int64_t(CardUtil::GetLevelMax(base.CardId(), base.LbCnt())), std::int64_t(_meter.levelMax)));
        if (ExMasterCard::HasTeamSkill(row)) rows.push_back(CreateAddItem(GetText("TXT_PC__00085"), std::int64_t(base.LbCnt()), std::int64_t(_meter.lbCnt)));
    }
    if (_meter.senses) {
        rows.push_back(CreateAddItem(GetText("TXT_PC__00086"), "", Format("×{0}", _meter.senses), false));
        // The meter stops counting at SENSES, so a card that is already there gets the row for the
        // new sense but none for the count.
        if (base.KnackAddCnt() < _meter.knackAddCnt)
            rows.push_back(CreateAddItem(GetText("TXT_PC__00047"), Format("{0}/{1}", base.KnackAddCnt(), SENSES), Format("{0}/{1}", _meter.knackAddCnt, SENSES)));
    }
    std::string alerts;
    // For an item in a card's place, UserCardId() holds the id of the item, which must not be
    // looked up among the player's cards.
    if (cell && cell->CardType() == CardViewType::CARD)
        alerts = GrowthTexts::OfAlerts(CardUtil::GetAlertStatusListForFusion(_baseUserCardId, {cell->UserCardId()}));
    co_return co_await confirm(std::move(question), GrowthTexts::Joined(GrowthTexts::OfCampaigns(Work::Mode().Card().LimitBreakCampaigns()), alerts));
}

Routine CardListTopBaseObj::limitBreakExecProc() {
    // Held until the routine ends, on the early returns as well.
    const auto busy = _stepTaskBusy.Take();
    const auto card = CardUtil::GetUserCard(_baseUserCardId);
    // Called once before the request and once after it, with the card and the meter captured by
    // reference. An LbExp of 250 in a gauge of 1000 gives 25. The lower bound of 1 avoids a
    // division by zero with a default meter, whose gaugeSize is 0.
    const auto percentOfGauge = [&] { return 100 * float(card.LbExp()) / float(std::max(1u, _meter.gaugeSize)); };
    LimitBreakShow show{.baseCardId = card.CardId(), .isBaseKira = card.IsKira(), .lbBefore = card.LbCnt(), .gaugeFrom = percentOfGauge(),
                        .knackAddCnt = card.KnackAddCnt()};
    std::vector<std::uint64_t> usedCards;
    std::optional<Net::RequestData> command;
    // The three branches each set the command, so it can be dereferenced below. They run before
    // the question is asked, which means that the request carries what was chosen at the start.
    if (const auto cell = _grid->FirstChosen(); !cell) {
        const auto items = chosenItems();
        show.itemIds = items.ids;
        command = Net::Mode::Card::DoFusion{.BaseUserCardId = _baseUserCardId, .UseItemIds = items.ids, .UseItemNums = items.numbers};
    } else if (cell->CardType() == CardViewType::CARD) {
        const auto trainer = CardUtil::GetUserCard(cell->UserCardId());
        usedCards = {cell->UserCardId()};
        show.trainerCardId = trainer.CardId();
        show.isTrainerKira = trainer.IsKira();
        show.isGaugeFilled = !FusionUtil::IsDirectMaxLevelUp(FusionUtil::GetFusionType(_baseUserCardId, cell->UserCardId()));
        command = Net::Mode::Card::DoLimitBreak{.BaseUserCardId = _baseUserCardId, .TrainerUserCardId = cell->UserCardId()};
    } else {
        show.gloryItemId = std::uint32_t(cell->UserCardId());
        command = Net::Mode::Card::DoLimitBreak{.BaseUserCardId = _baseUserCardId, .UniversalGloryCardId = std::int32_t(show.gloryItemId)};
    }
    if (!co_await confirmLimitBreak()) co_return;
    const auto locked = lockInput();
    const auto reply = co_await Net::Request(std::move(*command));
    if (reply.HasError) co_return;                     // what was chosen stays
    // Take comes after the error check and before NewSense and IsOpen, which ask for the outcome
    // of this limit break.
    _senseSelect->Take();
    // The card was fetched before the request and is read again here. This relies on it showing
    // the current work data; with a snapshot, lbAfter would equal lbBefore and the gauge would not
    // move.
    show.lbAfter = card.LbCnt();
    show.gaugeTo = percentOfGauge();
    show.newKnackId = _senseSelect->NewSense();
    co_await _stage->Play(std::move(show));
    // Empty unless another card was the trainer. The used card is dealt with before the grid is
    // refreshed.
    usedUp(usedCards);
    _grid->RefleshItems();
    // If there are senses to choose from, the player goes to that choice next; otherwise the
    // present mode is set up again for the same base card.
    updateMode(_senseSelect->IsOpen() ? Mode::LimitBreakSenseSelect : _mode, _baseUserCardId);
}

// ---- Senses ----------------------------------------------------------------------------------------------------------

Routine CardListTopBaseObj::senseSelectProc() {
    // Waits for the player's choice, so the card info and the mode are updated with the senses
    // already settled.
    co_await _senseSelect->Choose();
    _cardInfo->Reflesh();
    updateMode(_lastLimitBreakMode, _baseUserCardId);
}
