// Files of the player on this device. They are read and written whole.
#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>

namespace engine::Files {

inline std::filesystem::path DataFolder;    // of what must not be lost. Without one nothing is kept, as in most tests.
inline std::filesystem::path CacheFolder = std::filesystem::temp_directory_path() / "vmard";    // of what can be had again

std::optional<std::string> Read(const std::filesystem::path& file);    // nothing if there is no such file

// Afterwards the file is safe on the disk. If it can't be written that is an error, and whatever happens the file is
// either the old one or the new one.
void Write(const std::filesystem::path& file, std::string_view bytes);

// For files that only grow: what is added is safe on the disk, too. After an error a part of it may be there.
void Append(const std::filesystem::path& file, std::string_view bytes);
void Move(const std::filesystem::path& from, const std::filesystem::path& to);    // within a folder

// Keeps other programs that ask for it out of a folder, until it's let go or this program has ended in whatever way. None if
// somebody else has it.
std::shared_ptr<const void> Hold(const std::filesystem::path& folder);

}    // namespace engine::Files
