// What all ways of growing have in common, and the short ones: special skills, sale, a higher level cap.
#include "client/cards/growth/GrowthDialogs.h"
#include "client/cards/growth/GrowthTexts.h"
#include "client/cards/growth/LimitBreakStage.h"
#include "client/cards/list/CardListTopBaseObj.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Texts.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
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
using TextResources::GetText;
using WorkData::Work;
using Template = DialogManager::TemplateType;

namespace {

// Values before and after, one below the other.
std::vector<Ref<Object>> changes(const std::vector<std::tuple<std::string, std::int64_t, std::int64_t>>& values) {
    // Each value adds two objects, a gap and a line, so two values give four: gap 40, line, gap
    // 20, line.
    std::vector<Ref<Object>> rows;
    for (auto& [name, before, after] : values) {
        rows.push_back(MessageDialog::CreateAddItem(rows.empty() ? 40u : 20u));
        rows.push_back(MessageDialog::AlignNaV(MessageDialog::CreateAddItem(name, before, after), MessageDialog::ALIGN_ANCHOR_X));
    }
    return rows;
}

}    // namespace

// Asks with cancel and OK and is true only for the answer 1. The height is set only if there are
// warnings; otherwise the question's own is kept.
Answer<bool> CardListTopBaseObj::confirm(Message question, std::string warnings) {
    question.templ = Template::CancelOk;
    question.option = MessageDialog::Option::Spaced();
    if (!warnings.empty()) {
        constexpr int HEIGHT = 500, LINE = 35, ROW = 50;
        // Counts the contents before the gap and the warnings are added, so that these are not
        // taken for rows. Two lines of warnings and no contents give 500 + 35 * 2 + 0 = 570.
        question.height = HEIGHT + LINE * Util::GetLineNum(warnings) + ROW * int(question.addContents.size());
        question.addContents.push_back(MessageDialog::CreateAddItem(20u));
        question.addContents.push_back(MessageDialog::CreateAddItem(warnings, Alignment::MIDDLE_LEFT, false));
    }
    co_return co_await DialogManager::Instance()->Ask(std::move(question)) == 1;
}

// Drops cards that no longer exist from the info, the selection and the grid before refresh reads
// them again. It also clears the choice and the item amounts, so the ids must have been taken
// before.
void CardListTopBaseObj::usedUp(const std::vector<std::uint64_t>& cards) {
    for (const auto id : cards) {
        if (_cardInfo->UserCardId() == id) _cardInfo->Set(0);
        if (_selectUserCardId == id) _selectUserCardId = 0;
        _grid->Remove(id);
    }
    _grid->UnchooseAll();
    for (const auto item : _items) item->Reset();
    initItems();
    refresh();
}

void CardListTopBaseObj::refresh() {
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    _cardInfo->Reflesh();
    _counters->Reflesh(_mode == Mode::CardViewSelect);
    if (look().body == CardListBody::Cards) list();
    _grid->Reflesh(_baseUserCardId);
    updateSelectInfoPlate();
}

// One row for each item that the player has, the most important ones first; seen are those that this mode is about.
void CardListTopBaseObj::initItems() {
    // Rows are spawned only while there are none; later calls just show or hide them. An item
    // without an entry in ItemCardExp gets no row.
    if (_items.empty()) {
        std::vector<std::uint32_t> ids;
        for (auto item : Work::User().Items()[CSDEF::ITEM::CATE::CARD_EXP])
            if (MasterData::ItemCardExp.Exists(item.ItemId())) ids.push_back(item.ItemId());
        // The id breaks ties, so the order is fixed: ids 5, 9, 7 with priorities 2, 1, 1 come out
        // as 7, 9, 5.
        std::ranges::sort(ids, {}, [](auto id) { return std::pair(MasterData::ItemCardExp[id].OrderPriority(), id); });
        for (const auto id : ids) {
            _items.push_back(Spawn(*_itemSelectItemBlueprint->Owner(), _itemSelectItemBlueprint->Owner()->Parent())->Get<ItemListItemObj>());
            _items.back()->Owner()->SetName("Item_" + std::to_string(id));
            _items.back()->Setup(Owner(), id);
        }
    }
    const auto shown = items();
    for (const auto item : _items) item->Owner()->SetActive(std::ranges::count(shown, item));
    _nothing->SetActive(look().body == CardListBody::Items && shown.empty());
}

