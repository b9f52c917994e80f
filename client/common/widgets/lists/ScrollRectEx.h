// A scroll view whose bars are there only while it scrolls.
#pragma once

#include "client/Client.h"
#include "engine/ui/ScrollView.h"

class ScrollRectEx : public ScrollView {
    COMPONENT(ScrollRectEx, ScrollView)

    struct BarInfo {
        Ref<Graphic> bg, handler;
        bool isScroll = false;

        void setup(Ref<Scrollbar> bar);
        void crossFadeAlpha(bool disp, double sec);
        void update(float velocity);               // while nobody drags
        void onBeginDrag();
    };

    void OnCreated() override;
    void OnStart() override;
    void OnLateUpdate() override;

    BarInfo m_BarV, m_BarH;

public:
    void OnBeginDrag(const PointerEvent& event) override;
};
