/*
 * Does TLS for gloox with OpenSSL, without touching a socket. Bytes from the server go into one
 * memory buffer, and send() takes what OpenSSL has put into the other to the handler. Until
 * m_secure is set, decrypt() drives the handshake through step(); after that it passes on plain
 * text.
 */
#include "engine/net/ChatEncryption.h"

#include <gloox/tlshandler.h>

#include <openssl/ssl.h>

namespace engine {

struct ChatEncryption::Session {
    SSL_CTX* context = SSL_CTX_new(TLS_client_method());
    SSL* ssl = SSL_new(context);
    BIO *in = BIO_new(BIO_s_mem()), *out = BIO_new(BIO_s_mem());    // the connection's two ends; they belong to `ssl`

    Session(const std::string& domain, const std::string& certificates) {
        SSL_set_bio(ssl, in, out);
        SSL_set_connect_state(ssl);
        X509_STORE* trusted = SSL_CTX_get_cert_store(context);
        X509_STORE_load_file(trusted, certificates.c_str());
        // Together with the host name below, this makes the handshake itself fail on a certificate
        // that is untrusted or another domain's. step() therefore needs only its result.
        SSL_set_verify(ssl, SSL_VERIFY_PEER, nullptr);
        SSL_set1_host(ssl, domain.c_str());
        SSL_set_tlsext_host_name(ssl, domain.c_str());
    }
    ~Session() {
        SSL_free(ssl);
        SSL_CTX_free(context);
    }
};

ChatEncryption::ChatEncryption(gloox::TLSHandler* handler, const std::string& domain, std::string certificates)
    : TLSBase(handler, domain), _certificates(std::move(certificates)) {}

ChatEncryption::~ChatEncryption() = default;

bool ChatEncryption::init(const std::string&, const std::string&, const gloox::StringList&) {
    if (!_session) _session = std::make_unique<Session>(m_server, _certificates);
    return true;
}

void ChatEncryption::cleanup() {
    _session.reset();
    m_secure = false;
}

void ChatEncryption::send() {
    std::string bytes(BIO_ctrl_pending(_session->out), 0);
    if (bytes.empty()) return;
    BIO_read(_session->out, bytes.data(), int(bytes.size()));
    m_handler->handleEncryptedData(this, bytes);
}

bool ChatEncryption::step() {
    init({}, {}, {});
    const int result = SSL_do_handshake(_session->ssl);
    // Sent even after a failure, as OpenSSL may have left an alert for the server.
    send();
    // The server has to answer first: true with m_secure still false means that the handshake goes
    // on.
    if (result != 1 && SSL_get_error(_session->ssl, result) == SSL_ERROR_WANT_READ) return true;
    m_secure = result == 1;
    m_certInfo.status = m_secure ? gloox::CertOk : gloox::CertInvalid;
    m_certInfo.chain = m_secure;
    m_handler->handleHandshakeResult(this, m_secure, m_certInfo);
    return m_secure;
}

bool ChatEncryption::encrypt(const std::string& data) {
    if (!_session || SSL_write(_session->ssl, data.data(), int(data.size())) <= 0) return false;
    send();
    return true;
}

int ChatEncryption::decrypt(const std::string& data) {
    if (!_session) return 0;
    BIO_write(_session->in, data.data(), int(data.size()));
    // Once the handshake is done it falls through, since the same bytes may already hold
    // application data.
    if (!m_secure && (!step() || !m_secure)) return int(data.size());
    std::string room(16 << 10, 0);
    // The handler may call cleanup() in between, so `_session` is tested each time. An incomplete
    // record stays in `in` until more comes.
    for (int size; _session && (size = SSL_read(_session->ssl, room.data(), int(room.size()))) > 0;)
        m_handler->handleDecryptedData(this, room.substr(0, std::size_t(size)));
    return int(data.size());
}

}    // namespace engine
