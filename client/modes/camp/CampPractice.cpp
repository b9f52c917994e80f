/*
 * Leads the player through one practice that is paid with camp coins. Run slides the pages in and
 * asks for a card until a practice has been bought or the player goes back. Questions are asked by
 * decision(), which sleeps until a button handler answers through decide(); _choice tells which
 * question is open. Each of the three ways checks the coins, asks for consent, buys, and then
 * shows what has changed. A false from any of them leads back to the choice of a card.
 */
#include "client/modes/camp/CampPractice.h"

#include "client/cards/growth/CardVoices.h"
#include "client/cards/growth/GrowthDialogs.h"
#include "client/cards/growth/LimitBreakStage.h"
#include "client/cards/growth/SenseSelect.h"
#include "client/cards/list/CardListPlates.h"
#include "client/common/cards/CardSkill.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Store.h"
#include "client/modes/camp/CPCampMenuPlateObj.h"
#include "client/modes/camp/CPCommon.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"

using namespace Qm;
using CSDEF::CAMP::PRACTICE_CAT;
using MessageDialog::CreateAddItem;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

STORED(CampPractice, _menuPlate, _cardPage, _skillPage, _sensePage, _cardInfo, _cardSelecter, _decideButton, _skillPlates, _senseSelect, _stage, _voices)
HANDLERS(CampPractice, OnDecideButtonClicked, OnDetailButtonClicked)

namespace {

constexpr int BACK = -1;
constexpr std::uint32_t SENSES = CSDEF::CARD::KNACK_BONUS_BASE;
// The plates at the top come from ABOVE and leave that way, the card list does so BELOW.
constexpr Vec2 ABOVE{0, 500}, BELOW{0, -650};

std::uint32_t coinsNow() { return CoinStoreCommon::GetStoreCoinNum(CPCommon::STORE); }

// Found in two steps: the store item's second reward category is the key into the table of
// practices.
MasterCoinStorePracticeItem practiceOf(std::uint32_t itemId) { return MasterData::CoinStorePracticeItem[MasterData::CoinStoreItem[itemId].RewardCat2()]; }

}    // namespace

// Names the kinds that practise() has a way for. That method sends everything but SKILL_UP and
// SENSE_LOTTERY to train(), so other items have to be kept out here.
bool CampPractice::IsPossible(std::uint32_t itemId) {
    const auto kind = practiceOf(itemId).PracticeCat();
    return kind == PRACTICE_CAT::TRAINING || kind == PRACTICE_CAT::SKILL_UP || kind == PRACTICE_CAT::SENSE_LOTTERY;
}

MasterCoinStorePracticeItem CampPractice::practice() const { return practiceOf(_itemId); }

// ---- What the player decides ---------------------------------------------------------------------------------------

Answer<int> CampPractice::decision(Choice choice) {
    // The last answer is still stored and would end the wait at once.
    _decision.reset();
    _choice = choice;
    co_await Until([this] { return _decision.has_value(); });
    // With no choice open, isOpen() refuses cards and skills until the next question, and IsBusy()
    // holds.
    _choice = Choice::NONE;
    co_return *_decision;
}

// Two fingers may ask for two things at once: the first one is heard.
bool CampPractice::isOpen(Choice choice) const { return _choice == choice && !_decision && _dialogs.IsFree(); }

void CampPractice::decide(Choice choice, int decision) {
    if (!isOpen(choice)) return;
    if (decision == BACK) Play(SoundManager::SE_CANCEL);
    else if (choice == Choice::CARD) Play(SoundManager::SE_OK);        // skills are heard by themselves
    _decision = decision;
}

// Answers whichever question is open. From the skills, BACK makes raiseSkill return false, and Run
// asks for a card again; from the cards it ends Run.
void CampPractice::Back() { decide(_choice, BACK); }

void CampPractice::OnSelectCardChanged(std::uint64_t userCardId) { _cardInfo->Set(userCardId); }

void CampPractice::OnDetailCardRequest(std::uint64_t userCardId) {
    const auto card = CardUtil::GetUserCard(userCardId);
    if (isOpen(Choice::CARD) && card.Exists() && !DialogManager::Instance()->IsActiveAnyDialog()) DialogManager::Instance()->ShowUserCard(card, {}, DialogManager::EditMode::None);
}

void CampPractice::OnExplainSkillUpMaterial(Ref<SkillListItemObj>, std::uint32_t itemId) {
    if (!isOpen(Choice::SKILL)) return;
    Play(SoundManager::SE_OK);
    Start(explain(itemId));
}

Routine CampPractice::explain(std::uint32_t itemId) {
    // Held as long as the explanation is up. Meanwhile isOpen() is false, so neither a skill nor a
    // step back is accepted.
    const auto busy = _dialogs.Take();
    co_await GrowthDialogs::ExplainSkillMaterial(itemId);
}

