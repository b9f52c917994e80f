// What secrets are made of and kept with. The ciphers are in Aes.h and Rijndael.h.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string SecureBytes(std::size_t count);    // nobody can guess them

std::string ToHex(std::string_view bytes);     // two digits for each, in lower case
std::string NewIdentifier();                   // 16 secure bytes as such digits

// A key of that many bytes, by PBKDF2 with HMAC-SHA1.
std::string DeriveKey(std::string_view password, std::string_view salt, int iterations, std::size_t size);

// 32 bytes that differ if the text differs, by SHA-256.
std::string Digest(std::string_view text);

}    // namespace engine
