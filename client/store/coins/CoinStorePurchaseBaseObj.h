/*
 * Declares the body of a coin store's purchase screen. Its plates send their taps to it through
 * IEventNotify, and _busy, held while an exchange runs, blocks further taps and leaving. Setup has
 * to run before the handlers, since it sets the store id, the plates and the exchange helper.
 */
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/store/coins/CoinStorePurchaseItemPlateObj.h"

class AmountPopup;
class CoinExchange;
namespace engine { class Image; class ScrollView; class Text; class Toggle; }

class CoinStorePurchaseBaseObj : public Component, public Qm::PlainBody, public CoinStorePurchaseItemPlateObj::IEventNotify {
    COMPONENT(CoinStorePurchaseBaseObj, Component)

    Ref<Text> _storeNameText, _totalCoinNum;
    Ref<Image> _coinIcon;
    Ref<ScrollView> _content;
    Ref<CoinStorePurchaseItemPlateObj> _template;
    Ref<AmountPopup> _selectPopup;
    Ref<Toggle> _toggleAll;
    Ref<Object> _nothing;                          // in place of goods
    CoinStoreCommon::STORE_ID _storeId{};
    // Rebuilt whole by createShopItems. Plates that the filter hides stay in it, so they can be
    // shown again.
    std::vector<Ref<CoinStorePurchaseItemPlateObj>> _plates;
    Ref<CoinExchange> _exchange;

    void createShopItems();
    void filterPlates();
    Routine exchangeItemProc(std::uint32_t itemId);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { CoinStoreCommon::Explain(this, _busy); }
    void OnClickBackButton() override;
    void OnValueChangeFilterToggle();
    void OnClickItemPlate(Ref<CoinStorePurchaseItemPlateObj> plate) override;
};
