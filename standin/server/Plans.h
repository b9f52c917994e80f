// When which mode is on. Players hear of it with the data of their home screen.
#pragma once

#include "standin/server/Command.h"

namespace standin {

void TellPlans(const Owner& player);
void RenewCampaign(const Owner& player);                  // a new one follows the last, and each day has its free draw

}    // namespace standin
