// What camp coins buy: practice for single cards, and goods.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace engine { class ScrollView; class Sprite; }
class AmountPopup;
class CampPractice;
class CoinExchange;
class CPCampMenuPlateObj;
class NumberPlate;

class CPCampMenuBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(CPCampMenuBaseObj, Component)

    Ref<NumberPlate> _pointValue;
    Ref<ScrollView> _menu;
    // Templates, hidden by Setup: the first for items of the category CAMP, the second for the
    // rest.
    Ref<CPCampMenuPlateObj> _practiceBlueprint, _purchaseBlueprint;
    Ref<CampPractice> _practice;
    Ref<AmountPopup> _numSelectPopup;

    // In the order of their making, which can differ from that on screen.
    std::vector<Ref<CPCampMenuPlateObj>> _plates;
    // Added to the popup's object by Setup, so not to be used before.
    Ref<CoinExchange> _exchange;
    std::shared_ptr<Sprite> _coinSprite;

    void setupMenuPlate();
    void updatePurchaseItems();
    void OnPlateClicked(std::uint32_t itemId);
    Routine practiceProc(std::uint32_t itemId);
    Routine purchaseItemProc(std::uint32_t itemId);

public:
    Answer<bool> Setup() override;
    bool HasFooter() const override { return false; }
    // Also true while the practice is busy, though this screen itself may be idle.
    bool IsBusy() const override;
    void OnClickBackButton() override;             // within a practice a step back
};
