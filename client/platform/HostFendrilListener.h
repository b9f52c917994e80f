// What a layout says about recommendations: which ads there are, and which one a place is for.
#pragma once

#include "client/platform/HostFendril.h"

class HostFendrilInitializer : public Component {
    COMPONENT(HostFendrilInitializer, Component)

    struct AdItem {
        int adType = 0, adModel = 0;                   // HostFendril::AdType, HostFendrilPlugin::AdModel
        std::string adName, adLocation;
        RECORD(adType, adModel, adName, adLocation)
    };
    std::vector<AdItem> ads;

    void OnCreated() override;
};

// Tells the other components of its object what becomes of their ad: "OnAdStart" (its name), "OnAdVisible" (whether it may be
// shown), "OnAdUnreadCount", "OnAdInstallable", and "OnAd" with the name of each state, such as "OnAdLoadFinished". Those about
// this very ad also come as "OnCurrentAd...", and first.
class HostFendrilListener : public Component {
    COMPONENT(HostFendrilListener, Component)

    int adType = 0;
    std::string adName;

    void OnStart() override;
    void OnPause(bool paused) override;
    void OnDestroyed() override;
    void onState(HostFendril::State state, std::string name);
    void tell(const std::string& what, const Data& argument, bool isCurrent = true);
    Routine resume();
};
