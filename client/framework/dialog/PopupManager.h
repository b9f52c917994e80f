// Knows which popups are shown, in the order in which they came. The last one gets the back key.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

class PopupBase;

namespace Qm {

class PopupManager : public SingletonBehaviour<PopupManager> {
    COMPONENT(PopupManager, Component)

    std::vector<Ref<PopupBase>> mPopupList;

    void OnCreated() override { SetupUniqueComponent(); }

public:
    void Entry(Ref<PopupBase> popup);
    void Remove(Ref<PopupBase> popup);
    bool SendActivePopupBackKeyMessage();    // true while any popup is shown: it always takes the key
};

}    // namespace Qm
