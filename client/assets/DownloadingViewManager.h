// Makes the download bar at each start of the client, and shows or hides it as a whole.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class DownloadingViewManager : public SingletonBehaviour<DownloadingViewManager> {
    COMPONENT(DownloadingViewManager, Component)

    Ref<Object> _bar;

    void OnCreated() override { SetupUniqueComponent(); }

public:
    Routine SetUp();
    void ShowBar(bool on);
    bool IsEnableBar() const { return _bar && _bar->IsOn(); }
};

}    // namespace Qm
