#pragma once

#include <string>
#include <string_view>

namespace engine {

// Rijndael in CBC mode with PKCS7 padding, with blocks of 256 bits. AES, its younger brother, has blocks of 128. Key and
// vector are 32 bytes each; others are an error, and so is to decrypt what was not encrypted with them.
std::string EncryptRijndael(std::string_view data, std::string_view key, std::string_view vector);
std::string DecryptRijndael(std::string_view data, std::string_view key, std::string_view vector);

}    // namespace engine
