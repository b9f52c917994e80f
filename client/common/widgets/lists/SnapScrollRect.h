// A scroll view of equal pages. Let go, it glides to the nearest one, or to the next one in the direction of a flick.
//
//     _banners->SetMaxPageH(int(banners.size()));
//     _banners->OnPageIndexChanged.Add({this, &Home::OnBanner});
#pragma once

#include "client/Client.h"
#include "engine/ui/ScrollView.h"

class SnapScrollRect : public ScrollView {
    COMPONENT(SnapScrollRect, ScrollView)

    int _maxPageH = 1, _maxPageV = 1;

public:
    Event<int> OnPageIndexChanged;         // once it stands there, or is let go on its way there

    int MaxPageH() const { return _maxPageH; }
    void SetMaxPageH(int pages) { _maxPageH = std::max(pages, 1); }
    int MaxPageV() const { return _maxPageV; }
    void SetMaxPageV(int pages) { _maxPageV = std::max(pages, 1); }

    int PageIndexH() const { return _pageIndexH; }
    int PageIndexV() const { return _pageIndexV; }         // 0 is the bottom end
    void SetPageIndexes(int pageH, int pageV) { _pageIndexH = pageH, _pageIndexV = pageV; }

    // Without `force` it glides there. A negative page is the one it has.
    void SetPageIndex(int pageH, int pageV, bool force);
    void SetPageIndexH(int pageH, bool force) { SetPageIndex(pageH, -1, force); }
    void SetPageIndexV(int pageV, bool force) { SetPageIndex(-1, pageV, force); }

    // Glides there, and has that page only once it has arrived. A negative page stays where the view stands now.
    void SetPageTarget(int pageV, int pageH) { _target = positionOf(pageH, pageV); }
    void SetPageTargetV(int pageV) { SetPageTarget(pageV, -1); }
    void SetPageTargetH(int pageH) { SetPageTarget(-1, pageH); }

    void OnEndDrag(const PointerEvent& event) override;

private:
    void OnStart() override;
    void OnLateUpdate() override;

    Vec2 positionOf(int pageH, int pageV) const;           // normalised
    void updatePageIndex(Vec2 velocity);

    int _pageIndexH = 0, _pageIndexV = 0;
    Vec2 _target;
};
