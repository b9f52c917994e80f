#include "standin/server/HttpServer.h"

#include <httplib.h>

#include <stdexcept>

namespace standin {

namespace {

constexpr char LOOPBACK[] = "127.0.0.1";
constexpr int THREADS = 16;
constexpr int WAITING = 128;    // connections; those beyond try again only after a second

}    // namespace

HttpServer::HttpServer(int port, const std::map<std::string, std::string>& folders, Handler handler)
    : _server(std::make_unique<httplib::Server>()) {
    _server->new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
    _server->set_tcp_nodelay(true);
    _server->set_keep_alive_max_count(1);    // a connection kept open would hold a thread

    for (auto& [path, folder] : folders)
        if (!_server->set_mount_point(path, folder)) throw std::runtime_error(folder + " is no folder");

    const auto answer = [handler = std::move(handler)](const httplib::Request& request, httplib::Response& response) {
        const HttpReply reply = handler({request.method, request.path, {request.params.begin(), request.params.end()},
                                         request.get_header_value("Content-Type"), request.body});
        response.status = reply.status;
        for (auto& [name, value] : reply.headers) response.set_header(name, value);
        response.set_content(reply.body, reply.type);
    };
    _server->Get(".*", answer);
    _server->Post(".*", answer);

    int socket = -1;
    _server->set_socket_options([&](int made) {    // those that it has by itself would let two servers share a port
        const int on = 1;
        setsockopt(socket = made, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    });
    _port = port ? port : _server->bind_to_any_port(LOOPBACK);
    if (_port < 0 || (port && !_server->bind_to_port(LOOPBACK, port)))
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    listen(socket, WAITING);
    _thread = std::thread([this] { _server->listen_after_bind(); });
    while (!_server->is_running()) std::this_thread::yield();    // to stop it earlier would have no effect
}

HttpServer::~HttpServer() {
    _server->stop();
    _thread.join();
}

}    // namespace standin
