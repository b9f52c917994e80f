/*
 * Fills one plate of a coin store's list from the item's master data and from the number of
 * exchanges left. Setup does this once for a plate and keeps the id and the notify target that a
 * later tap needs.
 */
#include "client/store/coins/CoinStorePurchaseItemPlateObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "engine/render/Sprite.h"
#include "engine/text/Compare.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

STORED(CoinStorePurchaseItemPlateObj, _itemIcon, _coinIcon, _plateBaseImage, _plateBaseSpriteList, _itemName, _restText, _priceText, _campaignText, _campaign)
HANDLERS(CoinStorePurchaseItemPlateObj, OnClickPlate)

void CoinStorePurchaseItemPlateObj::Setup(std::uint32_t itemId, Ref<Object> notifyTarget) {
    _itemId = itemId;
    _notifyTarget = notifyTarget;
    const auto item = MasterData::CoinStoreItem[itemId];
    const auto [cate1, cate2, cate3] = std::tuple(item.RewardCat1(), item.RewardCat2(), item.RewardCat3());
    _itemName->SetText(Format(GetText("TXT_ST__00067"), ItemUtil::GetRewardName(cate1, cate2, cate3), item.RewardNum()));
    const std::string look = Format("Store_pnl_TAB_{0}", item.PlateName());
    // A plate name Gold looks for Store_pnl_TAB_Gold, whatever the case. Empty entries are passed
    // over, and without a match the image keeps the sprite it had.
    for (auto& sprite : _plateBaseSpriteList)
        if (sprite && EqualIgnoringCase(sprite->Name, look)) _plateBaseImage->SetSprite(sprite);
    _priceText->SetText(std::to_string(item.Price()));
    _campaign->SetActive(!item.PrefixText().empty());
    _campaignText->SetText(item.PrefixText());
    const int rest = CoinStoreCommon::GetExchangeTimeNum(itemId);
    // Below 0 there is no count to show, so the text is hidden; 0 stays in sight.
    _restText->Owner()->SetActive(rest >= 0);
    _restText->SetText(Format(GetText("TXT_ST__00068"), rest));
    ShowPicture(_itemIcon, TextureLoader::IconAgent::Load(cate1, cate2, cate3));
    ShowPicture(_coinIcon, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, item.CoinStoreId()));
}
