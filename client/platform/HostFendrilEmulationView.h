// Stands for what the service of recommendations would show: a screen of its own, or an area that a layout lends to it.
#pragma once

#include "client/framework/dialog/PopupBase.h"

class HostFendrilEmulationView : public PopupBase {
    COMPONENT(HostFendrilEmulationView, PopupBase)

public:
    enum class ViewType { AdScreen, AdArea, Interstitial };    // the last one shows nothing
    struct Area { float x = 0, y = 0, width = 0, height = 0; };    // in pixels, from the upper left corner; empty: the whole screen
    struct View {
        ViewType type{};
        std::string title;
        std::function<bool()> openCallback = {};       // asked once, when it starts: false and it goes again
        std::function<void()> closeCallback = {};
        Area rect = {};
    };

    static void Create(View view);
    static void Close(ViewType type);                  // all of them
    static void SetVisibility(ViewType type, bool isVisible);
    void OnBackKeyRecieved() override { OnClickClose(); }

private:
    Ref<Object> _screen, _area;
    View _view;

    void show();
    void OnEnabled() override;
    void OnStart() override;
    void OnDestroyed() override;
    void OnClickClose() { Destroy(Owner()); }
    void OnClickArea();
};
