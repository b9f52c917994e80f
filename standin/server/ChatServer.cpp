/*
 * Runs Prosody as a child process for the game. The constructor writes the settings, an
 * authentication module and, where needed, a certificate into one folder and starts the process;
 * the destructor ends it. Starting doesn't wait for the port, so Wait has to come before anybody
 * is to connect. The secret goes into the settings as well as into PasswordOf, so that both
 * processes work out a player's password and no list of accounts is kept.
 */
#include "standin/server/ChatServer.h"

#include "engine/data/Secret.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "standin/server/Program.h"

#include <chrono>
#include <csignal>
#include <random>
#include <stdexcept>
#include <thread>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace standin {

namespace {

// Format fills in the folder, the port, the secret and the domain as {0} to {3}. Braces that Lua
// is to see are doubled here.
constexpr char SETTINGS[] = R"(run_as_root = true
data_path = "{0}"
plugin_paths = {{ "{0}" }}
log = {{ warn = "{0}/chat.log" }}
interfaces = {{ "127.0.0.1" }}
c2s_ports = {{ {1} }}
c2s_require_encryption = true
s2s_ports = {{ }}
modules_enabled = {{ "saslauth", "tls", "disco", "ping" }}
modules_disabled = {{ "s2s", "offline" }}
authentication = "players"
player_secret = "{2}"
ssl = {{ certificate = "{0}/chat.crt", key = "{0}/chat.key" }}
VirtualHost "{3}"
Component "conference.{3}" "muc"
)";

// The password has to be made just as PasswordOf makes it, or nobody can sign in. This text is
// written without Format, so its braces stand single.
constexpr char PLAYERS[] = R"(local sha256, new_sasl = require "util.hashes".sha256, require "util.sasl".new
local secret, host = module:get_option_string("player_secret"), module.host
local function password(user) return sha256(secret .. user .. secret, true) end
module:provides("auth", {
    get_password = function(user) return password(user) end,
    test_password = function(user, given) return given == password(user) end,
    user_exists = function() return true end,
    get_sasl_handler = function() return new_sasl(host, { plain = function(_, user) return password(user), true end }) end,
})
)";

int socketAt(int port, sockaddr_in& address) {
    address = {.sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    return socket(AF_INET, SOCK_STREAM, 0);
}

// None of those that the system hands out: somebody would have it by the time that the server begins.
int freePort() {
    // These are the ports 20000 to 31999, below 32768, where Linux begins by default to hand them
    // out.
    constexpr unsigned FIRST = 20'000, COUNT = 12'000;
    std::random_device chance;
    for (int tries = 0; tries < 100; ++tries) {
        const int port = int(FIRST + chance() % COUNT);
        sockaddr_in address;
        const int probe = socketAt(port, address);
        const bool isFree = bind(probe, reinterpret_cast<sockaddr*>(&address), sizeof(address)) == 0;
        close(probe);
        if (isFree) return port;
    }
    throw std::runtime_error("no port is free");
}

bool listens(int port) {
    sockaddr_in address;
    const int probe = socketAt(port, address);
    const bool isOpen = connect(probe, reinterpret_cast<sockaddr*>(&address), sizeof(address)) == 0;
    close(probe);
    return isOpen;
}

}    // namespace

ChatServer::ChatServer(std::filesystem::path folder, const std::string& domain, int port)
    : _folder(std::move(folder)), _secret(engine::NewIdentifier()), _port(port ? port : freePort()) {
    std::filesystem::create_directories(_folder);
    const std::string key = _folder / "chat.key";
    // The test for existence comes first, since is_empty throws for a missing file. Waiting for
    // openssl lets Prosody find the key and the certificate when it starts.
    if (!std::filesystem::exists(Certificate()) || std::filesystem::is_empty(Certificate()))       // as a full disk leaves it
        waitpid(StartProgram({"openssl", "req", "-x509", "-newkey", "rsa:2048", "-nodes", "-days", "3650", "-subj", "/CN=" + domain, "-addext",
                              "subjectAltName=DNS:" + domain + ",DNS:conference." + domain, "-keyout", key, "-out", Certificate()}), nullptr, 0);
    engine::Files::Write(_folder / "mod_auth_players.lua", PLAYERS);
    const auto settings = _folder / "prosody.cfg.lua";
    engine::Files::Write(settings, engine::Format(SETTINGS, _folder.string(), _port, _secret, domain));
    // The settings contain the secret, so only the owner may read them.
    std::filesystem::permissions(settings, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    _process = StartProgram({"setpriv", "--pdeathsig", "TERM", "prosody", "-F", "--config", settings});      // which ends with this program, also if that is killed
}

void ChatServer::Wait() const {
    constexpr int PATIENCE = 200;
    for (int wait = 0; !listens(_port); ++wait) {
        // 200 pauses of 50 ms make ten seconds. With WNOHANG, waitpid gives 0 as long as the child
        // runs, so anything else means that waiting longer is of no use.
        if (wait == PATIENCE || waitpid(_process, nullptr, WNOHANG) != 0) throw std::runtime_error("the chat server doesn't start: see " + (_folder / "chat.log").string());
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

ChatServer::~ChatServer() {
    kill(_process, SIGTERM);
    // Waiting after the signal leaves no zombie, and the port isn't held any more when the
    // destructor returns.
    waitpid(_process, nullptr, 0);
}

std::string ChatServer::PasswordOf(const std::string& user) const { return engine::ToHex(engine::Digest(_secret + user + _secret)); }

}    // namespace standin
