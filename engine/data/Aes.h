#pragma once

#include <string>
#include <string_view>

namespace engine {

// AES in CBC mode with PKCS7 padding. Key and vector are 16 bytes each; others are an error, and so is to decrypt what
// was not encrypted with them.
std::string EncryptAes(std::string_view data, std::string_view key, std::string_view vector);
std::string DecryptAes(std::string_view data, std::string_view key, std::string_view vector);

}    // namespace engine
