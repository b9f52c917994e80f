/*
 * Shows the held items as panels on tabs and starts what a tap on them asks for. createPanelItems
 * matches panels to the current item list by local id, and runs again after an item was used or
 * sold. setTab shows one tab's body and hides the others. The item routines and leaving share
 * _busy: while it's taken, taps on items and the close button are ignored.
 */
#include "client/store/items/ItemListTopBaseObj.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "client/store/AmountPopup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using CSDEF::ITEM::CATE;

STORED(ItemListTopBaseObj, _tabInfos, _subTitle, _blueprintItem, _sellPopup, _nothing)
HANDLERS(ItemListTopBaseObj, OnTabClicked, OnCloseButtonClicked)

void ItemListTopBaseObj::Setup() {
    _blueprintItem->Owner()->SetActive(false);
    _sellPopup->Owner()->SetActive(false);
    createPanelItems();
    const TAB tab = ItemListCommon::GetDefaultTab();
    // None is -1 and can't serve as an index, so Consumption stands in for it.
    setTab(tab == TAB::None ? TAB::Consumption : tab);
    // Comes after setTab, so that OnTabClicked, should this call it, sees the current tab and
    // returns without a sound.
    _tabInfos[std::size_t(_currentTab)].tgl->SetOn(true);
}

// Panels stay as long as there is something of their item.
void ItemListTopBaseObj::createPanelItems() {
    auto before = std::exchange(_panelItemDic, {});
    for (auto& item : ItemListCommon::GetLocalItemList()) {
        auto& panel = _panelItemDic[item.localId];
        // With A and B before and B and C now, B moves over and gets only a new number, C is
        // spawned, and A stays in before, to be destroyed below.
        if (const auto kept = before.extract(item.localId)) {
            panel = kept.mapped();
            panel->Reflesh(item);
        } else {
            panel = Spawn(*_blueprintItem->Owner(), _tabInfos[std::size_t(item.tab)].body->Content())->Get<ItemPanelItemObj>();
            panel->Owner()->SetActive(true);
            panel->Setup(item, Owner());
        }
        // Sending the panels to the end in list order leaves them sorted; the map itself is
        // ordered by local id.
        panel->Owner()->SetAsLast();
    }
    for (auto& [id, panel] : before) Destroy(panel->Owner());
    showNothing();
}

void ItemListTopBaseObj::showNothing() {
    _nothing->SetActive(!std::ranges::count(ItemListCommon::GetLocalItemList(), _currentTab, &ItemListCommon::LocalItemData::tab));
}

void ItemListTopBaseObj::setTab(TAB tab) {
    constexpr const char* SUB_TITLES[] = {"TXT_IL__00003", "TXT_IL__00004", "TXT_IL__00029", "TXT_IL__00002"};
    _currentTab = tab;
    _subTitle->SetText(TextResources::GetText(SUB_TITLES[std::size_t(tab)]));
    for (std::size_t i = 0; i < _tabInfos.size(); ++i) _tabInfos[i].body->Owner()->SetActive(i == std::size_t(tab));
    showNothing();
}

void ItemListTopBaseObj::OnTabClicked(int tab) {
    // A toggle that isn't on is passed over, so only the chosen one changes the tab.
    if (TAB(tab) == _currentTab || !_tabInfos[std::size_t(tab)].tgl->IsOn()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    setTab(TAB(tab));
}

void ItemListTopBaseObj::OnCloseButtonClicked() {
    if (IsBusy()) return;
    // Kept in a member, not in a local, so the screen stays busy after this returns and a second
    // tap can't ask for the scene again.
    _leaving = _busy.Take();
    ItemListCommon::SetDefaultTab(_currentTab);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

void ItemListTopBaseObj::OnClickPlate(Ref<ItemPanelItemObj> panel) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Start(showInfo(ItemListCommon::GetLocalItemData(panel->LocalId())));
}

void ItemListTopBaseObj::OnClickButton(Ref<ItemPanelItemObj> panel) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const auto item = ItemListCommon::GetLocalItemData(panel->LocalId());
    Start(item.category == CATE::PARAM_RECOVERY ? useItemProc(item) : sellItemProc(item));
}
