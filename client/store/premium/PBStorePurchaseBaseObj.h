// Sells premium balls. The game's server says what is on offer and whether the player may buy it, the phone's shop takes the
// money, and the server credits the balls. Until it has said so, the shop keeps the purchase: each visit and each purchase
// begins with those that are still there, so none is lost and none counts twice.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/store/premium/PBStorePBPlateItemObj.h"

#include <map>

class PBStoreAgePopup;

class PBStorePurchaseBaseObj : public Component, public Qm::PlainBody, public PBStorePBPlateItemObj::IEventNotify {
    COMPONENT(PBStorePurchaseBaseObj, Component)

    Ref<Object> _content, _rule, _lawRuleButtonObj;    // notes and links that the law asks for in Japan
    Ref<PBStorePBPlateItemObj> _plateBlueprint;
    Ref<PBStoreAgePopup> _ageSelectPopup;

    using StoreItem = PBStorePurchase::StoreItem;
    using ProductInfo = OrvaneCommonIAB::ProductInfo;
    using Purchase = OrvaneCommonIAB::Purchase;
    std::map<std::string, StoreItem> _purchaseDic;     // by the shop's ids
    std::vector<ProductInfo> _productList;             // what the shop says to them
    bool _reqRebuildStoreItem = false;                 // something has been bought: limits may have changed

    void OnCreated() override;

    Routine setupProc();
    Answer<bool> setupStoreItemDic();                  // false: the server has not answered
    Routine rebuildSetup();
    int showPlates();                                  // how many there are

    // Buying: PurchaseFlow.cpp.
    Routine buyItemProc(std::string productId);
    Answer<bool> verifyCanBuy(std::uint32_t purchaseId);
    Answer<bool> registAge();
    Routine payItemProc(StoreItem item);
    Routine unfinishedPurchaseItemProc();
    Routine onPurchaseFinished(Purchase purchase);

public:
    Answer<bool> Setup() override;
    bool IsBusy() const override;
    void OnClickPBPlate(Ref<PBStorePBPlateItemObj> plate) override;
    void OnClickBackButton() override;
    void OnClickLawRuleButton();
    void OnClickPbRuleButton();
};
