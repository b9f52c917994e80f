#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>

// Takes every connection on its port, reads what comes first, says the same each time, and hangs up. One without words
// leaves its callers waiting.
class BareServer {
public:
    explicit BareServer(const char* words) : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        listen(_socket, 8);
        if (words) _thread = std::thread([this, text = std::string(words)] { serve(text); });
    }
    ~BareServer() {
        shutdown(_socket, SHUT_RDWR);
        if (_thread.joinable()) _thread.join();
        close(_socket);
    }

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }

private:
    void serve(const std::string& words) {
        for (int caller; (caller = accept(_socket, nullptr, nullptr)) >= 0; close(caller)) {
            constexpr timeval patience{.tv_usec = 20000};
            setsockopt(caller, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
            char request[65536];
            while (read(caller, request, sizeof request) > 0) {}    // all of it, or the words get lost with the connection
            (void)!write(caller, words.data(), words.size());
        }
    }

    int _socket, _port;
    std::thread _thread;
};
