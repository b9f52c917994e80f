// Covers the whole screen while it's active, and tells whoever registered last of a tap anywhere.
#pragma once

#include "client/Client.h"

class ScreenTouchedObj : public Component {
    COMPONENT(ScreenTouchedObj, Component)

    struct EntryObjInfo { Ref<Object> obj; bool autoRemove; };

    void OnCreated() override;
    void onClick();

    std::vector<EntryObjInfo> _entryInfo;
    bool _isActiveScreen = false;

public:
    class ITouchedScreenNotify { public: virtual void OnTouchedScreenNotify() = 0; };

    bool IsActiveScreen() const { return _isActiveScreen; }
    void SetActiveScreen(bool active);
    void EntryObject(Ref<Object> notifyObj, bool autoRemove);      // autoRemove: for one tap only
    void RemoveObject(Ref<Object> notifyObj);
};