// Both limit break modes show the same rows, all others the rest; a row whose MaxItemNum is 0 is
// left out.
std::vector<Ref<ItemListItemObj>> CardListTopBaseObj::items() const {
    const bool isForLimits = _mode == Mode::LimitBreakItemSelect || _mode == Mode::LimitBreakCardSelect;
    std::vector<Ref<ItemListItemObj>> shown;
    for (const auto item : _items) if (item->IsForLimits() == isForLimits && item->MaxItemNum()) shown.push_back(item);
    return shown;
}

// ids and numbers run in parallel: the number at one index belongs to the id at the same index.
// Only rows that items() returns count, so an amount left on a row of another mode is not
// included.
CardListTopBaseObj::ChosenItems CardListTopBaseObj::chosenItems() const {
    ChosenItems chosen;
    for (const auto item : items())
        if (item->SelectItemNum()) chosen.ids.push_back(item->ItemId()), chosen.numbers.push_back(item->SelectItemNum());
    return chosen;
}

// ---- Special skills --------------------------------------------------------------------------------------------------

void CardListTopBaseObj::initSkillUpMode() {
    constexpr std::size_t SKILLS = 3;
    // Plates are kept between calls: the first makes three, later ones only set them up again for
    // the current base card and slots 0 to 2.
    while (_skills.size() < SKILLS) {
        _skills.push_back(Spawn(*_skillListItemBlueprint->Owner(), _skillListItemBlueprint->Owner()->Parent())->Get<SkillListItemObj>());
        _skills.back()->NotifyTarget = Owner();
    }
    for (std::size_t slot = 0; slot < SKILLS; ++slot) _skills[slot]->Setup(_baseUserCardId, slot);
}

void CardListTopBaseObj::OnExecSkillUp(Ref<SkillListItemObj> plate) {
    if (!IsBusy()) Start(skillupExecProc(plate->SpIndex()));
}

// Raises one special skill by a level, or opens a locked one. The question may be cancelled and
// the request may fail; both end the routine with nothing redrawn. After success the growth window
// comes first, then the plates and the list are renewed, then the closing message.
Routine CardListTopBaseObj::skillupExecProc(std::size_t slot) {
    using LV = CSDEF::SPSKILL::LV;
    const auto busy = _stepTaskBusy.Take();
    // Level and names are fixed here because the last message needs the state from before, and
    // initSkillUpMode has set the plates up anew by then.
    const LV level = _skills.at(slot)->Level();
    const auto skill = MasterData::CardSpSkill[_skills[slot]->Id()];
    const std::string before = ExMasterCardSpSkill::GetSpSkillName(skill, level), after = ExMasterCardSpSkill::GetSpSkillName(skill, LV(int(level) + 1));
    const bool isLocked = level == LV::LOCKED;
    const bool isSure = co_await confirm({.message = Format(GetText(isLocked ? "TXT_PC__00075" : "TXT_PC__00017"), before, after), .title = GetText("TXT_PC__00009")},
                                         GrowthTexts::OfCampaigns(Work::Mode().Card().SkillUpCampaigns()));
    if (!isSure) co_return;
    const auto reply = co_await Net::Request(Net::Mode::Card::DoSkillup{.UserCardId = _baseUserCardId, .SpSkillIdx = CSDEF::CARD::SPSKILL(slot)});
    if (reply.HasError) co_return;
    co_await DialogManager::Instance()->ShowUserCard(Work::Before().User().Cards()[_baseUserCardId], Work::User().Cards()[_baseUserCardId], {}, {});
    initSkillUpMode();
    refresh();
    co_await DialogManager::Instance()->Ask({.message = Format(GetText(isLocked ? "TXT_PC__00076" : "TXT_PC__00074"), before, after),
                                             .title = GetText("TXT_PC__00073"), .option = MessageDialog::Option::Spaced()});
}

