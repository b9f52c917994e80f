/*
 * Fills the rows for items to use up and for special skills to raise, and reports the player's
 * touches to the screen that owns them. An item row keeps a count between 0 and what the player
 * owns, and sends OnNumChanged after each step. A skill row works out from the skill's level what
 * the next step takes and whether the player can pay for it. Neither row sends anything to the
 * server; they only notify their targets.
 */
#include "client/cards/growth/GrowthPlates.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/Constants.h"
#include "client/common/cards/CardSkill.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/labels/CostCoinPanel.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Store.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using CSDEF::ITEM::CATE;
using Qm::SoundManager;
using Qm::WorkData::Work;
using namespace Qm::TextureLoader;

STORED(ItemListItemObj, _itemIcon, _itemNameText, _maxItemNumText, _selectItemNumText, _plusButton, _minusButton)
STORED(SkillListItemObj, _itemList, _rankIcon, _nameText, _explainText, _lockIcon, _materialPage, _emptyPage, _errorText, _costPanel,
       _execButton)
HANDLERS(SkillListItemObj, OnExecButtonClicked, OnMaterialIconClicked)

// ---- Items -----------------------------------------------------------------------------------------------------------

void ItemListItemObj::OnCreated() {
    // Both buttons report to this object, so single clicks and the repeats of a long touch end up
    // in addSelectNum.
    for (const auto button : {_plusButton, _minusButton}) {
        button->Repeat().Enable = true;
        button->NotifyTarget = Owner();
    }
}

void ItemListItemObj::Setup(Ref<Object> notifyTarget, std::uint32_t itemId) {
    _notifyTarget = notifyTarget;
    _itemId = itemId;
    Qm::ShowPicture(_itemIcon, ItemIconAgent::Load(CATE::CARD_EXP, itemId));
    const auto row = Qm::MasterData::ItemCardExp[itemId];
    _itemNameText->SetText(std::string(row.ItemCardExpName()));
    // The filter group doubles as a mark: from the border value upwards the item is for breaking
    // limits.
    _isForLimits = row.CardFilterGroupId() >= std::uint32_t(CSDEF::ITEM::EXP_LIMITBREAK_BORDER);
    Reset();
}

// Reads the owned number afresh, so it has to be called again after items were used up. It sends
// no OnNumChanged, so the caller must update any totals itself.
void ItemListItemObj::Reset() {
    _maxItemNum = Work::User().Items()[CATE::CARD_EXP][_itemId].ItemNum();
    _selectItemNum = 0;
    _disablePlus = false;
    show();
}

void ItemListItemObj::SetDisablePlus(bool on) {
    // Redraws only on a real change. The minus button stays usable, so the player can still take
    // items back.
    if (std::exchange(_disablePlus, on) != on) show();
}

void ItemListItemObj::show() {
    _maxItemNumText->SetText("x" + std::to_string(_maxItemNum));
    _selectItemNumText->SetText(std::to_string(_selectItemNum));
    _plusButton->Owner()->Get<Button>()->SetInteractable(_selectItemNum < _maxItemNum && !_disablePlus);
    _minusButton->Owner()->Get<Button>()->SetInteractable(_selectItemNum > 0);
}

// After a long touch the last click is part of it.
void ItemListItemObj::OnClicked(Ref<Object> sender) {
    if (!sender->Get<TouchEx>()->Repeat().Count()) addSelectNum(sender);
}

