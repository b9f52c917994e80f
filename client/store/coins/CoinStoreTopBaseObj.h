/*
 * Declares the body of the coin store list; it implements the panels' IEventNotify, so a tap ends
 * in OnClickPlate, where the panel tells which store was meant.
 */
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/store/coins/CoinStorePanelItemObj.h"

namespace engine { class ScrollView; }

class CoinStoreTopBaseObj : public Component, public Qm::PlainBody, public CoinStorePanelItemObj::IEventNotify {
    COMPONENT(CoinStoreTopBaseObj, Component)

    Ref<ScrollView> _content;
    Ref<CoinStorePanelItemObj> _contentItem;

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { CoinStoreCommon::Explain(this, _busy); }
    void OnClickBackButton() override;
    void OnClickPlate(Ref<CoinStorePanelItemObj> panel) override;
};
