#include "engine/asset/BundleCache.h"

#include <atomic>
#include <fstream>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr char UNFINISHED[] = ".part";

fs::path folder;

fs::path fileOf(const std::string& url, Hash128 version) { return folder / Hash128::Of(url + " " + version.Text()).Text(); }

}    // namespace

void BundleCache::SetFolder(fs::path path) {
    folder = std::move(path);
    fs::create_directories(folder);
    for (auto& file : fs::directory_iterator(folder))    // what a killed run had not finished
        if (file.path().extension() == UNFINISHED) fs::remove(file.path());
}

bool BundleCache::Has(const std::string& url, Hash128 version) { return !folder.empty() && fs::exists(fileOf(url, version)); }

bool BundleCache::Clear() {
    bool cleared = true;
    if (folder.empty()) return cleared;
    for (auto& file : fs::directory_iterator(folder)) {
        std::error_code error;
        fs::remove_all(file.path(), error);
        cleared &= !error;
    }
    return cleared;
}

std::optional<std::string> BundleCache::Load(const std::string& url, Hash128 version) {
    std::ifstream file(fileOf(url, version), std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

// Under its own name a file is whole.
void BundleCache::Store(const std::string& url, Hash128 version, std::string_view bytes) {
    static std::atomic<int> count = 0;
    if (folder.empty()) return;
    const fs::path file = fileOf(url, version);
    const fs::path unfinished = file.string() + "." + std::to_string(getpid()) + "-" + std::to_string(++count) + UNFINISHED;
    std::ofstream out(unfinished, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    out.close();
    if (out) fs::rename(unfinished, file);
    else fs::remove(unfinished);
}

}    // namespace engine
