// The settings: a window for each group, and the way to the download of all data.
#pragma once

#include "client/Client.h"

class OptionPopup;

class OptionHomeBaseObj : public Component {
    COMPONENT(OptionHomeBaseObj, Component)

    std::vector<Ref<OptionPopup>> _popups;             // notifications, sound, graphics, game

    void OnStart() override;

public:
    void OnClickSetting(int popup);
    void OnClickDataDownloadSetting();
    void OnClickBackToMenu();
};
