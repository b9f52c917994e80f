// Pages that follow the finger and snap. Three of them exist: the one that is seen and its neighbours; whichever leaves at
// one end comes back at the other.
#pragma once

#include "client/Client.h"

class PageRow : public Component {
    COMPONENT(PageRow, Component)

    static constexpr std::size_t MIDDLE = 1, PANELS = 3;

    Ref<Object> _page;                                 // that all are copies of
    float _pageWidth = 720;
    bool _endless = false;                             // behind the last page comes the first; otherwise the row jumps there
    bool _onlyFlicks = false;                          // how far it was pulled doesn't matter, only how it was let go

    std::vector<Ref<Object>> _panels;
    int _count = 0, _now = 0;
    float _position = 0;                               // of the middle page
    bool _isGliding = false;

    int neighbour(std::size_t panel) const;            // the page that a panel shows; -1 for none
    void fill(std::size_t panel);
    void place();
    void turn(int step);
    void OnUpdate() override;

public:
    Callback<Ref<Object>, int> Fill;                   // a page of the row is to show that number, counted from 0
    Event<int> PageChanged;                            // by the player

    void Show(int pages, int page);                    // fills all anew
    int PageCount() const { return _count; }
    int Page() const { return _now; }
    Ref<Object> Panel() const { return _panels.at(MIDDLE); }
    void Refresh() { fill(MIDDLE); }
    void Turn(int step);                               // at once, and round the ends

    bool IsGliding() const { return _isGliding; }
    void Pull(float units);                            // from where it stands
    void LetGo(float lastMovement);                    // in pixels
};
