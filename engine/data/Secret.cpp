/*
 * Makes random bytes, keys and digests with OpenSSL, and hexadecimal text from bytes. Apart from
 * that text, results are raw bytes in a string and may contain zeros.
 */
#include "engine/data/Secret.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <stdexcept>

namespace engine {

std::string SecureBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
        throw std::runtime_error("no random numbers");
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    constexpr char DIGITS[] = "0123456789abcdef";
    std::string text;
    // The byte is unsigned because a negative char would index before the digits. 0xAB gives 'a'
    // and 'b'.
    for (const unsigned char byte : bytes) (text += DIGITS[byte >> 4]) += DIGITS[byte & 15];
    return text;
}

std::string NewIdentifier() { return ToHex(SecureBytes(16)); }

// The same four arguments give the same key, so salt, iterations and size must be known again to
// derive it later.
std::string DeriveKey(std::string_view password, std::string_view salt, int iterations, std::size_t size) {
    std::string key(size, '\0');
    if (PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                               int(salt.size()), iterations, int(size), reinterpret_cast<unsigned char*>(key.data())) != 1)
        throw std::runtime_error("no key could be derived");
    return key;
}

std::string Digest(std::string_view text) {
    std::string digest(SHA256_DIGEST_LENGTH, '\0');
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), reinterpret_cast<unsigned char*>(digest.data()));
    return digest;
}

}    // namespace engine
