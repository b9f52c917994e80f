/*
 * Keeps tabs and pages of a window in step: OnTab finds the tab that is on, compares it with
 * _shown and switches the pages only if it differs.
 */
#include "client/common/events/EventPopup.h"

#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Toggle.h"

using Qm::SoundManager;

STORED(EventPopup, _tabs, _pages)
HANDLERS(EventPopup, OnTab)

void EventPopup::setPages(std::vector<Ref<Toggle>> tabs, std::vector<Ref<CanvasGroup>> pages) {
    _tabs = std::move(tabs);
    _pages = std::move(pages);
    // With -1 the first page counts as a change and gets applied, but without the switching sound.
    _shown = -1;
    OnTab();
}

// Hidden pages keep the places of their lists.
void EventPopup::OnTab() {
    const auto chosen = std::ranges::find_if(_tabs, [](auto& tab) { return tab->IsOn(); });
    const int now = int(chosen - _tabs.begin());
    // While no tab is on, or if there are none, the last page stays.
    if (chosen == _tabs.end() || now == _shown) return;
    if (_shown >= 0) Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    _shown = now;
    for (int i = 0; i < int(_pages.size()); ++i) {
        const auto page = _pages[std::size_t(i)];
        page->SetAlpha(i == now ? 1.f : 0.f);
        page->SetInteractable(i == now);
        page->SetBlocksTouches(i == now);
    }
}

void EventPopup::open() {
    OnTab();
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    WindowPopup::open({});
}

void EventPopup::OnBackKeyRecieved() {
    // A window in motion can't be closed yet.
    if (isMoving()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else OnClickButton(OK);
}
