#include "standin/server/Untold.h"

namespace standin {

namespace {

Value all(const Owner& player) { return player.Notes["Untold"]; }

void mark(const Owner& player, const Value& entry, bool isTold) {
    entry["IsTold"] = isTold;
    if (const std::string flag = entry["Flag"].Text(); !flag.empty()) player.Mode[flag] = isTold;
}

}    // namespace

void Keep(const Owner& player, const std::string& name, Data::Table what, const Untold& how) {
    all(player)[name] = Data::Table{{"What", std::move(what)}, {"Flag", how.Flag}, {"Note", how.Note}, {"Asks", how.Asks}, {"IsTold", false}};
}

bool IsUntold(const Owner& player, const std::string& name) {
    const Value entry = all(player)[name];
    return entry.Exists() && !entry["IsTold"].Flag();
}

void Forget(const Owner& player, const std::string& name) { all(player)[name].Remove(); }

Data::Table TellUntold(const Owner& player, const std::string& name) {
    const Value entry = all(player)[name];
    if (!IsUntold(player, name)) return {};
    mark(player, entry, true);
    return entry["What"].Table();
}

void GoOn(const Owner& player, std::string_view command) {
    const Value entries = all(player);
    for (auto& [name, ignored] : entries.Table()) {
        const Value entry = entries[name];
        if (!entry["IsTold"].Flag() || entry["Asks"].Text() == command) continue;
        if (const std::string note = entry["Note"].Text(); !note.empty()) player.Notes[note].Remove();
        entry.Remove();
    }
}

void TellAgain(const Owner& player) {
    for (auto& [name, ignored] : all(player).Table()) mark(player, all(player)[name], false);
}

}    // namespace standin
