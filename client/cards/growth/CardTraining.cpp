// Other cards and items are used up for the experience of one.
#include "client/cards/growth/CardVoices.h"
#include "client/cards/growth/GrowthDialogs.h"
#include "client/cards/growth/GrowthTexts.h"
#include "client/cards/list/CardListTopBaseObj.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/framework/util/Texts.h"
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

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;

namespace {

// Both are percentages: 100 leaves a worth as it is, and a product with either has to be divided
// by 100 once more.
constexpr std::uint64_t SUITABLE = CSDEF::CARD::TRAINING_SUITABLE_RATE, USUAL = 100;

MasterCard rowOf(std::uint64_t userCardId) { return MasterData::Card[CardUtil::GetCardId(userCardId)]; }

// A trainer's own, in hundredths: a card of the same kind of position gets half as much again.
std::uint64_t worthOf(std::uint64_t trainerUserCardId) {
    const auto row = rowOf(trainerUserCardId);
    const auto level = CardUtil::GetUserCard(trainerUserCardId).Level();
    const auto rate = CardUtil::GetMasterCardLevel(row.CardRarityId(), row.CardSeriesId(), level);
    // The level counts twice, as a factor and in the choice of the rate. A base of 50 at level 10
    // with a rate of 120 makes 60,000 hundredths, or 600 points; without a rate row the card is
    // worth 0.
    return std::uint64_t(ExMasterCardRarity::Get(row.CardRarityId(), row.CardSeriesId()).TrainerBaseExp()) * (rate ? rate->TrainerExpRate() : 0) * level;
}

}    // namespace

std::uint64_t CardListTopBaseObj::trainingExp() const {
    std::uint64_t exp = 0;
    const auto base = rowOf(_baseUserCardId);
    // Worth and rate are both in hundredths, hence 10'000. Dividing last rounds each card down
    // just once: 60,000 at the usual 100 gives 600.
    for (const auto id : _grid->ChosenCards()) exp += worthOf(id) * (rowOf(id).PosCatId() == base.PosCatId() ? SUITABLE : USUAL) / 10'000;
    for (const auto item : items()) {
        const auto row = MasterData::ItemCardExp[item->ItemId()];
        const bool isSuitable = row.CardFilterGroupId() && CardUtil::IsCorrespondingFilterTarget(std::uint32_t(base.Id()), row.CardFilterGroupId());
        // Rounded down for a single piece before the number comes in: 5 points at a rate of 150
        // would be 7, and three pieces 21, not 22.
        exp += item->SelectItemNum() * (row.BaseExp() * (isSuitable ? SUITABLE : USUAL) / 100);
    }
    return exp;
}

std::int32_t CardListTopBaseObj::trainingCoin() const {
    const auto base = rowOf(_baseUserCardId);
    const std::uint64_t money = ExMasterCardRarity::Get(base.CardRarityId(), base.CardSeriesId()).BaseTrainingMoney();
    // Each full 10,000 of experience adds a tenth. With money of 200, level 5 and 25,000
    // experience the price is 200 * 5 * 120 / 100 = 1,200.
    const auto priceOf = [&](std::uint64_t exp, std::uint64_t level) { return std::int32_t(money * level * (100 + 10 * (exp / 10'000)) / 100); };
    std::int32_t price = 0;
    // The worth goes in without the rate for a matching position, so a match raises the gain but
    // not the price.
    for (const auto id : _grid->ChosenCards()) price += priceOf(worthOf(id) / 100, CardUtil::GetUserCard(id).Level());
    for (const auto item : items()) price += std::int32_t(item->SelectItemNum()) * priceOf(MasterData::ItemCardExp[item->ItemId()].BaseExp(), 1);
    // Negative, since it is a change to the player's coins.
    return -price;
}

Routine CardListTopBaseObj::trainingExecProc() {
    // Held in a local, so it lasts until the routine ends, by whichever co_return.
    const auto busy = _stepTaskBusy.Take();
    const auto trainers = _grid->ChosenCards();
    const auto items = chosenItems();              // a finger may still lie on a button while the question is there
    const bool isSure = co_await confirm({.message = GetText("TXT_PC__00010"), .title = GetText("TXT_PC__00009")},
                                         GrowthTexts::Joined(GrowthTexts::OfCampaigns(Work::Mode().Card().TrainingCampaigns()),
                                                             GrowthTexts::OfAlerts(CardUtil::GetAlertStatusListForTraining(_baseUserCardId, trainers))));
    if (!isSure) co_return;
    const auto locked = lockInput();
    {
        // The inner block ends the spinner as soon as the voices are there. They are loaded before
        // the request because ShowTraining picks a label to play right after the reply.
        const auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom);
        co_await _voices->Setup();
    }
    const auto reply = co_await Net::Request(Net::Mode::Card::DoTraining{
        .BaseUserCardId = _baseUserCardId, .TrainerUserCardIds = trainers, .UseItemIds = items.ids, .UseItemNums = items.numbers});
    if (reply.HasError) co_return;                 // what was chosen stays
    // Read only after the reply, when Before and User hold the two states of the card that the
    // dialog compares.
    co_await GrowthDialogs::ShowTraining(Work::Before().User().Cards()[_baseUserCardId], Work::User().Cards()[_baseUserCardId],
                                         Work::Result().Mode().Card().DoTraining().TrainingResult());
    usedUp(trainers);
    // A card that can still be trained stays the base for another round; otherwise the screen goes
    // back to choosing a card.
    if (!CardUtil::IsTrainable(_baseUserCardId)) updateMode(Mode::CardViewSelect, 0);
}
