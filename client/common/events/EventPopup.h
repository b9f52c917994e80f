// A window over the screen of an event, with a button that closes it. If it has tabs, each shows its page, and the window comes back
// with the one that was chosen last.
#pragma once

#include "client/framework/dialog/WindowPopup.h"

namespace engine { class CanvasGroup; class Toggle; }

class EventPopup : public WindowPopup {
    COMPONENT(EventPopup, WindowPopup)

    std::vector<Ref<Toggle>> _tabs;
    std::vector<Ref<CanvasGroup>> _pages;              // by the tabs
    int _shown = -1;

    void OnTab();                                      // any of them has changed

protected:
    void open();
    void setPages(std::vector<Ref<Toggle>> tabs, std::vector<Ref<CanvasGroup>> pages);

public:
    int ShownPage() const { return _shown; }           // -1 before it was ever open
    void OnBackKeyRecieved() override;
};
