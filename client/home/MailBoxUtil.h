// How the present box writes a reward: its name, and beside it how many.
#pragma once

#include "client/workdata/enums/Reward.h"

#include <cstdint>
#include <string>

namespace MailBoxUtil {

struct NameAndNum {
    std::string name;
    std::string num;                               // "x3"; empty for what players have or haven't
};
NameAndNum GetMailNameAndNumText(CSDEF::REWARD::CATE cat1, std::uint32_t cat2, std::uint32_t cat3, std::uint32_t num);

std::string FillIn(const std::string& text, const std::string& args);    // {0}, {1} ... with what stands between commas

}    // namespace MailBoxUtil
