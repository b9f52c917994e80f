#include "client/storage/Aes.h"

#include "engine/data/Json.h"
#include "engine/data/Rijndael.h"
#include "engine/data/Secret.h"
#include "engine/device/Files.h"

namespace Qm::Aes {

using namespace engine;

namespace {

constexpr std::size_t PASSWORD_SIZE = 32, BLOCK_SIZE = 32, DIGEST_SIZE = 32;

std::string keyOf(std::string_view password, std::string_view salt) {
    return DeriveKey(password, salt, 1000, PASSWORD_SIZE);
}

}    // namespace

std::string Encrypt(std::string_view planeByte, std::string_view password) {
    const std::string salt = SecureBytes(PASSWORD_SIZE), vector = SecureBytes(BLOCK_SIZE);
    return salt + vector + EncryptRijndael(planeByte, keyOf(password, salt), vector);
}

std::optional<std::string> Decrypt(std::string_view encryptByte, std::string_view password) try {
    if (encryptByte.size() < PASSWORD_SIZE + BLOCK_SIZE) return std::nullopt;
    const std::string key = keyOf(password, encryptByte.substr(0, PASSWORD_SIZE));
    return DecryptRijndael(encryptByte.substr(PASSWORD_SIZE + BLOCK_SIZE), key, encryptByte.substr(PASSWORD_SIZE, BLOCK_SIZE));
} catch (const std::invalid_argument&) {
    return std::nullopt;
}

// The cipher does not notice every changed byte, so the record is led by its digest.
void Write(const Path& path, std::string_view key, const Data& record) {
    const std::string text = ToJson(record);
    Files::Write(path, Encrypt(Digest(text) + text, key));
}

std::optional<Data> Read(const Path& path, std::string_view key, const Data& fresh) {
    const auto file = Files::Read(path);
    const auto plain = file ? Decrypt(*file, key) : std::nullopt;
    if (!plain || plain->size() < DIGEST_SIZE) return std::nullopt;
    const std::string_view text = std::string_view(*plain).substr(DIGEST_SIZE);
    if (Digest(text) != plain->substr(0, DIGEST_SIZE)) return std::nullopt;

    Data data = ParseJson(text);
    const auto& known = fresh.As<Data::Table>();
    const bool isKnown = std::ranges::any_of(data.As<Data::Table>(), [&](auto& member) { return known.Find(member.name); });
    return isKnown ? std::optional(std::move(data)) : std::nullopt;
}

void WarnOfType(std::string_view record, const Path& path, std::string_view what) {
    Log(std::string(record) + "の読み込みに失敗。※項目の型を変えた ? @ " + path.string() + "\n" + std::string(what));
}

}    // namespace Qm::Aes
