// The present box.
#pragma once

#include "standin/server/Purse.h"

namespace standin {

// It waits there for thirty days. Without a reward it's a message.
void Post(const Owner& player, const Reward& reward, const std::string& text);
Data::Table GiveOrPost(const Owner& player, const Reward& reward);    // what can't be held waits there. Says so, as replies tell of rewards
void PutAwayMails(const Owner& player);                   // what has expired, and messages of the days before, which bring nothing to take

}    // namespace standin
