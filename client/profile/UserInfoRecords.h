// What the player has reached so far. Each text is named after what it tells: `TOTAL_MATCH_PLAY`.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

class UserInfoRecords : public Component {
    COMPONENT(UserInfoRecords, Component)

    Ref<Text> _txtLevelInfo, _txtRankInfo, _txtRtGVictoryInfo, _txtVsModeBestStadiumRankInfo;

    Routine getUserInfo();

public:
    void Show() { Start(getUserInfo()); }              // as soon as the server has told them
};
