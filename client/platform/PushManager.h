// The notifications that the phone shows while the game is closed, and when they are planned anew. There is no service for
// them here: the manager keeps what the game asks for, and logs it.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "engine/text/DateTime.h"

#include <map>

namespace Qm {

class PushManager : public SingletonBehaviour<PushManager> {
    COMPONENT(PushManager, Component)

    struct Stamina {
        std::uint32_t value = 0;
        DateTime time;
        bool operator==(const Stamina&) const = default;
    };
    bool _enableOnUpdateWork = false;
    std::optional<Stamina> _gp, _bp;               // as they were when their notices were planned

    void OnCreated() override;
    void onUpdatePushInfo();

public:
    struct Notification {
        int seconds = 0;                           // from when it was asked for
        std::string title, message;
    };
    std::map<int, Notification> Pending;

    static void Restart();                         // the player is in the game: plans all, then follows GP and BP
    static void Reset();                           // until the next one

    void LocalPush(int id, int seconds, std::string title, std::string message);
    void LocalPushRemove(int id) { Pending.erase(id); }
    void LocalPushRemoveAll() { Pending.clear(); }
};

}    // namespace Qm
