// A reward group of a campaign, as a row of the list.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"

#include <array>

namespace engine { class Image; class Text; }

class TcRewardSetting : public Component {
    COMPONENT(TcRewardSetting, Component)

    Ref<Text> _txtItemName, _txtItemNum;
    std::array<Ref<Image>, 5> _itemImageArray;         // a row for single rewards has only the first
    Ref<Object> _objGetCover;                          // over what is taken

public:
    void Show(const std::vector<EventCommon::RewardData>& rewards, bool isTaken);
};
