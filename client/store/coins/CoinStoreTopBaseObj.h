#pragma once

#include "client/store/coins/CoinStorePanelItemObj.h"

namespace engine { class ScrollView; }

class CoinStoreTopBaseObj : public Component, public CoinStorePanelItemObj::IEventNotify {
    COMPONENT(CoinStoreTopBaseObj, Component)

    Ref<ScrollView> _content;
    Ref<CoinStorePanelItemObj> _contentItem;
    Counted _busy;
    Counted::Hold _leaving;

public:
    void Setup();
    Routine Explain();                             // the first time
    bool IsBusy() const { return !_busy.IsFree(); }
    void OnClickBackButton();
    void OnClickPlate(Ref<CoinStorePanelItemObj> panel) override;
};
