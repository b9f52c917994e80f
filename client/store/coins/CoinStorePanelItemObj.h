// One of the stores, with the player's coins and a mark for new goods.
#pragma once

#include "client/Client.h"
#include "client/store/coins/CoinStoreCommon.h"

namespace engine { class Image; class Text; }

// Needs SetUp before it can be of use: until then it has neither a store nor anyone to tell of a
// click.
class CoinStorePanelItemObj : public Component {
    COMPONENT(CoinStorePanelItemObj, Component)

    Ref<Text> _storeNameText, _coinNum;
    Ref<Image> _coinIcon;
    Ref<Object> _newBadge;
    Ref<Object> _notifyTarget;
    CoinStoreCommon::STORE_ID _storeId{};

public:
    // For whoever wants the clicks; the panel needn't know its receiver's type.
    struct IEventNotify {
        virtual ~IEventNotify() = default;
        virtual void OnClickPlate(Ref<CoinStorePanelItemObj> panel) = 0;
    };

    void SetUp(CoinStoreCommon::STORE_ID storeId, Ref<Object> notifyTarget);
    CoinStoreCommon::STORE_ID StoreId() const { return _storeId; }
    // Passes the panel itself, so one receiver can serve several and tell them apart by StoreId.
    void OnClickPlate() { Send(_notifyTarget, &IEventNotify::OnClickPlate, Ref(this)); }
};
