// The notifications that the phone shows while the game is closed. There is no service for them here: it keeps what the
// game asks for.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

#include <map>

namespace Qm {

class PushManager : public SingletonBehaviour<PushManager> {
    COMPONENT(PushManager, Component)

    void OnCreated() override { SetupUniqueComponent(); }

public:
    struct Notification {
        int seconds = 0;                           // from when it was asked for
        std::string title, message;
    };
    std::map<int, Notification> Pending;

    void LocalPush(int id, int seconds, std::string title, std::string message) { Pending[id] = {seconds, title, message}; }
    void LocalPushRemove(int id) { Pending.erase(id); }
    void LocalPushRemoveAll() { Pending.clear(); }
};

}    // namespace Qm
