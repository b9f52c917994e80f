// A stamp by itself, for any screen: the shared layout `MatchStamp`. Large ones can have a sign.
#pragma once

#include "client/Client.h"

class MatchStampObj : public Component {
    COMPONENT(MatchStampObj, Component)

    Ref<Object> bigIcon;

    std::uint32_t _stampId = 0;
    Callback<std::uint32_t> _callbackOnClickStamp;

    void OnClickStamp();

public:
    void Set(std::uint32_t stampId, Callback<std::uint32_t> callbackOnClickStamp);     // who is told its id when it's tapped
};
