/*
 * Keeps results of slow work as files named by a hash of the maker and the source, so a change in
 * either leads to a new file.
 */
#include "standin/content/Kept.h"

#include "engine/asset/Hash128.h"
#include "engine/asset/Pack.h"
#include "standin/content/SourceFile.h"

namespace fs = std::filesystem;

namespace content {

namespace {

constexpr auto UNUSED = std::chrono::days(7);

}    // namespace

Kept::Kept(fs::path folder, std::string maker) : _folder(std::move(folder)), _maker(std::move(maker)) {
    fs::create_directories(_folder);
    for (auto& file : fs::directory_iterator(_folder)) {
        std::error_code gone;    // by another packer
        // If the time can't be read it counts as the oldest possible, and the removal then fails
        // without an exception.
        if (file.last_write_time(gone) < fs::file_time_type::clock::now() - UNUSED) fs::remove(file.path(), gone);
    }
}

std::string Kept::Make(const std::string& source, const std::function<std::string()>& make) const {
    const fs::path file = _folder / engine::Hash128::Of(_maker + source).Text();
    std::error_code missing;
    // Does two things at once: it tells whether the file exists, and makes it young again so that
    // it outlives the cleaning.
    fs::last_write_time(file, fs::file_time_type::clock::now(), missing);
    if (!missing) return ReadSource(file);
    std::string made = make();
    WriteMade(file, made);
    return made;
}

Files Kept::MakeFiles(const std::string& source, const std::function<Files()>& make) const {
    // Several files are kept as one, packed, and unpacked again even when just made.
    const auto pack = engine::Pack::Read(Make(source, [&] { return engine::Pack::Write(make()); }));
    Files files;
    for (auto& path : pack->Paths()) files[path] = *pack->File(path);
    return files;
}

}    // namespace content
