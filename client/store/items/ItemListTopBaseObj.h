// The items on four tabs. What restores stamina can be used here, materials can be sold.
#pragma once

#include "client/store/items/ItemPanelItemObj.h"

#include <map>

namespace engine { class ScrollView; class Text; class Toggle; }
class AmountPopup;

class ItemListTopBaseObj : public Component, public ItemPanelItemObj::IEventNotify {
    COMPONENT(ItemListTopBaseObj, Component)

public:
    using TAB = ItemListCommon::TAB;

    struct TabInfo {
        Ref<Toggle> tgl;
        Ref<ScrollView> body;
        RECORD(tgl, body)
    };

    void Setup();
    bool IsBusy() const { return !_busy.IsFree(); }
    void OnCloseButtonClicked();
    void OnTabClicked(int tab);
    void OnClickButton(Ref<ItemPanelItemObj> panel) override;
    void OnClickPlate(Ref<ItemPanelItemObj> panel) override;

private:
    std::vector<TabInfo> _tabInfos;                // by their numbers
    Ref<Text> _subTitle;
    Ref<ItemPanelItemObj> _blueprintItem;
    Ref<AmountPopup> _sellPopup;
    Ref<Object> _nothing;                          // says that a tab is empty
    TAB _currentTab = TAB::None;
    Counted _busy;
    Counted::Hold _leaving;
    std::map<std::uint64_t, Ref<ItemPanelItemObj>> _panelItemDic;

    void createPanelItems();
    void setTab(TAB tab);
    void showNothing();

    // What is done with an item: ItemUsing.cpp.
    Routine showInfo(ItemListCommon::LocalItemData item);
    Routine useItemProc(ItemListCommon::LocalItemData item);
    Routine sellItemProc(ItemListCommon::LocalItemData item);
};
