// An item in the list, with what can be done with it.
#pragma once

#include "client/Client.h"
#include "client/store/items/ItemListCommon.h"

namespace engine { class Image; class Text; }

class ItemPanelItemObj : public Component {
    COMPONENT(ItemPanelItemObj, Component)

    Ref<Image> _iconImage;
    Ref<Text> _nameText, _numText;
    Ref<Object> _buttonUse, _buttonSell;
    Ref<Object> _notifyTarget;
    // The receiver looks the item up by this id at each tap, so the panel needs to keep no amount
    // that could grow old.
    std::uint64_t _localId = 0;

public:
    struct IEventNotify {
        virtual ~IEventNotify() = default;
        // Use and sell both arrive here; the receiver tells them apart by the item's category.
        virtual void OnClickButton(Ref<ItemPanelItemObj> panel) = 0;
        virtual void OnClickPlate(Ref<ItemPanelItemObj> panel) = 0;
    };

    // Needed once, before taps are sent; later changes of the number go through Reflesh.
    void Setup(const ItemListCommon::LocalItemData& item, Ref<Object> notifyTarget);
    void Reflesh(const ItemListCommon::LocalItemData& item);    // there are more or less of it
    std::uint64_t LocalId() const { return _localId; }

    void OnPanelButtonClicked() { Send(_notifyTarget, &IEventNotify::OnClickButton, Ref(this)); }
    void OnPlateClicked() { Send(_notifyTarget, &IEventNotify::OnClickPlate, Ref(this)); }
};
