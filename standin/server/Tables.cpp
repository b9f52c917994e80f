#include "standin/server/Tables.h"

#include "standin/content/TableFiles.h"
#include "standin/server/Command.h"

#include <map>
#include <mutex>

namespace fs = std::filesystem;

namespace standin {

namespace {

constexpr char FOLDER[] = "content/master";

// Of all files that the table consists of.
fs::file_time_type changedAt(const std::string& name) {
    auto newest = fs::file_time_type::min();
    for (auto& entry : fs::directory_iterator(FOLDER))
        if (entry.path().filename().string().starts_with(name + ".")) newest = std::max(newest, entry.last_write_time());
    return newest;
}

// Joining its files takes longer than all else that a command does.
std::string read(const std::string& name) {
    struct Kept { fs::file_time_type time; std::string table; };
    static std::map<std::string, Kept> kept;
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    const auto time = changedAt(name);
    auto& known = kept[name];
    if (known.table.empty() || known.time != time) known = {time, content::ReadTable(fs::path(FOLDER) / (name + ".tsv"))};
    return known.table;
}

}    // namespace

content::Rows Table(const std::string& name) { return content::Rows(read(name)); }

content::Rows FindRow(const std::string& table, std::string_view column, std::int64_t number) {
    auto row = Table(table);
    while (row.Next())
        if (std::int64_t(row.Number(column)) == number) return row;
    throw Refusal();
}

}    // namespace standin
