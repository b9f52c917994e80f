/*
 * Keeps a reply's JSON as a table and reads single values from it, with mild defaults in place of
 * errors. Load has to come first; the getters go through find, which treats absent sections,
 * absent keys and empty values alike.
 */
#include "client/net/CommandResult.h"

#include "engine/data/Json.h"

#include <charconv>

namespace Qm::Net {

namespace {

int toNumber(const CommandResult::Text& text) {
    int number = 0;
    // Reads leading digits only: "12a" gives 12, while "True" or a number too large for int leaves
    // 0.
    if (text) std::from_chars(text->data(), text->data() + text->size(), number);
    return number;
}

}    // namespace

CommandResult CommandResult::Failure() {
    CommandResult result;
    result.HasError = true;
    return result;
}

bool CommandResult::Load(std::string_view json) {
    try {
        const Data reply = ParseJson(json);
        const auto* root = std::get_if<Table>(&reply.value);
        // Valid JSON that isn't a table still counts as loaded, but empty. If parsing throws, the
        // former _root stays.
        _root = root ? *root : Table();
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

const Data* CommandResult::find(const Table* section, std::string_view key) {
    const Data* found = section ? section->Find(key) : nullptr;
    return found && found->value.index() != 0 ? found : nullptr;
}

const CommandResult::Table* CommandResult::getDic(const Table* section, std::string_view key) {
    const Data* found = find(section, key);
    return found ? std::get_if<Table>(&found->value) : nullptr;
}

CommandResult::Text CommandResult::getStr(const Table* section, std::string_view key) {
    const Data* found = find(section, key);
    if (!found) return {};
    if (const auto* text = std::get_if<std::string>(&found->value)) return *text;
    if (const auto* flag = std::get_if<bool>(&found->value)) return *flag ? "True" : "False";
    // Numbers, lists and tables come back as their JSON, so 3 becomes "3".
    return ToJson(*found);
}

int CommandResult::ResultCode() const {
    const Data* found = find(&_root, "resultCode");
    // Only a whole number counts here; a code sent as text gives 0, just like a missing one.
    const auto* code = found ? std::get_if<std::int64_t>(&found->value) : nullptr;
    return code ? int(*code) : 0;
}

std::string CommandResult::ErrorCode() const { return getStr(&_root, "errorCode").value_or(""); }
int CommandResult::MaintenanceTimeDispMode() const { return toNumber(getStr(maintenance(), "time_disp_mode")); }
int CommandResult::BanType() const { return toNumber(getStr(ban(), "type")); }

std::optional<Data::List> CommandResult::GetSceneSeqPrms() const {
    const Table* scenes = getDic(Work(), "SceneData");
    if (!scenes) return {};
    Data::List steps;
    // The names are dropped and the table's own order is kept. An empty table gives an empty list,
    // not none.
    for (auto& [name, step] : *scenes) steps.push_back(step);
    return steps;
}

}    // namespace Qm::Net
