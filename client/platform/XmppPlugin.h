// The game's one sign-in to the chat service: stamps of a match and the lobbies take turns with it.
//
//     XmppPlugin::setCallbackMethod({this, &Lobby::OnMessage});
//     XmppPlugin::connect(host, "12@chat.example", password);
//     co_await Until([] { return XmppPlugin::isConnected(); });    // or somebody's patience is over
//     XmppPlugin::joinRoom("lobby5@conference.chat.example");
#pragma once

#include "client/Client.h"
#include "engine/net/ChatConnection.h"

namespace XmppPlugin {

// A text that a member of the room has sent, or one of the plug-in's own, which has no sender:
// {"type":"join","username":"12"}, or "left".
using Message = engine::ChatConnection::Message;

void setCallbackMethod(Callback<Message> callback);    // before the connection is made
void connect(const std::string& host, const std::string& jid, const std::string& password);
bool isConnected();
void joinRoom(const std::string& jid);                 // under the name by which one signed in
bool isJoined();                                       // the room was asked for; the service may still refuse
void sendRoomMessage(const std::string& text);         // dropped by who is in no room
void sendMessage(const std::string& jid, const std::string& text);
void leaveRoom();                                      // and is signed in anew
void disconnect();

}    // namespace XmppPlugin
