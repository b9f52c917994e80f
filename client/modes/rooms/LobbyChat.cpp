/*
 * Carries card exchange notices between lobby members over an XMPP room. Open starts a coroutine
 * that connects, waits and joins; messages go out and are taken in only once _isIn is set.
 * Incoming text passes through Read, and what it accepts is raised as Exchanged. Each failure on
 * the way just ends the opening, so the lobby goes on without chat.
 */
#include "client/modes/rooms/LobbyChat.h"

#include "client/net/BuildSettings.h"
#include "client/net/ServerUrl.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/text/Number.h"

STORED(LobbyChat)

using namespace Qm;

constexpr double CHAT_SETUP_TIMEOUT_SEC = 30, CHAT_SETUP_AFTER_SEC = 10;

static std::string ownId() { return std::to_string(WorkData::Work::User().UserId()); }

void LobbyChat::Open(const std::string& room) {
    _isOpen = true;
    _opening = Start(open(room));
}

Routine LobbyChat::open(std::string room) {
    const std::string domain = Net::BuildSettings::Instance().ChatDomain, password(WorkData::Work::User().XmppPassword());
    if (!Net::ServerUrl::Socket || password.empty()) co_return;                // the server has no chat
    // Set before connecting, so that the callback is in place when messages can arrive.
    XmppPlugin::setCallbackMethod({this, &LobbyChat::onMessage});
    XmppPlugin::connect(*Net::ServerUrl::Socket, ownId() + "@" + domain, password);
    // The wait ends on success or after 30 seconds, so the state is asked again afterwards to tell
    // which it was.
    const auto patience = [end = World::Time() + CHAT_SETUP_TIMEOUT_SEC] { return World::Time() > end; };
    co_await Until([=] { return XmppPlugin::isConnected() || patience(); });
    if (!XmppPlugin::isConnected()) co_return Log("[LOBBY CHAT] no connection");
    co_await Seconds(CHAT_SETUP_AFTER_SEC);
    XmppPlugin::joinRoom(room + "@conference." + domain);
    const auto again = [end = World::Time() + CHAT_SETUP_TIMEOUT_SEC] { return World::Time() > end; };
    co_await Until([=] { return XmppPlugin::isJoined() || again(); });
    _isIn = XmppPlugin::isJoined();
    if (!_isIn) co_return Log("[LOBBY CHAT] no room");
    // SendExchange keeps its state even while it can't send. Only an open drawer has to be made up
    // for, as Read also takes a missing state for closed.
    if (_exchange.value_or(false)) send("chat", true);     // the drawer was opened meanwhile
}

void LobbyChat::Close() {
    // The exchange lets a repeated call, such as the one from OnDestroyed, do nothing.
    if (!std::exchange(_isOpen, false)) return;
    // Stopped first, or the coroutine could still try to join after the disconnect.
    if (_opening) _opening.Stop();
    _isIn = false;
    XmppPlugin::leaveRoom();
    XmppPlugin::disconnect();
}

void LobbyChat::send(const char* type, std::optional<bool> exchange) {
    if (!_isIn) return;
    std::string text = R"({"type":")" + std::string(type) + '"';
    // For user 42 who opens the drawer the whole text is
    // {"type":"chat","username":"42","state":"1"}. A heartbeat carries the type alone.
    if (exchange) text += R"(,"username":")" + ownId() + R"(","state":")" + (*exchange ? "1" : "0") + '"';
    XmppPlugin::sendRoomMessage(text + "}");
}

void LobbyChat::SendExchange(bool isOn) {
    _exchange = isOn;
    send("chat", isOn);
}

void LobbyChat::SendHeartbeat() { send("heartbeat"); }

std::optional<LobbyChat::Exchange> LobbyChat::Read(const XmppPlugin::Message& message) {
    Data json;
    try { json = ParseJson(message.text); } catch (const std::exception&) { return std::nullopt; }
    const auto* const table = std::get_if<Data::Table>(&json.value);
    const auto textOf = [&](const char* name) {
        const Data* const member = table ? table->Find(name) : nullptr;
        const auto* const text = member ? std::get_if<std::string>(&member->value) : nullptr;
        // Anything but a string counts as empty, so a state sent as the number 1 is read as off.
        return text ? *text : std::string();
    };
    const bool isLeft = textOf("type") == "left" && message.sender.empty(), isChat = textOf("type") == "chat" && !message.sender.empty();
    if (!isLeft && !isChat) return std::nullopt;
    // In a chat message the sender counts, not the username in the text.
    const auto userId = ReadNumber<std::uint64_t>(isLeft ? textOf("username") : message.sender);
    // Unreadable ids, 0 and the player's own messages are dropped.
    if (!userId || !*userId || *userId == WorkData::Work::User().UserId()) return std::nullopt;
    return Exchange{*userId, isChat && ReadNumber<int>(textOf("state")) == 1};
}

void LobbyChat::onMessage(XmppPlugin::Message message) {
    if (!_isIn) return;
    if (const auto exchange = Read(message)) Exchanged(*exchange);
}
