#include "client/platform/XmppPlugin.h"

#include "client/net/BuildSettings.h"
#include "engine/data/Json.h"
#include "engine/text/Number.h"

namespace XmppPlugin {

namespace {

constexpr char RESOURCE[] = "pel";

std::unique_ptr<ChatConnection> client;
ChatConnection::Login login;                           // the last one; its password is nowhere else
std::string chatRoom;
Callback<Message> callbackTmp;

void tellMember(const std::string& nickname, bool hasCome) {
    if (!chatRoom.empty()) callbackTmp({"", ToJson(Data::Table{{"type", hasCome ? "join" : "left"}, {"username", nickname}})});
}

void signIn() {
    chatRoom.clear();
    const ChatConnection::Listener listener{.onMessage = [callback = callbackTmp](const Message& message) { callback(message); }, .onMember = tellMember};
    client = std::make_unique<ChatConnection>(login, listener, std::move(client));
}

}    // namespace

void setCallbackMethod(Callback<Message> callback) { callbackTmp = std::move(callback); }

void connect(const std::string& host, const std::string& jid, const std::string& password) {
    const auto& settings = Qm::Net::BuildSettings::Instance();
    const auto at = jid.find('@'), colon = host.rfind(':');
    const auto port = colon == host.npos ? std::nullopt : ReadNumber<int>(host.substr(colon + 1));
    login = {.host = port ? host.substr(0, colon) : host, .port = port.value_or(settings.ChatPort), .user = jid.substr(0, at), .domain = at == jid.npos ? "" : jid.substr(at + 1), .password = password, .resource = RESOURCE};
    if (!settings.ChatCertificates.empty()) login.certificates = settings.ChatCertificates;
    signIn();
}

bool isConnected() { return client && client->IsReady(); }
bool isJoined() { return !chatRoom.empty(); }

void joinRoom(const std::string& jid) {
    if (!isConnected()) return;
    chatRoom = jid;
    client->Join(jid, login.user);
}

void sendRoomMessage(const std::string& text) {
    if (isConnected() && isJoined()) client->SayInRoom(text);
}

void sendMessage(const std::string& jid, const std::string& text) {
    if (isConnected()) client->Say(jid, text);
}

void leaveRoom() {
    if (isConnected() && isJoined()) signIn();
}

void disconnect() {
    client.reset();
    chatRoom.clear();
}

}    // namespace XmppPlugin
