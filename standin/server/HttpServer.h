#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>

namespace httplib { class Server; }

namespace standin {

struct HttpRequest {
    std::string method, path;    // the path without its query
    std::map<std::string, std::string> query;
    std::string type, body;
};

struct HttpReply {
    int status = 200;
    std::string body, type = "application/json; charset=utf-8";
    std::map<std::string, std::string> headers = {};
};

// Answers on this machine only, on threads of its own, from the moment it is made.
class HttpServer {
public:
    using Handler = std::function<HttpReply(const HttpRequest&)>;

    // Port 0 takes a free one. Files of the folders are served below the paths that name them, also in ranges.
    HttpServer(int port, const std::map<std::string, std::string>& folders, Handler handler);
    ~HttpServer();

    int Port() const { return _port; }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }

private:
    std::unique_ptr<httplib::Server> _server;
    int _port;
    std::thread _thread;
};

}    // namespace standin
