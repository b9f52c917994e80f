#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

// A sign-in to a chat service (XMPP), encrypted and kept up by a thread of its own. What comes is told on the main thread, in its
// order, and nothing once the connection is destroyed. One that can't be had, or is lost, is only never ready.
class ChatConnection {
public:
    struct Login {
        std::string host;                              // where the service listens
        int port = 5222;
        std::string user, domain, password;
        std::string resource;                          // tells a user's connections apart
        std::string certificates = "/etc/ssl/certs/ca-certificates.crt";    // the file of those that are trusted
    };
    struct Message {
        std::string sender;                            // in a room the member's nickname, else the address
        std::string text;
    };
    struct Listener {
        std::function<void(const Message&)> onMessage;
        std::function<void(const std::string& nickname, bool hasCome)> onMember;    // somebody came into the room, or left it
    };

    ChatConnection(Login login, Listener listener, std::unique_ptr<ChatConnection> last = {});     // begins once the last one has said goodbye
    ChatConnection(const ChatConnection&) = delete;
    ~ChatConnection();

    bool IsReady() const;                              // signed in
    void Join(const std::string& room, const std::string& nickname);    // "room@domain"; one at a time
    void SayInRoom(const std::string& text);
    void Say(const std::string& address, const std::string& text);

private:
    struct State;
    void order(std::function<void(State&)> what);

    std::shared_ptr<State> _state;
};

}    // namespace engine
