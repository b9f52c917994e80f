// Records as encrypted files, and back:
//
//     Aes::SaveFile(path, password, record);
//     const auto record = Aes::LoadFile<Record>(path, password);
//
// A file holds its salt, its vector and the cipher of the record. It can be used on any thread.
#pragma once

#include "engine/data/Data.h"

#include <filesystem>

namespace Qm::Aes {

using Path = std::filesystem::path;

std::string Encrypt(std::string_view planeByte, std::string_view password);
std::optional<std::string> Decrypt(std::string_view encryptByte, std::string_view password);    // nothing if it is damaged

// These are for the two below and for LocalFile. What is read must have a member in common with a fresh record.
void Write(const Path& path, std::string_view key, const engine::Data& record);
std::optional<engine::Data> Read(const Path& path, std::string_view key, const engine::Data& fresh);
void WarnOfType(std::string_view record, const Path& path, std::string_view what);

// If it can't be written that is an error, and the old file stays.
template <class T>
void SaveFile(const Path& path, std::string_view key, const T& obj) { Write(path, key, engine::Write(obj)); }

// Nothing if the file is missing or damaged, was written with another key or holds another record. Members that it lacks
// have the values of a fresh record.
template <class T>
std::optional<T> LoadFile(const Path& path, std::string_view key) {
    T obj;
    const auto data = Read(path, key, engine::Write(obj));
    if (!data) return std::nullopt;
    try {
        engine::Read(obj, *data);
        return obj;
    } catch (const std::exception& error) {
        WarnOfType(engine::NameOf<T>(), path, error.what());
        return std::nullopt;
    }
}

}    // namespace Qm::Aes
