// The banner with recommendations of other games. Layouts say where it goes: the first placeholder that hears of its ad lends
// its place to the one instance that outlives all screens, and dialogs and pages ask that one for it.
#pragma once

#include "client/Client.h"

class ZudaveviBanner : public Component {
    COMPONENT(ZudaveviBanner, Component)

    static inline Ref<ZudaveviBanner> zudaveviInstance;
    static inline Ref<Object> adTrans;                 // the placeholder
    static inline std::string adName;
    static inline bool ShowBanner = false, showZudavevi = false;    // it's wanted; it's there

    bool isInitializeStarted = false;                  // it was asked for, or is open

    void OnPause(bool paused) override;
    void OnDestroyed() override;

public:
    static Ref<ZudaveviBanner> Instance();
    static bool showState() { return showZudavevi; }

    [[nodiscard]] static std::shared_ptr<void> Take();    // shows it until all have let go
    void ShowAd();
    void HideAd();
    void ShowHideAd();

    // What the service on the phone tells.
    void OnCurrentAdStart(std::string name);
    void OnCurrentAdVisible(bool isVisible) { showZudavevi = isVisible; }
    void OnAdLoadFinished();
    void LoadFinishedCallback(std::string result);
};

// Opens the list of recommendations, and says how many of them are new.
class ZudaveviButton : public Component {
    COMPONENT(ZudaveviButton, Component)

    std::string adName;
    Ref<Object> imgBadge, textZudavevi;

    void OnStart() override;
    void setText(int num);
    Routine open();

public:
    void OnCurrentAdStart(std::string name);
    void OnCurrentAdVisible(bool isVisible);
    void OnCurrentAdUnreadCount(int unreadCount) { setText(unreadCount); }
};
