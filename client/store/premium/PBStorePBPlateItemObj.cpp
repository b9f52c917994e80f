/*
 * Fills one plate from a store item: icon, amount, the shop's own price text and the limit. It
 * also stores the product id and the object that hears of clicks, so Setup has to run before a
 * touch can lead anywhere.
 */
#include "client/store/premium/PBStorePBPlateItemObj.h"

#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(PBStorePBPlateItemObj, _iconImage, _numText, _priceText, _limitText, _appendObj, _iconList)
HANDLERS(PBStorePBPlateItemObj, OnClickPlate)

void PBStorePBPlateItemObj::Setup(const PBStorePurchase::StoreItem& item, Ref<Object> notifyTarget) {
    _notifyTarget = notifyTarget;
    _productId = item.ProductId;
    const std::string icon = Format("Store_icon_PB_{0:D3}", item.IconId);
    // Icon id 7 looks for Store_icon_PB_007. If no sprite has that name the first in the list
    // stands in, and with an empty list there is no sprite at all.
    const auto found = std::ranges::find_if(_iconList, [&](auto& sprite) { return sprite && sprite->Name == icon; });
    Qm::ShowSprite(_iconImage, found != _iconList.end() ? *found : _iconList.empty() ? nullptr : _iconList[0]);
    _numText->SetText(Format("x{0}", item.VmAmounts));
    _priceText->SetText(item.ProductInfo.displayedPrice);
    _appendObj->SetActive(item.Kind != 0);
    _limitText->SetText(Format(Qm::TextResources::GetText("TXT_ST__00065"), item.LimitNum));
}
