/*
 * Converts between bytes and Base64 text with OpenSSL, and corrects the sizes it reports for
 * padding.
 */
#include "engine/data/Base64.h"

#include <openssl/evp.h>

#include <stdexcept>

namespace engine {

std::string ToBase64(std::string_view bytes) {
    // 4 bytes need (4 + 2) / 3 * 4 = 8 characters.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');    // a 0 is written behind it
    text.resize(std::size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                            reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size()))));
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    const int size = text.size() % 4 ? -1 : EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                                            reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    // OpenSSL counts padding as bytes of 0: "TQ==" gives 3, of which 2 are cut off. For an empty
    // text npos + 1 wraps to 0.
    const auto end = text.find_last_not_of('=') + 1;
    if (size != int(bytes.size()) || text.size() - end > 2) throw std::invalid_argument("no Base64");
    bytes.resize(bytes.size() - (text.size() - end));
    return bytes;
}

}    // namespace engine
