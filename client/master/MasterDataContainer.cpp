/*
 * Holds the ordinary tables and those of a replay, and answers lookups from the replay first. Each
 * change raises the version, which tells the caches in MasterBase.cpp to look again.
 */
#include "client/master/MasterDataContainer.h"

namespace Qm {

namespace {

MasterTables ordinary, replay;

std::string withLineBreaks(std::string_view text) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool isBreak = text[i] == '\\' && i + 1 < text.size() && text[i + 1] == 'n';
        result += isBreak ? '\n' : text[i];
        i += isBreak;
    }
    return result;
}

}    // namespace

const MasterDataDic* MasterDataContainer::Find(std::string_view table) {
    // A table the replay does not bring is taken from the ordinary set.
    for (auto* tables : {&replay, &ordinary})
        if (const auto found = tables->find(table); found != tables->end()) return found->second.get();
    return nullptr;
}

void MasterDataContainer::Add(const MasterTables& tables) {
    ++version;
    for (auto& [name, table] : tables) ordinary[name] = table;
}

void MasterDataContainer::UseReplay(const MasterTables& revisions) {
    ++version;
    // The version serves as the replay's number, as it differs for each. An empty set means no
    // replay.
    replaySince = revisions.empty() ? 0 : version;
    replay = revisions;
}

void MasterDataContainer::EndReplay() { UseReplay({}); }

void MasterDataContainer::Clear() {
    // Raises the version as well, so that remembered pointers into the cleared tables are not used
    // again.
    EndReplay();
    ordinary.clear();
    ++clears;
}

std::optional<std::string> MasterDataContainer::FindText(std::int32_t id) {
    for (auto name : {"PreMasterString", "MasterString"}) {
        const auto* table = Find(name);
        const auto row = table ? table->Find(id) : nullptr;
        const int column = row ? table->ColumnOf("value") : -1;
        // Without the table, the row or the column, the next table is tried.
        if (column >= 0) return withLineBreaks(table->Cell(row, column));
    }
    return {};
}

}    // namespace Qm
