/*
 * Makes 128-bit marks from contents or from counted versions, and turns them into hexadecimal text
 * and back.
 */
#include "engine/asset/Hash128.h"

#include <charconv>
#include <openssl/evp.h>

namespace engine {

Hash128 Hash128::Of(std::string_view content) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    if (!EVP_Digest(content.data(), content.size(), digest.data(), nullptr, EVP_sha256(), nullptr))
        throw std::runtime_error("no hash");
    Hash128 hash;
    // SHA-256 gives 32 bytes, of which the first 16 are kept.
    std::copy_n(digest.begin(), hash.bytes.size(), hash.bytes.begin());
    return hash;
}

Hash128 Hash128::Number(std::uint32_t version) {
    Hash128 hash;
    // The highest byte comes first: 258 makes bytes 14 and 15 into 1 and 2. Version 0 is all zero,
    // the same as "not known".
    for (int i = 0; i < 4; ++i) hash.bytes[std::size_t(15 - i)] = std::uint8_t(version >> (8 * i));
    return hash;
}

std::string Hash128::Text() const {
    std::string text;
    for (auto byte : bytes)
        for (int half : {byte >> 4, byte & 15}) text += "0123456789abcdef"[half];
    return text;
}

void ReadHash(Hash128& hash, const std::string& text) {
    if (text.size() != 2 * hash.bytes.size()) throw std::invalid_argument("\"" + text + "\" is no hash");
    for (std::size_t i = 0; i < hash.bytes.size(); ++i) {
        const char* digits = text.data() + 2 * i;
        // "7g" would be read as 7, but the reading stops after one digit, which the pointer shows.
        if (std::from_chars(digits, digits + 2, hash.bytes[i], 16).ptr != digits + 2) throw std::invalid_argument("\"" + text + "\" is no hash");
    }
}

}    // namespace engine
