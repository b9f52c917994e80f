/*
 * Keeps downloaded bytes as files in one folder, each named by a hash of address and version, so
 * that no index is needed. The functions share the folder given to SetFolder, and Has and Load
 * look for the same name that Store wrote. The time of a file's last change stands for its last
 * use: Load renews it, and SetFolder deletes by it.
 */
#include "engine/asset/BundleCache.h"

#include "engine/object/Log.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <fstream>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr char UNFINISHED[] = ".part";
constexpr std::chrono::days KEPT(180);

fs::path folder;

// What is known by its contents stays the same when its server moves; counted versions are those of one server.
fs::path fileOf(const std::string& url, Hash128 version) {
    const auto host = url.find("://");
    // Hash128::Number fills just the last four bytes, so anything in the first twelve means a hash
    // of contents. Then only the path goes into the key, such as /qm/texts without its host; for
    // Number(7) the whole url does.
    const bool isOfContents = std::any_of(version.bytes.begin(), version.bytes.begin() + 12, [](auto byte) { return byte != 0; });
    const auto path = isOfContents && host != url.npos ? url.find('/', host + 3) : 0;
    return folder / Hash128::Of(url.substr(std::min(path, url.size())) + " " + version.Text()).Text();
}

}    // namespace

void BundleCache::SetFolder(fs::path path) {
    folder = std::move(path);
    try {
        fs::create_directories(folder);
        const auto oldest = fs::file_time_type::clock::now() - KEPT;
        for (auto& file : fs::directory_iterator(folder))    // what a killed run had not finished, and what has newer versions or is gone
            if (file.path().extension() == UNFINISHED || file.last_write_time() < oldest) fs::remove(file.path());
    } catch (const fs::filesystem_error& error) { LogAs(Severity::WARNING, error.what()); }
}

bool BundleCache::Has(const std::string& url, Hash128 version) {
    std::error_code none;
    return !folder.empty() && fs::exists(fileOf(url, version), none);
}

bool BundleCache::Clear() {
    std::error_code error;
    // A folder that doesn't exist counts as cleared, one that can't be looked at doesn't.
    if (folder.empty() || !fs::exists(folder, error)) return !error;
    fs::directory_iterator files(folder, error);
    bool cleared = !error;
    for (auto& file : files) {
        fs::remove_all(file.path(), error);
        cleared &= !error;
    }
    return cleared;
}

std::optional<std::string> BundleCache::Load(const std::string& url, Hash128 version) {
    const fs::path path = fileOf(url, version);
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    std::string bytes(std::size_t(file.tellg()), 0);
    if (!file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()))) return {};
    std::error_code none;
    fs::last_write_time(path, fs::file_time_type::clock::now(), none);    // it's in use
    return bytes;
}

// Under its own name a file is whole.
void BundleCache::Store(const std::string& url, Hash128 version, std::string_view bytes) {
    static std::atomic<int> count = 0;
    if (folder.empty()) return;
    const fs::path file = fileOf(url, version);
    // Process and count keep threads and runs that store the same bundle from writing into one
    // file. The rename puts the finished file in place in one step, so that Load finds all of it
    // or nothing.
    const fs::path unfinished = file.string() + "." + std::to_string(getpid()) + "-" + std::to_string(++count) + UNFINISHED;
    std::ofstream out(unfinished, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    out.close();
    if (out) fs::rename(unfinished, file);
    else fs::remove(unfinished);
}

}    // namespace engine
