/*
 * Checks the cipher, key derivation and Base64 against published results, and the cipher also
 * against mcrypt on random input. Both sides of that comparison must pad alike, so the helper for
 * mcrypt adds the padding itself. What was encrypted or encoded is also read back, and malformed
 * input has to throw.
 */
#include "engine/data/Base64.h"
#include "engine/data/Random.h"
#include "engine/data/Rijndael.h"
#include "engine/data/Secret.h"

#include <mcrypt.h>

namespace engine {

namespace {

// Turns each two hex digits into one byte, "4b" into 0x4b, so the number of digits has to be even.
std::string bytes(std::string_view hex) {
    std::string all;
    for (; !hex.empty(); hex.remove_prefix(2)) all += char(std::stoi(std::string(hex.substr(0, 2)), nullptr, 16));
    return all;
}

// The same by a library of old. It leaves the padding to its callers.
std::string encryptByLibrary(std::string text, std::string key, std::string vector) {
    // Adds 1 to 32 bytes, each holding their number: a text of 31 gets one byte, and one of 32
    // gets a whole block more, so there is always padding to take off.
    const auto padding = 32 - text.size() % 32;
    text.append(padding, char(padding));
    MCRYPT module = mcrypt_module_open(const_cast<char*>("rijndael-256"), nullptr, const_cast<char*>("cbc"), nullptr);
    // The text returned here matches no encrypted one, so a missing cipher fails the comparison.
    if (module == MCRYPT_FAILED) return "no such cipher";
    mcrypt_generic_init(module, key.data(), int(key.size()), vector.data());
    // Encrypts in place, which is why text, key and vector are taken as copies.
    mcrypt_generic(module, text.data(), int(text.size()));
    mcrypt_generic_end(module);
    return text;
}

}    // namespace

TEST(Rijndael, EncryptsAsPublished) {
    const std::string key = bytes("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe");
    const std::string text = bytes("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
    // The text fills one block, so a block of padding follows it, which the published result does
    // not have.
    EXPECT_EQ(EncryptRijndael(text, key, std::string(32, '\0')).substr(0, 32),
              bytes("a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"));
}

TEST(Rijndael, AgreesWithAnOlderLibrary) {
    // The sizes lie on both sides of the 32 byte block, where the padding changes from one byte to
    // a full block.
    for (const std::size_t size : {0, 1, 31, 32, 33, 1000}) {
        const std::string text = SecureBytes(size), key = SecureBytes(32), vector = SecureBytes(32);
        const std::string encrypted = EncryptRijndael(text, key, vector);
        EXPECT_EQ(encrypted, encryptByLibrary(text, key, vector)) << size;
        EXPECT_EQ(DecryptRijndael(encrypted, key, vector), text) << size;
    }
}

TEST(Rijndael, RefusesWhatItDidNotEncrypt) {
    const std::string key(32, 'k'), vector(32, 'v'), encrypted = EncryptRijndael("text", key, vector);
    EXPECT_ANY_THROW(DecryptRijndael(encrypted, std::string(32, 'x'), vector));
    // Dropping a byte leaves no whole number of blocks. Nothing at all is refused too, since even
    // an empty text encrypts to one block.
    EXPECT_ANY_THROW(DecryptRijndael(encrypted.substr(1), key, vector));
    EXPECT_ANY_THROW(DecryptRijndael("", key, vector));
    EXPECT_ANY_THROW(EncryptRijndael("text", "short", vector));
}

TEST(Secret, KeysAreDerivedAsPublished) {    // RFC 6070
    EXPECT_EQ(DeriveKey("password", "salt", 4096, 20), bytes("4b26e5f19ecd8cad1b1bff6b7839d8b12183b633"));
    // 25 bytes are more than one SHA-1 result of 20, so a second one is made and cut short.
    EXPECT_EQ(DeriveKey("passwordPASSWORDpassword", "saltSALTsaltSALTsaltSALTsaltSALTsalt", 4096, 25),
              bytes("3d2eec4fe41c849b80c8d83662c0e44a8b291a964cf2f07038"));
    EXPECT_NE(NewIdentifier(), NewIdentifier());
}

TEST(Base64, ReadsWhatItWrites) {    // RFC 4648
    const std::pair<const char*, const char*> CASES[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}};
    for (auto& [plain, text] : CASES) {
        EXPECT_EQ(ToBase64(plain), text);
        EXPECT_EQ(FromBase64(text), plain);
    }
    // Padding may not be missing or stand alone, and a star is not in the alphabet.
    for (const char* text : {"Zg", "Zg=", "Z*==", "====", "Zm9vY"}) EXPECT_ANY_THROW(FromBase64(text)) << text;
}

}    // namespace engine
