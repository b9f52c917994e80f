// Tells the members of a lobby at once who looks for another card. It's an addition: without it the lobby works as well.
//
//     _chat->Exchanged.Add({this, &Lobby::onExchange});
//     _chat->Open("tblb" + code);
//     _chat->SendExchange(true);
#pragma once

#include "client/platform/XmppPlugin.h"

#include <optional>

class LobbyChat : public Component {
    COMPONENT(LobbyChat, Component)

    bool _isOpen = false, _isIn = false;
    Running _opening;
    std::optional<bool> _exchange;                 // the last that there was to say

    Routine open(std::string room);
    void send(const char* type, std::optional<bool> exchange = {});
    void onMessage(XmppPlugin::Message message);
    void OnDestroyed() override { Close(); }

public:
    struct Exchange { std::uint64_t userId = 0; bool isOn = false; };
    Event<Exchange> Exchanged;

    void Open(const std::string& room);
    void Close();                                  // also while it still opens
    void SendExchange(bool isOn);
    void SendHeartbeat();

    // The service says whose message it is. Who has left is only believed if the service says so itself.
    static std::optional<Exchange> Read(const XmppPlugin::Message& message);
};
