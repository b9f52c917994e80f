// A dot for each page, a longer one for the page that is shown.
#pragma once

#include "client/Client.h"

class SnapScrollRect;

class PageDots : public Component {
    COMPONENT(PageDots, Component)

    Ref<SnapScrollRect> _pages;            // whose pages they are; without it code tells
    Ref<Object> _dot;                      // the first of them
    int _count = 0;

public:
    void SetCount(int pages);              // a single page has no dots
    void SetPage(int page);

private:
    void OnStart() override;
    void OnUpdate() override;
    void show();

    std::vector<Ref<Object>> _dots;
    int _page = 0;
};
