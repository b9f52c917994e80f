#pragma once

#include <filesystem>
#include <string>

#include <sys/types.h>

namespace standin {

// The chat service beside the game's server: Prosody, with the players as its users and rooms on "conference." of its domain.
class ChatServer {
public:
    // Keeps its files in the folder, with a certificate of its own. Port 0 takes a free one.
    ChatServer(std::filesystem::path folder, const std::string& domain, int port = 0);
    ChatServer(const ChatServer&) = delete;
    ~ChatServer();

    void Wait() const;                                 // until it listens, half a second later
    int Port() const { return _port; }
    std::string Certificate() const { return _folder / "chat.crt"; }
    std::string PasswordOf(const std::string& user) const;

private:
    std::filesystem::path _folder;
    std::string _secret;                               // from which it and the game's server make the players' passwords
    int _port;
    pid_t _process = 0;
};

}    // namespace standin