void ItemListItemObj::addSelectNum(Ref<Object> sender) {
    // Repeats arrive here too while a finger stays down, so this check is what stops the count at
    // its limits. A minus at 0 would wrap round to 4,294,967,295.
    if (!sender->Get<Button>()->IsUsable()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    // Adding -1u to an unsigned number wraps and so subtracts one: 3 becomes 2.
    _selectItemNum += sender == _plusButton->Owner() ? 1 : -1u;
    show();
    // Sent last, so the receiver already reads the new count and may call SetDisablePlus in
    // answer.
    Send(_notifyTarget, &IEventNotify::OnNumChanged, Ref<ItemListItemObj>(this));
}

// ---- Special skills --------------------------------------------------------------------------------------------------

void SkillListItemObj::Setup(std::uint64_t userCardId, std::size_t slot) {
    const auto card = Qm::CardUtil::GetUserCard(userCardId);
    _skillIndex = slot;
    // The slot has to exist in both lists, as at() throws otherwise. An id of 0 marks a slot
    // without a skill.
    _skillId = Qm::CardUtil::GetSPSkillIds(card.CardId()).at(slot);
    _skillLv = Qm::CardUtil::GetSPSkillLvs(card).at(slot);
    Owner()->SetActive(_skillId != 0);
    if (!_skillId) return;

    const auto skill = Qm::MasterData::CardSpSkill[_skillId];
    const bool isUpable = _skillLv < LV::UNLOCKED_SUPER_ENHANCED;
    _nameText->SetText(ExMasterCardSpSkill::GetSpSkillName(skill, _skillLv));
    _explainText->SetText(std::string(skill.SpSkillDesc()));
    Qm::ShowPicture(_rankIcon, SkillRankIconAgent::Load(skill.SpSkillRank()));
    _lockIcon->SetActive(_skillLv == LV::LOCKED);
    _materialPage->SetActive(isUpable);
    _emptyPage->SetActive(!isUpable);
    _errorText->SetActive(false);
    // At the highest level there is no next step, so materials, price and button are left
    // untouched on the hidden page.
    if (!isUpable) return;

    // Copies into one vector type, so that the conditionals below can choose between the lists
    // whatever the getters return.
    const auto listOf = [](const auto& list) { return std::vector<std::uint32_t>(list.begin(), list.end()); };
    // Three steps are possible: a locked skill is unlocked, an unlocked one gets its first raise,
    // and any other level below the highest its second.
    const bool isLocked = _skillLv == LV::LOCKED, isFirst = _skillLv == LV::UNLOCKED;
    const auto ids = isLocked ? listOf(skill.GetUnlockSpSkillMaterialIds()) : isFirst ? listOf(skill.GetLvUpSpSkillMaterialIds())
                                                                                      : listOf(skill.GetLvUp2SpSkillMaterialIds());
    const auto needed = isLocked ? listOf(skill.GetUnlockSpSkillMaterialNums()) : isFirst ? listOf(skill.GetLvUpSpSkillMaterialNums())
                                                                                          : listOf(skill.GetLvUp2SpSkillMaterialNums());
    const auto price = isLocked ? skill.UnlockSpSkillMoney() : isFirst ? skill.LvUpSpSkillMoney() : skill.LvUp2SpSkillMoney();
    const bool hasMaterials = showMaterials(ids, needed);
    // The price goes in as a negative change, as trainingCoin gives it. The panel must have both
    // numbers before it is asked about a shortage.
    _costPanel->SetCoinNum(-std::int32_t(price), std::int32_t(Work::User().Money()));
    const bool isPossible = hasMaterials && !_costPanel->IsCoinShortage();
    _execButton->SetInteractable(isPossible);
    _errorText->SetActive(!isPossible);
}

// Replaces the verdict of Setup, so it has to be called after it; another Setup decides anew from
// money and materials.
void SkillListItemObj::SetUpable(bool on) {
    _execButton->SetInteractable(on);
    _errorText->SetActive(false);
}

bool SkillListItemObj::showMaterials(const std::vector<std::uint32_t>& ids, const std::vector<std::uint32_t>& needed) {
    bool isEnough = true;
    // One entry for each row, cleared first, so that a row hidden now doesn't keep the material of
    // the skill shown before.
    _materials.assign(_itemList.size(), 0);
    for (std::size_t i = 0; i < _itemList.size(); ++i) {
        auto& row = _itemList[i];
        // Ids and numbers belong together by position. A row is hidden if either list is too short
        // for it or holds 0 there.
        const bool isNeeded = i < ids.size() && i < needed.size() && ids[i] && needed[i];
        row.baseObj->SetActive(isNeeded);
        if (!isNeeded) continue;
        _materials[i] = ids[i];
        const auto owned = Work::User().Items()[CATE::SP_SKILL_MATERIAL][ids[i]].ItemNum();
        Qm::ShowPicture(row.iconImage, ItemIconAgent::Load(CATE::SP_SKILL_MATERIAL, ids[i]));
        row.numText->SetText(std::to_string(owned));
        row.numText->SetColor(owned < needed[i] ? Constants::Menu::Common::DEFAULT_MINUS_VALUE_COLOR : Color());
        row.costText->SetText("/" + std::to_string(needed[i]));
        // One shortage decides for the whole skill, but the loop goes on so that the other rows
        // are filled too. With 3 owned of 5 needed the row shows 3 in the minus colour and "/5".
        isEnough &= owned >= needed[i];
    }
    return isEnough;
}

void SkillListItemObj::OnExecButtonClicked() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Send(NotifyTarget, &IEventNotify::OnExecSkillUp, Ref<SkillListItemObj>(this));
}

void SkillListItemObj::OnMaterialIconClicked(int row) {
    // A row without a material holds 0 and sends nothing.
    if (const auto id = _materials.at(std::size_t(row))) Send(NotifyTarget, &IEventNotify::OnExplainSkillUpMaterial, Ref<SkillListItemObj>(this), id);
}
