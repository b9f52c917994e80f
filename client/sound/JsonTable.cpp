// Sound tables as JSON: {"label":[{"name": "se_s_ng_01", "volume": 0.8}, ...]}. What a record doesn't say is as in a new
// one.
#include "client/sound/AudioManager.h"
#include "client/sound/SettingsFields.h"
#include "client/sound/SoundLibrary.h"
#include "engine/data/Json.h"
#include "engine/routine/Background.h"

namespace Tonvi {

namespace {

using Status = AudioDefine::LOAD_JSON_STATUS;

// At most one of these gets filled, as parse stops at the first kind whose opening it finds.
struct Tables {
    std::vector<AudioMasterSettings> masters;
    std::vector<AudioCategorySettings> categories;
    std::vector<AudioLabelSettings> labels;
};

// These volumes can move, so they are set through the updater, which puts them there at once.
// Without an entry they stay at 1.
void readVolume(const engine::Data::Table& record, std::string_view name, AudioParamUpdater& volume) {
    if (const auto* data = record.Find(name)) volume.Set(float(data->Number()));
}

template <class Settings>
void read(const engine::Data& list, std::vector<Settings>& all) {
    for (auto& item : list.As<engine::Data::List>()) {
        const auto& record = item.As<engine::Data::Table>();
        Settings& settings = all.emplace_back();
        for (auto& field : FieldsOf<Settings>())
            if (const auto* data = record.Find(field.key))
                std::visit([&](auto at) { engine::Read(settings.*at, *data); }, field.at);
        // A master has only the first of these volumes, a category has both and a label neither,
        // so each line exists just for the types that have the member.
        if constexpr (requires { settings.programVolume; }) readVolume(record, "programVolume", settings.programVolume);
        if constexpr (requires { settings.duckingVolume; }) readVolume(record, "duckingVolume", settings.duckingVolume);
    }
}

// A table has one kind of records. Its first characters must stand just so, or it's taken for an empty one.
Tables parse(const std::string& text) {
    Tables tables;
    const auto readIf = [&](std::string_view kind, auto& records) {
        // The whole text is searched, and a single space between these characters is enough to
        // miss the kind. A find deeper down also ends the search for other kinds, even though the
        // table then has no list to read.
        if (text.find("{\"" + std::string(kind) + "\":[") == text.npos) return false;
        const engine::Data document = engine::ParseJson(text);
        if (const auto* list = document.As<engine::Data::Table>().Find(kind)) read(*list, records);    // it may have stood deeper
        return true;
    };
    readIf("master", tables.masters) || readIf("category", tables.categories) || readIf("label", tables.labels);
    return tables;
}

}    // namespace

engine::Routine SoundLibrary::LoadJson(std::string text, int loadId) {
    JsonStatus = Status::LOADING;
    // The background work touches nothing but its own text and returns new records. The library's
    // own are changed only after the wait.
    auto tables = co_await engine::InBackground([text = std::move(text)] { return std::optional(parse(text)); });
    // A text in which no kind was found still ends in FINISH, with nothing to define.
    JsonStatus = tables ? Status::FINISH : Status::ERROR;
    if (!tables) co_return;
    for (auto& master : tables->masters) Define(master);
    for (auto& category : tables->categories) Define(category);
    for (auto& label : tables->labels) {
        label.loadId = loadId;
        AudioManager::StopLabel(label.name, 0);
        AudioManager::RemoveLabel(label.name);
        // Its category has to be known by now, from an earlier table, or the label isn't defined.
        if (Categories.Find(label.categoryName)) Define(label);
    }
    AudioManager::UpdateRandomSourceInfoAll();
}

// One table loads at a time: during LOADING another gets false and the status stays. True means
// only that the loading was started, and how it ended is for GetLoadJsonStatus to say.
bool AudioManager::LoadJson(std::string table, int loadId) {
    auto* library = SoundLibrary::Running();
    if (!library || library->JsonStatus == Status::LOADING) return false;
    if (table.empty()) library->JsonStatus = Status::ERROR;
    else library->Start(library->LoadJson(std::move(table), loadId));
    return !table.empty();
}

AudioDefine::LOAD_JSON_STATUS AudioManager::GetLoadJsonStatus() {
    return SoundLibrary::Running() ? SoundLibrary::Running()->JsonStatus : Status::ERROR;
}

}    // namespace Tonvi
