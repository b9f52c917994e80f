/*
 * Reads sources whole, as bytes, and puts results in place at one stroke, so that a reader sees
 * the old file or the new one.
 */
#include "standin/content/SourceFile.h"

#include <atomic>
#include <fstream>
#include <map>
#include <unistd.h>

namespace fs = std::filesystem;

namespace content {

std::string ReadSource(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    std::string bytes(file ? std::size_t(file.tellg()) : 0, 0);
    file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()));
    if (!file) throw SourceError(path, "can't be read");
    return bytes;
}

std::string ReadAll(const fs::path& folder) {
    // The map sorts the files by name, so the order in which the folder lists them makes no
    // difference.
    std::map<fs::path, std::string> files;
    for (auto& entry : fs::directory_iterator(folder))
        if (entry.is_regular_file()) files[entry.path().filename()] = ReadSource(entry.path());
    std::string all;
    for (auto& [name, text] : files) all += name.string() + "\n" + text + "\n";
    return all;
}

void WriteMade(const fs::path& file, const std::string& bytes) {
    static std::atomic<int> count = 0;
    if (fs::exists(file) && fs::file_size(file) == bytes.size() && ReadSource(file) == bytes) return;
    fs::create_directories(file.parent_path());
    // The process and the count keep writers of the same file apart. The draft stands beside its
    // goal because a rename can't cross file systems.
    const fs::path draft = file.string() + "." + std::to_string(getpid()) + "-" + std::to_string(++count);
    if (!(std::ofstream(draft, std::ios::binary) << bytes).flush()) throw SourceError(draft, "can't be written");
    fs::rename(draft, file);
}

}    // namespace content
