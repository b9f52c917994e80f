/*
 * Stores what a match starts with in .ai files and the edits of copies as JSON in .aidata files
 * with the same stem. A dump is the version, then the raw bytes of the parts in the order of
 * eachPart, then the text up to the end. keepPlayed is handed to MatchDataManager at startup and
 * writes dumps through Keep. Load, LoadEdits, Copy and Delete run inside attempt and answer a
 * failure with an empty result; Keep and SaveEdits let exceptions through to their caller.
 */
#include "client/tools/matchviewer/Dumps.h"

#include "client/match/MatchDataManager.h"
#include "client/tools/PlainMatch.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"

#include <cstring>

namespace match_viewer::Dumps {

namespace fs = std::filesystem;

namespace {

constexpr std::uint32_t VERSION = 1;                   // of the dumps' format: raise it when the records change
// Keep also finds by this prefix which files it may remove, so files with other names in the
// folder stay.
constexpr char PLAYED[] = "match_";                    // how names of dumps begin that matches leave
constexpr std::size_t KEPT = 20;

// All that lies in memory as it's written; the text comes behind it.
void eachPart(auto& record, auto&& visit) {
    // The order here is the layout of the file, for write and read alike. Each part is copied byte
    // by byte, so it must be plain data: a pointer in it would mean nothing after loading.
    visit(record.aiVersion), visit(record.debug), visit(record.match), visit(record.aAction), visit(record.ball), visit(record.aCardPlayer);
    visit(record.aFormation), visit(record.aAdditionalKnack);
}

std::string write(const Record& record) {
    std::string bytes;
    const auto add = [&](const auto& part) { bytes.append(reinterpret_cast<const char*>(&part), sizeof part); };
    add(VERSION);
    eachPart(record, add);
    // A missing text and an empty one are written alike, and read gives back none for both.
    return bytes + record.jsonText.value_or("");
}

std::shared_ptr<Record> read(std::string_view bytes) {
    const auto record = std::make_shared<Record>();
    std::uint32_t version = 0;
    const auto take = [&](auto& part) {
        // The size is checked before each part is copied, so a file that was cut off ends in an
        // exception instead of a read past its end.
        if (bytes.size() < sizeof part) throw std::length_error("the dump is too short");
        std::memcpy(static_cast<void*>(&part), bytes.data(), sizeof part);
        bytes.remove_prefix(sizeof part);
    };
    take(version);
    if (version != VERSION) throw std::invalid_argument("the dump has another format");
    eachPart(*record, take);
    if (!bytes.empty()) record->jsonText = bytes;
    return record;
}

// Folders and the last extension go: "a/b/x.ai" gives "x", and a typed "v1.2" gives "v1".
std::string stemOf(const std::string& name) { return fs::path(name).stem().string(); }

// Errors are told and end there: a tool goes on without the file.
template <class Work> auto attempt(const char* what, Work work) -> decltype(work()) {
    try {
        return work();
    } catch (const std::exception&) {
        LogError({}, what);
        // The empty value of whatever the work returns: a null pointer, no edits, an empty name or
        // false.
        return {};
    }
}

// Those of tools would push all others out. One that can't be kept is played all the same.
void keepPlayed(const Record& record, bool isShown) {
    if (!tools::PlainMatches.IsFree()) return;
    Played = std::make_shared<Record>(record);
    // Keep returns nothing, but attempt needs a type with an empty value, so the lambda ends in
    // true.
    if (isShown) attempt("match dump", [&] { return Keep(record), true; });
}
// The assignment is what matters; the constant only gives it a place to run while statics are
// initialized.
[[maybe_unused]] const bool JOINED = MatchDataManager::SetDebugMatchInitData = keepPlayed;

}    // namespace

fs::path GetAIPath() { return Files::DataFolder / "ai"; }
fs::path GetUserAIPath() { return Files::DataFolder / "MatchViewer" / "userai"; }
fs::path GetUserEditPath() { return Files::DataFolder / "MatchViewer" / "useredit"; }

std::string GetAIName(const std::string& name) { return stemOf(name) + ".ai"; }
std::string GetEditName(const std::string& name) { return stemOf(name) + ".aidata"; }

std::vector<std::string> GetFiles(const fs::path& folder) {
    std::vector<std::string> names;
    std::error_code none;
    // With an error code, a folder that doesn't exist gives an empty list instead of an exception.
    for (const auto& file : fs::directory_iterator(folder, none)) if (file.is_regular_file(none)) names.push_back(file.path().filename().string());
    // A directory has no promised order, and both Keep and the choice of the last entry rely on
    // this one.
    std::ranges::sort(names);
    return names;
}

void Keep(const Record& record) {
    if (Files::DataFolder.empty()) return;
    const auto mode = MatchDataManager::GetMatchType();
    // The time runs from year to second and stands before the kind, so sorting by name also sorts
    // by age.
    const std::string when = FormatDate(Clock::LocalNow(), "yyyyMMdd_HHmmss"), kind = mode == CSDEF::MATCH::TYPE::NONE ? "" : "_" + std::string(NameOf(mode));
    Files::Write(GetAIPath() / (PLAYED + when + kind + ".ai"), write(record));
    auto names = GetFiles(GetAIPath());
    std::erase_if(names, [](auto& name) { return !name.starts_with(PLAYED); });
    std::error_code none;
    // The oldest go first: of 23 names, 0, 1 and 2 are removed. Adding KEPT to i, not subtracting
    // it from the size, keeps the unsigned numbers from wrapping when there are fewer.
    for (std::size_t i = 0; i + KEPT < names.size(); ++i) fs::remove(GetAIPath() / names[i], none);
}

std::shared_ptr<Record> Load(const fs::path& dump) {
    // A file that can't be read counts as empty, so read finds it too short and the result is
    // null.
    return attempt("match dump", [&] { return read(Files::Read(dump).value_or("")); });
}

std::optional<MatchViewerData> LoadEdits(const std::string& name) {
    return attempt("edits of a match dump", [&] {
        MatchViewerData data;
        // value() throws if there is no file, so missing edits give none and not default data.
        Read(data, ParseJson(Files::Read(GetUserEditPath() / GetEditName(name)).value()));
        return std::optional(data);
    });
}

void SaveEdits(const std::string& name, const MatchViewerData& data) {
    Files::Write(GetUserEditPath() / GetEditName(name), ToJson(Write(data)) + "\n");
}

std::string Copy(const fs::path& dump, const std::string& newName, const MatchViewerData& data) {
    fs::path copy = GetUserAIPath() / GetAIName(newName.empty() ? dump.string() : newName);
    // Only a name made here is changed until it's free: if "a.ai" and "ad.ai" are taken, it
    // becomes "add.ai". A given name that is taken fails at copy_file.
    if (newName.empty()) while (fs::exists(copy)) copy.replace_filename(copy.stem().string() + "d" + copy.extension().string());
    return attempt("コピーに失敗しました", [&] {
        fs::create_directories(GetUserAIPath());
        fs::copy_file(dump, copy);                     // an error if there is one of that name
        try {
            SaveEdits(copy.string(), data);
        } catch (...) {                                // alone it could be neither selected nor deleted
            fs::remove(copy);
            throw;
        }
        return copy.filename().string();
    });
}

bool Delete(const std::string& name) {
    return attempt("削除に失敗しました", [&] {
        // Removing a file that isn't there is no error, so a copy without edits can be deleted
        // too.
        fs::remove(GetUserEditPath() / GetEditName(name));
        fs::remove(GetUserAIPath() / GetAIName(name));
        return true;
    });
}

}    // namespace match_viewer::Dumps
