/*
 * Switches between lists by the tabs above them. OnCreated hides all tabs and panels, AddItem
 * reveals a tab once something stands behind it, and RestoreCurrentTab then picks the one to open.
 * A toggle reports its change to onChanged, while code goes through SetTabNo, and both keep the
 * current number. When the bar is destroyed that number moves to a static, which outlives the
 * screen.
 */
#include "client/gacha/menu/GachaTabBarComponent.h"

#include "client/framework/scene/SceneManager.h"
#include "client/sound/Sound.h"
#include "engine/text/Number.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

using Qm::SceneManager, Qm::SoundManager;

namespace menu::gacha {

STORED(GachaTabComponent, Toggle)
STORED(GachaTabPanelComponent, ScrollRect, CanvasGroup)
STORED(GachaTabBarComponent, Tabs)

void GachaTabComponent::OnCreated() { Toggle->Changed.Add({this, [this](bool on) { OnValueChanged(on); }}); }
void GachaTabComponent::SetShown(bool on) { Owner()->SetActive(on); }
void GachaTabComponent::Select(bool on) { Toggle->SetOn(on); }

void GachaTabPanelComponent::SetShown(bool on) {
    CanvasGroup->SetAlpha(on);
    CanvasGroup->SetBlocksTouches(on);
}

void GachaTabPanelComponent::AddItem(Ref<Object> item) { item->SetParent(ScrollRect->Content(), Keep::LOCAL); }

// ---- The bar ---------------------------------------------------------------------------------------------------------

void GachaTabBarComponent::OnCreated() {
    for (std::size_t i = 0; i < Tabs.size(); ++i) {
        auto& [tab, panel] = Tabs[i];
        // The first tab must have a panel of its own, as it is the pattern for the others. Copying
        // before AddItem has run keeps its items out of the copies.
        if (!panel) panel = Spawn(*Tabs[0].Panel->Owner(), Tabs[0].Panel->Owner()->Parent())->Get<GachaTabPanelComponent>();
        tab->SetShown(false);
        panel->SetShown(false);
        tab->OnValueChanged.Add({this, [this, number = int(i) + 1](bool on) { onChanged(number, on); }});
    }
}

void GachaTabBarComponent::onChanged(int tabNo, bool on) {
    Tabs[std::size_t(tabNo) - 1].Panel->SetShown(on);
    if (!on) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    m_tabNo = tabNo;
}

// With tabs 1 and 3 shown, 3 stays 3 and 2 becomes 1. If none is shown the answer is 1 as well,
// even for an empty bar, which is why SetTabNo tests for that itself.
int GachaTabBarComponent::getValidTabNo(int tabNo) const {
    if (tabNo >= 1 && tabNo <= std::ssize(Tabs) && Tabs[std::size_t(tabNo) - 1].Tab->IsShown()) return tabNo;
    const auto first = std::ranges::find_if(Tabs, [](auto& each) { return each.Tab->IsShown(); });
    return first == Tabs.end() ? 1 : int(first - Tabs.begin()) + 1;
}

void GachaTabBarComponent::SetTabNo(int tabNo) {
    tabNo = getValidTabNo(tabNo);
    if (tabNo == m_tabNo || Tabs.empty()) return;
    if (m_tabNo) {
        // The panels are switched directly too, so the outcome doesn't rest on Select raising an
        // event.
        Tabs[std::size_t(m_tabNo) - 1].Tab->Select(false);
        Tabs[std::size_t(m_tabNo) - 1].Panel->SetShown(false);
    }
    m_tabNo = tabNo;
    Tabs[std::size_t(tabNo) - 1].Tab->Select(true);
    Tabs[std::size_t(tabNo) - 1].Panel->SetShown(true);
}

void GachaTabBarComponent::AddItem(std::uint32_t tabNo, Ref<Object> item) {
    // Number 0 and those past the last tab land in the first one.
    auto& [tab, panel] = Tabs.at(tabNo < 1 || tabNo > Tabs.size() ? 0 : tabNo - 1);
    panel->AddItem(item);
    tab->SetShown(true);
}

// Who comes back finds the menu as it was left.
void GachaTabBarComponent::RestoreCurrentTab() {
    const auto action = SceneManager::Instance()->GetPrevAction();
    const bool isNewVisit = action == SceneManager::Action::Reset || action == SceneManager::Action::Ahead;
    SetTabNo(isNewVisit ? requestedTab() : g_lastTabNo);
    if (std::ranges::count_if(Tabs, [](auto& each) { return each.Tab->IsShown(); }) <= 1) Owner()->SetActive(false);
}

// Code gives a number, web pages and the server a text.
int GachaTabBarComponent::requestedTab() {
    const auto options = SceneManager::Instance()->GetActiveSceneOptions();
    const auto found = options.find("tab_id");
    if (found == options.end()) return 1;
    // The pointer form of any_cast gives null for another type instead of throwing. "2" gives 2,
    // and a text that is no number gives tab 1.
    if (const auto* text = std::any_cast<std::string>(&found->second)) return ReadNumber<int>(*text).value_or(1);
    return options.GetValue("tab_id", 1);
}

}    // namespace menu::gacha
