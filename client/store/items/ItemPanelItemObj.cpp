/*
 * Shows one held item. Setup ties the panel to the item and picks its buttons, while Reflesh
 * changes only the number, so the list can keep a panel when the amount changes.
 */
#include "client/store/items/ItemPanelItemObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/ui/ShowPicture.h"
#include "engine/ui/Text.h"

using CSDEF::ITEM::CATE;

STORED(ItemPanelItemObj, _iconImage, _nameText, _numText, _buttonUse, _buttonSell)
HANDLERS(ItemPanelItemObj, OnPanelButtonClicked, OnPlateClicked)

void ItemPanelItemObj::Setup(const ItemListCommon::LocalItemData& item, Ref<Object> notifyTarget) {
    _notifyTarget = notifyTarget;
    _localId = item.localId;
    _buttonUse->SetActive(item.category == CATE::PARAM_RECOVERY);
    // PARAM_RECOVERY can be used, SP_SKILL_MATERIAL and CARD_EXP sold; other categories get
    // neither button.
    _buttonSell->SetActive(item.category == CATE::SP_SKILL_MATERIAL || item.category == CATE::CARD_EXP);
    _nameText->SetText(Qm::ItemUtil::GetRewardName(CSDEF::REWARD::CATE::ITEM, std::uint32_t(item.category), item.itemId));
    Qm::ShowPicture(_iconImage, Qm::TextureLoader::ItemIconAgent::Load(item.category, item.itemId));
    Reflesh(item);
}

void ItemPanelItemObj::Reflesh(const ItemListCommon::LocalItemData& item) { _numText->SetText("x" + std::to_string(item.itemNum)); }
