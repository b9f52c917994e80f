// When an event is over: the player's last rank, and what it has brought.
//
//     co_await _lastResult->Show(result.Rank(), RewardData::AllOf(result.Rewards()));
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/common/events/RewardData.h"

namespace engine { class Text; }
class EventRewardLine;

class EventResultPopup : public EventPopup {
    COMPONENT(EventResultPopup, EventPopup)

    Ref<Object> _base;                                 // as high as its rewards need it
    Ref<Text> _rankValue, _sendText;
    Ref<EventRewardLine> _line;

    std::vector<Ref<Object>> _lines;

    void fill(std::uint32_t lastRank, const std::vector<EventCommon::RewardData>& rewards, const std::string& sendTextId);

public:
    // First those in the present box, then those that the player has already, each until it's closed. The texts say so, by their ids.
    Routine Show(std::uint32_t lastRank, std::vector<EventCommon::RewardData> rewards, std::string directTextId = "TXT_JD__00031",
                 std::string mailTextId = "TXT_JD__00032");
};
