// A number of balls and what they cost.
#pragma once

#include "client/Client.h"
#include "client/store/premium/PBStorePurchase.h"

namespace engine { class Image; class Sprite; class Text; }

class PBStorePBPlateItemObj : public Component {
    COMPONENT(PBStorePBPlateItemObj, Component)

    Ref<Image> _iconImage;
    Ref<Text> _numText, _priceText, _limitText;
    Ref<Object> _appendObj;                        // what only limited offers have
    std::vector<std::shared_ptr<Sprite>> _iconList;
    // Set by Setup. Clicks reach it through IEventNotify, so it needs a component that implements
    // that interface.
    Ref<Object> _notifyTarget;
    // The key by which the screen finds the offer again after a touch, as the plate keeps no copy
    // of the item.
    std::string _productId;

public:
    struct IEventNotify {
        virtual ~IEventNotify() = default;
        // The plate passes itself, and the receiver asks it for ProductId().
        virtual void OnClickPBPlate(Ref<PBStorePBPlateItemObj> plate) = 0;
    };

    void Setup(const PBStorePurchase::StoreItem& item, Ref<Object> notifyTarget);
    const std::string& ProductId() const { return _productId; }
    void OnClickPlate() { Send(_notifyTarget, &IEventNotify::OnClickPBPlate, Ref(this)); }
};
