#include "standin/server/Tables.h"

#include "standin/content/TableFiles.h"
#include "standin/server/Command.h"

#include <chrono>
#include <map>
#include <mutex>

namespace fs = std::filesystem;
using content::Rows;

namespace standin {

namespace {

constexpr char FOLDER[] = "content/master";

struct Known {
    Rows rows;                                                        // stands before the first one
    std::map<std::string, std::map<std::int64_t, Rows>> byNumber;     // of the columns that rows were looked for in
};

std::mutex mutex;

// Joining a table's files takes longer than all else that a command does, and only looking at them as long as most commands.
Known& find(const std::string& name) {
    using Clock = std::chrono::steady_clock;
    static std::map<std::string, Known> known;
    static std::map<fs::path, fs::file_time_type> files;
    static Clock::time_point next;
    if (const auto now = Clock::now(); now >= next) {
        next = now + std::chrono::seconds(1);
        std::map<fs::path, fs::file_time_type> found;
        for (auto& entry : fs::directory_iterator(FOLDER)) found[entry.path()] = entry.last_write_time();
        if (found != std::exchange(files, found)) known.clear();
    }
    const auto at = known.find(name);
    return at != known.end() ? at->second : known.emplace(name, Known{Rows(content::ReadTable(fs::path(FOLDER) / (name + ".tsv")))}).first->second;
}

}    // namespace

Rows Table(const std::string& name) {
    const std::lock_guard lock(mutex);
    return find(name).rows;
}

Rows FindRow(const std::string& table, std::string_view column, std::int64_t number) {
    const std::lock_guard lock(mutex);
    Known& known = find(table);
    auto& rows = known.byNumber[std::string(column)];
    if (rows.empty())
        for (Rows row = known.rows; row.Next();) rows.emplace(std::int64_t(row.Number(column)), row);
    const auto found = rows.find(number);
    if (found == rows.end()) throw Refusal();
    return found->second;
}

std::int64_t CampaignOf(const std::string& table, std::string_view groupColumn, std::int64_t group, const std::vector<std::uint64_t>& running) {
    std::int64_t highest = 0;
    for (auto row = Table(table); row.Next();) {
        const auto campaign = std::int64_t(row.Number("campaign_id"));
        if (std::int64_t(row.Number(groupColumn)) == group && std::ranges::find(running, std::uint64_t(campaign)) != running.end()) highest = std::max(highest, campaign);
    }
    return highest;
}

}    // namespace standin