// ---- From the list of practices, and back there ----------------------------------------------------------------------

Routine CampPractice::Run(std::uint32_t itemId, std::shared_ptr<Sprite> coinSprite) {
    // Set before anything else, since practice() looks its row up by this id.
    _itemId = itemId;
    _coinSprite = std::move(coinSprite);
    const auto cards = CPCommon::GetCandidates(practice());
    const bool isTraining = practice().PracticeCat() == PRACTICE_CAT::TRAINING;
    _decideButton->SetInteractable(false);
    Owner()->SetActive(true);
    turnTo(_cardPage);
    for (const auto plate : _skillPlates) plate->NotifyTarget = Owner();
    _cardSelecter->NotifyTarget = Owner();
    _menuPlate->Setup(itemId, {});
    _menuPlate->CheckHaveCoinNum(coinsNow());
    _cardInfo->Set(0);
    _cardInfo->Set(cards.empty() ? 0 : cards.front());
    // Only training brings experience that can be shown ahead; for the other kinds the plate gets
    // 0.
    _cardInfo->SetAddExp(isTraining ? practice().EnhanceValue() : 0);
    _cardSelecter->Open(cards, isTraining);

    const std::vector above{_menuPlate->Owner(), _cardInfo->Owner()};
    // Started but not awaited, so that the top plates and the card list move together. Awaiting it
    // after the list makes sure that both have arrived before the first question.
    Running plates = Start(CPCommon::SlideIn(above, ABOVE));
    co_await CPCommon::SlideIn({_cardSelecter->Owner()}, BELOW);
    co_await plates;
    do {
        // Without a fitting card the button stays off, and going back is the only answer left.
        _decideButton->SetInteractable(!cards.empty());
        _cardSelecter->SetTouchable(true);
        const int decided = co_await decision(Choice::CARD);
        _decideButton->SetInteractable(false);
        _cardSelecter->SetTouchable(false);
        // BACK ends the loop, and so does a decision without a chosen card, where the id is 0.
        if (decided == BACK || !_cardSelecter->UserCardId()) break;
    } while (!co_await practise());
    plates = Start(CPCommon::SlideOut(above, ABOVE));
    co_await CPCommon::SlideOut({_cardSelecter->Owner()}, BELOW);
    co_await plates;
    Owner()->SetActive(false);
}

void CampPractice::turnTo(Ref<Object> page) {
    for (const auto each : {_cardPage, _skillPage, _sensePage}) each->SetActive(each == page);
}

Answer<bool> CampPractice::practise() {
    const auto kind = practice().PracticeCat();
    const bool isDone = co_await (kind == PRACTICE_CAT::SKILL_UP ? raiseSkill() : kind == PRACTICE_CAT::SENSE_LOTTERY ? awakenSense() : train());
    // Done on success and failure alike: the loop in Run may ask for a card again, and the next
    // Run expects no other page.
    turnTo(_cardPage);
    co_return isDone;
}

// ---- Coins ---------------------------------------------------------------------------------------------------------

Answer<bool> CampPractice::hasCoins() {
    // The exact price is enough: with a price of 300, 300 coins pass and 299 bring up the message.
    if (coinsNow() >= MasterData::CoinStoreItem[_itemId].Price()) co_return true;
    co_await DialogManager::Instance()->Tell("TXT_CAMP__00034", "TXT_CAMP__00035", MessageDialog::Option::SpacedLeft());
    co_return false;
}

Answer<bool> CampPractice::agrees(std::string message, std::vector<Ref<Object>> rows) {
    // Signed and wide, so that the difference can fall below zero and be raised to 0 instead of
    // wrapping round. 500 coins and a price of 300 show 200 as what remains.
    const std::int64_t coins = coinsNow(), price = MasterData::CoinStoreItem[_itemId].Price();
    rows.insert(rows.end(), {CreateAddItem(30u), CreateAddItem(_coinSprite, coins, std::max<std::int64_t>(coins - price, 0))});
    // Only the answer 1 is consent; any other way out of the dialog counts as a refusal.
    co_return 1 == co_await DialogManager::Instance()->Ask({.message = std::move(message), .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_PC__00009"),
                                                            .option = MessageDialog::Option::Spaced(), .addContents = std::move(rows)});
}

// The step after which there is no way back. The slot matters to raiseSkill; the other two ways
// send the default 0. After an error nothing is announced and the plates stay as they were.
Answer<bool> CampPractice::buy(int slot) {
    const auto reply = co_await Net::Request(Net::Mode::Camp::BuyCoinStoreItemForCamp{
        .CoinStoreItemId = _itemId, .Value = 1, .UserCardId = _cardSelecter->UserCardId(), .SpSkillIdx = CSDEF::CARD::SPSKILL(slot)});
    if (reply.HasError) co_return false;
    Bought();
    // The experience is now part of the card, so the amount shown ahead has to go before the plate
    // is drawn anew.
    _cardInfo->SetAddExp(0);
    _cardInfo->Reflesh();
    co_return true;
}

