// Brings what the phone's shop answers to the main thread, one answer a frame, and opens the shop at the start of the game.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm::Net { class CommandResult; }

class InAppBilling : public SingletonBehaviour<InAppBilling> {
    COMPONENT(InAppBilling, Component)

    void OnCreated() override;
    void OnUpdate() override;

public:
    // What the server says of a purchase that it was told of.
    enum Error {
        SUCCESS = 0, ERR_REQUIRE_AGE = -1, ERR_INVALID_RECEIPT = -2, ERR_BAD_REQUEST = -3, ERR_ALREADY_FINISHED = -4, ERR_SERVER = -5,
        ERR_USER_CANNOT_BUY = -6, ERR_MAINTENANCE = -7, ERR_NOT_ENOUGH_POINT = -8, ERR_BAD_USER = -9, ERR_NO_PRODUCTS = -10, ERR_UNKNOWN = -100
    };

    static Error VerdictIn(const Qm::Net::CommandResult& reply);   // one that doesn't say is no success

    static void Restart();                             // opens the shop anew if it takes no payments
    static void RunOnMainThread(std::function<void()> func);       // from any thread
};
