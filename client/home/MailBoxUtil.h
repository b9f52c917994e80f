// What the present box knows of rewards: which one a present brings, and how it's written, with its name and how many.
#pragma once

#include "client/common/events/RewardData.h"

#include <optional>

namespace Qm::WorkData::User { struct MailWork; }

namespace MailBoxUtil {

// None for a plain message. The tables say it if the server doesn't.
std::optional<EventCommon::RewardData> RewardOf(const Qm::WorkData::User::MailWork& mail);

struct NameAndNum {
    std::string name;
    std::string num;                               // "x3"; empty for what players have or haven't
};
NameAndNum GetMailNameAndNumText(const EventCommon::RewardData& reward);
std::vector<std::string> GetLines(const std::vector<EventCommon::RewardData>& rewards);    // both together

std::string FillIn(const std::string& text, const std::string& args);    // {0}, {1} ... with what stands between commas

}    // namespace MailBoxUtil
