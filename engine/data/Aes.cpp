/*
 * Encrypts and decrypts whole texts in memory with OpenSSL. Both public functions go through run,
 * which differs only in the direction it's told.
 */
#include "engine/data/Aes.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::size_t SIZE = 16;    // of a block, a key and a vector

std::string run(bool encrypt, std::string_view data, std::string_view key, std::string_view vector) {
    if (key.size() != SIZE || vector.size() != SIZE) throw std::invalid_argument("AES takes a key of 16 bytes");
    // The context is freed on every way out, also when an error is thrown.
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    const auto bytes = [](auto& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    // Padding adds 1 to 16 bytes, so one more block is always enough.
    std::string result(data.size() + SIZE, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int size = 0, last = 0;
    // The order matters: the last call writes behind the size bytes of the one before, and when
    // decrypting it also checks the padding.
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, bytes(key), bytes(vector), encrypt) ||
        !EVP_CipherUpdate(cipher.get(), out, &size, bytes(data), int(data.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), out + size, &last))
        throw std::invalid_argument("not encrypted with this key");
    // Encrypting 20 bytes gives 16 + 16 = 32 of the 36 reserved.
    result.resize(std::size_t(size + last));
    return result;
}

}    // namespace

std::string EncryptAes(std::string_view data, std::string_view key, std::string_view vector) {
    return run(true, data, key, vector);
}

std::string DecryptAes(std::string_view data, std::string_view key, std::string_view vector) {
    return run(false, data, key, vector);
}

}    // namespace engine
