// When the phone's notices are planned anew, and what the game does with one that comes while it runs.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "engine/text/DateTime.h"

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
    std::string _player;                           // whose notices they are

    void OnCreated() override;
    void onUpdatePushInfo();

public:
    void CallBack(const std::string& text);        // from the phone; shows a notice
    static void Restart();                         // the player is in the game: plans all, then follows GP and BP
    static void Reset();                           // until the next one

    void LocalPush(int id, int seconds, std::string title, std::string message);
};

}    // namespace Qm
