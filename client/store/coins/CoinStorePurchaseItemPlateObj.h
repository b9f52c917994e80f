// Something that a coin store offers.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Sprite; class Text; }

class CoinStorePurchaseItemPlateObj : public Component {
    COMPONENT(CoinStorePurchaseItemPlateObj, Component)

    Ref<Image> _itemIcon, _coinIcon, _plateBaseImage;
    std::vector<std::shared_ptr<Sprite>> _plateBaseSpriteList;     // looks that goods may ask for by their names
    Ref<Text> _itemName, _restText, _priceText, _campaignText;
    Ref<Object> _campaign;
    // The object whose IEventNotify gets the taps. Setup must have set it before a tap is sent.
    Ref<Object> _notifyTarget;
    std::uint32_t _itemId = 0;

public:
    struct IEventNotify {
        virtual ~IEventNotify() = default;
        virtual void OnClickItemPlate(Ref<CoinStorePurchaseItemPlateObj> plate) = 0;
    };

    void Setup(std::uint32_t itemId, Ref<Object> notifyTarget);
    std::uint32_t ItemId() const { return _itemId; }
    // Passes the plate itself, so that one receiver can serve many plates and ask the tapped one
    // for its ItemId.
    void OnClickPlate() { Send(_notifyTarget, &IEventNotify::OnClickItemPlate, Ref(this)); }
};
