// Opens the lotteries at their second tab. On the way back it's passed over.
#pragma once

#include "client/Client.h"

class GachaMenuTabController : public Component {
    COMPONENT(GachaMenuTabController, Component)

    void OnStart() override { Start(lead()); }
    Routine lead();
};
