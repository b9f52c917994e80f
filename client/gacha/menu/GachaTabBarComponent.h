// The tabs above the lotteries. Only those behind which there is something are seen, and a single one isn't.
#pragma once

#include "client/Client.h"

#include <vector>

namespace engine { class CanvasGroup; class ScrollView; class Toggle; }

namespace menu::gacha {

class GachaTabComponent : public Component {
    COMPONENT(GachaTabComponent, Component)

    Ref<engine::Toggle> Toggle;

    void OnCreated() override;

public:
    Event<bool> OnValueChanged;

    void SetShown(bool on);
    bool IsShown() const { return Owner()->IsOn(); }
    void Select(bool on);
};

// The list behind a tab. Hidden ones keep their place and their layout.
class GachaTabPanelComponent : public Component {
    COMPONENT(GachaTabPanelComponent, Component)

    Ref<ScrollView> ScrollRect;
    Ref<engine::CanvasGroup> CanvasGroup;

public:
    void SetShown(bool on);
    void AddItem(Ref<Object> item);
};

class GachaTabBarComponent : public Component {
    COMPONENT(GachaTabBarComponent, Component)

    struct TabPanel {
        Ref<GachaTabComponent> Tab;
        Ref<GachaTabPanelComponent> Panel;             // without one it gets a copy of the first tab's
        RECORD(Tab, Panel)
    };

    std::vector<TabPanel> Tabs;                        // numbered from 1

    int m_tabNo = 0;
    static inline int g_lastTabNo = 0;                 // where the menu was left

    void OnCreated() override;
    void OnDestroyed() override { g_lastTabNo = m_tabNo; }
    void onChanged(int tabNo, bool on);
    int getValidTabNo(int tabNo) const;
    static int requestedTab();

public:
    void AddItem(std::uint32_t tabNo, Ref<Object> item);
    void RestoreCurrentTab();                          // once everything has been added
    int TabNo() const { return m_tabNo; }
    void SetTabNo(int tabNo);
};

}    // namespace menu::gacha
