/*
 * Keeps a map of texts in one JSON file, which is read anew for each call and written back whole
 * on a change. Nothing is held in memory between calls, and without a data folder nothing is read
 * or kept.
 */
#include "client/tools/Preferences.h"

#include "engine/data/Json.h"
#include "engine/device/Files.h"

#include <map>

namespace tools::Preferences {

namespace {

using Texts = std::map<std::string, std::string>;

std::filesystem::path file() { return Files::DataFolder / "preferences.json"; }

Texts load() {
    Texts texts;
    if (Files::DataFolder.empty()) return texts;
    try {
        if (const auto stored = Files::Read(file())) Read(texts, ParseJson(*stored));
    } catch (const std::exception&) {                  // the next one who writes makes it whole
        LogError({}, "preferences of tools");
    }
    return texts;
}

void save(const Texts& texts) { if (!Files::DataFolder.empty()) Files::Write(file(), ToJson(Write(texts))); }

}    // namespace

std::optional<std::string> Get(const std::string& key) {
    const Texts texts = load();
    const auto found = texts.find(key);
    // A key stored with an empty text gives that text; a key that isn't there gives nullopt.
    return found == texts.end() ? std::nullopt : std::optional(found->second);
}

void Set(const std::string& key, const std::string& text) {
    Texts texts = load();
    texts[key] = text;
    save(texts);
}

void Delete(const std::string& key) {
    Texts texts = load();
    // An unknown key leaves the file untouched.
    if (texts.erase(key)) save(texts);
}

}    // namespace tools::Preferences
