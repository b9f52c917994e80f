// Which notices the phone will ring while the game is closed: GP and BP are full, a match opens. Each call plans them anew.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace OptionPushDataManager {

void setLocalPush();                                   // all of them, as the player's options say
void runPushGp();
void runPushBp();

// Outside of the quiet hours, which may go over midnight; from and to the same hour there are none.
bool isPushableTimeControl(bool timeEnabled, DateTime time, std::uint32_t startHour, std::uint32_t endHour);

}    // namespace OptionPushDataManager
