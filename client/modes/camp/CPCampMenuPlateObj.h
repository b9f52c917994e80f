// Something that camp coins buy: practice for a card, or goods.
#pragma once

#include "client/Client.h"

namespace engine { class Button; class Image; class Text; }
class ImageSelecter;

class CPCampMenuPlateObj : public Component {
    COMPONENT(CPCampMenuPlateObj, Component)

    Ref<Button> _button;
    Ref<ImageSelecter> _baseImage, _priceBaseImage;    // by what it is; as usual, or short of coins
    Ref<Image> _iconImage;
    Ref<Text> _nameText, _explainText, _restText, _prefixText, _priceText;     // the second one for practice only
    Ref<Object> _prefix, _alertText, _soldOutMask;

    Callback<std::uint32_t> _onClicked;
    std::uint32_t _itemId = 0;
    bool _soldOut = false;

    void OnPlateClicked() { _onClicked(_itemId); }

public:
    void Setup(std::uint32_t itemId, Callback<std::uint32_t> onClicked);
    void CheckHaveCoinNum(std::uint32_t totalCoinNum);
    std::uint32_t ItemId() const { return _itemId; }
    bool IsSoldOut() const { return _soldOut; }
};
