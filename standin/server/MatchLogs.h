// The reports of matches, for developers who compute them again: each with what the match AI was told before it, and a number. The last
// hundred stay, in files of their own, as players would be written with them each time.
#pragma once

#include "standin/server/Value.h"

#include <deque>
#include <filesystem>

namespace standin {

class MatchLogs {
public:
    explicit MatchLogs(std::filesystem::path folder);      // without one they are forgotten with the server

    struct Entry {
        std::int64_t LogId = 0, UserId = 0, MatchCategoryId = 0;       // the last one is the match's type
        std::string StartMatchConf, BattleResult;                      // JSON
        RECORD(LogId, UserId, MatchCategoryId, StartMatchConf, BattleResult)
    };
    void Keep(Entry entry);                                // which gets its number
    std::vector<Entry> Last(std::int64_t user, std::int64_t category, std::size_t most) const;     // the newest one first
    const Entry* Find(std::int64_t id) const;

private:
    std::filesystem::path fileOf(std::int64_t id) const { return _folder / (std::to_string(id) + ".json"); }

    std::filesystem::path _folder;
    std::deque<Entry> _entries;                            // by their numbers
};

}    // namespace standin
