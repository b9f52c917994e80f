#pragma once

#include <gloox/tlsbase.h>

#include <memory>
#include <string>

namespace engine {

// Encrypts a connection to the chat service, whose certificate has to be its domain's own and known to the trusted ones.
class ChatEncryption : public gloox::TLSBase {
public:
    ChatEncryption(gloox::TLSHandler* handler, const std::string& domain, std::string certificates);
    ~ChatEncryption() override;

    bool init(const std::string&, const std::string&, const gloox::StringList&) override;
    bool handshake() override { return step(); }
    bool encrypt(const std::string& data) override;
    int decrypt(const std::string& data) override;
    void cleanup() override;
    void setCACerts(const gloox::StringList&) override {}
    void setClientCert(const std::string&, const std::string&) override {}

private:
    bool step();
    void send();

    struct Session;
    const std::string _certificates;
    std::unique_ptr<Session> _session;
};

}    // namespace engine
