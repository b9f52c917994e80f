/*
 * Declares the body of the store's top screen. Setup fills in the campaign note, and the click
 * handlers either change the scene or start one of two routines, one for refilling BP or GP and
 * one for card space.
 */
#pragma once

#include "client/Client.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/store/Store.h"

namespace engine { class Text; }

class PBStoreTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(PBStoreTopBaseObj, Component)

    Ref<Object> _campaignRoot;
    Ref<Text> _campaignRestText;

    Routine recoverProc(Constants::Menu::Match::CostType costType);
    Routine boxExpansionProc();

public:
    Answer<bool> Setup() override;
    void OnClickPremiumBallPurchaseButton();
    void OnClickGCRecoverButton();
    void OnClickBTRecoverButton();
    void OnClickBoxExpansionButton();
    void OnClickBackButton() override;
};
