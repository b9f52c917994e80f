/*
 * Holds the reports in memory in the order of their numbers, and mirrors each in a JSON file that
 * is read again at the next start. Keep() appends at the back and drops from the front; the
 * searches only read.
 */
#include "standin/server/MatchLogs.h"

#include "engine/data/Json.h"
#include "engine/device/Files.h"

#include <algorithm>
#include <iostream>

namespace standin {

namespace fs = std::filesystem;

constexpr std::size_t KEPT = 100;

MatchLogs::MatchLogs(fs::path folder) : _folder(std::move(folder)) {
    std::error_code none;
    if (_folder.empty()) return;
    // A folder that can't be opened counts as an empty one.
    for (const auto& file : fs::directory_iterator(_folder, none)) {
        if (file.path().extension() != ".json") continue;
        try {
            engine::Read(_entries.emplace_back(), engine::ParseJson(engine::Files::Read(file.path()).value()));
        } catch (const std::exception& error) {
            std::cerr << file.path() << ": " << error.what() << std::endl;
            _entries.pop_back();
        }
    }
    // Folders are listed in no certain order, but Keep() takes the last entry for the highest
    // number and the first for the oldest.
    std::ranges::sort(_entries, {}, &Entry::LogId);
}

void MatchLogs::Keep(Entry entry) {
    // With 5 to 104 kept, the new one is 105, and 5 goes.
    entry.LogId = _entries.empty() ? 1 : _entries.back().LogId + 1;
    if (!_folder.empty()) engine::Files::Write(fileOf(entry.LogId), engine::ToJson(engine::Write(entry)));
    _entries.push_back(std::move(entry));
    if (_entries.size() <= KEPT) return;
    std::error_code none;
    if (!_folder.empty()) fs::remove(fileOf(_entries.front().LogId), none);
    _entries.pop_front();
}

std::vector<MatchLogs::Entry> MatchLogs::Last(std::int64_t user, std::int64_t category, std::size_t most) const {
    std::vector<Entry> found;
    for (auto entry = _entries.rbegin(); entry != _entries.rend() && found.size() < most; ++entry)
        if (entry->UserId == user && entry->MatchCategoryId == category) found.push_back(*entry);
    return found;
}

// Null if there is none. The pointer holds until Keep() drops that entry.
const MatchLogs::Entry* MatchLogs::Find(std::int64_t id) const {
    const auto found = std::ranges::find(_entries, id, &Entry::LogId);
    return found == _entries.end() ? nullptr : &*found;
}

}    // namespace standin