void CardListTopBaseObj::OnExplainSkillUpMaterial(Ref<SkillListItemObj>, std::uint32_t itemId) {
    if (!IsBusy()) Start(skillupExplainProc(itemId));
}

Routine CardListTopBaseObj::skillupExplainProc(std::uint32_t itemId) {
    const auto busy = _stepTaskBusy.Take();
    co_await GrowthDialogs::ExplainSkillMaterial(itemId);
}

// ---- Sale ------------------------------------------------------------------------------------------------------------

Routine CardListTopBaseObj::sellCardExecProc() {
    const auto busy = _stepTaskBusy.Take();
    // The same ids serve the warnings, the request and usedUp, so what was asked about is what is
    // sold, even though usedUp clears the choice in the grid.
    const auto cards = _grid->ChosenCards();
    const bool isSure = co_await confirm({.message = GetText("TXT_PC__00030"), .title = GetText("TXT_PC__00029")},
                                         GrowthTexts::OfAlerts(CardUtil::GetAlertStatusList(cards)));
    if (!isSure) co_return;
    const auto reply = co_await Net::Request(Net::Mode::Card::SellCards{.UserCardIds = cards});
    if (reply.HasError) co_return;
    const auto before = Work::Before().User(), after = Work::User();
    Message result{.message = GetText("TXT_PC__00032"), .title = GetText("TXT_PC__00031"), .option = MessageDialog::Option::Spaced()};
    result.addContents = changes({{GetText("TXT_NAME__00002"), before.Money(), after.Money()},
                                  {"TC", GrowthTexts::RarePtOf(before), GrowthTexts::RarePtOf(after)}});
    // Comes before the result is shown, so the list behind the window no longer holds the sold
    // cards.
    usedUp(cards);
    co_await DialogManager::Instance()->Ask(std::move(result));
}

// ---- Level cap -------------------------------------------------------------------------------------------------------

Routine CardListTopBaseObj::maxLevelupExecProc() {
    const auto busy = _stepTaskBusy.Take();
    const auto cell = _grid->FirstChosen();
    if (!cell) co_return;
    const auto id = cell->UserCardId();
    const auto card = CardUtil::GetUserCard(id);
    // Kept as a number from before the request; the stage plays from it to the count of the card
    // that is read again afterwards.
    const std::uint32_t lbCnt = card.LbCnt();
    const std::int64_t cap = CardUtil::GetLevelMax(card.CardId(), card.LbCnt()), rarePt = GrowthTexts::RarePtOf(Work::User());
    Message question{.message = GetText("TXT_PC__00012"), .title = GetText("TXT_PC__00011")};
    // Shows the expected step before anything is sent: a cap of 50 reads 50 and 51, and the points
    // go down by LIMIT_BREAK_RARE_PT_COST.
    question.addContents = changes({{GetText("TXT_PC__00078"), cap, cap + 1},
                                    {ItemUtil::GetRewardName(ItemUtil::CATE::RARE_PT, 0, 0), rarePt, rarePt - CSDEF::CARD::LIMIT_BREAK_RARE_PT_COST}});
    if (!co_await confirm(std::move(question), "")) co_return;
    // Taken after the question, which needs the player's input, and held through the request and
    // the stage until the routine ends.
    const auto locked = lockInput();
    const auto reply = co_await Net::Request(Net::Mode::Card::DoMaxLvUp{.UserCardId = id});
    if (reply.HasError) co_return;
    const auto after = CardUtil::GetUserCard(id);
    co_await _stage->Play({.baseCardId = after.CardId(), .isBaseKira = after.IsKira(), .lbBefore = lbCnt, .lbAfter = after.LbCnt()});
    _grid->UnchooseAll();
    refresh();
}