// ---- The three ways ------------------------------------------------------------------------------------------------

Answer<bool> CampPractice::train() {
    if (!co_await hasCoins() || !co_await agrees(GetText("TXT_PC__00010"))) co_return false;
    const auto untilSeen = MenuManager::TakeNonInteractable();
    {
        // The spinner lives only in this block, while the voices load, and is gone before the
        // purchase.
        const auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom);
        co_await _voices->Setup();
    }
    const auto id = _cardSelecter->UserCardId();
    // The whole data is copied before the purchase, as the result is shown as a comparison of the
    // card before and after.
    const auto before = Work::Instance().Copy();
    if (!co_await buy()) co_return false;
    co_await GrowthDialogs::ShowTraining(before.User().Cards()[id], CardUtil::GetUserCard(id), CSDEF::CARD::TRAINING_RESULT::SUCCESS);
    co_return true;
}

Answer<bool> CampPractice::raiseSkill() {
    using ExMasterCardSpSkill::GetSpSkillName;
    const auto id = _cardSelecter->UserCardId();
    // Indexed by slot below, so it needs at least one entry for each skill plate.
    const auto upable = CPCommon::GetSkillUpableList(id, practice());
    for (std::size_t slot = 0; slot < _skillPlates.size(); ++slot) {
        _skillPlates[slot]->Setup(id, slot);
        _skillPlates[slot]->SetUpable(upable[slot]);
    }
    turnTo(_skillPage);
    // Too few coins or a refusal keep the skill page open for another choice. BACK and a failed
    // purchase return to the cards.
    for (;;) {
        const int slot = co_await decision(Choice::SKILL);
        if (slot == BACK) co_return false;
        if (!co_await hasCoins()) continue;
        const auto& plate = *_skillPlates[std::size_t(slot)];
        const auto skill = MasterData::CardSpSkill[plate.Id()];
        const auto now = plate.Level();
        const std::string name = GetSpSkillName(skill, now), next = GetSpSkillName(skill, CardUtil::LV(int(now) + 1));
        // A locked skill is asked about in other words than one that rises by a level; both texts
        // get the present name and the next one.
        if (!co_await agrees(Format(GetText(now == CardUtil::LV::LOCKED ? "TXT_PC__00075" : "TXT_PC__00017"), name, next))) continue;
        const auto untilSeen = MenuManager::TakeNonInteractable();
        const auto before = Work::Instance().Copy();
        if (!co_await buy(slot)) co_return false;
        co_await DialogManager::Instance()->ShowUserCard(before.User().Cards()[id], CardUtil::GetUserCard(id), {}, {});
        co_return true;
    }
}

Answer<bool> CampPractice::awakenSense() {
    if (!co_await hasCoins()) co_return false;
    // A copy, because its limit break count and other values are still read after the purchase.
    const auto card = DeepCopy(CardUtil::GetUserCard(_cardSelecter->UserCardId()));
    const std::uint32_t count = card.KnackAddCnt(), rarity = practice().EnhanceValue();
    std::vector<Ref<Object>> rows;
    // Shows the count going up by one, such as 2 to 3, each over SENSES. A card that has reached
    // SENSES gets no such row.
    if (count < SENSES) rows = {CreateAddItem(30u), CreateAddItem(GetText("TXT_PC__00047"), Format("{0}/{1}", count, SENSES), Format("{0}/{1}", count + 1, SENSES))};
    if (!co_await agrees(GetText("TXT_CAMP__00025"), std::move(rows))) co_return false;
    const auto untilChosen = MenuManager::TakeNonInteractable();       // nothing else leads away from the choice
    if (!co_await buy()) co_return false;
    // Comes after the purchase and before the stage, which is given NewSense() from it.
    _senseSelect->Take();
    // The limit break count is the same before and after, since only a sense is added. A practice
    // without a rarity of its own, with 0, borrows that of the card.
    co_await _stage->Play({.baseCardId = card.CardId(), .isBaseKira = card.IsKira(), .trainerRarity = rarity ? rarity : MasterData::Card[card.CardId()].CardRarityId(),
                           .lbBefore = card.LbCnt(), .lbAfter = card.LbCnt(), .knackAddCnt = count, .newKnackId = _senseSelect->NewSense(),
                           .musicAfter = SoundManager::BGM_TYPE::MainMenu});
    // Nothing to choose: the practice is done without the sense page.
    if (!_senseSelect->IsOpen()) co_return true;
    turnTo(_sensePage);
    co_await _senseSelect->Choose();
    _cardInfo->Reflesh();
    co_return true;
}
